import type { ECharts } from 'echarts/core';
import { useEffect, useRef, useState } from 'react';
import { useTheme } from '../theme';
import { ChartSurface, init, zoomGestures } from './engine';
import {
  type ChartContent,
  type ChartLook,
  type ConditionalRange,
  contentOptions,
  isLevel,
  lookOptions,
  rangeOptions,
} from './lineChartOptions';

export { fontIsReady } from './engine';

export interface ChartCanvasProps extends ChartLook, ChartContent {
  width: number;
  height: number;
  conditionalRanges?: readonly ConditionalRange[];
}

/** One chart of the engine, made for one size. Whatever else changes is merged into it. */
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
}: ChartCanvasProps) => {
  const theme = useTheme();
  const surface = useRef<HTMLDivElement>(null);
  const [chart, setChart] = useState<ECharts>();
  const hasOneValue = isLevel({ data, dimensions });

  useEffect(() => {
    const created = init(surface.current, 'default', { renderer: 'svg', width, height });
    setChart(created);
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
    };
    chart?.setOption(lookOptions(look, width, theme, zoomGestures), { lazyUpdate: true });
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
  ]);

  useEffect(() => {
    const content = { data, dimensions, thresholds, markArea, markAreaColor };
    chart?.setOption(contentOptions(content, theme), { lazyUpdate: true, replaceMerge: ['series'] });
  }, [chart, theme, dimensions, data, thresholds, markArea, markAreaColor]);

  useEffect(() => {
    chart?.setOption(rangeOptions(conditionalRanges, dimensions, theme), {
      lazyUpdate: true,
      replaceMerge: ['visualMap'],
    });
  }, [chart, conditionalRanges, dimensions, theme]);

  return <ChartSurface ref={surface} />;
};
