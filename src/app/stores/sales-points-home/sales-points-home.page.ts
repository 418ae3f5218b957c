/*
 * Lists service subjects page by page, narrowed by a keyword, and leads on to the screens that add
 * a subject or a store. The first load and every later search take the same path, which keeps the
 * keyword in a signal and hands it to the paged list. A salesPointsHomeRefresh event on the bus
 * reloads that list while the page lives.
 */
import { Component, DestroyRef, inject, signal } from '@angular/core';
import { SalesPointsService } from '@api/sales-points.service';
import { EventsBusService } from '@core/events-bus.service';
import { IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { SalesPointsEmptyComponent } from '@ui/empty/sales-points-empty.component';
import { PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { SalesPointsSubjectItemComponent } from './sales-points-subject-item.component';

/** The operator's service subjects, each with its stores, and the ways to add and change them. */
@Component({
  selector: 'app-sales-points-home',
  imports: [
    CheckPermissionDirective,
    DataBuriedPointDirective,
    IonFooter,
    NavHeaderComponent,
    NorvubuttonComponent,
    PagedListComponent,
    SalesPointsEmptyComponent,
    SalesPointsSubjectItemComponent,
  ],
  templateUrl: './sales-points-home.page.html',
})
export class SalesPointsHomePage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly nav = inject(NavController);

  protected readonly keyword = signal('');
  /**
   * The list counts in rows skipped, the request in pages from 1: with a limit of 10, skip 0 asks
   * for page 1 and skip 20 for page 3. The skip has to be a multiple of the limit, or the page
   * number is a fraction.
   */
  protected readonly subjects = new PagedList(
    (keyword: string, page) =>
      this.salesPoints.getServiceSubject({
        keyword,
        page: page.skip / page.limit + 1,
        size: page.limit,
        approvedStatus: -1,
      }),
    data => data.serviceSubjects,
    { keyOf: subject => subject.serviceSubjectId },
  );

  constructor() {
    this.search('');
    const reload = () => this.subjects.reload();
    // What $on returns is run when the page is destroyed, so the subscription ends with the page.
    inject(DestroyRef).onDestroy(inject(EventsBusService).$on('salesPointsHomeRefresh', reload));
  }

  protected search(keyword: string) {
    this.keyword.set(keyword);
    this.subjects.load(keyword);
  }

  protected addSubject() {
    this.nav.navigateForward('/select-service-subject');
  }

  protected addStore() {
    this.nav.navigateForward('/outlets-management/add');
  }
}
