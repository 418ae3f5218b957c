/*
 * Walks through the home tab as an operator would: income and waiting figures, scanning, the tab
 * bar, the menus and a survey. The sandbox holds the data, so a test reads its expected figures
 * and codes from `sandbox.world` and then looks for them on the page. Faults added to the sandbox
 * make a reply wrong, late or missing at a chosen moment, and lifting one lets things go on. The
 * sandbox is reset for each test, but within a test the steps build on each other, since a later
 * check often depends on what the phone has kept from an earlier one.
 */
import type { Locator, Page } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { Devices } from '../../sandbox/devices/devices';
import { Waiting } from '../../sandbox/home/home';
import { Ledger } from '../../sandbox/ledger';
import { Launchers } from '../../sandbox/launchers/launchers';
import { Controllers } from '../../sandbox/power-controllers/controllers';
import { Showers } from '../../sandbox/showers/showers';
import { Washers } from '../../sandbox/washers/washers';
import { Waters } from '../../sandbox/water/waters';
import { accountEntry, expect, pullDown, stored, test } from '../fixtures';
import { tapHastily, tapTwice } from '../hands';

/**
 * `hasText` matches part of a text, so a count beside the name doesn't matter.
 */
const tile = (page: Page, name: string) => page.locator('app-category-item button', { hasText: name });
const shortcut = (page: Page, name: string) => page.locator('app-home-feature button', { hasText: name });
/**
 * Only presses the button. What the camera reads has to be set with `phone.scans` before.
 */
const scan = (page: Page) => page.getByRole('button', { name: '扫一扫' }).click();

/** Puts the account of 林小满, a staff member, beside the one in use. */
async function addStaffAccount(page: Page, accounts: Accounts) {
  // The same number as `staff` in the fixtures, looked up directly because signing in would
  // replace the owner's session.
  const staff = accounts.withMobile('13800000002');
  // The entry is built out here, where the sandbox's accounts are, and handed to the page as plain
  // data. It carries no `isCurrent`, so the owner stays the account in use.
  await page.evaluate(
    one => {
      // `signIn` must have run before: it writes the list `al`. Without it the parsed value would
      // be null, and spreading that throws.
      const list = JSON.parse(localStorage.getItem('al')!);
      localStorage.setItem('al', JSON.stringify([...list, one]));
    },
    accountEntry(staff, accounts),
  );
  return staff;
}

/**
 * The account must already be in the phone's list. The last line waits until the header bears the
 * new name, so that what follows doesn't read the figures of the account before.
 */
async function switchTo(page: Page, name: string) {
  await page.getByRole('button', { name: '切换 >' }).click();
  await page.getByRole('button', { name }).first().click();
  await expect(page.getByRole('button', { name: `${name} 切换 >` })).toBeVisible();
}

