import { computed, DestroyRef, inject, Signal, signal } from '@angular/core';
import { PriceType } from '@api/price.constants';
import type { PriceGroup, PriceGroupsQuery, PriceItems, PriceKind } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import { EventsBusService } from '@core/events-bus.service';
import { NavController } from '@ionic/angular';
import { latest } from '@ui/flow/latest';
import { PriceInfoService } from '@ui/holders/price-info.service';
import { StoreInfoService } from '@ui/holders/store-info.service';

/** What the address of every price page says. */
export interface SubjectPage {
  readonly serviceSubjectId: Signal<string>;
  readonly serviceSubjectName: Signal<string>;
}

export interface StoreChoice {
  id: Id;
  name: string;
}

interface PriceGroupsPlan<Kind extends PriceKind> {
  /** Nothing is asked while it is unknown. */
  kind: () => Kind | undefined;
  typeId?: () => Id | undefined;
  /** The page that changes a group. */
  editor: string;
}

type Params = Record<string, unknown>;

/**
 * The price groups of a service subject, and the ways that lead on from them. The page calls `enter` each time it comes
 * up: prices may have been saved meanwhile.
 */
export class PriceGroups<Kind extends PriceKind> {
  private readonly client = inject(PriceSettingService);
  private readonly storeInfo = inject(StoreInfoService);
  private readonly inHand = inject(PriceInfoService);
  private readonly nav = inject(NavController);

  readonly answer = latest((query: PriceGroupsQuery & { kind: Kind }) => {
    const { kind, ...about } = query;
    return this.client.getPriceGroupList(kind, about);
  });
  /** As they came, in their order. One that came in part has no prices: it can be seen, but not changed. */
  readonly all = computed(() =>
    (this.answer.value() ?? []).map((group): PriceGroup<PriceItems[Kind]> => ({
      ...group,
      priceType: Number(group.priceType),
      priceInfo: group.priceInfo ?? [],
    })),
  );
  readonly own = computed(() => this.all().filter(({ priceType }) => priceType < PriceType.promotion));
  readonly promotions = computed(() =>
    this.all().filter(({ priceType }) => priceType === PriceType.promotion),
  );

  /** The stores that the list can be narrowed to. */
  readonly stores = signal<StoreChoice[]>([]);
  /** The one that it is narrowed to, or none. */
  readonly store = signal<StoreChoice[]>([]);
  readonly storeId = computed(() => this.store()[0]?.id ?? '');

  constructor(
    private readonly page: SubjectPage,
    private readonly plan: PriceGroupsPlan<Kind>,
  ) {
    // He may have come back from a promotion before it was ended.
    const stop = inject(EventsBusService).$on('activityListRefresh', () => void this.answer.reload());
    inject(DestroyRef).onDestroy(stop);
  }

  enter() {
    const stores = this.storeInfo.getStoreInfo<{ name: string; code: Id }>();
    this.stores.set(stores.map(({ name, code }) => ({ name, id: code })));
    this.load();
  }

  narrow(store: StoreChoice[]) {
    this.store.set(store);
    this.load();
  }

  /** Hands over the group as it came, whatever the page has made of it. */
  edit({ groupId, priceType }: PriceGroup<unknown>, more: Params = {}) {
    const group = this.all().find(one => one.groupId === groupId);
    if (!group) return;
    this.inHand.savePriceInfo(group);
    this.open({ isEdit: true, isDefault: priceType === PriceType.default, ...more });
  }

  /** Always a special group: the default one is there, or is set from the page before. */
  add(more: Params = {}) {
    this.inHand.clearPriceInfo();
    this.open({ isEdit: false, isDefault: false, ...more });
  }

  showPromotion({ activityInfo }: PriceGroup<unknown>) {
    const { id, category } = activityInfo ?? {};
    this.nav.navigateForward(['/marketing-home/free-time-promotion-detail', id, category]);
  }

  private open(params: Params) {
    const subject = {
      serviceSubjectId: this.page.serviceSubjectId(),
      serviceSubjectName: this.page.serviceSubjectName(),
    };
    this.nav.navigateForward(`/price-home/${this.plan.editor}`, { queryParams: { ...subject, ...params } });
  }

  private load() {
    const kind = this.plan.kind();
    const serviceSubjectId = this.page.serviceSubjectId();
    if (!kind || !serviceSubjectId) return;
    this.answer.load({ kind, serviceSubjectId, storeId: this.storeId(), typeId: this.plan.typeId?.() });
  }
}
