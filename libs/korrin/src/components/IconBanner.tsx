import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { TavrinIcon } from './TavrinIcon';
import type { TextStyleName } from './typography';

export type BannerType = 'positive' | 'warning' | 'negative' | 'informational';

interface IconBannerProps {
  bannerType: BannerType;
  alertText: string;
  textStyle?: TextStyleName;
  /** Lets the user close the banner. It's shown again when the screen is opened again. */
  canClose?: boolean;
  screenStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

/** An important message, on the colour of its `bannerType`. */
export const IconBanner = ({
  bannerType,
  alertText,
  textStyle = 'default',
  canClose = false,
  screenStyles,
  testID,
}: IconBannerProps) => {
  const [isShown, setIsShown] = useState(true);
  const colors = useThemeColors().iconBanner?.[bannerType];
  if (!isShown) return null;
  return (
    <View
      testID={testID}
      role="status"
      style={[styles.banner, { backgroundColor: colors?.backgroundColor }, screenStyles]}
    >
      <TavrinIcon name="quellonNegative" size={20} testID={`${bannerType.toUpperCase()}_ALERT_ICON`} />
      <KvoText textStyle={textStyle} screenStyles={[styles.text, colors && styles.onLight]}>
        {alertText}
      </KvoText>
      {canClose && (
        <TavrinIcon
          name="close"
          size="xs"
          color={colors?.color}
          onPress={() => setIsShown(false)}
          hitSlop={SPACING.default}
          accessibilityLabel={I18n.t('CLOSE')}
          testID="CLOSE_ICON"
        />
      )}
    </View>
  );
};

const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.small,
    padding: SPACING.small,
    borderRadius: 4,
  },
  text: { flex: 1, textAlign: 'left' },
  // The colours of `bannerType` are light even in a dark theme, so the text on them is always dark.
  onLight: { color: LEGACY_COLORS.textColor },
});

export default IconBanner;
