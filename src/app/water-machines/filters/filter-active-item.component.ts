/*
 * Draws one place of a machine and reports taps to its parent, without changing anything itself.
 * Two things decide what is shown: whether the cartridge has a filterId, and whether changed is
 * set. Without an id the place reads as not activated, whatever changed says. While changed is
 * set, a tap on the card asks for no scan.
 */
import { Component, computed, input, output } from '@angular/core';
import { CARTRIDGE_COLORS, daysLeft } from '@devices/water-devices/cartridges';
import { IconComponent } from '@ui/icons/icon.component';
import { FilterStatus2NamePipe } from '@ui/pipes/water.pipes';
import type { FilterPosition } from './positions';

/** One place for a cartridge: empty, filled, or with a newly scanned one that waits to be activated. */
@Component({
  selector: 'app-filter-active-item',
  imports: [FilterStatus2NamePipe, IconComponent],
  host: { class: 'card', '(click)': 'changed() || scanFilter.emit()' },
  template: `
    <i>{{ filter().filterNo || 1 }}</i>
    <p>
      <b>{{ filter().filterName }}</b>
      @if (!filter().filterId) {
        <small [style.color]="color()">未激活</small>
        <small class="hint">---</small>
      } @else if (changed()) {
        <small>点击确认按钮后生效</small>
      } @else {
        <small [style.color]="color()">{{ filter().status | filterStatus2Name }}</small>
        <small>{{ (filter().remainTime ?? 0) < 0 ? '过期' : '剩余' }} {{ days() }}天</small>
      }
    </p>
    @if (filter().filterId && changed()) {
      <span class="good">已录入</span>
      <button
        type="button"
        class="link"
        aria-label="清除"
        (click)="$event.stopPropagation(); clearFilter.emit()"
      >
        <app-icon class="icon" name="closeOutline" />
      </button>
    } @else {
      <button type="button" class="link">
        {{ filter().filterId ? '扫码更换' : '扫码激活' }}<app-icon class="icon" name="scanOutline" />
      </button>
    }
  `,
  styles: `
    :host {
      display: flex;
      align-items: center;
      gap: var(--s12);
      min-block-size: 6rem;
    }
    i {
      flex: none;
      display: grid;
      place-items: center;
      inline-size: var(--icon-l);
      block-size: var(--icon-l);
      border-radius: 50%;
      background: var(--accent-tint);
      color: var(--accent);
      font-style: normal;
      font-weight: var(--strong);
    }
    p {
      flex: 1;
      display: grid;
    }
    small {
      color: var(--ink-2);
      font-size: var(--note);
    }
  `,
})
export class FilterActiveItemComponent {
  readonly filter = input.required<FilterPosition>();
  /** Its cartridge has just been scanned, and waits to be activated. */
  readonly changed = input(false);
  /**
   * Comes from the click handler on the host. The scan button has no handler of its own and relies
   * on its click bubbling up to the card.
   */
  readonly scanFilter = output<void>();
  /**
   * The clear button stops its click from bubbling. Otherwise, once the parent has reset changed
   * in answer, the same click could reach the card and ask for a scan.
   */
  readonly clearFilter = output<void>();

  /**
   * The template puts the direction in words from remainTime: below 0 reads 过期, while 0 or a
   * missing value reads 剩余.
   */
  protected readonly days = computed(() => daysLeft(this.filter()));
  protected readonly color = computed(() => CARTRIDGE_COLORS[this.filter().status] ?? 'var(--accent)');
}
