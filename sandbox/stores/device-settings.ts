/*
 * Registers two batch endpoints each for water devices and showers, one for a tap value and one
 * for a password. Both check the value first and then answer with the same count over the chosen
 * stores.
 */
import type { Api } from '../api';
import { Devices } from '../devices/devices';
import { refuse } from '../refuse';
import { amongIds } from '../rows';
import type { World } from '../world';

const TAP_RANGES = { timeRatio: 2000, pulse: 3000, outRatio: 255 };

/** What is set on all water devices or showers of many stores at once. Devices that are offline don't hear of it. */
export function deviceSettings(api: Api, world: World) {
  for (const kind of ['water', 'shower'] as const) {
    const result = (storeIds: number[]) => {
      const devices = world
        .the(Devices)
        .all.filter(({ category, storeId }) => category === kind && amongIds(storeIds, storeId));
      // With ten devices of this kind, three of them offline, the answer is success 7 and failed
      // 3.
      const failed = devices.filter(({ status }) => status === 'offline').length;
      return { success: devices.length - failed, failed };
    };
    api.post<{ storeIds: number[] } & Partial<typeof TAP_RANGES>>(
      `device/${kind}/batchSetDeviceTap`,
      { rights: kind === 'shower' ? 'showerDeviceWaterQuantity' : undefined, needs: ['storeIds'] },
      ({ storeIds, ...value }) => {
        // Besides storeIds exactly one field may come: pulse 680 passes, pulse together with
        // outRatio is refused. An unknown field has no upper limit to compare with, so it fails
        // too.
        const [[field, number], ...others] = Object.entries(value) as [keyof typeof TAP_RANGES, number][];
        const isRight = Number.isInteger(number) && number >= 1 && number <= TAP_RANGES[field];
        if (others.length || !isRight) refuse('参数错误', 1400);
        return result(storeIds);
      },
    );
    api.post<{ storeIds: number[]; password: string }>(
      `device/${kind}/batchSetDevicePassword`,
      {
        rights: kind === 'shower' ? 'showerDevicePasswordManage' : undefined,
        needs: ['storeIds', 'password'],
      },
      ({ storeIds, password }) => {
        // Water devices take six to eight digits, showers exactly eight.
        if (!(kind === 'water' ? /^\d{6,8}$/ : /^\d{8}$/).test(password)) refuse('密码格式错误', 1400);
        return result(storeIds);
      },
    );
  }
}
