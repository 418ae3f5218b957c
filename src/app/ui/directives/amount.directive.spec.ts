import { Component, signal } from '@angular/core';
import { TestBed } from '@angular/core/testing';
import { AmountDirective } from './amount.directive';

@Component({
  selector: 'app-form',
  imports: [AmountDirective],
  template: `<input [(appAmount)]="price" /><input appAmountSigned [(appAmount)]="price" />`,
})
class FormComponent {
  readonly price = signal('');
}

it.each([
  ['.5', 0, '0.5'],
  ['1。5', 0, '1.5'],
  ['1.239', 0, '1.23'],
  ['-5', 0, '5'],
  ['-5', 1, '-5'],
  // No amount, which the page has to say.
  ['.', 0, '.'],
])('typing "%s" into field %i gives "%s"', async (typed, index, amount) => {
  const form = TestBed.createComponent(FormComponent);
  await form.whenStable();
  const field = (form.nativeElement as HTMLElement).querySelectorAll('input')[index];
  for (const letter of typed) {
    field.value += letter;
    field.dispatchEvent(new Event('input'));
    await form.whenStable();
  }
  field.dispatchEvent(new Event('blur'));
  await form.whenStable();
  expect([form.componentInstance.price(), field.value]).toEqual([amount, amount]);
});
