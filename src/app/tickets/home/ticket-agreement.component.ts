import { Component, inject, signal } from '@angular/core';
import { EventsBusService } from '@core/events-bus.service';
import { StorageService } from '@core/storage.service';
import { ToastService } from '@core/toast.service';
import { NavController } from '@ionic/angular';
import { settings } from '@settings';
import { AgreementTickComponent } from '@ui/buttons/agreement-tick.component';
import { NoticeCardComponent } from '@ui/popups/notice-card.component';
import { OverPageDirective } from '@ui/popups/over-page.directive';

const KEY = 'isAgreeTicket';
const AGREED = 'agreeTicket';

/** The terms for selling tickets. Until they have been accepted on this phone once, nobody gets past them. */
@Component({
  selector: 'app-ticket-agreement',
  imports: [AgreementTickComponent, NoticeCardComponent, OverPageDirective],
  template: `
    @if (shown()) {
      <div appOverPage>
        <app-notice-card title="温馨提示">
          <p>欢迎使用Norvu加盟商App店铺小票功能！</p>
          <p>
            为了更好保护您的权益提供优质服务，同时保障遵守相关监管要求，在您使用之前，请务必充分阅读《店铺小票商家服务协议》，您需要通过点击勾选表示您同意并接受本协议中的条款及内容。
          </p>
          <app-agreement-tick
            words="已阅读且同意"
            name="《店铺小票商家服务协议》"
            textTicks
            [url]="address"
            [(agreed)]="ticked"
          />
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
  private readonly nav = inject(NavController);
  private readonly events = inject(EventsBusService);

  protected readonly address = settings.ticketAgreement;
  protected readonly shown = signal(this.storage.getItem(KEY) !== AGREED);
  protected readonly ticked = signal(false);

  protected accept() {
    if (this.ticked()) {
      this.storage.setItem(KEY, AGREED);
      this.shown.set(false);
    } else {
      this.storage.removeItem(KEY);
      this.toast.showToast('请先勾选阅读且同意协议');
    }
  }

  /** As the header's arrow does: home, where nothing lies behind this page. */
  protected leave() {
    this.events.$emit('clickNavBack');
    this.nav.pop();
  }
}
