import type { PriceGroup, PriceItems, PriceKind } from '../../src/app/api/price.records';
import type { Id } from '../../src/app/api/values';
import type { Account } from '../accounts/account';
import { refuse } from '../refuse';
import { removeRow, sameId } from '../rows';
import { type Business, Places, type ServiceSubject, type Store } from '../stores/places';
import { Washers } from '../washers/washers';
import type { World } from '../world';
import {
  appliancePrices,
  LAUNCHER_WASH_MODES,
  launcherPrices,
  SHOWER_BY_FLOW,
  SHOWER_BY_STEPS,
  steppedWater,
  usualWasherPrices,
  waterPrices,
} from './price-seeds';

/** Whose prices these are. Water, showers and launchers have no types: there the type is left out. */
export interface Priced<Kind extends PriceKind = PriceKind> {
  kind: Kind;
  serviceSubjectId: Id;
  typeId?: Id;
}

type Group = PriceGroup<PriceItems[PriceKind]>;

/** A group as it is kept: a default one holds the stores that no special one has taken. */
export interface KeptGroup extends Omit<Group, 'storeInfo'>, Priced {
  storeIds: number[];
}

export type NewGroup<Kind extends PriceKind> = Priced<Kind> &
  Omit<PriceGroup<PriceItems[Kind]>, 'groupId' | 'storeInfo' | 'priceType'> & { storeIds?: Id[] };

const TYPED: PriceKind[] = ['washer', 'power_controller'];

const BUSINESSES: Partial<Record<PriceKind, Business[]>> = {
  washer: ['washer'],
  water: ['water'],
  shower: ['showerPublic', 'showerRoom'],
  power_controller: ['controlBox'],
  washingPartner: ['washer'],
};

/**
 * What customers pay, for all kinds of devices. Another area asks
 *
 * - whether a new device can be paid for: `world.the(Prices).hasDefault({ kind: 'shower', serviceSubjectId })`, with
 *   `typeId` for washers and power controllers;
 * - what is paid in a store: `prices.at({ kind: 'washer', storeId, typeId: 9 })` gives the items of its special group or
 *   of the default one;
 * - for a promotion: `prices.promote({ kind, serviceSubjectId, typeId, storeIds, activityInfo, priceInfo })` shows it
 *   among the prices, `prices.endPromotion(activityId)` takes it away.
 *
 * The paths of all kinds, `checkHasDefaultPrice` among them, are answered here: register none of them again.
 */
export class Prices {
  private readonly all: KeptGroup[] = [];
  private nextId = 30001;

  constructor(private readonly world: World) {
    this.seed();
  }

  /** Every group of these prices, the default one first. */
  groups(priced: Priced) {
    const isAbout = (group: KeptGroup) =>
      group.kind === priced.kind &&
      sameId(group.serviceSubjectId, priced.serviceSubjectId) &&
      (!TYPED.includes(group.kind) || sameId(group.typeId, priced.typeId));
    return this.all.filter(isAbout).sort((one, other) => one.priceType - other.priceType);
  }

  /** How many prices a service subject has for a kind, whatever the type. */
  count(kind: PriceKind, { serviceSubjectId }: ServiceSubject) {
    const isCounted = (group: KeptGroup) =>
      group.kind === kind && sameId(group.serviceSubjectId, serviceSubjectId) && group.priceType < 4;
    return this.all.filter(isCounted).length;
  }

  hasDefault(priced: Priced) {
    return this.groups(priced).some(({ priceType }) => priceType === 2);
  }

  /** What customers of a store pay; nothing where no price is set. */
  at<Kind extends PriceKind>({ kind, storeId, typeId }: { kind: Kind; storeId: number; typeId?: Id }) {
    const { serviceSubjectId } = this.world.the(Places).storeOf({ storeId });
    const groups = this.groups({ kind, serviceSubjectId, typeId });
    const own = groups.find(({ priceType, storeIds }) => priceType === 3 && storeIds.includes(storeId));
    const group = own ?? groups.find(({ priceType }) => priceType === 2);
    return (group?.priceInfo ?? []) as PriceItems[Kind][];
  }

  setDefault<Kind extends PriceKind>(group: NewGroup<Kind>) {
    for (const old of this.groups(group)) if (old.priceType === 2) removeRow(this.all, old);
    return this.keep({ ...group, storeIds: [] }, 2);
  }

  /** A store that joins leaves the special group that it was in. With `groupId` that group gets these prices. */
  setSpecial<Kind extends PriceKind>(group: NewGroup<Kind> & { groupId?: string }) {
    const old = group.groupId ? this.special(group, group.groupId) : undefined;
    const storeIds = (group.storeIds ?? []).map(Number);
    for (const other of this.groups(group)) {
      if (other.priceType === 3) other.storeIds = other.storeIds.filter(id => !storeIds.includes(id));
    }
    if (old) removeRow(this.all, old);
    return this.keep({ ...group, storeIds }, 3, old?.groupId);
  }

  /** Its stores pay the default price again. */
  removeSpecial(priced: Priced, groupId: string) {
    const group = this.special(priced, groupId);
    removeRow(this.all, group);
    return group;
  }

