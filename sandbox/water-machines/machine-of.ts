import type { Call } from '../api';
import { refuse } from '../refuse';
import type { World } from '../world';
import { Waters } from '../water/waters';

/** The water machine that a request names. Other drinking-water devices have no part in it. */
export function machineOf(world: World, id: unknown, call: Call) {
  const device = world.the(Waters).named(id, call);
  return { device, machine: device.machine ?? refuse('该设备不支持此功能', 1400) };
}
