import type { DeviceKind } from '@api/device-kind.records';

/** The devices that customers report about and judge, in the order of the filters. */
export interface FeedbackCategory {
  code: number;
  name: string;
  /** What an evaluation calls it. */
  longName: string;
  /** Of its tag. */
  color: string;
  kind: DeviceKind;
  orderRoute: string;
  /** Where the course of an order stands; not every kind keeps one. */
  logRoute?: string;
}

export const feedbackCategories: FeedbackCategory[] = [
  {
    code: 1,
    name: '洗烘',
    longName: '洗烘',
    color: '#ff6c69',
    kind: 'washer',
    orderRoute: '/washer-home/order-details',
    logRoute: '/washer-home/order-process',
  },
  {
    code: 4,
    name: '淋浴',
    longName: '淋浴',
    color: '#4c91fe',
    kind: 'shower',
    orderRoute: '/shower-home/order-detail',
  },
  {
    code: 3,
    name: '饮水',
    longName: '饮用水',
    color: '#4cd2fe',
    kind: 'water',
    orderRoute: '/clearwater-home/order-details',
  },
  {
    code: 2,
    name: '吹风',
    longName: '电源控制盒',
    color: '#844cfe',
    kind: 'power_controller',
    orderRoute: '/control-box-home/order-details',
    logRoute: '/control-box-home/order-process',
  },
  {
    code: 7,
    name: '投放器',
    longName: '投放器',
    color: '#c24cfe',
    kind: 'washing_partner',
    orderRoute: '/launcher-home/order-details',
    logRoute: '/launcher-home/order-process',
  },
];

export const feedbackCategory = (code: unknown) =>
  feedbackCategories.find(category => category.code === Number(code));
