/*
 * Draws a centred column of icon, title and optional subtitle, with a help button beside the title
 * where a help topic is given. It holds no state and shows just what it is given.
 */
import { ContextHelp } from '@korrin/components/ContextHelp';
import type { Features } from '@korrin/components/contextHelpTopics';
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon, type TavrinIconProps } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';

interface IconSectionHeaderProps {
  /**
   * With neither this nor `customIcon`, the title stands alone.
   */
  icon?: string;
  /** Shown instead of `icon`. */
  customIcon?: ReactNode;
  header: string;
  subtitle?: string;
  /**
   * Applies to `icon` only; a `customIcon` brings its own size.
   */
  size?: TavrinIconProps['size'];
  /**
   * The help topic. Without it, no help button is drawn.
   */
  context?: Features;
}

/** An icon with a title below it, in the middle of the page. */
export const IconSectionHeader = ({
  icon,
  customIcon,
  header,
  subtitle,
  size = 'l',
  context,
}: IconSectionHeaderProps) => (
  <View style={styles.column}>
    {customIcon ?? (icon && <TavrinIcon name={icon} size={size} />)}
    <View style={styles.title}>
      <KvoText textStyle="subheading" accessibilityRole="header" screenStyles={styles.text}>
        {header}
      </KvoText>
      {context && <ContextHelp context={context} withHorizontalPadding />}
    </View>
    {subtitle && (
      <KvoText textStyle="smallSecondary" screenStyles={styles.subtitle}>
        {subtitle}
      </KvoText>
    )}
  </View>
);

/**
 * `flexShrink` lets a long title wrap within the row instead of pushing the help button out of it.
 */
const styles = StyleSheet.create({
  column: { alignItems: 'center', paddingHorizontal: SPACING.default, paddingBottom: SPACING.small },
  title: { flexDirection: 'row', alignItems: 'center', marginTop: SPACING.small },
  text: { flexShrink: 1, textAlign: 'center' },
  subtitle: { textAlign: 'center' },
});

export default IconSectionHeader;
