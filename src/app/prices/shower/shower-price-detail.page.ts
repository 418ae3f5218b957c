import { Component, computed, input } from '@angular/core';
import { showerBillingName, volumeName } from '@api/price.constants';
import type { ShowerPriceItem, ShowerPriceStep } from '@api/price.records';
import type { Fen, Flag } from '@api/values';
import { PriceGroupCardComponent } from '../groups/price-group-card.component';
import { PriceGroups } from '../groups/price-groups';
import { PriceGroupsComponent } from '../groups/price-groups.component';
import { PriceLineComponent } from '../groups/price-line.component';
import { OPEN_END, readSteps } from '../tiers/tiers';

/** What a shower costs in the stores of a service subject. */
@Component({
  selector: 'app-shower-price-detail',
  imports: [PriceGroupCardComponent, PriceGroupsComponent, PriceLineComponent],
  template: `
    <app-price-groups
      category="淋浴"
      [groups]="groups"
      [subject]="serviceSubjectName()"
      [count]="shown().length"
      (add)="groups.add()"
    >
      @for (group of shown(); track group.groupId) {
        <app-price-group-card [group]="group" [subject]="serviceSubjectName()" (opened)="groups.edit(group)">
          @for (item of group.priceInfo; track $index) {
            <p>{{ item.steps ? '阶梯计费' : '标准计费' }}</p>
            @if (item.steps) {
              <p class="hint">{{ billingName(item.useType) }}</p>
              @for (step of item.steps; track $index) {
                <app-price-line [name]="boundsOf(item, step)">
                  {{ priceOf(item, step.price, step.waterPriceUnit) }}
                </app-price-line>
              }
            } @else {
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
  protected readonly groups = new PriceGroups(this, {
    kind: () => 'shower',
    typeId: () => this.deviceTypeId() || undefined,
    editor: 'shower-set-price',
  });
  /** With their steps. A group whose steps can't be read shows no prices, and can't be changed. */
  protected readonly shown = computed(() =>
    this.groups.all().map(group => {
      const items = group.priceInfo.map((item: ShowerPriceItem) => ({
        ...item,
        steps: isStepped(item) ? readSteps<ShowerPriceStep>(item.stepPrice) : undefined,
      }));
      return { ...group, priceInfo: items.every(item => !isStepped(item) || item.steps) ? items : [] };
    }),
  );

  ionViewWillEnter() {
    this.groups.enter();
  }

  protected boundsOf({ useType }: ShowerPriceItem, { start, end }: ShowerPriceStep) {
    const measure = isByVolume(useType) ? 'L' : '分钟';
    return Number(end) === OPEN_END ? `超过${start}${measure},` : `${start}-${end}${measure},`;
  }

  protected priceOf({ useType }: ShowerPriceItem, price: Fen = 0, unit?: Flag) {
    return `${(price / 100).toFixed(2)}元/ ${isByVolume(useType) ? volumeName(unit) : '分钟'}`;
  }
}

const isStepped = ({ showerMode }: ShowerPriceItem) => String(showerMode) !== '0';
const isByVolume = (useType: string) => String(useType) === '1';
