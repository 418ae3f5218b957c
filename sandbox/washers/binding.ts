/*
 * Holds the washers that are not yet bound and moves them between their box and a store. The
 * endpoints follow the steps of binding: check the sticker for customers, look up the serial code,
 * then bind. BoxedWashers does the checks and the move, and leaves the bound washers to Washers. A
 * washer should be in one of the two lists at a time, so bind takes it out of the box list before
 * adding it, and take does the reverse.
 */
import { ModuleType, moduleTypeName } from '../../src/app/api/device.constants';
import { nameOfDeviceType } from '../../src/app/api/washer.constants';
import type { BindWasherRequest } from '../../src/app/api/washer.records';
import type { Api } from '../api';
import { Labels } from '../devices/devices';
import { refuse } from '../refuse';
import { removeRow } from '../rows';
import { Surroundings } from '../surroundings';
import { type BoundWasher, isSticker, type NewWasher, WASHER_TYPES, Washers } from './washers';
import type { World } from '../world';

/** A washer in its box. */
export type BoxedWasher = NewWasher & Pick<BoundWasher, 'virtualId' | 'macAddress' | 'sn'>;

/** Where a new device goes, and as what. */
export type Place = Pick<BindWasherRequest, 'qrCode' | 'no' | 'storeId'>;

/** New washers, one for each way to the platform, and the stickers with which they get a code for customers. */
export class BoxedWashers {
  readonly all: BoxedWasher[] = [
    boxed('80219901', 1, ModuleType.TYPE_BLE_CYPRESS),
    boxed('80219902', 8, ModuleType.TYPE_BLE_NORDIC),
    boxed('80219903', 2, ModuleType.TYPE_WIFI_MESH),
    boxed('80219904', 9, ModuleType.TYPE_4G),
    boxed('80219905', 3, ModuleType.TYPE_2G),
    boxed('80219906', 4, ModuleType.TYPE_NB),
    boxed('80219907', 10, ModuleType.TYPE_NB_BLE),
  ];
  readonly stickers = ['6620499001', '6620499002', '6620499003'];

  constructor(private readonly world: World) {}

  /** The washer with this serial code, when it can still be bound. */
  find(sn: string) {
    // This check comes first because a bound washer has left the box list, and would otherwise be
    // reported as not found.
    if (this.washers.all.some(washer => washer.sn === sn)) refuse('该设备已被绑定');
    return this.all.find(washer => washer.sn === sn) ?? refuse('未找到该设备，请扫描设备前身的二维码');
  }

  /**
   * The exclamation mark hides an undefined result: callers must ask while a washer with this
   * module is still in its box.
   */
  withModule(moduleType: number) {
    return this.all.find(washer => washer.moduleType === moduleType)!;
  }

  checkSticker(qrCode: string) {
    // The form of the code is tested before its use, so a code that is no sticker gets the message
    // about an invalid code.
    if (!isSticker(qrCode)) refuse('二维码无效，请扫描顶盖或面板上的二维码');
    if (this.washers.all.some(washer => washer.qrCode === qrCode)) refuse('该二维码已绑定其他设备');
  }

  checkPlace({ qrCode, no, storeId }: Place) {
    this.checkSticker(qrCode);
    this.washers.checkNo(storeId, no);
  }

  /**
   * The module type may come from the caller and then replaces the one from the box. The new
   * fields stand after the spread so that they win.
   */
  bind(washer: BoxedWasher, { qrCode, no, storeId }: Place, moduleType = washer.moduleType) {
    removeRow(this.all, washer);
    return this.washers.add(Number(storeId), { ...washer, qrCode, deviceNo: no, moduleType });
  }

  /** Takes a washer away from its store and puts it back into its box. */
  take(washer: BoundWasher) {
    // These five fields are what a box knows. Number, customer code, status and store are dropped,
    // so the washer can be bound again like a new one, with the module type it had last.
    const { virtualId, macAddress, sn, deviceTypeId, moduleType } = washer;
    this.washers.remove(washer);
    this.all.push({ virtualId, macAddress, sn, deviceTypeId, moduleType });
  }

  private get washers() {
    return this.world.the(Washers);
  }
}

function boxed(virtualId: string, deviceTypeId: number, moduleType: number): BoxedWasher {
  // The id 80219901 gives the serial code of its type followed by 219901, and the hardware address
  // C8F080219901.
  const sn = WASHER_TYPES[deviceTypeId].sn + virtualId.slice(-6);
  return { virtualId, macAddress: `C8F0${virtualId}`, sn, deviceTypeId, moduleType };
}

/** The codes of a new washer, and its binding over the network. */
export function washerBinding(api: Api, world: World) {
  const boxes = world.the(BoxedWashers);
  world.the(Labels).known.push(isSticker);

  // The list is built anew at each call, so a washer disappears from it once bound and returns
  // when it is unbound. The stickers stay listed even after use.
  world.the(Surroundings).codes.push(() => [
    ...boxes.stickers.map((code, index) => ({ name: `新的用户二维码 ${index + 1}`, code })),
    ...boxes.all.map(({ sn, deviceTypeId, moduleType }) => ({
      name: `新${nameOfDeviceType(deviceTypeId)}设备二维码（${moduleTypeName(moduleType)}）`,
      code: sn,
    })),
    { name: '别家的二维码', code: 'https://example.com/menu/17' },
  ]);

  api.post<{ qrCode: string }>('device/washer/checkUserQrCode', { needs: ['qrCode'] }, ({ qrCode }) =>
    boxes.checkSticker(qrCode),
  );

  api.post<{ qrCodeSn: string }>('device/washer/checkSnQrCode', { needs: ['qrCodeSn'] }, ({ qrCodeSn }) => ({
    module: boxes.find(qrCodeSn).moduleType,
  }));

  api.post<{ qrCodeSn: string }>('device/washer/type/name', { needs: ['qrCodeSn'] }, ({ qrCodeSn }) =>
    nameOfDeviceType(boxes.find(qrCodeSn).deviceTypeId),
  );

  api.post<BindWasherRequest>(
    'device/washer/bind',
    {
      rights: 'washerDeviceBind',
      needs: ['qrCode', 'qrCodeSn', 'moduleType', 'no', 'storeId', 'serviceSubjectId'],
    },
    ({ qrCodeSn, moduleType, ...place }) => {
      // Place and serial code are both checked before bind changes anything, so a refusal there
      // leaves the washer in its box.
      boxes.checkPlace(place);
      const { virtualId } = boxes.bind(boxes.find(qrCodeSn), place, moduleType);
      const isSlow = moduleType === ModuleType.TYPE_2G;
      return { virtualId, bindMsg: isSlow ? '2G网络即将停用，请尽快为设备更换4G模块。' : undefined };
    },
  );
}
