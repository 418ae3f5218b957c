/*
 * Passes each keystroke of one optional line, limited to 20 characters, to its parent through a
 * two-way value, so the parent holds the text that is sent.
 */
import { Component, input, model } from '@angular/core';

/** A few words about an activity, for the operators. */
@Component({
  selector: 'app-remark-row',
  host: { class: 'rows' },
  template: `
    <label class="row">
      <span>{{ label() }}</span>
      <input
        #field
        maxlength="20"
        placeholder="最多20字，可不填"
        [value]="remarks()"
        (input)="remarks.set(field.value)"
      />
    </label>
  `,
})
export class RemarkRowComponent {
  readonly label = input('备注');
  readonly remarks = model('');
}