  promote<Kind extends PriceKind>(group: NewGroup<Kind>) {
    return this.keep({ ...group, storeIds: (group.storeIds ?? []).map(Number) }, 4);
  }

  endPromotion(activityId: Id) {
    for (const group of this.all.filter(({ activityInfo }) => sameId(activityInfo?.id, activityId))) {
      removeRow(this.all, group);
    }
  }

  /** The stores where a group holds: of a default one those that no special one has taken. */
  storesOf(group: KeptGroup, operator: Account) {
    const taken = this.groups(group)
      .filter(({ priceType }) => priceType === 3)
      .flatMap(({ storeIds }) => storeIds);
    return this.storesIn(group.serviceSubjectId, operator).filter(({ storeId }) =>
      group.priceType === 2 ? !taken.includes(storeId) : group.storeIds.includes(storeId),
    );
  }

  storesIn(serviceSubjectId: Id, operator: Account) {
    const groups = this.world.the(Places).groupsFor(operator);
    return groups.find(({ subject }) => sameId(subject.serviceSubjectId, serviceSubjectId))?.stores ?? [];
  }

  /** Whether one of the stores has devices of this kind, or is to have some. */
  isRunIn(stores: Store[], kind: PriceKind) {
    return stores.some(({ businessType }) => BUSINESSES[kind]?.some(business => businessType[business]));
  }

  private special(priced: Priced, groupId: string) {
    const found = this.groups(priced).find(group => group.priceType === 3 && group.groupId === groupId);
    return found ?? refuse('该特殊价格不存在，或已被删除', 1404);
  }

  private keep(group: Omit<KeptGroup, 'groupId' | 'priceType'>, priceType: 2 | 3 | 4, groupId?: string) {
    const kept = { ...group, priceType, groupId: groupId ?? String(this.nextId++) };
    this.all.push(kept);
    return kept;
  }

  private seed() {
    const places = this.world.the(Places);
    const washers = this.world.the(Washers);
    for (const { serviceSubjectId } of places.subjects) {
      const stores = places.stores.filter(store => store.serviceSubjectId === serviceSubjectId);
      const here = stores.map(({ storeId }) => storeId);
      const types = new Set(
        washers.all.filter(({ storeId }) => here.includes(storeId)).map(washer => washer.deviceTypeId),
      );
      for (const typeId of types) {
        const priceInfo = usualWasherPrices(String(typeId));
        this.setDefault({ kind: 'washer', serviceSubjectId, typeId, tag: '默认', priceInfo });
      }
      // The second subject is still to be given these two.
      const isPriced = (kind: PriceKind) => serviceSubjectId !== 102 && this.isRunIn(stores, kind);
      if (isPriced('water')) this.seedWater(serviceSubjectId);
      if (isPriced('washingPartner')) this.seedLaunchers(serviceSubjectId);
      if (this.isRunIn(stores, 'shower')) this.seedShowers(serviceSubjectId);
      if (this.isRunIn(stores, 'power_controller')) this.seedAppliances(serviceSubjectId);
    }
    this.seedSpecial();
  }

  private seedWater(serviceSubjectId: number) {
    const priceInfo = waterPrices(0.3, 0.2, 0.05);
    const more = { waterModel: '0', waterPriceUnit: 0 } as const;
    this.setDefault({ kind: 'water', serviceSubjectId, tag: '默认', priceInfo, ...more });
  }

  private seedShowers(serviceSubjectId: number) {
    this.setDefault({ kind: 'shower', serviceSubjectId, tag: '默认', priceInfo: SHOWER_BY_FLOW });
  }

  private seedAppliances(serviceSubjectId: number) {
    const about = { kind: 'power_controller', serviceSubjectId, tag: '默认' } as const;
    const hairDryer = appliancePrices(['快速', 3, 0.5], ['普通', 5, 0.8], ['超长', 10, 1.5]);
    const dryingCabinet = appliancePrices(['快烘', 30, 2], ['标准烘', 60, 3.5]);
    this.setDefault({ ...about, typeId: 1, priceInfo: hairDryer });
    this.setDefault({ ...about, typeId: 6, priceInfo: dryingCabinet });
  }

  private seedLaunchers(serviceSubjectId: number) {
    const priceInfo = launcherPrices(0.99, 1.59, 1.99);
    const more = { displayConfig: 1, isDefaultChoose: 0, washMode: LAUNCHER_WASH_MODES } as const;
    this.setDefault({ kind: 'washingPartner', serviceSubjectId, tag: '默认', priceInfo, ...more });
  }

  /** One store of the school is cheaper in some things, and dearer in others. */
  private seedSpecial() {
    const about = { serviceSubjectId: 101, storeIds: [1003], tag: '教师宿舍' };
    const water = { waterModel: '2', waterPriceUnit: 0 } as const;
    this.setSpecial({ ...about, kind: 'water', priceInfo: steppedWater(), ...water });
    this.setSpecial({ ...about, kind: 'shower', priceInfo: SHOWER_BY_STEPS });
    const priceInfo = appliancePrices(['快速', 3, 0.3], ['普通', 5, 0.5]);
    this.setSpecial({ ...about, storeIds: [1002], kind: 'power_controller', typeId: 1, priceInfo });
  }
}