test('owner and staff on one phone each see their own business', async ({ page, sandbox, signIn }) => {
  const owner = await signIn('owner');
  const staff = await addStaffAccount(page, sandbox.world.the(Accounts));
  const waiting = sandbox.world.the(Waiting);
  // Midnight in the same time zone as `START`, on the same day.
  const today = sandbox.world.the(Ledger).income(owner, Date.parse('2026-05-20T00:00:00+08:00'));

  // Income waits for a pull; after that it is there at once.
  await expect(page.getByText('今日收入').locator('..')).toContainText('--');
  await pullDown(page);
  // The ledger counts in hundredths. Dividing drops trailing zeros, but a part of the text is
  // enough: 12350 becomes "123.5", which is found in "123.50".
  await expect(page.getByText('今日收入').locator('..')).toContainText(String(today / 100));
  // The last digit of the minute is left open, because the phone's clock runs on during the test:
  // 10:00 to 10:09 all match.
  await expect(page.getByText('数据更新于2026.05.20 10:0')).toBeVisible();
  await expect(shortcut(page, '问题反馈')).toHaveText(`问题反馈 ${waiting.complaints(owner)}`);
  await expect(shortcut(page, '资金收入')).toBeVisible();

  // A pull that brings nothing says so, and leaves the figures with their time.
  const lost = sandbox.faults.add('capital/franchiseeInfo/checkYesterdayIncome', { answer: 'wrong types' });
  // The fault stays until it is lifted, so this pull cannot succeed. The old sum must still be
  // there beside the message.
  await pullDown(page);
  await expect(page.getByText('数据更新失败')).toBeVisible();
  await expect(page.getByText('今日收入').locator('..')).toContainText(String(today / 100));
  lost.lift();

  // The owner's income is still on its way when the staff member takes over.
  const path = 'capital/franchiseeInfo/checkYesterdayIncome';
  // Holds back one request only, so that later ones for the same path are answered normally.
  const held = sandbox.faults.add(path, { lateMs: 60_000, times: 1 });
  // Listening starts before the pull; otherwise the request could be gone before anyone waits for
  // it.
  const asked = page.waitForRequest(`**/${path}`);
  await pullDown(page);
  // The switch must come after the request has left, or there would be no owner's reply to arrive
  // at the wrong account.
  await asked;
  await switchTo(page, staff.username);
  held.lift();

  await expect(shortcut(page, '问题反馈')).toHaveText(`问题反馈 ${waiting.complaints(staff)}`);
  await expect(page.getByText('今日收入')).toBeHidden();
  await expect(shortcut(page, '资金收入')).toBeHidden();
  await expect(page.getByText(`您名下有${waiting.liquid(staff).count}台投放器设备需要换液。`)).toBeVisible();
  // `stored` gives null for a missing key, so this shows that the owner's late reply was not kept
  // under the staff member's id.
  expect(await stored(page, `homeIncomeCache_${staff.id}`)).toBeNull();

  // Nobody pulls after this switch, so the income has to appear by itself.
  await switchTo(page, owner.username);
  await expect(page.getByText('今日收入').locator('..')).toContainText(String(today / 100));
  await expect(shortcut(page, '问题反馈')).toHaveText(`问题反馈 ${waiting.complaints(owner)}`);
});

test('what waits comes late, and answers no tap on its way to a shortcut', async ({
  page,
  sandbox,
  signIn,
}) => {
  // Set before signing in, because home asks for its notifications as it opens.
  const held = sandbox.faults.add('homeNotification', { lateMs: 60_000 });
  await signIn('owner');
  // Measured while the notifications are still missing: this is where a finger would be aiming.
  const { x, y } = (await shortcut(page, '问题反馈').boundingBox())!;
  // Not awaited yet. The loop has to be running in the page before the reply is let go, so that it
  // catches the moment of arrival.
  const met = page.evaluate(
    async ([x, y]) => {
      while (!document.querySelector('app-home .arrives')) await new Promise(requestAnimationFrame);
      // Gives the text of the button that a tap would hit at that point, or undefined if there is
      // none. While things move, no button may lie there.
      return document.elementFromPoint(x, y)?.closest('button')?.textContent;
    },
    [x + 5, y + 5],
  );
  held.lift();
  expect(await met).toBeUndefined();
  await expect(page.getByText('消息提醒')).toBeVisible();

  // The next start has them at once, in the place where they were.
  sandbox.faults.add('homeNotification', { slowMs: 3_600_000 });
  // The new fault delays the answer by an hour, so what shows after the reload must come from what
  // the phone kept.
  await page.reload();
  await expect(page.getByText('消息提醒')).toBeVisible();
});

