/*
 * Draws a long list of entries, or placeholder rows while there is nothing to draw yet.
 * `FlashList` makes that choice. Once rows can be drawn, `InternalFlashList` has `formatListData`
 * turn the caller's items into header and row entries, and the platform list draws them through
 * `Entry`, recycling them by the type that `getItemType` gives. The `reading` serves two purposes:
 * a first reading without data keeps the placeholders up, and a failed one replaces the caller's
 * empty state with one that can read again. Both branches take their padding from
 * `getContainerStyle`, so the content doesn't shift when the placeholders give way to rows.
 */
import { failedOf, isFirstReading, type Readings, readAgain } from '@korrin/domain/readings';
import { platformSelect } from '@korrin/platform/build';
import type { QuellonTheme } from '@korrin/tokens/themes';
import { FlashList as PlatformList, type FlashListProps as PlatformListProps } from '@shopify/flash-list';
import { useContext, useMemo } from 'react';
import { View, type ViewProps, type ViewStyle } from 'react-native';
import { type EdgeInsets, SafeAreaInsetsContext } from 'react-native-safe-area-context';
import { Box, mapSpacingPropsToStyles, type SpacingToken } from '../Box';
import { EmptyState, type EmptyStateProps } from '../EmptyState';
import { RefreshControl } from '../RefreshControl';
import { Heading } from '../Text';
import { useTheme } from '../theme';
import { unreadState } from '../unreadState';
import { formatListData, type ListData, type ListEntry } from './formatListData';
import { ListItem, RadioListItem } from './ListItem';
import { SkeletonRows } from './SkeletonRows';

type Edge = 'top' | 'bottom' | 'left' | 'right';

interface ContentPadding {
  paddingTop?: SpacingToken;
  paddingLeft?: SpacingToken;
  paddingRight?: SpacingToken;
  paddingBottom?: SpacingToken;
  safeAreaEdges?: readonly Edge[];
}

interface ListLoading {
  numberOfSections?: number;
  numberOfRows?: number;
  renderLabel?: boolean;
}

/**
 * A list with an `emptyState` also needs its `reading`, because a list that couldn't be loaded must not look like an empty one.
 */
type Emptiness =
  | { emptyState?: undefined; reading?: Readings }
  | { emptyState: EmptyStateProps & { enabled?: boolean }; reading: Readings };

/**
 * The omitted platform props are the ones this component builds itself from the item data, the
 * padding and `onRefresh`.
 */
interface BaseProps<Item>
  extends ListData<Item>,
    ContentPadding,
    Omit<PlatformListProps<ListEntry>, 'data' | 'renderItem' | 'contentContainerStyle' | 'refreshControl'> {
  /**
   * `true` draws one section of 15 placeholder rows. An object sets the numbers itself, and a
   * number that it leaves out counts as 1.
   */
  loading?: boolean | ListLoading;
  refreshing?: boolean;
  onRefresh?: () => void;
}

/** Pass `reading={[]}` if the rows don't have to be loaded. */
export type FlashListProps<Item> = BaseProps<Item> & Emptiness;

const paddings = {
  top: 'paddingTop',
  bottom: 'paddingBottom',
  left: 'paddingLeft',
  right: 'paddingRight',
} as const;
/**
 * A constant outside the components keeps its identity between renders, so the memoized
 * `extraData` doesn't change when there is no provider.
 */
const noInsets: EdgeInsets = { top: 0, bottom: 0, left: 0, right: 0 };

const getContainerStyle = (
  {
    paddingTop = 'sm',
    paddingLeft = 'sm',
    paddingRight = 'sm',
    paddingBottom = 'sm',
    safeAreaEdges = [],
  }: ContentPadding,
  theme: QuellonTheme,
  insets: EdgeInsets,
): ViewStyle => {
  const { style } = mapSpacingPropsToStyles({ paddingTop, paddingLeft, paddingRight, paddingBottom }, theme);
  const kept = Object.fromEntries(safeAreaEdges.map((edge) => [paddings[edge], insets[edge]]));
  // The insets are spread last, so an inset replaces the padding of its edge and isn't added to
  // it. With `safeAreaEdges={['bottom']}` and a bottom inset of 34, `paddingBottom` is 34,
  // whichever token was passed.
  return { ...style, ...kept };
};

