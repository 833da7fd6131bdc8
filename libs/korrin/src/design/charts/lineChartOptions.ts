import { isNumber } from '@korrin/domain/guards';
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import type { QuellonTheme } from '@korrin/tokens/themes';
import type { LineSeriesOption } from 'echarts/charts';
import type {
  DatasetComponentOption,
  DataZoomComponentOption,
  GridComponentOption,
  LegendComponentOption,
  TooltipComponentOption,
  VisualMapComponentOption,
} from 'echarts/components';
import type { ComposeOption } from 'echarts/core';
import { onGround, withAlpha } from '../colors';
import { getColorFromTokenName, mapColorToken } from '../theme';

export type ChartOptions = ComposeOption<
  | DatasetComponentOption
  | DataZoomComponentOption
  | GridComponentOption
  | LegendComponentOption
  | LineSeriesOption
  | TooltipComponentOption
  | VisualMapComponentOption
>;

export type ChartSize = 'sm' | 'md' | 'lg';
export type ChartRow = Readonly<Record<string, string | number | null | undefined>>;

export type ChartDimension =
  | string
  | {
      name?: string;
      /** The line's label, in place of the name. */
      displayName?: string;
      lineType?: 'solid' | 'dashed' | 'dotted';
    };

/** A range of values in which the lines have another colour. */
export interface ConditionalRange {
  min?: number;
  max?: number;
  gt?: number;
  gte?: number;
  lt?: number;
  lte?: number;
  value?: number;
  color: ColorTokenName;
}

export type ChartAreas = NonNullable<NonNullable<LineSeriesOption['markArea']>['data']>;

export interface ChartLook {
  showAnimation: boolean;
  showLegend: boolean;
  xAxisFormatter?: (time: number) => string;
  yAxisFormatter?: (value: number) => string;
  tooltipLabelFormatter?: (time: number) => string;
  yAxisMin?: number;
  yAxisMax?: number;
  /** True if all values of all lines are the same. */
  isLevel?: boolean;
  /** By the line's label: false if the user has hidden the line in the legend. */
  isShown?: Readonly<Record<string, boolean>>;
}

export interface ChartContent {
  data?: readonly ChartRow[];
  dimensions?: readonly ChartDimension[];
  thresholds?: readonly { value: number }[];
  markArea?: ChartAreas;
  markAreaColor: ColorTokenName;
}

// Colours

export const chartColorTokens = [
  'accent.a.base',
  'accent.b.base',
  'accent.c.base',
  'accent.d.base',
  'accent.e.base',
  'accent.f.base',
  'accent.g.base',
  'accent.h.base',
  'accent.i.base',
  'accent.j.base',
] as const;

export const baseChartColors = {
  toolTipBorder: 'default.border.strong.base',
  toolTipBackground: 'default.bg.weak.base',
  toolTipText: 'default.text.base',
  axisLines: 'default.text.medium.base',
  axisText: 'default.text.medium.base',
  gridLines: 'control.border.weak.base',
  thresholdLines: 'default.border.medium.base',
} as const satisfies Record<string, ColorTokenName>;

export const getColorForIndex = (index: number, theme: QuellonTheme) =>
  mapColorToken(chartColorTokens[index % chartColorTokens.length], theme);

export const getColorList = (theme: QuellonTheme): string[] =>
  chartColorTokens.flatMap((token) => mapColorToken(token, theme) ?? []);

// Sizes

const WIDE = 480;
const VERY_WIDE = 768;
const aspectRatios = {
  sm: { wide: 0.15, narrow: 0.3 },
  md: { wide: 0.3, narrow: 0.6 },
  lg: { wide: 0.5, narrow: 0.8 },
} as const;

/** Returns the height of a chart as a fraction of its width. */
export const getAspectRatio = (width: number, size: ChartSize): number =>
  aspectRatios[size][width >= WIDE ? 'wide' : 'narrow'];

const ticksFor = (width: number | undefined, narrow: number, wide: number, veryWide: number): number => {
  if (!width || width <= 0) return 5;
  if (width <= WIDE) return narrow;
  return width <= VERY_WIDE ? wide : veryWide;
};

export const getNumberOfXAxisTicks = (width?: number): number => ticksFor(width, 5, 6, 10);
export const getNumberOfYAxisTicks = (width?: number): number => ticksFor(width, 3, 6, 7);

interface Extent {
  min: number;
  max: number;
}

const paddingOf = ({ min, max }: Extent): number => Math.min(max - min, 10);

