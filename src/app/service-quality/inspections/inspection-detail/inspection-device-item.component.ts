/*
 * Draws one device of a plan. Without a status it shows the device's name and id and that it is
 * not inspected yet; with one it adds the outcome, some further answers, the remark, the place and
 * a warning about distance. What was answered comes through `answers`, which joins the stored
 * result with the plan's items. The order of the result matters, since its first entry is taken as
 * the outcome.
 */
import { Component, computed, input } from '@angular/core';
import { CheckItemType } from '@api/inspection.constants';
import type { CheckItem, InspectionDevice } from '@api/inspection.records';
import { CopyDirective } from '@ui/directives/copy.directive';
import type { PickedLocation } from '@ui/holders/amap-location.service';
import { IconComponent } from '@ui/icons/icon.component';
import { kilometresAway, optionName } from './answers';

/** A device of a plan: still to inspect, or what was found. */
@Component({
  selector: 'app-inspection-device-item',
  imports: [CopyDirective, IconComponent],
  host: { role: 'link', tabindex: '0' },
  template: `
    @let one = device();
    <p>
      @if (one.deviceNo) {
        <b>{{ one.deviceNo }}</b>
      }
      {{ one.deviceName }}
      @if (one.status) {
        @if (outcome() === '故障') {
          <app-icon class="icon end alarm" role="img" aria-label="故障" name="warning" />
        } @else {
          <b class="end">{{ outcome() }}</b>
        }
      } @else {
        <span class="end">未巡检</span>
      }
    </p>
    <!-- The word stands at the edge and clear of the one above: a finger on these means the device. -->
    <p class="id">
      设备ID：{{ one.deviceId }}
      <button type="button" class="link end" [appCopy]="one.deviceId" [copySays]="['复制成功', '复制失败']">
        复制
      </button>
    </p>
    @if (one.status) {
      @for (answer of further(); track answer.index) {
        <p>{{ answer.title }}：{{ answer.text }}</p>
      }
      <p>备注：{{ one.remark || '-' }}</p>
      @if (place()?.address; as address) {
        <p>定位：{{ address }}</p>
      }
      @if (away()) {
        <p class="notice is-danger">超出营业点范围（{{ away() }}KM）</p>
      }
    }
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s4);
      padding: var(--s12) var(--s16) var(--s12) var(--rail);
      border-block-start: 1px solid var(--line);
    }
    p {
      overflow-wrap: anywhere;
      color: var(--ink-2);
      font-size: var(--note);
    }
    p:first-child {
      display: flex;
      align-items: baseline;
      gap: var(--s8);
      color: var(--ink);
      font-size: var(--body);
      & > b:not(.end) {
        color: var(--accent);
        font-size: var(--title);
      }
      & > .end {
        flex: none;
      }
    }
    .id {
      display: flex;
      margin-block-start: var(--s8);
    }
    .alarm,
    .notice {
      color: var(--danger);
    }
    .notice {
      padding: var(--s4) var(--s8);
      border-radius: var(--round-s);
    }
  `,
})
export class InspectionDeviceItemComponent {
  readonly device = input.required<InspectionDevice>();
  /** The items of its plan, which know the names of the options. */
  readonly config = input<CheckItem[]>([]);
  /**
   * Coordinates as JSON text, longitude first, such as '[117.2,31.8]'. Without it no distance is
   * shown.
   */
  readonly storeLocation = input<string>();

  /**
   * Adds a readable text to each stored answer: content 1 with the options ['正常', '故障'] reads
   * '故障'. A device without a result gives an empty list.
   */
  private readonly answers = computed(() =>
    (this.device().result ?? []).map(answer => {
      // Matched by the item's own index, not by its position in the list. When no item fits, the
      // options are undefined and the content is shown as it is, so 1 stays '1'.
      const options = this.config().find(({ index }) => index === answer.index)?.content;
      return { ...answer, text: optionName(answer.content, options) };
    }),
  );
  /**
   * `resultRecord` keeps the order of the plan, whose first item asks for the result. The template
   * compares this text with '故障' to choose the icon, so an option worded differently is shown as
   * text.
   */
  protected readonly outcome = computed(() => this.answers()[0]?.text);
  /**
   * The outcome is skipped because the heading has it. Places and photos are left out, as their
   * text form is no use to a reader: a place would read '[object Object]'. At most two remain, so
   * with an option and two inputs the second input is dropped.
   */
  protected readonly further = computed(() =>
    this.answers()
      .slice(1)
      .filter(({ type }) => type === CheckItemType.Option || type === CheckItemType.Input)
      .slice(0, 2),
  );
  /**
   * Read from the raw `content`, which stays beside the text, because address and coordinates are
   * needed here.
   */
  protected readonly place = computed(
    () =>
      this.answers().find(({ type }) => type === CheckItemType.Location)?.content as
        PickedLocation | undefined,
  );
  /**
   * 0 hides the warning. It stands for less than half a kilometre and also for a store or place
   * without usable coordinates; 2.6 km shows as 3KM.
   */
  protected readonly away = computed(() => kilometresAway(this.storeLocation(), this.place()));
}
