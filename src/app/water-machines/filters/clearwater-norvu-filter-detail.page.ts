/*
 * Looks up one cartridge by its QR code, shows what is known about it, and leads on to its
 * replacement. An effect starts the request from the qrCode input, and a computed value lays
 * display texts over the raw record for the template. The head card with the replace button also
 * appears when the load has missed, so a cartridge can be replaced without its record. Replacing
 * reads the raw record again and hands it on as JSON text in the query.
 */
import { Component, computed, effect, inject, input } from '@angular/core';
import { filterCartridgeName } from '@api/water-filter.constants';
import type { FilterDetail } from '@api/water.records';
import { WaterService } from '@api/water.service';
import { CARTRIDGE_COLORS, daysLeft } from '@devices/water-devices/cartridges';
import { IonContent, NavController } from '@ionic/angular';
import { CheckPermissionDirective } from '@ui/directives/check-permission.directive';
import { LoadStateComponent } from '@ui/empty/load-state.component';
import { latest } from '@ui/flow/latest';
import { IconComponent } from '@ui/icons/icon.component';
import { NavHeaderComponent } from '@ui/nav-header/nav-header.component';
import { FilterStatus2NamePipe } from '@ui/pipes/water.pipes';
import { InfoRowComponent } from '@ui/rows/info-row.component';
import dayjs from 'dayjs';

/**
 * The keys are in capitals because the lookup turns the category into capitals first: 'ro' finds
 * the text of RO. A category without an entry gets an empty description, so a new kind added here
 * needs a key in capitals as well.
 */
const DESCRIPTIONS: Record<string, string> = {
  PP: '去除泥沙、铁锈、悬浮物等大颗 粒物质,即肉眼可见杂质。',
  UDF: '吸附异色、异味、少量重金属，去除余氯',
  CTO: '进一步吸附异色、异味、少量重金属，去除余氯，保护 RO',
  RO: '水分子以外的其它物质基本被去除，可去除重金属、细菌、病毒，包括钙镁离子（去除水垢）。',
  T33: '改善口感，使水甘甜可口',
};

/** One filter cartridge: how long it still lasts, what was done with it, and the way to replace it. */
@Component({
  selector: 'app-clearwater-norvu-filter-detail',
  imports: [
    CheckPermissionDirective,
    FilterStatus2NamePipe,
    IconComponent,
    InfoRowComponent,
    IonContent,
    LoadStateComponent,
    NavHeaderComponent,
  ],
  template: `
    <app-nav-header title="滤芯详情" />

    <ion-content>
      <main class="page">
        @if (filter() || detail.missed()) {
          <section class="card head">
            <app-icon class="icon" name="funnelOutline" />
            <div>
              @if (filter(); as filter) {
                <h2>{{ filter.categoryText }}</h2>
                <p>{{ filter.description }}</p>
                <b [style.color]="filter.color">{{ filter.status | filterStatus2Name }}</b>
              }
            </div>
            <button type="button" class="link" appCheckPermission="waterFilterActivate" (click)="replace()">
              更换<app-icon class="icon is-minor" name="chevronForward" />
            </button>
          </section>
        }

        @if (filter(); as filter) {
          <section class="card">
            <app-info-row label="滤芯ID" [value]="filter.filterId" />
            <app-info-row
              label="纯水制水量"
              [value]="filter.waterProductCapacity ? filter.waterProductCapacity + 'L' : '-'"
            />
            <app-info-row
              [label]="((filter.remainTime ?? 0) < 0 ? '过期' : '剩余') + '时间'"
              [value]="filter.days + '天'"
            />
            <app-info-row label="激活时间" [value]="filter.activated" />
            <app-info-row label="激活人" [value]="filter.activatedUserName" />
            <app-info-row label="预计到期时间" [value]="filter.expires" />
          </section>

          <section class="card">
            <header class="section-title"><h2>操作记录</h2></header>
            <table class="table">
              <tr>
                <th>滤芯ID</th>
                <th>变化内容</th>
                <th>变化时间</th>
                <th>操作人</th>
              </tr>
              @for (entry of filter.optLogs ?? []; track $index) {
                <tr>
                  <th>{{ filter.filterId }}</th>
                  <td>{{ entry.optType | filterStatus2Name }}</td>
                  <td>{{ timeOf(entry.optTime, 'YYYY-MM-DD HH:mm:ss') }}</td>
                  <td>{{ entry.operator || '-' }}</td>
                </tr>
              }
            </table>
          </section>
        } @else {
          <app-load-state [of]="detail" />
        }
      </main>
    </ion-content>
  `,
  styles: `
    .head {
      display: flex;
      align-items: center;
      gap: var(--s12);
      padding-block: var(--s16);
    }
    .head > .icon {
      inline-size: 3rem;
      block-size: 3rem;
      color: var(--accent);
    }
    .head > div {
      flex: 1;
    }
    .head h2 {
      font-size: var(--title);
    }
    .head p {
      color: var(--ink-2);
      font-size: var(--note);
    }
    td:nth-child(3) {
      max-inline-size: 7em;
    }
  `,
})
export class ClearwaterNorvuFilterDetailPage {
  private readonly client = inject(WaterService);
  private readonly nav = inject(NavController);

