/*
 * Draws usage charts by turning simple props into the settings of `ChartFrame`, with `ChartArea`
 * for each series. `KvoChart` supplies the axes and takes any series as children, and
 * `KvoMultilineChart` builds those children from a list of fields. `KvoLineChart` goes to
 * `ChartFrame` directly with the other theme and draws one or two series itself. The charts take
 * their width from the window unless they are given one, and show a text in place of missing data.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import {
  DEFAULT_CARD_PADDING_HORIZONTAL,
  DEFAULT_CHART_HEIGHT,
  FULL_WIDTH_LINE_CHART_PADDING,
  LINE_CHART_PADDING,
} from '@korrin/domain/constants';
import { formatMonthDay } from '@korrin/domain/formatters';
import { formatKibibytesPerSecond } from '@korrin/domain/traffic';
import { I18n } from '@korrin/i18n/translator';
import { appSelect } from '@korrin/platform/build';
import { CHART_FONT_SIZES, VEXLOR_SANS_FONT } from '@korrin/tokens/fonts';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactElement, type ReactNode } from 'react';
import { useWindowDimensions, View, type ViewProps } from 'react-native';
import { ChartArea, type ChartAreaProps, type ChartAxis, ChartFrame, type LabelStyle } from './ChartFrame';
import { type ChartDomain, type ChartRows, isEmptyChartData, isEmptyKvoChartData } from './chartData';
import {
  type ChartPadding,
  kvoChartTheme,
  lineGraphTheme,
  noDataLabelYOffset,
  type SeriesStyle,
} from './chartThemes';
import { FontFamily } from './typography';

type TickFormatter = (tick: number) => ReactNode;

/**
 * The grid colour falls back with `||`, so an empty string in the theme also gives the reference
 * line colour.
 */
const useChartColors = () => {
  const { graph, navigation } = useThemeColors();
  return {
    gridStroke: graph.gridColor || LEGACY_COLORS.referenceLineColor,
    background: navigation.backgroundPrimary,
  };
};

/**
 * Called while rendering, so the text is looked up on each draw and not once at load. The text
 * sits 118 below the top whatever `chartHeight` is.
 */
const noData = (style: LabelStyle, background: string) => ({
  text: I18n.t('USAGE_CHART.NO_DATA'),
  y: noDataLabelYOffset,
  style,
  background,
});

export interface KvoChartProps {
  /**
   * Decides only whether the "no data" text appears. The series in `children` bring their own
   * rows, so a caller has to pass the data in both places.
   */
  data?: ChartRows | null;
  chartHeight?: number;
  /**
   * Null, undefined and 0 all mean the width of the window less the horizontal padding of a card.
   */
  chartWidth?: number | null;
  domain?: ChartDomain;
  /** Replaces the padding of `kvoChartTheme` on the given sides. */
  padding?: Partial<ChartPadding>;
  /**
   * Without a formatter, the x axis shows month and day and the y axis a rate.
   */
  xAxisFormatter?: TickFormatter;
  yAxisFormatter?: TickFormatter;
  /** Overrides the default settings of the y axis. */
  yAxisProps?: ChartAxis;
  /**
   * Normally the x axis gets an offset of 30, the bottom padding of the theme, even if `padding`
   * replaces that side. With this set, no offset is passed to `ChartFrame`.
   */
  disableXAxisOffsetY?: boolean;
  containerComponent?: ReactElement<{ children?: ReactNode }>;
  pointerEvents?: ViewProps['pointerEvents'];
  /** Shows the values at the point that the user selects: a `ChartReadout`. */
  readout?: ReactNode;
  /** The series. */
  children?: ReactNode;
}

const frameLabel: LabelStyle = {
  fontFamily: VEXLOR_SANS_FONT.fontFamily ?? FontFamily.default,
  fontSize: CHART_FONT_SIZES.CHART_AXIS_LABEL.default,
  fill: LEGACY_COLORS.secondaryTextColor,
};

/** Two axes around any series. Without data, a text says so. */
export const KvoChart = memo(
  ({
    data,
    chartHeight = DEFAULT_CHART_HEIGHT,
    chartWidth,
    domain,
    padding,
    xAxisFormatter = (tick) => formatMonthDay(tick),
    yAxisFormatter = formatKibibytesPerSecond,
    yAxisProps,
    disableXAxisOffsetY = false,
    containerComponent,
    pointerEvents,
    readout,
    children,
  }: KvoChartProps) => {
    // The hook renders the chart again when the window changes size, which `memo` doesn't prevent,
    // so a chart without its own width follows a rotation or a resize.
    const { width } = useWindowDimensions();
    const { gridStroke, background } = useChartColors();
    const { chart, axis } = kvoChartTheme;
    return (
      <View pointerEvents={pointerEvents}>
        <ChartFrame
          width={chartWidth || width - DEFAULT_CARD_PADDING_HORIZONTAL}
          height={chartHeight}
          padding={{ ...chart.padding, ...padding }}
          domain={domain}
          tickLabels={axis.style.tickLabels}
          yAxis={{ tickFormat: yAxisFormatter, stroke: 'transparent', gridStroke, ...yAxisProps }}
          xAxis={{
            tickFormat: xAxisFormatter,
            stroke: LEGACY_COLORS.lineChartBorderColor,
            offsetY: disableXAxisOffsetY ? undefined : chart.padding.bottom,
          }}
          notice={isEmptyKvoChartData(data) ? noData(frameLabel, background) : undefined}
          containerComponent={containerComponent}
          readout={readout}
        >
          {children}
        </ChartFrame>
      </View>
    );
  },
);

/**
 * One series: the field to draw, its colour, and whatever else `ChartArea` accepts. `y` also
 * serves as the React key, so two entries in one chart must not share a field.
 */
