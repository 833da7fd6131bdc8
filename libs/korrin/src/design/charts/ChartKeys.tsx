import type { ECharts } from 'echarts/core';
import type { ChartContent, ChartLook } from './lineChartOptions';

export interface ChartKeysProps
  extends Pick<ChartContent, 'data' | 'dimensions'>,
    Pick<
      ChartLook,
      'showLegend' | 'isShown' | 'xAxisFormatter' | 'yAxisFormatter' | 'tooltipLabelFormatter'
    > {
  /** There is none before the first drawing. */
  chart?: ECharts;
  height: number;
}

/** Phones have no keyboard that leads through a chart. */
export const ChartKeys = (_: ChartKeysProps) => null;