  /**
   * Stays '' until a code is given; the effect in the constructor skips that value, so no request
   * goes out without a code.
   */
  readonly qrCode = input('');
  /** The virtual id of its machine; empty when nobody knows it. */
  readonly deviceId = input('');
  /**
   * The number of the place in the machine, still as text; replace() turns it into a number.
   */
  readonly filterNo = input<string>();

  protected readonly detail = latest((qrCode: string) => this.client.getFilterDetail({ qrCode }));
  /**
   * Stays empty until the record is there, which is what makes the template show the load state
   * instead of the cards. The spread keeps the raw fields, such as optLogs and remainTime, beside
   * the derived ones. Each lookup has its own fallback: a category without a known name is shown
   * as it came, and a status without a colour gets the accent colour.
   */
  protected readonly filter = computed(() => {
    const filter = this.detail.value();
    return (
      filter && {
        ...filter,
        categoryText: filterCartridgeName(filter.category) || filter.category,
        description: DESCRIPTIONS[filter.category?.toUpperCase()] ?? '',
        color: CARTRIDGE_COLORS[filter.status] ?? 'var(--accent)',
        days: daysLeft(filter),
        activated: this.timeOf(filter.activatedTime, 'YYYY-MM-DD'),
        expires: this.timeOf(filter.expectTime, 'YYYY-MM-DD'),
      }
    );
  });

  constructor() {
    // Inputs are not bound yet while the constructor runs, so the code has to be read inside an
    // effect. The effect also runs again when the code changes on a page that stays open.
    effect(() => {
      if (this.qrCode()) void this.detail.load(this.qrCode());
    });
  }

  /**
   * A missing time has to be caught before dayjs sees it, because dayjs(undefined) means the
   * present moment and would show a believable but false date. Zero counts as missing too, so it
   * gives an empty text and not a day in 1970.
   */
  protected timeOf(time: number | string | null | undefined, format: string) {
    return time ? dayjs(time).format(format) : '';
  }

  /**
   * Works without a loaded record: the fields taken from {} are undefined, and JSON.stringify
   * leaves them out. It starts from the raw record, not from filter(), so colours and formatted
   * dates don't travel along.
   */
  protected replace() {
    const filter: Partial<FilterDetail> = this.detail.value() ?? {};
    const { category, status, qrCode, filterId, remainTime } = filter;
    // '3' becomes 3, while a missing or empty number becomes 1. The text '0' is not empty, so it
    // stays 0.
    const filterNo = Number(this.filterNo() || 1);
    const filterName = filterCartridgeName(category);
    const position = { category, status, qrCode, filterId, filterNo, filterName, remainTime };
    const queryParams = { deviceId: this.deviceId(), filterInfo: JSON.stringify(position) };
    // With replaceUrl the activation page takes over this page's entry in the browser history.
    this.nav.navigateForward('/clearwater-home/norvu-filter/active', { queryParams, replaceUrl: true });
  }
}
