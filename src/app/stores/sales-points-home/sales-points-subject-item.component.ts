import { Component, computed, effect, inject, input, linkedSignal, untracked } from '@angular/core';
import type { ListedServiceSubject, ListedStore } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import { NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { chevronForward } from 'ionicons/icons';
import { ReviewBadgeComponent } from '../parts/review-badge.component';
import { SubjectCardComponent } from '../parts/subject-card.component';
import { SalesPointsItemComponent } from './sales-points-item.component';

addIcons({ chevronForward });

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
    LoadStateComponent,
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
  /** Which load of the list this is: each begins with all subjects folded. */
  readonly begun = input(0);

  protected readonly type = computed(() => TYPES[this.info().serviceAttrId]);
  protected readonly open = linkedSignal({ source: this.begun, computation: () => false });
  protected readonly stores = latest((keyword: string) => {
    const { serviceSubjectId } = this.info();
    return this.salesPoints.getSalesPoints({ keyword, serviceSubjectId, approvedStatus: -1, storeIds: [] });
  });

  constructor() {
    effect(() => {
      // Its figures have been asked for anew: those of its open stores must agree.
      this.info();
      if (untracked(this.open)) void this.stores.reload();
    });
  }

  protected fold() {
    this.open.update(open => !open);
    if (this.open()) this.load();
  }

  protected load() {
    this.stores.load(this.keyword());
  }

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

  private subject() {
    const { serviceSubjectId, name } = this.info();
    return { serviceSubjectId, serviceSubjectName: name };
  }
}
