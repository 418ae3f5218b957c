/*
 * Lists service subjects page by page, each as a card that can open the prices of its stores. The
 * filter narrows in two ways: the list is loaded again for the chosen subject and stores, and the
 * store ids are also passed to each card for its own request. An event on the bus reloads the list
 * while the page exists.
 */
import { Component, DestroyRef, inject, OnInit, signal } from '@angular/core';
import type { ControlBoxSubjectsQuery } from '@api/control-box.records';
import { ControlBoxService } from '@api/control-box.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import type { FilterResult } from '@ui/filter-box/filter-box.records';
import { PagedList } from '@ui/flow/paged-list';
import { SalesPointsEmptyComponent } from '@ui/empty/sales-points-empty.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { PriceSubjectComponent } from './price-subject.component';
import { SetBoxPriceService } from './set-box-price.service';

/**
 * The part of the query that the filter decides. Page and size are added for each request from the
 * state of the list.
 */
type Narrowed = Pick<ControlBoxSubjectsQuery, 'serviceSubjectIds' | 'storeIds'>;

/** The power controllers of all service subjects, with what they cost in each store. */
@Component({
  selector: 'app-manger-price',
  imports: [
    FilterBoxComponent,
    NavHeaderComponent,
    PagedListComponent,
    PriceSubjectComponent,
    SalesPointsEmptyComponent,
  ],
  template: `
    <app-nav-header title="价格信息">
      <div class="band">
        <app-filter-box [config]="filters" [skipInitChange]="true" (optionsChange)="filter($event)" />
        <button type="button" class="link is-wide" (click)="programs.initProgramList()">设置价格</button>
      </div>
    </app-nav-header>
    <app-paged-list [list]="subjects">
      @for (subject of subjects.drawn(); track subject.id) {
        <app-price-subject [info]="subject" [storeIds]="storeIds()" />
      }
      <app-sales-points-empty empty />
    </app-paged-list>
  `,
})
export class ManagerPricePage implements OnInit {
  private readonly client = inject(ControlBoxService);
  private readonly events = inject(EventsBusService);
  private readonly destroyRef = inject(DestroyRef);
  protected readonly programs = inject(SetBoxPriceService);

  protected readonly filters = { showSubject: true, showSalesPoint: true };
  protected readonly storeIds = signal<Id[]>([]);
  /**
   * The list counts in skipped entries, the service in pages from 1: with a limit of 10, skipping
   * 20 asks for page 3. This needs skip to be a multiple of limit.
   */
  protected readonly subjects = new PagedList(
    (query: Narrowed, page) =>
      this.client.getServiceSubjectList({
        ...query,
        page: page.skip / page.limit + 1,
        size: page.limit,
      }),
    subjects => subjects,
    { keyOf: subject => subject.id },
  );

  ngOnInit() {
    // The first load has to come from here, because the filter box is told to skip its initial
    // change.
    this.subjects.load({ serviceSubjectIds: [], storeIds: [] });
    // What $on returns is handed to onDestroy, so that the listener ends with the page.
    this.destroyRef.onDestroy(this.events.$on('priceListRefresh', () => this.subjects.reload()));
  }

  /**
   * Only the first chosen subject counts, and none gives an empty list. The store ids are set
   * before loading, as the query reads them back from the signal.
   */
  protected filter({ Subject, SalesPoint }: FilterResult) {
    this.storeIds.set(SalesPoint.map(({ code }) => code));
    const serviceSubjectIds = Subject.slice(0, 1).map(({ code }) => code);
    this.subjects.load({ serviceSubjectIds, storeIds: this.storeIds() });
  }
}
