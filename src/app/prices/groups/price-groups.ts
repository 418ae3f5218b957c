import { computed, inject, Signal, signal } from '@angular/core';
import { PriceType } from '@api/price.constants';
import type { PriceGroup, PriceGroupsQuery, PriceItems, PriceKind } from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import { NavController } from '@ionic/angular';
import { command } from '@ui/flow/command';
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

/** The price groups of a service subject, and the ways that lead on from them. The page calls `load` whenever it comes up. */
export class PriceGroups<Kind extends PriceKind> {
  private readonly client = inject(PriceSettingService);
  private readonly inHand = inject(PriceInfoService);
  private readonly nav = inject(NavController);

  readonly answer = latest((query: PriceGroupsQuery & { kind: Kind }) => {
    const { kind, ...about } = query;
    return this.client.getPriceGroupList(about, kind);
  });
  readonly all = computed((): PriceGroup<PriceItems[Kind]>[] => this.answer.value() ?? []);
  readonly own = computed(() => this.all().filter(({ priceType }) => priceType < PriceType.promotion));
  readonly promotions = computed(() =>
    this.all().filter(({ priceType }) => priceType === PriceType.promotion),
  );

  /** The stores that the list can be narrowed to. Their chooser leaves its mark in them. */
  readonly stores = inject(StoreInfoService)
    .getStoreInfo()
    .map(({ name, code }): StoreChoice => ({ name, id: code }));
  /** The one that it is narrowed to, or none. */
  readonly store = signal<StoreChoice[]>([]);
  readonly storeId = computed(() => this.store()[0]?.id ?? '');

  constructor(
    readonly page: SubjectPage,
    private readonly plan: PriceGroupsPlan<Kind>,
  ) {}

  load() {
    const kind = this.plan.kind();
    const serviceSubjectId = this.page.serviceSubjectId();
    if (kind)
      void this.answer.load({
        kind,
        serviceSubjectId,
        storeId: this.storeId(),
        typeId: this.plan.typeId?.(),
      });
  }

  narrow(store: StoreChoice[]) {
    this.store.set(store);
    this.load();
  }

  edit(tapped: PriceGroup<PriceItems[Kind]>, more: Params = {}) {
    void this.openEditor({ tapped, more });
  }

  private readonly openEditor = command(
    async ({ tapped, more }: { tapped: PriceGroup<PriceItems[Kind]>; more: Params }, given) => {
      const isDefault = tapped.priceType === PriceType.default;
      // There is one default price, and each time it is set it is another group.
      const group = (await given(this.answer.current())).find(({ priceType, groupId }) =>
        isDefault ? priceType === PriceType.default : groupId === tapped.groupId,
      );
      if (!group) return undefined;
      this.inHand.savePriceInfo(group);
      this.open({ isEdit: true, isDefault, displayConfig: group.displayConfig, ...more });
      return undefined;
    },
  );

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
}
