/*
 * Draws a bar with two chevrons at its start and a close button at its end. The bar knows nothing
 * of fields or focus: its owner passes one callback for each button. The remaining props, here
 * `nativeID`, go on to the wrapping accessory view, so that a field can name the bar that belongs
 * to it.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { StyleSheet, TouchableOpacity, View } from 'react-native';
import { KvoInputAccessoryView } from './KvoInputAccessoryView';
import { TavrinIcon } from './TavrinIcon';

interface InputAccessoryButtonProps {
  name: string;
  onPress?: () => void;
}

/**
 * Without `onPress` the button keeps its place, but it is disabled and drawn in the border colour.
 * The icon's name is also its spoken label: `chevron-left` is read as "chevron left".
 */
const InputAccessoryButton = ({ name, onPress }: InputAccessoryButtonProps) => {
  const { navigation } = useThemeColors();
  return (
    <TouchableOpacity
      onPress={onPress}
      disabled={!onPress}
      hitSlop={SPACING.default}
      style={styles.button}
      accessibilityRole="button"
      accessibilityLabel={name.replaceAll('-', ' ')}
    >
      <TavrinIcon name={name} size="s" color={onPress ? navigation.primary : LEGACY_COLORS.borderColor} />
    </TouchableOpacity>
  );
};

/**
 * `memo` compares the callbacks by identity. An owner that creates new functions in each render
 * makes the bar render again each time.
 */
interface NavigationInputAccessoryViewProps {
  nativeID?: string;
  onPrevPress?: () => void;
  onNextPress?: () => void;
  onExitPress?: () => void;
}

/** The bar above the iOS keyboard that leads from one part of an input to the next. */
export const NavigationInputAccessoryView = memo(
  ({ onPrevPress, onNextPress, onExitPress, ...viewProps }: NavigationInputAccessoryViewProps) => (
    <KvoInputAccessoryView {...viewProps}>
      <View style={styles.bar}>
        <View style={styles.steps}>
          <InputAccessoryButton name="chevron-left" onPress={onPrevPress} />
          <InputAccessoryButton name="chevron-right" onPress={onNextPress} />
        </View>
        <InputAccessoryButton name="close" onPress={onExitPress} />
      </View>
    </KvoInputAccessoryView>
  ),
);

const styles = StyleSheet.create({
  bar: {
    width: '100%',
    flexDirection: 'row',
    justifyContent: 'space-between',
    borderTopWidth: 1,
    borderTopColor: LEGACY_COLORS.borderColor,
  },
  steps: { flexDirection: 'row' },
  button: { padding: SPACING.default },
});

export default NavigationInputAccessoryView;
