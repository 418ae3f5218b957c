/*
 * Shows one number of a list that its parent owns. Typing goes out through the two-way `mobile`,
 * and the remove button only emits, so the parent has to drop the row itself. Refusal comes in
 * from outside and merely colours the row and marks the field as invalid.
 */
import {
  afterNextRender,
  booleanAttribute,
  Component,
  ElementRef,
  inject,
  input,
  model,
  output,
} from '@angular/core';
import { IconComponent } from '@ui/icons/icon.component';

/**
 * The mobile of one customer among several. An amount may be put inside. A row that is added takes the cursor. The rules for
 * numbers stay with the page.
 */
@Component({
  selector: 'app-phone-row',
  imports: [IconComponent],
  host: { class: 'field', '[class.is-refused]': 'refused()' },
  template: `
    <span>{{ label() }}</span>
    <input
      #field
      type="tel"
      maxlength="11"
      placeholder="请输入手机号"
      [attr.aria-label]="label() + '手机号'"
      [attr.aria-invalid]="refused() || null"
      [value]="mobile()"
      (input)="mobile.set(field.value)"
    />
    <ng-content />
    @if (removable()) {
      <button type="button" aria-label="删除" (click)="remove.emit()">
        <app-icon class="icon" name="removeCircleOutline" />
      </button>
    }
  `,
  styles: `
    :host > span {
      min-inline-size: 1.5em;
    }
    /* The whole number stays in sight beside an amount. */
    :host > input {
      min-inline-size: 11.5ch;
      scroll-margin-block-end: calc(3 * var(--touch)); /* what stays at the foot of a sheet */
    }
    :host(:last-child) {
      border: 0;
    }
    :host(.is-refused) > :is(span, input) {
      color: var(--danger);
    }
  `,
})
export class PhoneRowComponent {
  readonly label = input('');
  readonly mobile = model('');
  /** The platform would not take this number. */
  readonly refused = input(false, { transform: booleanAttribute });
  readonly removable = input(false, { transform: booleanAttribute });
  readonly remove = output<void>();

  constructor() {
    const row = inject<ElementRef<HTMLElement>>(ElementRef).nativeElement;
    // Inputs are not set yet in the constructor and the row has no neighbours to look at, so both
    // are read after rendering.
    afterNextRender(() => {
      // Only an empty row directly behind another phone row counts as added. The first row of a
      // fresh form and rows that arrive with a number leave the cursor where it is.
      const isAdded = !this.mobile() && row.previousElementSibling?.matches('app-phone-row');
      if (isAdded) row.querySelector('input')?.focus();
    });
  }
}
