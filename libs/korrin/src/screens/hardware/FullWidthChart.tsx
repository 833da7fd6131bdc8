import { DEFAULT_CHART_HEIGHT } from '@korrin/domain/constants';
import { type ReactNode, useState } from 'react';
import { View } from 'react-native';

/** Gives a chart the width of its card. In a wide window, the card is narrower than the window. */
export const FullWidthChart = ({ children }: { children: (width: number) => ReactNode }) => {
  const [width, setWidth] = useState(0);
  return (
    <View
      onLayout={({ nativeEvent }) => setWidth(nativeEvent.layout.width)}
      style={{ minHeight: DEFAULT_CHART_HEIGHT }}
    >
      {width > 0 && children(width)}
    </View>
  );
};
