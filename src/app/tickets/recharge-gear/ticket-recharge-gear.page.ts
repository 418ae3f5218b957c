import { Component, computed, DestroyRef, inject, input, linkedSignal, signal } from '@angular/core';
import type { SetTicketTiersRequest, TicketTiers } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import type { Id } from '@api/values';
import { toFen } from '@core/common-utils';
import { EventsBusService } from '@core/events-bus.service';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { IonContent, IonFooter } from '@ionic/angular';
import { QUIET_BUTTON } from '@ui/buttons/button-styles';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { command } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import type { ChosenServiceSubject } from '@ui/holders/stores-selector.service';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { SubjectRowComponent } from '@ui/rows/subject-row.component';
import { removeCircleOutline } from 'ionicons/icons';
import { amountsOf, wrongTiers } from './tiers-form';

addIcons({ removeCircleOutline });

const USUAL = ['2', '10', '20', '50', '100', '150'];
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
            <app-subject-row
              [chosenText]="'已选中1个服务主体 ' + subject()?.serviceSubjectName"
              [subject]="subject()"
              (subjectChange)="choose($event)"
            />
            @if (replaced(); as set) {
              <p class="row hint">
                已有档位：{{ amountsOf(set) }}（联系电话{{ set.mobile }}），保存后将被替换
              </p>
            }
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
                <app-icon class="icon" name="remove-circle-outline" />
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
  private readonly events = inject(EventsBusService);
  private readonly screen = inject(DestroyRef);
  private readonly own = inject(UserInfoService);
  private readonly waiting = savesInTurn();

  readonly serviceSubjectId = input('');
  readonly serviceSubjectName = input('');
  /** In fen. One alone comes as a text, several as a list. */
  readonly amount = input<string | string[]>([]);
  readonly mobile = input('');

  protected readonly quiet = QUIET_BUTTON;
  protected readonly subject = signal<ChosenServiceSubject | undefined>(undefined);
  private readonly stored = linkedSignal(() => ({
    amount: [this.amount() ?? []].flat().map(Number),
    mobile: this.mobile() ?? '',
  }));
  protected readonly tiers = linkedSignal(() => {
    const passed = this.stored().amount.map(fen => String(fen / 100));
    return (this.serviceSubjectId() && passed.length ? passed : USUAL).map(yuan => ({ yuan }));
  });
  protected readonly contact = draft(() =>
    this.serviceSubjectId() ? this.stored().mobile : (this.own.getUserInfo()?.mobile ?? ''),
  );
  private readonly present = latest((_: Id) => this.client.getRechargeItem());
  /** What the chosen subject has already: saving takes its place. */
  protected readonly replaced = computed(() =>
    this.present
      .value()
      ?.find(set => String(set.serviceSubjectId) === String(this.subject()?.serviceSubjectId)),
  );
  protected readonly amountsOf = amountsOf;
  private readonly chosenId = computed(() => this.serviceSubjectId() || this.subject()?.serviceSubjectId);

  protected readonly save = command(() => {
    const serviceSubjectId = this.chosenId();
    const amounts = this.tiers().map(({ yuan }) => yuan);
    const mobile = this.contact();
    const set = { serviceSubjectId: Number(serviceSubjectId), amount: amounts.map(toFen), mobile };
    return (
      wrongTiers({ serviceSubjectId, amounts, mobile }) || {
        busy: '正在保存',
        send: () => this.waiting(this.client.setRechargeItem(set)),
        // The list asks again when it comes up; when he has left before the answer, it has done so too early.
        reload: () => this.screen.destroyed && this.events.$emit('ticketGearRefresh'),
        changed: () => this.events.$emit('ticketGearRefresh', set),
        said: () => '配置成功！',
        done: () => this.leave(),
      }
    );
  });

  constructor() {
    // He may have left while he was saving, and be back here before it has gone through.
    const follow = (saved?: SetTicketTiersRequest) => {
      const isTouched = String(this.tiers().map(({ yuan }) => toFen(yuan))) !== String(this.stored().amount);
      if (saved?.serviceSubjectId === Number(this.serviceSubjectId()) && !isTouched) this.stored.set(saved);
    };
    this.screen.onDestroy(this.events.$on('ticketGearRefresh', follow));
  }

  protected choose(subject?: ChosenServiceSubject) {
    this.subject.set(subject);
    if (subject) void this.present.load(subject.serviceSubjectId);
  }

  protected add() {
    if (this.tiers().length >= MOST) return void this.toast.showToast('最多支持9个小票档位，请再次确认！');
    this.tiers.update(tiers => [...tiers, { yuan: '' }]);
  }

  protected remove(index: number) {
    if (this.tiers().length === 1) return void this.toast.showToast('至少保留1个档位');
    this.tiers.update(tiers => tiers.filter((_, at) => at !== index));
  }
}

const isSame = (now: TicketTiers, { serviceSubjectId, amount, mobile }: SetTicketTiersRequest) =>
  Number(now.serviceSubjectId) === serviceSubjectId &&
  String(now.amount) === String(amount) &&
  now.mobile === mobile;
