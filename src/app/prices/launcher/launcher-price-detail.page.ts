/*
 * Lists the price groups of a service subject's launchers, with the doses of each group under
 * their liquid. PriceGroups loads and holds the groups, and the template draws them, calling
 * dosesOf() once per liquid to pick and format the lines. A tap on a card goes back to
 * PriceGroups, as a promotion or as an edit.
 */
import { Component, input } from '@angular/core';
import type { LauncherPriceItem, PriceGroup } from '@api/price.records';
import { PriceGroupCardComponent } from '../groups/price-group-card.component';
import { PriceGroups } from '../groups/price-groups';
import { PriceGroupsComponent } from '../groups/price-groups.component';
import { PriceLineComponent } from '../groups/price-line.component';
import { isDetergent, LIQUIDS } from './doses';

type Group = PriceGroup<LauncherPriceItem>;

/** Launchers name a device type only where their groups are listed. */
const LAUNCHER_TYPE_ID = 1;

/** What detergent and disinfectant cost in the stores of a service subject. Promotions stand among the prices. */
@Component({
  selector: 'app-launcher-price-detail',
  imports: [PriceGroupCardComponent, PriceGroupsComponent, PriceLineComponent],
  template: `
    <app-price-groups category="投放器" [groups]="groups" [count]="groups.all().length" (add)="groups.add()">
      @for (group of groups.all(); track group.groupId) {
        <app-price-group-card [group]="group" [subject]="serviceSubjectName()" (opened)="open(group)">
          @for (liquid of liquids; track liquid.title; let isSecond = $index) {
            <p class="part">{{ liquid.title }}</p>
            <p class="hint">{{ liquid.desc }}</p>
            @for (dose of dosesOf(group, !isSecond); track $index) {
              <app-price-line [name]="dose.name">
                价格: {{ dose.price }} 元 <small>{{ dose.isOffered ? '展示程序' : '不展示程序' }}</small>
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
export class LauncherPriceDetailPage {
  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');

  protected readonly liquids = LIQUIDS;
  protected readonly groups = new PriceGroups(this, {
    kind: () => 'washingPartner',
    typeId: () => LAUNCHER_TYPE_ID,
    editor: 'launcher-set-price',
  });

  /**
   * Ionic keeps a page alive beneath the ones opened from it, so this hook, unlike ngOnInit, runs
   * again on the way back and picks up edits made there.
   */
  ionViewWillEnter() {
    this.groups.load();
  }

  /**
   * Splits by workModel, not by position: 1, 3 and 5 are detergent, whatever else is there counts
   * as disinfectant. In a promotion, its own switch and price replace the usual ones. A dose that
   * isn't offered shows '--' even if it has a price, so isOpen 0 with 1.59 gives '--'.
   */
  protected dosesOf({ priceInfo, activityInfo }: Group, ofDetergent: boolean) {
    const doses = priceInfo.filter(({ workModel }) => isDetergent(workModel) === ofDetergent);
    return doses.map(dose => {
      const isOffered = (activityInfo ? dose.isPromotionOpen : dose.isOpen) === 1;
      const price = activityInfo ? dose.promotionPrice : dose.price;
      return { name: dose.workModelName, isOffered, price: isOffered ? price : '--' };
    });
  }

  protected open(group: Group) {
    if (group.activityInfo) this.groups.showPromotion(group);
    else this.groups.edit(group);
  }
}
