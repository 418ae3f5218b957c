import { Component, inject, signal } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { toFen } from '@core/common-utils';
import { UserInfoService } from '@core/user-info.service';
import { MarketTimePicketComponent } from '@ui/dates/market-time-picket.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { ActivityFormComponent } from '../activity/activity-form.component';
import { creation, showCreated } from '../activity/create-activity';
import { firstMonth } from '../activity/first-month';
import { OperatorCodeComponent } from '../activity/operator-code.component';
import { RemarkRowComponent } from '../activity/remark-row.component';
import { wrongSubsidy } from './subsidy-form';

/** Gives every new user of a service subject the same amount of tickets. */
@Component({
  selector: 'app-user-subsidy',
  imports: [
    ActivityFormComponent,
    AmountDirective,
    MarketTimePicketComponent,
    OperatorCodeComponent,
    RemarkRowComponent,
    SubjectRowComponent,
  ],
  template: `
    <app-activity-form kind="newUser" (create)="create()">
      <section class="card">
        <app-subject-row label="活动范围" [(subject)]="subject" />
        <div class="row">
          <span>活动有效期</span>
          <app-market-time-picket [(timeRange)]="days" />
        </div>
        <label class="row">
          <span>每人补贴金额(元)</span>
          <input placeholder="请输入" [(appAmount)]="money" />
        </label>
      </section>
      <section class="card">
        <app-remark-row [(remarks)]="remarks" />
        <app-operator-code [(code)]="code" [wrong]="wrong" />
      </section>
    </app-activity-form>
  `,
})
export class UserSubsidyPage {
  private readonly client = inject(MarketingService);
  private readonly creation = creation();
  private readonly operator = inject(UserInfoService);
  private readonly show = showCreated();

  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  protected readonly days = signal(firstMonth());
  protected readonly money = signal('');
  protected readonly remarks = signal('');
  protected readonly code = signal('');

  protected readonly wrong = () =>
    wrongSubsidy({
      serviceSubjectId: this.subject()?.serviceSubjectId,
      money: this.money(),
      ...this.days(),
    });

  protected readonly create = command(() => {
    const wrong = this.code() ? this.wrong() : '验证码不能为空';
    return (
      wrong || {
        ...this.creation,
        send: () =>
          this.client.createBillMarket({
            mobile: this.operator.getUserInfo()?.mobile ?? '',
            code: this.code(),
            ...this.days(),
            serviceSubjectId: this.subject()!.serviceSubjectId,
            category: 2,
            remarks: this.remarks(),
            content: [{ giftAmount: toFen(this.money()) }],
          }),
        said: () => '活动新建成功',
        done: data => this.show('user-subsidy-details', data?.id),
      }
    );
  });
}
