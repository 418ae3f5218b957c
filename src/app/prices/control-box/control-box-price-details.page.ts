/*
 * Lists the price groups that a service subject has for one appliance, with a short extract of the
 * programs in each. `PriceGroups` does the loading and opens the editor; this page hands itself
 * over together with the kind and the appliance. Adding and editing both pass `deviceTypeId` on,
 * which the editor page takes as an input.
 */
import { Component, input } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { PriceGroupCardComponent } from '../groups/price-group-card.component';
import { PriceGroups } from '../groups/price-groups';
import { PriceGroupsComponent } from '../groups/price-groups.component';
import { PriceLineComponent } from '../groups/price-line.component';

/** A card has room for so many programs. */
const SHOWN_PROGRAMS = 4;

/** What an appliance on a power controller costs in the stores of a service subject. */
@Component({
  selector: 'app-control-box-price-details',
  imports: [InfoRowComponent, PriceGroupCardComponent, PriceGroupsComponent, PriceLineComponent],
  template: `
    <app-price-groups
      category="电源控制器"
      [groups]="groups"
      [count]="groups.own().length"
      [promotions]="groups.promotions()"
      (add)="groups.add({ deviceTypeId: deviceTypeId() })"
    >
      <app-info-row label="对接机型：" [value]="deviceName()" />

      @for (group of groups.own(); track group.groupId) {
        <app-price-group-card
          [group]="group"
          [subject]="serviceSubjectName()"
          (opened)="groups.edit(group, { deviceTypeId: deviceTypeId() })"
        >
          @for (program of group.priceInfo.slice(0, shownPrograms); track $index) {
            <app-price-line [name]="program.workModel" [note]="program.time + '分钟'">
              {{ program.isOpen ? program.price + '元' : '隐藏' }}
            </app-price-line>
          }
          @if (group.priceInfo.length > shownPrograms) {
            <p class="hint">......</p>
          }
        </app-price-group-card>
      }
    </app-price-groups>
  `,
})
export class ControlBoxPriceDetailsPage {
  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  readonly deviceTypeId = input('');
  readonly deviceName = input('');

  /**
   * Lets the template see the constant. A group of six programs shows four lines and then the
   * dots, a group of exactly four shows no dots.
   */
  protected readonly shownPrograms = SHOWN_PROGRAMS;
  protected readonly groups = new PriceGroups(this, {
    kind: () => 'power_controller',
    // A function, since the input has no value yet while the field is initialised.
    typeId: () => this.deviceTypeId(),
    editor: 'control-box-set-price',
  });

  /**
   * Ionic keeps a page alive while another lies on top of it, so `ngOnInit` would not run again on
   * the way back. Loading here shows prices that were just changed in the editor.
   */
  ionViewWillEnter() {
    this.groups.load();
  }
}
