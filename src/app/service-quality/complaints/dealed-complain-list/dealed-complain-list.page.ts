import { Component, inject, signal } from '@angular/core';
import { ComplaintStatus, type ComplaintQuery } from '@api/complaint.records';
import { UserComplainService } from '@api/user-complain.service';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import type { FilterResult } from '@ui/filter-box/filter-box.records';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import dayjs from 'dayjs';
import { ComplainItemComponent } from '../complain-item.component';
import { ComplaintFilter } from '../complaint-filter';

const PAGE_SIZE = 10;

/** The complaints that have been answered. */
@Component({
  selector: 'app-dealed-complain-list',
  imports: [ComplainItemComponent, FilterBoxComponent, NavHeaderComponent, PagedListComponent],
  template: `
    <app-nav-header
      title="处理记录"
      [showSearchBar]="true"
      searchBarPlaceholder="请输入手机号查询"
      (handleSearchBar)="search($event)"
    >
      <div class="band"><app-filter-box [config]="filter.config()" (optionsChange)="take($event)" /></div>
    </app-nav-header>

    <app-paged-list [list]="complaints" emptyText="～我是有底线的～">
      @for (complaint of complaints.rows(); track complaint.id) {
        <app-complain-item [item]="complaint" />
      }
    </app-paged-list>
  `,
})
export class DealedComplainListPage {
  private readonly client = inject(UserComplainService);
  private readonly mobile = signal('');
  private readonly since = dayjs().subtract(3, 'month');

  protected readonly filter = new ComplaintFilter({ timeRangeTitle: '反馈时间' });
  protected readonly complaints = new PagedList(
    (query: Omit<ComplaintQuery, 'skip' | 'limit'>, page) =>
      // Asked for again after midnight, it takes in those of the new day.
      this.client.complainListAuthReq({ ...query, ...this.filter.query(this.since), ...page }),
    complaints => complaints,
    { pageSize: PAGE_SIZE, keyOf: ({ id }) => id },
  );

  protected take(marks: FilterResult) {
    this.filter.take(marks);
    this.load();
  }

  protected search(text: string) {
    this.mobile.set(text);
    this.load();
  }

  private load() {
    this.complaints.load({
      ...this.filter.query(this.since),
      status: ComplaintStatus.handled,
      mobile: this.mobile(),
    });
  }
}
