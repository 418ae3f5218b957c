/*
 * Covers what the app lays over its pages: version offers, advertisements, message notices and the
 * licence band. The tests put the sandbox into a state before the sign-in or reload at which the
 * app learns of it, answer the overlay and then mostly call homeWorks, which proves with a real
 * click that nothing is left in the way. Plugin calls are recorded by the phone and requests by
 * the sandbox, so their counts show that an action happened, and no more often than it should.
 */
import type { Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { ObjectStore } from '../../sandbox/object-store';
import { Offers } from '../../sandbox/shell/offers';
import { expect, test } from '../fixtures';
import { button, tapTwice, type } from '../hands';

const dialog = (page: Page, name: string) => page.getByRole('alertdialog', { name });

/** The home tab lies free and does what it is asked. */
async function homeWorks(page: Page) {
  // Playwright clicks only once the button itself would receive the click. An overlay left above
  // the page therefore makes this step time out.
  await page.locator('app-category-item button', { hasText: '洗烘' }).click();
  await expect(page).toHaveURL(/#\/washer-home/);
  await page.goBack();
  await expect(page).toHaveURL(/#\/index\/home$/);
}

test('an optional version can be put off, a forced one installs', async ({
  page,
  sandbox,
  signIn,
  phone,
}) => {
  const offers = sandbox.world.the(Offers);
  offers.update('optional');
  await signIn('owner');
  await expect(dialog(page, '发现新版本')).toContainText('设备列表打开更快');
  await button(page, '暂不升级').click();
  await homeWorks(page);

  // Changing the offer reaches the app only with the reload; the session outlives it, so there is
  // no second sign-in.
  offers.update('forced');
  await page.reload();
  await button(page, '查看详情').click();
  await expect
    .poll(() => phone.calls('Browser.open'))
    .toEqual([{ url: expect.stringContaining('/help/release') }]);
  // Reading the release notes must not count as an answer: a forced offer still stands afterwards.
  await expect(dialog(page, '发现新版本')).toBeVisible();
  // Nobody has to install it: the app can be left.
  await phone.pressBack();
  // The first press only warns and the second leaves. App.exitApp is merely recorded here, so the
  // app runs on and the test can continue with the same dialog.
  await expect(page.getByText('再按一次退出')).toBeVisible();
  await phone.pressBack();
  await expect.poll(() => phone.calls('App.exitApp')).toHaveLength(1);

  // Two quick taps begin one update; a failure is reported to the platform as it came, and the next tap tries again.
  await phone.answers('ZelmorAppUpdatePlugin.updateApp', { reject: { errorCode: '1', reason: '空间不足' } });
  await button(page, '直接升级').click();
  await button(page, '直接升级').click();
  // The requests are searched as one string. The plugin's own reason has to come before the app's
  // words for the failure.
  await expect.poll(() => JSON.stringify(sandbox.received)).toMatch(/空间不足.*app下载升级失败/);
  // Read after the failure has been reported, when the first update is over and a second one begun
  // by the other tap would be in the list.
  expect(await phone.calls('ZelmorAppUpdatePlugin.updateApp')).toHaveLength(1);
  await button(page, '直接升级').click();
  await expect(dialog(page, '发现新版本')).toBeHidden();
  await homeWorks(page);
});

test('new screens are installed only from a whole package', async ({ page, sandbox, signIn, phone }) => {
  sandbox.world.the(Offers).update('screens');
  const { objects } = sandbox.world.the(ObjectStore);
  // The entry is kept because the steps below first delete it from the map, then replace it, and
  // at the end put this one back.
  const [name, whole] = [...objects].find(([path]) => path.endsWith('screens.json'))!;
  await signIn('owner');
  // Unlike the optional version, this offer has no button for putting it off.
  await expect(button(page, '暂不升级')).toBeHidden();

  objects.delete(name);
  await button(page, '确定').click();
  await expect(page.getByText('下载失败')).toBeVisible();

  // The file can be fetched again, but it no longer holds what was stored at first: 2.0.35 has
  // become 6.6.6, which also makes it one character shorter.
  const changed = whole.content.toString().replace('2.0.35', '6.6.6');
  objects.set(name, { ...whole, content: Buffer.from(changed) });
  await button(page, '确定').click();
  await expect.poll(() => phone.calls('ZelmorHotUpdatePlugin.installJSFile')).toHaveLength(1);
  // The dialog stands there while the attempt runs as well, so seeing it proves that the offer
  // survived only after the loading sign has gone.
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await expect(dialog(page, '发现新版本')).toBeVisible();

  // They may be on their way for long. Further taps fetch them no second time.
  const fetched = () => phone.calls('ZelmorHotUpdatePlugin.downloadJSFile');
  // The attempts above have already downloaded, so the new calls are counted from here.
  const before = (await fetched()).length;
  await phone.answers('ZelmorHotUpdatePlugin.downloadJSFile', 'silence');
  for (const _ of ['tap', 'further tap']) {
    await button(page, '确定').click();
    // A second of app time after each tap sets the two well apart, so the further tap is refused
    // because a download is running and not as part of a quick double tap.
    await page.clock.runFor(1000);
  }
  expect(await fetched()).toHaveLength(before + 1);
  // The download without an answer would hold up all further taps. The reload starts the app
  // without it.
  await page.reload();

  objects.set(name, whole);
  await button(page, '确定').click();
  await expect(dialog(page, '发现新版本')).toBeHidden();
  await homeWorks(page);
});

test('the advertisement at the start is read, and gives way', async ({ page, sandbox, signIn, phone }) => {
  const offers = sandbox.world.the(Offers);
  offers.advertise('splash', { modelForced: 2, modelReadTime: 30, modelClosedPosition: 0, modelClosed: 1 });
  await signIn('owner');
  const creative = page.getByRole('dialog', { name: '广告' });
  await expect(creative.getByText('开学季')).toBeVisible();
  await expect(page.getByRole('button', { name: /^阅读倒计时 \d+S$/ })).toBeVisible();
  // The countdown follows the page's clock, so its thirty seconds are run through at once before
  // the link and the buttons are tried.
  await page.clock.runFor(30_000);

  // Its links open outside: in the app's place there would be no way back.
  await creative.getByText('查看活动规则').click();
  await expect.poll(() => phone.calls('Browser.open')).toHaveLength(1);
  // Leaving is only recorded, so the advertisement is still there for its other button.
  await button(page, '退出').click();
  await expect.poll(() => phone.calls('App.exitApp')).toHaveLength(1);
  await button(page, '我知道了').click();
  await expect(creative).toBeHidden();
  await expect.poll(() => sandbox.requestsTo('collect/ads/splash/impression')).toHaveLength(2);
  await homeWorks(page);
});

test('odd or missing advertisements leave nothing in the way', async ({
  page,
  sandbox,
  signIn,
  open,
  phone,
}) => {
  const offers = sandbox.world.the(Offers);
  offers.advertise('splash', { creativeNumber: '', extend: undefined });
  offers.advertise('popup', { imageURL: 'oss/ads/gone.png' });
  await signIn('owner');
  // Before the advertisements have come there is nothing in the way either. Waiting until the
  // native splash screen is told to hide makes the empty container below mean something.
  await expect.poll(() => phone.calls('ZelmorSplashPlugin.hide')).not.toHaveLength(0);
  await expect(page.locator('app-ad-plugin > *')).toHaveCount(0);
  await homeWorks(page);

  // Whatever comes later than 750 ms, or not at all, counts as nothing. What home says after it follows nobody elsewhere.
  const owner = sandbox.world.the(Accounts).owner('13800000001')!;
  // With these values home has a notice about the business to show once the popup is settled. The
  // test needs it due, or its absence on another page would prove nothing.
  Object.assign(owner.certification, { registerType: 0, registerNotifyFrequency: { day: 9 } });
  sandbox.faults.add('ads/merchant/bid', { lateMs: 2000 });
  offers.advertise('popup');
  const before = sandbox.requestsTo('ads/merchant/bid').length;
  await page.reload();
  // The new request must be out before home is left. Otherwise there would be no late answer to
  // ignore.
  await expect.poll(() => sandbox.requestsTo('ads/merchant/bid').length).toBeGreaterThan(before);
  await open('/washer-home');
  // Five seconds run well past the 750 ms, so anything that home had put off until then would have
  // come up over the washer page by now.
  await page.clock.runFor(5000);
  await expect(page.locator('app-overlays > * > *')).toHaveCount(0);
});

test('popup and banner lead to what they advertise', async ({ page, sandbox, phone, pass }) => {
  const offers = sandbox.world.the(Offers);
  const owner = sandbox.world.the(Accounts).owner('13800000001')!;
  Object.assign(owner.certification, { registerType: 0, registerNotifyFrequency: { day: 9 } });
  offers.advertise('popup');
  offers.advertise('banner', { creativeNumber: 7, modelContent: '<b onclick="alert(1)">新品上市</b>' });
  await page.goto('/');
  await type(page.getByPlaceholder('请输入手机号'), '13800000001');
  await type(page.getByPlaceholder('请输入登录密码'), 'abc123456');
  await page.getByRole('button', { name: '登录', exact: true }).click();
  // Home asks for it when it opens, and again for the account that has signed in.
  await expect.poll(() => sandbox.requestsTo('collect/ads/popup/impression')).toHaveLength(2);
  const opened = () => phone.calls('Browser.open');

  // The notice on the business waits until the popup is over.
  const popup = page.getByRole('dialog', { name: '广告' });
  await expect(popup.getByRole('button', { name: '查看详情' })).toBeVisible();
  await expect(page.getByText('贵店铺需要公示')).toBeHidden();
  await popup.getByRole('button', { name: '关闭' }).click();
  await expect(page.getByText('贵店铺需要公示')).toBeVisible();
  await expect(popup).toBeHidden();

  // Closing the popup does not keep it from coming again after a reload, and that gives its second
  // button a turn.
  await page.reload();
  await popup.getByRole('button', { name: '查看详情' }).click();
  await expect.poll(opened).toHaveLength(1);
  await expect(popup).toBeHidden();

  // The foot of the page comes out from under the notice.
  const banner = page.locator('app-ad-banner');
  await banner.evaluate(element => element.scrollIntoView({ block: 'center' }));
  await banner.getByRole('button').click();
  await expect.poll(opened).toHaveLength(2);
  // What the banner advertises opens in a dialog of the same name as the popup, so the popup
  // locator finds it too.
  await expect(popup.getByText('新品上市')).toBeVisible();
  await popup.getByRole('button', { name: '关闭' }).click();
  await expect(popup).toBeHidden();
  // The popup was shown twice, closed once and followed once, yet it has one click: closing is not
  // counted as one.
  for (const place of ['popup', 'banner'])
    await expect.poll(() => sandbox.requestsTo(`collect/ads/${place}/click`)).toHaveLength(1);
  await homeWorks(page);

  // Neither lies over sign-in when the session runs out.
  await banner.getByRole('button').click();
  await expect(popup.getByText('新品上市')).toBeVisible();
  // These are 31 days in milliseconds, 2,678,400,000, enough for the session to run out while the
  // dialog is open.
  await pass(31 * 24 * 3_600_000);
  await expect(page).toHaveURL(/#\/login$/);
  await expect(popup).toHaveCount(0);
});

test('messages open as notices', async ({ page, signIn }) => {
  await signIn('owner');
  await page.getByText('待缴费').click();
  await expect(dialog(page, '欠费通知')).toContainText('张通信卡即将到期');
  await button(page, '我知道了').click();
  await expect(dialog(page, '欠费通知')).toBeHidden();

  await page.getByText('待换液').click();
  await expect(dialog(page, '换液提醒')).toContainText(
    '您名下有1台投放器设备已经缺液,(洗衣液:1台,除菌液:1台),',
  );
  await button(page, '暂时不管').click();
  await homeWorks(page);

  // Putting the reminder off leaves the message in place, so it can be opened again to try the
  // other button.
  await page.getByText('待换液').click();
  await button(page, '查看详情').click();
  await expect(page).toHaveURL(/#\/launcher-home\/devices-list\/0$/);
  await expect(dialog(page, '换液提醒')).toBeHidden();
});

test('a business that needs a licence is asked for it, and not too often', async ({
  page,
  sandbox,
  signIn,
}) => {
  const owner = sandbox.world.the(Accounts).owner('13800000001')!;
  const frequency = { registerNotifyFrequency: { day: 4 } };
  // The authStatus of 4 is what the reset has to turn into 0. Both values are read below from this
  // same account object in the sandbox.
  Object.assign(owner.certification, { registerType: 1, authStatus: 4, idAuthType: 0, ...frequency });
  await signIn('owner');
  // The words count only inside an aside, so the same sentence in a dialog is not taken for the
  // band.
  const band = page.getByText('贵店铺需要公示营业执照信息').and(page.locator('aside *'));
  const tab = (name: string) => page.locator('ion-tab-button', { hasText: name }).click();

  // It makes way for what opens over the page.
  await expect(band).toBeVisible();
  await button(page, '绑定设备').click();
  await expect(band).toBeHidden();
  await page.getByRole('dialog', { name: '绑定设备' }).getByRole('button', { name: '关闭' }).click();

  // The page around the band can be used, and the band goes when the page is left.
  await expect(band).toBeVisible();
  await tab('工作台');
  await expect(band).toBeHidden();
  await tab('我的');
  await expect(band).toBeVisible();
  await page.getByText('设置', { exact: true }).click();
  await expect(band).toBeHidden();
  await page.goBack();
  await expect(band).toBeVisible();
  await tab('首页');
  await expect(band).toBeHidden();

  await page.reload();
  await button(page, '查看详情').click();
  await button(page, '办理企业认证').click();
  await expect(dialog(page, '将个人认证转为企业认证')).toBeVisible();
  await button(page, '暂不处理').click();
  // Going as far as the question and then putting it off must leave the account as it was.
  expect(owner.certification.authStatus).toBe(4);

  await page.reload();
  await button(page, '查看详情').click();
  await button(page, '办理企业认证').click();
  // The reset deletes the personal certification, so two quick taps may send it only once. The
  // count is read after the next page has come.
  await tapTwice(button(page, '删除个人认证，办理企业认证'));
  await expect(page).toHaveURL(/#\/my\/enterprise-authentication\?stepIndex=0$/);
  expect(sandbox.requestsTo('commonality/capital/resetIdAuth')).toHaveLength(1);
  expect(owner.certification.authStatus).toBe(0);
  await page.goBack();

  await page.reload();
  await expect.poll(() => sandbox.requestsTo('ads/placement').length).toBeGreaterThan(2);
  await homeWorks(page);
  await expect(band).toBeHidden();
});

test('what comes at once is stacked, advertisements on top', async ({ page, sandbox, signIn }) => {
  const offers = sandbox.world.the(Offers);
  offers.advertise('popup');
  offers.advertise('splash');
  offers.update('optional');
  await signIn('owner');
  const standing = page.locator('app-overlays [aria-modal]');
  await expect(standing).toHaveCount(3);
  // The answers belong to the splash, the popup and the update, in this order. As a covered button
  // cannot be clicked, the loop passes only if they lie in that order from the top down, whatever
  // order they were set up in.
  for (const answer of ['我知道了', '关闭', '暂不升级']) await button(standing, answer).click();
  await expect(standing).toHaveCount(0);
  await homeWorks(page);
});

test.describe('on an iPhone', () => {
  test.use({ userAgent: 'Mozilla/5.0 (iPhone; CPU iPhone OS 17_4 like Mac OS X) AppleWebKit/605.1.15' });

  test('the system installs by link, and no button promises to end the app', async ({
    page,
    sandbox,
    signIn,
    phone,
  }) => {
    const offers = sandbox.world.the(Offers);
    offers.update('forced');
    // Only the part before the blank goes into the address: 3.7.0 (build 12) leads to the folder
    // 3.7.0 in the manifest link below.
    offers.upgrade.franchisee!.version = '3.7.0 (build 12)';
    offers.advertise('splash', { modelClosed: 1 });
    await signIn('owner');
    await expect(button(page, '我知道了')).toBeVisible();
    // The button above is awaited first, because a button that is not there would also pass before
    // the advertisement has come up.
    await expect(button(page, '退出')).toBeHidden();
    await button(page, '我知道了').click();

    await phone.answers('ZelmorAppUpdatePlugin.updateApp', { errorCode: '0' });
    await button(page, '直接升级').click();
    const manifest = 'https://localhost/feapp/app/franchisee_app/dev/3.7.0/manifest.plist';
    await expect
      .poll(() => phone.calls('ZelmorAppUpdatePlugin.updateApp'))
      .toEqual([{ url: `itms-services://?action=download-manifest&url=${manifest}` }]);
  });
});
