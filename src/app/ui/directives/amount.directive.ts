import { Directive, ElementRef, inject, input, model } from '@angular/core';
import { formatMoneyInput } from '@core/common-utils';

/** An amount in yuan, `<input [(appAmount)]="price" />`: field and value hold the same clean text while somebody types. */
@Directive({
  selector: 'input[appAmount]',
  host: { inputmode: 'decimal', autocomplete: 'off', '[value]': 'appAmount()', '(input)': 'type()' },
})
export class AmountDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly appAmount = model<string>('');
  /** The most there is: an amount over it becomes it at once. Of a debt nothing can be taken. */
  readonly appAmountMax = input(undefined, {
    transform: (most: string | undefined) => (Number(most) < 0 ? '0' : most),
  });

  protected type() {
    const { value } = this.field;
    // Of ".5" the kit would leave 5 yuan while it is being typed.
    const typed = formatMoneyInput(value.startsWith('.') ? `0${value}` : value);
    const most = this.appAmountMax();
    const amount = most && Number(typed) > Number(most) ? most : typed;
    if (amount !== value) this.field.value = amount;
    this.appAmount.set(amount);
  }
}
