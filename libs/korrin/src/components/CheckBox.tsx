/*
 * Draws a small square that is outlined while unselected and filled, with a check icon inside,
 * while selected. It keeps no state of its own: the parent passes a new `selected`, and `memo`
 * skips renders whose props haven't changed.
 */
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { TavrinIcon } from './TavrinIcon';

interface CheckBoxProps {
  selected?: boolean;
  screenStyles?: StyleProp<ViewStyle>;
  /**
   * Used as a prefix: "row" gives "row_CHECKBOX", and "row_CHECKBOX_SELECTED" once selected.
   * Without it, the ID starts at "CHECKBOX".
   */
  testID?: string;
}

/** Only draws the state. The row around it takes the presses and informs screen readers: see `isChecked` of `Touchable`. */
export const CheckBox = memo(({ selected = false, screenStyles, testID }: CheckBoxProps) => (
  <View
    testID={`${testID ? `${testID}_` : ''}CHECKBOX${selected ? '_SELECTED' : ''}`}
    aria-hidden
    style={[styles.square, screenStyles, selected && styles.selected]}
  >
    {selected && <TavrinIcon name="check-thick" size="xs" color={LEGACY_COLORS.whiteBackground} />}
  </View>
));

/**
 * `selected` is applied after `screenStyles`, so its background and missing border win over the
 * caller's styles.
 */
const styles = StyleSheet.create({
  square: {
    width: 20,
    height: 20,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: LEGACY_COLORS.disabledStatus,
    borderRadius: 2,
  },
  selected: { backgroundColor: LEGACY_COLORS.primaryButton, borderWidth: 0, borderRadius: 2 },
});

export default CheckBox;
