/*
 * Lists the staff accounts page by page and searches them. Every load goes through load(), which
 * takes the text standing in the field: at the start, on a search, after clearing, and when
 * 'refreshStaffList' arrives. Roles and new accounts are opened on pages of their own.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { RouterLink } from '@angular/router';
import { RoleApiService } from '@api/role-api.service';
import { EventsBusService } from '@core/events-bus.service';
import { LogService } from '@core/log.service';
import { TraceLogService } from '@core/trace-log.service';
import { NavController } from '@ionic/angular';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { PagedList } from '@ui/flow/paged-list';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { StaffItemComponent } from './staff-item.component';

/**
 * The page number below is worked out by division, so it is whole only while the list skips by
 * full pages.
 */
const PAGE_SIZE = 20;

/** The owner's staff accounts. */
@Component({
  selector: 'app-staff-manage',
  imports: [
    DataBuriedPointDirective,
    FixConfirmFooterComponent,
    IconComponent,
    NavHeaderComponent,
    PagedListComponent,
    RouterLink,
    StaffItemComponent,
  ],
  templateUrl: './staff-manage.page.html',
  styles: `
    .search {
      flex: 1;
    }
    .search > input {
      appearance: none;
      &::-webkit-search-cancel-button {
        display: none;
      }
    }
  `,
})
export class StaffManagePage {
  private readonly roleApi = inject(RoleApiService);
  private readonly traceLog = inject(TraceLogService);
  private readonly log = inject(LogService);
  private readonly nav = inject(NavController);

  /** What stands in the field. Typing alone does not search. */
  protected readonly searchValue = signal('');
  /**
   * The list counts in entries skipped, the server in pages from 1: with 20 a page, skipping 0
   * asks for page 1 and skipping 40 for page 3. A missing `managerList` counts as an empty one.
   */
  protected readonly staff = new PagedList(
    (searchValue: string, page) =>
      this.roleApi.getStaffListReq({ page: page.skip / page.limit + 1, size: page.limit, searchValue }),
    data => data.managerList ?? [],
    { pageSize: PAGE_SIZE, keyOf: member => member.id },
  );

  constructor() {
    this.load();
    // A refresh also takes the current text, so words typed but not yet searched for start to
    // filter here.
    const stop = inject(EventsBusService).$on('refreshStaffList', () => this.load());
    inject(DestroyRef).onDestroy(stop);
  }

  protected load() {
    this.staff.load(this.searchValue());
  }

  protected search() {
    this.traceLog.event({ name: '人员管理-搜索', page: '人员管理' });
    this.load();
  }

  /**
   * The field has to be emptied first, because load() reads it.
   */
  protected clear() {
    this.searchValue.set('');
    this.load();
  }

  protected openRoles() {
    // "default" opens the role page to manage roles, not to choose one.
    this.nav.navigateForward('/role-manage/default');
    this.log.franchiseeEvent('点击按钮', { name: '人员管理-角色管理' });
  }

  protected create() {
    // The detail page takes "default" as a new account and loads nothing.
    this.nav.navigateForward('/personnel-detail/default');
  }
}
