/*
 * Holds the fixed sizes and colours of the two chart types as plain objects that `charts.tsx`
 * reads. The calls to `appSelect` and `platformSelect` run once, when the module loads, so the
 * objects stay the same from render to render. Both themes build on the same tick labels, grid and
 * label, and differ in padding and in the area style.
 */
import { appSelect, platformSelect } from '@korrin/platform/build';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { FontFamily } from './typography';

export interface ChartPadding {
  top: number;
  right: number;
  bottom: number;
  left: number;
}

export interface SeriesStyle {
  fill?: string;
  fillOpacity?: number;
  stroke?: string;
  strokeWidth?: number;
}

export const chartHeight = 300;
/** The distance between the top of the chart and the text that says that there is no data. */
export const noDataLabelYOffset = 118;

/**
 * Both themes spread this and add their own `padding`, so a change here reaches the axis text of
 * both charts.
 */
const tickLabels = {
  fontFamily: FontFamily.default,
  fontSize: appSelect({
    lumo: platformSelect({ mobile: normalizedFontSize(10), web: normalizedFontSize(20) }),
    enterprise: 10,
  }),
  fill: LEGACY_COLORS.secondaryTextColor,
};
/**
 * Draws nothing: the charts hand the visible line colour to the y axis separately, as
 * `gridStroke`.
 */
const grid = { fill: 'transparent', stroke: 'transparent' };
const label = { textAnchor: 'middle', verticalAnchor: 'middle' } as const;

/** The look of `KvoChart`. */
export const kvoChartTheme = {
  chart: { padding: { top: 20, right: 15, bottom: 30, left: 40 }, height: chartHeight },
  axis: { style: { grid, tickLabels: { ...tickLabels, padding: 5 } } },
  label,
};

/** The look of `KvoLineChart`. */
export const lineGraphTheme = {
  chart: {
    padding: {
      top: appSelect({ lumo: 20, enterprise: 0 }),
      right: 15,
      bottom: 30,
      left: appSelect({ lumo: 55, enterprise: 65 }),
    },
    height: chartHeight,
  },
  area: {
    padding: 0,
    style: {
      fill: LEGACY_COLORS.primaryGraphLine,
      fillOpacity: 0.15,
      stroke: LEGACY_COLORS.primaryGraphLine,
      strokeWidth: 2,
    } satisfies SeriesStyle,
  },
  axis: {
    style: { grid, tickLabels: { ...tickLabels, padding: platformSelect({ mobile: 5, web: 0 }) } },
  },
  label,
};
