import { booleanAttribute, Component, input, output } from '@angular/core';
import { PopupCustomComponent } from './popup-custom.component';

/** The violet sheet with a list's management actions. It dims nothing. */
@Component({
  selector: 'app-manage-popup',
  imports: [PopupCustomComponent],
  template: `
    <app-popup-custom
      [isShowPopup]="isShowPopup()"
      [tipText]="tipText()"
      [label]="label()"
      manage
      noMask
      (closePopupClick)="closePopupClick.emit(false)"
    >
      <ng-content />
    </app-popup-custom>
  `,
})
export class ManagePopupComponent {
  readonly isShowPopup = input(false, { transform: booleanAttribute });
  readonly tipText = input<string>();
  /** What screen readers call a sheet without a heading. */
  readonly label = input<string>();
  readonly closePopupClick = output<false>();
}
