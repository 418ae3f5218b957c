/*
 * Lists the payments made with the card named in the address, page by page. The uid is first
 * brought to the form that the request needs, and the same form is printed in each row, since the
 * page takes the number from the address and not from the payments.
 */
import { Component, computed, inject, input, OnInit } from '@angular/core';
import { CloudCardService } from '@api/cloud-card.service';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { CardNoPipe, numberOf } from '../card-number';

/** What one card has paid for. */
@Component({
  selector: 'app-cloud-card-shop-record',
  imports: [CardNoPipe, NavHeaderComponent, PagedListComponent, TimeFormatPipe, YuanPipe],
  template: `
    <app-nav-header title="云卡消费记录">
      <div class="band">
        <div class="columns"><span>基础信息</span><span>消费金额</span><span>品类</span></div>
      </div>
    </app-nav-header>
    <app-paged-list [list]="payments" emptyText="暂无云卡记录～">
      @for (payment of payments.drawn(); track $index) {
        <section class="card columns">
          <div>
            <b>{{ card() | cardNo }}</b>
            <small>{{ ssName() }}</small>
          </div>
          <div>
            <span>
              <b class="money">{{ payment.consumerAmout | yuan }}</b>元
            </span>
            <small>{{ payment.time | timeFormat }}</small>
          </div>
          <span>{{ payment.category }}</span>
        </section>
      }
    </app-paged-list>
  `,
})
export class CardPaymentsPage implements OnInit {
  private readonly client = inject(CloudCardService);

  readonly uid = input<string>();
  readonly ssName = input<string>();
  /**
   * Only a uid that contains "云卡" is cut to its first eight characters: "A1B2C3D4（云卡）" becomes
   * "A1B2C3D4". Any other is used as it is, and a missing one becomes an empty text.
   */
  protected readonly card = computed(() => {
    const uid = this.uid() ?? '';
    return uid.includes('云卡') ? numberOf(uid) : uid;
  });
  /**
   * An answer without a list counts as an empty one.
   */
  protected readonly payments = new PagedList(
    (uid: string, page) => this.client.consumerRecord({ ...page, uid }),
    payments => payments ?? [],
  );

  /**
   * Waits for the inputs, which are not there in the constructor. It loads once: a uid that
   * changed later would alter the rows' heading but not the payments.
   */
  ngOnInit() {
    this.payments.load(this.card());
  }
}
