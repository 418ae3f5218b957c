import type { Api } from '../api';
import { Devices } from '../devices/devices';
import { oneOf } from '../rows';
import type { World } from '../world';

/** The code that a drinking-water device shows to whoever stands before it. */
export function dynamicCode(api: Api, world: World) {
  api.post<{ deviceId: string }>(
    'device/water/genDynamicCode',
    { needs: ['deviceId'] },
    ({ deviceId }, { operator }) => {
      const device = oneOf(world.the(Devices).seenBy(operator), 'virtualId', deviceId, '设备');
      world.say(`设备 ${device.deviceNo} 的动态码：1234`);
    },
  );
}
