import { Component, input, model } from '@angular/core';

/** Asks for the number by which the operator knows a device in its store. */
@Component({
  selector: 'app-device-no-row',
  host: { class: 'rows' },
  template: `
    <label class="row">
      <span>设备编号</span>
      <input
        #field
        inputmode="numeric"
        maxlength="6"
        [placeholder]="placeholder()"
        [value]="value()"
        (input)="value.set(field.value.slice(0, 6))"
      />
    </label>
  `,
})
export class DeviceNoRowComponent {
  readonly value = model.required<string>();
  readonly placeholder = input('请输入自定义编号');
}
