/*
 * Shows a renewal order and works out its costs on the spot: a row's fee is count times price
 * times months, and the total is summed over the same rows. The host supplies the order, the
 * heading of the last column and, where the months can be changed, a template for that cell. The
 * selected cards are requested separately by the order's id as soon as it is known, so a tap on
 * their number may find them already loaded.
 */
import { NgTemplateOutlet } from '@angular/common';
import { Component, computed, effect, inject, input, TemplateRef } from '@angular/core';
import type { ChargeItem, SimRenewalOrder } from '@api/tariff-card.records';
import { TariffCardService } from '@api/tariff-card.service';
import type { Id } from '@api/values';
import { ModalController } from '@ionic/angular';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { showOnce } from '@ui/popups/show-once';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { written } from './sim-time';
import { TariffCardSelectedComponent } from './tariff-card-selected.component';

/** An order that renews SIM cards: its number and state, its cards, and what they cost. */
@Component({
  selector: 'app-sim-order',
  imports: [IconComponent, InfoRowComponent, NgTemplateOutlet],
  template: `
    <section class="card">
      <header class="section-title"><h2>基本信息</h2></header>
      <app-info-row class="is-one-line" label="订单号：" [value]="order().orderNo" />
      <app-info-row label="下单时间：" [value]="createdAt()" />
      <app-info-row label="订单状态：" [value]="order().statusName" />
    </section>

    <section class="card">
      <div class="row">
        <span>选中的通信卡</span>
        <button type="button" class="link" (click)="showCards()">
          共计{{ order().chooseCardCount }}<app-icon class="icon is-minor" name="chevronForward" />
        </button>
      </div>
    </section>

    <section class="card">
      <header class="section-title"><h2>收费项目</h2></header>
      <table class="table">
        <tr>
          <th>类型</th>
          <th>数量</th>
          <th>价格<br />(元/月)</th>
          <th>续费月份</th>
          <th>费用<br />{{ unit() }}</th>
        </tr>
        @for (item of items(); track $index) {
          <tr>
            <th>
              {{ item.moduleTypeName }}<small>({{ item.priceMode }})</small>
            </th>
            <td>{{ item.count }}</td>
            <td>{{ item.cardPrice }}</td>
            <td>
              @if (months(); as months) {
                <ng-container
                  [ngTemplateOutlet]="months"
                  [ngTemplateOutletContext]="{ $implicit: item, row: $index }"
                />
              } @else {
                {{ item.renewLength }}
              }
            </td>
            <td>{{ costOf(item).toFixed(2) }}</td>
          </tr>
        }
      </table>
      <p class="row">
        <span>订单费用：</span>
        <span
          ><b class="money">{{ total().toFixed(2) }}</b
          >元</span
        >
      </p>
    </section>
  `,
  styles: `
    :host {
      display: grid;
      gap: var(--s12);
    }
    th,
    td {
      padding-inline-start: var(--s4);
    }
    th:first-child {
      color: var(--ink);
    }
    small {
      display: block;
      color: var(--ink-2);
      font-size: var(--note);
    }
  `,
})
export class SimOrderComponent {
  private readonly client = inject(TariffCardService);
  private readonly modals = inject(ModalController);

  readonly order = input.required<SimRenewalOrder>();
  /** What stands under "费用". */
  readonly unit = input.required<string>();
  /** Draws the months of an item where they can be changed. */
  readonly months = input<TemplateRef<{ $implicit: ChargeItem; row: number }>>();

  /**
   * The template takes just the number of cards from the order; the cards themselves come from
   * this request.
   */
  private readonly cards = latest((id: Id) => this.client.getCardSelected({ id }));
  /**
   * Narrowed to the id so that the effect below compares ids and not objects: a new order object
   * with the same id does not fetch the cards again.
   */
  private readonly id = computed(() => this.order().id);
  protected readonly createdAt = computed(() => written(this.order().createAt, 'YYYY.MM.DD HH:mm:ss'));
  /**
   * Without ChargeItem the table keeps its head, has no rows, and the total reads 0.00.
   */
  protected readonly items = computed(() => this.order().ChargeItem ?? []);
  /**
   * 3 cards at 5 for 12 months and 2 cards at 8 for 6 months give 180 + 96, shown as 276.00. The
   * sum is renewed when order() gives a new object; a change to renewLength inside the same item
   * is no signal and leaves it as it was.
   */
  protected readonly total = computed(() => this.items().reduce((sum, item) => sum + this.costOf(item), 0));

  constructor() {
    // A required input cannot be read in the constructor itself, as it has no value yet and would
    // throw. The effect first runs once the inputs are set, and again whenever the id differs.
    effect(() => void this.cards.load(this.id()));
  }

  /**
   * Nothing is rounded here. The template rounds with toFixed(2), so the total is rounded once
   * from the full sum and not added up from rounded rows.
   */
  protected costOf({ count, cardPrice, renewLength }: ChargeItem) {
    return count * cardPrice * renewLength;
  }

  protected async showCards() {
    // Takes what the effect has loaded, and asks again only when there is no value, so a tap
    // during or after a failed load still has a chance to open the list.
    const list = this.cards.value() ?? (await this.cards.reload());
    // No list, no dialog. An empty array passes this test and does open it, since the dialog has a
    // view of its own for that.
    if (!list) return;
    const componentProps = { list };
    void showOnce(this.modals, { component: TariffCardSelectedComponent, componentProps });
  }
}
