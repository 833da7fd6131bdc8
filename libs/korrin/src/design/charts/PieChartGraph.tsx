/*
 * Draws a ring and its legend as two separate drawings side by side. By default both pick their
 * colours by position from the same list, so an entry matches its slice even if slices without a
 * size are left out. The ring is laid out in 75 units and shown at up to 150 pixels, so radii of
 * 20 and 30 become 40 and 60 pixels.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle, Text } from 'react-native-svg';
import { Card } from '../Card';
import { useTheme } from '../theme';
import { getColorList } from './lineChartOptions';
import { Pie, type PieProps } from './Pie';

export interface PieDatum {
  x: string;
  y: number;
}

export interface PieChartGraphProps extends Partial<Omit<PieProps, 'data'>> {
  /**
   * The legend reads `x`, and `Pie` reads `y`, its default field.
   */
  data: readonly PieDatum[];
  graphOnLeft?: boolean;
  testID?: string;
}

/**
 * Labels start at 5 * 2 + 8 = 18, which leaves 157 pixels. `cut` counts characters and measures
 * nothing, so `letters` has to change along with `width` or `fontSize`.
 */
const LEGEND = { width: 175, height: 150, mark: 5, fontSize: 13, entryHeight: 26, letters: 21 };

/** Shortens a long label, since text in an `Svg` can't do that by itself. */
const cut = (label: string): string =>
  label.length > LEGEND.letters ? `${label.slice(0, LEGEND.letters - 1).trimEnd()}…` : label;

interface LegendProps {
  labels: readonly string[];
  colors: readonly string[];
  testID: string;
}

const Legend = ({ labels, colors, testID }: LegendProps) => {
  const { color } = useTheme();
  // Entries move closer together when they would need more than the height: 3 entries stay 26
  // apart, 10 entries are 15 apart.
  const step = Math.min(LEGEND.entryHeight, LEGEND.height / labels.length);
  // Centres the entries vertically. For 3 entries, the first mark is at (150 - 52) / 2 = 49, and
  // the others are at 75 and 101.
  const top = (LEGEND.height - step * (labels.length - 1)) / 2;
  return (
    <Svg width={LEGEND.width} height={LEGEND.height} testID={testID}>
      {labels.map((label, index) => [
        <Circle
          key="mark"
          cx={LEGEND.mark}
          cy={top + index * step}
          r={LEGEND.mark}
          fill={colors[index % colors.length]}
        />,
        <Text
          key="label"
          x={LEGEND.mark * 2 + 8}
          y={top + index * step + LEGEND.fontSize * 0.36}
          fontFamily="Inter"
          fontSize={LEGEND.fontSize}
          fill={color.default.text.base}
        >
          {cut(label)}
        </Text>,
      ])}
    </Svg>
  );
};

/** A ring beside its legend. */
export const PieChartGraph = ({ data, graphOnLeft = false, testID = '', ...pie }: PieChartGraphProps) => {
  const colors = getColorList(useTheme());
  return (
    <View style={[styles.row, graphOnLeft && styles.reversed]}>
      <Card.Well>
        <Legend labels={data.map(({ x }) => x)} colors={colors} testID={`${testID}_PIE_CHART_LEGEND`} />
      </Card.Well>
      <Svg style={styles.ring} width={150} height={150} viewBox="0 0 75 75" testID={`${testID}_PIE_CHART`}>
        <Pie data={data} width={75} height={75} radius={20} innerRadius={30} colorScale={colors} {...pie} />
      </Svg>
    </View>
  );
};

const styles = StyleSheet.create({
  // Fills free space, but never gets lower than its content.
  row: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'space-between' },
  reversed: { flexDirection: 'row-reverse' },
  // On a narrow phone the ring is smaller.
  ring: { flexShrink: 1, minWidth: 0 },
});
