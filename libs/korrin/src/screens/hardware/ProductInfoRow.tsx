/*
 * Draws one row of a device's facts, in one of two forms. A row marked `isButton` becomes a button
 * that navigates to another screen, and any other row shows its label next to its value. Copying
 * is left to the parent: a long press only passes the value to `onCopy`.
 */
import { KvoRowSeparator } from '@korrin/components/KvoRowSeparator';
import { ListRow } from '@korrin/components/ListRow';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import type { InfoRow } from './nodeInfo';

interface ProductInfoRowProps {
  row: InfoRow;
  /**
   * Gets the value exactly as the row shows it, without the label.
   */
  onCopy: (value: string) => void;
}

/** A fact about a device, which a long press copies, or a button that opens another screen. */
export const ProductInfoRow = ({ row, onCopy }: ProductInfoRowProps) => {
  const { navigate } = useScreenNavigation();
  const { border } = useThemeColors();
  const { label, value, disableBottomBorder, isButton, requiresSupport, rightTextStyle } = row;
  // `requiresSupport` picks the target: `SearchSubject` if it is set, otherwise
  // `FirmwareUpgrades`. This branch ignores `disableBottomBorder`, so a separator follows the
  // button in either case.
  if (isButton) {
    return (
      <>
        <View style={styles.margins}>
          <RoundedButton
            buttonType={ButtonType.secondary}
            onPress={() => navigate(requiresSupport ? 'SearchSubject' : 'FirmwareUpgrades')}
          >
            {label}
          </RoundedButton>
        </View>
        <KvoRowSeparator withTableStyle />
      </>
    );
  }
  // A row without a value gets no long press handler, so `onCopy` is never called with an empty
  // text. The row's own `rightTextStyle` comes after the shared style and therefore wins where
  // both set the same property. The theme's border colour is used if there is one, otherwise the
  // legacy colour.
  return (
    <ListRow
      value={value}
      leftStyle={styles.left}
      rightStyle={styles.right}
      labelStyle={styles.label}
      rightTextStyle={[styles.value, rightTextStyle]}
      rowStyles={[
        styles.margins,
        !disableBottomBorder && [
          styles.bottomBorder,
          { borderBottomColor: border.borderColor || LEGACY_COLORS.borderColor },
        ],
      ]}
      underlayColor="transparent"
      onLongPress={value ? () => onCopy(value) : undefined}
    >
      {label}
    </ListRow>
  );
};

const styles = StyleSheet.create({
  margins: { marginHorizontal: SPACING.default },
  bottomBorder: { borderBottomWidth: StyleSheet.hairlineWidth },
  left: { width: '40%' },
  right: { flex: 1, width: 'auto', justifyContent: 'flex-start' },
  label: { color: LEGACY_COLORS.secondaryTextColor },
  // `minWidth` lets a long host name, which has no spaces, break inside the card.
  value: { flex: 1, minWidth: 0, marginEnd: 0, textAlign: 'left' },
});

export default ProductInfoRow;
