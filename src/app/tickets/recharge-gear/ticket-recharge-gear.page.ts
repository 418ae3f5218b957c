/*
 * Edits the ticket amounts and the contact number of one service subject, then saves them
 * together. The rows start from the address or from a usual set, and the template writes typed
 * text straight into the row objects, which adding and removing carry over into a new list. Saving
 * reads rows, subject and number at that moment, and a message from wrongTiers takes the place of
 * the request. Amounts are yuan text on the page and fen in the address and the request.
 */
import { Component, inject, input, linkedSignal, signal } from '@angular/core';
import { TicketService } from '@api/ticket.service';
import { toFen } from '@core/common-utils';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, IonFooter } from '@ionic/angular';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { leavePage } from '@ui/flow/leave-page';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { wrongTiers } from './tiers-form';

/**
 * In yuan, unlike the amounts from the address, so these skip the division by 100.
 */
const USUAL = ['2', '10', '20', '50', '100', '150'];
/**
 * The toast in add() spells out this number too, so both have to change together.
 */
const MOST = 9;

/** What customers of one service subject can pay for tickets. Its address may name the subject, which is fixed then. */
@Component({
  selector: 'app-ticket-recharge-gear',
  imports: [
    AmountDirective,
    IconComponent,
    InfoRowComponent,
    IonContent,
    IonFooter,
    NavHeaderComponent,
    NorvubuttonComponent,
    SubjectRowComponent,
  ],
  template: `
    <app-nav-header title="小票档位配置" />
    <ion-content>
      <main class="page">
        <section class="card">
          @if (serviceSubjectId()) {
            <app-info-row label="服务主体" [value]="serviceSubjectName()" />
          } @else {
            <app-subject-row chosenText="已选中1个服务主体" [(subject)]="subject" />
          }
        </section>

        <section class="card">
          <p>以下档位保存后会体现在Norvu用户App等店铺小票购买页</p>
          @for (tier of tiers(); track tier) {
            <div class="field">
              <input
                placeholder="输入金额"
                [attr.aria-label]="'档位' + ($index + 1)"
                [appAmount]="tier.yuan"
                (appAmountChange)="tier.yuan = $event"
              />
              <span>元</span>
              <button type="button" aria-label="删除档位" (click)="remove($index)">
                <app-icon class="icon" name="removeCircleOutline" />
              </button>
            </div>
          }
        </section>

        <section class="card">
          <label class="row">
            <span>店铺小票联系电话</span>
            <input
              #phone
              type="tel"
              maxlength="12"
              placeholder="请输入手机号码"
              [value]="contact()"
              (input)="contact.set(phone.value)"
            />
          </label>
        </section>
      </main>
    </ion-content>
    <ion-footer class="ion-no-border">
      <div class="bar line is-even">
        <app-norvubutton buttonText="新增" [buttonStyle]="quiet" (clickFn)="add()" />
        <app-norvubutton buttonText="保存" (clickFn)="save()" />
      </div>
    </ion-footer>
  `,
  styles: `
    .field:last-child {
      border: 0;
    }
    input {
      text-align: end;
    }
    .field > span {
      min-inline-size: 0;
    }
    .bar {
      display: flex;
    }
  `,
})
export class TicketRechargeGearPage {
  private readonly client = inject(TicketService);
  private readonly toast = inject(ToastService);
  private readonly leave = leavePage();
  private readonly own = inject(UserInfoService);

  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  /** In fen. One alone comes as a text, several as a list. */
  readonly amount = input<string | string[]>([]);
  readonly mobile = input('');

  protected readonly quiet = QUIET_BUTTON;
  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  /**
   * Rows are objects because the template tracks them by identity: typing keeps the same input,
   * and two rows with equal text stay distinct. A change of the address inputs computes the rows
   * afresh and drops edits.
   */
  protected readonly tiers = linkedSignal(() => {
    // Wrapping and flattening makes one shape of both forms: '1050' becomes ['1050'] and then
    // ['10.5'], while ['200', '1000'] becomes ['2', '10']. A missing amount gives an empty list.
    const passed = [this.amount() ?? []].flat().map(fen => String(Number(fen) / 100));
    // Passed amounts count only along with a subject from the address; otherwise, or when none
    // were passed, the usual six are offered.
    return (this.serviceSubjectId() && passed.length ? passed : USUAL).map(yuan => ({ yuan }));
  });
  /**
   * With a subject from the address its own number is shown, even if that is empty; the operator's
   * number is the start only when the subject is still to be chosen.
   */
  protected readonly contact = draft(() =>
    this.serviceSubjectId() ? (this.mobile() ?? '') : (this.own.getUserInfo()?.mobile ?? ''),
  );

  protected readonly save = command(() => {
    // The subject from the address wins; its default, an empty text, falls through to the one
    // chosen on the page.
    const serviceSubjectId = this.serviceSubjectId() || this.subject()?.serviceSubjectId;
    const amounts = this.tiers().map(({ yuan }) => yuan);
    const mobile = this.contact();
    // Built ahead of the check, so it may hold NaN for a subject not yet chosen; wrongTiers then
    // returns its message and this object goes unused.
    const request = { serviceSubjectId: Number(serviceSubjectId), amount: amounts.map(toFen), mobile };
    return (
      wrongTiers({ serviceSubjectId, amounts, mobile }) || {
        send: () => this.client.setRechargeItem(request),
        said: () => '配置成功！',
        done: () => this.leave(),
      }
    );
  });

  protected add() {
    // Eight rows may still become nine; at nine the list stays as it is.
    if (this.tiers().length >= MOST) return void this.toast.showToast('最多支持9个小票档位，请再次确认！');
    this.tiers.update(tiers => [...tiers, { yuan: '' }]);
  }

  protected remove(index: number) {
    if (this.tiers().length === 1) return void this.toast.showToast('至少保留1个档位');
    // Goes by position, since two rows can hold the same text, such as two new empty ones.
    this.tiers.update(tiers => tiers.filter((_, at) => at !== index));
  }
}
