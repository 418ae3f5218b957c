import type { Locator, Page } from '@playwright/test';
import { expect } from '../fixtures';
import { chooseStores } from '../hands';
import type { Phone } from '../phone';

/** The page that binds a washer or a power controller, as an operator uses it. */
export class BindForm {
  readonly confirm: Locator;

  constructor(
    private readonly page: Page,
    private readonly top: Locator,
    private readonly phone: Phone,
  ) {
    this.confirm = top.getByRole('button', { name: '确认绑定' });
  }

  row(name: string) {
    return this.top.locator('app-scan-row').filter({ hasText: name });
  }

  async scan(name: '用户二维码' | '设备二维码', code: string) {
    const scans = async () => (await this.phone.calls('ZelmorQRCodePlugin.scanQRCode')).length;
    const before = await scans();
    await this.phone.scans(code);
    await this.row(name).getByRole('button').last().click();
    await expect.poll(scans).toBe(before + 1);
  }

  async fill(deviceNo: string, store = '1号宿舍楼-1楼') {
    await this.top.getByLabel('设备编号').fill(deviceNo);
    await chooseStores(this.top, '江淮理工学院-龙山校区', store);
    await expect(this.top.locator('app-store-row')).toContainText(store);
  }

  /** Lets the phone and the washer go on until the washer is bound. */
  async expectBound() {
    await expect(async () => {
      await this.page.clock.runFor(1000);
      await expect(this.top).toContainText('绑定成功', { timeout: 200 });
    }).toPass();
  }
}
