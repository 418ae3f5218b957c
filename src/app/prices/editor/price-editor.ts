import { computed, effect, inject, linkedSignal, Signal } from '@angular/core';
import type { BatchResult } from '@api/device-kind.records';
import { PriceType } from '@api/price.constants';
import type {
  PriceGroup,
  PriceInputs,
  PriceItems,
  PriceKind,
  PriceStore,
  PriceTypeQuery,
  SavePricesRequest,
} from '@api/price.records';
import { PriceSettingService } from '@api/price-setting.service';
import type { Id } from '@api/values';
import { PermissionService } from '@core/permission.service';
import { UserInfoService } from '@core/user-info.service';
import { command, type Question } from '@ui/flow/command';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { PriceInfoService } from '@ui/holders/price-info.service';
import type { SubjectPage } from '../groups/price-groups';

/** What the address of every editor says; the two answers are "true" or "false". */
export interface EditorPage extends SubjectPage {
  readonly isDefault: Signal<string>;
  readonly isEdit: Signal<string>;
}

type Request<Kind extends PriceKind> = SavePricesRequest<PriceInputs[Kind]>;

/** What the operator has to correct first, or what this kind saves; nothing when there is nothing to do. */
export type ToSave<Kind extends PriceKind> =
  string | (Partial<Request<Kind>> & Pick<Request<Kind>, 'priceInfo'>) | undefined;

interface PriceEditorPlan<Kind extends PriceKind> {
  kind: () => Kind | undefined;
  typeId?: () => Id | undefined;
  /** What a new default group is called. */
  newDefault?: string;
  save: () => ToSave<Kind>;
  ask?: () => Question | undefined;
  /** What is said after saving and after deleting. */
  saved: (result?: BatchResult) => string;
  deleted?: (result?: BatchResult) => string;
  /** The stores that a deletion names, when not all. */
  leaving?: () => Id[];
}

/** One price group in the making: its name, its stores, and the way to the platform. The prices are the page's own. */
export class PriceEditor<Kind extends PriceKind> {
  private readonly client = inject(PriceSettingService);
  private readonly permissions = inject(PermissionService);
  private readonly operator = inject(UserInfoService);
  private readonly leave = leavePage();
  private readonly inHand = inject(PriceInfoService).getPriceInfo<PriceGroup<PriceItems[Kind]>>();

  // Both stand in the address as texts. Without them the page shows the default price that is stored.
  readonly isSpecial = computed(() => this.page.isDefault() === 'false');
  readonly isNew = computed(() => this.page.isEdit() === 'false');
  /** The group that is changed; a new one begins without whatever was in hand before. */
  readonly held = computed(() => (this.isNew() ? {} : this.inHand));
  /** Its prices; none while a new group is made. */
  readonly items = computed((): PriceItems[Kind][] => this.held().priceInfo ?? []);

  /** The name with which the page was opened. */
  readonly firstTag = computed(() => {
    if (this.isNew() && !this.isSpecial()) return this.plan.newDefault ?? '默认';
    return this.held().priceType === PriceType.default ? '默认' : this.held().tag || '特殊';
  });
  readonly tag = linkedSignal(() => this.firstTag());

  /** The stores that a special price can hold for. */
  readonly offered = latest((query: PriceTypeQuery & { kind: Kind }) => {
    const { kind, ...about } = query;
    return this.client.getStoreList(kind, about);
  });
  /** Those that can be ticked, once they have come, or those that a default price holds for. */
  readonly stores = computed((): PriceStore[] | undefined =>
    this.isSpecial() ? this.offered.value() : (this.held().storeInfo ?? []),
  );
  /** The ids of the ticked stores. */
  readonly chosen = linkedSignal((): Id[] => {
    const own = (this.held().storeInfo ?? []).map(({ id }) => String(id));
    return (this.offered.value() ?? []).map(({ id }) => id).filter(id => own.includes(String(id)));
  });

  constructor(
    readonly page: EditorPage,
    private readonly plan: PriceEditorPlan<Kind>,
  ) {
    effect(() => {
      const { kind, ...about } = this.about();
      if (this.isSpecial() && kind) void this.offered.load({ ...about, kind });
    });
  }

  wrongTag() {
    if (!this.tag()) return '请填写价格名称';
    return this.tag().length > 10 ? '价格名称不能超过10个字符' : '';
  }

  wrongStores() {
    return this.isSpecial() && !this.chosen().length ? '请选择一个营业点' : '';
  }

  readonly save = command<void, BatchResult>(() => {
    if (!this.permissions.checkPermission('priceSet')) return '暂无权限';
    const { kind, ...about } = this.about();
    const prices = this.plan.save();
    if (typeof prices === 'string') return prices;
    if (!kind || !prices) return undefined;
    const request: Request<Kind> = {
      ...about,
      storeIds: this.isSpecial() ? this.chosen() : [],
      tag: this.tag(),
      groupId: this.isSpecial() ? this.held().groupId : undefined,
      isNewVersion: 1,
      ...prices,
    };
    return {
      ask: this.plan.ask?.(),
      busy: '正在保存...',
      send: () =>
        this.isSpecial()
          ? this.client.setSpecialPriceReq(kind, request)
          : this.client.setDefaultPriceReq(kind, request),
      said: result => this.plan.saved(result),
      done: () => this.leave(),
    };
  });

  readonly remove = command<void, BatchResult>(() => {
    if (!this.permissions.checkPermission('priceSet')) return '暂无权限';
    const { kind, ...about } = this.about();
    const { groupId } = this.held();
    if (!kind || !groupId) return undefined;
    const storeIds = this.plan.leaving?.() ?? (this.stores() ?? []).map(({ id }) => id);
    const loginType = this.operator.getUserInfo()?.loginType ?? '';
    return {
      ask: {
        header: '谨慎操作',
        message: `删除后，管辖范围内设备将会按照“${this.page.serviceSubjectName()}”默认计费规则收费`,
        confirm: '确定',
      },
      busy: '正在删除...',
      send: () => this.client.deleteSpecialPrice(kind, { ...about, storeIds, loginType, groupId }),
      said: result => this.plan.deleted?.(result) ?? '删除成功！',
      done: () => this.leave(),
    };
  });

  private about() {
    const serviceSubjectId = this.page.serviceSubjectId();
    return { kind: this.plan.kind(), serviceSubjectId, typeId: this.plan.typeId?.() };
  }
}
