/*
 * Lets the operator set the password of a device's screen. The shared password form does the work
 * and gets from here the device's id, the client, a hint and the check of what was typed.
 */
import { Component, inject, input } from '@angular/core';
import { WaterService } from '@api/water.service';
import { AdminPasswordComponent } from '@devices/detail/admin-password.component';

const HINT = '请输入6-8位数字';

/** The password that a device's own screen asks for before its settings. */
@Component({
  selector: 'app-clearwater-setpassword',
  imports: [AdminPasswordComponent],
  template: `
    <app-admin-password [hint]="hint" [deviceId]="virtualId()" [wrong]="wrong" [client]="client" />
  `,
})
export class ClearwaterSetpasswordPage {
  protected readonly client = inject(WaterService);

  readonly virtualId = input('');

  protected readonly hint = HINT;

  /**
   * An empty text means that nothing is wrong. The form is judged before the repetition, so
   * '12345' typed twice gets the hint. The template hands this over as a bare function, so it must
   * not use `this`.
   */
  protected wrong(password: string, again: string) {
    if (!/^\d{6,8}$/.test(password)) return HINT;
    return password === again ? '' : '两次密码输入不一致';
  }
}