test('a scan leads to whatever the code stands for', async ({ page, sandbox, signIn, phone }) => {
  await signIn('owner');
  const [washer] = sandbox.world.the(Washers).all;
  // The order matters: the first entry is the machine and the second the tap, and they lead to
  // different pages.
  const [machine, tap] = sandbox.world.the(Waters).all;
  const [launcher] = sandbox.world.the(Launchers).all;

  // Each address is compared as a part of the whole one. Those that end without an id check just
  // which page opens.
  const places: [code: string, url: string | RegExp][] = [
    [washer.qrCode, `#/washer-home/device-detail/${washer.virtualId}`],
    [tap.qrCode, `#/clearwater-home/device-detail/${tap.virtualId}`],
    [machine.qrCode, `#/clearwater-home/norvu-machine-detail/${machine.virtualId}`],
    [sandbox.world.the(Showers).all[0].qrCode, '#/shower-home/device-detail/'],
    [launcher.qrCode, `#/launcher-home/device-detail/${launcher.virtualId}`],
    [sandbox.world.the(Controllers).all[0].qrCode, '#/control-box-home/device-detail/'],
    [sandbox.world.the(Washers).boxes[0].qrCode, '#/norvubox-home/device-detail/'],
    ['SN2605180001', '#/clearwater-home/bind-guide?sn=SN2605180001&version=RO-800'],
    ['LX0001', '#/clearwater-home/norvu-filter/inactive?filterInfo='],
    ['LX0002', '#/clearwater-home/norvu-filter/detail?qrCode=LX0002'],
  ];
  for (const [code, url] of places) {
    await phone.scans(code);
    await scan(page);
    // The code is passed as the message, so a failure tells which row of the table it belongs to.
    await expect.poll(() => page.url(), code).toContain(url);
    // The filter's data travels in the address as encoded JSON, so it is decoded before the
    // comparison.
    if (code === 'LX0001')
      expect(decodeURIComponent(page.url())).toContain('"filterName":"PP棉滤芯","remainTime":180');
    // The scan button belongs to home, so the next round has to start there again.
    await page.goBack();
    await expect(page).toHaveURL(/#\/index\/home$/);
  }

  // Nobody has bound this one yet: the alert leads on to binding.
  await phone.scans('NV60990001');
  await scan(page);
  // The loading overlay has to be gone before the alert's button is tapped.
  await expect(page.locator('ion-loading')).toHaveCount(0);
  await page.getByRole('button', { name: '去绑定' }).click();
  await expect(
    page.getByRole('dialog', { name: '绑定设备' }).getByRole('button', { name: '洗烘' }),
  ).toBeVisible();
});

test('a scan says why nothing opens', async ({ page, sandbox, signIn, phone }) => {
  const staff = await signIn('staff');
  // Read before the permission is taken away below, while the clerk still sees washers. The same
  // washer is scanned again afterwards and refused.
  const seen = sandbox.world.the(Devices).seenBy(staff);
  const washer = seen.find(({ category }) => category === 'washer')!;

  const fault = sandbox.faults.add('device/all/scanDevice', { answer: 'broken off' });
  await phone.scans(washer.qrCode);
  await scan(page);
  await expect(page.getByText('网络异常')).toBeVisible();
  fault.lift();

  // The owner has taken the right to see washers from this clerk, who may bind nothing either.
  staff.staff!.excludePermissions.push(1000);
  // The three texts differ, so a message left over from one scan cannot pass for the answer to the
  // next.
  const answers: [string, string][] = [
    ['NV60990001', '设备未绑定'],
    ['somebody else’s', '无法识别该二维码'],
    [washer.qrCode, '无权限查看该类型设备'],
  ];
  for (const [code, text] of answers) {
    await phone.scans(code);
    await scan(page);
    await expect(page.getByText(text)).toBeVisible();
  }
  await expect(page).toHaveURL(/#\/index\/home$/);
});

test('the tabs keep their pages under those that they open', async ({ page, signIn }) => {
  await signIn('owner');
  const tab = (name: string) => page.locator('ion-tab-button', { hasText: name }).click();

  await tab('工作台');
  await expect(page.getByRole('button', { name: '修改密码' })).toBeVisible();
  await expect(page.getByRole('button', { name: '营业点' })).toBeHidden();
  await page.getByRole('button', { name: '营业时间' }).click();
  await page.getByRole('button', { name: '公共淋浴' }).click();
  await expect(page).toHaveURL(/#\/business-hours\/6$/);
  // Back leads to the tab from which the page was opened, not to home.
  await page.goBack();
  await expect(page).toHaveURL(/#\/index\/function-center$/);
  // The last group comes up to the top edge like the others, and no further.
  await page.getByRole('button', { name: '其他' }).click();
  // The wheel scrolls whatever lies under the pointer, so it is first put over the page. The
  // distance is meant to be far more than there is to scroll.
  await page.mouse.move(195, 400);
  await page.mouse.wheel(0, 5000);
  // With a ratio of 1 the whole button has to be visible. Scrolling too far would push it out of
  // view.
  await expect(page.getByRole('button', { name: '帮助中心' })).toBeInViewport({ ratio: 1 });

  await tab('我的');
  await page.getByRole('button', { name: '实名认证 已认证' }).click();
  await expect(page).toHaveURL(/#\/my\/certification-result$/);
  await page.goBack();
  await page.getByRole('button', { name: '银行卡' }).click();
  await expect(page).toHaveURL(/#\/my\/bank-result$/);
  await page.goBack();

  await tab('首页');
  await expect(tile(page, '洗烘')).toBeVisible();
});

test('menus lead to their pages, and the back button takes away one thing at a time', async ({
  page,
  signIn,
  phone,
}) => {
  // On a slow phone too nothing is left under home.
  await page.route('**/chunk-*.js', route => setTimeout(() => void route.continue(), 100));
  await signIn('owner');
  await expect(tile(page, '洗烘')).toBeVisible();
  await expect(page.locator('app-splash')).toHaveCount(0);

  const kinds = page.getByRole('dialog', { name: '绑定设备' });
  // The second tap lands in the same place 100 ms later, when the panel may already be there. It
  // must neither close the panel nor choose something in it.
  await tapTwice(shortcut(page, '绑定设备'));
  await expect(kinds).toBeVisible();
  await phone.pressBack();
  await expect(kinds).toBeHidden();
  // The back button has used itself up on the panel: home is still the page.
  await expect(page).toHaveURL(/#\/index\/home$/);

  const ways: [entry: string, kind: string, url: string][] = [
    ['绑定设备', '饮用水', '#/clearwater-home/bind-devices'],
    ['设备', '洗烘', '#/washer-home/device-list/0'],
    ['计费价格', '投放器', '#/price-home?id=5&type=washingPartner'],
  ];
  for (const [entry, kind, url] of ways) {
    // `exact` is needed because "设备" is also part of "绑定设备".
    await page.getByRole('button', { name: entry, exact: true }).click();
    await page.getByRole('dialog', { name: entry }).getByRole('button', { name: kind }).click();
    await expect.poll(() => page.url(), url).toContain(url);
    await page.goBack();
    await expect(page).toHaveURL(/#\/index\/home$/);
  }
});

test('the brand survey asks once, and loses no answer', async ({ page, sandbox, signIn }) => {
  // Name and value are the same, so the answers can be recognised by their words in the request
  // that is sent.
  const option = (name: string) => ({ name, value: name });
  // Just the first question takes several answers and needs "下一步". In the other two a tap on an
  // option leads on by itself.
  const json = {
    version: '1',
    title: '品牌调研',
    list: [
      { name: '您看重什么？', isMultiple: true, options: [option('耐用'), option('省电')] },
      { name: '您会推荐吗？', options: [option('会'), option('不会')] },
      { name: '多久来一次？', options: [option('每周'), option('每月')] },
    ],
  };
  // Has to be in place before signing in, because home asks for the survey. The star at the end
  // allows for a query.
  await page.route('**/data/questionnaire.json*', route => route.fulfill({ json }));
  await signIn('owner');
  const survey = page.getByRole('dialog', { name: '品牌调研' });
  // Goes on without choosing anything, which leaves the first question open on purpose.
  await survey.getByRole('button', { name: '下一步' }).click();
  // A hasty finger answers no question that nobody has read.
  const [yes, weekly] = ['会', '每周'].map(name => survey.getByRole('button', { name, exact: true }));
  const stands = (place: Locator) => expect(place).toBeInViewport({ ratio: 0.99 });
  await stands(yes);
  // The first tap answers the second question. The others fall on the same spot as soon as the
  // third question stands there, and must not count as its answer.
  await tapHastily(page, yes, () => stands(weekly));
  await weekly.click();

  // The first question went unanswered: the survey leads back to it.
  await expect(page.getByText('请填写完整')).toBeVisible();
  await survey.getByRole('button', { name: '省电' }).click();
  await survey.getByRole('button', { name: '下一步' }).click();
  // Chooses differently from the first round, so the request shows whether the later answer is the
  // one that counts.
  await survey.getByRole('button', { name: '不会' }).click();
  await tapTwice(survey.getByRole('button', { name: '每月' }));
  await expect(page.getByText('感谢参与品牌调研')).toBeVisible();
  // Records of this request name the survey, too.
  const sent = () =>
    sandbox.requestsTo('collect/logstores/app/track').map(({ body }) => JSON.stringify(body));
  const answers = () => sent().filter(text => text.includes('提交问卷-提交'));
  // Polled because the record is sent in the background. The list must hold exactly one entry, so
  // the double tap on the last option may not submit twice.
  await expect.poll(answers).toEqual([expect.stringMatching(/省电.*不会.*每月/)]);

  await page.reload();
  // Waits for home to be drawn first; on a page that is still empty the next check would pass at
  // once.
  await expect(tile(page, '洗烘')).toBeVisible();
  await expect(page.getByText('您看重什么？')).toBeHidden();
});
