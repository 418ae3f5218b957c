import { Component, inject, linkedSignal } from '@angular/core';
import type { TicketRefundSwitch } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import type { RequestOptions } from '@core/request.service';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { command } from '@ui/flow/command';
import { PagedList } from '@ui/flow/paged-list';
import { uponNewest } from '@ui/flow/upon-newest';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';

/** Where customers may apply for a refund of their tickets. What is switched here counts once it is saved. */
@Component({
  selector: 'app-ticket-refund-switch',
  imports: [
    FixConfirmFooterComponent,
    NavHeaderComponent,
    NorvunoticeComponent,
    PagedListComponent,
    ToggleComponent,
  ],
  template: `
    <app-nav-header title="设置退票开关">
      <div class="band">
        <app-norvunotice noticeText="请注意，若有未处理的申请单则无法关闭退票开关" />
      </div>
    </app-nav-header>
    <app-paged-list [list]="subjects" (pulled)="switched.set({})">
      @for (subject of subjects.rows(); track subject.id) {
        <section class="card">
          <div class="row">
            <span>
              <b>{{ subject.name }}</b>
              <small>{{ isOn(subject) ? '可申请退款' : '不可申请退款' }}</small>
            </span>
            <span>{{ isOn(subject) ? '开启' : '关闭' }}</span>
            <app-toggle [value]="isOn(subject)" (handleChange)="turn(subject, $event)" />
          </div>
        </section>
      }
    </app-paged-list>
    <app-fix-confirm-footer title="保存" (confirmFun)="save()" />
  `,
  styles: `
    .row > :first-child {
      flex: 1;
      color: var(--ink);
    }
  `,
})
export class TicketRefundSwitchPage {
  private readonly client = inject(TicketService);
  private readonly uponNewest = uponNewest();

  private readonly ask = () => this.client.getRefundServiceSubjectList();
  /** All of them come at once. */
  protected readonly subjects = new PagedList(
    (_: 'all', _page) => this.ask(),
    (subjects: TicketRefundSwitch[]) => subjects,
    { pageSize: Infinity },
  );
  /** What the operator has switched and not saved yet, by service subject. Pulling brings back what is stored. */
  protected readonly switched = linkedSignal<readonly TicketRefundSwitch[], Record<string, number>>({
    source: this.subjects.rows,
    computation: (subjects, last) => {
      const isStored = ([id, status]: [string, number]) =>
        subjects.some(subject => `${subject.id}` === id && subject.isBillRefundStatus === status);
      return Object.fromEntries(Object.entries(last?.value ?? {}).filter(entry => !isStored(entry)));
    },
  });

  protected readonly save = command(() => ({
    busy: '正在保存',
    // All are sent, and a colleague may have switched others meanwhile.
    send: () =>
      this.uponNewest({ again: this.ask, update: () => undefined }, subjects => {
        const items = subjects.map(subject => ({
          serviceSubjectId: subject.id,
          enable: this.statusOf(subject),
        }));
        const isSet = (now: TicketRefundSwitch[]) =>
          items.every(({ serviceSubjectId, enable }) =>
            now.some(
              ({ id, isBillRefundStatus }) => id === serviceSubjectId && isBillRefundStatus === enable,
            ),
          );
        return this.client.refundEnable({ items });
      }),
    reload: () => this.subjects.renew(),
    said: () => '退票开关配置成功',
  }));

  constructor() {
    this.subjects.load('all');
  }

  protected isOn(subject: TicketRefundSwitch) {
    return this.statusOf(subject) === 1;
  }

  protected turn({ id }: TicketRefundSwitch, wasOn: boolean) {
    this.switched.update(switched => ({ ...switched, [id]: wasOn ? 0 : 1 }));
  }

  private statusOf({ id, isBillRefundStatus }: TicketRefundSwitch) {
    return this.switched()[id] ?? isBillRefundStatus;
  }
}
