/*
 * Describes four price writes as data: the page to open, the taps that lead to the request, its
 * path and, for three of them, the message that goes with it. Two entries build their address with
 * priceAt, the two that work on existing price groups spell it out. An act gets the hands and
 * passes them on to save or asked for the last step.
 */
import { tap } from '../hands';
import { asked, save, type Write } from '../writes';

/**
 * Without a third argument the address is for subject 101, so priceAt('control-box-set-price',
 * false) gives serviceSubjectId=101 and isDefault=false.
 */
const priceAt = (page: string, isDefault: boolean, subject = 101) =>
  `/price-home/${page}?serviceSubjectId=${subject}&serviceSubjectName=学院&deviceTypeId=1&isDefault=${isDefault}&isEdit=false`;

export const PRICES: Record<string, Write> = {
  'price for all stores': {
    at: priceAt('launcher-set-price', true, 102),
    act: save,
    path: 'washingPartner/setServiceSubjectPrice',
    says: '设置成功！',
  },
  'price for some stores': {
    at: priceAt('control-box-set-price', false),
    act: async hands => {
      const { top, page } = hands;
      await tap(top, '选择');
      await page.getByRole('checkbox', { name: '1号宿舍楼-1楼' }).click();
      // The dialog bears the same text as serviceSubjectName in the address. It is closed before
      // save goes on with the page.
      await tap(page.getByRole('dialog', { name: '学院' }), '关闭');
      await save(hands);
    },
    path: 'power_controller/setStorePrice',
    says: '操作成功',
    isDear: true,
  },
  'price, changed': {
    at: '/price-home/control-box-price-details?serviceSubjectId=101&serviceSubjectName=学院&deviceTypeId=1',
    act: async hands => {
      await tap(hands.top.locator('app-price-group-card', { hasText: '默认' }), '修改');
      await save(hands);
    },
    path: 'power_controller/setServiceSubjectPrice',
    says: '操作成功',
  },
  'price for some stores, deleted': {
    at: '/price-home/shower-price-detail?serviceSubjectId=101&serviceSubjectName=学院',
    act: async hands => {
      await tap(hands.top.locator('app-price-group-card', { hasText: '教师宿舍' }), '修改');
      // asked('删除') gives back an act, so it is called here with the hands of this one.
      await asked('删除')(hands);
    },
    path: 'shower/price/deleteSpecialPrice',
  },
};
