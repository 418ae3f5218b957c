import { names } from './names';

/** What a coupon pays for. */
export const serviceTypeName = names({ 1: '洗烘', 2: '吹风等', 3: '饮水', 4: '淋浴', 5: '空调' }, '');
