import { Component, inject, input, model } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { UserInfoService } from '@core/user-info.service';
import { SmsCodeComponent } from '@ui/sms-code/sms-code.component';

/** The row by which an operator confirms what gives money away: a code that is sent to the operator's own mobile. */
@Component({
  selector: 'app-operator-code',
  imports: [SmsCodeComponent],
  host: { class: 'rows' },
  template: `
    <label class="row">
      <span>短信验证</span>
      <app-sms-code
        placeholder="输入验证码"
        sentText="验证码已发送!"
        failedText="重新获取"
        [(code)]="code"
        [maxlength]="maxlength()"
        [wrong]="wrong()"
        [send]="send"
      />
    </label>
  `,
})
export class OperatorCodeComponent {
  private readonly client = inject(MarketingService);
  private readonly operator = inject(UserInfoService);

  readonly code = model('');
  readonly maxlength = input(4);
  /** What has to be corrected before a code is sent, as the field of the code takes it. */
  readonly wrong = input.required<() => string | Promise<string | undefined>>();

  protected readonly send = () =>
    this.client.getSmsCode({ mobile: this.operator.getUserInfo()?.mobile ?? '' });
}
