import { computed, DestroyRef, effect, inject, linkedSignal, Signal } from '@angular/core';
import type { BatchResult } from '@api/device-kind.records';
import { groupsTypeId, PriceType } from '@api/price.constants';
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
import type { Reply, RequestOptions } from '@core/request.service';
import { ToastService } from '@core/toast.service';
import { UserInfoService } from '@core/user-info.service';
import { LatePrices } from '@devices/bind/late-prices';
import { command, type Question } from '@ui/flow/command';
import { draft } from '@ui/flow/draft';
import { latest } from '@ui/flow/latest';
import { leavePage } from '@ui/flow/leave-page';
import { watchPresence } from '@ui/flow/presence';
import { PriceInfoService } from '@ui/holders/price-info.service';
import { finalize, map, type Observable, of, switchMap } from 'rxjs';
import type { SubjectPage } from '../groups/price-groups';
import { isAsAsked, isMeant, withNewest } from './as-asked';

/** What the address of every editor says; the two answers are "true" or "false". */
export interface EditorPage extends SubjectPage {
  readonly isDefault: Signal<string>;
  readonly isEdit: Signal<string>;
}

type EditMode = 'defaultAdd' | 'defaultEdit' | 'specialAdd' | 'specialEdit';

type Request<Kind extends PriceKind> = SavePricesRequest<PriceInputs[Kind]>;
type Groups = PriceGroup<unknown>[];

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
  deleted?: (result?: BatchResult) => string | undefined;
  /** The stores that a deletion names, when not all. */
  leaving?: () => Id[];
}

/** One price group in the making: its name, its stores, and the way to the platform. The prices are the page's own. */
export class PriceEditor<Kind extends PriceKind> {
  private readonly client = inject(PriceSettingService);
  private readonly permissions = inject(PermissionService);
  private readonly operator = inject(UserInfoService);
  private readonly late = inject(LatePrices);
  private readonly toast = inject(ToastService);
  private readonly screen = inject(DestroyRef);
  private readonly leave = leavePage();
  private readonly presence = watchPresence();
  /** A copy: what is not saved must not show in the list below. */
  private readonly inHand = structuredClone(
    inject(PriceInfoService).getPriceInfo<PriceGroup<PriceItems[Kind]>>(),
  );

  readonly mode = computed((): EditMode => {
    const answers = `${this.page.isDefault()} ${this.page.isEdit()}`;
    if (answers === 'true false') return 'defaultAdd';
    if (answers === 'false true') return 'specialEdit';
    return answers === 'false false' ? 'specialAdd' : 'defaultEdit';
  });
  readonly isSpecial = computed(() => this.mode().startsWith('special'));
  private readonly isNew = computed(() => this.mode().endsWith('Add'));
  /** The group that is changed; a new one begins without whatever was in hand before. */
  readonly held = computed(() =>
    this.isNew() || !this.inHand.priceInfo?.length
      ? undefined
      : (this.inHand as PriceGroup<PriceItems[Kind]>),
  );
  /** The page was opened again by its address, and nobody knows what it was to change. */
  readonly isLost = computed(() => !this.isNew() && !this.held());

  readonly tag = linkedSignal(() => this.firstTag());
  /** The name with which the page was opened. */
  readonly firstTag = computed(() => {
    if (this.mode() === 'defaultAdd') return this.plan.newDefault ?? '默认';
    if (Number(this.held()?.priceType) === PriceType.default) return '默认';
    return this.held()?.tag || '特殊';
  });

  readonly offered = latest((query: PriceTypeQuery & { kind: Kind }) => {
    const { kind, ...about } = query;
    return this.client.getStoreList(kind, about);
  });
  readonly stores = computed((): PriceStore[] => {
    const own = this.held()?.storeInfo ?? [];
    return (this.isSpecial() && this.offered.value()) || own;
  });
  /** The ids of the ticked stores. They come with the list: before it, nobody knows which stores are still there. */
  readonly chosen = draft((): Id[] => {
    const own = (this.held()?.storeInfo ?? []).map(({ id }) => String(id));
    return (this.offered.value() ?? []).map(({ id }) => id).filter(id => own.includes(String(id)));
  });

  /** A change of this group is on its way to the platform. */
  private isSending = false;
  /** The last try to save, and the groups that stood there before the first one of a new group. */
  private tried?: { request: Request<Kind>; before: string[] };

  constructor(
    readonly page: EditorPage,
    private readonly plan: PriceEditorPlan<Kind>,
  ) {
    effect(() => {
      const about = this.about();
      if (this.isSpecial() && about.serviceSubjectId && about.kind)
        this.offered.load({ ...about, kind: about.kind });
    });
    this.screen.onDestroy(() => this.isSending && this.late.leave());
  }

  wrongTag() {
    if (!this.tag()) return '请填写价格名称';
    return this.tag().length > 10 ? '价格名称不能超过10个字符' : '';
  }

  wrongStores() {
    return this.isSpecial() && !this.chosen().length ? '请选择一个营业点' : '';
  }

