/*
 * Draws a radio button as a ring, with a dot while it is selected. It keeps no state: a press or
 * the Space key calls `onPress`, and the owner passes the new `selected`. The Lumo app changes the
 * colour of a ring of constant width, while the other app thickens the ring and puts a light dot
 * inside.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { pressedBySpace } from '@korrin/design/pressKeys';
import { RADIO_BUTTON_SIZE, SPACING } from '@korrin/domain/constants';
import { __TAVRIN_LUMO__, isWeb } from '@korrin/platform/build';
import { LEGACY_COLORS, RADIO_COLORS, SCREEN_BACKGROUND_COLORS } from '@korrin/tokens/palettes';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';

interface RadioButtonProps {
  selected: boolean;
  onPress: () => void;
  disabled?: boolean;
  label?: string;
  /** Whether a browser's Tab key stops at this button. It stops at one button of each group. */
  isEntry?: boolean;
  style?: StyleProp<ViewStyle>;
}

/**
 * Added to the dot's size to get the ring's, so half of it, 5, lies on each side of the dot,
 * including the border.
 */
const RING_ROOM = 10;
const LUMO_RING_WIDTH = 2;

/** A ring with a dot in it while it is chosen. */
export const RadioButton = ({
  selected,
  onPress,
  disabled = false,
  label,
  isEntry = true,
  style,
}: RadioButtonProps) => {
  const { navigation } = useThemeColors();
  const lumoColor = selected ? LEGACY_COLORS.primaryButton : LEGACY_COLORS.secondaryButton;
  const ring = __TAVRIN_LUMO__
    ? { borderColor: lumoColor, borderWidth: LUMO_RING_WIDTH }
    : {
        borderColor: selected ? navigation.primary : RADIO_COLORS.unselected,
        borderWidth: selected ? SPACING.meager : 1,
      };
  // The key handler is separate from the `disabled` prop, so it gets no callback while the button
  // is disabled; otherwise Space could still choose it.
  return (
    <Pressable
      {...pressedBySpace(disabled ? undefined : onPress)}
      role="radio"
      aria-checked={selected}
      aria-label={label}
      disabled={disabled}
      {...(isWeb() && !isEntry && { tabIndex: -1 })}
      onPress={onPress}
      hitSlop={SPACING.small}
      style={[styles.ring, ring, style]}
    >
      {selected && (
        <View
          style={[
            styles.dot,
            { backgroundColor: __TAVRIN_LUMO__ ? lumoColor : SCREEN_BACKGROUND_COLORS.light },
          ]}
        />
      )}
    </Pressable>
  );
};

/**
 * The border lies within this width, so a thicker ring on selection doesn't move the neighbours.
 */
const RING_SIZE = RADIO_BUTTON_SIZE + RING_ROOM;

const styles = StyleSheet.create({
  ring: {
    width: RING_SIZE,
    height: RING_SIZE,
    borderRadius: RING_SIZE / 2,
    alignItems: 'center',
    justifyContent: 'center',
  },
  dot: { width: RADIO_BUTTON_SIZE, height: RADIO_BUTTON_SIZE, borderRadius: RADIO_BUTTON_SIZE / 2 },
});
