import type { EcoSettings, EcoTemperatures } from '@api/water.records';
import { timeOf } from '@devices/water-devices/timer-time';

const LEAST = 20;
const MOST = 100;
/** Water is kept at least so much cooler than it is heated, in ℃. */
const APART = 10;

/** What the machine runs with in eco mode, as far as anybody has set it. */
export function temperaturesOf(settings?: Pick<EcoSettings, 'conf'>): Partial<EcoTemperatures> {
  try {
    return JSON.parse(settings?.conf ?? '') ?? {};
  } catch {
    return {};
  }
}

/** When eco mode begins and ends each day, "HH:mm"; it is off until both timers are there. */
export function scheduleOf(settings?: Pick<EcoSettings, 'cron'>) {
  const [opening, closing, ...more] = settings?.cron ?? [];
  const [from, to] = ['00:00', '06:00'];
  if (!opening || !closing || more.length) return { isOn: false, from, to };
  return {
    isOn: opening.disabled === 0,
    from: timeOf(opening)?.time ?? from,
    to: timeOf(closing)?.time ?? to,
  };
}

/** A tap on plus or minus: the temperatures after it, and what the operator hears when it went too far. */
export function stepTemperature(
  which: 'heating' | 'holding',
  by: 1 | -1,
  temperatures: EcoTemperatures,
): [EcoTemperatures, wrong?: string] {
  const { ecoHeatingTemperature: heating, ecoHoldingTemperature: holding } = temperatures;
  const isClose = holding >= heating - APART;
  const heat = (degrees: number) => ({
    ...temperatures,
    ecoHeatingTemperature: Math.min(MOST, Math.max(LEAST, degrees)),
  });
  const hold = (degrees: number) => ({ ...temperatures, ecoHoldingTemperature: degrees });

  if (which === 'heating') {
    if (by > 0) return [heat(heating + 1)];
    return isClose ? [heat(holding + APART), '加热温度需要高于保温温度10°C'] : [heat(heating - 1)];
  }
  if (by > 0) return isClose ? [hold(heating - APART), '保温温度需要低于加热温度10°C'] : [hold(holding + 1)];
  return holding <= LEAST ? [hold(LEAST), '保温温度不能低于20°C'] : [hold(holding - 1)];
}

/** What has to be corrected before the machine can run with these; '' when all is right. */
export function wrongTemperatures({ ecoHeatingTemperature, ecoHoldingTemperature }: EcoTemperatures) {
  if (ecoHoldingTemperature > ecoHeatingTemperature - APART) return '保温温度需要低于加热温度10°C';
  const isInRange = (degrees: number) => degrees >= LEAST && degrees <= MOST;
  return isInRange(ecoHeatingTemperature) && isInRange(ecoHoldingTemperature)
    ? ''
    : '温度仅支持设置在20°C~100°C之间';
}
