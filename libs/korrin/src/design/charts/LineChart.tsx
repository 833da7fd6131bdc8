import { failureText } from '@korrin/domain/failures';
import { isWeb } from '@korrin/platform/build';
import { notify } from '@korrin/platform/crashReports';
import { getWindowSize } from '@korrin/platform/window';
import { type ComponentType, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { withAlpha } from '../colors';
import { Loader } from '../Loader';
import { Text } from '../Text';
import { useTheme } from '../theme';
import type { ChartCanvasProps } from './ChartCanvas';
import { type ChartSize, getAspectRatio, getDimensionLabel } from './lineChartOptions';

export interface LineChartProps extends Partial<Omit<ChartCanvasProps, 'width' | 'height'>> {
  size?: ChartSize;
  /** Covers the chart with a spinner. */
  loading?: boolean;
  testID?: string;
}

let loadedCanvas: ComponentType<ChartCanvasProps> | undefined;

/**
 * Loads the chart engine when the first chart becomes visible: it's large, and most users open a page without a chart first.
 * After a failure, it's requested again when the chart becomes visible again or gets new data.
 */
const useCanvas = (isInSight: boolean, data: unknown) => {
  const [canvas, setCanvas] = useState(() => loadedCanvas);
  const [hasFailed, setHasFailed] = useState(false);
  useEffect(() => {
    if (canvas || !isInSight) return;
    import('./ChartCanvas')
      .then(async ({ ChartCanvas, fontIsReady }) => {
        await fontIsReady;
        loadedCanvas = ChartCanvas;
        setCanvas(() => ChartCanvas);
      })
      .catch((error: unknown) => {
        setHasFailed(true);
        notify(error);
      });
  }, [canvas, isInSight, data]);
  return { canvas, hasFailed: hasFailed && !canvas };
};

/** Shows values over time, with a line for each kind of value. */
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
  // Kept outside of `Canvas`, so that hidden lines stay hidden when the phone is rotated.
  const [isShown, setIsShown] = useState<Record<string, boolean>>({});
  const { canvas: Canvas, hasFailed } = useCanvas(width > 0, others.data);
  const aspectRatio = getAspectRatio(width || getWindowSize().width, size);
  const height = width * aspectRatio;
  return (
    <View
      testID={testID}
      // In the browser, the chart contains controls, and an image can't.
      role={isWeb() ? 'figure' : 'img'}
      aria-label={others.dimensions?.slice(1).map(getDimensionLabel).join(', ')}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      // A height that followed the measured width could show a scroll bar, which changes the width, and so on for ever.
      style={{ aspectRatio: 1 / aspectRatio, overflow: 'hidden' }}
    >
      {Canvas && width > 0 && (
        <Canvas
          // An existing chart keeps its size, so each size gets a new one.
          key={`${width} ${size}`}
          {...{ width, height, showAnimation, showLegend, markAreaColor, isShown }}
          onLegendChange={setIsShown}
          {...others}
        />
      )}
      {hasFailed && (
        <View role="alert" style={styles.veil}>
          {/* The error's own message names a script that couldn't be loaded, which doesn't help the user. */}
          <Text textAlign="center">{failureText(undefined)}</Text>
        </View>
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
