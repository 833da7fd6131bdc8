import { kvoSetString } from '@korrin/components/clipboard';
import { ListRow, type ListRowProps } from '@korrin/components/ListRow';
import { SPACING } from '@korrin/domain/constants';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { isString } from '@korrin/domain/guards';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type ViewStyle } from 'react-native';

export interface TwoColumnRowProps extends Pick<ListRowProps, 'onPress' | 'onLongPress' | 'accessory'> {
  title?: string;
  /** A boolean is shown as "Enabled" or "Disabled". */
  value?: ReactNode;
  style?: StyleProp<ViewStyle>;
  shouldCapitalizeFirstLetter?: boolean;
}

/** A name on the left, and its value on the right. */
export const TwoColumnRow = ({
  title,
  value,
  style,
  shouldCapitalizeFirstLetter = false,
  ...row
}: TwoColumnRowProps) => {
  const text = typeof value === 'boolean' ? I18n.t(value ? 'ENABLED' : 'DISABLED') : value;
  return (
    <ListRow
      {...row}
      value={shouldCapitalizeFirstLetter && isString(text) ? capitalizeFirstLetter(text) : text}
      labelStyle={styles.label}
      leftStyle={styles.left}
      rightStyle={styles.right}
      rightTextStyle={styles.value}
      rowStyles={[styles.row, style]}
    >
      {title}
    </ListRow>
  );
};

const CopiedByLongPress = ({ value, onLongPress, ...row }: TwoColumnRowProps) => (
  <TwoColumnRow
    {...row}
    value={value}
    onLongPress={(event) => {
      if (isString(value)) kvoSetString(value);
      onLongPress?.(event);
    }}
  />
);

/** A `TwoColumnRow` that copies its value on a long press. In a browser, the user can select the text instead. */
export const CopyableTwoColumnRow = isWeb() ? TwoColumnRow : CopiedByLongPress;

const styles = StyleSheet.create({
  row: { marginHorizontal: SPACING.default },
  left: { width: '40%', alignSelf: 'flex-end' },
  right: { width: '60%', alignSelf: 'flex-end', justifyContent: 'flex-start' },
  label: { color: LEGACY_COLORS.secondaryTextColor },
  // Breaks a long host name, which has no spaces, before it runs out of the card.
  value: { flex: 1, minWidth: 0, marginEnd: 0, textAlign: 'left' },
});
