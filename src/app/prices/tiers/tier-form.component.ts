/*
 * Edits a list of tiers in which the last one is open-ended. The list belongs to the parent and is
 * replaced, not changed in place. Edits that touch bounds or the number of tiers go through
 * change(), where the parent's follow function sets the starts anew; a start cannot be typed.
 * Adding first asks the parent's wrongAbove, and whatever it returns is shown as a toast instead
 * of a new tier.
 */
import { Component, inject, input, model } from '@angular/core';
import type { Flag } from '@api/values';
import { ToastService } from '@core/toast.service';
import { UNKNOWN } from '@devices/figures';
import { AmountDirective } from '@ui/directives/amount.directive';
import { PriceRowComponent } from './price-row.component';
import { isInverted, type Tier, withOneMore } from './tiers';

/** With the first and the last one. */
const MOST_TIERS = 10;

/** Prices that change with what was drawn: tier by tier its end, and what each thing costs there. */
@Component({
  selector: 'app-tier-form',
  imports: [AmountDirective, PriceRowComponent],
  template: `
    @for (tier of tiers(); track $index; let index = $index) {
      @if ($last) {
        <div class="line">
          @if (tiers().length < most) {
            <button type="button" class="link" (click)="add()">+增加</button>
          }
          @if (tiers().length > 2) {
            <button type="button" class="link alarm end" (click)="change(tiers().toSpliced(-2, 1))">
              -删除
            </button>
          }
        </div>
      }
      <section class="tier">
        <p class="line">
          @if ($last) {
            超过 <b>{{ tier.start || unknown }}</b> {{ measure() }}，
          } @else {
            @if ($first) {
              前
            } @else {
              <b>{{ tier.start || unknown }}</b> {{ measure() }} -
            }
            <input
              maxlength="7"
              placeholder="请输入"
              [attr.aria-label]="'第' + ($index + 1) + '档结束'"
              [appAmount]="tier.end"
              (appAmountChange)="endAt($index, $event)"
              (change)="check(tier)"
            />
            {{ measure() }}{{ $first ? '内' : '' }}，
          }
        </p>
        @for (price of tier.prices; track $index; let sold = $index) {
          <app-price-row
            [name]="names()[sold]"
            [byMinute]="byMinute()"
            [price]="price"
            (priceChange)="sellAt(index, sold, $event)"
            [(unit)]="unit"
          />
        }
      </section>
    }
  `,
  styles: `
    .tier + .tier {
      border-block-start: 1px solid var(--line);
    }
    .tier > .line {
      flex-wrap: wrap;
    }
    .tier > .line > input {
      inline-size: 7em;
      block-size: var(--pill);
      border-radius: var(--round-s);
      background: var(--ground);
      text-align: center;
    }
  `,
})
export class TierFormComponent {
  private readonly toast = inject(ToastService);

  /**
   * Expected to hold a first and a last tier at least. The template offers deletion just above
   * two, and takes out the tier before the last, so the open end stays.
   */
  readonly tiers = model.required<Tier[]>();
  /** What is sold, in the order of the prices. */
  readonly names = input(['']);
  /** What the bounds count. */
  readonly measure = input.required<string>();
  readonly byMinute = input(false);
  /**
   * One unit for the whole form: the price rows of all tiers are bound to this same model.
   */
  readonly unit = model<Flag>(0);
  /** Lets the tiers begin where they have to after each change. */
  readonly follow = input.required<(tiers: Tier[]) => Tier[]>();
  /** What has to be corrected before a further tier. */
  readonly wrongAbove = input.required<(tiers: Tier[]) => string>();

  /**
   * At ten tiers the button for adding is gone.
   */
  protected readonly most = MOST_TIERS;
  protected readonly unknown = UNKNOWN;

  protected change(tiers: Tier[]) {
    // With joined as follow, as on the shower page, ending the first tier at 30 makes the second
    // begin at 30 too.
    this.tiers.set(this.follow()(tiers));
  }

  protected add() {
    const wrong = this.wrongAbove()(this.tiers());
    if (wrong) this.toast.showToast(wrong);
    else this.change(withOneMore(this.tiers()));
  }

  protected endAt(index: number, end: string) {
    // with() copies the list and the spread copies the tier. The signal compares by identity, so
    // an edit in place would go unnoticed.
    this.change(this.tiers().with(index, { ...this.tiers()[index], end }));
  }

  /**
   * Bound to the native change event, which comes when the field is left. Checking on each key
   * would complain about the 5 of a 50 typed after a start of 20. It just warns: the typed end
   * stays.
   */
  protected check(tier: Tier) {
    if (isInverted(tier)) this.toast.showToast('填写数字不得小于起始时间或升数！');
  }

  /**
   * Takes the position of the tier and, within it, that of the thing sold.
   */
  protected sellAt(index: number, sold: number, price: string) {
    // Bypasses change(), since a price moves no bounds.
    this.tiers.update(tiers => {
      const tier = tiers[index];
      return tiers.with(index, { ...tier, prices: tier.prices.with(sold, price) });
    });
  }
}
