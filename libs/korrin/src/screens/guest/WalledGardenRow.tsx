/*
 * Renders one walled garden entry as a pressable list row. A valid entry takes the full width,
 * while an invalid one is shown in the error colour and shares the row with a short note on the
 * right.
 */
import { ListRow } from '@korrin/components/ListRow';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet } from 'react-native';
import type { WalledGardenRange } from './splashState';

interface WalledGardenRowProps {
  range: WalledGardenRange;
  onPress: () => void;
}

export const WalledGardenRow = ({ range: { range, isValid }, onPress }: WalledGardenRowProps) => (
  <ListRow
    onPress={onPress}
    rowStyles={styles.row}
    {...(isValid
      ? { leftStyle: styles.whole }
      : {
          leftStyle: styles.left,
          rightStyle: styles.right,
          labelStyle: styles.invalid,
          rightTextStyle: styles.mark,
          value: I18n.t('SPLASH_CONFIG.CONFIGURE.WALLED_GARDEN.WALLED_GARDEN_INVALID_ENTRY'),
        })}
  >
    {range}
  </ListRow>
);

/**
 * `left` and `right` add up to 100%, so change them together. `whole` is for rows that have no
 * note.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: SPACING.default },
  whole: { width: '100%' },
  left: { width: '60%' },
  right: { width: '40%' },
  invalid: { color: LEGACY_COLORS.errorTextColor },
  mark: { color: LEGACY_COLORS.invalidWalledGardenEntry },
});
