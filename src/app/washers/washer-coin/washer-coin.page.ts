import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import type { CoinPrices } from '@api/washer.records';
import { WasherService } from '@api/washer.service';
import { isTrue } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { DeviceChangesService } from '@devices/device-changes.service';
import { IonContent, IonFooter } from '@ionic/angular';
import { RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import type { Certainty } from '@ui/flow/certainly';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { uponNewest } from '@ui/flow/upon-newest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { type CoinProgram, NO_PRICES, pricesOf, withPrices } from './coin-prices';

/** Far more than a program of a washer ever costs. */
const MOST_DIGITS = 4;

/** The coin box of a washer: what its programs cost, and taking it away. */
@Component({
  selector: 'app-washer-coin',
  imports: [
    InfoRowComponent,
    IonContent,
    IonFooter,
    LoadStateComponent,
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
export class WasherCoinPage implements OnInit {
  private readonly client = inject(WasherService);
  private readonly changes = inject(DeviceChangesService);
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();
  private readonly uponNewest = uponNewest();
  private readonly inTurn = savesInTurn();

  readonly virtualId = input('');
  /** "true" when a coin box is connected. */
  readonly isSlotMachine = input(false, { transform: isTrue });
  /** He may be back here before the answer to what has connected the coin box, or deleted it. */
  private readonly washer = latest((virtualId: string) => this.client.getDeviceDetail({ virtualId }));
  protected readonly isConnected = computed(
    () => this.washer.value()?.device.isSlotMachine ?? this.isSlotMachine(),
  );

  /** What the operator wants to see: the prices to read, the prices to change, or neither. */
  private readonly chosen = signal<'prices' | 'editor' | undefined>(undefined);

  protected readonly redButton = RED_BUTTON;

  /** The prices in the coin box. They are asked for until they have come once. */
  protected readonly stored = latest((virtualId: string) => this.client.getCoinPrice({ virtualId }));
  /** By program, as the operator changes them. */
  private readonly edited = draft(() =>
    Object.fromEntries(
      withPrices(NO_PRICES, this.stored.value() ?? {}).map(program => [program.id, program]),
    ),
  );
  protected readonly programs = computed(() => NO_PRICES.map(({ id }) => this.edited()[id]));
  protected readonly isAsking = computed(() => this.stored.state() === 'loading');
  protected readonly view = computed(() =>
    this.isAsking() || (this.chosen() === 'prices' && !this.isConnected()) ? undefined : this.chosen(),
  );

  constructor() {}

  ngOnInit() {
    if (this.isConnected()) this.show('prices');
  }

  protected async show(view: 'prices' | 'editor') {
    this.chosen.set(view);
    if (!this.isConnected() || ['loading', 'ready'].includes(this.stored.state())) return;
    await this.stored.load(this.virtualId());
    if (this.stored.state() !== 'ready') this.chosen.set(undefined);
  }

  private renew() {
    void this.washer.load(this.virtualId(), { quiet: true });
    if (this.stored.value()) this.stored.beside(this.stored.again({ quiet: true }));
  }

  protected setPrice(program: CoinProgram, field: HTMLInputElement) {
    const digits = field.value.replace(/\D/g, '').slice(0, MOST_DIGITS);
    field.value = digits === '00' ? '0' : digits;
    this.change(program, { price: field.value });
  }

  protected change({ id }: CoinProgram, change: Partial<CoinProgram>) {
    this.edited.update(programs => ({ ...programs, [id]: { ...programs[id], ...change } }));
  }

  protected readonly save = command(() => {
    const prices = pricesOf(this.programs());
    if (!prices) return '投币机价格必须为正整数';
    return {
      busy: '价格设置中...',
      // All prices go out at once: those that he left alone are to stay as a colleague may have set them meanwhile.
      send: () =>
        this.isConnected() && this.stored.value()
          ? this.uponNewest(this.stored, () => this.send(pricesOf(this.programs()) ?? prices, certainly))
          : this.send(prices, certainly),
      said: () => '投币机价格设置成功',
      done: () => this.leave(),
    };
  });

  private send(prices: CoinPrices) {
    return this.client.setCoinPrice({ virtualId: this.virtualId(), prices });
  }

  protected readonly remove = command(() => ({
    busy: 'loading...',
    send: () =>
      // Prices that came after it would connect the coin box anew.
      this.client.deleteCoinPrice({ virtualId: this.virtualId() }),
    reload: failed => {
      // A deletion that was refused leaves the list as it stands.
      if (!failed) this.events.$emit('washerDeviceListRefresh');
    },
    said: () => '投币机删除成功',
    done: () => this.leave(),
  }));
}
