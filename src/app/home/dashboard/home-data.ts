import { computed, inject, Injectable, linkedSignal } from '@angular/core';
import { HomeApiService } from '@api/home-api.service';
import type { HomeIncome, HomeNotifications, SiblingServiceLink } from '@api/home.records';
import { InspectionService } from '@api/inspection.service';
import categories from '@assets/data/category.json';
import shortcuts from '@assets/data/customMenu.json';
import groups from '@assets/data/mainEntery.json';
import { idle } from '@core/idle';
import { PermissionService } from '@core/permission.service';
import type { Reply } from '@core/request.service';
import { StorageService } from '@core/storage.service';
import { UserInfoService } from '@core/user-info.service';
import type { MenuEntry } from '@ui/menu/menu-entry';
import { MenuService } from '@ui/menu/menu.service';
import dayjs from 'dayjs';
import { firstValueFrom } from 'rxjs';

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
  /** The group's sibling service, outside the app. */
  jumpUrl?: string;
}

export interface HomeMessage {
  key: keyof HomeNotifications;
  permission: string;
  tag: string;
  content: string;
  count: number;
}

interface IncomeCache {
  data: HomeIncome;
  /** When it was received. */
  time?: number;
}

/** What the platform has told of one operator's business. */
interface Known {
  income?: IncomeCache;
  /** Absent until the platform says whether it is offered. */
  sibling?: SiblingServiceLink;
  complaints?: number;
  inspections?: number;
  notifications: HomeNotifications;
}

const CACHE_KEY = 'homeIncomeCache_';
/** The last notifications stand on home until the new ones come: else those would push the shortcuts from under a thumb. */
const NOTIFICATIONS_KEY = 'homeNotifications_';
const MORE = '更多';
const FIRST_PAGE = 10;

/** What the home tab shows of the operator's business: the last income at once, and what waits when it has been asked for. */
@Injectable()
export class HomeData {
  private readonly api = inject(HomeApiService);
  private readonly inspections = inject(InspectionService);
  private readonly storage = inject(StorageService);
  private readonly userInfo = inject(UserInfoService);
  private readonly permissions = inject(PermissionService);
  private readonly menu = inject(MenuService);

  private readonly operator = computed(() => this.userInfo.getUserInfo()?.id);
  private readonly known = linkedSignal<number | undefined, Known>({
    source: this.operator,
    computation: operator => ({
      income: whole(this.storage.readJson(CACHE_KEY + operator)),
      notifications: this.storage.readJson(NOTIFICATIONS_KEY + operator) ?? {},
    }),
  });
  private readonly income = computed(() => this.known().income);
  readonly notifications = computed(() => this.known().notifications);

  /** Income in yuan by its tag. */
  readonly figures = computed<Record<string, number>>(() =>
    Object.fromEntries(this.income()?.data.tags.map(({ tag, value }) => [tag, value / 100]) ?? []),
  );
  readonly deviceCounts = computed<Record<string, number>>(() => this.income()?.data.deviceCount ?? {});
  readonly updatedAt = computed(() => {
    const time = this.income()?.time;
    return time ? dayjs(time).format('YYYY.MM.DD HH:mm:ss') : '';
  });

  /** The kind with the most devices comes first. */
  readonly categories = computed(() => {
    const countOf = ({ code }: HomeCategory) => this.deviceCounts()[code] ?? 0;
    const boxes = this.income()?.data.hasDevice?.['washing_box'] ?? 0;
    return this.menu
      .permitted<HomeCategory>(categories)
      .filter(({ code }) => code !== 'washing_box' || boxes > 0)
      .sort((a, b) => countOf(b) - countOf(a) || a.id - b.id);
  });

  readonly groups = computed(() => this.menu.permitted<MenuEntry>(groups));

