/*
 * Owns an ECharts instance and keeps it in step with the props. One effect creates the chart for a
 * size and puts it into state, and the render that follows lets three other effects send the look,
 * the content and the ranges as separate options. Because they are separate, a new formatter
 * doesn't send the data again. `ChartKeys` receives the same instance and much of the same props.
 */
import { isRecord } from '@korrin/domain/guards';
import type { ECharts } from 'echarts/core';
import { useEffect, useRef, useState } from 'react';
import { useTheme } from '../theme';
import { ChartKeys } from './ChartKeys';
import { ChartSurface, init, tooltipPlace, zoomGestures } from './engine';
import {
  type ChartContent,
  type ChartLook,
  type ConditionalRange,
  contentOptions,
  isLevel,
  lookOptions,
  rangeOptions,
} from './lineChartOptions';

// Exported from here because this file is imported dynamically, together with the engine.
export { fontIsReady } from './engine';

export interface ChartCanvasProps extends ChartLook, ChartContent {
  width: number;
  height: number;
  conditionalRanges?: readonly ConditionalRange[];
  onLegendChange?: (isShown: Record<string, boolean>) => void;
}

/**
 * The engine's event is untyped, so its shape is checked first; anything unexpected gives an empty
 * record. `{ selected: { a: 1 } }` becomes `{ a: true }`.
 */
const legendOf = (event: unknown): Record<string, boolean> => {
  const selected = isRecord(event) && isRecord(event.selected) ? event.selected : {};
  return Object.fromEntries(Object.entries(selected).map(([line, isShown]) => [line, Boolean(isShown)]));
};

/** A new size creates a new chart. All other changes are merged into the existing one. */
export const ChartCanvas = ({
  width,
  height,
  showAnimation,
  showLegend,
  xAxisFormatter,
  yAxisFormatter,
  tooltipLabelFormatter,
  yAxisMin,
  yAxisMax,
  data,
  dimensions,
  thresholds,
  markArea,
  markAreaColor,
  conditionalRanges,
  isShown,
  onLegendChange,
}: ChartCanvasProps) => {
  const theme = useTheme();
  const surface = useRef<HTMLDivElement>(null);
  // State instead of a ref, because a new chart has to cause a render in which the effects below
  // run again and fill it. It is undefined in the first render, so they do nothing then.
  const [chart, setChart] = useState<ECharts>();
  // A boolean, so the look is sent again only when the answer changes, not with every new `data`.
  const hasOneValue = isLevel({ data, dimensions });

  useEffect(() => {
    const created = init(surface.current, 'default', { renderer: 'svg', width, height });
    created.on('legendselectchanged', (event) => onLegendChange?.(legendOf(event)));
    setChart(created);
    // Runs before the next chart is created on the same element. ECharts allows one instance for
    // each element.
    return () => created.dispose();
  }, [width, height]);

  useEffect(() => {
    const look = {
      showAnimation,
      showLegend,
      xAxisFormatter,
      yAxisFormatter,
      tooltipLabelFormatter,
      yAxisMin,
      yAxisMax,
      isLevel: hasOneValue,
      isShown,
    };
    // `lazyUpdate` delays the drawing to the next frame, so the options that several effects send
    // after one render are drawn together.
    chart?.setOption(lookOptions(look, width, theme, { zoomGestures, tooltipPlace }), { lazyUpdate: true });
  }, [
    chart,
    showAnimation,
    showLegend,
    theme,
    xAxisFormatter,
    yAxisFormatter,
    tooltipLabelFormatter,
    width,
    yAxisMin,
    yAxisMax,
    hasOneValue,
    isShown,
  ]);

  useEffect(() => {
    // `replaceMerge` removes each series that the new content no longer has. A plain merge would
    // leave the line of a removed dimension in the chart.
    const content = { data, dimensions, thresholds, markArea, markAreaColor };
    chart?.setOption(contentOptions(content, theme), { lazyUpdate: true, replaceMerge: ['series'] });
  }, [chart, theme, dimensions, data, thresholds, markArea, markAreaColor]);

  useEffect(() => {
    // Replaces only the `visualMap` parts, so old ranges disappear while the series and the look
    // stay as they are.
    chart?.setOption(rangeOptions(conditionalRanges, dimensions, theme), {
      lazyUpdate: true,
      replaceMerge: ['visualMap'],
    });
  }, [chart, conditionalRanges, dimensions, theme]);

  return (
    <>
      <ChartSurface ref={surface} />
      <ChartKeys
        {...{ chart, height, data, dimensions, showLegend, isShown }}
        {...{ xAxisFormatter, yAxisFormatter, tooltipLabelFormatter }}
      />
    </>
  );
};
