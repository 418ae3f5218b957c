import { Component, inject, input, numberAttribute, OnInit } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { PagedList } from '@ui/flow/paged-list';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { ActivityHeaderComponent } from '../activity/activity-header.component';

/** The new users whom an activity has given tickets. */
@Component({
  selector: 'app-user-subsidy-list',
  imports: [ActivityHeaderComponent, PagedListComponent, TimeFormatPipe, YuanPipe],
  template: `
    <app-activity-header kind="newUser" />
    <app-paged-list [list]="users" emptyText="暂无数据～">
      @if (users.rows().length) {
        <section class="card">
          @for (user of users.drawn(); track $index) {
            <div class="row">
              <span>
                <b>{{ user.userMobile }}</b>
                <small>注册时间 {{ user.createdAt | timeFormat }}</small>
              </span>
              <b class="money">赠送票+{{ user.giftAmount | yuan }}</b>
            </div>
          }
        </section>
      }
    </app-paged-list>
  `,
  styles: `
    span > b {
      color: var(--ink);
    }
  `,
})
export class UserSubsidyListPage implements OnInit {
  private readonly client = inject(MarketingService);

  readonly id = input(0, { transform: numberAttribute });

  protected readonly users = new PagedList(
    (query: { id: number }, page) => this.client.getBusinessList({ ...query, ...page }),
    users => users,
    { keyOf: ({ userMobile, createdAt }) => `${userMobile} ${createdAt}` },
  );

  ngOnInit() {
    this.users.load({ id: this.id() || 0 });
  }
}
