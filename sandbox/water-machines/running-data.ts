/*
 * Derives the graphs of a water machine from its orders and the clock instead of storing readings.
 * taken sums the orders into time slots, measured builds the curves on those sums, and the two
 * endpoints choose the period and the curves to return. Periods and order times are in seconds,
 * while world.now() is in milliseconds.
 */
import dayjs from 'dayjs';
import type { WaterHistoryQuery, WaterRunningData } from '../../src/app/api/water.records';
import type { Api } from '../api';
import type { BoundWater } from '../water/waters';
import { Waters } from '../water/waters';
import type { World } from '../world';
import { machineOf } from './machine-of';

const HOUR = 3600;
const RAW_TDS = 212;
const PURE_TDS = 9;

/** What a water machine measures of itself. The water that left it is that of its orders. */
export function machineRunningData(api: Api, world: World) {
  const waters = world.the(Waters);

  /** Millilitres that customers took, by hour of one day or by day of several. */
  const taken = ({ virtualId }: BoundWater, from: number, to: number) => {
    // Up to 25 hours is split by hour, anything longer by 24 hours: one day gives 24 slots, three
    // days give 3.
    const step = to - from > 25 * HOUR ? 24 * HOUR : HOUR;
    const amounts = Array.from({ length: Math.ceil((to - from) / step) }, () => 0);
    for (const order of waters.orders) {
      // The end is exclusive, which keeps the slot index below inside the array.
      if (order.deviceId !== virtualId || order.createAt < from || order.createAt >= to) continue;
      const { waterAmount = 0, hotWaterAmount = 0, domesticHotAmount = 0 } = order;
      amounts[Math.floor((order.createAt - from) / step)] += waterAmount + hotWaterAmount + domesticHotAmount;
    }
    return amounts;
  };

  const measured = (device: BoundWater, from: number, to: number) => {
    const takenAmount = taken(device, from, to);
    // A slot without water reads 0. Otherwise the value wavers by index: slot 4 of the raw water
    // gives 212 + 4 - 1 = 215.
    const tds = (usual: number) =>
      takenAmount.map((amount, index) => (amount ? usual + (index % 5) - (index % 3) : 0));
    const until = Math.min(to, world.now() / 1000);
    // One reading per full half hour up to now: at 10:15 today's graph has 20. A period that
    // starts in the future has none.
    const readings = Math.max(0, Math.floor((until - from) / (HOUR / 2)));
    return {
      takenAmount,
      productionCapacity: takenAmount.map(amount => (amount * 1.08) / 1000),
      rawWaterTds: tds(RAW_TDS),
      pureWaterTds: tds(PURE_TDS),
      temperature: Array.from({ length: readings }, (_, index) => ({
        time: from + index * (HOUR / 2) + 15,
        value: device.machine!.waterTemperature + ((index * 7) % 9) - 4,
      })),
    };
  };

  api.get('device/water/graph', { needs: ['virtualId'] }, ({ virtualId }, call): WaterRunningData => {
    const { device } = machineOf(world, virtualId, call);
    const from = dayjs(world.now()).startOf('day').unix();
    return { ...measured(device, from, from + 24 * HOUR), lastPureTds: PURE_TDS };
  });

  api.post<WaterHistoryQuery>(
    'device/water/customGraph',
    { needs: ['deviceId', 'graphType', 'startTime', 'endTime'] },
    ({ deviceId, graphType, startTime, endTime }, call): WaterRunningData => {
      // One second is added to endTime below because measured excludes its end, while the request
      // includes it.
      const { device } = machineOf(world, deviceId, call);
      const { takenAmount, productionCapacity, rawWaterTds, pureWaterTds, temperature } = measured(
        device,
        startTime,
        endTime + 1,
      );
      return {
        1: { rawWaterTds, pureWaterTds },
        2: { productionCapacity, takenAmount },
        3: { temperature },
      }[graphType];
    },
  );
}
