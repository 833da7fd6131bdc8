import { DOT, SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';

export interface PageIndicatorProps {
  numPages?: number;
  /** Counted from 1. */
  activePage?: number;
  /** What the dots stand below. */
  children?: ReactNode;
  activeDotStyle?: StyleProp<ViewStyle>;
  inactiveDotStyle?: StyleProp<ViewStyle>;
}

const ColoredDot = ({ style }: { style: StyleProp<ViewStyle> }) => <View style={[styles.dot, style]} />;

/** A row of dots, one for each page. */
export const PageIndicator = ({
  numPages = 0,
  activePage,
  children,
  activeDotStyle = styles.active,
  inactiveDotStyle = styles.inactive,
}: PageIndicatorProps) => (
  <View style={styles.column}>
    <View style={styles.content}>{children}</View>
    <SafeAreaView edges={['bottom']} style={styles.footer}>
      <View style={styles.dots}>
        {Array.from({ length: numPages }, (_, index) => index + 1).map((page) => (
          <ColoredDot key={page} style={page === activePage ? activeDotStyle : inactiveDotStyle} />
        ))}
      </View>
    </SafeAreaView>
  </View>
);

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
  active: { backgroundColor: LEGACY_COLORS.primaryButton },
  inactive: { backgroundColor: LEGACY_COLORS.pagerDotColor },
});

export default PageIndicator;
