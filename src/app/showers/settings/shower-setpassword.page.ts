import { Component, inject, input } from '@angular/core';
import { ShowerService } from '@api/shower.service';
import { AdminPasswordComponent } from '@devices/detail/admin-password.component';

/** What is wrong with a new password for a shower's keys; nothing when it is right. */
export function wrongPassword(password: string, again: string) {
  if (!password) return '请输入修改密码';
  if (!again) return '请输入确认密码';
  if (!/^\d{8}$/.test(password)) return '请输入8位数字';
  return again === password ? '' : '密码不一致，请重新输入';
}

/** The password that a shower's own keys ask for. */
@Component({
  selector: 'app-shower-setpassword',
  imports: [AdminPasswordComponent],
  template: `
    <app-admin-password
      readsFirst
      hint="请输入8位数字"
      [deviceId]="virtualId()"
      [wrong]="wrong"
      [client]="client"
    />
  `,
})
export class ShowerSetpasswordPage {
  protected readonly client = inject(ShowerService);

  readonly virtualId = input('');

  protected readonly wrong = wrongPassword;
}
