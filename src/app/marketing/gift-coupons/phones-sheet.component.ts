/*
 * Lets somebody edit a list of mobile numbers on a working copy. Opening the sheet turns the
 * phones into row objects, the inputs write straight into those objects, and saving turns the rows
 * back into phones. Adding and saving both pass the same check first, which shows a toast when a
 * number is blank or malformed.
 */
import { Component, inject, input, linkedSignal, model } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { PhoneRowComponent } from '../activity/phone-row.component';
import { MOST_PHONES, wrongNumbers } from './gift-coupons-form';

interface Row {
  /**
   * Changed in place by the template, which notifies no signal. The check and the save therefore
   * read it afresh when they run.
   */
  mobile: string;
  isRefused: boolean;
}

/** Who gets the coupons. What is typed counts once it is saved; closing the sheet drops it. */
@Component({
  selector: 'app-phones-sheet',
  imports: [NorvubuttonComponent, PhoneRowComponent, PopupCustomComponent],
  template: `
    <app-popup-custom tipText="发放用户" [isShowPopup]="open()" (closePopupClick)="open.set(false)">
      @if (open()) {
        @for (row of rows(); track row) {
          <app-phone-row
            removable
            [label]="'' + ($index + 1)"
            [refused]="row.isRefused"
            [mobile]="row.mobile"
            (mobileChange)="row.mobile = $event"
            (remove)="remove(row)"
          />
        }
        <footer>
          @if (rows().length < most) {
            <button type="button" class="link is-wide" (click)="add()">+新增</button>
          }
          <app-norvubutton buttonText="保存" (clickFn)="save()" />
        </footer>
      }
    </app-popup-custom>
  `,
  styles: `
    footer {
      position: sticky;
      inset-block-end: 0;
      background: var(--surface);
    }
  `,
})
export class PhonesSheetComponent {
  private readonly toast = inject(ToastService);

  readonly open = model(false);
  readonly phones = model<string[]>([]);
  /** The numbers among them that the platform would not take. */
  readonly refused = input<string[]>([]);

  protected readonly most = MOST_PHONES;
  /**
   * Signals read in the computation are tracked along with the source, so new phones or refused
   * numbers also rebuild the rows and drop unsaved typing.
   */
  protected readonly rows = linkedSignal<boolean, Row[]>({
    source: this.open,
    computation: () => {
      const rows = this.phones().map(mobile => ({ mobile, isRefused: this.refused().includes(mobile) }));
      // An empty list still opens with one blank row to type in.
      return rows.length ? rows : [newRow()];
    },
  });

  protected add() {
    // A blank or malformed row has to be put right before another can be added.
    if (this.isRight()) this.rows.update(rows => [...rows, newRow()]);
  }

  /**
   * Compares the objects and not the numbers, since two rows may hold the same one. Removing the
   * last row leaves an empty list, which passes the check, so saving then clears the phones.
   */
  protected remove(row: Row) {
    this.rows.update(rows => rows.filter(one => one !== row));
  }

  protected save() {
    if (!this.isRight()) return;
    this.phones.set(this.rows().map(({ mobile }) => mobile));
    this.open.set(false);
  }

  private isRight() {
    const wrong = wrongNumbers(this.rows().map(({ mobile }) => mobile));
    if (wrong) this.toast.showToast(wrong);
    return !wrong;
  }
}

const newRow = (): Row => ({ mobile: '', isRefused: false });
