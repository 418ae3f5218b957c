import { booleanAttribute, Component, input, OnInit, output } from '@angular/core';
import { reportLater } from '../flow/report-later';
import { SheetComponent } from './sheet.component';

/** A white bottom sheet with the screen's own content. The screen's flag alone puts it up and down. */
@Component({
  selector: 'app-popup-custom',
  imports: [SheetComponent],
  template: `
    <app-sheet
      [open]="isShowPopup()"
      [heading]="tipText()"
      [label]="label()"
      [bold]="bold()"
      [mask]="!noMask()"
      (closed)="closePopupClick.emit(false)"
    >
      <ng-content />
    </app-sheet>
  `,
})
export class PopupCustomComponent implements OnInit {
  private readonly later = reportLater();

  readonly isShowPopup = input(false, { transform: booleanAttribute });
  readonly tipText = input<string>();
  /** What screen readers call a sheet without a heading. */
  readonly label = input<string>();
  /** Reports a closing once when the sheet is created: screens whose handler hides the sheet start with it down. */
  readonly immediate = input(true, { transform: booleanAttribute });
  readonly noMask = input(false, { transform: booleanAttribute });
  readonly bold = input(false, { transform: booleanAttribute });
  readonly closePopupClick = output<false>();

  ngOnInit() {
    if (this.immediate()) this.later(() => this.closePopupClick.emit(false));
  }
}
