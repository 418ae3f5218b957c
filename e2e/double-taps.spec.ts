import type { Locator, Page } from '@playwright/test';
import { Accounts, PASSWORD } from '../sandbox/accounts/accounts';
import { BankCards } from '../sandbox/finance/bank-cards';
import { Launchers } from '../sandbox/launchers/launchers';
import {
  type BoundController,
  Controllers,
  type KeptControllerOrder,
} from '../sandbox/power-controllers/controllers';
import type { Sandbox } from '../sandbox/server';
import { Feedback } from '../sandbox/service-quality/feedback';
import { Inspections } from '../sandbox/service-quality/inspections';
import { SmsCodes } from '../sandbox/sms-codes';
import { Coupons } from '../sandbox/marketing/coupons';
import { type KeptShowerOrder, Showers } from '../sandbox/showers/showers';
import { CloudCards } from '../sandbox/tickets/cloud-cards';
import { type KeptWasherOrder, Washers } from '../sandbox/washers/washers';
import { type KeptWaterOrder, Waters } from '../sandbox/water/waters';
import type { World } from '../sandbox/world';
import { expect, test } from './fixtures';
import { button, chooseStores, tap } from './hands';
import { chooseSchool } from './marketing/school';
import type { Phone } from './phone';

const AN_HOUR = 3_600_000;

interface Hands {
  top: Locator;
  page: Page;
  phone: Phone;
  sandbox: Sandbox;
}

interface Write {
  at: string | ((world: World) => string);
  /** Ends with the tap after which the request goes out. */
  act: (hands: Hands) => Promise<unknown>;
  path: string;
  /** What the operator hears in the end. */
  says?: string;
  /** Money or a machine hangs on it: he leaves before the answer has come, comes back, and does it all again. */
  isDear?: true;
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

/** Has a code sent to this mobile, and types it in. */
async function enterCode({ top, sandbox }: Hands, mobile: string) {
  const codes = sandbox.world.the(SmsCodes);
  await twice(top, '获取验证码');
  await expect.poll(() => codes.of(mobile)).toBeTruthy();
  await top.getByPlaceholder('请输入验证码').fill(codes.of(mobile)!);
  expect(sandbox.requestsTo('user/captcha').filter(({ body }) => sameMobile(body, mobile))).toHaveLength(1);
}
const sameMobile = (body: unknown, mobile: string) => (body as { mobile: string }).mobile === mobile;

const save = ({ top }: Hands) => twice(top, '保存');
/** Taps a button, and answers its question. */
const asked =
  (name: string, answer = '确定') =>
  async ({ top, page }: Hands) => {
    await twice(top, name);
    await confirmTwice(page, answer);
  };

const ACCOUNTS: Record<string, Write> = {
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
      await page.getByPlaceholder('请输入备注名').fill('老周');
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
      await fill(top, '13800000002', PASSWORD, '13711110004');
      await twice(top, '登录');
    },
    path: 'user/manager/login',
  },
};

const ROOMS = '/room-management?storeId=1003&serviceSubjectId=101';
const storeAt = (storeId: number) =>
  `/outlets-management/detail?serviceSubjectId=101&storeId=${storeId}&storeName=1楼&approvedStatus=02`;

const STORES: Record<string, Write> = {
  'new school': {
    at: '/edit-service-subject?name=学校',
    act: async hands => {
      const { top, page } = hands;
      await top.getByLabel('学校名称').fill('青湖大学');
      await top.getByRole('button', { name: '请选择区域' }).click();
      await tap(page, '确定');
      // The wheel names the place twice until it has gone.
      await expect(page.locator('ion-modal.wheel')).toHaveCount(0);
      await expect(top.getByText('北京市')).toBeVisible();
      await top.getByLabel('详细地址').fill('集贤北路1318号');
      await save(hands);
    },
    path: 'commonality/serviceSubject/create',
  },
  school: {
    at: '/edit-service-subject?serviceSubjectId=101',
    act: save,
    path: 'commonality/serviceSubject/update',
  },
  'school, deleted': {
    at: '/edit-service-subject?serviceSubjectId=104',
    act: asked('删除'),
    path: 'commonality/serviceSubject/delete',
  },
  'new store': {
    at: '/outlets-management/add?serviceSubjectId=102&serviceSubjectName=青禾公寓-滨江店',
    act: async ({ top }) => {
      await top.getByLabel('楼名', { exact: true }).fill('9号楼');
      await top.getByLabel('楼层', { exact: true }).fill('1楼');
      await top.getByRole('button', { name: '洗烘' }).click();
      await top.getByLabel('经度').fill('117.04');
      await top.getByLabel('纬度').fill('30.61');
      await top.getByLabel('客服电话').fill('400-820-1234');
      await twice(top, '确定');
    },
    path: 'commonality/store/create',
    isDear: true,
  },
  store: { at: storeAt(1001), act: ({ top }) => twice(top, '确定'), path: 'commonality/store/update' },
  'store, deleted': { at: storeAt(1004), act: asked('删除'), path: 'commonality/store/delete' },
  'new room': {
    at: ROOMS,
    act: async ({ top, page }) => {
      await twice(top, '+新建房间');
      await page.getByPlaceholder('输入房间号').fill('909');
      await confirmTwice(page, '新建');
    },
    path: 'commonality/room/create',
  },
  'next room': {
    at: ROOMS,
    act: ({ top }) => twice(top, '房间号+1'),
    path: 'commonality/room/createNextRoom',
    isDear: true,
  },
  'rooms, deleted': {
    at: ROOMS,
    act: async ({ top, page }) => {
      await tap(top, '批量删除');
      await tap(top, '101');
      await twice(page, '确认并删除');
    },
    path: 'commonality/room/delete',
  },
  hours: {
    at: '/set-business-hours/1/edit?storeId=1001',
    act: ({ top }) => twice(top, '确认提交'),
    path: 'commonality/store/batchModifyStoreBusinessTime',
  },
  'service phone': {
    at: '/set-service-phone/1/edit?storeId=1001&mobile=13800000001',
    act: ({ top }) => twice(top, '确认提交'),
    path: 'commonality/store/batchModifyStoreMobile',
  },
  'place on the map': {
    at: '/bat-set-location',
    act: async hands => {
      await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
      await hands.top.getByLabel('经度').fill('120.12');
      await hands.top.getByLabel('纬度').fill('30.27');
      await save(hands);
    },
    path: 'commonality/store/updateStorePosition',
    says: '批量修改营业点成功',
  },
};

