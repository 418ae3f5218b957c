import type { MenuEntry } from '@ui/menu/menu-entry';

// What most areas offer among the common functions of their homes. The pages are told which kind of device is meant.

export const pricesOf = (queryParams: MenuEntry['queryParams']): MenuEntry => ({
  name: '计费价格',
  iconfont: 'icon-shouruzichan',
  route: ['price-home'],
  queryParams,
  permission: 'priceInfo',
});

export const marketingOf = (queryParams?: MenuEntry['queryParams']): MenuEntry => ({
  name: '营销管理',
  iconfont: 'icon-yingxiaoguanli',
  route: ['marketing-home'],
  queryParams,
  permission: 'marketingInfo',
});

export const settingsOf = (queryParams: MenuEntry['queryParams']): MenuEntry => ({
  name: '运营设置',
  iconfont: 'icon-goupiaodangwei',
  route: ['set-operationalsetting'],
  queryParams,
});
