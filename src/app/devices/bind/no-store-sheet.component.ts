import { Component, inject, input } from '@angular/core';
import { Params } from '@angular/router';
import type { ServiceSubjectStores, StoreBusiness, StoreEntry } from '@api/sales-points.records';
import { NavController } from '@ionic/angular';
import { NoServiceSubjectComponent } from '@ui/no-service-subject/no-service-subject.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import type { BindableStores } from './bindable-stores';

/** Rises when the operator has no store for a new device, and opens the pages that make one. */
@Component({
  selector: 'app-no-store-sheet',
  imports: [NoServiceSubjectComponent, PopupCustomComponent],
  template: `
    <app-popup-custom
      tipText="尚未发现可用营业点，立即创建"
      [isShowPopup]="stores().isMissing()"
      (closePopupClick)="stores().isMissing.set(false)"
    >
      <app-no-service-subject
        [serviceSubjectAndStoresList]="stores().subjects() ?? []"
        [type]="type()"
        [tip]="tip()"
        [offersAnother]="offersAnother()"
        (goAddSubjectClick)="addSubject()"
        (changeStoreClick)="changeStore($event)"
        (addStoreClick)="addStore($event)"
      />
    </app-popup-custom>
  `,
})
export class NoStoreSheetComponent {
  private readonly nav = inject(NavController);

  readonly stores = input.required<BindableStores>();
  /** These three are those of `app-no-service-subject`. */
  readonly type = input<StoreBusiness>('showerPublic');
  readonly tip = input<string>();
  readonly offersAnother = input(true);
  /** What the page of a store is told besides the store. */
  readonly changeParams = input<Params>();
  /** What the page of a new store is told besides its service subject. */
  readonly addParams = input<Params>();

  /** The chosen service subject: what comes next is a store there. */
  protected addSubject() {
    this.nav.navigateForward('/select-service-subject');
  }

  protected changeStore({ itemChild, item }: { itemChild: ServiceSubjectStores; item: StoreEntry }) {
    const { storeId, storeName, approvedStatus } = item;
    this.open('detail', { storeId, storeName, ...nameOf(itemChild), approvedStatus, ...this.changeParams() });
  }

  protected addStore({ itemChild }: { itemChild: ServiceSubjectStores }) {
    this.open('add', { ...nameOf(itemChild), ...this.addParams() });
  }

  private open(page: string, queryParams: Params) {
    this.stores().isMissing.set(false);
    this.nav.navigateForward(`/outlets-management/${page}`, { queryParams });
  }
}

function nameOf({ serviceSubjectId, serviceSubjectName }: ServiceSubjectStores) {
  return { serviceSubjectId, serviceSubjectName };
}
