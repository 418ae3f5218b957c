/*
 * Shows what tickets paid for, narrowed by days, search text, service subjects and product. Every
 * change of a filter is stored first and then followed by the same load, which builds the whole
 * query from the current state and hands it to the list. The address supplies the starting values,
 * and what the operator chooses on the page takes their place.
 */
import { Component, inject, input, linkedSignal, OnInit, signal } from '@angular/core';
import { ticketProductName } from '@api/ticket.constants';
import type { TicketConsumption } from '@api/ticket.records';
import { TicketService } from '@api/ticket.service';
import type { Id } from '@api/values';
import { DatetimeComponent } from '@ui/dates/datetime.component';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { MobilePipe } from '@ui/pipes/text.pipes';
import { TimeFormatPipe } from '@ui/pipes/time.pipes';
import { YuanPipe } from '@ui/pipes/yuan.pipe';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import { lastOpened } from '../last-opened';
import { RecordDays } from '../record-days';
import { Consumption } from './consumption';

/** What customers' tickets paid for. Its address may name one customer. */
@Component({
  selector: 'app-ticket-cash-log',
  imports: [
    DatetimeComponent,
    FilterBoxComponent,
    IconComponent,
    InfoRowComponent,
    MobilePipe,
    NavHeaderComponent,
    PagedListComponent,
    PopupCustomComponent,
    TimeFormatPipe,
    YuanPipe,
  ],
  templateUrl: './ticket-cash-log.page.html',
  styles: `
    .older {
      text-align: center;
    }
  `,
})
export class TicketCashLogPage implements OnInit {
  private readonly client = inject(TicketService);

  /**
   * Text, since it comes from the address; load() turns it into a number.
   */
  readonly userId = input<string>();
  readonly serviceSubjectId = input<string>();
  /** The same, and nothing can be filtered. */
  readonly ssId = input<string>();
  /**
   * Becomes the first search text. As load() drops the customer whenever there is such a text, a
   * userId beside it has no effect until the search is emptied.
   */
  readonly mobile = input<string>();

  protected readonly filters: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    customOptions: [
      {
        code: 'product',
        name: '选择品类',
        list: [2, 3, 4, 5].map(code => ({ code, name: ticketProductName(code) })),
      },
    ],
  };
  /**
   * Starts from the address and can be overwritten by a search. A new mobile in the address would
   * replace the search again.
   */
  private readonly keywords = linkedSignal(() => this.mobile() ?? '');
  /** None until some are chosen: then the address decides. */
  private readonly subjects = signal<Id[] | undefined>(undefined);
  /**
   * Zero stands for no product chosen; the filter box offers 2 to 5.
   */
  private readonly product = signal(0);
  protected readonly days = new RecordDays();

  /**
   * Called for each page of the list, on either side of the boundary.
   */
  protected readonly orders = new Consumption(query => this.client.getCashLogList(query));
  protected readonly opened = signal<TicketConsumption | undefined>(undefined);
  protected readonly shown = lastOpened(this.opened);
  protected readonly productName = ticketProductName;

  /**
   * The inputs have no values yet in the constructor, so the first load has to wait until here.
   */
  ngOnInit() {
    this.load();
  }

  protected search(text: string) {
    this.keywords.set(text);
    this.load();
  }

  protected filter(marks: FilterResult) {
    const subjects = codesOf(marks, 'Subject');
    // With 7 in the address, filtering by product alone leaves this undefined and 7 still counts.
    // After 9 has been chosen and taken away again, an empty list is kept, and 7 does not come
    // back.
    if (subjects.length || this.subjects()) this.subjects.set(subjects);
    this.product.set(Number(codesOf(marks, 'product')[0] ?? 0));
    this.load();
  }

  protected sumOf({ amount, giftAmount, channelAmount, giftChannelAmount }: TicketConsumption) {
    // Own and channel money, each with its gifted part: 500, 100, 200 and 50 make 850.
    return amount + giftAmount + channelAmount + giftChannelAmount;
  }

  protected load() {
    // Either name in the address will do. A missing or empty one is dropped, so without both the
    // list is empty.
    const passed = [this.ssId(), this.serviceSubjectId()].flatMap(id => (id ? [Number(id)] : []));
    this.orders.load({
      ...this.days.toQuery(),
      keywords: this.keywords(),
      serviceSubjectId: this.subjects() ?? passed,
      // A search is for any customer.
      userId: this.keywords() ? 0 : Number(this.userId() ?? 0),
      product: this.product(),
    });
  }
}
