/*
 * Shows one line with a name, a field for the price and what the price buys. Price and unit are
 * two-way models, so the parent owns both values, and the price stays a text.
 */
import { Component, input, model } from '@angular/core';
import type { Flag } from '@api/values';
import { AmountDirective } from '@ui/directives/amount.directive';
import { VolumeUnitComponent } from './volume-unit.component';

/** A price in yuan, by the volume that the operator chooses, or by the minute. */
@Component({
  selector: 'app-price-row',
  imports: [AmountDirective, VolumeUnitComponent],
  host: { class: 'row' },
  template: `
    <span>{{ name() }}</span>
    <input [attr.aria-label]="(name() || '') + '价格'" [placeholder]="placeholder()" [(appAmount)]="price" />
    <span>元/{{ byMinute() ? '分钟' : '' }}</span>
    @if (!byMinute()) {
      <app-volume-unit [(unit)]="unit" />
    }
  `,
  styles: `
    input {
      text-align: end;
    }
  `,
})
export class PriceRowComponent {
  readonly name = input('');
  readonly placeholder = input('请输入');
  readonly byMinute = input(false);
  readonly price = model.required<string>();
  /**
   * Keeps its value while byMinute hides the chooser.
   */
  readonly unit = model<Flag>(0);
}
