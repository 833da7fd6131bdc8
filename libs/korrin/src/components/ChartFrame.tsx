import {
  areaPath,
  extentOf,
  linePath,
  makeScale,
  type Range,
  roundTicks,
  timeTicks,
} from '@korrin/design/charts/drawing';
import {
  Children,
  cloneElement,
  createContext,
  isValidElement,
  type ReactElement,
  type ReactNode,
  useContext,
} from 'react';
import { View } from 'react-native';
import Svg, { Line, Path, Text } from 'react-native-svg';
import { type ChartDomain, type ChartRows, numberIn } from './chartData';
import type { ChartPadding, SeriesStyle } from './chartThemes';

/** The data of a series, which is drawn as a line, an area or bars. */
export interface SeriesProps {
  data?: ChartRows;
  /** The fields of a row that contain the x and the y value. */
  x?: string;
  y?: string;
}

interface ChartScales {
  x: (value: number) => number;
  y: (value: number) => number;
  /** The width of the whole drawing. */
  width: number;
}

const ScalesContext = createContext<ChartScales>({ x: () => 0, y: () => 0, width: 0 });

/** Returns the scales that turn a value into its position in the drawing. */
export const useChartScales = () => useContext(ScalesContext);

export interface ChartAreaProps extends SeriesProps {
  style?: SeriesStyle;
}

/** A line with the area below it. */
export const ChartArea = ({ data = [], x = 'x', y = 'y', style = {} }: ChartAreaProps) => {
  const scales = useChartScales();
  const points = data.flatMap((row) => {
    const across = numberIn(row, x);
    const up = numberIn(row, y);
    return across === null ? [] : [{ x: scales.x(across), y: up === null ? null : scales.y(up) }];
  });
  const { fill, fillOpacity, ...line } = style;
  return (
    <>
      <Path d={areaPath(points, scales.y(0))} fill={fill} fillOpacity={fillOpacity} stroke="none" />
      <Path d={linePath(points)} fill="none" strokeLinejoin="round" strokeLinecap="round" {...line} />
    </>
  );
};

export interface LabelStyle {
  fontFamily?: string;
  fontSize: number;
  fill: string;
}

export interface ChartAxis {
  tickFormat?: (tick: number) => ReactNode;
  tickCount?: number;
  /** The colour of the axis line. */
  stroke?: string;
  gridStroke?: string;
}

interface ChartFrameProps {
  width: number;
  height: number;
  padding: ChartPadding;
  domain?: ChartDomain;
  tickLabels: LabelStyle & { padding: number };
  xAxis: ChartAxis & { offsetY?: number };
  yAxis: ChartAxis;
  /** Shown in place of the series. */
  notice?: { text: string; y: number; style: LabelStyle; background: string };
  containerComponent?: ReactElement<{ children?: ReactNode }>;
  /** Lies over the drawing, such as a `ChartReadout`. */
  readout?: ReactNode;
  /** The series. */
  children?: ReactNode;
}

const seriesIn = (children: ReactNode): SeriesProps[] =>
  Children.toArray(children).flatMap((child) => (isValidElement<SeriesProps>(child) ? [child.props] : []));

const valuesOf = (series: readonly SeriesProps[], axis: 'x' | 'y') =>
  series.flatMap(({ data = [], [axis]: field = axis }) => data.map((row) => numberIn(row, field)));

/** The mean width of a character, as part of its height. */
const LETTER = 0.55;
/** How far the middle of a text is above its baseline, as part of its height. */
const MIDDLE = 0.35;
const EDGE = 3;
const ROOM_FOR_TICK = 130;
/** The largest font size of a label, as part of the chart's height. In a low chart, larger labels leave the series no room. */
const LABEL_SHARE = 0.045;
const LEAST_LABEL = 12;

const textOf = (label: ReactNode): string => (label === undefined || label === null ? '' : String(label));

