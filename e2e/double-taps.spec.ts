import type { Locator, Page } from '@playwright/test';
import { expect, test } from './fixtures';
import { button, chooseStores } from './hands';

const AN_HOUR = 3_600_000;

interface Write {
  at: string;
  /** Ends with the tap after which the request goes out. */
  act: (top: Locator, page: Page) => Promise<void>;
  path: string;
}

/** As a finger does: the second tap meets what the first has brought up. */
const twice = (place: Page | Locator, name: string) => button(place, name).dblclick({ delay: 50 });
/** Without animations a dialog is gone at once, so both taps come in the same moment. */
const confirmTwice = (page: Page, name: string) =>
  button(page.locator('ion-alert'), name).evaluate((answer: HTMLElement) => {
    answer.click();
    answer.click();
  });

/** Writes one after the other into the fields of a form. */
const fill = async (form: Locator, ...texts: string[]) => {
  for (const [index, text] of texts.entries()) await form.locator('input').nth(index).fill(text);
};

const save = (top: Locator) => twice(top, '保存');
const remove = async (top: Locator, page: Page) => {
  await twice(top, '删除');
  await confirmTwice(page, '确定');
};

/**
 * Everything that an impatient finger could do twice. Orders, batch starts and binding are tapped twice in their own
 * journeys. What is deleted here comes after what still needs it.
 */
const WRITES: Record<string, Write> = {
  alias: {
    at: '/setting',
    act: async (top, page) => {
      await top.getByText('备注名').first().click();
      await page.getByPlaceholder('请输入备注名').fill('老周');
      await twice(page, '确定');
    },
    path: 'user/alias/update',
  },
  password: {
    at: '/changepassword',
    act: async top => {
      await fill(top, 'abc123456', 'abc1234567', 'abc1234567');
      await save(top);
    },
    path: 'user/changePassword',
  },
  role: {
    at: '/update-role/11/update',
    act: async (top, page) => {
      await save(top);
      await confirmTwice(page, '继续');
    },
    path: 'user/role/update',
  },
  'account of the staff': { at: '/personnel-detail/6', act: save, path: 'user/manager/update' },
  'account, deleted': { at: '/personnel-detail/6', act: remove, path: 'manager/deleteManager' },

  school: {
    at: '/edit-service-subject?serviceSubjectId=101',
    act: save,
    path: 'commonality/serviceSubject/update',
  },
  store: {
    at: '/outlets-management/detail?serviceSubjectId=101&storeId=1001&storeName=1号宿舍楼-1楼&approvedStatus=02',
    act: top => twice(top, '确定'),
    path: 'commonality/store/update',
  },
  room: {
    at: '/room-management?storeId=1003&serviceSubjectId=101',
    act: top => twice(top, '房间号+1'),
    path: 'commonality/room/createNextRoom',
  },
  'rooms, deleted': {
    at: '/room-management?storeId=1003&serviceSubjectId=101',
    act: async (top, page) => {
      await top.getByRole('button', { name: '批量删除' }).click();
      await top.getByRole('button', { name: '101', exact: true }).click();
      await twice(page, '确认并删除');
    },
    path: 'commonality/room/delete',
  },
  hours: {
    at: '/set-business-hours/1/edit?storeId=1001',
    act: top => twice(top, '确认提交'),
    path: 'commonality/store/batchModifyStoreBusinessTime',
  },
  'service phone': {
    at: '/set-service-phone/1/edit?storeId=1001&mobile=13800000001',
    act: top => twice(top, '确认提交'),
    path: 'commonality/store/batchModifyStoreMobile',
  },

  'reservations of a store': {
    at: '/washer-home/bat-reserve',
    act: async top => {
      await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼');
      await save(top);
    },
    path: 'commonality/store/updateReservationEnable',
  },
  'parameters of a program': {
    at: '/washer-home/bat-params?deviceTypeId=1',
    act: async (top, page) => {
      await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼');
      await top.getByRole('button', { name: /设置$/ }).first().click();
      await twice(page, '保存');
    },
    path: 'device/washer/store/params',
  },
  'command to a washer': {
    at: '/washer-home/device-detail/80213401',
    act: async (top, page) => {
      await twice(top, '重启');
      await confirmTwice(page, '确认');
    },
    path: 'device/washer/control/switchOff',
  },
  'number of a washer': {
    at: '/washer-home/device-detail/80213402',
    act: async (top, page) => {
      await twice(top, '修改设备编号');
      await page.locator('ion-alert textarea').fill('000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/modifyNo',
  },
  'washer, out of use': {
    at: '/washer-home/device-detail/80213402',
    act: async (top, page) => {
      await top.getByRole('switch').dblclick({ delay: 50 });
      await confirmTwice(page, '确认');
      await page.locator('ion-alert textarea').fill('等配件');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/disuse',
  },
  'coin prices': {
    at: '/washer-home/washer-coin?virtualId=80213402&isSlotMachine=true',
    act: async top => {
      await top.getByText('设置投币价格').click();
      await save(top);
    },
    path: 'device/washer/setCoinPrice',
  },
  'coin box, deleted': {
    at: '/washer-home/washer-coin?virtualId=80213402&isSlotMachine=true',
    act: top => twice(top, '删除投币机'),
    path: 'device/washer/deleteCoinPrice',
  },
  'washer, deleted': {
    at: '/washer-home/device-detail/80213402',
    act: async (top, page) => {
      await twice(top, '删除设备');
      await confirmTwice(page, '确认');
    },
    path: 'device/washer/unbind',
  },
};

test('on a slow line every button that writes sends once, however often it is tapped', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  test.slow();
  await signIn('owner');
  const home = page.locator('app-home');
  for (const [what, { at, act, path }] of Object.entries(WRITES)) {
    await test.step(what, async () => {
      const slow = sandbox.faults.add(path, { slowMs: AN_HOUR });
      await open('/index/home');
      await expect(home).toBeVisible();
      await open(at);
      await expect(home).toBeHidden();
      await act(top, page);
      await expect.poll(() => sandbox.requestsTo(path).length, `${what} is sent`).toBeGreaterThan(0);
      slow.lift();
      await expect
        .poll(() => sandbox.requestsTo(path)[0].reply, `${what} is done`)
        .toMatchObject({ code: 0 });
    });
  }
  for (const [what, { path }] of Object.entries(WRITES)) {
    expect(sandbox.requestsTo(path), what).toHaveLength(1);
  }
});
