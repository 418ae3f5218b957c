import type { WaterBrand } from '@api/water.records';

/** What can be bound, and the sheet in which its model is chosen. */
export const KINDS = [
  { name: '整机', desc: '集成在线支付，控制出水，具备远程控制设备', opens: 'brands' },
  { name: '水控', desc: '集成在线支付，控制出水', opens: 'controls' },
  { name: '管线机', desc: '集成在线支付，控制出水等（管线机专用）', opens: 'pipelines' },
] as const;

export const WHOLE_MACHINE = { productModelId: 1 };
export const PIPELINES = [{ id: 0, name: '管线机', productModelId: 3 }];

/** A control that is built into somebody's own machine, and the form that binds it. */
export interface ControlChoice {
  page: string;
  model: {
    id: number;
    name: string;
    imgUrl: string;
    brandVersionId: number;
    kindId?: number;
    /** It has a screen. */
    waterControl?: 1;
    productModelId: number;
    isBrand: number;
  };
}

const control = { productModelId: 2, isBrand: 1 };

export const CONTROLS: ControlChoice[] = [
  {
    page: 'built-in',
    model: { ...control, id: 0, name: '外置版', imgUrl: 'waterImg1.png', brandVersionId: 7, kindId: 0 },
  },
  {
    page: 'built-in',
    model: { ...control, id: 1, name: '内置2.0', imgUrl: 'waterImg3.png', brandVersionId: 9, kindId: 1 },
  },
  {
    page: 'bind-touchscreen',
    model: {
      ...control,
      id: 2,
      name: '触控屏',
      imgUrl: 'waterImg2.png',
      brandVersionId: 10,
      waterControl: 1,
    },
  },
  {
    page: 'bind-touchscreen',
    model: {
      ...control,
      id: 3,
      name: '支付宝刷脸屏',
      imgUrl: 'waterImg4.png',
      brandVersionId: 13,
      kindId: 1,
      waterControl: 1,
    },
  },
  {
    page: 'built-in-three',
    model: { ...control, id: 4, name: '内置3.0', imgUrl: 'waterImg3.png', brandVersionId: 14, kindId: 2 },
  },
];

const INSTANT_PIPELINE = 5;
const WATER_MACHINE = 15;

/** The form that binds a whole machine; none for one that this app does not know. */
export function brandPage({ id, machineTypeId }: Pick<WaterBrand, 'id' | 'machineTypeId'>) {
  if (Number(id) === INSTANT_PIPELINE) return 'bind-pipeline';
  if (Number(machineTypeId) === 0) return 'bind-touchscreen';
  return Number(machineTypeId) === 1 || Number(id) === WATER_MACHINE ? 'norvu-machine' : undefined;
}
