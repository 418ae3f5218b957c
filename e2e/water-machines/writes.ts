import { button, tap, tapTwice, type } from '../hands';
import { twice, type Write } from '../writes';

const WATER_MACHINE = '70010001';
const machineAt = `/clearwater-home/norvu-machine-detail/${WATER_MACHINE}`;

export const WATER_MACHINES: Record<string, Write> = {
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
    act: ({ top }) => tapTwice(top.locator('app-eco-mode').getByRole('switch')),
    path: 'device/water/setEco',
  },
  'dynamic code': {
    at: machineAt,
    act: ({ top }) => twice(top, '生成动态码'),
    path: 'device/water/genDynamicCode',
    says: '动态码生成成功',
  },
  'water for a measure': {
    at: machineAt,
    act: async ({ top, page }) => {
      await top.getByText('校准水量').click();
      await button(top, '快速校准').first().click();
      await tapTwice(button(page, '启动出水(500ml)').first());
    },
    path: 'device/takeWater',
    says: '指令已下发，请按机器上的取水键',
    isDear: true,
  },
  'calibration of an outlet': {
    at: machineAt,
    act: async ({ top, page }) => {
      await top.getByText('校准水量').click();
      await button(top, '快速校准').first().click();
      for (const row of [1, 2, 3]) await type(page.getByLabel(`第${row}次出水量`), '490');
      await tap(page, '开始计算结果');
      await twice(page, '确认校准');
    },
    path: 'device/calibrateWaterVolume',
    says: '水量校准成功',
  },
  cartridges: {
    at: `/clearwater-home/norvu-filter/active?deviceId=${WATER_MACHINE}&filterInfo={"category":"PP","filterNo":1}`,
    act: async ({ top, phone }) => {
      await phone.scans('LX0001');
      await tap(top, '扫码激活');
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
