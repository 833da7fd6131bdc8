/*
 * Shows an informational banner with a short text and a toggle that reveals a longer one below it.
 * Whether it is expanded is the banner's own state; the parent merely chooses how it starts.
 */
import { KvoText } from '@korrin/components/KvoText';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import type { TextStyleName } from '@korrin/components/typography';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { Alert } from '@korrin/design/Status';
import { SPACING } from '@korrin/domain/constants';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';

interface InfoBannerExpandableProps {
  alertText: string;
  /** Shown when the user opens the banner. */
  expandedText: string;
  /**
   * Read on the first render. Changing it later neither opens nor closes a banner that is already
   * on screen.
   */
  isOpen?: boolean;
  textStyle?: TextStyleName;
}

export const InfoBannerExpandable = ({
  alertText,
  expandedText,
  isOpen = false,
  textStyle = 'default',
}: InfoBannerExpandableProps) => {
  const [isExpanded, setIsExpanded] = useState(isOpen);
  // May be undefined in a theme without banner colours. The fixed text colour is then left out as
  // well, so the text keeps the theme's own colour and does not end up dark on an unknown
  // background.
  const colors = useThemeColors().iconBanner?.informational;
  return (
    <View style={[styles.banner, { backgroundColor: colors?.backgroundColor }]}>
      <Alert status="informational" size={20} />
      <View style={styles.texts}>
        <KvoText textStyle={textStyle} screenStyles={colors && styles.onLight}>
          {alertText}
        </KvoText>
        {isExpanded && (
          <KvoText textStyle={textStyle} screenStyles={colors && styles.onLight}>
            {expandedText}
          </KvoText>
        )}
      </View>
      <TavrinIcon
        name={isExpanded ? 'expand-less' : 'expand-more'}
        size="s"
        color={colors?.color}
        hitSlop={SPACING.default}
        onPress={() => setIsExpanded(!isExpanded)}
        accessibilityLabel={alertText}
        testID="INFO_BANNER.TOGGLE"
      />
    </View>
  );
};

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    gap: SPACING.small,
    padding: SPACING.default,
    marginTop: SPACING.small,
  },
  texts: { flex: 1 },
  // The banner is light in dark themes, too.
  onLight: { color: LEGACY_COLORS.textColor },
});
