import type { WaterMachineInfo } from '../../src/app/api/water.records';
import type { Api } from '../api';
import { Labels } from '../devices/devices';
import { refuse } from '../refuse';
import { Waters } from '../water/waters';
import type { World } from '../world';
import { newMachine } from './new-machine';

/** Water machines that are still in their boxes, with the codes that customers will scan. */
const IN_BOXES = [
  {
    name: '待添加的净水机',
    sn: 'SN2605180001',
    version: 'RO-800',
    kind: '01',
    taps: '2',
    qrCodes: ['WM990010'],
  },
  {
    ...{ name: '待添加的三龙头净水机', sn: 'SN2605180002', version: 'RO-1200', kind: '01', taps: '3' },
    qrCodes: ['WM990020', 'WM990021'],
  },
  {
    ...{ name: '待添加的开水器', sn: 'SN2605180003', version: 'KS-30', kind: '02', taps: '2' },
    qrCodes: ['WM990030', 'WM990031'],
  },
];

const NEW_CARTRIDGES = Array.from({ length: 5 }, () => 'inactive' as const);

/** What is inside the machine with this code; nothing for a code that no new machine bears. */
export function unpack(sn: string) {
  const box = IN_BOXES.find(row => row.sn === sn);
  return box && newMachine({ ...box, filters: box.kind === '02' ? '00' : '01', statuses: NEW_CARTRIDGES });
}

/** The lookup of a water machine before it is bound. */
export function machineBinding(api: Api, world: World) {
  const waters = world.the(Waters);

  for (const { name, sn, version } of IN_BOXES) {
    world.the(Labels).all.push({
      name,
      code: sn,
      get found() {
        const bound = waters.all.find(({ qrCode }) => qrCode === sn);
        return {
          category: 'water' as const,
          ...(bound ? { virtualId: bound.virtualId } : { virtualId: '', sn, version }),
        };
      },
    });
  }

  api.post<{ qrcode: string }>('device/water/machineInfo', { needs: ['qrcode'] }, ({ qrcode }) => {
    if (waters.all.some(({ qrCode }) => qrCode === qrcode)) refuse('该设备已绑定');
    const { sn, version, qrCodes } =
      IN_BOXES.find(box => box.sn === qrcode) ?? refuse('无法识别该整机码', 1404);
    const configuration = unpack(sn)!.configuration.map(value => ({ value }));
    return { sn, version, qrCodes, configuration } satisfies WaterMachineInfo;
  });
}
