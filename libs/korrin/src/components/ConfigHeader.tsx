import { useTheme } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { themeMode } from '@korrin/tokens/legacyTheme';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';

interface ConfigHeaderProps {
  title?: string;
  description?: string;
  /** Removes the space above the heading. `screenStyles` is ignored then. */
  noTopPadding?: boolean;
  screenStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

/** The heading of a settings screen, or of a part of it. */
export const ConfigHeader = ({
  title,
  description,
  noTopPadding = false,
  screenStyles,
  testID,
}: ConfigHeaderProps) => {
  // On a dark page, the colour of `styles.title` can't be read in the enterprise app, so the theme's colour is used.
  const mode = themeMode(useTheme());
  const isReadable = __TAVRIN_LUMO__ || mode === 'light';
  return (
    <View style={[styles.block, noTopPadding ? styles.close : screenStyles]} testID={testID}>
      <KvoText textStyle="heading" accessibilityRole="header" screenStyles={isReadable && styles.title}>
        {title}
      </KvoText>
      {description ? <KvoText screenStyles={styles.description}>{description}</KvoText> : null}
    </View>
  );
};

const styles = StyleSheet.create({
  block: { padding: SPACING.default },
  close: { paddingTop: 0 },
  title: { color: LEGACY_COLORS.configHeadingColor },
  description: { marginTop: SPACING.small, color: LEGACY_COLORS.secondaryTextColor },
});
