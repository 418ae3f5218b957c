/*
 * Shows the price groups for drinking water as cards, in one of two layouts. A group with
 * `waterModel` '2' lists the volume steps of each kind of water; any other group has one price per
 * kind. Both layouts form their prices with the same method, from the unit of the group. The
 * groups are fetched each time the page is entered, so a price changed in the editor is up to date
 * on return.
 */
import { Component, input } from '@angular/core';
import { volumeName, WATER_TYPE_ID, waterBillingName } from '@api/price.constants';
import type { PriceGroup, WaterPriceItem, WaterPriceStep } from '@api/price.records';
import type { Yuan } from '@api/values';
import { waterKindName } from '@api/water.constants';
import { createUuid } from '@core/common-utils';
import { UNKNOWN } from '@devices/figures';
import { PriceGroupCardComponent } from '../groups/price-group-card.component';
import { PriceGroups } from '../groups/price-groups';
import { PriceGroupsComponent } from '../groups/price-groups.component';
import { PriceLineComponent } from '../groups/price-line.component';
import { OPEN_END, readSteps } from '../tiers/tiers';

/** What drinking water costs in the stores of a service subject. */
@Component({
  selector: 'app-clearwater-price-detail',
  imports: [PriceGroupCardComponent, PriceGroupsComponent, PriceLineComponent],
  template: `
    <app-price-groups
      category="饮用水"
      [groups]="groups"
      [count]="groups.all().length"
      (add)="groups.add({ uuid: uuid(), storeId: groups.storeId() })"
    >
      @for (group of groups.all(); track group.groupId) {
        <app-price-group-card
          [group]="group"
          [subject]="serviceSubjectName()"
          (opened)="groups.edit(group, { storeId: groups.storeId() })"
        >
          <p class="hint">{{ billingName(group.waterModel) }}</p>
          @for (item of group.priceInfo; track $index) {
            @if (group.waterModel === '2') {
              <p class="part">{{ kindName(item.workModel) }}</p>
              @for (step of stepsOf(item); track $index) {
                <app-price-line [name]="boundsOf(step)">
                  {{ priceOf(group, step.price) }}
                </app-price-line>
              }
            } @else {
              <app-price-line [name]="kindName(item.workModel)">
                {{ priceOf(group, item.price) }}
              </app-price-line>
            }
          }
        </app-price-group-card>
      }
    </app-price-groups>
  `,
  styles: `
    .part {
      padding-block-start: var(--s8);
    }
  `,
})
export class ClearwaterPriceDetailPage {
  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');

  protected readonly uuid = createUuid;
  /**
   * Kept as fields because a template reaches only members of its class, not imported functions.
   */
  protected readonly billingName = waterBillingName;
  protected readonly kindName = waterKindName;
  /**
   * The type is fixed for water, so unlike the washer page no input decides what is loaded.
   */
  protected readonly groups = new PriceGroups(this, {
    kind: () => 'water',
    typeId: () => WATER_TYPE_ID,
    editor: 'water-special-price',
  });

  ionViewWillEnter() {
    this.groups.load();
  }

  /**
   * In a stepped group the `price` of an item holds its steps and not an amount, so call this only
   * for `waterModel` '2'.
   */
  protected stepsOf({ price }: WaterPriceItem) {
    return readSteps<WaterPriceStep>(price);
  }

  /**
   * Takes the price apart from the group because it may come from a step or from the item itself.
   * Only a missing price becomes the sign for unknown; a price of 0 is shown as 0.
   */
  protected priceOf({ waterPriceUnit }: PriceGroup<WaterPriceItem>, price?: Yuan | string) {
    return `${price ?? UNKNOWN}元/${volumeName(waterPriceUnit)}`;
  }

  /**
   * A step from 0 to 500 reads "0-500毫升，"; one that starts at 500 and ends at `OPEN_END` reads
   * "超过500毫升，". The end is made a number first, so that it also matches when it comes as text.
   */
  protected boundsOf({ start, end }: WaterPriceStep) {
    return Number(end) === OPEN_END ? `超过${start}毫升，` : `${start}-${end}毫升，`;
  }
}
