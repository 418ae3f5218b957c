import type {
  EChartsOption,
  GridComponentOption,
  TooltipComponentOption,
  XAXisComponentOption,
  YAXisComponentOption,
} from 'echarts';

/** The value of a design token: the charts are drawn by a library that can't read them itself. */
export const token = (name: string) =>
  getComputedStyle(document.documentElement).getPropertyValue(name).trim();

/** Those of axes, legends and labels. */
export const letters = () => ({ color: token('--ink-2'), fontSize: 12 });

/** A plain text for a tooltip. As an element it can't become markup, whatever names the data brings. */
export function tooltipText(text: string): HTMLElement {
  const element = document.createElement('div');
  element.style.whiteSpace = 'pre';
  element.textContent = text;
  return element;
}

/** One line below the chart, which scrolls. In a line as low as its letters they would lose their tops. */
export const legendBelow = () => ({
  type: 'scroll' as const,
  bottom: 0,
  itemWidth: 8,
  itemHeight: 8,
  textStyle: { ...letters(), lineHeight: 18 },
});

/** What a finger has shown can be read for a moment after it has gone. */
export const tooltip = (trigger: 'axis' | 'item'): TooltipComponentOption => ({
  trigger,
  confine: true,
  hideDelay: 2000,
});

export const axisTooltip = (): TooltipComponentOption => ({
  ...tooltip('axis'),
  // The height of the finger would read like a sum at the axis.
  axisPointer: { type: 'cross', label: { show: false } },
});

/** Insets of the plot area; the labels of the axes lie inside it. */
export const plotArea = (top: string): GridComponentOption => ({
  left: '2%',
  right: '12%',
  bottom: '3%',
  top,
  outerBoundsMode: 'same',
  outerBoundsContain: 'axisLabel',
});

export const categoryAxis = (data: (string | number)[], name?: string): XAXisComponentOption => ({
  type: 'category',
  boundaryGap: true,
  data,
  name,
  nameTextStyle: letters(),
  axisLabel: letters(),
  axisLine: { lineStyle: { color: token('--line') } },
  axisTick: { show: false },
  splitLine: { show: false },
});

/** Without figures the axis has no labels, so its name has no room on their side. */
export const valueAxis = (name = '', isEmpty = false): YAXisComponentOption => ({
  type: 'value',
  name,
  nameTextStyle: { ...letters(), align: isEmpty ? 'left' : 'right' },
  axisLabel: { ...letters(), formatter: String },
  splitLine: { show: true, lineStyle: { color: token('--line') } },
});

/** The colours of several series or slices, in this order. */
export const palette = () => [1, 2, 3, 4, 5, 6, 7, 8, 9, 10, 11].map(index => token(`--chart-${index}`));

/** Charts stand still: a moving one costs a cheap phone its frames. */
export const calm: EChartsOption = { animation: false };
