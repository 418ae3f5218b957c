import type { ParamMap } from '@angular/router';

/** What is about to be bound, as the choice before the form hands it over. */
export interface Product {
  name: string;
  /** 1 whole machine, 2 water control, 3 pipeline machine. */
  productModelId: number;
  brandVersionId: number;
  machineTypeId: number;
  /** A water control with a screen. */
  hasScreen: boolean;
  kindId: number;
}

/** Controls bear their version in a field of its own; for everything else the id says it. */
export function productOf(query: ParamMap): Product {
  const number = (name: string) => Number(query.get(name));
  return {
    name: query.get('name') ?? '',
    productModelId: number('productModelId'),
    brandVersionId: number(number('isBrand') === 1 ? 'brandVersionId' : 'id'),
    machineTypeId: number('machineTypeId'),
    hasScreen: !!number('waterControl'),
    kindId: number('kindId'),
  };
}

/** Its code is that of its phone module. */
export const isFaceScreen = ({ brandVersionId, name }: Product) =>
  brandVersionId === 13 && name === '支付宝刷脸屏';