  readonly shortcuts = computed(() => {
    const { sibling } = this.known();
    const offered = this.menu
      .permitted<Shortcut>(shortcuts)
      .filter(({ code }) => code !== 'halviFu' || !sibling || sibling.showHalviFul)
      .map(entry => ({ ...entry, ...this.extrasOf(entry.code) }));
    const others = offered.filter(({ name }) => name !== MORE);
    const more = offered.filter(({ name }) => name === MORE);
    return others.toSpliced(FIRST_PAGE - 1, 0, ...more);
  });

  readonly messages = computed(() => {
    const { wpLiquid, waterFilter, simcard } = this.notifications();
    const all: Record<keyof HomeNotifications, HomeMessage | undefined> = {
      wpLiquid: wpLiquid && {
        key: 'wpLiquid',
        permission: 'washingPartnerDeviceInfo',
        tag: '待换液',
        content: `您名下有${wpLiquid.count}台投放器设备需要换液。`,
        count: wpLiquid.count,
      },
      waterFilter: waterFilter && {
        key: 'waterFilter',
        permission: 'waterDeviceInfo|waterFilterInfo',
        tag: '待换芯',
        content: `您名下有${waterFilter.count}台设备的滤芯需要更换。`,
        count: waterFilter.count,
      },
      simcard: simcard && { ...simcard, key: 'simcard', permission: 'simcard', tag: '待缴费' },
    };
    // The platform decides the order.
    return Object.keys(this.notifications())
      .map(key => all[key as keyof HomeNotifications])
      .filter(message => !!message)
      .filter(({ count, permission }) => count > 0 && this.permissions.checkPermission(permission));
  });

  /** Launchers short of liquid. */
  readonly lacking = computed(() => this.notifications().wpLiquid?.total ?? 0);

  /** Asks what waits for the operator. Sent at once, these requests would hold up the last income. */
  load() {
    void idle().then(() => {
      void this.loadComplaints();
      void this.ask(this.inspections.getInspectionCount(), data => ({ inspections: data }));
      void this.ask(this.api.getOsselUrl(), data => ({ sibling: data ?? { showHalviFul: false } }));
      void this.ask(this.api.getHomeNotification(), data => {
        const notifications = data ?? {};
        this.storage.setItem(NOTIFICATIONS_KEY + this.operator(), JSON.stringify(notifications));
        return { notifications };
      });
    });
  }

  loadComplaints() {
    return this.ask(this.api.getComplainNoDealAmount(), data => ({ complaints: data?.countSubmitted }));
  }

  /** Asks for the newest income; false when it did not come. */
  loadIncome() {
    return this.ask(this.api.checkYesterdayIncome(), data => {
      const income = whole({ data, time: Date.now() });
      if (!income) return undefined;
      this.storage.setItem(CACHE_KEY + this.operator(), JSON.stringify(income));
      return { income };
    });
  }

  /** Takes over what came with `code` 0, unless another operator is in by then. */
  private async ask<Data>(question: Reply<Data>, read: (data?: Data) => Partial<Known> | undefined) {
    const operator = this.operator();
    const reply = await firstValueFrom(question).catch(() => undefined);
    if (operator !== this.operator()) return true;
    const news = reply?.code === 0 && read(reply.data);
    if (news) this.known.update(known => ({ ...known, ...news }));
    return !!news;
  }

  /** What stands in the corners of a shortcut, and where the sibling service is. */
  private extrasOf(code: string): Partial<Shortcut> {
    const { sibling, complaints, inspections, notifications } = this.known();
    if (code === 'halviFu') return sibling ? { jumpUrl: sibling.url, desc: 'Halvi家电' } : {};
    const counts: Record<string, number | undefined> = {
      complain: complaints,
      inspection: inspections,
      tariffCard: notifications.simcard?.count,
    };
    const count = counts[code];
    return { count: count && count > 999 ? '999+' : count };
  }
}

/** The income, if its list is there: without it home could not be drawn. */
function whole(income?: Partial<IncomeCache>) {
  return Array.isArray(income?.data?.tags) ? (income as IncomeCache) : undefined;
}
