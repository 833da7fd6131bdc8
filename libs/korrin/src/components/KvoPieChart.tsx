/*
 * Draws records as a ring, with an optional text in the middle and an optional legend beside it.
 * Each record gives its value through the field named by `y` and its label through the field named
 * by `x`. The ring and the legend get the same records and the same colour scale, and the legend
 * picks its colours by position, so the order of the data matters.
 */
import { Pie } from '@korrin/design/charts/Pie';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isText } from '@korrin/domain/guards';
import { I18n } from '@korrin/i18n/translator';
import { appSelect } from '@korrin/platform/build';
import { LEGACY_COLORS, TEXT_COLORS } from '@korrin/tokens/palettes';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import Svg, { Text } from 'react-native-svg';
import { KvoText } from './KvoText';
import PressableOpacity from './PressableOpacity';
import { FontFamily } from './typography';

export interface KvoPieChartProps {
  /**
   * Null or undefined draws nothing at all. An empty array still takes up the chart's space.
   */
  data?: readonly object[] | null;
  /** The fields of the labels and of the values. */
  x?: string;
  y?: string;
  chartWidthHeight?: number;
  /**
   * A fraction of the radius from 0 to 1, not a percentage. At the default size of 100, the radius
   * is 50 and 0.75 gives a hole with a radius of 37.5.
   */
  innerRadiusPercent?: number;
  /**
   * The legend starts again at the first colour when there are more records than colours: with the
   * seven defaults, the eighth record has index 7, and 7 % 7 is 0.
   */
  colorScale?: readonly string[];
  innerText?: string;
  showLegend?: boolean;
  chartStyle?: StyleProp<ViewStyle>;
  onPress?: () => void;
  testID?: string;
}

const { pie1, pie2, pie3, pie4, pie5, pie6, pie7 } = LEGACY_COLORS;
const pieColors = [pie1, pie2, pie3, pie4, pie5, pie6, pie7];

/**
 * `datum` is a plain `object`, which TypeScript doesn't let us index by a string, hence the map.
 * It holds own fields only, so inherited names such as `constructor` aren't found. An empty
 * string, or a value that `isText` rejects, gives the translated "unknown".
 */
const labelOf = (datum: object, field: string): string | number => {
  const label: unknown = new Map(Object.entries(datum)).get(field);
  return isText(label) && label !== '' ? label : I18n.t('UNKNOWN');
};

/** A ring, with its legend beside it. */
export const KvoPieChart = ({
  data,
  x = 'x',
  y = 'y',
  chartWidthHeight: size = 100,
  innerRadiusPercent = 0.75,
  colorScale = pieColors,
  // biome-ignore lint/performance/useDomNodeTextContent: a property of the chart, not of a page's element
  innerText,
  showLegend = true,
  chartStyle,
  onPress,
  testID,
}: KvoPieChartProps) => {
  const { text } = useThemeColors();
  if (!data) return null;
  // The chart takes no touches itself, so that a press anywhere on it reaches the pressable around
  // it.
  const chart = (
    <View pointerEvents="none" testID={testID} style={[styles.row, chartStyle]}>
      <Svg width={size} height={size}>
        <Pie
          data={data}
          y={y}
          width={size}
          height={size}
          innerRadius={(size / 2) * innerRadiusPercent}
          colorScale={colorScale}
        />
        {innerText ? (
          <Text
            x={size / 2}
            y={size / 2}
            textAnchor="middle"
            alignmentBaseline="central"
            fontFamily={FontFamily.default}
            fill={text.subheader.color}
          >
            {innerText}
          </Text>
        ) : null}
      </Svg>
      {showLegend && (
        <View style={styles.legend}>
          {data.map((datum, index) => (
            <View key={index} style={styles.entry}>
              <View style={[styles.swatch, { backgroundColor: colorScale[index % colorScale.length] }]} />
              <KvoText textStyle="small" numberOfLines={2} screenStyles={styles.label}>
                {labelOf(datum, x)}
              </KvoText>
            </View>
          ))}
        </View>
      )}
    </View>
  );
  // Wrapped only when there is something to press; otherwise a chart without a handler would still
  // act as a button.
  return onPress ? <PressableOpacity onPress={onPress}>{chart}</PressableOpacity> : chart;
};

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', justifyContent: 'flex-start' },
  legend: { width: '50%', marginLeft: SPACING.large },
  entry: { flexDirection: 'row', alignItems: 'center' },
  swatch: {
    width: SPACING.default,
    height: SPACING.small,
    borderRadius: SPACING.tiny,
    marginRight: SPACING.small,
  },
  label: { flexShrink: 1, ...appSelect({ lumo: {}, enterprise: { color: TEXT_COLORS.secondary } }) },
});

export default KvoPieChart;
