/*
 * Draws one service subject as a card that unfolds into its stores. Opening it sends a request
 * through a command, and the reply fills the store list before the card opens; closing needs no
 * request. The ways on to the subject's editor, a new store or a store's details carry what the
 * next screen needs as query parameters.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { ListedServiceSubject, ListedStore } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { delay } from 'rxjs';
import { ReviewBadgeComponent } from '../parts/review-badge.component';
import { SubjectCardComponent } from '../parts/subject-card.component';
import { SalesPointsItemComponent } from './sales-points-item.component';

/**
 * Milliseconds by which the reply is held back before the card opens. The delay operator shifts
 * values only, so a failed request is reported at once.
 */
const OPENS_AFTER_MS = 500;

const TYPES: Record<number, { name: string; color: string }> = {
  1: { name: '学校', color: '#2e93f9' },
  2: { name: '酒店', color: '#03ca94' },
  3: { name: '公寓', color: '#ff9e1f' },
};

/** A service subject that opens to show its stores, asked anew each time. */
@Component({
  selector: 'app-sales-points-subject-item',
  imports: [
    CheckPermissionDirective,
    IconComponent,
    ReviewBadgeComponent,
    SalesPointsItemComponent,
    SubjectCardComponent,
  ],
  templateUrl: './sales-points-subject-item.component.html',
  styleUrl: '../parts/store-line.css',
  styles: `
    .tags {
      display: flex;
      gap: var(--s4);
    }
  `,
})
export class SalesPointsSubjectItemComponent {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly nav = inject(NavController);

  readonly info = input.required<ListedServiceSubject>();
  /** The search of the page: it narrows the stores too. */
  readonly keyword = input('');

  /**
   * Undefined for a serviceAttrId that TYPES doesn't hold, although the type of the record doesn't
   * say so.
   */
  protected readonly type = computed(() => TYPES[this.info().serviceAttrId]);
  protected readonly open = signal(false);
  protected readonly stores = signal<ListedStore[]>([]);

  /**
   * One press either closes the card, where returning undefined means there is nothing to send, or
   * describes the request that opens it.
   */
  protected readonly fold = command(() => {
    if (this.open()) {
      this.open.set(false);
      return undefined;
    }
    // Subject and keyword are read at the press, so a card that is already open keeps its stores
    // when the keyword changes, until it is closed and opened again.
    const { serviceSubjectId } = this.info();
    const query = { keyword: this.keyword(), serviceSubjectId, approvedStatus: -1, storeIds: [] };
    return {
      busy: '正在获取数据',
      send: () => this.salesPoints.getSalesPoints(query).pipe(delay(OPENS_AFTER_MS)),
      done: answer => {
        // The stores are set before the card opens, so it never opens on those of the last time. A
        // reply without stores opens it empty.
        this.stores.set(answer?.stores ?? []);
        this.open.set(true);
      },
      // A truthy refusal opens the card all the same, with the stores of the last good reply, or
      // none if there was no such reply. With a falsy one it stays closed.
      failed: refusal => refusal && this.open.set(true),
    };
  });

  protected detail() {
    const { serviceSubjectId } = this.info();
    this.nav.navigateForward('/edit-service-subject', { queryParams: { serviceSubjectId } });
  }

  protected addStore() {
    this.nav.navigateForward('/outlets-management/add', { queryParams: this.subject() });
  }

  protected viewStore({ storeId, name, approvedStatus }: ListedStore) {
    const queryParams = { storeId, storeName: name, ...this.subject(), approvedStatus };
    this.nav.navigateForward('/outlets-management/detail', { queryParams });
  }

  /**
   * The list calls the subject's name just name, while the query parameters call it
   * serviceSubjectName. The longer key keeps it apart from the storeName sent along by viewStore.
   */
  private subject() {
    const { serviceSubjectId, name } = this.info();
    return { serviceSubjectId, serviceSubjectName: name };
  }
}
