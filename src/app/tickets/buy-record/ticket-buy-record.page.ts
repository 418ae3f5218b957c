/*
 * Lists ticket purchases page by page and narrows them by days, text, service subject, channel and
 * kind. Each filter lives in a signal, and each handler stores its new value first and then calls
 * load(), which builds the whole query from all the signals again. The address gives the starting
 * values through the inputs. What is chosen on the page takes precedence over them.
 */
import { Component, computed, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { TicketConstants } from '@api/ticket.constants';
import type { TicketPurchase, TicketPurchaseQuery } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import { FilterChipComponent } from '@devices/statistics/filter-chip.component';
import type { ChecklistEntry } from '@ui/choosers/checklist';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { IconComponent } from '@ui/icons/icon.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { lastOpened } from '../last-opened';
import { RecordDays } from '../record-days';
import { SubjectChipComponent } from '../subject-chip/subject-chip.component';

/**
 * One choosable kind of payment. It may stand for several codes, which go out together as payType.
 */
interface Kind extends ChecklistEntry {
  codes: number[];
}

/** What customers paid for tickets, or were given. Its address may name one customer. */
@Component({
  selector: 'app-ticket-buy-record',
  imports: [
    DatetimeComponent,
    FilterChipComponent,
    IconComponent,
    InfoRowComponent,
    MobilePipe,
    NavHeaderComponent,
    PagedListComponent,
    PopupCustomComponent,
    SubjectChipComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  templateUrl: './ticket-buy-record.page.html',
  styles: `
    .choice > p {
      padding: var(--s12);
      border-radius: var(--round-s);
      background: var(--sunken);
    }
  `,
})
export class TicketBuyRecordPage implements OnInit {
  private readonly client = inject(TicketService);

  /**
   * Address values arrive as text, so load() turns the ids into numbers before they are sent.
   */
  readonly userId = input<string>();
  readonly serviceSubjectId = input<string>();
  /** The same, and nothing can be filtered. */
  readonly ssId = input<string>();
  readonly mobile = input<string>();

  /**
   * Starts as the mobile from the address and is overwritten by search(). A new mobile in the
   * address would replace what was typed.
   */
  private readonly text = linkedSignal(() => this.mobile() ?? '');
  protected readonly days = new RecordDays();

  /** None until some are chosen: then the address decides. */
  private readonly subjects = signal<ChecklistEntry[] | undefined>(undefined);
  protected readonly channels = TicketConstants.TicketChannels.map(({ id, name }): ChecklistEntry => ({
    id,
    name,
  }));
  /**
   * An array because the chooser works with lists; only its first entry is read.
   */
  protected readonly channel = signal<ChecklistEntry[]>([]);
  /** Only what was entered by hand is of several kinds. */
  protected readonly kinds = computed(() => {
    // With no channel chosen the id is undefined, nothing is found, and the list of kinds is
    // empty.
    const channel = TicketConstants.TicketChannels.find(({ id }) => id === this.channel()[0]?.id);
    // The joined codes serve as the id: codes 3 and 4 become "3,4".
    return (channel?.list ?? []).map(({ id: codes, name }): Kind => ({ id: codes.join(), name, codes }));
  });
  /**
   * Falls back to no kind whenever the kinds are computed anew, so a kind of the previous channel
   * is not sent with the next one. through() relies on this: it sets just the channel before it
   * loads.
   */
  protected readonly kind = linkedSignal<Kind[], Kind[]>({ source: this.kinds, computation: () => [] });

  protected readonly purchases = new PagedList(
    (query: Filters<TicketPurchaseQuery>, page) => this.client.getRechargeList({ ...query, ...page }),
    purchases => purchases,
  );
  protected readonly opened = signal<TicketPurchase | undefined>(undefined);
  protected readonly shown = lastOpened(this.opened);

  /**
   * The inputs are not filled yet in the constructor, so the first load waits until here.
   */
  ngOnInit() {
    this.load();
  }

  protected search(text: string) {
    this.text.set(text);
    this.load();
  }

  /**
   * An empty choice is still a choice: load() then sends an empty list and no longer looks at the
   * address.
   */
  protected ofSubjects(subjects: ChecklistEntry[]) {
    this.subjects.set(subjects);
    this.load();
  }

  protected through(channel: ChecklistEntry[]) {
    this.channel.set(channel);
    this.load();
  }

  protected ofKind(kind: Kind[]) {
    this.kind.set(kind);
    this.load();
  }

  protected load() {
    // Uses || so that an empty ssId also gives way to serviceSubjectId. With ssId "12" and no
    // subject chosen, the query carries [12]; with neither it carries an empty list.
    const passed = this.ssId() || this.serviceSubjectId();
    this.purchases.load({
      ...this.days.toQuery(),
      mobile: this.text(),
      serviceSubjectId: this.subjects()?.map(({ id }) => id) ?? (passed ? [Number(passed)] : []),
      rechargeChannel: Number(this.channel()[0]?.id ?? 0),
      payType: this.kind()[0]?.codes ?? [],
      // A search is for any customer.
      userId: this.userId() && !this.text() ? Number(this.userId()) : null,
    });
  }
}
