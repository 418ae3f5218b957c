/*
 * Runs InAppBrowserService against scripted phone answers and checks which native call an address
 * ends in, if any. Each case empties the shared call record, sets the answers, opens one address,
 * then compares both the returned boolean and the recorded calls.
 */
import { phone } from '@native/stand-ins/phone';
import { InAppBrowserService } from './in-app-browser.service';

const view = 'Browser.open';
const app = 'AppLauncher.openUrl';

// The line break keeps "java\nscript:" from matching APP_ADDRESS, so no app is asked and
// openInBrowserView has to turn it down itself.
it.each([
  ['https://help.cn/a', true, view],
  ['HTTP://help.cn/a', true, view],
  ['help/refund.html?id=1', true, view],
  ['weixin://pay', true, app],
  ['tel:13800000001', true, app],
  ['weixin://pay', false, view],
  ['javascript:alert(1)', true, undefined],
  [' JavaScript:alert(1)', false, undefined],
  ['java\nscript:alert(1)', false, undefined],
  ['data:text/html,<script>1</script>', false, undefined],
  ['file:///etc/hosts', true, undefined],
  ['blob:https://example.com/1', true, undefined],
  ['https://', true, undefined],
])('opens %j (an app takes it: %s) by %s', async (url, taken, opener) => {
  phone.calls.length = 0;
  phone.answers = {
    'AppLauncher.canOpenUrl': [{ value: taken }],
    [app]: [{ completed: true }],
    [view]: [{}],
  };
  const opened = await new InAppBrowserService().createBrowser(url);
  expect(opened).toBe(opener !== undefined);
  // Asking whether an app takes the address opens nothing, so that call doesn't count.
  expect(phone.calls.map(({ call }) => call).filter(call => call !== 'AppLauncher.canOpenUrl')).toEqual(
    opener ? [opener] : [],
  );
});

// The phone says yes to any app here, so "tel:" fails by mayOpenUnasked alone; createBrowser opens
// the same number in the table above.
it.each([
  ['https://ads.cn/a', view],
  ['weixin://pay', app],
  ['tel:13800000001', undefined],
  [' itms-Services://?action=download-manifest', undefined],
  ['in\ntent://scan/#Intent;end', undefined],
  ['content://sms', undefined],
  ['javascript:alert(1)', undefined],
])('an advertisement opens %j without a tap: %s', async (url, opener) => {
  phone.calls.length = 0;
  phone.answers = {
    'AppLauncher.canOpenUrl': [{ value: true }],
    [app]: [{ completed: true }],
    [view]: [{}],
  };
  expect(await new InAppBrowserService().openUnasked(url)).toBe(opener !== undefined);
  expect(phone.calls.map(({ call }) => call).filter(call => call !== 'AppLauncher.canOpenUrl')).toEqual(
    opener ? [opener] : [],
  );
});
