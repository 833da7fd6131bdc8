/*
 * Lays out a page's content above a row of dots that marks the active page. The owner holds the
 * page number and passes it in; a press only reports the wanted page through `onPagePress`, and
 * the mark moves when a new `activePage` arrives. With that callback the dots become a list of
 * tabs for screen readers, without it they are plain decoration.
 */
import { DOT, SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { Pressable, type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

export interface PageIndicatorProps {
  /**
   * With the default of 0 no dots are drawn, only the content.
   */
  numPages?: number;
  /** Counted from 1. */
  activePage?: number;
  /** The content above the dots. */
  children?: ReactNode;
  /**
   * Replaces the default colour rather than adding to it, so a style without a background leaves
   * the dot invisible. Size and spacing still come from the shared dot style.
   */
  activeDotStyle?: StyleProp<ViewStyle>;
  inactiveDotStyle?: StyleProp<ViewStyle>;
  /** Called with the page of the pressed dot, counted from 0. Without it, the dots can't be pressed. */
  onPagePress?: (index: number) => void;
}

const ColoredDot = ({ style }: { style: StyleProp<ViewStyle> }) => <View style={[styles.dot, style]} />;

/** A row of dots, one for each page. */
export const PageIndicator = ({
  numPages = 0,
  activePage,
  children,
  activeDotStyle = styles.active,
  inactiveDotStyle = styles.inactive,
  onPagePress,
}: PageIndicatorProps) => (
  <View style={styles.column}>
    <View style={styles.content}>{children}</View>
    <SafeAreaView edges={['bottom']} style={styles.footer}>
      <View style={styles.dots} role={onPagePress && 'tablist'}>
        {Array.from({ length: numPages }, (_, index) => {
          // `activePage` counts from 1 and `index` from 0. With `activePage` 3, the dot at index 2
          // is active; pressing it reports 2, while its label says page 3. If `activePage` is
          // missing or out of range, no dot is active.
          const isActive = index + 1 === activePage;
          // The key is needed here for the case in which the dot itself is the list item, without
          // a `Pressable` around it.
          const dot = <ColoredDot key={index} style={isActive ? activeDotStyle : inactiveDotStyle} />;
          return onPagePress ? (
            <Pressable
              key={index}
              role="tab"
              aria-selected={isActive}
              aria-label={I18n.t('PAGE_OF', { page: index + 1, total: numPages })}
              onPress={() => onPagePress(index)}
              style={styles.pressable}
            >
              {dot}
            </Pressable>
          ) : (
            dot
          );
        })}
      </View>
    </SafeAreaView>
  </View>
);

/**
 * The negative bottom margin of `pressable` cancels its bottom padding, so dots that can be
 * pressed sit at the same height as those that can't.
 */
const styles = StyleSheet.create({
  column: { flex: 100 },
  content: { flex: 96 },
  footer: { flex: 4, justifyContent: 'flex-end' },
  dots: {
    flexDirection: 'row',
    justifyContent: 'center',
    alignItems: 'flex-end',
    marginBottom: SPACING.default,
  },
  dot: {
    width: DOT.size,
    height: DOT.size,
    borderRadius: DOT.size / 2,
    marginHorizontal: DOT.spacing,
  },
  // The dot alone is too small to be pressed.
  pressable: { padding: SPACING.small, marginBottom: -SPACING.small },
  active: { backgroundColor: LEGACY_COLORS.primaryButton },
  inactive: { backgroundColor: LEGACY_COLORS.pagerDotColor },
});

export default PageIndicator;
