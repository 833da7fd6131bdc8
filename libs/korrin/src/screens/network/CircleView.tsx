import { KvoText } from '@korrin/components/KvoText';
import { Touchable } from '@korrin/components/Touchable';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface CircleViewProps {
  topText: string;
  bottomText: string;
  /** Makes the tile a button, and look like one. */
  onPress?: () => void;
  style?: StyleProp<ViewStyle>;
}

/** A round tile with a number over its name. */
export const CircleView = ({ topText, bottomText, onPress, style }: CircleViewProps) => {
  const { navigation, border } = useThemeColors();
  const texts = (
    <>
      <KvoText textStyle={onPress ? 'bigNumber' : 'heading'}>{topText}</KvoText>
      <KvoText textStyle="small" screenStyles={[styles.bottomText, onPress && { color: navigation.primary }]}>
        {bottomText}
      </KvoText>
    </>
  );
  if (!onPress) {
    return <View style={[styles.circle, { backgroundColor: border.borderColor }, style]}>{texts}</View>;
  }
  return (
    <Touchable transparentBackground onPress={onPress} style={styles.touchable}>
      <View style={[styles.circle, styles.outlined, { borderColor: navigation.primary }, style]}>
        {texts}
      </View>
    </Touchable>
  );
};

/** Two of them fit beside each other next to the side bar of a narrow window. */
const SIZE = 120;

const styles = StyleSheet.create({
  touchable: { borderRadius: SIZE / 2 },
  circle: {
    width: SIZE,
    height: SIZE,
    borderRadius: SIZE / 2,
    padding: SPACING.small,
    alignItems: 'center',
    justifyContent: 'center',
  },
  outlined: { borderWidth: 2 },
  bottomText: { textAlign: 'center' },
});

export default CircleView;