export const defaultYAxisMin = (extent: Extent): number => extent.min - paddingOf(extent);
export const defaultYAxisMax = (extent: Extent): number => extent.max + paddingOf(extent);

// Options of the engine, in three groups that change separately

const pointerLabel = ({ tooltipLabelFormatter, xAxisFormatter }: ChartLook) => {
  if (!tooltipLabelFormatter && !xAxisFormatter) return undefined;
  return ({ value }: { value: unknown }) =>
    tooltipLabelFormatter?.(Number(value)) || xAxisFormatter?.(Number(value)) || '';
};

/** Passes only the value. The engine adds more arguments, which a formatter could take for its own options. */
const alone = (format?: (value: number) => string) => format && ((value: number) => format(value));

/** Axes, legend, tooltip, gestures and animation. */
export const lookOptions = (
  look: ChartLook,
  width: number,
  theme: QuellonTheme,
  { zoomGestures, tooltipPlace }: { zoomGestures?: object; tooltipPlace?: object } = {},
): ChartOptions => {
  const { showAnimation, showLegend, xAxisFormatter, yAxisFormatter, isLevel = false } = look;
  const color = (role: keyof typeof baseChartColors) => getColorFromTokenName(baseChartColors[role], theme);
  // Without a line height, the engine uses the width of a Chinese character, for which not every system has a font.
  const text = { color: color('axisText'), lineHeight: 14 };
  const axisLabel = {
    ...text,
    hideOverlap: true,
    borderColor: 'transparent',
    borderWidth: 0.5,
  };
  return {
    animation: showAnimation,
    animationDuration: 500,
    animationDurationUpdate: 500,
    animationEasingUpdate: 'quinticInOut',
    textStyle: { fontFamily: 'Inter' },
    grid: {
      top: showLegend ? 25 : 10,
      left: 0,
      right: 0,
      bottom: 0,
      outerBoundsMode: 'same',
      outerBoundsContain: 'axisLabel',
    },
    dataZoom: [{ type: 'inside', throttle: 50, filterMode: 'none', ...zoomGestures }],
    tooltip: {
      trigger: 'axis',
      confine: true,
      ...tooltipPlace,
      backgroundColor: color('toolTipBackground'),
      borderColor: color('toolTipBorder'),
      textStyle: { color: color('toolTipText') },
      // Shows "-" for a line that has no value at this time.
      valueFormatter: yAxisFormatter && ((value) => (isNumber(value) ? yAxisFormatter(value) : '-')),
      axisPointer: {
        type: 'line',
        lineStyle: { type: 'solid', color: color('toolTipBorder') },
        label: { formatter: pointerLabel(look) },
      },
    },
    legend: {
      // Keeps the legend on one line, however many entries it has.
      type: 'scroll',
      show: showLegend,
      top: 0,
      right: 5,
      bottom: 'auto',
      icon: 'roundRect',
      selected: look.isShown,
      textStyle: text,
      pageTextStyle: text,
      pageIconColor: color('axisText'),
      pageIconInactiveColor: color('gridLines'),
    },
    xAxis: {
      type: 'time',
      axisLabel: { ...axisLabel, padding: [0, 10], formatter: alone(xAxisFormatter) },
      axisLine: { show: true, lineStyle: { color: color('axisLines') } },
      axisTick: { show: false },
      splitLine: { show: true, lineStyle: { color: color('gridLines') } },
      splitNumber: getNumberOfXAxisTicks(width),
    },
    yAxis: {
      type: 'value',
      scale: true,
      min: look.yAxisMin ?? defaultYAxisMin,
      max: look.yAxisMax ?? defaultYAxisMax,
      axisLabel: {
        ...axisLabel,
        padding: [3, 0],
        formatter: alone(yAxisFormatter),
        // Calculated bounds aren't round, so they get no label. If all values are the same, both bounds are that value.
        showMinLabel: isLevel || look.yAxisMin !== undefined,
        showMaxLabel: isLevel || look.yAxisMax !== undefined,
      },
      splitLine: { show: true, lineStyle: { type: 'dashed', color: color('gridLines') } },
      splitNumber: getNumberOfYAxisTicks(width),
    },
  };
};

export const getDimensionName = (dimension?: ChartDimension | null): string =>
  (typeof dimension === 'string' ? dimension : dimension?.name) ?? '';

/** Returns the name of a line as the legend shows it. */
export const getDimensionLabel = (dimension: ChartDimension): string =>
  (typeof dimension === 'object' && dimension.displayName) || getDimensionName(dimension);

