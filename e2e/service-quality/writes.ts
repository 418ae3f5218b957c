/*
 * Describes six writes about complaints and inspection plans as data, from the page to open to the
 * message that follows. Addresses with an id are functions of the world, which look up a fitting
 * complaint or plan there. The acts work through the page, and the one for a result also prepares
 * what the phone answers for location and camera.
 */
import { Feedback } from '../../sandbox/service-quality/feedback';
import { Inspections } from '../../sandbox/service-quality/inspections';
import type { World } from '../../sandbox/world';
import { expect } from '../fixtures';
import { tap } from '../hands';
import { asked, twice, type Write } from '../writes';

/**
 * Gives back a function, so the id is looked up when a world is there and not when this table is
 * built. Where several plans share a name the last one is taken, and without a match it throws.
 */
const planAt = (page: string, name: string) => (world: World) =>
  `/inspection-home/${page}/${world.the(Inspections).plans.findLast(plan => plan.name === name)!.id}`;

export const SERVICE_QUALITY: Record<string, Write> = {
  'answer to a complaint': {
    // Takes the first complaint with status 1. The feedback tests answer complaints with this
    // status too.
    at: world => {
      const { id } = world.the(Feedback).complaints.find(({ status }) => status === 1)!;
      return `/complain-list/deal-complain?type=answer&id=${id}`;
    },
    act: async ({ top }) => {
      await tap(top, '已补发优惠券，欢迎再次使用。');
      await twice(top, '提交');
    },
    path: 'complaint/questionAnswer',
    says: '提交成功！',
  },
  'new inspection plan': {
    at: '/inspection-home/form/0',
    // The form starts empty, so both the stores and the person must be chosen before the plan is
    // confirmed. Without a person the page asks for one and doesn't save.
    act: async ({ top, page }) => {
      await top.locator('app-info-row', { hasText: '巡检范围' }).click();
      const picker = page.locator('app-stores-selector');
      await tap(picker, '江淮理工学院-龙山校区');
      await picker.getByRole('button', { name: '1号宿舍楼' }).first().click();
      await tap(picker, '确认');
      await top.locator('app-info-row', { hasText: '巡检指派' }).click();
      await page.getByRole('checkbox', { name: '周桂芳' }).click();
      await tap(page.getByRole('dialog', { name: '巡检指派' }), '确定');
      await twice(top, '确认计划');
    },
    path: 'inspect/create',
    says: '保存成功',
    isDear: true,
  },
  'inspection plan': {
    at: planAt('form', '六月滤芯检查'),
    // The plan exists already, so its form is confirmed as it stands.
    act: ({ top }) => twice(top, '确认计划'),
    path: 'inspect/update',
    says: '修改成功',
  },
  'inspection plan, ended': {
    at: planAt('detail', '六月滤芯检查'),
    act: asked('提前结束'),
    path: 'inspect/finish',
    says: '提前结束成功',
  },
  'inspection plan, voided': {
    at: planAt('detail', '六月滤芯检查'),
    act: asked('作废计划'),
    path: 'inspect/disable',
    says: '作废成功',
  },
  'result of an inspection': {
    at: planAt('detail', '每周饮水机巡检'),
    act: async ({ top, page, phone }) => {
      await top.locator('app-inspection-store').first().locator('button').first().click();
      await top.locator('app-inspection-device-item').first().click();
      const form = page.locator('app-result-form');
      await tap(form, '正常');
      // Prepared before the tap that asks the phone for its place. The camera's answer below is
      // prepared in the same way.
      await phone.answers('ZelmorLocationPlugin.getCurrentLocation', {
        errorCode: '0',
        result: { longitude: 117.3, latitude: 31.9 },
      });
      await tap(form, '获取定位');
      // The address must have appeared before the place is confirmed.
      await page.getByText('地址：').waitFor();
      await tap(page.locator('app-location'), '确定');
      await phone.answers('ZelmorCameraPlugin.getImage', { errorCode: '0', result: { content: 'AAAA' } });
      await form.getByRole('button', { name: '上传图片' }).first().click();
      await tap(page.locator('ion-action-sheet'), '拍照');
      // Waits until the picture is in the form, so that the result isn't sent without it.
      await expect(form.locator('img')).toHaveCount(1);
      await twice(form, '确认');
    },
    path: 'inspect/submit',
    says: '提交成功',
  },
};
