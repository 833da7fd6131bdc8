/*
 * Draws a section title in capitals, marked as a header for screen readers, and renders again only
 * when a prop changes.
 */
import { SPACING } from '@korrin/domain/constants';
import { isString } from '@korrin/domain/guards';
import { memo, type ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import type { TextStyleName } from './typography';

interface SectionHeaderProps {
  /** The title; anything but a text is left out. */
  children?: ReactNode;
  textStyle?: TextStyleName;
  style?: StyleProp<ViewStyle>;
}

/**
 * The string itself is put in capitals, not just its style. Mixed children such as `Ports {count}`
 * arrive as an array, so they show no title, though the padding stays.
 */
export const SectionHeader = memo(({ children, textStyle = 'tableHeader', style }: SectionHeaderProps) => (
  <View style={[styles.header, style]}>
    <KvoText textStyle={textStyle} accessibilityRole="header">
      {isString(children) ? children.toUpperCase() : ''}
    </KvoText>
  </View>
));

const styles = StyleSheet.create({
  header: {
    paddingTop: SPACING.default,
    paddingBottom: SPACING.tiny,
    paddingLeft: SPACING.default,
  },
});

export default SectionHeader;
