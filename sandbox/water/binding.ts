/*
 * Lists the brands of drinking-water devices and binds a new device to a store. The bind endpoint
 * checks codes, brand, outlets and number before it adds anything, so a refused request leaves no
 * device behind. For the water machine brand it also unpacks the machine that belongs to the
 * scanned code, with cartridges still to be activated. The new codes are offered to the
 * surroundings for scanning.
 */
import type { BindWaterRequest, WaterBrand } from '../../src/app/api/water.records';
import type { Api } from '../api';
import { refuse } from '../refuse';
import { Surroundings } from '../surroundings';
import type { World } from '../world';
import { unpack } from '../water-machines/binding';
import { type BoundWater, WATER_BRANDS, WATER_MACHINE_BRAND, Waters } from './waters';

/** Whole machines: the brand, and the type that says how it is bound. */
const WHOLE_MACHINES = [
  [WATER_MACHINE_BRAND, 1],
  [1, 0],
  [2, 0],
  [3, 0],
  [4, 0],
  [5, 2],
  [6, 0],
  [12, 0],
];
const PIPELINE = 3;
const FACE_SCREEN = 13;

/** Codes that stand on new devices, on their outlets, and in their phone modules. */
export const NEW_WATER_CODES = {
  device: ['NVW70990001', 'NVW70990002'],
  outlets: ['WT990010', 'WT990011', 'WT990012'],
  user: 'WU990010',
  imei: '867546099001273',
};

/** How a drinking-water device gets into a store. */
export function waterBinding(api: Api, world: World) {
  const waters = world.the(Waters);
  const { device, outlets, user, imei } = NEW_WATER_CODES;

  world
    .the(Surroundings)
    .codes.push(() => [
      ...device.map((code, index) => ({ name: `新饮水设备二维码 ${index + 1}`, code })),
      ...outlets.map((code, index) => ({ name: `新出水口二维码 ${index + 1}`, code })),
      { name: '新饮水设备用户二维码', code: user },
      { name: '刷脸屏IMEI', code: imei },
      { name: '不完整的IMEI', code: imei.slice(0, 13) },
    ]);

  api.get('device/water/brandList', {}, (): { water: WaterBrand[] } => ({
    water: WHOLE_MACHINES.map(([id, machineTypeId]) => ({ id, text: WATER_BRANDS[id], machineTypeId })),
  }));

  // Device codes and outlet codes share one space: a code on either counts as taken for both.
  const isTaken = (code: string) =>
    waters.all.some(({ qrCode, taps }) => qrCode === code || taps.some(tap => tap.tapQrCode === code));

  api.post<BindWaterRequest>(
    'device/water/bind',
    { rights: 'waterDeviceBind', needs: ['no', 'qrCodeSn', 'storeId', 'productModelId', 'taps'] },
    ({ no, qrCodeSn, storeId, productModelId, brandVersionId = 0, machineTypeId, taps }) => {
      // Outlets may come without a code, so empty ones are left out before the check.
      const codes = [qrCodeSn, ...taps.map(({ qrcode }) => qrcode)].filter(code => code);
      if (codes.some(isTaken)) refuse('该二维码已绑定其他设备');
      if (!WATER_BRANDS[brandVersionId]) refuse('未知的设备型号', 1400);
      // The modes 0 to 2 are the indexes of TAP_NAMES in devices.ts, and the device detail reads
      // the first outlet without a check, so at least one is required.
      if (!taps.length || taps.some(({ tapMode }) => ![0, 1, 2].includes(tapMode))) {
        refuse('请设置出水口的计费模式', 1400);
      }
      waters.checkNo(storeId, no);
      // Stays undefined for other brands and for a code that is not among the boxed machines; the
      // device is then added without a machine.
      const machine = brandVersionId === WATER_MACHINE_BRAND ? unpack(qrCodeSn) : undefined;
      // Order matters: the machine spread comes after typeId and overrides it. The boiler
      // SN2605180003 has kind "02" and becomes type 1, whatever the request says. Without a
      // machine, the pipeline model gives type 2 and other models take machineTypeId, or 0 if it
      // is missing.
      const { virtualId } = waters.add(Number(storeId), {
        deviceNo: no,
        qrCode: qrCodeSn,
        brandId: brandVersionId,
        typeId: (productModelId === PIPELINE ? 2 : (machineTypeId ?? 0)) as BoundWater['typeId'],
        // A water machine knows by itself whether it boils.
        ...(machine && { machine, typeId: machine.configuration[0] === '02' ? 1 : 0 }),
        // Outlets without a sticker show their code on a screen.
        taps: taps.map(({ qrcode, ...tap }) => (qrcode ? { ...tap, tapQrCode: qrcode } : tap)),
      });
      const isFaceScreen = brandVersionId === FACE_SCREEN;
      return { virtualId, bindMsg: isFaceScreen ? '请在刷脸屏上登录支付宝商家账号后再投入使用。' : '' };
    },
  );
}
