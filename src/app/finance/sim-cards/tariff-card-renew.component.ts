/*
 * Lets cards be ticked singly or all at once and makes an order of them. The ticks are a set of
 * ids, while the list gives the cards and their sequence; chosen joins the two and feeds both the
 * counter and the request. When the order is made, the dialog closes and the settlement screen
 * opens. Whether a store is unfolded is written back into its showList, and its cards are drawn
 * only while it is open.
 */
import { Component, computed, inject, input, signal } from '@angular/core';
import type { SimCardStoreGroup } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import type { Id } from '@api/values';
import { IonContent, NavController } from '@ionic/angular';
import { toggled } from '@ui/choosers/toggled';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { StoreFoldComponent } from '@ui/rows/store-fold.component';
import { closeDialog } from './close-dialog';
import { SimCardRowComponent } from './sim-card-row.component';
import type { SimCardTab } from './tariff-card-list.page';

/** Takes ticks at the SIM cards to renew, and makes an order of them. */
@Component({
  selector: 'app-tariff-card-renew',
  imports: [IconComponent, IonContent, NavHeaderComponent, SimCardRowComponent, StoreFoldComponent],
  template: `
    <app-nav-header
      title="选择通信卡"
      rightBtnText="取消"
      [showBack]="false"
      [showRightBtn]="true"
      (handleRightBtn)="close()"
    >
      <div class="band">
        <div class="line">
          <p>
            <b>{{ tab()?.number }}</b><span>{{ tab()?.name }}</span>
          </p>
          <span class="end">已选中{{ chosen().length }}</span>
          <button type="button" class="chip is-on" (click)="toggleAll()">
            {{ choseAll() ? '取消选择' : '选择全部' }}
          </button>
        </div>
      </div>
    </app-nav-header>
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
                <app-sim-card-row
                  role="checkbox"
                  tabindex="0"
                  [attr.aria-checked]="ticked().has(card.id)"
                  [card]="card"
                  (click)="toggle(card.id)"
                >
                  <app-icon
                    mark
                    class="icon"
                    [name]="ticked().has(card.id) ? 'checkmarkCircle' : 'ellipseOutline'"
                  />
                  <b class="price">{{ card.charge }}元/月</b>
                </app-sim-card-row>
              }
            }
          </app-store-fold>
        }
      </main>
      <button type="button" slot="fixed" class="float" aria-label="下单" (click)="order()">
        <img src="assets/images/renew_2.png" alt="" />
      </button>
    </ion-content>
  `,
  styles: `
    .line > p > b {
      display: block;
      color: var(--warn);
      font-size: var(--figure);
      line-height: 1.2;
    }
    .float > img {
      inline-size: var(--rail);
    }
    .price {
      color: var(--accent);
      font-size: var(--title);
    }
  `,
})
export class TariffCardRenewComponent {
  private readonly client = inject(TariffCardService);
  private readonly nav = inject(NavController);
  protected readonly close = closeDialog();

  readonly tab = input<SimCardTab>();
  /** Absent when this was opened as a page of its own. */
  readonly list = input<readonly SimCardStoreGroup[]>();

  /**
   * Has to be replaced by a new set on a change. Signals compare by identity, so adding to the
   * same set would update neither the marks nor the counter.
   */
  protected readonly ticked = signal<ReadonlySet<Id>>(new Set());
  /**
   * Names the button and holds what its last press did.
   */
  protected readonly choseAll = signal(false);
  /**
   * Store after store, with the cards under closed folds too, so 选择全部 also ticks cards that are
   * not drawn at the moment. Without a list it is empty.
   */
  private readonly ids = computed(() =>
    (this.list() ?? []).flatMap(({ simcards }) => simcards.map(({ id }) => id)),
  );
  /** In the order of the screen, whatever the order of the taps. */
  protected readonly chosen = computed(() => this.ids().filter(id => this.ticked().has(id)));

  /**
   * Describes the order at the moment of the tap: either a text that says why it cannot be sent,
   * or the request together with what follows it.
   */
  protected readonly order = command(() => {
    // Read once, so the check and the request use the same ids even if a tick changes in between.
    const simcardIds = this.chosen();
    // With nothing ticked there is no send to call, so createOrder is not reached with an empty
    // list.
    if (!simcardIds.length) return '请选择资费卡';
    return {
      send: () => this.client.createOrder({ simcardIds }),
      done: () => this.settle(),
    };
  });

  protected toggle(id: Id) {
    this.ticked.update(ids => toggled(ids, id));
  }

  /**
   * The flag is turned first and then read. With 3 cards the first press makes it true and ticks
   * all 3; the next makes it false and leaves an empty set. Both ways the set is replaced whole,
   * so single ticks made before do not survive.
   */
  protected toggleAll() {
    this.choseAll.update(all => !all);
    this.ticked.set(new Set(this.choseAll() ? this.ids() : []));
  }

  private async settle() {
    // Awaited before the page changes: an Ionic modal lies above the pages and does not go away
    // just because another one is opened beneath it.
    await this.close();
    await this.nav.navigateForward('/settlement-center');
  }
}
