/*
 * Shows the shower prices of a service subject, group by group, and hands taps on adding or
 * opening a group to PriceGroups. That object gets the page itself and loads the groups whenever
 * the view is about to be entered. Each price item is then drawn either as one line or as a line
 * per step, depending on isStepped, and the helpers below turn its fen and bounds into text.
 */
import { Component, input } from '@angular/core';
import { showerBillingName, volumeName } from '@api/price.constants';
import type { ShowerPriceItem, ShowerPriceStep } from '@api/price.records';
import type { Fen, Flag } from '@api/values';
import { inYuan } from '@core/common-utils';
import { UNKNOWN } from '@devices/figures';
import { PriceGroupCardComponent } from '../groups/price-group-card.component';
import { PriceGroups } from '../groups/price-groups';
import { PriceGroupsComponent } from '../groups/price-groups.component';
import { PriceLineComponent } from '../groups/price-line.component';
import { OPEN_END, readSteps } from '../tiers/tiers';
import { isStepped } from './shower-price';

/** What a shower costs in the stores of a service subject. */
@Component({
  selector: 'app-shower-price-detail',
  imports: [PriceGroupCardComponent, PriceGroupsComponent, PriceLineComponent],
  template: `
    <app-price-groups category="淋浴" [groups]="groups" [count]="groups.all().length" (add)="groups.add()">
      @for (group of groups.all(); track group.groupId) {
        <app-price-group-card [group]="group" [subject]="serviceSubjectName()" (opened)="groups.edit(group)">
          @for (item of group.priceInfo; track $index) {
            @if (isStepped(item)) {
              <p>阶梯计费</p>
              <p class="hint">{{ billingName(item.useType) }}</p>
              @for (step of stepsOf(item); track $index) {
                <app-price-line [name]="boundsOf(item, step)">
                  {{ priceOf(item, step.price, step.waterPriceUnit) }}
                </app-price-line>
              }
            } @else {
              <p>标准计费</p>
              <app-price-line [name]="billingName(item.useType)">
                {{ priceOf(item, item.price, item.waterPriceUnit) }}
              </app-price-line>
            }
          }
        </app-price-group-card>
      }
    </app-price-groups>
  `,
})
export class ShowerPriceDetailPage {
  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly deviceTypeId = input('');

  protected readonly billingName = showerBillingName;
  protected readonly isStepped = isStepped;
  protected readonly groups = new PriceGroups(this, {
    // Functions rather than values, because Angular sets the inputs after the fields are
    // initialised: read at once, deviceTypeId would still be its empty default.
    kind: () => 'shower',
    // An empty input becomes undefined, so no empty type id is handed on.
    typeId: () => this.deviceTypeId() || undefined,
    editor: 'shower-set-price',
  });

  ionViewWillEnter() {
    // Ionic keeps a page alive beneath the one opened on top of it, so this hook also runs on the
    // way back, when ngOnInit would not.
    this.groups.load();
  }

  protected stepsOf({ stepPrice }: ShowerPriceItem) {
    return readSteps<ShowerPriceStep>(stepPrice);
  }

  protected boundsOf({ useType }: ShowerPriceItem, { start, end }: ShowerPriceStep) {
    const measure = isByVolume(useType) ? 'L' : '分钟';
    // By volume, 20 to 50 reads "20-50L,", while a step from 50 to 9999999 reads "超过50L,". Number
    // lets the end be a number or a text.
    return Number(end) === OPEN_END ? `超过${start}${measure},` : `${start}-${end}${measure},`;
  }

  protected priceOf({ useType }: ShowerPriceItem, price?: Fen, unit?: Flag) {
    // The unit counts just for volume: 150 fen by the minute gives "1.50元/ 分钟" whatever the unit
    // says.
    return `${inYuan(price, UNKNOWN)}元/ ${isByVolume(useType) ? volumeName(unit) : '分钟'}`;
  }
}

/**
 * String makes the number 1 and the text '1' equal here. Any other useType is shown by the minute.
 */
const isByVolume = (useType: string) => String(useType) === '1';
