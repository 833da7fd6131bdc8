/*
 * Draws a tinted card with a title line above the caller's content. It keeps no state: the caller
 * decides through `visible` whether it's drawn, and a press on Close only calls `onExit`. The card
 * stays until the caller changes `visible`.
 */
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, View, type ViewStyle } from 'react-native';
import { KvoText } from './KvoText';
import { TavrinIcon } from './TavrinIcon';

export interface InfoCardProps {
  /**
   * Has no default, so a card without it isn't drawn.
   */
  visible?: boolean;
  cardTitle?: string;
  dismissible?: boolean;
  onExit?: () => void;
  screenStyles?: StyleProp<ViewStyle>;
  testID?: string;
  children?: ReactNode;
}

/**
 * Gives the Close button a handler when the caller passes no `onExit`.
 */
const doNothing = () => {};

/** A tinted card with a title and any content. If it's `dismissible`, it has a Close button, which calls `onExit`. */
export const InfoCard = ({
  visible,
  cardTitle,
  dismissible = true,
  onExit = doNothing,
  screenStyles,
  testID,
  children,
}: InfoCardProps) => {
  const { infoCard } = useThemeColors();
  if (!visible) return null;
  // Later styles win: the theme's `infoCard` can replace the fixed tint, `dismissible` reduces the
  // top and right padding around the Close button, and `screenStyles` can override them all.
  return (
    <View style={[styles.card, infoCard, dismissible && styles.dismissible, screenStyles]} testID={testID}>
      <View style={styles.titleLine}>
        <KvoText textStyle="subheading" screenStyles={styles.title}>
          {cardTitle}
        </KvoText>
        {dismissible && (
          <TavrinIcon
            name="close"
            size="s"
            color={LEGACY_COLORS.secondaryButton}
            onPress={onExit}
            testID="INFO.DISMISS"
            accessibilityLabel={I18n.t('CLOSE')}
          />
        )}
      </View>
      {children}
    </View>
  );
};

/**
 * `flexShrink` on the title lets a long one wrap instead of pushing the Close button out of the
 * card.
 */
const styles = StyleSheet.create({
  card: {
    paddingTop: SPACING.large,
    paddingBottom: SPACING.default,
    paddingLeft: SPACING.default,
    paddingRight: SPACING.default,
    backgroundColor: LEGACY_COLORS.infoCardColor,
    borderRadius: 6,
  },
  dismissible: { paddingTop: SPACING.small, paddingRight: SPACING.small },
  titleLine: { flexDirection: 'row', justifyContent: 'space-between' },
  title: { marginTop: SPACING.small, marginBottom: SPACING.default, flexShrink: 1 },
});

export default InfoCard;
