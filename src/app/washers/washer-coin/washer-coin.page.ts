import { Component, computed, inject, input, OnInit, signal } from '@angular/core';
import { WasherService } from '@api/washer.service';
import { isTrue } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { IonContent, IonFooter } from '@ionic/angular';
import { RED_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { command } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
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
  private readonly events = inject(EventsBusService);
  private readonly leave = leavePage();

  readonly virtualId = input('');
  /** "true" when a coin box is connected. */
  readonly isSlotMachine = input(false, { transform: isTrue });

  protected readonly programs = signal(NO_PRICES);
  /** What the operator wants to see: the prices to read, the prices to change, or neither. */
  private readonly chosen = signal<'prices' | 'editor' | undefined>(undefined);

  protected readonly redButton = RED_BUTTON;

  /** The prices in the coin box. They are asked for until they have come once. */
  protected readonly stored = latest((virtualId: string) => this.client.getCoinPrice({ virtualId }));
  protected readonly isAsking = computed(() => this.stored.state() === 'loading');
  protected readonly view = computed(() => (this.isAsking() ? undefined : this.chosen()));

  ngOnInit() {
    if (this.isSlotMachine()) this.show('prices');
  }

  protected async show(view: 'prices' | 'editor') {
    this.chosen.set(view);
    if (!this.isSlotMachine() || ['loading', 'ready'].includes(this.stored.state())) return;
    const prices = await this.stored.load(this.virtualId());
    if (this.stored.state() === 'ready') this.programs.update(programs => withPrices(programs, prices ?? {}));
    else this.chosen.set(undefined);
  }

  protected setPrice(program: CoinProgram, field: HTMLInputElement) {
    const digits = field.value.replace(/\D/g, '').slice(0, MOST_DIGITS);
    field.value = digits === '00' ? '0' : digits;
    this.change(program, { price: field.value });
  }

  protected change({ id }: CoinProgram, change: Partial<CoinProgram>) {
    this.programs.update(programs =>
      programs.map(program => (program.id === id ? { ...program, ...change } : program)),
    );
  }

  protected readonly save = command(() => {
    const prices = pricesOf(this.programs());
    if (!prices) return '投币机价格必须为正整数';
    return {
      busy: '价格设置中...',
      send: certainly =>
        certainly(this.client.setCoinPrice({ virtualId: this.virtualId(), prices }), {
          look: how => this.client.getCoinPrice({ virtualId: this.virtualId() }, how),
          isSet: now => Object.entries(prices).every(([program, price]) => now?.[program] === price),
        }),
      said: () => '投币机价格设置成功',
      done: () => this.leave(),
    };
  });

  protected readonly remove = command(() => ({
    busy: 'loading...',
    send: certainly =>
      certainly(this.client.deleteCoinPrice({ virtualId: this.virtualId() }), {
        look: how => this.client.getDeviceDetail({ virtualId: this.virtualId() }, how),
        isSet: ({ device }) => !device.isSlotMachine,
      }),
    reload: () => this.events.$emit('washerDeviceListRefresh'),
    said: () => '投币机删除成功',
    done: () => this.leave(),
  }));
}
