/*
 * Shows one store as a single line, with its review state, its counts and a tag for each business
 * switched on. Everything is derived from the one store passed in, so a new record redraws the
 * whole line. A tag is lit when the store counts at least one device for that business.
 */
import { Component, computed, input } from '@angular/core';
import type { ListedStore } from '@api/sales-points.records';
import { IconComponent } from '@ui/icons/icon.component';
import { BUSINESSES } from '../parts/businesses';
import { ReviewBadgeComponent } from '../parts/review-badge.component';

/** A store in its open service subject: its devices, its rooms and what it runs. */
@Component({
  selector: 'app-sales-points-item',
  imports: [IconComponent, ReviewBadgeComponent],
  template: `
    <button type="button" class="store-line">
      <div>
        <p class="name">
          <b>{{ info().name }}</b>
          <app-review-badge [status]="info().approvedStatus" />
        </p>
        <small>
          设备数：{{ info().deviceCount || 0 }}
          @if (hasRooms()) {
            &nbsp;&nbsp;&nbsp;房间数：{{ info().roomCount || 0 }}
          }
        </small>
        <p class="businesses">
          @for (business of businesses(); track business.code) {
            <span class="tag" [class.is-on]="info().businessDeviceCount?.[business.code]">{{
              business.chip
            }}</span>
          }
        </p>
      </div>
      <app-icon class="icon is-minor end" name="chevronForward" />
    </button>
  `,
  styleUrl: '../parts/store-line.css',
  styles: `
    .name {
      display: flex;
      align-items: center;
      gap: var(--s8);
      /* The floor at its end tells it from the others of the house. */
      & > b {
        min-inline-size: 0;
        overflow-wrap: anywhere;
      }
    }
    .businesses {
      display: flex;
      flex-wrap: wrap;
      gap: var(--s4);
    }
  `,
})
export class SalesPointsItemComponent {
  readonly info = input.required<ListedStore>();

  /**
   * The room count shows only for a store with air conditioners or shower rooms switched on. The
   * flag has to be exactly 1; a store without any businessType has no rooms.
   */
  protected readonly hasRooms = computed(() => {
    const { airConditioner, showerRoom } = this.info().businessType ?? {};
    return airConditioner === 1 || showerRoom === 1;
  });
  /**
   * The tags follow the key order of the store's own record, not that of BUSINESSES. A code that
   * is switched off or not in BUSINESSES yields an empty array, which flatMap drops: of { a: 1, b:
   * 0 }, with both known, only the entry for a is left.
   */
  protected readonly businesses = computed(() => {
    const businessType = this.info().businessType ?? {};
    return Object.keys(businessType).flatMap(
      code => BUSINESSES.find(business => business.code === code && businessType[business.code] === 1) ?? [],
    );
  });
}
