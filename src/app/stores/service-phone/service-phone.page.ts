/*
 * Lists the stores with their customer service numbers for the category given, and opens the form
 * that changes them. The shared list component does the asking and showing; this page tells it how
 * to fetch, which field to show and where to go when one store or many are to be set.
 */
import { Component, inject, input } from '@angular/core';
import type { StoreMobile, StoreSettingsQuery } from '@api/sales-points.records';
import { SalesPointsService } from '@api/sales-points.service';
import type { Id } from '@api/values';
import { NavController } from '@ionic/angular';
import { StoreSettingsListComponent } from '../parts/store-settings-list.component';

/** The customer service number of every store for one business. */
@Component({
  selector: 'app-service-phone',
  imports: [StoreSettingsListComponent],
  template: `
    <app-store-settings-list
      action="批量设置客服号码"
      listName="客服号码列表"
      label="客服号码"
      unset="未设置客服号码"
      refreshEvent="servicePhoneRefresh"
      [category]="category()"
      [ask]="ask"
      [value]="mobile"
      (setMany)="open('add')"
      (setOne)="open('edit', $event)"
    />
  `,
})
export class ServicePhonePage {
  private readonly salesPoints = inject(SalesPointsService);
  private readonly nav = inject(NavController);

  readonly category = input.required<string>();

  /**
   * This and ask are arrow functions because the list component receives them as plain values: ask
   * still finds salesPoints through this when called from there.
   */
  protected readonly mobile = (store: StoreMobile) => store.mobile;
  protected readonly ask = (query: StoreSettingsQuery) =>
    this.salesPoints.getServiceAndStoreMobileList(query);

  /**
   * Without a store, as for setting many, storeId and mobile are both undefined and the form has
   * nothing to begin with.
   */
  protected open(type: 'add' | 'edit', store?: StoreMobile & { storeId: Id }) {
    const { storeId, mobile } = store ?? {};
    this.nav.navigateForward(`/set-service-phone/${this.category()}/${type}`, {
      queryParams: { storeId, mobile },
    });
  }
}
