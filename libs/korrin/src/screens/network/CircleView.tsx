import { KvoText } from '@korrin/components/KvoText';
import { Touchable } from '@korrin/components/Touchable';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { type StyleProp, StyleSheet, useWindowDimensions, View, type ViewStyle } from 'react-native';

interface CircleViewProps {
  topText: string;
  bottomText: string;
  /** Turns the tile into a button. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A round tile with a number over its name. */
export const CircleView = ({ topText, bottomText, onPress, style }: CircleViewProps) => {
  const { navigation, border } = useThemeColors();
  const size = Math.min(MAX_SIZE, useWindowDimensions().width * SHARE_OF_WINDOW);
  const circle = [styles.circle, { width: size, height: size }];
  const texts = (
    <>
      <KvoText textStyle={onPress ? 'bigNumber' : 'heading'}>{topText}</KvoText>
      <KvoText textStyle="small" screenStyles={[styles.bottomText, onPress && { color: navigation.primary }]}>
        {bottomText}
      </KvoText>
    </>
  );
  if (!onPress) {
    return <View style={[circle, { backgroundColor: border.borderColor }, style]}>{texts}</View>;
  }
  return (
    <Touchable transparentBackground onPress={onPress} style={styles.touchable}>
      <View style={[circle, styles.outlined, { borderColor: navigation.primary }, style]}>{texts}</View>
    </Touchable>
  );
};

const MAX_SIZE = 152;
/** The tile's share of the window's width. Even beside the side bar of a narrow window, there is room for two tiles in a row. */
const SHARE_OF_WINDOW = 0.31;

const styles = StyleSheet.create({
  touchable: { borderRadius: MAX_SIZE },
  circle: {
    borderRadius: MAX_SIZE,
    padding: SPACING.small,
    alignItems: 'center',
    justifyContent: 'center',
  },
  outlined: { borderWidth: 2 },
  bottomText: { textAlign: 'center' },
});

export default CircleView;
