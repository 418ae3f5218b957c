import { Component, inject, signal } from '@angular/core';
import { MarketingService } from '@api/marketing.service';
import { toFen } from '@core/common-utils';
import { UserInfoService } from '@core/user-info.service';
import { endOfDay, startOfDay, type TimeSpan } from '@ui/dates/day-bounds';
import { MarketTimePicketComponent } from '@ui/dates/market-time-picket.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import dayjs from 'dayjs';
import { ActivityFormComponent } from '../activity/activity-form.component';
import { createActivity, showCreated } from '../activity/create-activity';
import { OperatorCodeComponent } from '../activity/operator-code.component';
import { wrongSubsidy } from './subsidy-form';

/** Gives every new user of a service subject the same amount of tickets. */
@Component({
  selector: 'app-user-subsidy',
  imports: [
    ActivityFormComponent,
    AmountDirective,
    MarketTimePicketComponent,
    OperatorCodeComponent,
    SubjectRowComponent,
  ],
  template: `
    <app-activity-form kind="newUser" (create)="create()">
      <section class="card">
        <app-subject-row label="活动范围" [(subject)]="subject" />
        <div class="row">
          <span>活动有效期</span>
          <app-market-time-picket [timeRange]="days" (handleTimeClick)="selectTimes($event)" />
        </div>
        <label class="row">
          <span>每人补贴金额(元)</span>
          <input placeholder="请输入" [(appAmount)]="money" />
        </label>
      </section>
      <section class="card">
        <label class="row">
          <span>备注</span>
          <input
            #note
            maxlength="20"
            placeholder="最多20字，可不填"
            [value]="remarks()"
            (input)="remarks.set(note.value)"
          />
        </label>
        <app-operator-code [(code)]="code" [check]="wrong" />
      </section>
    </app-activity-form>
  `,
})
export class UserSubsidyPage {
  private readonly client = inject(MarketingService);
  private readonly operator = inject(UserInfoService);
  private readonly show = showCreated();

  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  /** The picker writes into it, also a day that it refuses: what is sent is what the operator sees. */
  protected readonly days: TimeSpan = {
    startTime: startOfDay(dayjs().millisecond(0)),
    endTime: endOfDay(dayjs().add(1, 'month').millisecond(0)),
  };
  protected readonly money = signal('');
  protected readonly remarks = signal('');
  protected readonly code = signal('');

  protected readonly wrong = () =>
    wrongSubsidy({
      serviceSubjectId: this.subject()?.serviceSubjectId,
      money: this.money(),
      ...this.days,
    });

  protected readonly create = createActivity(() => {
    const wrong = this.code() ? this.wrong() : '验证码不能为空';
    return (
      wrong || {
        send: () =>
          this.client.createBillMarket({
            mobile: this.operator.getUserInfo()?.mobile ?? '',
            code: this.code(),
            ...this.days,
            serviceSubjectId: this.subject()!.serviceSubjectId,
            category: 2,
            remarks: this.remarks(),
            content: [{ giftAmount: toFen(this.money()) }],
          }),
        done: data => this.show('活动新建成功', 'user-subsidy-details', data?.id),
      }
    );
  });

  protected selectTimes(days: TimeSpan) {
    Object.assign(this.days, days);
  }
}
