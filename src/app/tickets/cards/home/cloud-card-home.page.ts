/*
 * Lists the prepaid cards, filters and searches them by hand or by scanner, and recharges a single
 * card in a popup. The filter box, the search field and the scanner each store their part of the
 * query and then call load(), which puts the parts together. A recharge runs from prepare(), which
 * picks the card and raises the popup, to the recharge command, which checks the amount, sends it
 * and has the list loaded again.
 */
import { Component, inject, signal } from '@angular/core';
import type { CardListQuery, CloudCard } from '@api/cloud-card.records';
import { CloudCardService } from '@api/cloud-card.service';
import { toFen } from '@core/common-utils';
import { LogService } from '@core/log.service';
import { ScanService } from '@core/scan.service';
import { IonFooter, NavController } from '@ionic/angular';
import { NorvubuttonComponent } from '@ui/buttons/norvubutton.component';
import { AmountDirective } from '@ui/directives/amount.directive';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { DataBuriedPointDirective } from '@ui/directives/data-buried-point.directive';
import { FilterBoxComponent } from '@ui/filter-box/filter-box.component';
import { codesOf, type FilterBoxConfig, type FilterResult } from '@ui/filter-box/filter-box.records';
import { command } from '@ui/flow/command';
import { type Filters, PagedList } from '@ui/flow/paged-list';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { NorvunoticeComponent } from '@ui/notices/norvunotice.component';
import { PagedListComponent } from '@ui/paged-list/paged-list.component';
import { PopupCustomComponent } from '@ui/popups/popup-custom.component';
import { CardNoPipe, numberOf, scannedCard } from '../card-number';
import { wrongRecharge } from '../recharge-rules';
import { CloudCardItemComponent } from './cloud-card-item.component';

/**
 * The part of the query that this page decides. The list adds the page to it with each request.
 */
type Query = Filters<CardListQuery>;

/** The prepaid cards of the operator's service subjects; from here one of them, or many, are recharged. */
@Component({
  selector: 'app-cloud-card-home',
  imports: [
    AmountDirective,
    CardNoPipe,
    CheckPermissionDirective,
    CloudCardItemComponent,
    DataBuriedPointDirective,
    FilterBoxComponent,
    IonFooter,
    NavHeaderComponent,
    NorvubuttonComponent,
    NorvunoticeComponent,
    PagedListComponent,
    PopupCustomComponent,
  ],
  templateUrl: './cloud-card-home.page.html',
  styles: `
    .btn {
      margin-block: var(--s16) var(--s8);
    }
    .bar {
      gap: 0;
      padding-block-end: max(var(--s12), var(--ion-safe-area-bottom, 0px));
    }
  `,
})
export class CloudCardHomePage {
  private readonly client = inject(CloudCardService);
  private readonly scanner = inject(ScanService);
  private readonly log = inject(LogService);
  private readonly nav = inject(NavController);

  /**
   * The state codes are sent on as bindStatus, and they are the values that the card item compares
   * bindStatus with.
   */
  protected readonly filters: FilterBoxConfig = {
    showSubject: true,
    isSubjectMultiple: true,
    customOptions: [
      {
        code: 'state',
        name: '状态',
        list: [
          { code: 2, name: '已绑定' },
          { code: 1, name: '待绑定' },
        ],
      },
    ],
  };
  /**
   * A bindStatus of -1 means that no state is chosen; filter() goes back to the same value.
   */
  private readonly chosen = signal<Pick<Query, 'serviceSubjectId' | 'bindStatus'>>({
    serviceSubjectId: [],
    bindStatus: -1,
  });
  /** What is searched for, by hand or with the scanner. */
  protected readonly keyword = signal<string | undefined>(undefined);
  /** The scanner was opened since the operator came to this page. */
  private scanned = false;

  /**
   * The answer may hold no list at all; it is then treated as an empty one.
   */
  protected readonly cards = new PagedList(
    (query: Query, page) => this.client.getWaterCloud({ ...query, ...page }),
    cards => cards ?? [],
    { keyOf: ({ uid }) => uid },
  );

  /** The card that is being recharged, and the amount typed for it: it never stands ready for another. */
  protected readonly charged = signal<CloudCard | undefined>(undefined);
  /**
   * Kept apart from charged, so that closing the popup does not forget the card. prepare() needs
   * it to tell whether the same card is picked again.
   */
  protected readonly charging = signal(false);
  protected readonly amount = signal('');

  /**
   * A refused amount returns its message first, so the popup stays up and nothing is sent.
   * Otherwise the popup closes before sending. The amount must not be cleared at that point,
   * because send still reads it; that is left to changed.
   */
  protected readonly recharge = command((card: CloudCard) => {
    const wrong = wrongRecharge(this.amount());
    if (wrong) return wrong;
    this.charging.set(false);
    return {
      busy: '正在充值',
      // Only the first eight characters identify the card: "A1B2C3D4（云卡）" is sent as "A1B2C3D4".
      // The amount is typed in yuan and converted here.
      send: () => this.client.rechargeSingleCard({ uid: numberOf(card.uid), amount: toFen(this.amount()) }),
      changed: () => this.amount.set(''),
      said: () => '充值成功',
      reload: () => void this.load(),
    };
  });

  /**
   * Ionic calls this on every entry, also on the way back from a page opened from here, so the
   * list is fetched anew. The query is built before scanned is reset, so a keyword left by a scan
   * goes out once more with searchType 2.
   */
  ionViewWillEnter() {
    void this.load();
    this.scanned = false;
  }

  protected filter(marks: FilterResult) {
    // With "已绑定" chosen the first code is 2; with nothing chosen it becomes -1.
    const bindStatus = Number(codesOf(marks, 'state')[0] ?? -1);
    this.chosen.set({ serviceSubjectId: codesOf(marks, 'Subject'), bindStatus });
    this.load();
  }

  protected find(keyword: string) {
    this.keyword.set(keyword);
    this.load();
  }

  /**
   * Marks the search as a scan before the scanner opens, because find() loads at once and load()
   * reads that mark.
   */
  protected readonly scan = command(async (_, given) => {
    this.log.franchiseeEvent('点击按钮', { name: '云卡管理-搜索' });
    this.scanned = true;
    const card = scannedCard(await given(this.scanner.scanQRCode()));
    // The checks must tell undefined from null: undefined is a foreign code and gets a message,
    // null is a card address without a number and ends quietly. A plain falsy test would merge
    // them, and an empty number as well, which goes on to find().
    if (card === undefined) return '二维码错误,请扫描卡片背面二维码信息';
    if (card === null) return undefined;
    this.find(card);
    this.log.franchiseeEvent('云卡管理', { name: '云卡管理-扫码' });
    return undefined;
  });

  /**
   * Compares by uid, since a reload may bring a new object for the same card. An amount still
   * standing from an earlier try is kept for that card and dropped for another.
   */
  protected prepare(card: CloudCard) {
    if (card.uid !== this.charged()?.uid) this.amount.set('');
    this.charged.set(card);
    this.charging.set(true);
  }

  /**
   * Drops the amount too, unlike the recharge command, which only takes the popup down.
   */
  protected cancel() {
    this.charging.set(false);
    this.amount.set('');
  }

  protected open(page: string) {
    this.nav.navigateForward(`/could-card-home/${page}`);
  }

  /**
   * Every list request of this page passes through here. searchType is 2 once the scanner was
   * opened and 1 otherwise, and the keyword stays undefined until the first search.
   */
  protected load() {
    return this.cards.load({ ...this.chosen(), keyword: this.keyword(), searchType: this.scanned ? 2 : 1 });
  }
}