/** Draws the axes of a chart, and the series between them. */
export const ChartFrame = ({
  width,
  height,
  padding,
  domain = {},
  tickLabels,
  xAxis,
  yAxis,
  notice,
  containerComponent,
  readout,
  children,
}: ChartFrameProps) => {
  const series = seriesIn(children);
  const xDomain = domain.x ?? extentOf(valuesOf(series, 'x'));
  const yDomain: Range = domain.y ?? extentOf([0, ...valuesOf(series, 'y')]) ?? [0, 0];
  const { fontFamily, fill, padding: gap } = tickLabels;
  const fontSize = Math.min(tickLabels.fontSize, Math.max(height * LABEL_SHARE, LEAST_LABEL));
  const widthOf = (text: string) => text.length * fontSize * LETTER;

  const rows = roundTicks(yDomain, yAxis.tickCount).map((tick) => ({
    tick,
    text: textOf(yAxis.tickFormat ? yAxis.tickFormat(tick) : tick),
  }));
  // `padding.left` is meant for labels of full size. Smaller labels need less.
  const roomAtLeft = (padding.left * fontSize) / tickLabels.fontSize;
  const left = Math.max(roomAtLeft, ...rows.map(({ text }) => widthOf(text) + gap + 2 * EDGE));
  const right = width - padding.right;
  const bottom = height - padding.bottom;
  const axisY = height - (xAxis.offsetY ?? padding.bottom);
  const scales: ChartScales = {
    x: makeScale(xDomain ?? [0, 1], [left, right]),
    y: makeScale(yDomain[0] === yDomain[1] ? [yDomain[0], yDomain[0] + 1] : yDomain, [bottom, padding.top]),
    width,
  };

  const columnsFor = (count: number) =>
    (xDomain ? timeTicks(xDomain, count) : []).map((tick) => ({
      tick,
      text: textOf(xAxis.tickFormat ? xAxis.tickFormat(tick) : tick),
    }));
  const wanted = columnsFor(xAxis.tickCount ?? Math.max(Math.round((right - left) / ROOM_FOR_TICK), 5));
  const widest = Math.max(...wanted.map(({ text }) => widthOf(text)), 1);
  const room = Math.max(Math.floor((right - left) / (widest + 2 * fontSize)), 1);
  const columns =
    wanted.length > room
      ? ([room, room - 1].map(columnsFor).find(({ length }) => length <= room) ?? columnsFor(1))
      : wanted;

  const drawing = (
    <>
      {rows.map(({ tick }) => (
        <Line
          key={tick}
          x1={left}
          x2={right}
          y1={scales.y(tick)}
          y2={scales.y(tick)}
          stroke={yAxis.gridStroke}
        />
      ))}
      {rows.map(({ tick, text }) => (
        <Text
          key={tick}
          x={left - gap - EDGE}
          y={scales.y(tick) + fontSize * MIDDLE}
          textAnchor="end"
          fontFamily={fontFamily}
          fontSize={fontSize}
          fill={fill}
        >
          {text}
        </Text>
      ))}
      <Line x1={left} x2={left} y1={padding.top} y2={bottom} stroke={yAxis.stroke} />
      {!notice && <ScalesContext value={scales}>{children}</ScalesContext>}
      <Line x1={left} x2={right} y1={axisY} y2={axisY} stroke={xAxis.stroke} />
      {columns.map(({ tick, text }) => (
        <Text
          key={tick}
          // The outermost labels stay inside the drawing.
          x={Math.max(Math.min(scales.x(tick), width - widthOf(text) / 2 - EDGE), widthOf(text) / 2 + EDGE)}
          y={axisY + gap + fontSize}
          textAnchor="middle"
          fontFamily={fontFamily}
          fontSize={fontSize}
          fill={fill}
        >
          {text}
        </Text>
      ))}
      {notice &&
        // Draw the text twice. The first one is a halo, so that no grid line crosses the letters.
        [{ stroke: notice.background, strokeWidth: notice.style.fontSize / 2 }, {}].map((halo, index) => (
          <Text
            key={index}
            aria-hidden={index === 0}
            x={width / 2}
            y={notice.y + notice.style.fontSize * MIDDLE}
            textAnchor="middle"
            {...notice.style}
            {...halo}
          >
            {notice.text}
          </Text>
        ))}
    </>
  );
  const svg = (
    <Svg width={width} height={height} viewBox={`0 0 ${width} ${height}`}>
      {drawing}
    </Svg>
  );
  const chart = containerComponent ? cloneElement(containerComponent, {}, svg) : svg;
  if (!readout || notice) return chart;
  return (
    <View style={{ width, height }}>
      {chart}
      <ScalesContext value={scales}>{readout}</ScalesContext>
    </View>
  );
};
