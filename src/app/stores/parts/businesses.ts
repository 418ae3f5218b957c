import { CategoryId, type StoreBusiness } from '@api/sales-points.records';
import type { Id } from '@api/values';

export interface Business {
  code: Exclude<StoreBusiness, 'airConditioner'>;
  /** Its name on the tiles that open and close businesses, and in the lists of one business. */
  name: string;
  /** Its name among a store's settings. */
  tab: string;
  /** Its name on a store in the list. */
  chip: string;
  icon: string;
}

/** The businesses of a store, in the order in which every screen shows them. */
export const BUSINESSES: readonly Business[] = [
  { code: 'washer', name: '洗烘', tab: '洗烘', chip: '洗烘', icon: 'icon-icon_xihong' },
  { code: 'water', name: '饮水', tab: '饮用水', chip: '饮水', icon: 'icon-icon_yinyongshui' },
  { code: 'showerPublic', name: '公共淋浴', tab: '公共淋浴', chip: '公共淋浴', icon: 'icon-icon_linyu' },
  { code: 'showerRoom', name: '入户淋浴', tab: '入户淋浴', chip: '入户淋浴', icon: 'icon-icon_linyu' },
  { code: 'controlBox', name: '电源控制器', tab: '电源', chip: '吹风等', icon: 'icon-icon_kongzhihe' },
];

/** The business that a route names by its number; the title of the pages about one business. */
export function categoryName(category?: Id) {
  const business = BUSINESSES.find(({ code }) => String(CategoryId[code]) === String(category));
  return business?.code === 'water' ? business.tab : (business?.name ?? '');
}
