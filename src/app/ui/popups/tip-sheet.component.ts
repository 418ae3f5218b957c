import { Component, input, model } from '@angular/core';
import { TipListComponent, Tip } from '../tables/tip-list.component';
import { SheetComponent } from './sheet.component';

/** The explanations behind a question mark: a sheet with a list of tips, or with the screen's own text. */
@Component({
  selector: 'app-tip-sheet',
  imports: [SheetComponent, TipListComponent],
  template: `
    <app-sheet [open]="open()" [label]="label()" (closed)="open.set(false)">
      <ng-content />
      <app-tip-list [textList]="tips()" />
    </app-sheet>
  `,
})
export class TipSheetComponent {
  readonly open = model(false);
  /** What screen readers call it: the tips have titles of their own. */
  readonly label = input('');
  readonly tips = input<Tip[]>([]);
}
