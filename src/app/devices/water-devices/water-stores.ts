import { CategoryId } from '@api/sales-points.records';
import { bindableStores } from '../bind/bindable-stores';

/** The stores that a drinking-water device can be bound in. */
export const waterStores = () =>
  bindableStores({ type: CategoryId.water, fits: ({ businessType }) => businessType?.water === 1 });
