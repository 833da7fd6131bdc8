/*
 * Puts a switch at the end of a list row. The value comes from the caller, and changes go back
 * through `onValueChange`, so the row keeps no state.
 */
import { SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';
import { KvoSwitch, type KvoSwitchProps } from './KvoSwitch';
import { ListRow } from './ListRow';

/**
 * The switch is labelled with `children`, but only if that is a string; an element leaves it
 * without a label. A `testID` of `wifi` goes to the row, and its switch gets `wifi.SWITCH`.
 */
export interface SwitchRowProps extends Omit<KvoSwitchProps, 'accessibilityLabel'> {
  /** The label. */
  children?: ReactNode;
  subtitle?: string | null;
  /**
   * Comes last in the row's style list, so it overrides the padding and margins of either app.
   */
  screenStyles?: StyleProp<ViewStyle>;
  /** Makes the whole row pressable. */
  onPress?: () => void;
}

/** A setting that is on or off. */
export const SwitchRow = ({
  children,
  subtitle,
  value = false,
  onValueChange,
  disabled = false,
  context,
  testID,
  screenStyles,
  onPress,
}: SwitchRowProps) => (
  <ListRow
    subtitle1={subtitle}
    testID={testID}
    onPress={onPress}
    hasControl
    rowStyles={[__TAVRIN_LUMO__ ? styles.lumoRow : styles.enterpriseRow, screenStyles]}
    leftStyle={__TAVRIN_LUMO__ && styles.left}
    rightStyle={__TAVRIN_LUMO__ && styles.right}
    accessory={
      <KvoSwitch
        value={value}
        onValueChange={onValueChange}
        disabled={disabled}
        context={context}
        testID={testID && `${testID}.SWITCH`}
        accessibilityLabel={isString(children) ? children : undefined}
      />
    }
  >
    {children}
  </ListRow>
);

/**
 * The two sides take 77% and at least 15%, which leaves 8% free. When the right side grows beyond
 * that, only the left one shrinks.
 */
const styles = StyleSheet.create({
  lumoRow: { paddingVertical: SPACING.default, marginHorizontal: SPACING.default },
  left: { width: '77%', flexShrink: 1 },
  // Becomes wider if there is a help icon beside the toggle.
  right: { minWidth: '15%', flexShrink: 0 },
  enterpriseRow: { minHeight: 44, paddingVertical: SPACING.small, paddingHorizontal: SPACING.default },
});

export default SwitchRow;
