import {
  booleanAttribute,
  computed,
  Directive,
  ElementRef,
  inject,
  input,
  model,
  signal,
} from '@angular/core';
import { formatMoneyInput, halfWidth } from '@core/common-utils';

/**
 * An amount in yuan, `<input [(appAmount)]="price" />`. The field refuses what can't be part of an amount, and else shows what
 * is typed until it is left: "3.5" on its way to "4.5" is ".5", and "105" on its way to "205" is "05".
 */
@Directive({
  selector: 'input[appAmount]',
  host: {
    inputmode: 'decimal',
    autocomplete: 'off',
    '[value]': 'shown()',
    '(input)': 'type()',
    '(blur)': 'typed.set("")',
  },
})
export class AmountDirective {
  private readonly field = inject<ElementRef<HTMLInputElement>>(ElementRef).nativeElement;

  readonly appAmount = model<string>('');
  /** A minus stays, so that the page can say what is wrong with it: without it "-5" would be 5 yuan. */
  readonly appAmountSigned = input(false, { transform: booleanAttribute });

  protected readonly typed = signal('');
  protected readonly shown = computed(() =>
    amountIn(this.typed()) === this.appAmount() ? this.typed() : this.appAmount(),
  );

  protected type() {
    const { field } = this;
    const text = halfWidth(field.value).replace(this.appAmountSigned() ? /[^\d.-]/g : /[^\d.]/g, '');
    const [typed] = /^-?\d*\.?\d{0,2}/.exec(text)!;
    if (typed !== field.value) {
      // The cursor stays before what followed it.
      const behind = field.value.length - field.selectionEnd!;
      field.value = typed;
      const cursor = Math.max(typed.length - behind, 0);
      field.setSelectionRange(cursor, cursor);
    }
    this.typed.set(typed);
    this.appAmount.set(amountIn(typed));
  }
}

/** A lone point or minus is no amount, which the page has to say. */
function amountIn(typed: string) {
  const sign = typed.startsWith('-') ? '-' : '';
  return typed === '.' ? typed : sign + formatMoneyInput(typed);
}
