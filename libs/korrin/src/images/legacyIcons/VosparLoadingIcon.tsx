/*
 * Shows a spinner within a ring, both in the theme's spinner colour.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import Svg, { Path } from 'react-native-svg';

/**
 * Two circles with radii 20 and 18 make a band 2 wide. They run in opposite directions, so the
 * default fill rule leaves the middle empty.
 */
const ring = 'M20 0a20 20 0 1 1 0 40a20 20 0 1 1 0-40zM20 2a18 18 0 1 0 0 36a18 18 0 1 0 0-36z';

/** The indicator lies over the ring, because a browser can't show it inside an SVG. */
const VosparLoadingIcon = () => {
  const { spinner } = useThemeColors();
  return (
    <View style={styles.box}>
      <Svg width={40} height={40} viewBox="0 0 40 40" fill="none" style={StyleSheet.absoluteFill}>
        <Path d={ring} fill={spinner.color} />
      </Svg>
      <ActivityIndicator color={spinner.color} size={SPACING.large} style={styles.indicator} />
    </View>
  );
};

/**
 * The box needs its own size, because the absolutely placed ring takes up no room in the layout.
 */
const styles = StyleSheet.create({
  box: { width: 40, height: 40 },
  indicator: { marginTop: SPACING.small },
});

export default VosparLoadingIcon;
