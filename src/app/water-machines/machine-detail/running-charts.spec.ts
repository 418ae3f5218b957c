/*
 * Checks how raw readings become labels, values and legends, with one case for each kind of chart.
 * The charts are taken by position, so their order in RUNNING_CHARTS matters here.
 */
import { curvesOf, RUNNING_CHARTS } from './running-charts';

const [water, temperature, tds] = RUNNING_CHARTS;
/**
 * Months count from 0 in Date, so 4 is May.
 */
const may = (day: number) => new Date(2026, 4, day).getTime();
const span = { startTime: may(9), endTime: may(10) };

it('counts water in whole litres, and takes a missing list for none', () => {
  // 1500 and 2499 both round to 2 litres, which gives the legend its 4.
  const { labels, curves } = curvesOf(water, { takenAmount: [1500, 2499, 0] }, 'today', span);
  expect(labels).toHaveLength(24);
  expect(curves).toEqual([
    { values: Array(24).fill(0), legend: '生产纯水总水量 0L' },
    { values: [2, 2, 0], legend: '用户取水总量 4L' },
  ]);
});

it('leaves hours without a reading out of the average', () => {
  const data = { rawWaterTds: [0, 200, 0, 230], pureWaterTds: [0, 0] };
  // The average is (200 + 230) / 2 = 215; the zeros stay in the curve.
  expect(curvesOf(tds, data, 'custom', span)).toEqual({
    labels: ['05-09', '05-10'],
    curves: [
      { values: [0, 200, 0, 230], legend: '原水平均TDS 215' },
      { values: [0, 0], legend: '纯水平均TDS 0' },
    ],
  });
});

it('puts each temperature under its own moment', () => {
  const time = new Date(2026, 4, 9, 8, 30, 15).getTime() / 1000;
  const { labels, curves } = curvesOf(temperature, { temperature: [{ time, value: 91 }] }, 'today', span);
  expect([labels, curves[0].values]).toEqual([['08:30:15'], [91]]);
});
