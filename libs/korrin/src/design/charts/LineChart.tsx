import { notify } from '@korrin/platform/crashReports';
import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '../colors';
import { Loader } from '../Loader';
import { useTheme } from '../theme';
import type { ChartCanvasProps } from './ChartCanvas';
import { type ChartSize, getAspectRatio, getDimensionLabel } from './lineChartOptions';

export * from './lineChartOptions';

export interface LineChartProps extends Partial<Omit<ChartCanvasProps, 'width' | 'height'>> {
  size?: ChartSize;
  /** Lays a veil with a spinner over the chart. */
  loading?: boolean;
  testID?: string;
}

let loadedCanvas: ComponentType<ChartCanvasProps> | undefined;

/**
 * The engine is large, and most people open a page without a chart first. Where it couldn't be fetched, the chart asks
 * again as soon as it comes back into sight.
 */
const useCanvas = (isInSight: boolean) => {
  const [canvas, setCanvas] = useState(() => loadedCanvas);
  useEffect(() => {
    if (canvas || !isInSight) return;
    import('./ChartCanvas')
      .then(async ({ ChartCanvas, fontIsReady }) => {
        await fontIsReady;
        loadedCanvas = ChartCanvas;
        setCanvas(() => ChartCanvas);
      })
      .catch(notify);
  }, [canvas, isInSight]);
  return canvas;
};

/** Values over time, a line for each. */
export const LineChart = ({
  size = 'md',
  showAnimation = true,
  showLegend = true,
  loading = false,
  markAreaColor = 'negative.bg.medium.active',
  testID,
  ...others
}: LineChartProps) => {
  const { color } = useTheme();
  const [width, setWidth] = useState(0);
  const Canvas = useCanvas(width > 0);
  const height = width * getAspectRatio(width, size);
  return (
    <View
      testID={testID}
      role="img"
      aria-label={others.dimensions?.slice(1).map(getDimensionLabel).join(', ')}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={{ height, overflow: 'hidden' }}
    >
      {Canvas && width > 0 && (
        <Canvas
          // The engine can't give a living chart another size.
          key={`${width} ${size}`}
          {...{ width, height, showAnimation, showLegend, markAreaColor }}
          {...others}
        />
      )}
      {loading && (
        <View style={[styles.veil, { backgroundColor: withAlpha(color.default.bg.weak.base, 0.8) }]}>
          <Loader.Spinner />
        </View>
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  veil: { ...StyleSheet.absoluteFill, alignItems: 'center', justifyContent: 'center' },
});
