/*
 * Lines up the notices, empty states, loading skeletons and explanatory tables on one page. It has
 * no state that changes: the fields are constants handed straight to the components, and most of
 * the notices and empty states are shown with their defaults. The block for service subjects
 * appears twice, once without inputs and once with a business type and a list.
 */
import { Component } from '@angular/core';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { LoadFailedComponent } from '@ui/empty/load-failed.component';
import { OutOfDateComponent } from '@ui/empty/out-of-date.component';
import { SalesPointsEmptyComponent } from '@ui/empty/sales-points-empty.component';
import { NoServiceSubjectComponent } from '@ui/no-service-subject/no-service-subject.component';
import { AuthNoticeComponent } from '@ui/notices/auth-notice.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';
import { RedNoticeComponent } from '@ui/notices/red-notice.component';
import { SkeletonDeviceItemComponent } from '@ui/skeleton/skeleton-device-item.component';
import { CommonTableComponent } from '@ui/tables/common-table.component';
import { ErrorTipTableComponent } from '@ui/tables/error-tip-table.component';
import { TipListComponent } from '@ui/tables/tip-list.component';

/**
 * The host element makes no box, so each notice and card is spaced by the surrounding layout and
 * not by a wrapper.
 */
@Component({
  selector: 'app-empty-gallery',
  imports: [
    AuthNoticeComponent,
    CommonTableComponent,
    EmptyDataComponent,
    ErrorTipTableComponent,
    LoadFailedComponent,
    NoServiceSubjectComponent,
    NorvunoticeComponent,
    OutOfDateComponent,
    RedNoticeComponent,
    SalesPointsEmptyComponent,
    SkeletonDeviceItemComponent,
    TipListComponent,
  ],
  host: { style: 'display: contents' },
  template: `
    <app-norvunotice noticeText="请您务必认真填写学校/酒店/公寓名称，在用户App上能更好的搜索到您的营业点" />
    <app-red-notice tipText="不支持个人信用卡和个人存折" />
    <app-empty-data />
    <app-load-failed />
    <app-out-of-date />
    <section class="card"><app-skeleton-device-item /><app-skeleton-device-item /></section>
    <section class="card"><app-common-table [tableObj]="table" /></section>
    <section class="card"><app-error-tip-tale [tipObj]="reasons" /></section>
    <section class="card"><app-tip-list [textList]="tips" /></section>
    <section class="card"><app-no-service-subject /></section>
    <section class="card">
      <app-no-service-subject type="water" [serviceSubjectAndStoresList]="subjects" />
    </section>
    <app-auth-notice />
    <app-sales-points-empty />
  `,
})
export class EmptyGalleryComponent {
  /**
   * Covers three cases in one list: a store with a water entry, a store without any businessType,
   * and a subject with no stores at all. The const assertion keeps the type of that entry at the
   * literal 1 instead of number. The long second store name also lets wrapping be seen.
   */
  protected readonly subjects = [
    {
      serviceSubjectId: 1,
      serviceSubjectName: '江淮理工学院-龙山校区',
      stores: [
        { storeId: 1, storeName: '1号宿舍楼-1楼', businessType: { water: 1 as const } },
        { storeId: 2, storeName: '研究生公寓南区-B座-12楼东侧公共开水间' },
      ],
    },
    { serviceSubjectId: 2, serviceSubjectName: '青禾公寓', stores: [] },
  ];
  /**
   * Cells belong to their headings by position, so each row needs as many cells as there are
   * columns: 标准洗 takes 45 minutes in the second column and 38 in the third. The unit stands in the
   * heading, which leaves the cells as bare numbers.
   */
  protected readonly table = {
    title: '1.洗衣时长限制',
    column: ['程序/类别', '滚筒机(min)', '波轮机(min)'],
    row: [
      ['标准洗', '45', '38'],
      ['大件洗（含棉被、床单、窗帘）', '60', '50'],
    ],
  };
  /**
   * The headings are named apart from the cells: reasonName is the title over each reason, and
   * infoName the one over each info.
   */
  protected readonly reasons = {
    title: '2.严重超时原因及解决方案',
    tableTitle: { reasonName: '超时原因', infoName: '解决方案' },
    list: [
      { reason: '进水慢', info: '检查水压，清洗进水阀滤网。' },
      { reason: '排水不畅', info: '检查排水管是否弯折；清理排水泵中的异物，再重新启动一次单脱水。' },
    ],
  };
  /**
   * Each entry pairs a term with its explanation.
   */
  protected readonly tips = [
    { name: '营业额', desc: '所选时间内用户支付的金额，不含退款。' },
    { name: '订单数', desc: '所选时间内完成的订单。' },
  ];
}
