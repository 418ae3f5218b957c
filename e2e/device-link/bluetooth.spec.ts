import type { Page } from '@playwright/test';
import type { Sandbox } from '../../sandbox/server';
import { Showers } from '../../sandbox/showers/showers';
import { Washers } from '../../sandbox/washers/washers';
import { expect, test } from '../fixtures';
import { until } from '../hands';
import type { Phone } from '../phone';

const bind = (page: Page) => page.getByRole('button', { name: '绑定淋浴蓝牙' });
const unbind = (page: Page) => page.getByRole('button', { name: '解绑淋浴蓝牙' });
const retry = (page: Page) => page.getByRole('button', { name: '重新再试' });
const close = (page: Page) => page.locator('app-ble-connect').getByRole('button', { name: '关闭' });
const dialog = (page: Page) => page.locator('ion-modal');
/** The shower that the page binds, once it stands in a store. */
const sampleIn = (sandbox: Sandbox) =>
  sandbox.world.the(Showers).all.find(({ macAddress }) => macAddress === 'C8F070010001');

test.beforeEach(async ({ signIn, phone }) => {
  await signIn('owner');
  await phone.allows({});
});

function expectText(page: Page, selector: string, text: string, stepMs?: number) {
  return until(page, () => expect(page.locator(selector)).toContainText(text, { timeout: 100 }), stepMs);
}

interface Trouble {
  /** How long the phone tries, in milliseconds. */
  lasts?: number;
  begin(phone: Phone, sandbox: Sandbox): unknown;
  end(phone: Phone): unknown;
}

const troubles: Record<string, Trouble> = {
  位置未授权或未打开: {
    begin: phone => phone.allows({ locationService: false }),
    end: phone => phone.allows({}),
  },
  连接失败: {
    lasts: 30_000,
    begin: phone => phone.devicesAre('silent'),
    end: phone => phone.devicesAre(undefined),
  },
  没有找到指定设备: {
    begin: phone =>
      phone.answers('ZelmorBluetoothlePlugin.createBLEDirectConnection', { errorCode: '10002' }),
    end: () => undefined,
  },
  设备已停用: {
    begin: (_, sandbox) =>
      sandbox.faults.add('device/shower/ble/report', { answer: 'refusal', message: '设备已停用', times: 1 }),
    end: () => undefined,
  },
};

