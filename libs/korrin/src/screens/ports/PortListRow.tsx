/*
 * Lays out one port row in either of two modes. When browsing, the row shows the port's icon and
 * an accessory; while picking, a checkbox replaces the icon and the accessory is hidden. The row
 * holds no state: the caller decides what is selectable and selected, and handles the press.
 */
import { CheckBox } from '@korrin/components/CheckBox';
import { DisclosureRow } from '@korrin/components/DisclosureRow';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { DISABLED_OPACITY, SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface PortListRowProps {
  title: string;
  subtitle?: string;
  icon: ReactNode;
  /** Takes the place of the arrow. */
  accessory?: ReactNode;
  /** True while the user picks ports to edit. */
  selectMode?: boolean;
  /**
   * False dims the row and drops `onPress` in both modes. The checkbox is then drawn empty, even
   * if `selected` is true.
   */
  selectable?: boolean;
  selected?: boolean;
  onPress?: () => void;
  testID?: string;
}

/**
 * Created once for the module, so rows without their own accessory share one element.
 */
export const portArrow = <TavrinIcon name="chevron-right" size="s" color={LEGACY_COLORS.secondaryButton} />;

/** One port in a list of a device's ports. */
export const PortListRow = memo(
  ({
    title,
    subtitle,
    icon,
    accessory = portArrow,
    selectMode = false,
    selectable = true,
    selected = false,
    onPress,
    testID,
  }: PortListRowProps) => (
    <View style={!selectable && styles.unavailable} aria-disabled={!selectable}>
      <DisclosureRow
        testID={testID}
        icon={
          <View style={styles.icon}>
            {selectMode ? <CheckBox selected={selectable && selected} screenStyles={styles.box} /> : icon}
          </View>
        }
        subtitle={subtitle}
        accessory={accessory}
        renderAccessory={!selectMode}
        onPress={selectable ? onPress : undefined}
        isChecked={selectMode ? selected : undefined}
      >
        {title}
      </DisclosureRow>
    </View>
  ),
);

/**
 * The icon's box has a fixed size, so the title doesn't shift when a checkbox takes the icon's
 * place.
 */
const styles = StyleSheet.create({
  unavailable: { opacity: DISABLED_OPACITY },
  icon: { width: 40, height: 40, marginRight: SPACING.small, justifyContent: 'center' },
  box: { alignSelf: 'center' },
});

export default PortListRow;
