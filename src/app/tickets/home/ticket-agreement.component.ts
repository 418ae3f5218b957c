/*
 * Lays the terms over the page until they have been accepted, and remembers the acceptance in
 * storage. Whether to show them is decided once, when the component is created; after that only a
 * ticked box followed by the button to go on takes them away. The other way out is to leave the
 * page.
 */
import { Component, inject, signal } from '@angular/core';
import { InAppBrowserService } from '@core/in-app-browser.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { settings } from '@settings';
import { SquareCheckboxComponent } from '@ui/buttons/square-checkbox.component';
import { leavePage } from '@ui/flow/leave-page';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { OverPageDirective } from '@ui/popups/over-page.directive';

/**
 * Together with the value below, this is what phones already hold: changing either shows the terms
 * again to everyone who has accepted them.
 */
const KEY = 'isAgreeTicket';
const AGREED = 'agreeTicket';

/** The terms for selling tickets. Until they have been accepted on this phone once, nobody gets past them. */
@Component({
  selector: 'app-ticket-agreement',
  imports: [NoticeCardComponent, OverPageDirective, SquareCheckboxComponent],
  template: `
    @if (shown()) {
      <div appOverPage>
        <app-notice-card title="温馨提示">
          <p>欢迎使用Norvu加盟商App店铺小票功能！</p>
          <p>
            为了更好保护您的权益提供优质服务，同时保障遵守相关监管要求，在您使用之前，请务必充分阅读<button
              type="button"
              class="link"
              (click)="browser.createBrowser(address)"
            >
              《店铺小票商家服务协议》</button
            >，您需要通过点击勾选表示您同意并接受本协议中的条款及内容。
          </p>
          <label class="line">
            <app-square-checkbox [checked]="ticked()" (change)="ticked.set(!$event)" />
            已阅读且同意《店铺小票商家服务协议》
          </label>
          <button type="button" class="btn is-quiet" (click)="leave()">退出</button>
          <button type="button" class="btn" (click)="accept()">继续</button>
        </app-notice-card>
      </div>
    }
  `,
})
export class TicketAgreementComponent {
  private readonly storage = inject(StorageService);
  private readonly toast = inject(ToastService);
  protected readonly browser = inject(InAppBrowserService);
  protected readonly leave = leavePage();

  protected readonly address = settings.ticketAgreement;
  /**
   * Anything but the exact value counts as not accepted, also when nothing is stored.
   */
  protected readonly shown = signal(this.storage.getItem(KEY) !== AGREED);
  protected readonly ticked = signal(false);

  protected accept() {
    if (this.ticked()) {
      // Stored as well as hidden, since the signal alone would be forgotten with the component.
      this.storage.setItem(KEY, AGREED);
      this.shown.set(false);
    } else {
      // Without the tick no acceptance may stay stored, and the terms remain in view.
      this.storage.removeItem(KEY);
      this.toast.showToast('请先勾选阅读且同意协议');
    }
  }
}
