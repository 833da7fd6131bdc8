/*
 * Measures its own width and then hands the drawing to `SegmentedBar`, which needs a width in
 * pixels. Renders are skipped while `isSameContent` accepts the new props, which also limits the
 * reports that `SegmentedBar` sends at each render.
 */
import { isSameContent } from '@korrin/domain/sameContent';
import type { ColorTokenName } from '@korrin/tokens/semanticColors';
import { memo, useState } from 'react';
import { View } from 'react-native';
import { getColorFromTokenName, useTheme } from '../theme';
import { getIndexToGraphColorToken } from './graphColors';
import { SegmentedBar } from './SegmentedBar';

interface BarDatum {
  /** Share of the bar, from 0 to 1. */
  percentage?: number | null;
  /**
   * Without a colour, the entry gets the graph colour for its position.
   */
  color?: ColorTokenName;
}

export interface SingleBarGraphProps {
  data: readonly BarDatum[];
  testID?: string;
}

/**
 * Half of this is the radius, so the ends are half circles.
 */
const HEIGHT = 12;

/** A thin bar that fills the width of its parent. */
export const SingleBarGraph = memo(({ data, testID }: SingleBarGraphProps) => {
  const theme = useTheme();
  // Stays 0 until the first layout, and nothing is drawn before that. The fixed height already
  // reserves the space.
  const [width, setWidth] = useState(0);
  return (
    <View
      testID={testID}
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={{ height: HEIGHT }}
    >
      {width > 0 && (
        <SegmentedBar
          data={data}
          width={width}
          height={HEIGHT}
          radius={HEIGHT / 2}
          background={theme.color.default.bg.base}
          isValid={(percentage) => typeof percentage === 'number'}
          colorOf={({ color }, position) =>
            getColorFromTokenName(color ?? getIndexToGraphColorToken(position), theme)
          }
        />
      )}
    </View>
  );
}, isSameContent);
