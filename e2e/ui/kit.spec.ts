/*
 * Checks the behaviour that many pages share: filters, columns on wide screens, the region wheel,
 * lists that load on, taps, page transitions, uploads and the cost of styling. Most tests use an
 * ordinary page as the place to try it out. Timing is made repeatable in two ways: the sandbox
 * holds back answers until a fault is lifted, and `page.clock` moves the page's time on by a
 * chosen amount. Some tests start listening or measuring in the page before they act and await the
 * result afterwards. Touch radius and style tracing rely on Chromium.
 */
import type { Locator } from '@playwright/test';
import { Accounts } from '../../sandbox/accounts/accounts';
import { putObject } from '../../src/app/ui/media/object-store';
import { expect, pullDown, test } from '../fixtures';
import { tap, tapBesidePanel, toast, turnTo, underLine, tapTwice, type } from '../hands';

test('filters narrow a list: subjects, then their stores, then how long', async ({
  page,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/washer-home/device-list/0');
  const box = page.locator('app-filter-box');
  const panel = page.locator('.panel');
  const stores = page.locator('app-washer-device-list .store');
  await expect(stores).toHaveCount(7);

  // Stores depend on the subjects, so without a chosen subject this filter shows only a hint.
  await box.getByRole('button', { name: '营业点' }).click();
  await expect(page.getByText('请先选择主体')).toBeVisible();
  await box.getByRole('button', { name: '主体' }).click();
  await panel.getByText('江淮理工学院-龙山校区').click();
  await panel.getByText('云栖里酒店').click();
  await panel.getByRole('button', { name: '确定（已选2）' }).click();
  await expect(stores).toHaveCount(4);

  await box.getByRole('button', { name: '营业点' }).click();
  await panel.getByText('1号宿舍楼-1楼').click();
  await panel.getByRole('button', { name: '确定（已选1）' }).click();
  await expect(stores).toHaveCount(1);

  // A tap beside the panel drops the chosen stores and keeps the subjects.
  await box.getByRole('button', { name: '持续时间' }).click();
  await tapBesidePanel(page);
  await expect(stores).toHaveCount(4);
  // The last request for the list has to carry the subjects still; the type names only the part
  // that is read here.
  const parameters = sandbox.requestsTo('device/washer/list').at(-1)?.body as {
    parameters: { field: string }[];
  };
  expect(parameters.parameters.map(({ field }) => field)).toContain('serviceSubjectIds');

  // The phone's back button closes the panel, not the page.
  await box.getByRole('button', { name: '持续时间' }).click();
  await expect(panel).toBeVisible();
  await phone.pressBack();
  await expect(panel).toHaveCount(0);
  await expect(stores).toHaveCount(4);
});

test('on a laptop a page stands in a column, and so does what comes up over it', async ({
  page,
  top,
  signIn,
  open,
}) => {
  await page.setViewportSize({ width: 1280, height: 800 });
  await signIn('owner');
  await open('/washer-home/start-record');
  const standsInColumn = async (place: Locator) => {
    // A column of 432 in a window of 1280 leaves 848, half of it on each side: 424. It is polled
    // because panels may still be moving in.
    await expect.poll(() => place.boundingBox()).toMatchObject({ x: 424, width: 432 });
  };
  await standsInColumn(top);
  await top.getByRole('button', { name: '操作类型' }).tap();
  await standsInColumn(page.locator('.panel'));
  await page.locator('.backdrop').tap({ position: { x: 200, y: 600 } });
  await top.getByRole('button', { name: /^开始时间/ }).tap();
  await standsInColumn(page.locator('app-wheel'));
});

test('the region wheel never mixes a province with the cities of another', async ({
  page,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/edit-service-subject?name=学校');
  const region = page.getByRole('button', { name: '请选择区域' });
  const column = (index: number) => page.locator('app-wheel ion-picker-column').nth(index);
  // Polls the entry under the middle line of a column, as the wheel needs time to settle. Column 0
  // holds the provinces, 1 the cities and 2 the districts.
  const stands = (index: number, text: string) =>
    expect.poll(() => underLine(column(index)), { message: `column ${index}` }).toBe(text);
  const confirm = page.locator('app-wheel').getByRole('button', { name: '确定' });

  // Two taps while the lists are on their way open one wheel.
  const late = sandbox.faults.add('commonality/commonMethod/province/list', { lateMs: 60_000 });
  await tapTwice(region);
  late.lift();
  await stands(1, '北京市');
  await stands(2, '东城区');

  // A list that does not come takes the wheel back.
  sandbox.faults.add('commonality/commonMethod/city/list', {
    answer: 'refusal',
    message: '系统繁忙',
    times: 1,
  });
  await column(0).getByText('天津市').click();
  await expect(page.getByText('系统繁忙')).toBeVisible();
  await stands(0, '北京市');

  // Confirming while the cities are on their way chooses nothing that the operator has not seen.
  const slow = sandbox.faults.add('commonality/commonMethod/city/list', { lateMs: 60_000, times: 1 });
  await turnTo(column(0), '天津市');
  // This confirmation comes while the cities of the new province are still held back. It must
  // leave the wheel open, which is checked once the lists have arrived.
  await confirm.click();
  await page.clock.runFor(200);
  slow.lift();
  await stands(2, '和平区');
  await expect(page.locator('app-wheel')).toBeVisible();
  await confirm.click();
  // Province, city and district follow each other without a gap, hence 天津市 twice: it is a province
  // and its only city.
  await expect(region).toContainText('天津市天津市和平区');
});

test('a list that was read to its end and begins anew can be read to its end again', async ({
  page,
  top,
  sandbox,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/complain-list');
  const rows = top.locator('app-complain-item');
  // Where the last row is on the screen already, a thumb still flings on.
  const readToEnd = () =>
    expect(async () => {
      await top.locator('ion-content').evaluate((content: HTMLIonContentElement) => content.scrollToBottom());
      await expect(top.getByText('～我是有底线的～')).toBeVisible({ timeout: 500 });
    }).toPass();
  await readToEnd();
  await rows.first().scrollIntoViewIfNeeded();
  await pullDown(page);
  // Back to the first page of ten: reading to the end from here shows that the earlier end was
  // forgotten.
  await expect(rows).toHaveCount(10);

  // Its next page fails behind an open complaint, and the answer to that one has the list asked for anew.
  const path = 'complaint/questionList';
  // The next page is held back and then refused, once only, so that the reading at the end of the
  // test can succeed.
  const slow = sandbox.faults.add(path, { slowMs: 60_000, answer: 'refusal', message: '系统繁忙', times: 1 });
  const asked = sandbox.requestsTo(path).length;
  // Scrolls until exactly one more request has gone out. Without this the complaint could be
  // opened before the page was asked for.
  await expect(async () => {
    await rows.last().scrollIntoViewIfNeeded();
    expect(sandbox.requestsTo(path)).toHaveLength(asked + 1);
  }).toPass();
  await rows.last().click();
  await tap(top, '设备已修好，给您带来不便，敬请谅解。');
  // The refusal now arrives while the complaint covers the list; submitting the answer afterwards
  // makes the list start anew.
  slow.lift();
  await expect(toast(page)).toContainText('系统繁忙');
  await tap(top, '提交');
  await expect(rows.first()).toBeVisible();
  await readToEnd();
});

test('taps count as fast as a thumb goes, as long as what they meet stands', async ({
  page,
  top,
  signIn,
  open,
}) => {
  // Taps one place after another and moves the page's clock on by the pause, so the distance
  // between taps is the same on a slow machine.
  const inTurn = async (places: Locator[], pauseMs: number) => {
    for (const place of places) {
      await place.tap();
      await page.clock.runFor(pauseMs);
    }
  };
  await signIn('owner');
  await open('/shower-home/calibration?virtualId=70020006');
  const ratio = top.getByRole('textbox', { name: '出水比率' });
  await type(ratio, '90');
  // Eight taps, 200 milliseconds apart, from 90 to 98: a single lost tap would show in the figure.
  // The same locator can be repeated because it is looked up anew for each tap.
  await inTurn(Array(8).fill(top.getByRole('button', { name: '增加' })), 200);
  await expect(ratio).toHaveValue('98');

  await open('/washer-home/statistics');
  await top.getByRole('button', { name: '全部学校/酒店/公寓' }).tap();
  const schools = ['江淮理工学院-龙山校区', '青禾公寓-滨江店', '云栖里酒店'];
  await inTurn(
    schools.map(name => top.getByRole('checkbox', { name, exact: true })),
    400,
  );
  // Given an array, this compares number and order too, so exactly these three must be ticked.
  await expect(top.getByRole('checkbox', { checked: true })).toHaveText(schools);
});

test('a thumb that also covers the next row means the one under its middle', async ({
  page,
  top,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/set-service-phone/1/edit?storeId=1001');
  const row = (await top.locator('.row', { hasText: '产品类型' }).boundingBox())!;
  // The middle of the touch lies 9 pixels below the middle of the row, and the radius of 23
  // reaches down to 32 below it, over the edge into the next row.
  const thumb = { x: 200, y: row.y + row.height / 2 + 9, radiusX: 23, radiusY: 23 };
  // Not awaited yet: the listener has to be in place before the touch. The promise resolves with
  // the text of the row that received the click.
  const tapped = page.evaluate(
    () =>
      new Promise(resolve =>
        addEventListener('click', ({ target }) => resolve((target as Element).closest('.row')?.textContent)),
      ),
  );
  // Playwright's own tap knows only a point; a touch with a radius has to go through the DevTools
  // protocol.
  const session = await page.context().newCDPSession(page);
  await session.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: [thumb] });
  await session.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
  expect(await tapped).toContain('产品类型');
});

test('two quick taps on the back arrow close one page, and one more at a person’s pace the next', async ({
  page,
  signIn,
}) => {
  await signIn('owner');
  await page.getByText('我的', { exact: true }).tap();
  await page.getByText('设置', { exact: true }).tap();
  await page.getByText('更换密码').tap();
  const form = page.locator('app-changepassword');
  // Measured once and tapped by coordinates, because the second tap must hit whatever lies there
  // after the form, and its button, have gone.
  const { x, y } = (await form.getByRole('button', { name: '返回' }).boundingBox())!;
  const tapBack = () => page.touchscreen.tap(x + 20, y + 20);
  // With the clock paused no time passes between the first two taps, however long the checks take
  // in between.
  await page.clock.pauseAt((await page.evaluate(() => Date.now())) + 1000);
  await tapBack();
  await expect(form).toHaveCount(0);
  await tapBack();
  await page.clock.runFor(600);
  // Only the first tap counted: the settings are still open. After 600 milliseconds the next one
  // is accepted and closes them.
  await expect(page).toHaveURL(/#\/setting$/);
  await tapBack();
  await page.clock.runFor(600);
  await expect(page).toHaveURL(/#\/index\/my$/);
});

test('a page on its way in takes no tap', async ({ page, signIn }) => {
  // Runs before the app's own scripts, so Ionic finds the setting when it starts and plays the
  // transitions.
  await page.addInitScript(() => Object.assign(window, { Ionic: { config: { animated: true } } }));
  await signIn('owner');
  // What of a page the operator's next tap would meet, once a frame until the new one stands.
  const hit = page.evaluate(async () => {
    const found = new Set<string | undefined>();
    const opacity = () => {
      const entering = document.querySelector('app-washer-home');
      // Zero as long as the new page does not exist, which keeps the loop waiting for it.
      return entering ? Number(getComputedStyle(entering).opacity) : 0;
    };
    while (opacity() < 1) {
      // Notes which page, if there is one, lies at this point in the current frame. The set keeps
      // each answer once.
      if (document.querySelector('app-washer-home'))
        found.add(document.elementFromPoint(195, 420)?.closest('ion-router-outlet > * > *')?.localName);
      await new Promise(requestAnimationFrame);
    }
    return [...found];
  });
  await page.locator('app-category-item button').first().click();
  // A single `undefined` means that no page was hit in any sampled frame. An empty list would fail
  // as well: it would mean that the transition was not observed at all.
  expect(await hit).toEqual([undefined]);
});

test('no late answer moves what can be tapped on the homes and lists of devices', async ({
  top,
  sandbox,
  signIn,
  open,
}) => {
  /** Where the buttons stand, by their words without the figures in them. */
  const places = () =>
    top.locator('button').evaluateAll(buttons =>
      Object.fromEntries(
        buttons.map(button => {
          // The key leaves out spaces, digits, dots and hyphens, so a button keeps its name when a
          // placeholder turns into a number: 空闲：-- and 空闲：12 both become 空闲：.
          const { x, y } = button.getBoundingClientRect();
          return [button.textContent.replace(/[\s\d.-]/g, ''), [x, y]];
        }),
      ),
    );
  // The first word of each row goes into the paths that are held back; the other two are the home
  // and the list to open.
  const areas = [
    ['washer', '/washer-home', '/washer-home/device-list/0'],
    ['water', '/clearwater-home', '/clearwater-home/devices-list/0'],
    ['shower', '/shower-home', '/shower-home/device-list/0'],
    ['power_controller', '/control-box-home', '/control-box-home/device-list/0'],
    ['washing_partner', '/launcher-home', '/launcher-home/devices-list/0'],
    ['washer', '/norvubox-home', '/norvubox-home/device-list/0'],
  ];
  await signIn('owner');
  for (const [kind, ...addresses] of areas) {
    for (const address of addresses) {
      const late = [`statistics/${kind}/overview`, `device/${kind}/tab/list`, `order/${kind}/all/count`].map(
        path => sandbox.faults.add(path, { lateMs: 60_000 }),
      );
      await open(address);
      // The positions are taken as soon as buttons or stores are there, while the figures are
      // still on their way.
      await expect(top.locator('app-order-meter button, .store').first()).toBeVisible();
      const before = await places();
      for (const fault of late) fault.lift();
      // The placeholders have to be gone before measuring again, or the late answers might not
      // have been drawn yet.
      await expect(top, address).not.toContainText('--');
      const after = await places();
      const moved = Object.keys(before).filter(name =>
        before[name].some((at, axis) => Math.abs(at - after[name]?.[axis]) > 8),
      );
      expect(moved, address).toEqual([]);
    }
  }
});

test('the object store takes a picture only as it is signed, and gives it back', async ({
  sandbox,
  request,
  signIn,
}) => {
  const account = await signIn('owner');
  const headers = { Authorization: `Bearer ${sandbox.world.the(Accounts).token(account)}` };
  const { data } = await (await request.get('/api/manager_app/v1/oss/sts/getToken', { headers })).json();
  // The answer calls the token `securityToken`, while `putObject` is given it as `stsToken`,
  // together with the address of the bucket in the sandbox.
  const access = { ...data, stsToken: data.securityToken, url: `${sandbox.address}/oss/${data.bucket}/` };
  const picture = new Blob(['a picture'], { type: 'image/jpeg' });

  const address = await putObject(access, `${data.userIconDir}/front`, picture);
  expect(await (await request.get(address)).text()).toBe('a picture');
  // The same access with another secret gives another signature, which the store refuses with 403.
  await expect(putObject({ ...access, accessKeySecret: 'guessed' }, 'x', picture)).rejects.toThrow('403');
  // Two hours later the access that worked above is refused: it holds only for a time.
  sandbox.world.pass(2 * 60 * 60_000);
  await expect(putObject(access, 'x', picture)).rejects.toThrow('403');
});

test('a page that opens leaves the styles of the one below alone', async ({
  browser,
  page,
  signIn,
  open,
}) => {
  await signIn('owner');
  await open('/sales-points-home');
  await page.locator('app-subject-card > *').first().click();
  await page.locator('app-sales-points-item').first().click();
  await page.locator('app-outlets-management .card').first().waitFor();
  // Changing only the hash does not reload the document, so the app goes on running with the pages
  // opened before.
  await page.evaluate(() => (location.hash = '/index/home'));
  const washers = page.locator('app-category-item button').first();
  await washers.waitFor();

  await browser.startTracing(page, { categories: ['devtools.timeline'] });
  await washers.click();
  // The counts have to be drawn before the tracing stops, so that the styling they cause is
  // measured too.
  await expect(page.locator('app-washer-home')).toContainText(/空闲：\d/);
  const { traceEvents } = JSON.parse(String(await browser.stopTracing())) as {
    traceEvents: { name: string; args: { elementCount?: number } }[];
  };
  // Takes the number of elements from each style update and zero from all other events, so that
  // the maximum is the largest single update.
  const styled = traceEvents.map(({ name, args }) => (name === 'UpdateLayoutTree' && args.elementCount) || 0);
  // One rule like `.store:has(…) > :first-child`, for any element at all, has those of all pages styled anew: 390.
  expect(Math.max(...styled)).toBeLessThan(250);
});
