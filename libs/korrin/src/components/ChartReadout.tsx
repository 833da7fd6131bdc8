/*
 * Lays a transparent slider over a chart and shows the values of one row beside a vertical line.
 * The scales come from the context that `ChartFrame` provides, so it must be rendered as that
 * frame's `readout`; elsewhere every position would be 0. Pointer, touch, arrow keys and
 * accessibility actions all set `place`, the index of the selected row. While it's undefined, the
 * line and the box are hidden, and the slider reports the last row.
 */
import { readingSteps } from '@korrin/design/charts/readingKeys';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type KeyboardEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useChartScales } from './ChartFrame';
import { type ChartRows, numberIn } from './chartData';
import { KvoText } from './KvoText';

interface ReadSeries {
  /** The field of the series' values. Without a `label`, it's also the name of the series. */
  y: string;
  label?: string;
  color?: string;
}

interface ChartReadoutProps {
  data?: ChartRows | null;
  /** The field of the times. */
  x: string;
  series: readonly ReadSeries[];
  xFormatter: (value: number) => string;
  yFormatter?: (value: number) => string;
  /** For a chart with bars. A bar is drawn to the right of its row's time, so the readout moves there as well. */
  isForBars?: boolean;
}

/**
 * The gap between the line and the box, which lies on the side with more room. In a drawing 400
 * wide, a row at 300 gives `right: 108`, so the box ends at 292.
 */
const ROOM_FOR_BOX = 8;

/** Shows the values of a chart at the point that the user selects with a finger, the mouse or the arrow keys. */
export const ChartReadout = ({
  data,
  x,
  series,
  xFormatter,
  yFormatter = (value) => value.toLocaleString(),
  isForBars = false,
}: ChartReadoutProps) => {
  const scales = useChartScales();
  const { navigation, border } = useThemeColors();
  const [place, setPlace] = useState<number>();

  // A row without a time counts as 0 and isn't dropped, so that an index means the same row in
  // `times`, `rows` and `data`.
  const times = (data ?? []).map((row) => numberIn(row, x) ?? 0);
  // Moves the readout to the middle of the bar. With rows at 100 and 120 this is 10, and
  // `ChartBars` draws the first bar from 103 to 117, around 110. A single row has no distance to
  // measure, so nothing is added.
  const halfBar = isForBars && times.length > 1 ? (scales.x(times[1]) - scales.x(times[0])) / 2 : 0;
  const rows = (data ?? []).map((row, index) => ({
    row,
    value: times[index],
    across: scales.x(times[index]) + halfBar,
  }));
  // This return has to stay below the hooks, which React must call in the same order each time,
  // and above the lookup in `rows`, which needs at least one row.
  if (rows.length === 0) return null;
  const last = rows.length - 1;
  // The data can get shorter while a row is selected, so the index is limited to the last row.
  const current = Math.min(place ?? last, last);
  const { row, value, across } = rows[current];

  // Selects the nearest row. With rows at 100, 120 and 140, a pointer at 128 has the distances 28,
  // 8 and 12 and selects index 1. Of two equally near rows, the earlier wins.
  const point = (at: number) => {
    const distances = rows.map((one) => Math.abs(one.across - at));
    setPlace(distances.indexOf(Math.min(...distances)));
  };
  const leave = () => setPlace(undefined);
  // Counts from `current`, so without a selection the steps start at the last row. Steps past
  // either end stop there.
  const lead = (steps: number) => setPlace(Math.min(Math.max(current + steps, 0), last));
  // React Native's types have no `onKeyDown`, but browsers call it.
  const keys: object = {
    onKeyDown: (event: KeyboardEvent) => {
      // Keys without an entry keep their usual effect in the browser. For the others,
      // `preventDefault` stops effects such as scrolling the page.
      if (!Object.hasOwn(readingSteps, event.key)) return;
      event.preventDefault();
      lead(readingSteps[event.key](rows.length));
    },
  };

  // A series without a value in this row gets no line, whereas a value of 0 is shown.
  const lines = series.flatMap(({ y, label = y, color }) => {
    const amount = numberIn(row, y);
    return amount === null ? [] : [{ label, color, text: yFormatter(amount) }];
  });
  return (
    <View
      {...keys}
      role="slider"
      tabIndex={0}
      aria-label={series.map(({ y, label = y }) => label).join(', ')}
      aria-valuemin={0}
      aria-valuemax={last}
      aria-valuenow={current}
      aria-valuetext={[xFormatter(value), ...lines.map(({ label, text }) => `${label}: ${text}`)].join(', ')}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent }) => lead(nativeEvent.actionName === 'increment' ? 1 : -1)}
      onFocus={() => setPlace(current)}
      onBlur={leave}
      onPointerMove={({ nativeEvent }) => point(nativeEvent.offsetX)}
      onPointerLeave={leave}
      onStartShouldSetResponder={() => true}
      onResponderGrant={({ nativeEvent }) => point(nativeEvent.locationX)}
      onResponderMove={({ nativeEvent }) => point(nativeEvent.locationX)}
      onResponderRelease={leave}
      onResponderTerminate={leave}
      style={StyleSheet.absoluteFill}
    >
      {place !== undefined && (
        <>
          <View style={[styles.line, { left: across, height: scales.y(0) }]} />
          <View
            style={[
              styles.box,
              { backgroundColor: navigation.backgroundPrimary, borderColor: border.borderColor },
              across < scales.width / 2
                ? { left: across + ROOM_FOR_BOX }
                : { right: scales.width - across + ROOM_FOR_BOX },
            ]}
          >
            <KvoText textStyle="smallSecondary">{xFormatter(value)}</KvoText>
            {lines.map(({ label, color, text }) => (
              <View key={label} style={styles.entry}>
                <View style={[styles.chip, { backgroundColor: color ?? LEGACY_COLORS.primaryGraphLine }]} />
                <KvoText textStyle="small">{`${label}: ${text}`}</KvoText>
              </View>
            ))}
          </View>
        </>
      )}
    </View>
  );
};

/**
 * The line and the box let pointer events through. Otherwise they could become the event's target,
 * and `offsetX` would be measured from their edge and not from the chart's.
 */
const styles = StyleSheet.create({
  line: {
    position: 'absolute',
    top: 0,
    width: 1,
    backgroundColor: LEGACY_COLORS.secondaryTextColor,
    pointerEvents: 'none',
  },
  box: {
    position: 'absolute',
    top: 0,
    padding: SPACING.small,
    borderWidth: 1,
    borderRadius: 6,
    pointerEvents: 'none',
  },
  entry: { flexDirection: 'row', alignItems: 'center', gap: SPACING.small },
  chip: { width: 10, height: 10, borderRadius: 2 },
});
