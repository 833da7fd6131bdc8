import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { failedOf, isFirstReading, type Readings } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { __TAVRIN_LUMO__, isWeb } from '@korrin/platform/build';
import type { ReactElement, ReactNode } from 'react';
import {
  FlatList,
  type FlatListProps,
  RefreshControl,
  type RefreshControlProps,
  type ScrollViewProps,
  SectionList,
  type StyleProp,
  StyleSheet,
  View,
  type ViewStyle,
} from 'react-native';
import { KvoRowSeparator } from './KvoRowSeparator';
import { KvoText } from './KvoText';
import { RefreshButton } from './RefreshButton';
import { RefreshFailure } from './RefreshFailure';
import { SearchBar } from './SearchBar';
import { SectionHeader } from './SectionHeader';
import type { SearchBarTheme } from './searchBarStyles';
import { SkeletonList } from './skeletons';
import {
  isFlat,
  type SectionRow,
  sectionsOf,
  type TableData,
  type TableRow,
  type TableSection,
} from './tableRows';
import { useRefreshing } from './useRefreshing';
import { Waiting } from './Waiting';

type ListProps = Omit<ScrollViewProps, 'refreshControl' | 'style' | 'testID' | 'children'> &
  Pick<
    FlatListProps<never>,
    | 'ListHeaderComponent'
    | 'ListFooterComponent'
    | 'ListEmptyComponent'
    | 'extraData'
    | 'initialNumToRender'
    | 'maxToRenderPerBatch'
    | 'updateCellsBatchingPeriod'
    | 'onEndReached'
    | 'onEndReachedThreshold'
    | 'onStartReachedThreshold'
  >;

/** A table with an `emptyComponent` needs a `reading`, too. Otherwise it would look empty when its data could not be read. */
type Emptiness =
  { emptyComponent?: undefined; reading?: Readings } | { emptyComponent: ReactNode; reading: Readings };

/** Props that aren't named here are passed on to the list. */
interface BaseProps<Row extends object> extends ListProps {
  data?: TableData<Row> | null;
  /** Draws one row; in sections, the index counts within the section. */
  renderRow?(row: TableRow<Row>, index: number, sectionKey: string): ReactNode;
  /** Called with the row, its index, the section's key if there are sections, and what the row itself passes. */
  onPress?(row: Row, index: number, ...details: unknown[]): void;
  /** Only for data without sections. */
  keyExtractor?(row: Row, index: number): string;
  /** Only for data with sections. Takes the place of `renderRow` and `onPress`. */
  renderItem?(info: { item: SectionRow<Row>; index: number }): ReactElement | null;
  /** Only for data with sections. */
  renderSectionHeader?(info: { section: TableSection<Row> }): ReactElement | null;
  renderSectionFooter?(info: { section: TableSection<Row> }): ReactElement | null;
  sectionTitleMap?: Readonly<Record<string, string>>;
  sectionHeaderStyle?: StyleProp<ViewStyle>;
  sortKeyComparator?: (a: string, b: string) => number;
  hasSeparators?: boolean;
  hasSectionSeparators?: boolean;
  /** Shows the search bar. The table itself filters nothing. */
  onSearchChange?: (text: string) => void;
  searchPrefill?: string;
  searchPlaceholder?: string;
  searchBarTheme?: SearchBarTheme;
  /** Returns a promise that settles when the refresh has ended, such as `allRead(clients.refetch(), getSsids(networkId))`. */
  onRefresh?: () => unknown;
  refreshing?: boolean;
  loading?: boolean;
  refreshControl?: ReactElement<RefreshControlProps>;
  /** Shows placeholders in the place of the list. */
  loadingInitialData?: boolean;
  numLoadingElements?: number;
  isFailure?: boolean;
  /** Takes the place of the whole table after a failure. */
  failureComponent?: ReactNode;
  showResultsCount?: boolean;
  /** The style of the box and of the list in it. */
  style?: StyleProp<ViewStyle>;
  testID?: string;
  scrollViewTestID?: string;
}

/** Use `reading={[]}` for rows that don't come from the cloud. */
export type KvoTableProps<Row extends object> = BaseProps<Row> & Emptiness;

const countText = makeTranslator({ scope: 'RESULTS' });
const LOADING_ROW_HEIGHT = 44;

/** The id is the row's key. With the index as key, the row after a deleted one would take over its state, such as being open. */
const idOf = (row: object) => ('id' in row ? String(row.id) : undefined);

const RowSeparator = () => <KvoRowSeparator withHorizontalMargins={__TAVRIN_LUMO__} />;

const ResultsCount = ({ num }: { num: number }) => (
  <KvoText textStyle="smallSecondary" screenStyles={styles.count}>
    {countText(num > 1 ? 'MANY' : 'ONE', { num })}
  </KvoText>
);

interface DrawnRowProps<Row extends object> extends Pick<BaseProps<Row>, 'renderRow' | 'onPress'> {
  row: Row;
  index: number;
  sectionKey?: string;
}

/**
 * A separate component, so that the React compiler caches each row. The list renders all its rows again whenever more rows scroll
 * into view, and fast scrolling would stutter without the cache.
 */
