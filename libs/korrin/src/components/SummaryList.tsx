/*
 * Draws lists of summary rows under an optional heading, with a spinner in place of the rows
 * during loading. Content rows and disclosure rows are joined into one table, and for each entry
 * either the caller's renderer or the list's own row is used. The shortened list for top items
 * builds on this: it cuts the items and adds a last row that opens the full list, which its
 * renderer recognises by the index.
 */
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { appSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { PlatformDisclosureRow } from './DisclosureRow';
import { KvoRowSeparator } from './KvoRowSeparator';
import { KvoText } from './KvoText';
import { SimpleDisclosureRow } from './SimpleDisclosureRow';
import { SummaryListHeading, type SummaryListHeadingProps } from './SummaryListHeading';
import { Table } from './Table';

/** The fields that the list's own row uses. All other fields are for `customRenderRow`. */
export interface SummaryEntry {
  label?: ReactNode;
  icon?: ReactNode;
  subtitle?: string | readonly string[];
  onPress?: () => void;
  testID?: string;
  /** Draws this entry with the list's own row, even if there is a `customRenderRow`. */
  ignoreCustomRenderRow?: boolean;
  /** `isDisclosureRow` and `rowStyle` have no effect. */
  isDisclosureRow?: boolean;
  rowStyle?: StyleProp<ViewStyle>;
}

export interface SummaryListProps<Entry extends object>
  extends Pick<SummaryListHeadingProps, 'headingContainerStyles' | 'headingTextStyle' | 'disableHeadingTop'> {
  /**
   * The table below redraws its rows only when the content of the entries changes. A new
   * `customRenderRow` alone has no visible effect, so everything a row shows must be in its entry.
   */
  contentRows: readonly Entry[];
  /** Shown after the content rows. */
  disclosureRows?: readonly Entry[];
  /**
   * The index counts through both lists: with 3 content rows, the first disclosure row has index
   * 3.
   */
  customRenderRow?(entry: Entry, index: number): ReactNode;
  /**
   * Without it, the subheading and the heading styles have no effect, and the table loses its top
   * padding.
   */
  heading?: string;
  subheading?: string;
  containerStyles?: StyleProp<ViewStyle>;
  /**
   * The top padding is applied after `containerStyles`, so a `paddingTop` given there works only
   * if this is set.
   */
  disableContainerTop?: boolean;
  /**
   * Hides the disclosure rows too. The heading and the bottom line stay.
   */
  loading?: boolean;
  /**
   * Draws a line below each row. The line above the first row is left out in any case, because
   * `withoutTopLine` sets its width to 0.
   */
  hasSeparators?: boolean;
  disableBottomBorder?: boolean;
  testID?: string;
}

/**
 * Takes just these fields from the entry, so other fields that are spread into it don't reach the
 * row.
 */
const DefaultRow = ({ label, icon, subtitle, onPress, testID }: SummaryEntry) => (
  <SimpleDisclosureRow icon={icon} subtitle={subtitle} onPress={onPress} testID={testID}>
    {label}
  </SimpleDisclosureRow>
);

/** A heading and a few rows of facts, followed by rows that open other screens. */
export const SummaryList = <Entry extends object = SummaryEntry>({
  contentRows,
  disclosureRows = [],
  customRenderRow,
  heading,
  subheading,
  headingContainerStyles,
  headingTextStyle,
  disableHeadingTop,
  containerStyles,
  disableContainerTop = false,
  loading = false,
  hasSeparators = false,
  disableBottomBorder = false,
  testID,
}: SummaryListProps<Entry>) => {
  const { navigation } = useThemeColors();
  // The entry is also typed as a `SummaryEntry` because a caller's own type needn't declare the
  // fields that are read here.
  const renderRow = (entry: Entry & SummaryEntry, index: number) =>
    customRenderRow && !entry.ignoreCustomRenderRow ? (
      customRenderRow(entry, index)
    ) : (
      <DefaultRow {...entry} />
    );
  return (
    <View
      testID={testID}
      style={[
        styles.list,
        { backgroundColor: navigation.backgroundPrimary },
        containerStyles,
        !disableContainerTop && styles.top,
      ]}
    >
      {heading && (
        <SummaryListHeading
          headingContainerStyles={headingContainerStyles}
          headingTextStyle={headingTextStyle}
          disableHeadingTop={disableHeadingTop}
          subheading={
            subheading && (
              <View style={styles.subheading}>
                <KvoText textStyle="small" screenStyles={styles.subheadingText}>
                  {subheading}
                </KvoText>
              </View>
            )
          }
        >
          {heading}
        </SummaryListHeading>
      )}
      {loading ? (
        <KvoSpinner style={styles.spinner} />
      ) : (
        <Table
          entries={[...contentRows, ...disclosureRows]}
          renderRow={renderRow}
          separators={hasSeparators}
          listStyles={styles.withoutTopLine}
          topPadding={Boolean(heading)}
        />
      )}
      {!disableBottomBorder && (
        <View style={styles.bottomLine}>
          <KvoRowSeparator />
        </View>
      )}
    </View>
  );
};

export interface TopItemsListProps<Item extends object> {
  items?: readonly Item[];
  /** 0 shows them all. */
  maxItemsToDisplay?: number;
  /**
   * Gets only real items. The row that opens the whole list is drawn without it.
   */
  customRenderRow(item: Item, index: number): ReactNode;
  onPressSeeAll?: () => void;
}

/** The first few items, and a row that opens the whole list. */
export const TopItemsList = <Item extends object>({
  items = [],
  maxItemsToDisplay = 5,
  customRenderRow,
  onPressSeeAll,
}: TopItemsListProps<Item>) => {
  // `slice` copies, so the caller's array stays as it is, and a list shorter than the limit is
  // shown whole.
  const shown = maxItemsToDisplay ? items.slice(0, maxItemsToDisplay) : items;
  // Serves both as the table entry and as the props of the row. As the text is part of the entry,
  // a changed translation counts as changed content.
  const seeAll = { onPress: onPressSeeAll, children: I18n.t('SEE_ALL'), isFullButton: true };
  // With 8 items and a limit of 5, indexes 0 to 4 are items and index 5 is the extra row. With
  // exactly 5 items there is no extra row, as nothing is left out.
  return (
    <SummaryList<object>
      disableBottomBorder
      contentRows={shown}
      disclosureRows={onPressSeeAll && items.length > maxItemsToDisplay ? [seeAll] : []}
      customRenderRow={(_, index) =>
        index < shown.length ? customRenderRow(shown[index], index) : <PlatformDisclosureRow {...seeAll} />
      }
    />
  );
};

const styles = StyleSheet.create({
  list: { flexDirection: 'column' },
  top: { paddingTop: SPACING.small },
  subheading: { marginTop: SPACING.tiny },
  subheadingText: { color: LEGACY_COLORS.secondaryTextColor },
  spinner: { alignSelf: 'center', marginVertical: SPACING.large },
  withoutTopLine: { borderTopWidth: 0 },
  bottomLine: appSelect<ViewStyle, ViewStyle>({
    lumo: { height: 1 },
    enterprise: { height: 1, marginHorizontal: SPACING.default, marginTop: SPACING.medium },
  }),
});

export default SummaryList;
