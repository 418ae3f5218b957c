import { CategoryId } from '@api/sales-points.records';
import { storeField } from '../bind/store-field';

/** The store of a drinking-water device that is being bound. */
export const waterStoreField = () =>
  storeField({ type: CategoryId.water, fits: ({ businessType }) => businessType?.water === 1 });
