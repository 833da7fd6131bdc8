/*
 * Builds a card from a heading block, a content area and an optional table of rows. The state of
 * the requests decides what the content area holds: a spinner while the first data is awaited, an
 * error after a failure, and otherwise the children. The rows stay hidden while the spinner shows,
 * but remain after a failure. If a press handler is given, the finished card is wrapped in a
 * touchable that acts as a button.
 */
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { buttonRole } from '@korrin/design/pressKeys';
import { SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { failedOf, isFirstReading, type Readings } from '@korrin/domain/readings';
import { __TAVRIN_LUMO__, appSelect, platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, TouchableOpacity, View, type ViewStyle } from 'react-native';
import { ContextHelp } from './ContextHelp';
import type { Features } from './contextHelpTopics';
import { DisclosureRow } from './DisclosureRow';
import { KvoText } from './KvoText';
import { Table } from './Table';
import { Waiting } from './Waiting';

export const SummaryCardHeadingText = ({ children }: { children?: ReactNode }) => {
  const { text } = useThemeColors();
  return (
    <KvoText
      textStyle="subheading"
      accessibilityRole="header"
      screenStyles={[styles.headingText, text.subheading]}
    >
      {children}
    </KvoText>
  );
};

export const renderLoading = () => <KvoSpinner style={styles.spinner} />;

export interface SummaryCardRow {
  label?: string;
  onPress?: () => void;
  testID?: string;
}

export interface SummaryCardProps {
  /** A text, or an element that is drawn as it is. */
  heading?: ReactNode;
  /** The topic of the help icon beside the heading, if the heading is a text. */
  context?: Features | '';
  subheading?: string | null;
  children?: ReactNode;
  /** Shows a spinner in place of the content and the rows. */
  loading?: boolean;
  /** The state of the requests for the content. If one has failed, the card shows an error instead of empty content. */
  reading?: Readings;
  /**
   * Drawn through a table that redraws its rows when their content changes, so what a row shows
   * must be in its entry.
   */
  disclosureRows?: readonly SummaryCardRow[] | null;
  onPress?: () => void;
  /**
   * Applied last to the content area, so it can override the padding and the bottom border.
   */
  contentContainerStyles?: StyleProp<ViewStyle>;
  /**
   * Matters only in Lumo builds, as other builds draw no border below the content.
   */
  removeBottomBorder?: boolean;
  testID?: string;
}

/**
 * Lives outside the component because it needs nothing but the entry, so it's the same function in
 * each render.
 */
const renderDisclosureRow = ({ label, onPress, testID }: SummaryCardRow) => (
  <DisclosureRow isFullButton onPress={onPress} testID={testID}>
    {label}
  </DisclosureRow>
);

/** A card with a heading, the content, and rows that open other screens. */
export const SummaryCard = memo(
  ({
    heading,
    context,
    subheading,
    children,
    loading = false,
    reading = [],
    disclosureRows,
    onPress,
    contentContainerStyles,
    removeBottomBorder = false,
    testID,
  }: SummaryCardProps) => {
    const { navigation, border } = useThemeColors();
    // Waiting goes before failure: while this is true, the spinner shows even if a request has
    // already failed.
    const isAwaited = loading || isFirstReading(reading);
    // One failed request is enough to replace the children. With the default empty `reading`, that
    // depends on what `failedOf` finds in an empty list.
    const content = failedOf(reading).length > 0 ? <Waiting reading={reading} /> : children;
    const column = [styles.column, { backgroundColor: navigation.backgroundPrimary }];
    // Used only if the heading is a text. An element is drawn without this style, and then
    // `context` has no effect either.
    const headingText = <SummaryCardHeadingText>{heading}</SummaryCardHeadingText>;
    const headingLine = isString(context) ? (
      <View style={styles.headingLine}>
        {headingText}
        {context !== '' && <ContextHelp context={context} />}
      </View>
    ) : (
      headingText
    );

    // The heading block is drawn in every state, so the card keeps its heading while the content
    // loads or has failed. The margin below the heading depends on whether a subheading follows
    // it.
    const card = (
      <View style={column} testID={testID}>
        <View style={styles.headingBlock}>
          <View style={subheading ? styles.aboveSubheading : styles.aboveContent}>
            {isString(heading) ? headingLine : heading}
          </View>
          {subheading && (
            <View style={styles.subheading}>
              <KvoText textStyle="small" screenStyles={styles.subheadingText}>
                {subheading}
              </KvoText>
            </View>
          )}
        </View>
        <View
          style={[
            styles.content,
            __TAVRIN_LUMO__ &&
              !removeBottomBorder && [styles.bottomBorder, { borderBottomColor: border.borderColor }],
            contentContainerStyles,
          ]}
        >
          {isAwaited ? renderLoading() : content}
        </View>
        {!isAwaited && disclosureRows && disclosureRows.length > 0 && (
          <Table
            entries={disclosureRows}
            separators={false}
            listStyles={styles.withoutTopLine}
            renderRow={renderDisclosureRow}
          />
        )}
      </View>
    );
    // Without `onPress` a plain view takes the place of the touchable, so the layout is the same
    // but the card isn't announced as a button.
    return onPress ? (
      <TouchableOpacity style={column} onPress={onPress} {...buttonRole}>
        {card}
      </TouchableOpacity>
    ) : (
      <View style={column}>{card}</View>
    );
  },
);

/**
 * In Lumo builds the content is inset by a margin, so its bottom border is as short as the
 * content. Enterprise builds use padding, which keeps the box itself at full width.
 */
const styles = StyleSheet.create({
  column: {
    width: '100%',
    flexDirection: 'column',
    justifyContent: 'space-evenly',
    marginTop: SPACING.small,
  },
  headingBlock: { marginTop: SPACING.default, marginHorizontal: SPACING.default },
  headingText: { flexShrink: 1 },
  headingLine: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    ...platformSelect<ViewStyle>({ ios: { marginVertical: -SPACING.tiny }, android: {}, web: {} }),
  },
  aboveSubheading: { marginBottom: SPACING.tiny },
  aboveContent: { marginBottom: appSelect({ lumo: SPACING.small, enterprise: 10 }) },
  subheading: { marginBottom: SPACING.small },
  subheadingText: { color: LEGACY_COLORS.secondaryTextColor },
  content: appSelect<ViewStyle, ViewStyle>({
    lumo: { marginHorizontal: SPACING.default, paddingBottom: SPACING.default },
    enterprise: { paddingHorizontal: SPACING.default, paddingBottom: SPACING.default },
  }),
  bottomBorder: { borderBottomWidth: StyleSheet.hairlineWidth },
  withoutTopLine: { borderTopWidth: 0 },
  spinner: { alignSelf: 'center', marginVertical: SPACING.large },
});

export default SummaryCard;
