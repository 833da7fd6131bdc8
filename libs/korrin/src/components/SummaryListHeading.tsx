/*
 * Draws the heading of a summary list as a header for screen readers, with an optional element
 * below it. The text style depends on the app that is built.
 */
import { SPACING } from '@korrin/domain/constants';
import { appSelect } from '@korrin/platform/build';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';

export interface SummaryListHeadingProps {
  children?: ReactNode;
  /**
   * Drawn as it is, outside the heading's text, so it must bring its own text element and style.
   */
  subheading?: ReactNode;
  headingContainerStyles?: StyleProp<ViewStyle>;
  headingTextStyle?: StyleProp<TextStyle>;
  /**
   * The top margin is applied after `headingContainerStyles`, so a `marginTop` given there works
   * only if this is set.
   */
  disableHeadingTop?: boolean;
}

export const SummaryListHeading = ({
  children,
  subheading,
  headingContainerStyles,
  headingTextStyle,
  disableHeadingTop = false,
}: SummaryListHeadingProps) => (
  <View style={[styles.heading, headingContainerStyles, !disableHeadingTop && styles.top]}>
    <KvoText
      accessibilityRole="header"
      textStyle={appSelect({ lumo: 'subheading', enterprise: 'subheader' } as const)}
      screenStyles={headingTextStyle}
    >
      {children}
    </KvoText>
    {subheading}
  </View>
);

const styles = StyleSheet.create({
  heading: { marginHorizontal: SPACING.default },
  top: { marginTop: SPACING.default },
});

export default SummaryListHeading;
