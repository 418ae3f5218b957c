/*
 * Shows the price groups of one washer type as cards, with a line for each program that is worth
 * showing. The program names are requested once when the page is set up, the groups each time it
 * is entered. Whether a line appears, its name and its price are worked out from the item, its
 * place in the group and the washer type. Adding and opening a group are handed to the shared
 * groups object.
 */
import { Component, computed, inject, input, OnInit } from '@angular/core';
import { washerPriceKind } from '@api/price.constants';
import type { WasherPriceItem } from '@api/price.records';
import { isDryer } from '@api/washer-types';
import { createUuid } from '@core/common-utils';
import { UNKNOWN } from '@devices/figures';
import { PriceGroupCardComponent } from '../groups/price-group-card.component';
import { PriceGroups } from '../groups/price-groups';
import { PriceGroupsComponent } from '../groups/price-groups.component';
import { PriceLineComponent } from '../groups/price-line.component';
import { ProgramNames } from '../program-names.service';

/** Programs beside washing, by their place. */
const NAMES: Record<string, string[] | undefined> = {
  auto_launch: ['少量(9mL)', '中量(11mL)', '大量(16mL)'],
  selfClean: ['筒自洁'],
  washtemp: ['', '30 ℃', '40 ℃', '60 ℃'],
  UVDisinfect: ['UV杀菌(20分钟)', 'UV杀菌(30分钟)'],
};

/** What a type of washer costs in the stores of a service subject. */
@Component({
  selector: 'app-washer-price-details',
  imports: [PriceGroupCardComponent, PriceGroupsComponent, PriceLineComponent],
  template: `
    <app-price-groups
      [groups]="groups"
      [category]="deviceName()"
      [count]="groups.own().length"
      [promotions]="groups.promotions()"
      (add)="groups.add({ uuid: uuid(), id: groups.storeId(), deviceTypeId: deviceTypeId() })"
    >
      @for (group of groups.own(); track group.groupId) {
        <app-price-group-card
          [group]="group"
          [subject]="serviceSubjectName()"
          (opened)="groups.edit(group, { id: groups.storeId(), deviceTypeId: deviceTypeId() })"
        >
          @for (item of group.priceInfo; track $index) {
            @if (isShown(item, $index)) {
              <app-price-line [name]="nameOf()(item, $index)">{{ priceOf(item) }}</app-price-line>
            }
          }
        </app-price-group-card>
      }
    </app-price-groups>
  `,
})
export class WasherPriceDetailsPage implements OnInit {
  private readonly programs = inject(ProgramNames);

  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly deviceTypeId = input('');
  readonly deviceName = input('');

  protected readonly uuid = createUuid;
  /**
   * Kind and type are passed as functions because the inputs have no values yet while the fields
   * are being set up.
   */
  protected readonly groups = new PriceGroups(this, {
    kind: () => washerPriceKind(this.deviceTypeId()),
    typeId: () => this.deviceTypeId(),
    editor: 'washer-set-price',
  });

  /**
   * Gives back a function, so that the name tables are looked up once for all lines. A name by
   * place wins, then the item's own name, then that of its `workModel`; 'no' stands for an empty
   * name. The index must count hidden items too, or the names would shift.
   */
  protected readonly nameOf = computed(() => {
    const names = NAMES[this.deviceTypeId()];
    const programName = this.programs.nameOf();
    return ({ name, workModel }: WasherPriceItem, index: number) => {
      if (names?.[index]) return names[index];
      return name === 'no' ? '' : name || programName(workModel);
    };
  });

  ngOnInit() {
    this.programs.load(this.serviceSubjectId());
  }

  /**
   * Ionic keeps a page alive beneath the next one, so this runs again on the way back from the
   * editor and fetches the changed prices, where `ngOnInit` would not.
   */
  ionViewWillEnter() {
    this.groups.load();
  }

  /** Washing without heat costs nothing more; self-cleaning has one price for all its programs. */
  protected isShown({ name }: WasherPriceItem, index: number) {
    if (this.deviceTypeId() === 'washtemp') return index > 0;
    // For self-cleaning the first item is shown, and later ones only if they have a name.
    return this.deviceTypeId() !== 'selfClean' || !index || !!name;
  }

  /**
   * For a dryer, a price of 4 with 30 minutes reads "4元30分钟", and without minutes "4元/每10分钟". An
   * offered item without a price shows the sign for unknown; an `isOpen` that is neither '0' nor
   * '1' gives an empty text.
   */
  protected priceOf({ isOpen, price: asked, workTime }: WasherPriceItem) {
    if (isOpen === '0') return '隐藏';
    if (isOpen !== '1') return '';
    const price = asked ?? UNKNOWN;
    if (!isDryer({ deviceTypeId: this.deviceTypeId() })) return `${price}元`;
    return workTime ? `${price}元${workTime}分钟` : `${price}元/每10分钟`;
  }
}
