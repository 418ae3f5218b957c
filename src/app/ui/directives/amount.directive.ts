import { booleanAttribute, Directive, ElementRef, inject, input, model } from '@angular/core';
import { formatMoneyInput, halfWidth } from '@core/common-utils';

/** An amount in yuan, `<input [(appAmount)]="price" />`: field and value hold the same clean text while somebody types. */
@Directive({
  selector: 'input[appAmount]',
  host: { inputmode: 'decimal', autocomplete: 'off', '[value]': 'appAmount()', '(input)': 'type()' },
})
export class AmountDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly appAmount = model<string>('');
  /** A minus stays, so that the page can say what is wrong with it: without it "-5" would be 5 yuan. */
  readonly appAmountSigned = input(false, { transform: booleanAttribute });

  protected type() {
    const value = halfWidth(this.field.value);
    const sign = this.appAmountSigned() && value.startsWith('-') ? '-' : '';
    // A lone point stays: without it ".5" would become 5 yuan while it is being typed. Alone it is no amount.
    const text = value === '.' ? value : sign + formatMoneyInput(value);
    this.appAmount.set(text);
    if (text !== this.field.value) this.field.value = text;
  }
}
