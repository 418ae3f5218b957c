import { applianceName } from '@api/device.constants';
import type { Id } from '@api/values';
import { machineName } from '@api/washer.constants';

export interface PromotedKind {
  category: string;
  name: string;
  types: { id: Id; name: string }[];
}

/** What launchers sell, each in the same sizes. */
export const LIQUIDS = [
  { name: '洗衣液', items: ['1', '3', '5'] },
  { name: '除菌液', items: ['2', '6', '7'] },
];

/** The devices whose programs can be cheaper at times. */
export const promotedKinds: PromotedKind[] = [
  {
    category: '1',
    name: '洗烘',
    types: [1, 2, 3, 4, 6, 8, 9, 10].map(id => ({ id, name: machineName(id) })),
  },
  {
    category: '2',
    name: '电源控制器',
    types: ['1', '2', '3', '4', '5', '6', '7', '8'].map(id => ({ id, name: applianceName(id) })),
  },
  { category: '7', name: '投放器', types: [{ id: 1, name: '投放器' }] },
];
