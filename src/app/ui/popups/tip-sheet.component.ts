import { Component, input, model } from '@angular/core';
import { TipListComponent, Tip } from '../tables/tip-list.component';
import { PopupCustomComponent } from './popup-custom.component';

/** The explanations behind a question mark: a sheet with a list of tips, or with the screen's own text. */
@Component({
  selector: 'app-tip-sheet',
  imports: [PopupCustomComponent, TipListComponent],
  template: `
    <app-popup-custom [isShowPopup]="open()" [label]="label()" (closePopupClick)="open.set(false)">
      <ng-content />
      <app-tip-list [textList]="tips()" />
    </app-popup-custom>
  `,
})
export class TipSheetComponent {
  readonly open = model(false);
  /** What screen readers call it: the tips have titles of their own. */
  readonly label = input('');
  readonly tips = input<Tip[]>([]);
}
