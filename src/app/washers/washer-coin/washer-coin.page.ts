/*
 * Reads the prices of a washer's coin box, lets the operator edit them, and saves them or removes
 * the box. Prices are fetched on entering the page or on opening a view, until one fetch has
 * succeeded; edits then live in the programs signal until they are saved. The prices are checked
 * and converted on saving, not while typing. Saving and removing both leave the page when they
 * succeed.
 */
import { Component, inject, input, signal } from '@angular/core';
import type { CoinPrices } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { isTrue } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { IonContent, IonFooter } from '@ionic/angular';
import { RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import { leavePage } from '@ui/flow/leave-page';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { type CoinProgram, NO_PRICES, pricesOf, withPrices } from './coin-prices';

/** The coin box of a washer: what its programs cost, and taking it away. */
@Component({
  selector: 'app-washer-coin',
  imports: [
    AmountDirective,
    InfoRowComponent,
    IonContent,
    IonFooter,
    NavHeaderComponent,
    NorvubuttonComponent,
    ToggleComponent,
  ],
  templateUrl: './washer-coin.page.html',
  styles: `
    input {
      text-align: end;
    }
  `,
})
export class WasherCoinPage {
  private readonly client = inject(WasherService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();

  readonly virtualId = input('');
  /** "true" when a coin box is connected. */
  readonly isSlotMachine = input(false, { transform: isTrue });

  protected readonly redButton = RED_BUTTON;
  /** What the operator wants to see: the prices to read, the prices to change, or neither. */
  protected readonly view = signal<'prices' | 'editor' | undefined>(undefined);
  /**
   * Starts from the shared constant, which must not be altered in place; changes replace the list
   * instead.
   */
  protected readonly programs = signal(NO_PRICES);
  /** The prices in the coin box have come: they are asked for once. */
  private isKnown = false;

  ionViewWillEnter() {
    this.fetch();
  }

  /**
   * The view is set before the fetch, so that a fetch that succeeds finds it chosen and leaves it,
   * and one that fails can take it back.
   */
  protected show(view: 'prices' | 'editor') {
    this.view.set(view);
    this.fetch();
  }

  private readonly fetch = command<void, CoinPrices>(() => {
    // Nothing is sent without a coin box or once the prices are known. The second case also
    // protects edits, which a new answer would overwrite.
    if (this.isKnown || !this.isSlotMachine()) return undefined;
    return {
      busy: '价格查询中...',
      send: () => this.client.getCoinPrice({ virtualId: this.virtualId() }),
      // An answer without prices counts as an empty set: each program then keeps its empty price
      // and stays on offer.
      done: (prices = {}) => {
        // Set only on success, so after a failure the next entry or view asks again.
        this.isKnown = true;
        this.programs.set(withPrices(prices));
        // On plain entry no view is chosen and the prices appear; an editor that was asked for
        // stays.
        this.view.update(view => view ?? 'prices');
      },
      failed: () => this.view.set(undefined),
    };
  });

  protected change({ id }: CoinProgram, change: Partial<CoinProgram>) {
    // Only the program with this id is copied with the change, the others pass through as they
    // are.
    this.programs.update(programs => programs.map(it => (it.id === id ? { ...it, ...change } : it)));
  }

  protected readonly save = command(() => {
    // A typed 3 is sent as 300, and a program that is not offered as 0 whatever its field holds.
    // One offered program without a whole price above 0 stops the whole save.
    const prices = pricesOf(this.programs());
    if (!prices) return '投币机价格必须为正整数';
    return {
      busy: '价格设置中...',
      send: () => this.client.setCoinPrice({ virtualId: this.virtualId(), prices }),
      said: () => '投币机价格设置成功',
      done: () => this.leave(),
    };
  });

  protected readonly remove = command(() => ({
    send: () => this.client.deleteCoinPrice({ virtualId: this.virtualId() }),
    // This page holds no list of washers, so the removal is announced on the bus for whoever
    // listens.
    changed: () => this.events.$emit('washerDeviceListRefresh'),
    said: () => '投币机删除成功',
    done: () => this.leave(),
  }));
}
