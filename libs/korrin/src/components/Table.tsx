import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { isSameContent } from '@korrin/domain/sameContent';
import { appSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';

export interface TableProps<Entry> {
  entries?: readonly Entry[] | null;
  /** Called again only when the content of `entries` has changed, so a row must show nothing that isn't in its entry. */
  renderRow(entry: Entry, index: number): ReactNode;
  /** Lines above the list and below each row. */
  separators?: boolean;
  title?: string;
  listStyles?: StyleProp<ViewStyle>;
  topPadding?: boolean;
  /** Has no effect: the index is the key of a row. */
  keyExtractor?(entry: Entry, index: number): string;
}

const Separator = () => {
  const { borderColor } = useThemeColors().border;
  return <View style={[styles.separator, { backgroundColor: borderColor || LEGACY_COLORS.borderColor }]} />;
};

type RowsProps = Pick<TableProps<unknown>, 'entries' | 'renderRow' | 'separators' | 'listStyles'>;

const Rows = memo(
  ({ entries, renderRow, separators, listStyles }: RowsProps) =>
    entries?.length ? (
      <View style={[separators && styles.topLine, listStyles]}>
        {entries.map((entry, index) => (
          <View key={index}>
            {renderRow(entry, index)}
            {separators && <Separator />}
          </View>
        ))}
      </View>
    ) : null,
  (before, after) => isSameContent(before.entries, after.entries),
);

/** A plain list that doesn't scroll by itself. */
export const Table = <Entry,>({
  entries,
  renderRow,
  separators = true,
  title,
  listStyles,
  topPadding = true,
}: TableProps<Entry>) => (
  <View style={[styles.table, topPadding && styles.topPadding]}>
    {title && (
      <KvoText textStyle="subheading" screenStyles={styles.title}>
        {title}
      </KvoText>
    )}
    <Rows entries={entries} renderRow={renderRow} separators={separators} listStyles={listStyles} />
  </View>
);

const styles = StyleSheet.create({
  table: { width: '100%' },
  topPadding: { paddingTop: SPACING.default },
  title: { marginLeft: SPACING.default, marginBottom: SPACING.medium },
  topLine: { borderTopWidth: StyleSheet.hairlineWidth, borderTopColor: LEGACY_COLORS.borderColor },
  separator: {
    height: StyleSheet.hairlineWidth,
    marginHorizontal: appSelect({ lumo: SPACING.default, enterprise: 0 }),
  },
});

export default Table;
