/*
 * Loads the service subjects with their refund switches, lets the operator turn them locally and
 * sends the whole set on saving. The list itself holds the unsaved state: turn() replaces a row in
 * it, the template draws from it, and save() reads it back.
 */
import { Component, inject } from '@angular/core';
import type { TicketRefundSwitch } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { FixConfirmFooterComponent } from '@ui/buttons/fix-confirm-footer.component';
import { ToggleComponent } from '@ui/buttons/toggle.component';
import { command } from '@ui/flow/command';
import { PagedList } from '@ui/flow/paged-list';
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
    <app-paged-list [list]="subjects" emptyText="～我是有底线的～">
      @for (subject of subjects.drawn(); track subject.id) {
        <section class="card">
          <label class="row">
            <span>
              <b>{{ subject.name }}</b>
              <small>{{ isOn(subject) ? '可申请退款' : '不可申请退款' }}</small>
            </span>
            <span>{{ isOn(subject) ? '开启' : '关闭' }}</span>
            <app-toggle [value]="isOn(subject)" (handleChange)="turn(subject, $event)" />
          </label>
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

  /** All of them come at once. */
  protected readonly subjects = new PagedList(
    () => this.client.getRefundServiceSubjectList(),
    (subjects: TicketRefundSwitch[]) => subjects,
    { pageSize: Infinity },
  );

  /**
   * Sends all rows the list holds, turned or not, with isBillRefundStatus as it stands when the
   * request goes out.
   */
  protected readonly save = command(() => ({
    send: () =>
      this.client.refundEnable({
        items: this.subjects
          .rows()
          .map(({ id, isBillRefundStatus }) => ({ serviceSubjectId: id, enable: isBillRefundStatus })),
      }),
    said: () => '退票开关配置成功',
  }));

  constructor() {
    // The loader takes no query, so the argument has no effect on what is requested.
    this.subjects.load('all');
  }

  protected isOn({ isBillRefundStatus }: TicketRefundSwitch) {
    // Any value other than 1, a missing one included, reads as off.
    return isBillRefundStatus === 1;
  }

  /**
   * The toggle's value is taken as the state before the tap: true writes 0, false writes 1. The
   * matching row is replaced by a copy and the others pass through unchanged.
   */
  protected turn({ id }: TicketRefundSwitch, wasOn: boolean) {
    this.subjects.update(subject =>
      subject.id === id ? { ...subject, isBillRefundStatus: wasOn ? 0 : 1 } : subject,
    );
  }
}
