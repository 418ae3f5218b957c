/*
 * Lists the writes that have to do with accounts, as data for whoever runs them. Each entry has
 * the address to open, the actions that lead up to the write, and the path of the request they
 * should end in. Buttons are mostly pressed through `twice` or `save`, and the four entries that
 * need a code sent to a mobile share `enterCode`.
 */
import { PASSWORD } from '../../sandbox/accounts/accounts';
import { SmsCodes } from '../../sandbox/sms-codes';
import { expect } from '../fixtures';
import { tap, type } from '../hands';
import { asked, fill, type Hands, save, twice, type Write } from '../writes';

/** Has a code sent to this mobile, and types it in. */
async function enterCode({ top, sandbox }: Hands, mobile: string) {
  const codes = sandbox.world.the(SmsCodes);
  // The button is pressed twice, yet the check at the end allows one request for this mobile.
  // Requests for other numbers are left out of that count, so codes sent in earlier entries do not
  // disturb it.
  await twice(top, '获取验证码');
  await expect.poll(() => codes.of(mobile)).toBeTruthy();
  await type(top.getByPlaceholder('请输入验证码'), codes.of(mobile)!);
  expect(sandbox.requestsTo('user/captcha').filter(({ body }) => sameMobile(body, mobile))).toHaveLength(1);
}
const sameMobile = (body: unknown, mobile: string) => (body as { mobile: string }).mobile === mobile;

export const ACCOUNTS: Record<string, Write> = {
  registration: {
    at: '/register',
    act: async hands => {
      await fill(hands.top, '13711110001', PASSWORD, PASSWORD);
      await enterCode(hands, '13711110001');
      await hands.top.getByText('我已阅读').click();
      await twice(hands.top, '确定');
    },
    path: 'user/register',
  },
  'registration of somebody else': {
    at: '/entrust',
    act: async hands => {
      await fill(hands.top, '13711110002', '13711110003', PASSWORD, PASSWORD);
      // The code goes to the second number, 13711110003, and not to the one typed first.
      await enterCode(hands, '13711110003');
      await hands.top.getByRole('checkbox').click();
      await twice(hands.top, '确定');
    },
    path: 'user/agentRegister',
  },
  'forgotten password': {
    at: '/forgetpassword',
    act: async hands => {
      await fill(hands.top, '13800000003', '', PASSWORD, PASSWORD);
      await enterCode(hands, '13800000003');
      await twice(hands.top, '验证');
    },
    path: 'user/findPassword',
  },
  'sign-in': {
    at: '/login?showBackBtn=true',
    act: async ({ top }) => {
      await fill(top, '13800000001', PASSWORD);
      await twice(top, '登录');
    },
    path: 'user/login',
  },
  alias: {
    at: '/setting',
    act: async ({ top, page }) => {
      await top.getByText('备注名').first().click();
      await type(page.getByPlaceholder('请输入备注名'), '老周');
      await twice(page, '确定');
    },
    path: 'user/alias/update',
  },
  password: {
    at: '/changepassword',
    act: async hands => {
      await fill(hands.top, PASSWORD, 'abc1234567', 'abc1234567');
      await save(hands);
    },
    path: 'user/changePassword',
  },
  mobile: {
    at: '/setphone',
    act: async hands => {
      await fill(hands.top, '13711110004');
      await enterCode(hands, '13711110004');
      await twice(hands.top, '更换手机号');
    },
    path: 'user/changeMobile',
  },
  'new role': {
    at: '/update-role/default/create',
    act: async hands => {
      await fill(hands.top, '夜班');
      await save(hands);
    },
    path: 'user/role/create',
  },
  role: { at: '/update-role/11/update', act: asked('保存', '继续'), path: 'user/role/update' },
  'role, deleted': { at: '/update-role/14/update', act: asked('删除', '确认'), path: 'user/role/delete' },
  'new account of the staff': {
    at: '/personnel-detail/default',
    act: async hands => {
      const { top } = hands;
      await fill(top, '夜班小宋', '13812345678', 'night123', 'night123');
      await top.getByText('管辖范围').click();
      await top.getByText('江淮理工学院-龙山校区').click();
      await top.getByText('1号宿舍楼-3楼').click();
      await tap(top, '确认');
      await top.getByText('选择角色', { exact: true }).click();
      await top.locator('app-role-item').first().click();
      // Choosing a role takes a moment to reach the form. Saving while it still asks for one would
      // not lead to the request.
      await expect(top.getByText('请先选择角色')).toBeHidden();
      await save(hands);
    },
    path: 'user/manager/create',
  },
  'account of the staff': { at: '/personnel-detail/6', act: save, path: 'user/manager/update' },
  'account of the staff, deleted': {
    at: '/personnel-detail/6',
    act: asked('删除'),
    path: 'manager/deleteManager',
  },
  'sign-in of the staff': {
    at: '/memberin',
    act: async ({ top }) => {
      // The last value is the owner's mobile, and it is the number that the `mobile` entry changes
      // to, not 13800000001. This entry therefore counts on that change having been made before.
      await fill(top, '13800000002', PASSWORD, '13711110004');
      await twice(top, '登录');
    },
    path: 'user/manager/login',
  },
};
