import {
  booleanAttribute,
  Directive,
  effect,
  ElementRef,
  inject,
  input,
  linkedSignal,
  model,
} from '@angular/core';
import { formatMoneyInput } from '@core/common-utils';

/** An amount in yuan, `<input [(appAmount)]="price" />`: field and value hold the same clean text while somebody types. */
@Directive({
  selector: 'input[appAmount]',
  host: { inputmode: 'decimal', autocomplete: 'off', '[value]': 'text()', '(input)': 'type()' },
})
export class AmountDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly appAmount = model<string>('');
  /** The most there is: an amount over it becomes it at once. Of a debt nothing can be taken. */
  readonly appAmountMax = input(undefined, {
    transform: (most: string | undefined) => (Number(most) < 0 ? '0' : most),
  });

  /** A minus stays, so that the page can say what is wrong with it: without it "-5" would be 5 yuan. */
  readonly appAmountSigned = input(false, { transform: booleanAttribute });

  /** What stands in the field. */
  protected readonly text = linkedSignal(() => this.appAmount());

  constructor() {
    // He may have typed before the most was known.
    effect(() => this.appAmount.set(this.within(this.appAmount())));
  }

  protected type() {
    // A Chinese keyboard writes "1。5": without its point that would be 15 yuan.
    const value = this.field.value.normalize('NFKC').replaceAll('。', '.');
    const sign = this.appAmountSigned() && value.startsWith('-') ? '-' : '';
    const amount = sign + this.within(formatMoneyInput(value));
    this.appAmount.set(amount);
    // A lone point is no amount yet, and stays: without it ".5" would become 5 yuan while it is being typed.
    this.text.set(value === '.' ? value : amount);
    if (this.text() !== this.field.value) this.field.value = this.text();
  }

  private within(amount: string) {
    const most = this.appAmountMax();
    return most && Number(amount) > Number(most) ? most : amount;
  }
}
