import { Component, inject, input } from '@angular/core';
import type { StoreHours, StoreSettingsQuery } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { NavController } from '@ionic/angular';
import { summary } from '../parts/hour-ranges';
import { StoreSettingsListComponent } from '../parts/store-settings-list.component';

/** The business hours of every store for one business. */
@Component({
  selector: 'app-business-hours',
  imports: [StoreSettingsListComponent],
  template: `
    <app-store-settings-list
      action="批量设置营业时间"
      listName="时间列表"
      label="营业时间"
      unset="未设定营业时间"
      refreshEvent="businessHoursRefresh"
      [category]="category()"
      [ask]="ask"
      [value]="summary"
      (setMany)="open('add')"
      (setOne)="open('edit', $event)"
    />
  `,
})
export class BusinessHoursPage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly nav = inject(NavController);

  readonly category = input.required<string>();

  protected readonly summary = summary;
  protected readonly ask = (query: StoreSettingsQuery) => this.salesPoints.getServiceAndStoreTimeList(query);

  protected open(type: 'add' | 'edit', store?: StoreHours & { storeId: Id }) {
    const { storeId, businessStartTime, businessEndTime, businessDay } = store ?? {};
    this.nav.navigateForward(`/set-business-hours/${this.category()}/${type}`, {
      queryParams: { storeId, businessStartTime, businessEndTime, businessDay },
    });
  }
}
