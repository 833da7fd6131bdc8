/*
 * Lays out the entries of a chart's legend in a row that wraps, or shows `children` in their
 * place. No selection is stored here: it comes in through `selectedElements`, `isElementSelected`
 * or the entry itself, and a press goes back out through a callback with the label. What an entry
 * sets for itself wins over what the legend works out from its label.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { pressedBySpace } from '@korrin/design/pressKeys';
import { SPACING } from '@korrin/domain/constants';
import { appSelect } from '@korrin/platform/build';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { KvoText } from './KvoText';
import PressableOpacity from './PressableOpacity';

export interface LegendValue {
  /** Must be unique, because it also identifies the entry. */
  label?: string;
  /** Two when the series is compared with another period. */
  colors?: readonly (string | null | undefined)[];
  /** In place of the colours. */
  colorElement?: ReactNode;
  /**
   * Overrides the legend's answer whenever the key is present. Even an explicit `undefined` does
   * so, and the element's default, true, then applies.
   */
  selected?: boolean;
  /**
   * Takes the place of the legend's `onLabelSelected` for this entry.
   */
  onSelectChange?: () => void;
}

/**
 * Without `onSelectChange`, the entry is only a caption: it can't be pressed, and it gets neither
 * the checkbox role nor a checked state. Each colour gives one chip, so two colours give two
 * chips, one above the other; a missing colour falls back to the primary line's.
 */
export const KvoLegendElement = memo(
  ({
    label,
    colors = [LEGACY_COLORS.primaryGraphLine],
    colorElement,
    selected = true,
    onSelectChange,
  }: LegendValue) => {
    // Read before the early return, because hooks must run in the same order on each render.
    const { selectedLabel, unselectedLabel } = useThemeColors().locationAnalyticsLegend;
    if (!label) return null;
    return (
      <PressableOpacity
        {...pressedBySpace(() => onSelectChange?.())}
        style={styles.entry}
        disabled={!onSelectChange}
        onPress={() => onSelectChange?.()}
        accessibilityRole={onSelectChange && 'checkbox'}
        aria-checked={onSelectChange && selected}
      >
        {colorElement ?? (
          <View>
            {colors.map((color, index) => (
              <View
                key={index}
                style={[
                  styles.chip,
                  { backgroundColor: color ?? LEGACY_COLORS.primaryGraphLine, opacity: selected ? 1 : 0.5 },
                  colors.length > 1 && styles.stacked,
                ]}
              />
            ))}
          </View>
        )}
        <KvoText
          screenStyles={[
            styles.label,
            selected ? [styles.selected, selectedLabel] : [styles.unselected, unselectedLabel],
          ]}
        >
          {label}
        </KvoText>
      </PressableOpacity>
    );
  },
);

export interface KvoGraphLegendProps {
  legendValues?: readonly LegendValue[];
  /**
   * Read only by the default `isElementSelected`; a caller that passes its own function must
   * consult the set itself. With neither prop, entries without their own `selected` are drawn as
   * unselected, whereas a `KvoLegendElement` used alone counts as selected.
   */
  selectedElements?: ReadonlySet<string>;
  isElementSelected?(label: string): boolean;
  onLabelSelected?(label: string): void;
  /** In place of the entries. */
  children?: ReactNode;
}

/**
 * One shared set, so that the default keeps its identity between renders.
 */
const nothing: ReadonlySet<string> = new Set();

/** Names the series of a chart, and lets the user choose among them. */
export const KvoGraphLegend = memo(
  ({
    legendValues = [],
    selectedElements = nothing,
    isElementSelected = (label) => selectedElements.has(label),
    onLabelSelected,
    children,
  }: KvoGraphLegendProps) => (
    <View style={styles.legend}>
      {children ??
        legendValues.map((value) => {
          // An entry without a label gets an empty key, and `KvoLegendElement` then draws nothing
          // for it.
          const { label = '' } = value;
          return (
            <KvoLegendElement
              key={label}
              selected={isElementSelected(label)}
              onSelectChange={onLabelSelected && (() => onLabelSelected(label))}
              {...value}
            />
          );
        })}
    </View>
  ),
);

/**
 * `maxWidth` on the entry and `flexShrink` on the label work together: a long label wraps inside
 * the row instead of running past its edge.
 */
const styles = StyleSheet.create({
  legend: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'space-evenly',
    alignItems: 'center',
    columnGap: SPACING.small,
    marginTop: SPACING.small,
  },
  entry: { flexDirection: 'row', alignItems: 'center', maxWidth: '100%' },
  chip: { width: 16, height: 9, borderRadius: 2 },
  stacked: { marginVertical: SPACING.tiny },
  label: {
    flexShrink: 1,
    marginLeft: SPACING.small,
    fontSize: appSelect({ lumo: normalizedFontSize(13), enterprise: 10 }),
  },
  selected: { color: LEGACY_COLORS.graphLegendSelectedColor },
  unselected: { color: LEGACY_COLORS.graphLegendLabelColor },
});

export default KvoGraphLegend;