const washerAt = (virtualId: number) => `/washer-home/device-detail/${virtualId}`;
const COIN_BOX = '/washer-home/washer-coin?virtualId=80213402&isSlotMachine=true';

/** A switch for the washers of many stores. */
const storeSwitch = (page: string, path: string): Write => ({
  at: `/washer-home/${page}`,
  act: async hands => {
    await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
    await save(hands);
  },
  path: `commonality/store/${path}`,
});

const WASHERS: Record<string, Write> = {
  'self-cleaning of a store': storeSwitch('bat-selfclean', 'updateSelfClean'),
  'reservations of a store': storeSwitch('bat-reserve', 'updateReservationEnable'),
  'hot washing of a store': storeSwitch('bat-hightemperaturewash', 'updateWaterTemp'),
  'parameters of a program': {
    at: '/washer-home/bat-params?deviceTypeId=1',
    act: async ({ top, page }) => {
      await chooseStores(top, '青禾公寓-滨江店', 'A座-2楼');
      await top.getByRole('button', { name: /设置$/ }).first().click();
      await twice(page, '保存');
    },
    path: 'device/washer/store/params',
  },

  restart: {
    at: washerAt(80213401),
    act: asked('重启', '确认'),
    path: 'device/washer/control/switchOff',
    isDear: true,
  },
  draining: { at: washerAt(80213413), act: asked('排水', '确认'), path: 'device/washer/control/drain' },
  cleaning: { at: washerAt(80213413), act: asked('筒自洁', '确认'), path: 'device/washer/control/selfClean' },
  'going on after a fault': {
    at: washerAt(80213427),
    act: asked('继续运行', '确认'),
    path: 'device/washer/control/continueWash',
  },
  'setting idle': { at: washerAt(80213403), act: asked('置为空闲', '确认'), path: 'device/washer/reset' },
  'remote start': {
    at: washerAt(80213415),
    act: async ({ top, page }) => {
      await twice(top, '远程启动');
      await twice(page, '单脱水');
    },
    path: 'device/washer/batchStart/execute',
    isDear: true,
  },

  'number of a washer': {
    at: washerAt(80213402),
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await page.locator('ion-alert textarea').fill('000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/modifyNo',
  },
  'code of a washer': {
    at: washerAt(80213402),
    act: async ({ top, phone }) => {
      await phone.scans('6620499001');
      await twice(top, '更换用户二维码');
    },
    path: 'device/washer/modifyQrCode',
  },
  'washer, out of use': {
    at: washerAt(80213402),
    act: async ({ top, page }) => {
      await top.getByRole('switch').dblclick({ delay: 50 });
      await confirmTwice(page, '确认');
      await page.locator('ion-alert textarea').fill('等配件');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/disuse',
  },
  'coin prices': {
    at: COIN_BOX,
    act: async hands => {
      await hands.top.getByText('设置投币价格').click();
      await save(hands);
    },
    path: 'device/washer/setCoinPrice',
  },
  'coin box, deleted': {
    at: COIN_BOX,
    act: ({ top }) => twice(top, '删除投币机'),
    path: 'device/washer/deleteCoinPrice',
  },
  'washer, deleted': {
    at: washerAt(80213402),
    act: asked('删除设备', '确认'),
    path: 'device/washer/unbind',
    isDear: true,
  },
  'washer out of reach, deleted': {
    at: washerAt(80213407),
    act: asked('强制删除', '确认'),
    path: 'device/washer/forceDelete',
  },
};

const orderAt = (fits: (order: KeptWasherOrder) => boolean) => (world: World) => {
  const { id, expired } = world.the(Washers).orders.findLast(fits)!;
  return `/washer-home/order-details?id=${id}&expired=${expired}`;
};
const isOver = (order: KeptWasherOrder) =>
  !!order.isHistoryOrder && !order.isCashBack && !order.isCouponBack && !order.couponPrice;

const ORDERS: Record<string, Write> = {
  refund: {
    at: orderAt(isOver),
    act: asked('退款'),
    path: 'manager/compensateMoney',
    says: '订单退款成功',
    isDear: true,
  },
  coupon: {
    at: orderAt(isOver),
    act: asked('返券'),
    path: 'manager/compensateCoupon',
    says: '订单退券成功！',
    isDear: true,
  },
  'early end': {
    at: orderAt(({ expired }) => !!expired),
    act: asked('提前结束'),
    path: 'order/washer/close',
    says: '提前结束成功！',
    isDear: true,
  },
  start: {
    at: orderAt(({ status }) => status === 20),
    act: asked('远程启动'),
    path: 'order/washer/startDevice',
    says: '远程启动成功！',
    isDear: true,
  },
  'setting idle': {
    at: orderAt(({ status }) => status === 21),
    act: asked('置为空闲', '确认'),
    path: 'device/washer/reset',
    isDear: true,
  },
};

/** Lets the showers of a store run without payment, in one of the ways that "管理" offers. */
const freeForMany =
  (way: string) =>
  async ({ top, page }: Hands) => {
    await tap(top, '管理');
    await tap(page, way);
    await top.getByText('1号宿舍楼-1楼').click();
    await top.getByRole('checkbox', { name: '全选' }).click();
    await tap(page, '设置为免费用水');
    await twice(page, '确认');
  };
const showerAt = (virtualId: number) => `/shower-home/device-detail/${virtualId}`;
const showerOrderAt = (fits: (order: KeptShowerOrder) => boolean) => (world: World) =>
  `/shower-home/order-detail?id=${world.the(Showers).orders.findLast(fits)!.id}`;

const SHOWERS: Record<string, Write> = {
  refund: {
    at: showerOrderAt(({ payFlag }) => payFlag === 1),
    act: asked('退款（原路返回）'),
    path: 'order/shower/refund',
    says: '订单退款成功',
    isDear: true,
  },
  'early end': {
    at: showerOrderAt(({ expired }) => expired),
    act: asked('提前结束'),
    path: 'order/shower/close',
    says: '订单结束成功',
    isDear: true,
  },
  'free water': {
    at: showerAt(70020006),
    act: async ({ top, page }) => {
      await top.locator('app-free-water').getByRole('switch').first().dblclick({ delay: 50 });
      await twice(page, '确认');
    },
    path: 'device/shower/freeWater',
    isDear: true,
  },
  'free water without the network': {
    at: showerAt(70020006),
    act: async ({ top, page }) => {
      await top.locator('app-free-water').getByRole('switch').last().dblclick({ delay: 50 });
      await twice(page, '确认');
    },
    path: 'device/shower/freeWaterOfflineBatch',
    says: '脱网模式设置免费模式成功',
    isDear: true,
  },
  restart: {
    at: showerAt(70020006),
    act: asked('重启', '确认'),
    path: 'device/shower/reboot',
    isDear: true,
  },
  'shower, out of use': {
    at: showerAt(70020006),
    act: async ({ top, page }) => {
      await top.getByRole('switch').first().dblclick({ delay: 50 });
      await confirmTwice(page, '确定');
    },
    path: 'device/shower/disuse',
  },
  'number of a shower': {
    at: showerAt(70020006),
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await page.locator('ion-alert textarea').fill('000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/shower/updateDeviceNo',
    says: '修改成功！',
  },
  'free water for many': {
    at: '/shower-home/device-list/0',
    act: freeForMany('设置联网免费'),
    path: 'device/shower/freeWaterBatch',
    says: '批量设置免费用水成功！',
    isDear: true,
  },
  'free water without the network for many': {
    at: '/shower-home/device-list/0',
    act: freeForMany('设置脱网免费'),
    path: 'device/shower/freeWaterOfflineBatch',
    says: '批量设置，成功',
    isDear: true,
  },
  'missing water, looked into': {
    at: '/shower-home/device-list/0',
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-1楼').click();
      await tap(top, '出水故障');
      await twice(page, '已线下排查，解除故障');
    },
    path: 'device/shower/resetFlowErr',
    says: '操作成功',
  },
  'suspicion, taken back': {
    at: '/shower-home/device-list/0',
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-1楼').click();
      await tap(top, '阀体异常');
      await twice(page, '已线下排查，解除故障');
    },
    path: 'device/shower/resetValveErr',
    says: '操作成功',
  },
  password: {
    at: '/shower-home/setpassword?virtualId=70020006',
    act: async hands => {
      await hands.top.getByLabel('修改密码').fill('00000007');
      await hands.top.getByLabel('确认密码').fill('00000007');
      await save(hands);
    },
    path: 'device/shower/updatePassword',
    says: '密码修改成功',
  },
  calibration: {
    at: '/shower-home/calibration?virtualId=70020006',
    act: async hands => {
      await expect(hands.top.getByLabel('脉冲当量')).toHaveValue('680');
      await save(hands);
    },
    path: 'device/shower/calibration',
  },
  'keys that obey a lighter touch': {
    at: '/shower-home/key-sensitivity?virtualId=70020006',
    act: async ({ top, page, sandbox }) => {
      await expect
        .poll(() => sandbox.requestsTo('device/shower/keySensitivityQuery').at(-1)?.reply)
        .toBeTruthy();
      await expect(page.locator('ion-loading:visible')).toHaveCount(0);
      await tap(top, '删除');
      await twice(page, '开始执行');
    },
    path: 'device/shower/keySensitivityUpdate',
    says: '同步成功，按键灵敏度已修改',
  },
  'shower, deleted': {
    at: showerAt(70020006),
    act: asked('删除设备'),
    path: 'device/shower/wifi/unbind',
    isDear: true,
  },
  'new router': {
    at: '/shower-home/router-detail',
    act: async hands => {
      await fill(hands.top, 'Longshan-Gym', 'longshan2026', '体育馆');
      await save(hands);
    },
    path: 'commonality/router/create',
    isDear: true,
  },
  router: {
    // The list has counted a device that has gone meanwhile.
    at: '/shower-home/router-detail?id=302&deviceCount=1',
    act: async hands => {
      await save(hands);
      await twice(hands.page, '开始执行');
    },
    path: 'commonality/router/update',
    says: '修改成功！',
  },
  'router, deleted': {
    at: '/shower-home/router-detail?id=302&deviceCount=0',
    act: asked('删除', '删除'),
    path: 'commonality/router/delete',
  },
};

const launcherAt = (virtualId: number) => `/launcher-home/device-detail/${virtualId}`;

const LAUNCHERS: Record<string, Write> = {
  coupon: {
    at: world => {
      const { id } = world.the(Launchers).orders.findLast(row => row.payFlag === 1 && !row.shareRatio)!;
      return `/launcher-home/order-details?id=${id}`;
    },
    act: asked('返洗衣液券'),
    path: 'order/washing_partner/franchiseePlate/refundCoupon',
    says: '订单返券成功！',
    isDear: true,
  },
  'new bottle': {
    at: launcherAt(66010002),
    act: async ({ top, phone }) => {
      await phone.scans('YT9001');
      await twice(top, '激活洗衣液');
    },
    path: 'device/washing_partner/liquid/active',
    says: '激活成功！',
    isDear: true,
  },
  unlocking: {
    at: launcherAt(66010002),
    act: asked('开锁'),
    path: 'device/washing_partner/control/unlock',
    says: '执行【开锁】操作成功',
    isDear: true,
  },
  'reading of the levels': {
    at: launcherAt(66010002),
    act: asked('液位检测'),
    path: 'device/washing_partner/control/query/liquid',
    says: '执行【液位检测】操作成功',
  },
  'launcher, out of use': {
    at: launcherAt(66010001),
    act: ({ top }) => top.getByRole('switch').dblclick({ delay: 50 }),
    path: 'device/washing_partner/disuse',
    says: '操作成功',
  },
  'launcher, deleted': {
    at: launcherAt(66010001),
    act: asked('删除设备'),
    path: 'device/washing_partner/unbind',
    isDear: true,
  },
};

const controllerAt = (fits: (controller: BoundController) => boolean) => (world: World) =>
  `/control-box-home/device-detail/${world.the(Controllers).all.find(fits)!.virtualId}`;
const isUnused = ({ is4G, left, right }: BoundController) => is4G && !left.order && !right.order;
const controllerOrder = (world: World) => {
  const paid = ({ status, payFlag, isCashBack, isCouponBack }: KeptControllerOrder) =>
    status === 50 && payFlag === 1 && !isCashBack && !isCouponBack;
  return `/control-box-home/order-details?id=${world.the(Controllers).orders.findLast(paid)!.id}`;
};

const CONTROLLER = '60020001';

const CONTROLLERS: Record<string, Write> = {
  refund: {
    at: controllerOrder,
    act: asked('退款'),
    path: 'order/power_controller/compensateMoney',
    says: '订单退款成功',
    isDear: true,
  },
  coupon: {
    at: controllerOrder,
    act: asked('返券'),
    path: 'order/power_controller/compensateCoupon',
    says: '订单退券成功！',
    isDear: true,
  },
  'setting idle': {
    at: controllerAt(({ is4G, left }) => is4G && !!left.order),
    act: asked('置为空闲', '确认'),
    path: 'device/power_controller/reset',
    says: '操作成功！',
    isDear: true,
  },
  'port, out of use': {
    at: controllerAt(isUnused),
    act: async ({ top, page }) => {
      await top.getByRole('switch').first().dblclick({ delay: 50 });
      await confirmTwice(page, '确认');
      await page.locator('ion-alert textarea').fill('风筒损坏');
      await confirmTwice(page, '继续');
    },
    path: 'device/power_controller/disuse',
    says: '操作成功',
  },
  'number of a controller': {
    at: controllerAt(isUnused),
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await page.locator('ion-alert textarea').fill('000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/power_controller/modifyNo',
    says: '设备编号修改成功',
  },
  'code of a controller': {
    at: controllerAt(isUnused),
    act: async ({ top, phone, sandbox }) => {
      await phone.scans(sandbox.world.the(Controllers).stickers[0]);
      await twice(top, '更换');
    },
    path: 'device/power_controller/modifyQrCode',
    says: '用户二维码修改成功',
  },
  'number of a controller, by the older address': {
    at: `/modify-device/${CONTROLLER}`,
    act: async ({ top }) => {
      await top.getByLabel('设备编号').fill('000124');
      await twice(top, '确认');
    },
    path: `controlBox/devices/${CONTROLLER}/update`,
    says: '修改成功！',
  },
  'controller, deleted': {
    at: controllerAt(isUnused),
    act: asked('删除设备', '确认'),
    path: 'device/power_controller/unbind',
    isDear: true,
  },
  'controller out of reach, deleted': {
    at: controllerAt(({ is4G, left, right }) => !is4G && !left.order && !right.order),
    act: asked('强制删除', '确认'),
    path: 'device/power_controller/forceDelete',
    isDear: true,
  },
};

const boxOrder = (world: World) => {
  const { id } = world.the(Washers).boxOrders.findLast(isOver)!;
  return `/norvubox-home/order-detail?id=${id}`;
};
const boxAt = (world: World) =>
  `/norvubox-home/device-detail/${world.the(Washers).boxes.find(({ status }) => status === 'idle')!.virtualId}`;

const BOXES: Record<string, Write> = {
  'number of a box': {
    at: boxAt,
    act: async ({ top, page }) => {
      await twice(top, '修改设备编号');
      await page.locator('ion-alert textarea').fill('000123');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/modifyNo',
    says: '修改成功！',
  },
  'code of a box': {
    at: boxAt,
    act: async ({ top, phone }) => {
      await phone.scans('6620499001');
      await twice(top, '更换用户二维码');
    },
    path: 'device/washer/modifyQrCode',
    says: '修改成功！',
  },
  refund: {
    at: boxOrder,
    act: asked('退款'),
    path: 'manager/compensateMoney',
    says: '订单退款成功',
    isDear: true,
  },
  coupon: {
    at: boxOrder,
    act: asked('返券'),
    path: 'manager/compensateCoupon',
    says: '订单退券成功！',
    isDear: true,
  },
  'box, out of use': {
    at: boxAt,
    act: async ({ top, page }) => {
      await top.getByRole('switch').dblclick({ delay: 50 });
      await confirmTwice(page, '确认');
      await page.locator('ion-alert textarea').fill('等配件');
      await confirmTwice(page, '确定');
    },
    path: 'device/washer/disuse',
    says: '操作成功',
  },
};

const waterAt = (virtualId: number) => `/clearwater-home/device-detail/${virtualId}`;

const waterOrderAt = (fits: (order: KeptWaterOrder) => boolean) => (world: World) =>
  `/clearwater-home/order-details?id=${world.the(Waters).orders.findLast(fits)!.id}`;

const WATER: Record<string, Write> = {
  'water, refund': {
    at: waterOrderAt(({ payFlag, payment }) => payFlag === 1 && payment > 0),
    act: asked('退款(原路返回)'),
    path: 'order/water/refund',
    says: '订单退款成功',
    isDear: true,
  },
  'water, early end': {
    at: waterOrderAt(({ expired }) => expired),
    act: asked('提前结束'),
    path: 'order/water/close',
    says: '订单结束成功',
    isDear: true,
  },
  'free water': {
    at: waterAt(70010002),
    act: async ({ top, page }) => {
      await top.getByRole('switch').last().dblclick({ delay: 50 });
      await confirmTwice(page, '确定');
    },
    path: 'device/water/freeWater',
    isDear: true,
  },
  'water, out of use': {
    at: waterAt(70010003),
    act: async ({ top, page }) => {
      await top.getByRole('switch').first().dblclick({ delay: 50 });
      await confirmTwice(page, '确定');
    },
    path: 'device/water/disuse',
  },
  draining: { at: waterAt(70010002), act: asked('开始排水'), path: 'device/water/drainWater' },
  'new filter': {
    at: waterAt(70010002),
    act: ({ top }) => twice(top.locator('.filter').first(), '复位'),
    path: 'device/water/resetFilter',
    says: 'PP复位成功',
  },
  'power off': {
    at: waterAt(70010002),
    act: asked('关机'),
    path: 'device/water/shutdown',
    isDear: true,
  },
  heating: {
    at: '/clearwater-home/set-temperature?virtualId=70010003',
    act: save,
    path: 'device/water/temperature',
    says: '指令执行成功，设备参数已调整！',
  },
  'water, calibration': {
    at: '/clearwater-home/calibration?virtualId=70010003',
    act: save,
    path: 'device/water/calibration',
    says: '校准水量设置成功',
  },
  timers: {
    at: '/clearwater-home/drainage-water?virtualId=70010002',
    act: save,
    path: 'device/water/cronUpsert',
    says: '定时任务设置成功',
  },
  'codes of outlets': {
    at: '/clearwater-home/qrcode?virtualId=70010004',
    act: save,
    path: 'device/water/updateQrcode',
    says: '二维码更换成功',
  },
  'number of a device': {
    at: waterAt(70010004),
    act: async ({ top }) => {
      await tap(top, '展开更多');
      const number = top.getByRole('textbox', { name: '设备编号' });
      await number.fill('902');
      await number.blur();
      await number.focus();
      await number.blur();
    },
    path: 'device/water/updateDeviceNo',
  },
  'password of a device': {
    at: '/clearwater-home/setpassword?virtualId=70010003',
    act: async hands => {
      const fields = hands.top.getByPlaceholder('请输入6-8位数字');
      await fields.first().fill('012345');
      await fields.last().fill('012345');
      await save(hands);
    },
    path: 'device/water/updatePassword',
    says: '密码修改成功',
  },
  'missing water, looked into': {
    at: '/clearwater-home/devices-list/0',
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-1楼').click();
      await tap(top, '出水故障');
      await twice(page, '已线下排查，解除故障');
    },
    path: 'device/water/resetFlowErr',
  },
  'heating of many': {
    at: '/clearwater-home/devices-list/0',
    act: async ({ top, page }) => {
      await top.getByText('1号宿舍楼-3楼').click();
      await tap(top, '管理');
      await top.getByRole('checkbox', { name: '全选' }).click();
      await tap(page, '批量设置温度');
      await twice(top, '确定执行');
    },
    path: 'device/water/batchSetWaterTemperature',
  },
  'passwords of many': {
    at: '/bat-set-password?type=water&categoryType=3',
    act: async hands => {
      await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
      await hands.top.getByLabel('修改密码').fill('012345');
      await hands.top.getByLabel('确认密码').fill('012345');
      await save(hands);
    },
    path: 'device/water/batchSetDevicePassword',
  },
  'measures of many': {
    at: '/bat-set-watereffuentratio?type=water&categoryType=3',
    act: async hands => {
      await chooseStores(hands.top, '青禾公寓-滨江店', 'A座-2楼');
      await hands.top.getByRole('textbox', { name: '出水比率（%）' }).fill('99');
      await save(hands);
    },
    path: 'device/water/batchSetDeviceTap',
  },
  'water, deleted': {
    at: waterAt(70010005),
    act: asked('删除设备'),
    path: 'device/water/unbind',
    isDear: true,
  },
};

const WATER_MACHINE = '70010001';
const machineAt = `/clearwater-home/norvu-machine-detail/${WATER_MACHINE}`;

const WATER_MACHINES: Record<string, Write> = {
  'eco temperatures': {
    at: machineAt,
    act: async ({ top, page }) => {
      await tap(top, '节能参数');
      await twice(page, '保存设置');
    },
    path: 'device/water/setEcoConf',
    says: '设置成功',
  },
  'eco schedule': {
    at: machineAt,
    act: async ({ top, page }) => {
      await tap(top, '定时未设置');
      await twice(page, '开启定时节能');
    },
    path: 'device/water/cronUpsert',
    says: '定时设置成功',
  },
  'eco mode': {
    at: machineAt,
    act: ({ top }) => top.locator('app-eco-mode').getByRole('switch').dblclick({ delay: 50 }),
    path: 'device/water/setEco',
  },
  'dynamic code': {
    at: machineAt,
    act: ({ top }) => twice(top, '生成动态码'),
    path: 'device/water/genDynamicCode',
    says: '动态码生成成功',
  },
  'water for a measure': {
    at: `/clearwater-home/norvu-machine-calibration?virtualId=${WATER_MACHINE}`,
    act: async ({ top, page }) => {
      await button(top, '快速校准').first().click();
      await button(page, '启动出水(500ml)').first().dblclick({ delay: 50 });
    },
    path: 'device/takeWater',
    says: '指令已下发，请按机器上的取水键',
  },
  cartridges: {
    at: `/clearwater-home/norvu-filter/active?deviceId=${WATER_MACHINE}&filterInfo={"category":"PP","filterNo":1}`,
    act: async ({ top, phone }) => {
      await phone.scans('LX0001');
      await tap(top, '扫码更换');
      await top.getByText('点击确认按钮后生效').waitFor();
      await twice(top, '确认激活');
    },
    path: 'device/water/filter/active',
    says: '滤芯激活成功',
  },
  draining: {
    at: `/clearwater-home/norvu-machine-drainwater?deviceId=${WATER_MACHINE}&isDraining=0&temperature=50`,
    act: ({ top }) => twice(top, '确认排水'),
    path: 'device/water/drainWater',
    says: '正在排水中',
  },
};

const OWNER = '13800000001';
const enterSentCode = ({ top, sandbox }: Hands) =>
  top.getByPlaceholder('请输入验证码').fill(sandbox.world.the(SmsCodes).send(OWNER));

async function fillCard(hands: Hands) {
  const { top } = hands;
  await top.getByLabel('银行账户').fill('34001628608053001234');
  await top.getByLabel('开户行名称').fill('龙山支行');
  await enterSentCode(hands);
  await top.getByRole('checkbox').click();
  await twice(top, '开始绑定');
}
const ENTERPRISE = '/my/enterprise-authentication?stepIndex=0';

const FINANCE: Record<string, Write> = {
  withdrawal: {
    at: '/my/transferout',
    act: async hands => {
      await hands.top.getByLabel('饮水').fill('10');
      await enterSentCode(hands);
      await twice(hands.top, '确认转出');
    },
    path: 'capital/withdraw',
    says: '转出成功！',
  },
  'bank card': {
    at: '/my/bind-bank-card?type=2',
    act: fillCard,
    path: 'bankCard/createCard',
    says: '银行卡绑定成功',
  },
  'bank card, changed': {
    at: '/my/bind-bank-card?type=2&isEdit=1',
    act: fillCard,
    path: 'bankCard/updateCard',
    says: '银行卡绑定成功',
  },
  'bank card, deleted': { at: '/my/bank-result', act: asked('删除'), path: 'bankCard/deleteCard' },
  'bank card, applied for again': {
    at: world => {
      // What the review has refused.
      world.the(BankCards).all[0].approvedStatus = 3;
      return '/my/bank-result';
    },
    act: ({ top }) => twice(top, '重新申请'),
    path: 'bankCard/deleteCard',
  },
  'photo of a certificate': {
    at: world => {
      Object.assign(world.the(Accounts).withMobile(OWNER).certification, { authStatus: 0 });
      return ENTERPRISE;
    },
    act: async ({ top, page, phone }) => {
      await phone.photographs();
      await twice(top, '拍摄营业执照');
      await twice(page, '相册');
    },
    path: 'commonality/capital/uploadIdAuth',
  },
  certification: {
    at: ENTERPRISE,
    act: async ({ top }) => {
      await fill(top, '明远洗衣', '91340800MA2N0001X7', '周明远', '34080219850312071X', '安庆市');
      await twice(top, '下一步');
    },
    path: 'commonality/capital/registerIdAuth',
    says: '认证信息提交成功',
  },
  'certification, signed': {
    at: '/my/enterprise-authentication?stepIndex=1',
    act: async ({ top }) => {
      await top.getByText('我已查阅').click();
      await twice(top, '下一步');
    },
    path: 'commonality/capital/signAgreement',
  },
  'declaration of a business': {
    at: '/my/qualification-cert-personal',
    act: async ({ top }) => {
      await top.getByRole('checkbox').first().click();
      await twice(top, '确认提交');
    },
    path: 'user/noRegistrationRequired/register',
  },
  'order for SIM cards': {
    at: '/tariff-card-list',
    act: async ({ top, page }) => {
      await tap(top, '续费');
      await tap(page, '选择全部');
      await twice(page, '下单');
    },
    path: 'simcard/order/create',
  },
  'payment for SIM cards': {
    at: '/settlement-center',
    act: async ({ top, phone }) => {
      await phone.answers('ZelmorPayPlugin.aliPay', { errorCode: '0' });
      await top.getByRole('button', { name: /支付宝付款/ }).dblclick({ delay: 50 });
    },
    path: 'simcard/order/genPays',
    isDear: true,
  },
  'order for SIM cards, cancelled': {
    at: '/settlement-center',
    act: asked('取消订单', '取消订单'),
    path: 'simcard/order/cancel',
    says: '取消成功',
  },
};

const priceAt = (page: string, isDefault: boolean) =>
  `/price-home/${page}?serviceSubjectId=101&serviceSubjectName=学院&deviceTypeId=1&isDefault=${isDefault}&isEdit=false`;

const PRICES: Record<string, Write> = {
  'price for all stores': {
    at: priceAt('launcher-set-price', true),
    act: save,
    path: 'washingPartner/setServiceSubjectPrice',
    says: '设置成功！',
    isDear: true,
  },
  'price for some stores': {
    at: priceAt('control-box-set-price', false),
    act: async hands => {
      const { top, page } = hands;
      await tap(top, '选择');
      await page.getByRole('checkbox', { name: '1号宿舍楼-1楼' }).click();
      await tap(page.getByRole('dialog', { name: '学院' }), '关闭');
      await save(hands);
    },
    path: 'power_controller/setStorePrice',
    says: '操作成功',
    isDear: true,
  },
  'price for some stores, deleted': {
    at: '/price-home/shower-price-detail?serviceSubjectId=101&serviceSubjectName=学院',
    act: async hands => {
      await tap(hands.top.locator('app-price-group-card', { hasText: '教师宿舍' }), '修改');
      await asked('删除')(hands);
    },
    path: 'shower/price/deleteSpecialPrice',
  },
};

const decide =
  (name: string) =>
  async ({ top, sandbox }: Hands) => {
    const codes = sandbox.world.the(SmsCodes);
    await top.getByRole('button', { name, exact: true }).first().click();
    const field = top.getByRole('alertdialog').locator('input');
    const code = codes.of(OWNER) ?? codes.send(OWNER);
    // In its first frame the dialog still moves over the page, and its field loses what is typed in that moment.
    await expect(async () => {
      await field.fill(code);
      await expect(field).toHaveValue(code, { timeout: 100 });
    }).toPass();
    await twice(top, '确认');
  };

const TICKETS: Record<string, Write> = {
  'gift to a customer, taken back': {
    at: '/ticket-home/list',
    act: async ({ top }) => {
      await top.getByRole('button', { name: '查看' }).first().click();
      await top.getByRole('button', { name: '清零' }).first().click();
      await twice(top, '清空');
    },
    path: 'bill/clearBalance',
    says: '赠送票清空成功',
    isDear: true,
  },
  'refund, agreed to': {
    at: '/ticket-home/refund-list',
    act: decide('审核'),
    path: 'bill/refundAgreeV3',
    says: '处理成功！',
    isDear: true,
  },
  'refund, refused': { at: '/ticket-home/refund-list', act: decide('审核不通过'), path: 'bill/refundCancel' },
  'where refunds are possible': {
    at: '/ticket-home/refund-switch',
    act: save,
    path: 'bill/refundEnable',
    says: '退票开关配置成功',
  },
  'what customers can pay': {
    at: '/ticket-home/recharge-gear?serviceSubjectId=102&amount=200&mobile=13800000001',
    act: save,
    path: 'bill/setRechargeItem',
    says: '配置成功！',
  },
  'money for a card': {
    at: '/could-card-home',
    act: async hands => {
      await tap(hands.top.locator('app-cloud-card-item').first(), '云卡充值');
      await hands.top.getByPlaceholder('请输入').fill('10');
      await save(hands);
    },
    path: 'waterCard/RechargeSingleCard',
    says: '充值成功',
    isDear: true,
  },
  'money for many cards': {
    at: '/could-card-home/recharge',
    act: async ({ top, page, phone, sandbox }) => {
      await top.locator('app-store-row').click();
      await top.getByText('青禾公寓-滨江店').click();
      await tap(top, '确认');
      await top.getByPlaceholder('输入金额').fill('20');
      await tap(top, '下一步');
      const cards = sandbox.world.the(CloudCards);
      await phone.scans(cards.codeOf(cards.all.find(({ bindStatus }) => !bindStatus)!));
      await top.getByRole('button', { name: /共0张/ }).click();
      await expect(top.getByText('卡片信息')).toBeVisible();
      await tap(top, '保存');
      await confirmTwice(page, '核对无误，保存');
    },
    path: 'waterCard/rechargeMultiple',
    says: '充值成功',
    isDear: true,
  },
};

/** What confirms a gift to customers; whoever does it again on a slow line still has the same code. */
async function enterOwnCode({ top, sandbox }: Hands) {
  const codes = sandbox.world.the(SmsCodes);
  await top.locator('input[name=captcha]').fill(codes.of(OWNER) ?? codes.send(OWNER));
}
const create = async (hands: Hands) => {
  await enterOwnCode(hands);
  await twice(hands.top, '创建活动');
};

const MARKETING: Record<string, Write> = {
  'gifts on recharges': {
    at: '/marketing-home/coupon-delivery',
    act: async hands => {
      await chooseSchool(hands.top);
      await hands.top.getByPlaceholder('不填则不送').first().fill('1');
      await create(hands);
    },
    path: 'marketing/bill/create',
    says: '活动新建成功',
    isDear: true,
  },
  'gifts for new users': {
    at: '/marketing-home/user-subsidy',
    act: async hands => {
      await chooseSchool(hands.top);
      await hands.top.getByLabel('每人补贴金额').fill('1');
      await create(hands);
    },
    path: 'marketing/bill/create',
    says: '活动新建成功',
    isDear: true,
  },
  'tickets as a present': {
    at: '/marketing-home/gift-ticket?ssId=101&ssName=学院&mobile=13912340001',
    act: async hands => {
      await hands.top.getByPlaceholder('赠送金额').fill('1');
      await create(hands);
    },
    path: 'marketing/bill/create',
    says: '活动新建成功!',
    isDear: true,
  },
  'tickets every day': {
    at: '/marketing-home/periodic-subsidy',
    act: async hands => {
      await chooseSchool(hands.top);
      await hands.top.getByLabel('每人补贴金额').fill('1');
      await create(hands);
      await twice(hands.top.getByRole('alertdialog'), '确认');
    },
    path: 'marketing/bill/create',
    says: '周期补贴创建成功',
    isDear: true,
  },
  'activity, ended': {
    at: '/marketing-home/coupon-delivery-details?id=6002',
    act: asked('作废活动'),
    path: 'marketing/bill/cancel',
    says: '活动作废成功',
  },
  'coupons as a present': {
    at: '/marketing-home/free-coupons',
    act: async hands => {
      const { top } = hands;
      await top.getByLabel('活动名称').fill('毕业季');
      await chooseSchool(top);
      await top.getByRole('radio', { name: '洗衣券' }).click();
      await top.getByLabel('优惠金额').fill('2');
      await top.getByLabel('每人数量').fill('1');
      await top.getByRole('button', { name: /发放用户/ }).click();
      await top.getByRole('dialog').getByPlaceholder('请输入手机号').fill('13512345678');
      await tap(top.getByRole('dialog'), '保存');
      await expect(top.getByText('共计1人')).toBeVisible();
      await enterOwnCode(hands);
      await twice(top, '立即发券');
    },
    path: 'couponCard/createCouponCard',
    says: '营销活动创建成功',
    isDear: true,
  },
  'coupons to snap up': {
    at: '/marketing-home/snapup-coupon',
    act: async hands => {
      const { top } = hands;
      await chooseSchool(top);
      await top.getByRole('radio', { name: '洗衣券' }).click();
      await top.getByLabel('优惠金额').fill('2');
      await top.getByLabel('领券人数').fill('50');
      await create(hands);
    },
    path: 'couponCard/createCouponCard',
    says: '抢券活动创建成功',
    isDear: true,
  },
  'coupons to snap up, ended': {
    at: world => {
      const running = world.the(Coupons).cards.find(({ activityType }) => activityType === 3);
      return `/marketing-home/snapup-coupon-detail?id=${running?.id}`;
    },
    act: asked('作废活动'),
    path: 'marketing/couponCard/cancel',
    says: '活动作废成功',
  },
  'cheaper hours': {
    at: '/marketing-home/free-time-promotion',
    act: async hands => {
      const { top, page } = hands;
      await chooseStores(top, '江淮理工学院-龙山校区', '1号宿舍楼-1楼');
      await tap(top, '投放器');
      await button(top, '投放器').nth(1).click();
      for (const side of ['开始时间', '结束时间']) {
        await tap(top, side);
        await tap(page.locator('ion-modal'), '确定');
        await page.locator('ion-modal').waitFor({ state: 'detached' });
      }
      await tap(top, '下一步');
      for (const liquid of ['洗衣液', '除菌液']) {
        await tap(top, liquid);
        for (const price of await top.getByPlaceholder('输入价格').all()) await price.fill('1');
      }
      await enterOwnCode(hands);
      await save(hands);
    },
    path: 'washingPartner/setPromotionActivity',
    says: '营销活动创建成功',
    isDear: true,
  },
  'cheaper hours, ended': {
    at: '/marketing-home/free-time-promotion-detail/9002/2',
    act: asked('作废活动'),
    path: 'power_controller/updatePromotionIsRemoved',
  },
  'coupon for single mobiles': {
    at: '/grantcoupon/default?serviceType=washer',
    act: async ({ top, page }) => {
      await top.getByLabel('活动名称').fill('答谢');
      await top.getByRole('button', { name: /使用范围/ }).click();
      const picker = page.locator('app-service-subject-select');
      await picker.getByRole('button', { name: '江淮理工学院-龙山校区' }).click();
      await picker.getByRole('button', { name: '确认' }).click();
      await picker.waitFor({ state: 'detached' });
      await twice(top, '填写更多');
    },
    path: 'commonality/coupon/create',
    isDear: true,
  },
  'coupon for single mobiles, sent': {
    at: world => `/grantcoupon/${world.the(Coupons).byPhone.find(({ sent }) => !sent)?.id}`,
    act: async hands => {
      const { top, sandbox } = hands;
      const [registered] = sandbox.world.the(Coupons).byPhone[0].sent!.userMobiles;
      const asked = sandbox.requestsTo('user/isCustomer').length;
      await top.getByPlaceholder('请输入手机号').fill(registered);
      await expect.poll(() => sandbox.requestsTo('user/isCustomer')[asked]?.reply).toBeTruthy();
      await top.getByLabel('每人的数量').fill('2');
      await top.getByLabel('每人的金额').fill('3');
      await enterOwnCode(hands);
      await twice(top, '确认发券');
    },
    path: 'commonality/coupon/send',
    says: '优惠券发送成功！',
    isDear: true,
  },
};

const planAt = (page: string, name: string) => (world: World) =>
  `/inspection-home/${page}/${world.the(Inspections).plans.findLast(plan => plan.name === name)!.id}`;

const SERVICE_QUALITY: Record<string, Write> = {
  'answer to a complaint': {
    at: world => {
      const { id } = world.the(Feedback).complaints.find(({ status }) => status === 1)!;
      return `/complain-list/deal-complain?type=answer&id=${id}`;
    },
    act: async ({ top }) => {
      await tap(top, '已补发优惠券，欢迎再次使用。');
      await twice(top, '提交');
    },
    path: 'complaint/questionAnswer',
    says: '提交成功！',
    isDear: true,
  },
  'new inspection plan': {
    at: '/inspection-home/form/0',
    act: async ({ top, page }) => {
      await top.locator('app-info-row', { hasText: '巡检范围' }).click();
      const picker = page.locator('app-stores-selector');
      await tap(picker, '江淮理工学院-龙山校区');
      await picker.getByRole('button', { name: '1号宿舍楼' }).first().click();
      await tap(picker, '确认');
      await top.locator('app-info-row', { hasText: '巡检指派' }).click();
      await page.getByRole('checkbox', { name: '周桂芳' }).click();
      await tap(page.getByRole('dialog', { name: '巡检指派' }), '确定');
      await twice(top, '确认计划');
    },
    path: 'inspect/create',
    says: '保存成功',
    isDear: true,
  },
  'inspection plan': {
    at: planAt('form', '六月滤芯检查'),
    act: ({ top }) => twice(top, '确认计划'),
    path: 'inspect/update',
    says: '修改成功',
  },
  'inspection plan, ended': {
    at: planAt('detail', '六月滤芯检查'),
    act: asked('提前结束'),
    path: 'inspect/finish',
    says: '提前结束成功',
  },
  'inspection plan, voided': {
    at: planAt('detail', '六月滤芯检查'),
    act: asked('作废计划'),
    path: 'inspect/disable',
    says: '作废成功',
  },
  'result of an inspection': {
    at: planAt('detail', '每周饮水机巡检'),
    act: async ({ top, page, phone }) => {
      await top.locator('app-inspection-store').first().locator('button').first().click();
      await top.locator('app-inspection-device-item').first().click();
      const form = page.locator('app-result-form');
      await tap(form, '正常');
      await phone.answers('ZelmorLocationPlugin.getCurrentLocation', {
        errorCode: '0',
        result: { longitude: 117.3, latitude: 31.9 },
      });
      await tap(form, '获取定位');
      await page.getByText('地址：').waitFor();
      await tap(page.locator('app-location'), '确定');
      await phone.answers('ZelmorCameraPlugin.getImage', { errorCode: '0', result: { content: 'AAAA' } });
      await form.getByRole('button', { name: '上传图片' }).first().click();
      await tap(page.locator('ion-action-sheet'), '拍照');
      await expect(form.locator('img')).toHaveCount(1);
      await twice(form, '确认');
    },
    path: 'inspect/submit',
    says: '提交成功',
  },
};

/** Everything that an impatient finger could do twice. Binding and batch starts are tapped twice in their own journeys. */
const WRITES = {
  accounts: ACCOUNTS,
  stores: STORES,
  washers: WASHERS,
  orders: ORDERS,
  showers: SHOWERS,
  launchers: LAUNCHERS,
  'power controllers': CONTROLLERS,
  boxes: BOXES,
  water: WATER,
  'water machines': WATER_MACHINES,
  finance: FINANCE,
  prices: PRICES,
  tickets: TICKETS,
  marketing: MARKETING,
  'service quality': SERVICE_QUALITY,
};

for (const [area, writes] of Object.entries(WRITES)) {
  test(`on a slow line every button that writes sends once, however often it is tapped: ${area}`, async ({
    page,
    top,
    phone,
    sandbox,
    signIn,
    open,
  }) => {
    test.slow();
    await signIn('owner');
    const home = page.locator('app-home');
    const goTo = async (address: string) => {
      await open('/index/home');
      await expect(home).toBeVisible();
      await open(address);
      await expect(home).toBeHidden();
    };
    for (const [what, { at, act, path, says, isDear }] of Object.entries(writes)) {
      await test.step(what, async () => {
        const address = typeof at === 'string' ? at : at(sandbox.world);
        const slow = sandbox.faults.add(path, { slowMs: AN_HOUR });
        const before = sandbox.requestsTo(path).length;
        const hands = { page, top, phone, sandbox };
        await goTo(address);
        await act(hands);
        await expect.poll(() => sandbox.requestsTo(path).length, `${what} is sent`).toBeGreaterThan(before);
        // Still nothing happens: he taps the same place once more.
        await page.mouse.down();
        await page.mouse.up();
        await page.clock.runFor(500);
        if (isDear) {
          await goTo(address);
          await act(hands);
          await calm(page, sandbox);
        }
        slow.lift();
        await expect
          .poll(() => sandbox.requestsTo(path)[before].reply, `${what} is done`)
          .toMatchObject({ code: 0 });
        // The message before it may still be leaving.
        if (says) await expect(page.getByText(says).last()).toBeVisible();
      });
    }
    const paths = Object.values(writes).map(({ path }) => path);
    for (const path of paths) {
      expect(sandbox.requestsTo(path), path).toHaveLength(paths.filter(one => one === path).length);
    }
  });
}

/** What an operator hears when the platform has acted and only its answer was lost: the browser asks again, and is refused. */
const HEARD: [Write, string][] = [
  [ACCOUNTS['mobile'], '修改手机号成功！'],
  [ACCOUNTS['new role'], '新建成功！'],
  [ACCOUNTS['role, deleted'], '角色删除成功！'],
  [ACCOUNTS['new account of the staff'], '保存成功'],
  [ACCOUNTS['account of the staff, deleted'], ''],
  [STORES['new school'], '新建成功！'],
  [STORES['school, deleted'], '删除成功！'],
  [STORES['new store'], '操作成功'],
  [STORES['store, deleted'], '营业点已删除'],
];

test('what was done is told as done, though its answer was lost', async ({
  page,
  top,
  phone,
  sandbox,
  signIn,
  open,
}) => {
  test.slow();
  await signIn('owner');
  for (const [{ at, act, path }, words] of HEARD) {
    await test.step(path, async () => {
      await open('/index/home');
      await expect(page.locator('app-home')).toBeVisible();
      await open(at as string);
      await expect(page.locator('app-home')).toBeHidden();
      sandbox.faults.add(path, { answer: 'broken off', done: true, times: 1 });
      await act({ page, top, phone, sandbox });
      if (words) await expect(page.getByText(words).last()).toBeVisible();
      await expect(page.locator('app-home'), 'the page has closed').toBeVisible();
    });
  }
});

/** Until the app has sent all that it wants to send: a button reports 300 ms after the tap. */
async function calm(page: Page, sandbox: Sandbox) {
  let before: number;
  do {
    before = sandbox.received.length;
    await page.clock.runFor(700);
    // By the time that the page hears this answer, all that it had sent before has arrived.
    await page.evaluate(() => fetch('/help/').then(page => page.text()));
  } while (sandbox.received.length > before);
}
