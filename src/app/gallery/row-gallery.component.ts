/*
 * Lays out the rows of the kit in different states: with and without a value, with a link or a
 * copy button, with a short and a very long text. The store row is the one with state here:
 * `offer` holds a remembered store and `store` the accepted one, and `take` moves the name from
 * the first to the second. The two code fields get one sender that succeeds and one that is
 * refused.
 */
import { Component, signal } from '@angular/core';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { ScanRowComponent } from '@ui/rows/scan-row.component';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { StoreFoldComponent } from '@ui/rows/store-fold.component';
import { StoreRowComponent } from '@ui/rows/store-row.component';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { delay, of } from 'rxjs';

@Component({
  selector: 'app-row-gallery',
  imports: [
    InfoRowComponent,
    ScanRowComponent,
    SmsCodeComponent,
    StoreFoldComponent,
    StoreRowComponent,
    SubjectRowComponent,
  ],
  host: { style: 'display: contents' },
  template: `
    <section class="card">
      <app-info-row label="设备ID" value="80213466" copy />
      <app-info-row label="设备类型" value="10kg滚筒机" link="更多信息" />
      <app-info-row label="当前订单" value="202605180835210714" opens />
      <app-info-row label="营业点" value="青湖大学东校区3号学生公寓A座一层公共洗衣房（靠近开水间）" copy />
      <app-info-row label="序列号" copy />
    </section>
    <section class="card">
      <header class="section-title"><h2>录入二维码</h2></header>
      <app-scan-row
        name="用户二维码"
        desc="顶盖/面板二维码"
        hint="扫码成功"
        modalTitle="用户二维码"
        modalImg="assets/images/abnormal.png"
      />
      <app-scan-row name="设备二维码" desc="前身二维码" />
      <app-scan-row name="设备二维码" desc="前身二维码" hint="重新扫码" />
      <app-scan-row name="用户二维码" desc="下单码" hint="非必填" />
    </section>
    <section class="card">
      <header class="section-title"><h2>营业点信息</h2></header>
      <app-store-row
        [value]="store()"
        [remembered]="offer()"
        (takeRemembered)="take()"
        (dismiss)="offer.set('')"
      />
      <app-subject-row />
    </section>
    <section class="card">
      <label class="row"><span>验证码</span><app-sms-code [send]="send" /></label>
    </section>
    <section class="card">
      <label class="field"><span>验证码</span><app-sms-code failedText="重新获取" [send]="refuse" /></label>
    </section>
    <app-store-fold #fold above="青湖大学东校区" name="3号学生公寓-一层">
      <span end>3台</span>
      @if (fold.open()) {
        <div class="device"><b>0012</b></div>
      }
    </app-store-fold>
  `,
})
export class RowGalleryComponent {
  /**
   * Starts empty, so the store row is first seen without a value and with an offer.
   */
  protected readonly store = signal('');
  /**
   * An empty text means there is no offer. Dismissing sets it so and leaves `store` untouched.
   */
  protected readonly offer = signal('3号楼一层洗衣房');
  /**
   * An arrow function, because the code field receives it as an input and calls it by itself. The
   * reply takes half a second, which makes the waiting visible.
   */
  protected readonly send = () => of({ code: 0 }).pipe(delay(500));
  /**
   * The refusal is a normal reply with code 1. The observable does not fail, so the field has to
   * look at the code to notice.
   */
  protected readonly refuse = () => of({ code: 1 }).pipe(delay(500));

  /**
   * Accepts the offer: `store` goes from empty to 3号楼一层洗衣房 and `offer` from that name to empty.
   */
  protected take() {
    // The copy has to come before the clearing; the other way round, an empty name would be
    // stored.
    this.store.set(this.offer());
    this.offer.set('');
  }
}
