import { computed, inject, Injectable, signal } from '@angular/core';
import { HomeApiService } from '@api/home-api.service';
import type { HomeIncome, HomeNotifications, SiblingServiceLink } from '@api/home.records';
import { InspectionService } from '@api/inspection.service';
import categories from '@assets/data/category.json';
import shortcuts from '@assets/data/customMenu.json';
import groups from '@assets/data/mainEntery.json';
import { PermissionService } from '@core/permission.service';
import type { Reply, RequestOptions } from '@core/request.service';
import { StorageService } from '@core/storage.service';
import { UserInfoService } from '@core/user-info.service';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { MenuService } from '@ui/menu/menu.service';
import dayjs from 'dayjs';
import { firstValueFrom, type Subscription } from 'rxjs';

/** A kind of device among the tiles. */
export interface HomeCategory extends MenuEntry {
  code: string;
  isNew: boolean;
  /** Decides between kinds with as many devices. */
  id: number;
}

/** A cell of the shortcut grid. */
export interface Shortcut extends MenuEntry {
  code: string;
  count?: number | string;
  desc?: string;
  /** Leads out of the app, to the group's sibling service. */
  jumpUrl?: string;
}

export interface HomeMessage {
  key: keyof HomeNotifications;
  tag: string;
  content: string;
  count: number;
}

interface IncomeCache {
  data: HomeIncome;
  /** When it was received. */
  time?: number;
}

const CACHE_KEY = 'homeIncomeCache_';
const MORE = '更多';
const FIRST_PAGE = 10;

/** What the home tab knows of the operator's business. It shows the last income at once, and asks for the rest. */
@Injectable()
export class HomeData {
  private readonly api = inject(HomeApiService);
  private readonly inspections = inject(InspectionService);
  private readonly storage = inject(StorageService);
  private readonly userInfo = inject(UserInfoService);
  private readonly permissions = inject(PermissionService);
  private readonly menu = inject(MenuService);

  private readonly income = signal<IncomeCache | undefined>(undefined);
  private readonly counts = signal<Record<string, number>>({});
  private readonly sibling = signal<SiblingServiceLink | undefined>(undefined);
  readonly notifications = signal<HomeNotifications>({});
  /** Whose data this is. */
  private operator?: number;
  /** What the newest load asked: a late answer to the one before would bring back old counts. */
  private readonly asked: Subscription[] = [];
  private incomeAsked = 0;

  /** Income in yuan by its tag. What the platform left out is not 0. */
  readonly figures = computed<Record<string, number>>(() => {
    const known = this.income()?.data.tags.filter(tag => Number.isFinite(parseFloat(`${tag?.value}`))) ?? [];
    return Object.fromEntries(known.map(({ tag, value }) => [tag, value / 100]));
  });
  readonly deviceCounts = computed<Record<string, number>>(() => this.income()?.data.deviceCount ?? {});
  readonly updatedAt = computed(() => {
    const time = Number(this.income()?.time);
    return time ? dayjs(time).format('YYYY.MM.DD HH:mm:ss') : '';
  });

  /** The kind with the most devices comes first. */
  readonly categories = computed(() => {
    const countOf = ({ code }: HomeCategory) => Number(this.deviceCounts()[code]) || 0;
    const hasBox = Number(this.income()?.data.hasDevice?.['washing_box']) > 0;
    return this.menu
      .permitted<HomeCategory>(categories)
      .filter(({ code }) => code !== 'washing_box' || hasBox)
      .sort((a, b) => countOf(b) - countOf(a) || a.id - b.id);
  });

  readonly groups = computed(() => this.menu.permitted<MenuEntry>(groups));

  readonly shortcuts = computed(() => {
    const offered = this.menu
      .permitted<Shortcut>(shortcuts)
      .filter(({ code }) => code !== 'halviFu' || !this.sibling() || this.sibling()?.showHalviFul)
      .map(entry => ({ ...entry, ...this.extrasOf(entry.code) }));
    const others = offered.filter(({ name }) => name !== MORE);
    const more = offered.filter(({ name }) => name === MORE);
    return others.toSpliced(FIRST_PAGE - 1, 0, ...more);
  });

