import { Component, inject, input, linkedSignal, output } from '@angular/core';
import { TicketService } from '@api/ticket.service';
import type { Fen, Flag, Id } from '@api/values';
import { ToastService } from '@core/toast.service';
import { CallDirective } from '@ui/directives/call.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { IconComponent } from '@ui/icons/icon.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { lastOpened } from '../last-opened';

/** What a customer holds at a service subject. */
export interface TicketBalance {
  userId: Id;
  serviceSubjectId: Id;
  serviceSubjectName: string;
  userMobile: string;
  total: Fen;
  tickets: HeldTicket[];
  /** Says which part is spent first, and which can be paid back. */
  tip: boolean;
}

export interface HeldTicket {
  name: string;
  total: Fen;
  cash: Fen;
  gift: Fen;
  /** 1 for the channel ticket. */
  channel: Flag;
  /** "清零" works, says that the ticket is frozen, or is not there. */
  clearing: 'possible' | 'frozen' | 'absent';
}

export const ticketNames = { store: '店铺小票', channel: '渠道小票(支付宝小程序使用)' };

/** The sheet with a customer's tickets. What was given and is not spent can be taken back here. */
@Component({
  selector: 'app-ticket-balance',
  imports: [
    CallDirective,
    DataBuriedPointDirective,
    IconComponent,
    InfoRowComponent,
    MobilePipe,
    PopupCustomComponent,
    YuanPipe,
  ],
  templateUrl: './ticket-balance.component.html',
  styles: `
    .money {
      font-size: var(--title);
    }
    h3 {
      margin-block-start: var(--s12);
      font-size: var(--title);
      font-weight: var(--strong);
    }
    .hint {
      padding-block: var(--s12);
      font-size: var(--note);
    }
    .question {
      display: grid;
      grid-template-columns: minmax(0, 1fr);
      gap: var(--s12);
      padding-block: var(--s12);
      text-align: center;
    }
  `,
})
export class TicketBalanceComponent {
  private readonly client = inject(TicketService);
  private readonly toast = inject(ToastService);

  /** The sheet is up while there is one. */
  readonly balance = input<TicketBalance>();
  /** Where it comes from: loads again after a clearing. */
  readonly list = input.required<{ reload(): unknown }>();
  /** Reports a tap on "清零" under this name. */
  readonly reported = input('');
  readonly closed = output<void>();

  protected readonly shown = lastOpened(this.balance);
  /** The ticket that the operator is asked about. */
  protected readonly asked = linkedSignal<unknown, HeldTicket | undefined>({
    source: this.balance,
    computation: () => undefined,
  });

  protected readonly clear = command(({ channel }: HeldTicket) => {
    const { userId, serviceSubjectId } = this.shown()!;
    this.closed.emit();
    return {
      send: () => this.client.clearBalance({ userId, serviceSubjectId, isChannelBalance: channel }),
      said: () => '赠送票清空成功',
      reload: () => this.list().reload(),
    };
  });

  protected ask(ticket: HeldTicket) {
    if (ticket.clearing === 'frozen') this.toast.showToast('小票已冻结，不可再进行清零操作');
    else this.asked.set(ticket);
  }
}