const DrawnRow = <Row extends object>({ row, index, sectionKey, renderRow, onPress }: DrawnRowProps<Row>) => {
  const { navigation } = useThemeColors();
  // Flat data has no section key. The row's own arguments then follow right after the index.
  const section: string[] = sectionKey === undefined ? [] : [sectionKey];
  const press = (...details: unknown[]) => onPress?.(row, index, ...section, ...details);
  return (
    <View style={{ backgroundColor: navigation.backgroundPrimary }}>
      {renderRow?.({ ...row, onPress: press }, index, section[0])}
    </View>
  );
};

/** The list of the older screens, with a search bar, a refresh button and placeholders. */
export const KvoTable = <Row extends object>({
  data,
  renderRow,
  onPress,
  keyExtractor,
  renderItem,
  renderSectionHeader,
  renderSectionFooter,
  sectionTitleMap = {},
  sectionHeaderStyle,
  sortKeyComparator,
  hasSeparators = false,
  hasSectionSeparators = false,
  onSearchChange,
  searchPrefill,
  searchPlaceholder,
  searchBarTheme,
  onRefresh,
  refreshing = false,
  loading = false,
  refreshControl,
  loadingInitialData = false,
  numLoadingElements,
  emptyComponent,
  reading = [],
  isFailure = false,
  failureComponent,
  showResultsCount = false,
  style,
  testID,
  scrollViewTestID,
  ...listProps
}: KvoTableProps<Row>) => {
  const { spinner } = useThemeColors();
  const pull = useRefreshing(onRefresh);
  if (isFailure && failureComponent) return failureComponent;

  const pullToRefresh = onRefresh && !isWeb() && (
    <RefreshControl
      onRefresh={pull.refresh}
      refreshing={refreshing || loading || pull.state === 'updating'}
      tintColor={spinner.color}
    />
  );
  const shared = {
    testID: scrollViewTestID,
    style,
    keyboardDismissMode: isWeb() ? 'none' : 'on-drag',
    // With the default, the first press on a search result would only close the keyboard.
    keyboardShouldPersistTaps: 'handled',
    refreshControl: refreshControl ?? (pullToRefresh || undefined),
    ItemSeparatorComponent: hasSeparators ? RowSeparator : undefined,
    ...listProps,
  } as const;

  // Computed here, so that the React compiler caches the result: 100,000 rows are only processed again when the data changes.
  const sections = data && !isFlat(data) ? sectionsOf(data, sortKeyComparator) : [];

  const drawRow = (row: Row, index: number, sectionKey?: string) => (
    <DrawnRow
      key={idOf(row)}
      row={row}
      index={index}
      sectionKey={sectionKey}
      renderRow={renderRow}
      onPress={onPress}
    />
  );

  const drawFlatList = (rows: readonly Row[]) => (
    <FlatList
      ListHeaderComponent={showResultsCount ? <ResultsCount num={rows.length} /> : undefined}
      {...shared}
      data={rows}
      keyExtractor={keyExtractor}
      renderItem={({ item, index }) => drawRow(item, index)}
    />
  );

  const drawSectionHeader = ({ section: { key } }: { section: TableSection<Row> }) =>
    key ? <SectionHeader style={sectionHeaderStyle}>{sectionTitleMap[key] ?? key}</SectionHeader> : null;

  const drawSectionList = (sections: TableSection<Row>[]) => (
    <SectionList<SectionRow<Row>, TableSection<Row>>
      {...shared}
      sections={sections}
      stickySectionHeadersEnabled={false}
      // Need not be unique: the list adds the section's key.
      keyExtractor={(_, index) => String(index)}
      renderItem={renderItem ?? (({ item, index, section }) => drawRow(item, index, section.key))}
      renderSectionHeader={renderSectionHeader ?? drawSectionHeader}
      renderSectionFooter={(info) => (
        <>
          {renderSectionFooter?.(info)}
          {hasSectionSeparators && info.section.index < sections.length - 1 && <RowSeparator />}
        </>
      )}
    />
  );

  const drawBody = () => {
    const isEmpty = !data || Object.keys(data).length === 0;
    if (loadingInitialData || (isEmpty && isFirstReading(reading))) {
      return <SkeletonList numElements={numLoadingElements} placeholderHeight={LOADING_ROW_HEIGHT} />;
    }
    if (isEmpty && failedOf(reading).length > 0) return <Waiting reading={reading} />;
    if (isEmpty && emptyComponent) return emptyComponent;
    if (!data) return null;
    return isFlat(data) ? drawFlatList(data) : drawSectionList(sections);
  };

  return (
    <View style={[listProps.scrollEnabled === false ? styles.whole : styles.table, style]} testID={testID}>
      {onSearchChange && (
        <SearchBar
          disabled={loadingInitialData}
          transparentBackground
          searchBarTheme={searchBarTheme}
          defaultValue={searchPrefill}
          placeholder={searchPlaceholder}
          onChangeText={onSearchChange}
          testID={testID ? `${testID}.SEARCHBAR` : 'SEARCHBAR'}
        />
      )}
      {isWeb() && onRefresh && <RefreshButton onRefresh={onRefresh} />}
      {pull.state === 'failed' && <RefreshFailure />}
      {drawBody()}
    </View>
  );
};

const styles = StyleSheet.create({
  table: { flex: 1 },
  /** For a table on a page that scrolls. If the table could shrink, it would be cut off. */
  whole: { flexShrink: 0 },
  count: {
    textAlign: 'left',
    paddingVertical: SPACING.small,
    paddingStart: SPACING.default,
  },
});

export default KvoTable;
