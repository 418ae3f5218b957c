/*
 * Lists complaints with the handled status, narrowed by the filter box and by a mobile number from
 * the search bar. Each handler stores its part of the query in a plain field and then calls
 * `load`, which builds the query anew from both fields, so a search keeps the filter and a filter
 * keeps the number.
 */
import { Component, inject } from '@angular/core';
import { ComplaintStatus, type ComplaintQuery } from '@api/complaint.records';
import { UserComplainService } from '@api/user-complain.service';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import type { FilterResult } from '@ui/filter-box/filter-box.records';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import dayjs from 'dayjs';
import { complaintKind, feedbackQuery } from '../../feedback-query';
import { ComplainItemComponent } from '../complain-item.component';
import { complaintFilter } from '../complaint-filter';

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

    <app-paged-list [list]="complaints" emptyText="～我是有底线的～" (pulled)="load()">
      @for (complaint of complaints.drawn(); track complaint.id) {
        <app-complain-item [item]="complaint" />
      }
    </app-paged-list>
  `,
})
export class DealedComplainListPage {
  private readonly client = inject(UserComplainService);
  /**
   * Fixed once when the page is created, with its time of day: 15 May 14:30 gives 15 February
   * 14:30. It is the start of the range as long as the filter has no first day.
   */
  private readonly since = dayjs().subtract(3, 'month');
  private marks: Partial<FilterResult> = {};
  private mobile = '';

  protected readonly filter = complaintFilter({ timeRangeTitle: '反馈时间' });
  /**
   * The answer is itself the array of rows, so the second function hands it on unchanged.
   */
  protected readonly complaints = new PagedList(
    (query: Filters<ComplaintQuery>, page) => this.client.complainListAuthReq({ ...query, ...page }),
    complaints => complaints,
    { keyOf: ({ id }) => id },
  );

  protected take(marks: FilterResult) {
    this.marks = marks;
    this.filter.loadTypes(marks);
    this.load();
  }

  protected search(text: string) {
    this.mobile = text;
    this.load();
  }

  /**
   * Without a chosen category `complaintKind` sends order type 0, and without a search the mobile
   * number goes out as an empty text.
   */
  protected load() {
    this.complaints.load({
      ...feedbackQuery(this.marks, this.since),
      ...complaintKind(this.marks),
      status: ComplaintStatus.handled,
      mobile: this.mobile,
    });
  }
}