export interface ChartDataKey extends Omit<ChartAreaProps, 'data'> {
  /** The field of the series' values. */
  y: string;
  color?: string;
}

/**
 * The series are new elements on each render, so the `memo` of `KvoChart` doesn't spare the chart
 * a redraw when the parent renders.
 */
export interface KvoMultilineChartProps extends Omit<KvoChartProps, 'children'> {
  dataKeys?: readonly ChartDataKey[];
  /** Fills the area below the lines. */
  hasFill?: boolean;
}

/** One line for each series. */
export const KvoMultilineChart = ({
  data,
  dataKeys = [],
  hasFill = false,
  ...chartProps
}: KvoMultilineChartProps) => (
  <KvoChart {...chartProps} data={data}>
    {dataKeys.map((dataKey) => {
      // `color` is taken out because it only feeds `style`; the rest, `y` included, goes on to
      // `ChartArea`.
      const { color = LEGACY_COLORS.primaryGraphLine, ...area } = dataKey;
      // Without a fill the area stays but is fully transparent. `area` is spread after this style,
      // so a `style` in the data key replaces it as a whole.
      const style = { fill: color, stroke: color, fillOpacity: hasFill ? 0.15 : 0, strokeWidth: 2 };
      // Rows without the field are left out of this series. From `[{ x: 1, sent: 5 }, { x: 2,
      // received: 3 }]`, the series `sent` keeps only the first row. A row that has the field with
      // the value null stays in.
      const rows = data?.filter((row) => dataKey.y in row);
      return <ChartArea key={dataKey.y} data={rows} style={style} {...area} />;
    })}
  </KvoChart>
);

type AreaKeys = Omit<ChartAreaProps, 'data'>;

export interface KvoLineChartProps {
  /**
   * This series alone decides whether the "no data" text appears; `secondaryData` has no say in
   * it.
   */
  primaryData?: ChartRows | null;
  primaryDataKeys?: AreaKeys;
  /** Drawn over the first series. */
  secondaryData?: ChartRows;
  /** Without `secondaryData`, the second series shows these fields of `primaryData`. */
  secondaryDataKeys?: AreaKeys;
  secondaryDataColor?: string;
  /**
   * Ignored with `fullWidth`. Only null and undefined fall back to the window's width here, so 0
   * is taken as given, unlike in `KvoChart`.
   */
  chartWidth?: number | null;
  chartHeight?: number;
  domain?: ChartDomain;
  /**
   * Takes the whole width of the window and switches to the padding made for that, instead of
   * leaving room for the card.
   */
  fullWidth?: boolean;
  /**
   * Has no default here, nor has `yAxisFormatter`: undefined is passed on to `ChartFrame`.
   */
  xAxisFormatter?: TickFormatter;
  yAxisFormatter?: TickFormatter;
  readout?: ReactNode;
}

const lineLabel: LabelStyle = {
  fontFamily: FontFamily.default,
  fontSize: appSelect({ lumo: normalizedFontSize(16), enterprise: 16 }),
  fill: LEGACY_COLORS.secondaryTextColor,
};

/**
 * Applied after `secondaryDataKeys` is spread, so this colour wins over a `style` given there. For
 * the first series it's the other way round: `primaryDataKeys` can replace the theme's style.
 */
const secondaryStyle = (color: string): SeriesStyle => ({
  fill: color,
  stroke: color,
  fillOpacity: 0.15,
  strokeWidth: 2,
});

/** One series, or two on top of each other. */
export const KvoLineChart = memo(
  ({
    primaryData,
    primaryDataKeys = {},
    secondaryData = [],
    secondaryDataKeys = {},
    secondaryDataColor = LEGACY_COLORS.secondaryGraphLine,
    chartWidth,
    chartHeight = DEFAULT_CHART_HEIGHT,
    domain,
    fullWidth = false,
    xAxisFormatter,
    yAxisFormatter,
    readout,
  }: KvoLineChartProps) => {
    const { width } = useWindowDimensions();
    const { gridStroke, background } = useChartColors();
    const { area, axis } = lineGraphTheme;
    // Rows or keys are enough for a second series. With `secondaryDataKeys={{ y: 'sent' }}` and no
    // `secondaryData`, the field `sent` of `primaryData` is drawn. With neither, the chart has one
    // series.
    const hasSecond = secondaryData.length > 0 || Object.keys(secondaryDataKeys).length > 0;
    // Without a readout there is nothing to select, so the chart takes no touches and leaves them
    // to what lies around it.
    return (
      <View pointerEvents={readout ? 'auto' : 'none'}>
        <ChartFrame
          width={fullWidth ? width : (chartWidth ?? width - DEFAULT_CARD_PADDING_HORIZONTAL)}
          height={chartHeight}
          padding={fullWidth ? FULL_WIDTH_LINE_CHART_PADDING : LINE_CHART_PADDING}
          domain={domain}
          tickLabels={axis.style.tickLabels}
          yAxis={{ tickFormat: yAxisFormatter, stroke: 'transparent', gridStroke }}
          xAxis={{ tickFormat: xAxisFormatter, tickCount: 5, stroke: LEGACY_COLORS.lineChartBorderColor }}
          notice={isEmptyChartData(primaryData) ? noData(lineLabel, background) : undefined}
          readout={readout}
        >
          <ChartArea data={primaryData ?? []} style={area.style} {...primaryDataKeys} />
          {hasSecond && (
            <ChartArea
              data={secondaryData.length > 0 ? secondaryData : (primaryData ?? [])}
              {...secondaryDataKeys}
              style={secondaryStyle(secondaryDataColor)}
            />
          )}
        </ChartFrame>
      </View>
    );
  },
);

export default KvoChart;
