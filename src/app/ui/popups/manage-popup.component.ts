import { booleanAttribute, Component, input, OnInit, output } from '@angular/core';
import { reportLater } from '../flow/report-later';
import { SheetComponent } from './sheet.component';

/** The violet sheet with a list's management actions. It dims nothing, and reports a closing once when it is created. */
@Component({
  selector: 'app-manage-popup',
  imports: [SheetComponent],
  template: `
    <app-sheet
      [open]="isShowPopup()"
      [heading]="tipText()"
      [label]="label()"
      [manage]="true"
      [mask]="false"
      (closed)="closePopupClick.emit(false)"
    >
      <ng-content />
    </app-sheet>
  `,
})
export class ManagePopupComponent implements OnInit {
  private readonly later = reportLater();

  readonly isShowPopup = input(false, { transform: booleanAttribute });
  readonly tipText = input<string>();
  /** What screen readers call a sheet without a heading. */
  readonly label = input<string>();
  readonly closePopupClick = output<false>();

  ngOnInit() {
    this.later(() => this.closePopupClick.emit(false));
  }
}
