/*
 * Edits a list of mobiles that belongs to PhoneSelectorService, working on its array directly so
 * that typed numbers outlive the page. Saving checks the rows and leaves with the distinct numbers
 * as the result.
 */
import { Component, inject, signal } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { IonContent } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { type PhoneRow, PhoneSelectorService } from '@ui/holders/phone-selector.service';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { leaveWith } from '@ui/pickers/leave-with';
import { PhoneRowComponent } from '../activity/phone-row.component';
import { wrongPhones } from './phones';

/** The customers whom an activity is for, number by number. What was typed stays until the one who asked clears it. */
@Component({
  selector: 'app-phone-select',
  imports: [FixConfirmFooterComponent, IonContent, NavHeaderComponent, PhoneRowComponent],
  template: `
    <app-nav-header title="添加用户手机号" />
    <ion-content>
      <main class="page">
        @if (rows().length) {
          <section class="card">
            @for (row of rows(); track row) {
              <app-phone-row
                [label]="$index + 1 + '.'"
                [mobile]="row.phone"
                [removable]="$index > 0"
                (mobileChange)="row.phone = $event"
                (remove)="delete($index)"
              />
            }
          </section>
        }
        <button type="button" class="link is-wide" (click)="addPhone()">+添加用户手机号</button>
      </main>
    </ion-content>
    <app-fix-confirm-footer title="保存" (confirmFun)="submitFn()" />
  `,
})
export class PhoneSelectPage {
  private readonly toast = inject(ToastService);
  private readonly phones = inject(PhoneSelectorService);
  private readonly leave = leaveWith(this.phones.enter());

  /** The holder's own rows, changed in place. */
  protected readonly rows = signal<PhoneRow[]>(this.phones.getResult(), { equal: () => false });

  /**
   * Ionic can keep a page alive and show it again without building it anew, so the field
   * initialiser is not enough: the holder's current rows are fetched on every entry.
   */
  ionViewWillEnter() {
    this.rows.set(this.phones.getResult());
  }

  protected addPhone() {
    this.rows().push({ phone: '' });
    // The push changed the same array, and setting it again is what redraws the page; this works
    // only because the signal's equal always answers false.
    this.rows.update(rows => rows);
  }

  /**
   * Removes the row from the holder's array too. The template offers this for every row but the
   * first.
   */
  protected delete(index: number) {
    this.rows().splice(index, 1);
    this.rows.update(rows => rows);
  }

  protected submitFn() {
    const phones = this.rows().map(({ phone }) => phone);
    const wrong = wrongPhones(phones);
    if (wrong) return void this.toast.showToast(wrong);
    // Repeated numbers pass the check and are merged here, so two equal rows leave as one number.
    void this.leave([...new Set(phones)]);
  }
}
