import { Component, inject, input, model } from '@angular/core';
import { ToastService } from '@core/toast.service';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';
import { ownCode } from './own-code';

/**
 * The row by which an operator confirms what gives money away: a code that is sent to his own mobile, and only once the
 * form is right.
 */
@Component({
  selector: 'app-operator-code',
  imports: [SmsCodeComponent],
  host: { class: 'row' },
  template: `
    <span>{{ label() }}</span>
    <app-sms-code
      placeholder="输入验证码"
      sentText="验证码已发送!"
      failedText="重新获取"
      [(code)]="code"
      [maxlength]="maxlength()"
      [send]="send"
    />
  `,
})
export class OperatorCodeComponent {
  private readonly ownCode = ownCode();
  private readonly toast = inject(ToastService);

  readonly label = input('短信验证');
  readonly code = model('');
  readonly maxlength = input(4);
  /**
   * What has to be corrected before a code is sent, '' when all is right. It may take its time, and comes to undefined when
   * the operator thinks better of it.
   */
  readonly check = input.required<() => string | Promise<string | undefined>>();

  protected readonly send = async () => {
    const wrong = await this.check()();
    if (wrong) this.toast.showToast(wrong);
    return wrong === '' ? this.ownCode() : undefined;
  };
}
