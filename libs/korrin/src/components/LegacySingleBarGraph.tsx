/*
 * Draws one horizontal bar whose segments take their colours from the legacy theme.
 * `LegacySingleBarGraph` reads the current theme and hands it to `ThemedSingleBarGraph`, which can
 * also be used directly with a theme of the caller's choice. The latter compares its props with
 * `isSameContent` instead of React's default check by reference.
 */
import { SegmentedBar } from '@korrin/design/charts/SegmentedBar';
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { isNumber } from '@korrin/domain/guards';
import { isSameContent } from '@korrin/domain/sameContent';
import type { LegacyTheme } from '@korrin/tokens/legacy/themeTable';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { View, type ViewStyle } from 'react-native';

export type GraphColor = keyof LegacyTheme['graphColors'];

/**
 * Checks own keys only, so that an inherited name such as 'toString' isn't taken for a colour.
 */
export const isGraphColor = (
  name: string | undefined,
  colors: LegacyTheme['graphColors'],
): name is GraphColor => name !== undefined && Object.hasOwn(colors, name);

export interface LegacyBarDatum {
  /** Share of the bar, from 0 to 1. */
  percentage?: number | null;
  /**
   * Without a colour, the segment gets the default fill.
   */
  color?: GraphColor;
}

export interface LegacySingleBarGraphProps {
  data: readonly LegacyBarDatum[];
  /**
   * Both sizes must be numbers, since the corner radius is computed from the height: 12 gives 6.
   */
  graphStyles?: ViewStyle & { width?: number; height?: number };
  roundCorners?: boolean;
}

/** A bar in the colours of the given theme. */
export const ThemedSingleBarGraph = memo(
  ({
    data,
    graphStyles = {},
    roundCorners = false,
    theme,
  }: LegacySingleBarGraphProps & { theme?: string | null }) => {
    // The defaults replace only undefined, so a width of 0 stays 0.
    const { width = 100, height = 12 } = graphStyles;
    const { graph, graphColors } = themeColors(theme);
    return (
      <View testID="SINGLE_BAR_GRAPH" style={[graphStyles, { width, height }]}>
        <SegmentedBar
          data={data}
          width={width}
          height={height}
          radius={roundCorners ? height / 2 : 0}
          background={graph.barChartBackground || LEGACY_COLORS.barChartBackground}
          isValid={isNumber}
          colorOf={({ color }) => (color ? graphColors[color] : LEGACY_COLORS.barChartDefaultFill)}
        />
      </View>
    );
  },
  isSameContent,
);

/** A bar in the colours of the current theme. */
export const LegacySingleBarGraph = (props: LegacySingleBarGraphProps) => (
  <ThemedSingleBarGraph {...props} theme={useTheme()} />
);

export default LegacySingleBarGraph;
