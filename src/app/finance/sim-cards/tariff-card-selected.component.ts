/*
 * Shows the cards of an order by store, for reading only: the rows carry no mark and answer no
 * tap. SimOrderComponent hands the list over whole, and nothing is requested here. A store's cards
 * are drawn only while its fold is open, and the fold's state is written into showList of the
 * store object, so the same object starts out as it was left.
 */
import { Component, input } from '@angular/core';
import type { SimCardStoreGroup } from '@api/tariff-card.records';
import { IonContent } from '@ionic/angular';
import { EmptyDataComponent } from '@ui/empty/empty-data.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { StoreFoldComponent } from '@ui/rows/store-fold.component';
import { closeDialog } from './close-dialog';
import { SimCardRowComponent } from './sim-card-row.component';

/** The SIM cards of one order. */
@Component({
  selector: 'app-tariff-card-selected',
  imports: [EmptyDataComponent, IonContent, NavHeaderComponent, SimCardRowComponent, StoreFoldComponent],
  template: `
    <app-nav-header
      title="选中的通信卡"
      rightBtnText="关闭"
      [showBack]="false"
      [showRightBtn]="true"
      (handleRightBtn)="close()"
    />
    <ion-content>
      <main class="page is-long">
        @for (store of list(); track store) {
          <app-store-fold
            #fold
            [above]="store.storeName"
            [name]="store.servicesubjectName"
            [open]="!!store.showList"
            (openChange)="store.showList = $event"
          >
            @if (fold.open()) {
              @for (card of store.simcards; track card.id) {
                <app-sim-card-row [card]="card" />
              }
            }
          </app-store-fold>
        } @empty {
          <app-empty-data />
        }
      </main>
    </ion-content>
  `,
})
export class TariffCardSelectedComponent {
  protected readonly close = closeDialog();
  readonly list = input<readonly SimCardStoreGroup[]>();
}
