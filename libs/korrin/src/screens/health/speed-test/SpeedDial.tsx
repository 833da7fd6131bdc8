/*
 * Draws a gauge from three stacked half circles: a track, a purple fill turned by `rotation`, and
 * a smaller one in a background colour that covers the middle, so that only a rim of the other two
 * shows.
 */
import { useTheme } from '@korrin/design/legacyThemeHooks';
import { isWeb } from '@korrin/platform/build';
import { DesignTokens } from '@korrin/tokens/designTokens';
import { themeColors } from '@korrin/tokens/legacyTheme';
import { useState } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';

const halfDisc = (width: number) => ({
  width,
  height: width / 2,
  borderTopLeftRadius: width / 2,
  borderTopRightRadius: width / 2,
});

/** A half circle that fills from the left: -180 degrees is empty, 0 is full. */
export const SpeedDial = ({ rotation }: { rotation: string }) => {
  const window = useWindowDimensions();
  // The window's width stands in until `onLayout` reports the view's own; only the size on the web
  // depends on it.
  const [room, setRoom] = useState(window.width);
  const base = isWeb() ? Math.min(window.height, room) : window.width;
  const { border, navigation } = themeColors(useTheme());
  // At a base of 400, the ring is 320 wide and 160 high. The inner half circle starts at 20.2 and
  // is 140 high, so it ends at 160.2 and leaves no line of the ring along the base. The dial clips
  // what hangs below 160, which also hides the fill at -180 degrees.
  const ring = halfDisc(0.8 * base);
  return (
    <View
      style={[styles.dial, { height: ring.height }]}
      onLayout={({ nativeEvent }) => setRoom(nativeEvent.layout.width)}
      testID="SPEED_TEST.DIAL"
    >
      <View style={[styles.part, ring, { backgroundColor: border.borderColor }]} />
      <View
        style={[
          styles.part,
          ring,
          {
            backgroundColor: DesignTokens.ColorPurple8,
            // Rotates the half circle about the middle of its base.
            transform: [
              { translateY: ring.height / 2 },
              { rotate: rotation },
              { translateY: -ring.height / 2 },
            ],
          },
        ]}
      />
      <View
        style={[
          styles.part,
          halfDisc(0.7 * base),
          { top: 0.0505 * base, backgroundColor: navigation.backgroundPrimary },
        ]}
      />
    </View>
  );
};

const styles = StyleSheet.create({
  dial: { width: '100%', alignItems: 'center', overflow: 'hidden' },
  part: { position: 'absolute', top: 0 },
});
