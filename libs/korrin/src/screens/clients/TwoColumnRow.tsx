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
  /** A boolean reads "Enabled" or "Disabled". */
  value?: ReactNode;
  style?: StyleProp<ViewStyle>;
  shouldCapitalizeFirstLetter?: boolean;
}

/** A fact: its name on the left, its value beside it. */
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

/** The same, and a long press copies the value. In a browser texts can be selected. */
export const CopyableTwoColumnRow = isWeb() ? TwoColumnRow : CopiedByLongPress;

const styles = StyleSheet.create({
  row: { marginHorizontal: SPACING.default },
  left: { width: '40%', alignSelf: 'flex-end' },
  right: { width: '60%', alignSelf: 'flex-end', justifyContent: 'flex-start' },
  label: { color: LEGACY_COLORS.secondaryTextColor },
  // A host name without a blank breaks rather than leave the card.
  value: { flex: 1, minWidth: 0, marginEnd: 0, textAlign: 'left' },
});
