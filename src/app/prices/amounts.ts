import { readAmount } from '@core/common-utils';

/** Above so many yuan no price can be set, but for showers. */
const HIGHEST_PRICE = 99;

type Typed = string | number | undefined;

export const isNumber = (price: Typed) => !Number.isNaN(readAmount(price));
export const isTooHigh = (price: Typed) => readAmount(price) > HIGHEST_PRICE;