test.describe('tried by hand', () => {
  test.beforeEach(({ open }) => open('/ble-test'));

  test('a shower is bound and deleted as the dialog says', async ({ page, sandbox, phone }) => {
    await bind(page).click();
    await page.clock.runFor(300);
    await expect(dialog(page)).toContainText('正在连接设备，请不要关闭此页面');

    // Nothing takes the dialog away, or the page that waits for it, while it works.
    await phone.pressBack();
    await phone.emits('ZelmorGesturePlugin', 'ScreenEdgeLeftPanGesture');
    await expect(close(page)).toHaveCount(0);

    await expectText(page, 'app-ble-test', '"errorCode": 0');
    await expect(dialog(page)).toHaveCount(0);
    expect(sampleIn(sandbox)).toMatchObject({ storeId: 1003, deviceNo: '101' });

    await unbind(page).click();
    await expectText(page, 'ion-modal', '正在连接设备');
    await until(page, () => expect(dialog(page)).toHaveCount(0, { timeout: 100 }));
    expect(sampleIn(sandbox)).toBeUndefined();
  });

  for (const [name, trouble] of Object.entries(troubles)) {
    test(`after "${name}" the operator tries again, and the shower is bound`, async ({
      page,
      sandbox,
      phone,
    }) => {
      await trouble.begin(phone, sandbox);
      await bind(page).click();
      await expectText(page, 'ion-modal', '');
      if (trouble.lasts) {
        const written = () => phone.calls('ZelmorBluetoothlePlugin.writeBLECharacteristicValue');
        await expect.poll(written).toHaveLength(1);
        await page.clock.runFor(trouble.lasts);
      }
      await expectText(page, 'ion-toast', name);
      await expect(dialog(page)).toContainText('设备绑定失败');
      expect(sampleIn(sandbox)).toBeUndefined();

      await trouble.end(phone);
      await retry(page).click();
      await expectText(page, 'app-ble-test', '"errorCode": 0');
      expect(sampleIn(sandbox)?.storeId).toBe(1003);
    });
  }

  test('when the last answer to a bind gets lost nobody calls it a failure', async ({ page, sandbox }) => {
    sandbox.faults.add('device/shower/ble/version', { answer: 504, done: true, times: 1 });
    await bind(page).click();
    await expectText(page, 'ion-modal', '设备可能已经绑定成功，请确认结果后再试', 1000);
    await expect(dialog(page)).not.toContainText('失败');

    // Nor is it one when the platform refuses to do it again.
    const refusal = { answer: 'refusal', message: '设备已绑定', times: 1 } as const;
    sandbox.faults.add('device/shower/ble/report', refusal);
    await retry(page).click();
    await expectText(page, 'ion-toast', refusal.message);
    await expect(dialog(page)).toContainText('设备可能已经绑定成功');
  });

  test('when the session ends the operator can sign in at once', async ({ page, sandbox, phone }) => {
    sandbox.faults.add('device/shower/ble/report', { answer: 401, times: 1 });
    await bind(page).click();
    await until(page, () => expect(page).toHaveURL(/login/, { timeout: 100 }));
    await until(page, () => expect(dialog(page)).toHaveCount(0, { timeout: 100 }));
    await expect(page.locator('ion-toast')).not.toContainText('连接失败');
    expect(await phone.calls('ZelmorBluetoothlePlugin.offBLEDirectConnection')).not.toEqual([]);
  });

  test('who closes the dialog after a failure gets the failure', async ({ page, phone }) => {
    await phone.allows({ bluetoothleOpen: false, location: false });
    await unbind(page).click();
    await expectText(page, 'ion-modal', '设备解绑失败');
    await expect(page.getByText('[未开启]')).toHaveCount(2);
    await expect(page.getByRole('button', { name: '去设置' })).toHaveCount(1);

    // The next failure comes at once, and shows what the phone allows by then.
    await phone.allows({ locationService: false });
    await retry(page).click();
    await until(page, () => expect(page.getByText('[未开启]')).toHaveCount(1, { timeout: 100 }));

    // So does the way back from the settings.
    await phone.allows({});
    await phone.emits('App', 'appStateChange', { isActive: true });
    await expect(page.getByText('[未开启]')).toHaveCount(0);

    await phone.pressBack();
    await expect(page.locator('app-ble-test')).toContainText('"errorCode": 5004');
    await expect(dialog(page)).toHaveCount(0);
  });
});

for (const [module, number] of [
  ['Cypress', '6'],
  ['Nordic', '7'],
]) {
  test(`a washer with a ${module} module obeys and is deleted over Bluetooth`, async ({
    page,
    sandbox,
    open,
  }) => {
    const washers = sandbox.world.the(Washers);
    const washer = washers.all.find(({ storeId, deviceNo }) => storeId === 1001 && deviceNo === number)!;
    await open(`/washer-home/device-detail/${washer.virtualId}`);
    await page.getByRole('button', { name: '筒自洁', exact: true }).click();
    await page.getByRole('button', { name: '确认' }).click();
    await expectText(page, 'ion-toast', '操作成功');
    expect(washer.status).toBe('work');

    await page.getByRole('button', { name: '删除设备', exact: true }).click();
    await page.getByRole('button', { name: '确认' }).click();
    await expectText(page, 'ion-toast', '删除成功');
    expect(washers.all).not.toContain(washer);

    // What the washer was told is a key to it, and stands in no record of what happened on the phone.
    const talks = sandbox.received.filter(({ path }) => /\/ble\/.*(control|unbind)$/.test(path));
    const records = () =>
      JSON.stringify(
        sandbox.received.filter(({ path }) => path.startsWith('collect/')).map(({ body }) => body),
      );
    const keys = JSON.stringify(talks.map(({ reply }) => reply)).match(/[\da-f]{20,}/gi);
    expect(talks).toHaveLength(2);
    await expect.poll(records).toContain(talks[1].path);
    expect(keys!.filter(key => records().includes(key))).toEqual([]);
  });
}

test('the dialog opened as a page has nothing to run, and closes', async ({ page, phone, open }) => {
  await open('/ble-connect');
  await expect(page.getByText('设备连接失败')).toBeVisible();
  await expect(retry(page)).toHaveCount(0);
  await close(page).click();
  await expect(page).toHaveURL(/index\/home/);
  expect(await phone.calls('ZelmorBluetoothlePlugin.createBLEDirectConnection')).toEqual([]);
});
