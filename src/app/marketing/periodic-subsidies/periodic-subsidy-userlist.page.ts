/*
 * Lists page by page the customers who belong to one subsidy. The id input starts the loading,
 * PagedList asks the client for each page, and the template draws the rows it holds.
 */
import { Component, inject, input, OnInit } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { PagedList } from '@ui/flow/paged-list';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { ActivityHeaderComponent } from '../activity/activity-header.component';

/** The customers of a periodic subsidy, and when each got it last. */
@Component({
  selector: 'app-periodic-subsidy-userlist',
  imports: [ActivityHeaderComponent, PagedListComponent, TimeFormatPipe],
  template: `
    <app-activity-header kind="periodAllowance" title="补贴名单" />
    <app-paged-list [list]="users" emptyText="暂无数据～">
      @if (users.rows().length) {
        <section class="card">
          @for (user of users.drawn(); track user.userMobile) {
            <div class="row">
              <span>
                <b>{{ user.userMobile }}</b>
                <small>最近一次补贴时间 {{ user.createdAt | timeFormat }}</small>
              </span>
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
export class PeriodicSubsidyUserlistPage implements OnInit {
  private readonly client = inject(MarketingService);

  readonly id = input('');

  protected readonly users = new PagedList(
    (id: number, page) => this.client.getBusinessList({ id, ...page }),
    users => users,
    { keyOf: ({ userMobile }) => userMobile },
  );

  ngOnInit() {
    // Loading waits for ngOnInit because the input is not bound in the constructor. The id arrives
    // as text and is turned into the number the list expects.
    this.users.load(Number(this.id()));
  }
}
