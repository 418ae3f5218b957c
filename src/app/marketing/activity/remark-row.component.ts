import { Component, model } from '@angular/core';

/** A few words about an activity, for the operators. */
@Component({
  selector: 'app-remark-row',
  host: { class: 'rows' },
  template: `
    <label class="row">
      <span>备注</span>
      <input
        #field
        maxlength="20"
        placeholder="最多20字，可不填"
        [value]="remarks()"
        (input)="remarks.set(field.value)"
      />
    </label>
  `,
  styles: `
    input {
      text-align: end;
    }
  `,
})
export class RemarkRowComponent {
  readonly remarks = model('');
}
