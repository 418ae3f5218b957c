import { settings } from '@settings';

export interface MyMenuItem {
  id: number;
  name: string;
  /** Its icon in the app's icon set. */
  iconfont: string;
  /** Where it leads, unless the page or an address outside the app decides that. */
  routeName?: string;
  /** Whoever fails this permission spec does not see the row. */
  permission: string;
  /** A page outside the app. */
  remoteUrl?: string;
}

/** The rows of the my tab. Where certification and bank card lead depends on how far the operator has come. */
export const myMenuItems: MyMenuItem[] = [
  {
    id: 1,
    name: '我的收入',
    iconfont: 'icon-zijinshouru',
    routeName: 'my/income',
    permission: 'capitalIncome',
  },
  {
    id: 2,
    name: '实名认证',
    iconfont: 'icon-shimingrenzheng',
    permission: 'franchisee',
  },
  { id: 3, name: '银行卡', iconfont: 'icon-tongxinka', permission: 'franchisee' },
  { id: 4, name: '协议和声明', iconfont: 'icon-xieyi', routeName: 'my/agreement-list', permission: '' },
  { id: 5, name: '关于我们', iconfont: 'icon-guanyu', routeName: 'my/about', permission: '' },
  {
    id: 6,
    name: '帮助中心',
    iconfont: 'icon-bangzhuzhongxin',
    permission: '',
    remoteUrl: settings.helpHome,
  },
  {
    id: 7,
    name: '在线客服',
    iconfont: 'icon-kefu',
    permission: '',
    remoteUrl: settings.chatPage,
  },
];
