import type { Locator } from '@playwright/test';
import { expect, test as base } from './fixtures';
import { chooseStores, type, until } from './hands';
import type { Phone } from './phone';

/** The page that binds a device, as an operator uses it. */
export class BindForm {
  readonly confirm: Locator;

  constructor(
    private readonly top: Locator,
    private readonly phone: Phone,
  ) {
    this.confirm = top.getByRole('button', { name: '确认绑定' });
  }

  row(name: string) {
    return this.top.locator('app-scan-row').filter({ hasText: name });
  }

  async scan(name: string, code: string) {
    const scans = async () => (await this.phone.calls('ZelmorQRCodePlugin.scanQRCode')).length;
    const before = await scans();
    await this.phone.scans(code);
    await this.row(name).getByRole('button').last().click();
    await expect.poll(scans).toBe(before + 1);
  }

  async fill(deviceNo: string, store = '1号宿舍楼-1楼') {
    await type(this.top.getByLabel('设备编号'), deviceNo);
    await chooseStores(this.top, '江淮理工学院-龙山校区', store);
    await expect(this.top.locator('app-store-row').first()).toContainText(store);
  }

  /** Lets the phone and the device go on until it is bound. */
  expectBound() {
    return until(this.top.page(), () => expect(this.top).toContainText('绑定成功', { timeout: 200 }), 1000);
  }
}

/** A journey with the page that binds a device. */
export const test = base.extend<{ form: BindForm }>({
  form: ({ top, phone }, use) => use(new BindForm(top, phone)),
});
