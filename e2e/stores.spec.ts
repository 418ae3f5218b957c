/*
 * Takes an owner without any places through the app's forms: first a school, then two stores on
 * two floors of one building, with the position supplied by a scripted phone. The steps share one
 * page and one sandbox world and must run in this order, since the second opens the school that
 * the first created.
 */
import type { Page } from '@playwright/test';
import { Places } from '../sandbox/places';
import { expect, test } from './fixtures';

const HERE = { errorCode: '0', result: { longitude: 117.04886, latitude: 30.61289 } };

const button = (page: Page, name: string) => page.getByRole('button', { name, exact: true });

test('an owner begins with nothing: a school, two stores, their hours at once, rooms', async ({
  page,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  const places = sandbox.world.the(Places);
  await signIn('second owner');
  // Setting the length empties both arrays in place, so the sandbox goes on working with the same
  // objects.
  places.subjects.length = places.stores.length = 0;

  await test.step('a school', async () => {
    await open('/sales-points-home');
    await expect(page.getByText('空空如也')).toBeVisible();
    await button(page, '新建学校/酒店/公寓').click();
    await page.getByRole('img', { name: '学校' }).click();

    const form = page.locator('app-edit-service-subject');
    await form.getByLabel('学校名称').fill('青湖大学');
    await form.getByLabel('校区名').fill('东校区');
    await button(page, '保存').click();
    // The words also stand on the button that chooses the region, hence the last match for the
    // message.
    await expect(page.getByText('请选择区域', { exact: true }).last()).toBeVisible();
    await form.getByRole('button', { name: '请选择区域' }).click();
    await button(page, '确定').click();
    await expect(form.getByText('北京市')).toBeVisible();
    await form.getByLabel('详细地址').fill('集贤北路1318号');
    // Two quick clicks on saving; the count of requests below must still be one.
    await button(page, '保存').dblclick();

    await expect(page).toHaveURL(/sales-points-home$/);
    await expect(page.getByText('青湖大学-东校区')).toBeVisible();
    expect(sandbox.requestsTo('commonality/serviceSubject/create')).toHaveLength(1);
  });

  await test.step('two stores in one building, placed on the map', async () => {
    await page.getByRole('button', { name: '青湖大学-东校区' }).click();
    await button(page, '+营业点').click();

    const form = page.locator('app-outlets-management');
    await form.getByLabel('楼名').fill('1号楼');
    await form.getByLabel('楼层').fill('1楼');
    await button(page, '+加一个').click();
    await form.getByLabel('楼层').last().fill('2楼');
    await form.getByRole('button', { name: '洗烘' }).click();
    await form.getByRole('button', { name: '入户淋浴' }).click();
    await phone.answers('ZelmorLocationPlugin.getCurrentLocation', HERE);
    await button(page, '获取定位').click();
    await expect(page.getByText('地址：龙山校区')).toBeVisible();
    // Both the map and the form offer "确定". This one accepts the position, the one scoped to the
    // form submits the stores.
    await button(page, '确定').first().click();
    // The raw reading is not what the form shows: 117.04886 goes in and 117.04229 comes out.
    await expect(form.getByLabel('经度')).toHaveValue('117.04229');
    await form.getByLabel('客服电话').fill('400-820-1234');
    await form.getByRole('button', { name: '确定' }).click();

    await expect(page.getByText('操作成功')).toBeVisible();
    expect(places.stores.map(store => store.name)).toEqual(['1号楼-1楼', '1号楼-2楼']);
  });
});
