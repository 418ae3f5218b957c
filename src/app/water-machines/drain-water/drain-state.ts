export type DrainState = 'ready' | 'draining' | 'drained' | 'hot';

/** From this temperature on, in ℃, water would harm the pipes. */
const TOO_HOT = 65;

/** How a machine stands before anything is done. Both come as JSON text; what can't be read is taken as no. */
export function stateAtOpening(isDraining: string, temperature: string): DrainState {
  if (Number(read(isDraining))) return 'draining';
  return Number(read(temperature)) >= TOO_HOT ? 'hot' : 'ready';
}

function read(text: string): unknown {
  try {
    return JSON.parse(text);
  } catch {
    return undefined;
  }
}
