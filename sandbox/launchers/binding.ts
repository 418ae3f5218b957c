/*
 * Moves launchers between their boxes and the washers, and bottles from the stock into launchers.
 * `BoxedLaunchers` holds the codes that are still free: binding takes a code out and adds a
 * launcher that bears it, `take` goes the other way, and activating a bottle uses up its code. The
 * handlers make all their checks before the first change, so a refused request leaves boxes and
 * bindings as they were.
 */
import type { ActivateBottleRequest, BindLauncherRequest } from '../../src/app/api/launcher.records';
import type { Account } from '../accounts/account';
import type { Api } from '../api';
import { Labels } from '../devices/devices';
import { refuse } from '../refuse';
import { removeRow } from '../rows';
import { Places } from '../stores/places';
import { Surroundings } from '../surroundings';
import { Washers } from '../washers/washers';
import type { World } from '../world';
import { LauncherAgreement } from './launcher-agreement';
import { type BoundLauncher, Launchers, type LiquidCategory } from './launchers';

const LIQUID_NAMES: Record<LiquidCategory, string> = { laundryDetergent: '洗衣液', disinfectant: '除菌液' };

/** New launchers, and full bottles for them. */
export class BoxedLaunchers {
  readonly codes = ['TF66019901', 'TF66019902'];
  readonly bottles: { code: string; category: LiquidCategory }[] = [
    { code: 'YT9001', category: 'laundryDetergent' },
    { code: 'YT9002', category: 'laundryDetergent' },
    { code: 'YT9003', category: 'disinfectant' },
    { code: 'YT9004', category: 'disinfectant' },
  ];

  constructor(private readonly world: World) {}

  /** Takes a launcher away from its washer and puts it back into its box. */
  take(launcher: BoundLauncher) {
    // The code becomes free again, but the launcher does not come back: bound once more, the code
    // gets a new `virtualId` and starts without liquid. Its old orders stay, marked as those of a
    // removed device.
    this.world.the(Launchers).remove(launcher);
    this.codes.push(launcher.qrCode);
  }
}

/** The codes of a new launcher, its binding to a washer, and the bottles that it gets. */
export function launcherBinding(api: Api, world: World) {
  const launchers = world.the(Launchers);
  const boxes = world.the(BoxedLaunchers);
  const washers = world.the(Washers);
  const places = world.the(Places);
  // A function, not a copy, because the codes change with every binding and unbinding.
  world.the(Labels).boxed.push(() => boxes.codes);

  const ownerOf = (storeId: number) => places.subjectOf(places.storeOf({ storeId })).franchiseeId;
  const washerWith = (qrCode: string) =>
    washers.all.find(washer => washer.qrCode === qrCode) ??
    refuse('未找到洗衣机，请扫描洗衣机上的用户二维码');
  const isOwn = (qrCode: string, { franchiseeId }: Account) =>
    ownerOf(washerWith(qrCode).storeId) === franchiseeId;

  world.the(Surroundings).codes.push(() => {
    // Any washer whose owner differs from that of the first store will do. It lets one try a
    // binding that needs a store of its own; without such a washer the entry is left out.
    const other = washers.all.find(washer => ownerOf(washer.storeId) !== ownerOf(places.stores[0].storeId));
    return [
      ...boxes.codes.map((code, index) => ({ name: `新的投放器 ${index + 1}`, code })),
      ...boxes.bottles.map(({ code, category }) => ({ name: `新的${LIQUID_NAMES[category]} ${code}`, code })),
      ...(other ? [{ name: '其他商家的洗衣机', code: other.qrCode }] : []),
    ];
  });

  api.post<{ qrCode: string }>(
    'device/washing_partner/bind/checkSameFranchisee',
    { needs: ['qrCode'] },
    ({ qrCode }, { operator }) => ({ flag: isOwn(qrCode, operator) }),
  );

  api.post<BindLauncherRequest>(
    'device/washing_partner/bind',
    { rights: 'washingPartnerDeviceBind', needs: ['qrCode', 'qrCodeSn', 'moduleType'] },
    ({ qrCode, qrCodeSn, storeId }, { operator }) => {
      const washer = washerWith(qrCode);
      if (!world.the(LauncherAgreement).signed.has(operator.id)) refuse('请先签署《投放器使用协议》');
      // Asked before the boxes are searched: a bound code has left them, so the other order would
      // report a bound launcher as not found.
      if (launchers.all.some(launcher => launcher.qrCode === qrCodeSn)) refuse('该投放器已被绑定');
      if (!boxes.codes.includes(qrCodeSn)) refuse('未找到该投放器，请扫描投放器背面的二维码');
      if (launchers.beside(washer)) refuse('该洗衣机已绑定投放器');
      const own = isOwn(qrCode, operator);
      if (!own && !storeId) refuse('请选择放置点', 1400);
      removeRow(boxes.codes, qrCodeSn);
      // Beside a washer of the operator's own merchant, the launcher counts in the washer's store
      // and a store in the request is ignored. Beside another merchant's washer, it counts in the
      // store that the request names.
      const place = own ? washer.storeId : Number(storeId);
      return { virtualId: launchers.add({ washer, storeId: place, qrCode: qrCodeSn }).virtualId };
    },
  );

  api.post<ActivateBottleRequest>(
    'device/washing_partner/liquid/active',
    { needs: ['category', 'virtualId', 'qrCode'] },
    ({ category, virtualId, qrCode }, call) => {
      const launcher = launchers.named(virtualId, call);
      const bottle = boxes.bottles.find(({ code }) => code === qrCode);
      if (!bottle) refuse('该二维码无效或已被使用');
      if (bottle.category !== category) refuse(`这不是${LIQUID_NAMES[category]}的二维码`);
      removeRow(boxes.bottles, bottle);
      // Replaces the whole liquid, so doses left in the old bottle are lost rather than added to
      // the new 110.
      launchers.activate(launcher, category, qrCode, call.operator.username);
    },
  );
}
