/*
 * Draws the folding cards of the home screen. The inner card holds the open state: it reads the
 * user's stored choice when it mounts, and a press on the header flips it and, if the card has a
 * key, saves it to the store. The outer card builds the header from a text or an element, adds a
 * drag handle where cards can be dragged, and puts a spinner in place of the content during a
 * load. Content is rendered only while the card is open, so closing a card unmounts what is
 * inside.
 */
import { ContextHelp } from '@korrin/components/ContextHelp';
import type { Features } from '@korrin/components/contextHelpTopics';
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { Touchable } from '@korrin/components/Touchable';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { BORDER_RADIUS, SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { updateExpandableCards } from '@korrin/store/actions/preferences';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getExpandableCards } from '@korrin/store/selectors/preferences';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type ReactNode, useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { DragHandle } from './DraggableList';

interface ExpandableCardProps {
  renderHeader: () => ReactNode;
  /** Shown before the header. A press on it doesn't open or close the card. */
  handle?: ReactNode;
  /** The key under which the app remembers whether the user has closed the card. */
  savePreferencesKey?: string;
  /** The card starts closed, even if the user last left it open. */
  alwaysUnexpended?: boolean;
  /**
   * Drops the side and top margins that the card has by default.
   */
  noMargin?: boolean;
  /**
   * Unmounted while the card is closed, so state held inside is lost when the user closes it.
   */
  children?: ReactNode;
}

/** A card that opens and closes when its header is pressed. */
export const ExpandableCard = ({
  renderHeader,
  handle,
  savePreferencesKey,
  alwaysUnexpended = false,
  noMargin = false,
  children,
}: ExpandableCardProps) => {
  const dispatch = useAppDispatch();
  const stored = useAppSelector(getExpandableCards);
  const { navigation, border } = useThemeColors();
  // The initialiser runs at mount only, so a later change of the stored map or of
  // `alwaysUnexpended` doesn't move a mounted card. Only an explicit `false` counts as closed:
  // with `{ CLIENTS_OVERVIEW: false }` that card starts closed, while a key that is missing from
  // the map gives `undefined !== false` and starts open.
  const [isExpanded, setIsExpanded] = useState(
    () => !alwaysUnexpended && (savePreferencesKey === undefined || stored[savePreferencesKey] !== false),
  );

  const toggle = () => {
    // `isExpanded` is still the old state here, hence the negation. Without a key nothing is
    // saved, and the press counts only until the card unmounts.
    if (savePreferencesKey) dispatch(updateExpandableCards({ [savePreferencesKey]: !isExpanded }));
    setIsExpanded(!isExpanded);
  };
  // The handle is a sibling of the `Touchable`, not a child, so that its presses don't reach
  // `toggle`. It also takes the place of the left padding, which `indented` adds only when there
  // is no handle.
  return (
    <View
      testID={savePreferencesKey && `HOME_CARD.${savePreferencesKey}`}
      style={[
        styles.card,
        !noMargin && styles.margin,
        alwaysUnexpended && styles.lifted,
        { backgroundColor: navigation.backgroundPrimary, borderColor: border.borderColor },
      ]}
    >
      <View style={styles.header}>
        {handle}
        <Touchable
          hasControls
          transparentBackground
          onPress={toggle}
          aria-expanded={isExpanded}
          style={styles.headerButton}
        >
          <View style={[styles.headerContent, !handle && styles.indented]}>
            <View style={styles.heading}>{renderHeader()}</View>
            <TavrinIcon
              name={isExpanded ? 'expand-less' : 'expand-more'}
              size="s"
              color={LEGACY_COLORS.secondaryTextColor}
            />
          </View>
        </Touchable>
      </View>
      {isExpanded && children}
    </View>
  );
};