  readonly messages = computed(() => {
    const { wpLiquid, waterFilter, simcard } = this.notifications();
    const may = (spec: string) => this.permissions.checkPermission(spec);
    const all: Record<string, HomeMessage | false | undefined> = {
      wpLiquid: wpLiquid &&
        may('washingPartnerDeviceInfo') && {
          key: 'wpLiquid',
          tag: '待换液',
          content: `您名下有${wpLiquid.count}台投放器设备需要换液。`,
          count: wpLiquid.count,
        },
      waterFilter: waterFilter &&
        may('waterDeviceInfo|waterFilterInfo') && {
          key: 'waterFilter',
          tag: '待换芯',
          content: `您名下有${waterFilter.count}台设备的滤芯需要更换。`,
          count: waterFilter.count,
        },
      simcard: simcard &&
        may('simcard') && {
          key: 'simcard',
          tag: '待缴费',
          content: simcard.content,
          count: simcard.count,
        },
    };
    // The platform decides the order.
    return Object.keys(this.notifications())
      .map(key => all[key])
      .filter(message => !!message && message.count > 0) as HomeMessage[];
  });

  /** Launchers short of liquid. */
  readonly lacking = computed(() => this.notifications().wpLiquid?.total ?? 0);

  /** Shows the operator's last known income, and asks what waits for him. */
  load() {
    this.forgetOthers();
    this.income.set(this.cached());
    setTimeout(() => this.askWhatWaits());
  }

  /** Asks once more what waits for him, on the side: he may come back from dealing with it. */
  recount() {
    this.askWhatWaits({ quiet: true });
  }

  private askWhatWaits(options?: RequestOptions) {
    for (const earlier of this.asked.splice(0)) earlier.unsubscribe();
    this.ask(this.api.getComplainNoDealAmount(options), data => this.count('complain', data?.countSubmitted));
    this.ask(this.inspections.getInspectionCount(options), data => this.count('inspection', data));
    this.ask(this.api.getOsselUrl(options), data => this.sibling.set(data ?? { showHalviFul: false }));
    this.ask(this.api.getHomeNotification(options), data => this.notifications.set(data ?? {}));
  }

  /** Asks for today's income. Gives the words for the operator when it did not come. */
  async loadIncome(): Promise<string | undefined> {
    const id = this.userInfo.getUserInfo()?.id;
    const mine = ++this.incomeAsked;
    const reply = await firstValueFrom(this.api.checkYesterdayIncome()).catch(() => undefined);
    if (mine !== this.incomeAsked || id !== this.userInfo.getUserInfo()?.id) return undefined;
    if (reply?.code !== 0 || !isIncome(reply.data))
      return (reply?.code && reply.message) || '数据更新失败，请稍后重试';
    const record = { data: reply.data, time: Date.now() };
    this.income.set(record);
    if (id) this.storage.setItem(CACHE_KEY + id, JSON.stringify(record));
    return undefined;
  }

  /** Passes on what came with `code` 0. The request layer keeps back what speaks of a former operator. */
  private ask<Data>(reply: Reply<Data>, show: (data?: Data) => void) {
    this.asked.push(
      reply.subscribe({
        next: ({ code, data }) => {
          if (code === 0) show(data);
        },
        error: () => undefined,
      }),
    );
  }

  private forgetOthers() {
    const operator = this.userInfo.getUserInfo()?.id;
    if (operator === this.operator) return;
    this.operator = operator;
    this.counts.set({});
    this.sibling.set(undefined);
    this.notifications.set({});
  }

  private count(code: string, count = 0) {
    this.counts.update(counts => ({ ...counts, [code]: count }));
  }

  private extrasOf(code: string): Partial<Shortcut> {
    if (code === 'halviFu') {
      const link = this.sibling();
      return link ? { jumpUrl: link.url, desc: 'Halvi家电' } : {};
    }
    const simCards = this.permissions.checkPermission('simcard') ? this.notifications().simcard?.count : 0;
    const count = code === 'tariffCard' ? simCards : this.counts()[code];
    return { count: Number(count) > 999 ? '999+' : count };
  }

  private cached() {
    const id = this.userInfo.getUserInfo()?.id;
    const record = id ? this.storage.readJson<IncomeCache>(CACHE_KEY + id) : undefined;
    return isIncome(record?.data) ? record : undefined;
  }
}

function isIncome(data?: HomeIncome): data is HomeIncome {
  return Array.isArray(data?.tags);
}
