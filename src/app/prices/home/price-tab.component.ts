/*
 * Draws the device tabs from a fixed list and reports taps, but keeps no selection itself: the
 * parent has to pass the new id back before another tab is lit.
 */
import { Component, input, output } from '@angular/core';
import type { PriceCategory } from '@api/price.constants';

export interface PriceTab {
  id: number;
  name: string;
  type: PriceCategory;
}

/**
 * The order is the order on screen, and `PriceHomePage` falls back to the first entry when its
 * address names no known type.
 */
export const PRICE_TABS: PriceTab[] = [
  { id: 1, name: '洗烘', type: 'washer' },
  { id: 2, name: '饮水', type: 'water' },
  { id: 3, name: '淋浴', type: 'shower' },
  { id: 4, name: '电源控制器', type: 'power_controller' },
  { id: 5, name: '投放器', type: 'washingPartner' },
];

/** The kinds of devices that have prices, side by side. */
@Component({
  selector: 'app-price-tab',
  template: `
    <div class="tabs" role="tablist">
      @for (tab of tabs; track tab.id) {
        <button
          type="button"
          role="tab"
          [attr.aria-selected]="tab.id === defaultCount()"
          (click)="selectTabClick.emit(tab)"
        >
          {{ tab.name }}
        </button>
      }
    </div>
  `,
  styles: `
    .tabs {
      justify-content: space-between;
      gap: var(--s8);
    }
  `,
})
export class PriceTabComponent {
  /** The id of the tab that is open. */
  readonly defaultCount = input<number>();
  /**
   * Also emitted when the open tab is tapped again.
   */
  readonly selectTabClick = output<PriceTab>();

  protected readonly tabs = PRICE_TABS;
}
