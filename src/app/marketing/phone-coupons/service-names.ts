import { ServiceTypeName } from '@api/marketing.constants';

/** What coupons pay for, in words. */
export const serviceNames = (types: number[] | undefined) =>
  (types ?? []).map(type => ServiceTypeName[type] ?? '').join(',');