  readonly save = command<void, BatchResult>(async (_, given) => {
    if (!this.permissions.checkPermission('priceSet')) return '暂无权限';
    const { kind, ...about } = this.about();
    const prices = this.plan.save();
    if (typeof prices === 'string') return prices;
    if (!kind || !prices) return undefined;
    const isSpecial = this.isSpecial();
    const request: Request<Kind> = {
      ...about,
      storeIds: isSpecial ? this.chosen() : [],
      tag: this.tag(),
      groupId: this.mode() === 'specialEdit' ? this.held()?.groupId : undefined,
      isNewVersion: 1,
      ...prices,
    };
    const question = this.plan.ask?.();
    if (question) await given(question);
    return {
      busy: '正在保存...',
      send: () =>
        this.sending(
          this.upToDate(kind, request).pipe(
            switchMap(request => {
              if (!request) return of({ code: -1 });
              const saved = isSpecial
                ? this.client.setSpecialPriceReq(kind, request)
                : this.client.setDefaultPriceReq(kind, request);
              return saved;
            }),
          ),
        ),
      said: result => this.plan.saved(result),
      done: () => this.leave(),
    };
  });

  readonly remove = command(() => {
    if (!this.permissions.checkPermission('priceSet')) return '暂无权限';
    const { kind, ...about } = this.about();
    const groupId = this.held()?.groupId;
    if (!kind || !groupId) return undefined;
    const storeIds = this.plan.leaving?.() ?? this.stores().map(({ id }) => id);
    const loginType = this.operator.getUserInfo()?.loginType ?? '';
    const isThere = (groups?: PriceGroup<unknown>[]) => !!groups?.some(group => group.groupId === groupId);
    return {
      ask: {
        header: '谨慎操作',
        message: `删除后，管辖范围内设备将会按照“${this.page.serviceSubjectName()}”默认计费规则收费`,
        confirm: '确定',
      },
      busy: '正在删除...',
      send: () =>
        this.sending(this.client.deleteSpecialPrice(kind, { ...about, storeIds, loginType, groupId })),
      said: result => this.plan.deleted?.(result) ?? '删除成功！',
      done: () => this.leave(),
    };
  });

  /** The prices to send, as things stand by now; none when he first has to see what a colleague has done. */
  private upToDate(kind: Kind, request: Request<Kind>): Observable<Request<Kind> | undefined> {
    return this.groups(kind).pipe(
      map(({ code, data }) => {
        if (code !== 0) return undefined;
        const held = this.held();
        // Where nothing is priced yet, there may be no list at all.
        const groups = data ?? [];
        const newest = held ? this.changed(kind, request, held, groups) : this.added(kind, request, groups);
        if (typeof newest !== 'string') return newest;
        void this.toast.showToast(newest);
        return undefined;
      }),
    );
  }

  /** With what a colleague has changed since the page was opened. */
  private changed(kind: Kind, request: Request<Kind>, held: PriceGroup<unknown>, groups: Groups) {
    const now = groups.find(group => (this.isSpecial() ? group.groupId === held.groupId : isDefault(group)));
    const newest = now && withNewest(kind, request, held, now);
    // After an earlier try nobody can tell his own change from a colleague's.
    const isKnown = !this.tried || JSON.stringify(newest) === JSON.stringify(request);
    if (!newest || !isKnown) return '价格已有变动，本次未保存，请返回查看';
    this.tried = { request: newest, before: [] };
    return newest;
  }

  private added(kind: Kind, request: Request<Kind>, groups: Groups) {
    const own = this.ownOf(kind, groups);
    const isSpecial = this.isSpecial();
    // A colleague has set it meanwhile: it would be gone.
    if (!isSpecial && groups.some(group => isDefault(group) && group !== own))
      return '默认价格已存在，请返回查看';
    // A second one of the same name would only take the stores from the first.
    const there = isSpecial ? (groups.find(group => isMeant(group, request)) ?? own) : undefined;
    const asked = { ...request, groupId: there?.groupId };
    this.tried = { request: asked, before: this.tried?.before ?? groups.map(({ groupId }) => groupId) };
    return asked;
  }

  /**
   * The pages below ask again whenever they come up; when he has left before the answer, they have done so too early. They
   * hear of its end even when he has gone on as another account: until then no price can be opened.
   */
  private sending(reply: Reply<BatchResult>): Reply<BatchResult> {
    const isHere = this.presence();
    this.isSending = true;
    return reply.pipe(
      finalize(() => {
        this.isSending = false;
        if (isHere()) return;
        // The page that he leaves stands a moment longer, and the one below may have asked by then.
        if (!this.screen.destroyed) this.late.leave();
        this.late.note();
      }),
    );
  }

  private about() {
    const serviceSubjectId = this.page.serviceSubjectId();
    return { kind: this.plan.kind(), serviceSubjectId, typeId: this.plan.typeId?.() };
  }

  /** What an earlier try has made after all, though its answer got lost. */
  private ownOf(kind: Kind, groups: Groups) {
    const { request, before = [] } = this.tried ?? {};
    const isIt = (group: PriceGroup<unknown>) =>
      !!request && (this.isSpecial() ? isMeant(group, request) : isAsAsked(kind, group, request, false));
    return groups.find(group => !before.includes(group.groupId) && isIt(group));
  }

  private groups(kind: Kind) {
    const { serviceSubjectId, typeId = groupsTypeId(kind) } = this.about();
    return this.client.getPriceGroupList(kind, { serviceSubjectId, typeId, storeId: '' });
  }
}

const isDefault = ({ priceType }: PriceGroup<unknown>) => Number(priceType) === PriceType.default;
