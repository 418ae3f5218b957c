import { Component, computed, DestroyRef, inject, input, linkedSignal, output } from '@angular/core';
import { TicketService } from '@api/ticket.service';
import type { Fen, Flag, Id } from '@api/values';
import type { Reply, RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { CallDirective } from '@ui/directives/call.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { command } from '@ui/flow/command';
import { addIcons, IconComponent } from '@ui/icons/icon.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { SheetComponent } from '@ui/popups/sheet.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { callOutline } from 'ionicons/icons';

addIcons({ callOutline });

/** What a customer holds at a service subject. */
export interface TicketBalance {
  userId: Id;
  serviceSubjectId: Id;
  serviceSubjectName: string;
  userMobile: string;
  tables: TicketTable[];
  /** Says which part is spent first, and which can be paid back. */
  tip: boolean;
  /** Asks for it anew. Nothing comes when he has left the list, and holds nothing. */
  again: () => Reply<TicketBalance | undefined>;
}

/** One of his tickets. */
export interface TicketTable {
  name: string;
  cash: Fen;
  gift: Fen;
  /** 1 for the channel ticket. */
  channel: Flag;
  /** What becomes of "清零" while the ticket is frozen: a tap says so, or there is none. */
  frozen?: 'says so' | 'offers nothing';
}

export const ticketNames = { store: '店铺小票', channel: '渠道小票(支付宝小程序使用)' };

/** The sheet with a customer's tickets. What he was given and has not spent can be taken back here. */
@Component({
  selector: 'app-ticket-balance',
  imports: [
    CallDirective,
    DataBuriedPointDirective,
    IconComponent,
    InfoRowComponent,
    MobilePipe,
    SheetComponent,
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
  private readonly screen = inject(DestroyRef);

  /** The sheet is up while there is one. */
  readonly balance = input<TicketBalance>();
  /** Reports a tap on "清零" under this name. */
  readonly reported = input('');
  readonly closed = output<void>();
  /** What the page shows may be old: a clearing has ended, however it did, or found it changed. Says how to ask anew. */
  readonly cleared = output<RequestOptions | undefined>();

  /** Keeps its content while it slides down. */
  protected readonly shown = linkedSignal<TicketBalance | undefined, TicketBalance | undefined>({
    source: this.balance,
    computation: (balance, before) => balance ?? before?.value,
  });
  protected readonly total = computed(() =>
    (this.shown()?.tables ?? []).reduce((sum, { cash, gift }) => sum + cash + gift, 0),
  );
  /** The ticket that the operator is asked about, while the sheet is up and as much was given with it. */
  protected readonly asked = linkedSignal<TicketBalance | undefined, TicketTable | undefined>({
    source: this.balance,
    computation: (balance, before) =>
      before?.source &&
      balance?.tables.find(
        ({ channel, gift }) => channel === before.value?.channel && gift === before.value.gift,
      ),
  });

  protected readonly clear = command(async (customer: TicketBalance, given) => {
    const { userId, serviceSubjectId } = customer;
    const table = this.asked();
    if (!table) return undefined;
    // All that he was given goes: he has to have been asked about as much.
    const now = await given(customer.again());
    // He has closed the sheet before anything went out.
    if (!this.asked()) return undefined;
    const gift = giftOf(now, table);
    if (gift !== table.gift) {
      this.cleared.emit(undefined);
      if (gift) {
        this.shown.set(now);
        this.asked.set({ ...table, gift });
      } else this.closed.emit();
      return '赠送票有变化，请重新确认';
    }
    this.closed.emit();
    return {
      busy: '处理中...',
      send: () => this.client.clearBalance({ userId, serviceSubjectId, isChannelBalance: table.channel }),
      reload: () => this.screen.destroyed || this.cleared.emit(),
      said: () => '赠送票清空成功',
    };
  });

  protected ask(table: TicketTable) {
    if (table.frozen) this.toast.showToast('小票已冻结，不可再进行清零操作');
    else this.asked.set(table);
  }
}

const giftOf = (balance: TicketBalance | undefined, { channel }: TicketTable) =>
  balance?.tables?.find(table => table.channel === channel)?.gift ?? 0;
