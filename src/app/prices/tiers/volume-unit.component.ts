/*
 * Shows the chosen volume as a chip and opens a popup with the two possible ones. The choice goes
 * to the parent through the unit model.
 */
import { Component, model, signal } from '@angular/core';
import { volumeName } from '@api/price.constants';
import type { Flag } from '@api/values';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { IconComponent } from '@ui/icons/icon.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';

/** The volume that a price buys: a tap lets the operator choose another. */
@Component({
  selector: 'app-volume-unit',
  imports: [ChoiceRowComponent, IconComponent, PopupCustomComponent],
  template: `
    <button type="button" class="chip" (click)="open.set(true)">
      {{ nameOf(unit()) }}<app-icon class="icon is-minor" name="caretDown" />
    </button>
    @if (open()) {
      <app-popup-custom tipText="请选择" [isShowPopup]="true" (closePopupClick)="open.set(false)">
        @for (choice of units; track choice) {
          <app-choice-row [name]="nameOf(choice)" [chosen]="choice === unit()" (click)="unit.set(choice)" />
        }
      </app-popup-custom>
    }
  `,
})
export class VolumeUnitComponent {
  /** 0 for one litre, 1 for ten. */
  readonly unit = model.required<Flag>();

  /**
   * The popup exists in the template just while this is true, so its own isShowPopup can be
   * constant. Choosing a row sets the unit and leaves this alone; closePopupClick resets it.
   */
  protected readonly open = signal(false);
  /**
   * The values double as tracking keys, so they have to differ.
   */
  protected readonly units: Flag[] = [0, 1];
  protected readonly nameOf = volumeName;
}