export const generateThresholdLines = (thresholds: readonly { value: number }[] = []) =>
  thresholds.map(({ value }) => ({ yAxis: value }));

/** The lines of the chart: all dimensions but the first, which is the time, and no more than there are colours. */
export const drawnDimensions = (dimensions: readonly ChartDimension[] = []): readonly ChartDimension[] =>
  dimensions.slice(1, 1 + chartColorTokens.length);

/** Returns a text for screen readers with what the tooltip shows for one time. */
export const spokenRow = (
  row: ChartRow,
  dimensions: readonly ChartDimension[],
  { tooltipLabelFormatter, xAxisFormatter, yAxisFormatter = String }: Partial<ChartLook>,
): string => {
  const time = Number(row[getDimensionName(dimensions[0])]);
  const values = drawnDimensions(dimensions).map((dimension) => {
    const value = row[getDimensionName(dimension)];
    return `${getDimensionLabel(dimension)} ${isNumber(value) ? yAxisFormatter(value) : '-'}`;
  });
  const label = tooltipLabelFormatter?.(time) || xAxisFormatter?.(time) || new Date(time).toLocaleString();
  return [label, ...values].join(', ');
};

/** Whether all values of all lines are the same. */
export const isLevel = ({ data = [], dimensions }: Pick<ChartContent, 'data' | 'dimensions'>): boolean => {
  const names = drawnDimensions(dimensions).map(getDimensionName);
  const values = new Set<unknown>();
  for (const row of data) {
    for (const name of names) if (isNumber(row[name])) values.add(row[name]);
    if (values.size > 1) return false;
  }
  return true;
};

export const contentOptions = (
  { data = [], dimensions = [], thresholds, markArea = [], markAreaColor }: ChartContent,
  theme: QuellonTheme,
): ChartOptions => {
  const areaColor = getColorFromTokenName(markAreaColor, theme);
  // Each line draws the marked area once more. At half opacity, the layers together never get stronger than this colour.
  const areaFill = areaColor && withAlpha(onGround(areaColor, theme.color.default.bg.weak.base), 0.5);
  const time = getDimensionName(dimensions[0]);
  return {
    dataset: {
      dimensions: dimensions.map((dimension) => ({
        name: getDimensionName(dimension),
        displayName: getDimensionLabel(dimension),
      })),
      source: [...data],
    },
    series: drawnDimensions(dimensions).map((dimension, index) => {
      const name = getDimensionName(dimension);
      return {
        // By this id, the engine recognises a line that it has already drawn, and moves it.
        id: `line${index}`,
        type: 'line',
        color: getColorForIndex(index, theme),
        showSymbol: false,
        symbol: 'none',
        connectNulls: true,
        clip: false,
        lineStyle: { type: (typeof dimension === 'object' && dimension.lineType) || 'solid' },
        encode: { x: time, y: name, seriesName: name },
        markArea: {
          data: markArea,
          itemStyle: { color: areaFill },
          emphasis: { disabled: true },
        },
        markLine: {
          data: generateThresholdLines(thresholds),
          symbol: 'none',
          label: { show: false },
          lineStyle: {
            type: 'dashed',
            dashOffset: 20,
            width: 2,
            color: getColorFromTokenName(baseChartColors.thresholdLines, theme),
          },
        },
      };
    }),
  };
};

const FAR = 1e15;

/** Closes a range that is open on one side. The engine throws an error if all ranges are open. */
const closed = (range: ConditionalRange) => ({
  ...((range.min ?? range.gt ?? range.gte ?? range.value) === undefined && { min: -FAR }),
  ...((range.max ?? range.lt ?? range.lte ?? range.value) === undefined && { max: FAR }),
  ...range,
});

/** Colours each line by its own values, if there are ranges. */
export const rangeOptions = (
  ranges: readonly ConditionalRange[] = [],
  dimensions: readonly ChartDimension[] | undefined,
  theme: QuellonTheme,
): ChartOptions => ({
  visualMap:
    ranges.length === 0
      ? []
      : {
          type: 'piecewise',
          show: false,
          seriesTargets: drawnDimensions(dimensions).map((_, index) => ({
            seriesIndex: index,
            dimension: index + 1,
          })),
          pieces: ranges.map((range) => ({
            ...closed(range),
            color: getColorFromTokenName(range.color, theme),
          })),
          outOfRange: { color: getColorForIndex(0, theme) },
        },
});
