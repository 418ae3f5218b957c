import type { Id } from '@api/values';
import type { BindWaterRequest } from '@api/water.records';
import type { TapMode } from '@devices/water-devices/tap-modes';
import type { Product } from './product';

export const DEVICE_TYPES = [
  { id: 0, name: '直饮水' },
  { id: 1, name: '开水器' },
];

export interface Outlet {
  /** What customers scan there; empty until the operator has scanned it. */
  code: string;
  mode?: TapMode;
}

/** What the operator fills in; which of it is asked, the kind says. */
export interface BindForm {
  no: string;
  storeId?: Id;
  deviceCode: string;
  userCode: string;
  typeId: number;
  outlets: Outlet[];
}

/** How the forms for drinking-water devices differ. */
export interface BindKind {
  /** The outlets by their names on the form, from the left. */
  outlets: string[];
  /** Each outlet has a code of its own, and a mode only after that; the others have a mode alone. */
  hasOutletCodes?: true;
  /** Where the device's own code stands. Without one, the code of the outlet is the device's too. */
  deviceCode?: 'at its side' | 'on its screen';
  /** Customers scan a code of the whole machine. */
  hasUserCode?: true;
  asksType: (product: Product) => boolean;
  /** Every outlet has to be filled in; else one is enough. */
  takesAll?: true;
  /** Fields that not every kind sends. */
  more: (form: BindForm, product: Product) => Partial<BindWaterRequest>;
}

const PAIR = ['出水口二维码(左)', '出水口二维码(右)'];
const yes = () => true;
const no = () => false;
/** The platform finds out by itself what has no number. */
const versionOf = ({ brandVersionId }: Product) => ({ brandVersionId: brandVersionId || undefined });

/** By the path of the form; `built-in` is two, of which this is the one with an outlet on each side. */
export const BIND_KINDS = {
  external: {
    outlets: ['出水口二维码'],
    hasOutletCodes: true,
    asksType: yes,
    more: ({ outlets: [{ code: qrcode }], typeId: machineTypeId }, product) => ({
      ...{ qrcode, machineTypeId },
      ...versionOf(product),
    }),
  },
  'built-in': {
    outlets: PAIR,
    hasOutletCodes: true,
    deviceCode: 'at its side',
    asksType: yes,
    more: ({ typeId: machineTypeId }, product) => ({ qrcode: '', machineTypeId, ...versionOf(product) }),
  },
  'built-in-three': {
    outlets: ['出水口二维码-1', '出水口二维码-2', '出水口二维码-3'],
    hasOutletCodes: true,
    deviceCode: 'at its side',
    asksType: yes,
    more: ({ typeId: machineTypeId }, product) => ({ qrcode: '', machineTypeId, ...versionOf(product) }),
  },
  'bind-touchscreen': {
    outlets: ['左出水口', '右出水口'],
    deviceCode: 'on its screen',
    asksType: ({ hasScreen }) => hasScreen,
    more: ({ typeId }, product) => ({
      machineTypeId: product.machineTypeId || typeId,
      ...versionOf(product),
    }),
  },
  'bind-pipeline': {
    outlets: ['左出水口', '右出水口'],
    deviceCode: 'at its side',
    hasUserCode: true,
    asksType: no,
    takesAll: true,
    more: ({ userCode: qrCode }, { brandVersionId }) => ({ qrCode, brandVersionId }),
  },
  'bind-keyscreen': {
    outlets: PAIR,
    hasOutletCodes: true,
    deviceCode: 'at its side',
    asksType: no,
    takesAll: true,
    more: (_, { machineTypeId, brandVersionId }) => ({ machineTypeId, brandVersionId }),
  },
} satisfies Record<string, BindKind>;
export type BindPath = Exclude<keyof typeof BIND_KINDS, 'external'>;

/** The machine with two touch screens: its missing code has a word of its own. */
const TWO_SCREENS = 3;

/** The request that binds what is on the form, or what has to be corrected first. */
export function bindRequest(kind: BindKind, form: BindForm, product: Product): BindWaterRequest | string {
  const isPair = kind.outlets.length === 2;
  const noCode = isPair ? '请录入左/右出水口二维码' : '请录入出水口二维码';
  const noMode = isPair ? '请选择左/右出水口的计费模式' : '请选择计费方式';

  if (!form.no) return '请输入设备编号';
  if (!/^[0-9]+$/.test(form.no)) return '设备编号只能为数字';
  if (!form.storeId) return '请选择营业点';
  if (kind.deviceCode && !form.deviceCode) return '请录入设备二维码';
  if (kind.hasUserCode && !form.userCode) return '请录入用户二维码';

  const outlets = form.outlets.map((outlet, tapNo) => ({ ...outlet, tapNo }));
  const isFilled = ({ code, mode }: Outlet) => (kind.hasOutletCodes ? !!code : !!mode);
  const used = kind.takesAll ? outlets : outlets.filter(isFilled);
  if (!used.length) return kind.hasOutletCodes ? noCode : noMode;
  for (const { code, mode } of used) {
    if (kind.hasOutletCodes && !code && product.brandVersionId === TWO_SCREENS) return noCode;
    if (!mode) return noMode;
  }

  const taps = used.map(({ code: qrcode, tapNo, mode }, place) => ({
    qrcode,
    // The platform counts the outlets of a device with three of them by their place among those in use.
    tapNo: kind.outlets.length > 2 ? place : tapNo,
    tapMode: mode!.id,
  }));
  return {
    no: form.no,
    qrCodeSn: kind.deviceCode ? form.deviceCode : form.outlets[0].code,
    storeId: form.storeId,
    productModelId: product.productModelId,
    ...kind.more(form, product),
    // An external control opens both sides with the same code.
    taps: kind.deviceCode ? taps : [0, 1].map(tapNo => ({ ...taps[0], tapNo })),
  };
}
