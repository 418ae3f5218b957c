import type { WaterDevice } from '@api/water.records';

export type DrainState = 'ready' | 'draining' | 'drained' | 'hot';

/** From this temperature on, in ℃, water would harm the pipes. */
const TOO_HOT = 65;
const LEAK = 'E23';

/** How a machine stands before anything is done. Both may come as JSON text; what can't be read is taken as no. */
export function stateAtOpening(isDraining: unknown, temperature: unknown): DrainState {
  if (Number(read(isDraining))) return 'draining';
  return Number(read(temperature)) >= TOO_HOT ? 'hot' : 'ready';
}

function read(value: unknown): unknown {
  try {
    return JSON.parse(String(value));
  } catch {
    return undefined;
  }
}

/** Why a machine can't be drained, or followed while it drains; '' when it can. */
export function wrongForDraining({ isDraining, online, status, errorCode }: WaterDevice) {
  const isStillFull = isDraining === 0 || isDraining === false;
  if (isStillFull && online === 0) return '设备离线，无法排水';
  if (isStillFull && status === 'shutdown') return '设备关机，无法排水';
  return (errorCode ?? '').split(',').includes(LEAK) ? '设备发生漏水故障，无法排水' : '';
}
