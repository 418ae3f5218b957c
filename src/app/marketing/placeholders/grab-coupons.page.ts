import { Component } from '@angular/core';
import { IonContent } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';

/** The outline of a form: nothing in it is read or sent, and no screen leads here. */
@Component({
  selector: 'app-grab-coupons',
  imports: [InfoRowComponent, IonContent, NavHeaderComponent, NorvubuttonComponent, ToggleComponent],
  template: `
    <app-nav-header title="抢券活动" [showRightBtn]="true" rightBtnText="帮助中心" />
    <ion-content>
      <main class="page">
        <section class="card">
          <header class="section-title"><h2>基础信息</h2></header>
          <app-info-row label="活动名称" value="抢券活动" />
          <app-info-row label="活动范围" value="请选择" opens />
          <app-info-row label="目标用户" value="仅限新用户">
            <app-toggle slot="end" aria-label="仅限新用户" [value]="true" />
          </app-info-row>
          <app-info-row label="适用业务(多选)" />
          <div class="choice">
            <button type="button" aria-pressed="true">洗烘</button>
            <button type="button">电源控制器</button>
            <button type="button">店铺小票</button>
          </div>
          <app-info-row label="电源控制器使用入口(单选)" />
          <div class="choice">
            <button type="button" aria-pressed="true">APP</button>
            <button type="button">H5</button>
            <button type="button">微信小程序</button>
          </div>
        </section>
        <section class="card">
          <header class="section-title"><h2>发放信息</h2></header>
          <label class="row"
            ><span>每人优惠金额(元/人)</span><input inputmode="numeric" placeholder="请输入"
          /></label>
          <label class="row"
            ><span>发放人数(人)</span><input inputmode="numeric" placeholder="请输入"
          /></label>
          <app-info-row label="活动时间" value="请选择 至 请选择" />
          <app-info-row label="优惠券有效期至" value="请选择" opens />
        </section>
        <section class="card">
          <header class="section-title"><h2>其他信息</h2></header>
          <label class="row"
            ><span>活动备注</span><input maxlength="20" placeholder="最多20字，可不填"
          /></label>
          <label class="row">
            <span>短信验证</span><input maxlength="20" placeholder="输入验证码" /><span class="link"
              >获取验证码</span
            >
          </label>
        </section>
        <app-norvubutton buttonText="立即创建" />
      </main>
    </ion-content>
  `,
  styles: `
    .choice {
      padding-block-end: var(--s12);
    }
  `,
})
export class GrabCouponsPage {}
