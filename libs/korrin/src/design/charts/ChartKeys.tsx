import type { ECharts } from 'echarts/core';
import type { ChartContent, ChartLook } from './lineChartOptions';

export interface ChartKeysProps
  extends Pick<ChartContent, 'data' | 'dimensions'>,
    Pick<
      ChartLook,
      'showLegend' | 'isShown' | 'xAxisFormatter' | 'yAxisFormatter' | 'tooltipLabelFormatter'
    > {
  /** `undefined` until the engine has created the chart. */
  chart?: ECharts;
  height: number;
}

/** Only the browser version lets the keyboard move through a chart. */
export const ChartKeys = (_: ChartKeysProps) => null;
