/*
 * Draws one activity as a card, whatever its kind. What differs between kinds, such as the time
 * text, the figures and whether there are statistics, comes from the kinds table by key. A tap
 * anywhere on the card bubbles up to the host, where the list listens for it. The statistics
 * button stops that bubbling and emits its own output, so that one tap does not lead to two pages.
 */
import { Component, computed, input, output } from '@angular/core';
import { ActivityStatus } from '@api/marketing.constants';
import type { ListedActivity } from '@api/marketing.records';
import { UNKNOWN } from '@devices/figures';
import { IconComponent } from '@ui/icons/icon.component';
import { ActivityStatusComponent } from '../activity/activity-status.component';
import { type ActivityKey, activityKinds } from '../activity-kinds';

/** What a list tells of one activity. Its list opens it; a tap on "营销统计" is an answer of its own. */
@Component({
  selector: 'app-activity-item',
  imports: [ActivityStatusComponent, IconComponent],
  host: { class: 'card' },
  template: `
    <button type="button" class="head">
      <h2>{{ item().serviceSubjectName || item().name || item().title }}</h2>
      @if (type() === 'freeCoupon') {
        <span class="plain">查看详情</span>
      } @else {
        <app-activity-status [status]="item().status" />
      }
      <app-icon class="icon is-minor" name="chevronForward" />
    </button>
    @if (type() === 'freeTimePromotion') {
      <span class="tag is-on">{{ item().categoryName }}-{{ item().deviceTypeName }}</span>
    }
    <p class="time">{{ kind().timeLabel }}{{ kind().time(item()) }}</p>
    <div class="figures is-minor">
      @for (figure of kind().figures(item()); track figure.text) {
        <p>
          <b>{{ figure.value ?? unknown }}</b><span>{{ figure.text }}</span>
        </p>
      }
    </div>
    @if (hasStatistics()) {
      <footer>
        <button type="button" class="link" (click)="$event.stopPropagation(); statistics.emit()">
          营销统计<app-icon class="icon is-minor" name="chevronForward" />
        </button>
      </footer>
    }
  `,
  styles: `
    :host {
      display: block;
    }
    .head {
      display: flex;
      align-items: center;
      gap: var(--s8);
      inline-size: 100%;
      min-block-size: var(--touch);
    }
    h2 {
      flex: 1;
      min-inline-size: 0;
      font-size: var(--title);
      overflow-wrap: anywhere;
    }
    .plain {
      color: #999;
    }
    app-activity-status {
      flex: none;
      margin-inline-start: 1em;
    }
    .icon {
      color: var(--ink-3);
    }
    .link .icon {
      color: inherit;
    }
    .time {
      padding-block: var(--s4) var(--s8);
      color: var(--ink-2);
      font-size: var(--note);
    }
    footer {
      display: flex;
      justify-content: flex-end;
      align-items: center;
      min-block-size: var(--touch);
      border-block-start: 1px solid var(--line);
    }
  `,
})
export class ActivityItemComponent {
  /**
   * The heading takes the first filled one of serviceSubjectName, name and title.
   */
  readonly item = input.required<ListedActivity>();
  readonly type = input.required<ActivityKey>();
  /** The status that the list asks for. */
  readonly selectIndex = input<number>(ActivityStatus.running);
  /**
   * Carries no value: the list binds it for each item and so knows which activity is meant.
   */
  readonly statistics = output<void>();

  /**
   * Stands in for a figure that is null or undefined; a figure of 0 is shown as 0.
   */
  protected readonly unknown = UNKNOWN;
  /**
   * Computed and not read at once, because a required input has no value during construction.
   */
  protected readonly kind = computed(() => activityKinds[this.type()]);
  /**
   * Needs both a kind that has statistics and a status numbered above pending. The comparison
   * leans on the numeric order of ActivityStatus, so renumbering it would change which cards get
   * the link.
   */
  protected readonly hasStatistics = computed(
    () => !!this.kind().statistics && this.selectIndex() > ActivityStatus.pending,
  );
}