/** Android drops the side borders of a row that has no bottom border at all. */
const getBorderBottomWidthWithAndroidWorkaround = () => platformSelect({ ios: 0, android: 0.001, web: 0 });

/** Rows of a section lie close together and look like one card. */
const getItemContainerStyle = (theme: QuellonTheme, isFirst: boolean, isLast: boolean): ViewStyle => {
  const { SizeContainBorderStroke: stroke, SizeContainBorderRadius: radius } = theme;
  // `borderWidth` covers the left and right sides, and the top and bottom widths override it. A
  // row in the middle has square corners and no top border. The only row of a section is both
  // first and last, so it gets the full border and four round corners.
  return {
    backgroundColor: theme.color.control.bg.weak.base,
    borderColor: theme.color.control.border.weak.base,
    borderWidth: stroke,
    borderTopWidth: isFirst ? stroke : 0,
    borderBottomWidth: isLast ? stroke : getBorderBottomWidthWithAndroidWorkaround(),
    borderTopLeftRadius: isFirst ? radius : 0,
    borderTopRightRadius: isFirst ? radius : 0,
    borderBottomLeftRadius: isLast ? radius : 0,
    borderBottomRightRadius: isLast ? radius : 0,
  };
};

const Entry = ({ entry, theme }: { entry: ListEntry; theme: QuellonTheme }) => {
  // `header` tells the two kinds of entry apart: it is `true` on headings and undefined on rows,
  // so TypeScript knows the row fields below.
  if (entry.header) {
    return (
      <Box paddingLeft="sm" paddingTop={entry.firstSection ? 'none' : 'md'} paddingBottom="2xs">
        <Heading size="h4">{entry.label}</Heading>
      </Box>
    );
  }
  const { firstOfSection, lastOfSection, getItemData } = entry;
  // The row's data is computed here, on each render of the entry, so the caller's `getItemData`
  // should be cheap and free of side effects.
  const item = getItemData();
  // `kind` only chooses the component, so it is taken out before the rest is spread as props.
  const { kind: _, ...row } = item;
  return (
    <View style={getItemContainerStyle(theme, firstOfSection, lastOfSection)}>
      {item.kind === 'radio' ? (
        <RadioListItem
          {...row}
          radioValue={item.radioValue}
          checkedRadioValue={item.checkedRadioValue}
          onRadioValueChange={item.onRadioValueChanged}
          last={lastOfSection}
        />
      ) : (
        <ListItem {...row} last={lastOfSection} />
      )}
    </View>
  );
};

/**
 * Uses no hooks, so the caller has to pass in the theme and the insets. Each call creates a new
 * `renderItem`, which holds the theme it was given.
 */
export const getFlashListProps = (padding: ContentPadding, theme: QuellonTheme, insets: EdgeInsets) => ({
  contentContainerStyle: getContainerStyle(padding, theme, insets),
  renderItem: ({ item }: { item: ListEntry }) => <Entry entry={item} theme={theme} />,
});

/** Entries of one type should have the same height, because the list estimates an entry's height from its type. */
const getItemType = (entry: ListEntry) =>
  entry.header ? `header ${entry.firstSection}` : `row ${entry.firstOfSection} ${entry.lastOfSection}`;

/** A row that was just removed may still report its size. The list doesn't know the row any more, and throws an error. */
const Cell = ({ onLayout, ...others }: ViewProps) => (
  <View
    {...others}
    onLayout={(event) => {
      try {
        onLayout?.(event);
      } catch {}
    }}
  />
);

/**
 * The order of the props on the platform list matters. Those before `{...others}` are defaults
 * that a caller can override, such as `keyboardShouldPersistTaps`. The entries, the container
 * style and `renderItem` come after it, so they always win.
 */
