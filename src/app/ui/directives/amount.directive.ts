import { booleanAttribute, Directive, ElementRef, inject, input, linkedSignal, model } from '@angular/core';
import { formatMoneyInput, halfWidth } from '@core/common-utils';

/** An amount in yuan, `<input [(appAmount)]="price" />`: field and value hold the same clean text while somebody types. */
@Directive({
  selector: 'input[appAmount]',
  host: { inputmode: 'decimal', autocomplete: 'off', '[value]': 'text()', '(input)': 'type()' },
})
export class AmountDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly appAmount = model<string>('');
  /** A minus stays, so that the page can say what is wrong with it: without it "-5" would be 5 yuan. */
  readonly appAmountSigned = input(false, { transform: booleanAttribute });

  /** What stands in the field. */
  protected readonly text = linkedSignal(() => this.appAmount());

  protected type() {
    const value = halfWidth(this.field.value);
    const sign = this.appAmountSigned() && value.startsWith('-') ? '-' : '';
    const amount = sign + formatMoneyInput(value);
    this.appAmount.set(amount);
    // A lone point is no amount yet, and stays: without it ".5" would become 5 yuan while it is being typed.
    this.text.set(value === '.' ? value : amount);
    if (this.text() !== this.field.value) this.field.value = this.text();
  }
}