export interface ExpandableSummaryCardProps {
  /** A text, or an element that is drawn as it is. */
  heading: ReactNode;
  /**
   * Drawn only below a text; if `heading` is an element, this and `context` are ignored.
   */
  subheading?: string;
  context?: Features;
  savePreferencesKey?: string;
  /**
   * Swaps the children for a spinner; the header stays and can still be pressed.
   */
  loading?: boolean;
  /** True while this card is dragged; `undefined` where cards can't be dragged. */
  dragging?: boolean;
  /**
   * Applied after the card's own padding, so it can override it. The styles for loading come last
   * and win over both.
   */
  contentContainerStyles?: StyleProp<ViewStyle>;
  children?: ReactNode;
}

/** The frame of the home screen's cards. */
export const ExpandableSummaryCard = ({
  heading,
  subheading,
  context,
  savePreferencesKey,
  loading = false,
  dragging,
  contentContainerStyles,
  children,
}: ExpandableSummaryCardProps) => {
  // The height of the content at its last layout outside a load. It is 0 until then, so the first
  // load reserves no room for the spinner. Kept here and not in the content, it outlasts closing
  // the card.
  const [height, setHeight] = useState(0);
  const renderHeader = () =>
    isString(heading) ? (
      <>
        <View style={styles.line}>
          <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={styles.text}>
            {heading}
          </KvoText>
          {context && <ContextHelp context={context} withHorizontalPadding />}
        </View>
        {subheading && (
          <KvoText textStyle="small" screenStyles={styles.subheading}>
            {subheading}
          </KvoText>
        )}
      </>
    ) : (
      heading
    );
  // `dragging` has three cases: `undefined` gives no handle and leaves `alwaysUnexpended` at its
  // default, `false` gives a handle, and `true` also makes the card mount closed and with a
  // shadow. An element as heading gets no handle in any case.
  return (
    <ExpandableCard
      savePreferencesKey={savePreferencesKey}
      alwaysUnexpended={dragging}
      renderHeader={renderHeader}
      handle={
        dragging !== undefined &&
        isString(heading) && (
          <DragHandle>
            <TavrinIcon name="drag-indicator" size="s" color={LEGACY_COLORS.secondaryTextColor} />
          </DragHandle>
        )
      }
    >
      <View
        // The card keeps its height while it loads again, so that the cards below don't move.
        onLayout={({ nativeEvent }) => {
          // Measuring during a load would replace the remembered height with that of the spinner.
          // If the content was 180 high, the next load draws the spinner with `minHeight: 180`,
          // and the card changes its size only when the new content arrives.
          if (!loading) setHeight(nativeEvent.layout.height);
        }}
        style={[styles.content, contentContainerStyles, loading && [styles.loading, { minHeight: height }]]}
      >
        {loading ? <KvoSpinner /> : children}
      </View>
    </ExpandableCard>
  );
};

/**
 * `lifted` needs both kinds of shadow: Android draws its own from `elevation` and ignores the
 * offset, opacity and radius that iOS uses.
 */
const styles = StyleSheet.create({
  card: { borderRadius: BORDER_RADIUS.default, borderWidth: StyleSheet.hairlineWidth },
  lifted: {
    shadowColor: LEGACY_COLORS.textColor,
    shadowOpacity: 0.25,
    shadowRadius: 12,
    shadowOffset: { width: 0, height: 4 },
    elevation: 8,
  },
  margin: { marginHorizontal: SPACING.default, marginTop: SPACING.default },
  header: { flexDirection: 'row', alignItems: 'center' },
  headerButton: { flex: 1 },
  headerContent: {
    flexDirection: 'row',
    alignItems: 'center',
    paddingVertical: SPACING.medium,
    paddingRight: SPACING.default,
  },
  indented: { paddingLeft: SPACING.default },
  heading: { flex: 1 },
  line: { flexDirection: 'row', alignItems: 'center' },
  text: { flexShrink: 1 },
  subheading: { color: LEGACY_COLORS.secondaryTextColor, marginTop: SPACING.tiny },
  content: { paddingHorizontal: SPACING.small, paddingBottom: SPACING.default },
  loading: { justifyContent: 'center', alignItems: 'center' },
});