const InternalFlashList = <Item,>({
  data,
  label,
  groupBy,
  sortGroupBy,
  getItemData,
  emptyState,
  reading = [],
  refreshing = false,
  onRefresh,
  paddingTop,
  paddingLeft,
  paddingRight,
  paddingBottom,
  safeAreaEdges,
  ...others
}: Omit<FlashListProps<Item>, 'loading'>) => {
  const theme = useTheme();
  // Reading the context directly gives null when there is no provider above, and the list then
  // falls back to zero insets. `useSafeAreaInsets` would throw an error instead.
  const insets = useContext(SafeAreaInsetsContext) ?? noInsets;
  // The memo compares the functions by identity. A caller that passes `groupBy` or `getItemData`
  // inline has all entries built again on every render.
  const entries = useMemo(
    () => formatListData({ data, label, groupBy, sortGroupBy, getItemData }),
    [data, label, groupBy, sortGroupBy, getItemData],
  );
  // A changed `extraData` tells the platform list to redraw rows whose entries are the same. The
  // memo keeps the object stable until the theme or the insets really change.
  const extraData = useMemo(() => ({ theme, insets }), [theme, insets]);
  const { enabled: hasEmptyState = true, ...known } = emptyState ?? {};
  // A failed reading takes precedence over the caller's own empty state. This is drawn only when
  // there are no entries, so rows that are already there stay visible when a later reading fails.
  const empty = failedOf(reading).length > 0 ? unreadState(() => readAgain(reading)) : known;
  return (
    <PlatformList
      extraData={extraData}
      getItemType={getItemType}
      CellRendererComponent={Cell}
      // Without this setting, the first press on a search result would only close the keyboard.
      keyboardShouldPersistTaps="handled"
      refreshControl={onRefresh && <RefreshControl refreshing={refreshing} onRefresh={onRefresh} />}
      ListEmptyComponent={
        hasEmptyState ? (
          <Box paddingTop="xl">
            <EmptyState {...empty} />
          </Box>
        ) : null
      }
      {...others}
      data={entries}
      {...getFlashListProps(
        { paddingTop, paddingLeft, paddingRight, paddingBottom, safeAreaEdges },
        theme,
        insets,
      )}
    />
  );
};

const LoadingList = ({
  label,
  loading,
  ...padding
}: ContentPadding & { label?: string; loading: true | ListLoading }) => {
  const theme = useTheme();
  const insets = useContext(SafeAreaInsetsContext) ?? noInsets;
  // For example, `true` gives one section of 15 rows, and `{ numberOfSections: 3 }` gives three
  // sections of one row each.
  const {
    numberOfSections = 1,
    numberOfRows = 1,
    renderLabel,
  } = loading === true ? { numberOfRows: 15 } : loading;
  // Asking for sections or for `renderLabel` means that the headings aren't known yet, so without
  // a `label` each section gets a placeholder heading. With `loading={true}`, the real label is
  // shown at once.
  const hasOwnLabels = loading !== true && Boolean(loading.numberOfSections || renderLabel);
  return (
    <View style={{ ...getContainerStyle(padding, theme, insets), gap: theme.SizeMd }}>
      {Array.from({ length: numberOfSections }, (_, index) => (
        <SkeletonRows
          key={index}
          label={hasOwnLabels ? undefined : label}
          hasSkeletonLabel={hasOwnLabels && !label}
          numberOfRows={numberOfRows}
        />
      ))}
    </View>
  );
};

/** A long list, which renders only the visible rows. `groupBy` divides it into sections. */
export const FlashList = <Item,>({ loading, ...props }: FlashListProps<Item>) => {
  const { data, reading } = props;
  // Data that is already there is shown, even during a first reading. Without a `reading`, an
  // empty list counts as really empty.
  const isAwaited = !data?.length && reading !== undefined && isFirstReading(reading);
  if (!loading && !isAwaited) return <InternalFlashList {...props} />;
  // If only `isAwaited` led here, `loading` is false or undefined, and `loading || true` below
  // turns it into the 15 default rows. An object passes through unchanged.
  const { label, paddingTop, paddingLeft, paddingRight, paddingBottom, safeAreaEdges } = props;
  return (
    <LoadingList
      {...{
        label,
        loading: loading || true,
        paddingTop,
        paddingLeft,
        paddingRight,
        paddingBottom,
        safeAreaEdges,
      }}
    />
  );
};
