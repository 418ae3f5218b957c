/*
 * Describes the charts of a machine as data and turns raw readings into options for drawing them.
 * The table names the series, ranges and graph type of each chart; curvesOf makes labels, values
 * and legends from these, and chartOptions dresses the result with colours, units and tooltip. The
 * series of a chart are tied to their curves by position throughout, down to the tooltip.
 */
import type { WaterRunningData } from '@api/water.records';
import { lastDaysLabels } from '@core/common-utils';
import type { ChartOptions } from '@ui/charts/custom-chart.component';
import { token, tooltipText } from '@ui/charts/chart-style';
import type { TimeSpan } from '@ui/dates/day-bounds';
import dayjs from 'dayjs';

/** What a curve shows, as the platform is asked for it. */
export const Graph = { tds: 1, water: 2, temperature: 3 } as const;

export type ChartRange = 'today' | 'yesterday' | 'last7Days' | 'custom';

interface Series {
  /**
   * The key under which the readings of this curve stand in the loaded data.
   */
  member: 'productionCapacity' | 'takenAmount' | 'temperature' | 'rawWaterTds' | 'pureWaterTds';
  name: string;
  /** A design token. */
  color: string;
}

/** One of the curves that a water machine draws of itself. */
export interface RunningChart {
  title: string;
  ranges: ChartRange[];
  graphType: (typeof Graph)[keyof typeof Graph];
  series: Series[];
  /** The right that it takes. */
  permission?: string;
}

/**
 * Also the order of the buttons. Temperature filters out the seven days, as its labels are times
 * without a date.
 */
const RANGES: ChartRange[] = ['today', 'yesterday', 'last7Days', 'custom'];
export const RANGE_LABELS: Record<ChartRange, string> = {
  today: '今',
  yesterday: '昨',
  last7Days: '近7天',
  custom: '自定义',
};

export const RUNNING_CHARTS: RunningChart[] = [
  {
    title: '出水统计',
    ranges: RANGES,
    graphType: Graph.water,
    series: [
      { member: 'productionCapacity', name: '生产纯水总水量', color: '--idle' },
      { member: 'takenAmount', name: '用户取水总量', color: '--accent' },
    ],
  },
  {
    title: '热水温度',
    ranges: RANGES.filter(range => range !== 'last7Days'),
    graphType: Graph.temperature,
    series: [{ member: 'temperature', name: '温度', color: '--accent' }],
    permission: 'waterDeviceTemp',
  },
  {
    title: '水质TDS',
    ranges: RANGES,
    graphType: Graph.tds,
    series: [
      { member: 'rawWaterTds', name: '原水平均TDS', color: '--off' },
      { member: 'pureWaterTds', name: '纯水平均TDS', color: '--accent' },
    ],
    permission: 'waterDeviceTDS',
  },
];

const HOURS = Array.from({ length: 24 }, (_, hour) => `${String(hour).padStart(2, '0')}:00`);

/** The days under the curves: "MM-DD" from the first to the last. */
function daysOf({ startTime, endTime }: TimeSpan) {
  // Whole days are compared, not hours: from 9 May 18:00 to 10 May 08:00 the difference would
  // otherwise be 0. Here it is 1, and the added 1 counts the first day too, giving 05-09 and
  // 05-10.
  const first = dayjs(startTime).startOf('day');
  const count = dayjs(endTime).startOf('day').diff(first, 'day') + 1;
  return Array.from({ length: count }, (_, day) => first.add(day, 'day').format('MM-DD'));
}

/** Labels, values and legend of a chart, as they are read: whole litres, ℃, and TDS as measured. */
export function curvesOf(
  { graphType, series }: Pick<RunningChart, 'graphType' | 'series'>,
  data: WaterRunningData,
  range: ChartRange,
  span: TimeSpan,
) {
  const points = data.temperature ?? [];
  const labels = {
    today: HOURS,
    yesterday: HOURS,
    last7Days: lastDaysLabels(7, dayjs()),
    custom: daysOf(span),
  }[range];
  // Temperature brings its own moments, in seconds, so the labels chosen by range are not used.
  // The empty legend lets chartOptions fall back to the name of the series.
  if (graphType === Graph.temperature) {
    const times = points.map(({ time }) => dayjs(time * 1000).format('HH:mm:ss'));
    return { labels: times, curves: [{ values: points.map(({ value }) => value), legend: '' }] };
  }

  const sum = (values: number[]) => values.reduce((total, value) => total + value, 0);
  const curves = series.map(({ member, name }) => {
    const list = data[member as Exclude<Series['member'], 'temperature'>];
    if (graphType === Graph.water) {
      // Taken amounts are divided by 1000 to get litres; the produced ones are in litres already.
      const inLitres = member === 'takenAmount' ? 1000 : 1;
      // A missing list becomes one 0 per label, so a flat line is drawn. An empty list stays
      // empty.
      const litres = (list ?? labels.map(() => 0)).map(value => Math.round(value / inLitres));
      // Adds the rounded values, so the total agrees with the points: 1400 and 1400 give 1 + 1 = 2
      // L, not 3.
      return { values: litres, legend: `${name} ${sum(litres)}L` };
    }
    // A 0 counts as no reading and would pull the average down. If nothing is left, the average is
    // 0 rather than a division by zero.
    const measured = (list ?? []).filter(value => value);
    const average = measured.length ? Math.round(sum(measured) / measured.length) : 0;
    return { values: list ?? [], legend: `${name} ${average}` };
  });
  return { labels, curves };
}

export function chartOptions(
  chart: RunningChart,
  data: WaterRunningData,
  range: ChartRange,
  span: TimeSpan,
): ChartOptions {
  const { labels, curves } = curvesOf(chart, data, range, span);
  // A lone curve needs no legend, as the title of the chart says what it is.
  const hasLegend = chart.series.length > 1;
  return {
    xData: labels,
    unitsY: chart.graphType === Graph.water ? 'L' : '',
    legend: { show: hasLegend, orient: 'vertical', right: 0 },
    ...(chart.graphType === Graph.tds && { tooltip: { formatter: tdsTip(chart.series) } }),
    series: curves.map(({ values, legend }, index) => {
      // Safe by position: curvesOf keeps the order of the series, and temperature has one series
      // for its one curve.
      const { name, color } = chart.series[index];
      return {
        type: 'line',
        name: legend || name,
        data: values,
        symbolSize: 6,
        color: token(color),
        areaStyle: { opacity: 0.15 },
      };
    }),
  };
}

interface Point {
  name: string;
  value?: number;
  color?: string;
  seriesIndex: number;
}

/** The label, and each reading behind a dot in the colour of its curve. */
function tdsTip(series: Series[]) {
  // Keeps the series at hand, because a point knows its curve just by index.
  return (points: Point[]) => {
    const tip = tooltipText(points[0]?.name ?? '');
    for (const { value, color, seriesIndex } of points) {
      // A point is a single reading, so the word for average is cut from the name: 原水平均TDS becomes
      // 原水TDS. A missing value reads as 0.
      const line = tooltipText(` ${series[seriesIndex].name.replace('平均', '')} : ${value || 0}`);
      const dot = document.createElement('span');
      dot.textContent = '●';
      dot.style.color = color ?? '';
      line.prepend(dot);
      tip.append(line);
    }
    return tip;
  };
}
