/*
 * Lets the operator tick one or more service types and goes on to the coupon page with the chosen
 * codes. The page that leads here passes the permitted codes in typeList; a card whose code is not
 * among them is dimmed and ignores clicks. The choice lives in one signal, which both the cards
 * and the confirmation read.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { ServiceKey } from '@api/marketing.constants';
import { ToastService } from '@core/toast.service';
import { IonContent, NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { IconComponent } from '@ui/icons/icon.component';
import { IconfontPipe } from '@ui/icons/iconfont.pipe';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';

/**
 * The order here is the order of the cards and also of the codes that are passed on. A permitted
 * code without an entry here has no card and cannot be chosen.
 */
const services: { code: ServiceKey; icon: string; tip: string }[] = [
  { code: 'washer', icon: 'icon-icon_xihong', tip: '洗衣机/烘干机/洗鞋机' },
  { code: 'water', icon: 'icon-icon_yinyongshui', tip: '直饮水/开水器/管线机' },
  { code: 'shower', icon: 'icon-icon_linyu', tip: '密码水控/蓝牙水控' },
  { code: 'controlBox', icon: 'icon-icon_kongzhihe', tip: '电源控制器-改造多种设备' },
];

/** What a new phone coupon will pay for, among what the one who asks allows. */
@Component({
  selector: 'app-service-type-selector',
  imports: [FixConfirmFooterComponent, IconComponent, IconfontPipe, IonContent, NavHeaderComponent],
  template: `
    <app-nav-header title="服务类型" />
    <ion-content>
      <main class="page">
        <h2>请选择适用的服务类型</h2>
        @for (service of services; track service.code) {
          <button
            type="button"
            role="checkbox"
            class="card"
            [attr.aria-checked]="chosen().includes(service.code)"
            [attr.aria-disabled]="!allowed().includes(service.code)"
            (click)="chose(service.code)"
          >
            <app-icon class="icon" [src]="service.icon | iconfont" />
            <span>{{ service.tip }}</span>
            @if (chosen().includes(service.code)) {
              <img src="./assets/images/icon_chosen.png" alt="" />
            } @else if (allowed().includes(service.code)) {
              <i></i>
            }
          </button>
        }
      </main>
    </ion-content>
    <app-fix-confirm-footer title="确认" (confirmFun)="confirm()" />
  `,
  styles: `
    .card {
      display: flex;
      align-items: center;
      gap: var(--s12);
      min-block-size: calc(2 * var(--touch));
      font-size: var(--title);
    }
    .card > .icon {
      inline-size: var(--icon-l);
      block-size: var(--icon-l);
      padding: var(--s8);
      border-radius: var(--round-m);
      background: var(--accent-tint);
      color: var(--accent);
    }
    .card > span {
      flex: 1;
    }
    [aria-disabled='true'] {
      opacity: 0.5;
    }
    img,
    i {
      inline-size: var(--icon);
      block-size: var(--icon);
    }
    i {
      border: 1px solid var(--off);
      border-radius: 50%;
    }
  `,
})
export class ServiceTypeSelectorPage {
  private readonly nav = inject(NavController);
  private readonly toast = inject(ToastService);

  /** One alone comes as a text, several as a list. */
  readonly typeList = input<string | string[]>([]);

  protected readonly services = services;
  /**
   * Brings each form of the input to one flat list: 'washer' becomes ['washer'], ['washer',
   * 'water'] stays as it is, and an undefined input becomes [], which permits nothing.
   */
  protected readonly allowed = computed(() => [this.typeList() ?? []].flat());
  protected readonly chosen = signal<ServiceKey[]>([]);

  protected chose(code: ServiceKey) {
    // The cards carry aria-disabled, not disabled, so their clicks still arrive and have to be
    // refused here.
    if (!this.allowed().includes(code)) return;
    // Builds a new array each time, since a signal given the same array back would not notify the
    // template.
    this.chosen.update(codes =>
      codes.includes(code) ? codes.filter(one => one !== code) : [...codes, code],
    );
  }

  protected confirm() {
    // Filtering the fixed list makes the result independent of the order of clicks: shower and
    // then washer still gives 'washer,shower'.
    const codes = services.map(({ code }) => code).filter(code => this.chosen().includes(code));
    if (!codes.length) return void this.toast.showToast('请选择服务类型');
    const queryParams = { serviceType: codes.join(',') };
    // replaceUrl puts the coupon page in this page's place in the browser history, so going back
    // there does not return to the selector.
    void this.nav.navigateForward('/grantcoupon/default', { queryParams, replaceUrl: true });
  }
}
