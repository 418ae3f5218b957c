import { Component, model, signal } from '@angular/core';
import { volumeName } from '@api/price.constants';
import type { Flag } from '@api/values';
import { ChoiceRowComponent } from '@ui/choosers/choice-row.component';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { SheetComponent } from '@ui/popups/sheet.component';
import { caretDown } from 'ionicons/icons';

addIcons({ caretDown });

/** The volume that a price buys: a tap lets the operator choose another. */
@Component({
  selector: 'app-volume-unit',
  imports: [ChoiceRowComponent, IconComponent, SheetComponent],
  template: `
    <button type="button" class="chip" (click)="open.set(true)">
      {{ nameOf(unit()) }}<app-icon class="icon is-minor" name="caret-down" />
    </button>
    @if (open()) {
      <app-sheet heading="请选择" [open]="true" (closed)="open.set(false)">
        @for (choice of units; track choice) {
          <app-choice-row [name]="nameOf(choice)" [chosen]="choice === unit()" (click)="unit.set(choice)" />
        }
      </app-sheet>
    }
  `,
})
export class VolumeUnitComponent {
  /** 0 for one litre, 1 for ten. */
  readonly unit = model.required<Flag>();

  protected readonly open = signal(false);
  protected readonly units: Flag[] = [0, 1];
  protected readonly nameOf = volumeName;
}
