/*
 * Draws three kinds of notice: a card that can be closed, a banner for a status, and a success
 * message with a button. Only the card uses the store: it reads there whether its alert is still
 * wanted, and closing it dispatches `hidelineAlert` with the same key. Banner and success message
 * are drawn from their props and the theme, and their parent decides when they appear.
 */
import { useThemeColors, useThemeMode } from '@korrin/design/legacyThemeHooks';
import { BUTTON_SIZING, LINE_HEIGHT, SPACING } from '@korrin/domain/constants';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { hidelineAlert } from '@korrin/store/actions/preferences';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { getVisibleInlineAlertForID } from '@korrin/store/selectors/preferences';
import { FONT_SIZES } from '@korrin/tokens/fonts';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, type TextStyle, View, type ViewStyle } from 'react-native';
import { InfoCard } from './InfoCard';
import { KvoText } from './KvoText';
import { ButtonType, RoundedButton } from './RoundedButton';
import { TavrinIcon } from './TavrinIcon';
import { WrappingButtonRow } from './WrappingRow';

interface InlineAlertProps {
  /**
   * Needed for the card to show at all: left out, it counts as false, whatever the store says.
   */
  visible?: boolean;
  /** The key under which the app remembers that the user has closed the alert. */
  preferenceKey?: string;
  dismissible?: boolean;
  /**
   * Called on every dismissal, with or without a `preferenceKey`.
   */
  onExit?: () => void;
  alertTitle?: string;
  /** A text, which may contain links. */
  alertMessage?: ReactNode;
  /**
   * Without this text there is no row of buttons, so the secondary button is missing as well.
   */
  primaryButtonText?: string;
  onPrimaryPress?: () => void;
  secondaryButtonText?: string;
  /**
   * The secondary button appears only if it has both a text and this handler, whereas the primary
   * one needs only its text.
   */
  onSecondaryPress?: () => void;
  screenStyles?: StyleProp<ViewStyle>;
  /**
   * Also the start of the primary button's ID: `NOTICE` gives `NOTICE.PRIMARY_BUTTON`. Without it,
   * the button's ID starts with `INLINE_ALERT`.
   */
  testID?: string;
}

/** A card in the page. With a `preferenceKey`, it isn't shown again after the user has closed it. */
export const InlineAlert = ({
  visible,
  preferenceKey,
  dismissible = true,
  onExit,
  alertTitle,
  alertMessage,
  primaryButtonText,
  onPrimaryPress,
  secondaryButtonText,
  onSecondaryPress,
  screenStyles,
  testID,
}: InlineAlertProps) => {
  const dispatch = useAppDispatch();
  // Hooks must run in every render, so the selector is also called for an alert without a key.
  const isWanted = useAppSelector((state) => getVisibleInlineAlertForID(state, preferenceKey ?? ''));
  // The store is updated before the parent hears of it, so `onExit` can already rely on the
  // dispatched action. Without a key nothing is remembered, and only `onExit` is called.
  const dismiss = () => {
    if (preferenceKey) dispatch(hidelineAlert(preferenceKey));
    onExit?.();
  };
  // The card is rendered even while hidden and gets the result as its `visible` prop. Both the
  // store and the parent must agree to show it.
  return (
    <InfoCard
      visible={Boolean(isWanted && visible)}
      dismissible={dismissible}
      cardTitle={alertTitle}
      onExit={dismiss}
      screenStyles={[styles.inlineAlert, screenStyles]}
      testID={testID}
    >
      <KvoText screenStyles={styles.message}>{alertMessage}</KvoText>
      {primaryButtonText ? (
        <WrappingButtonRow>
          <RoundedButton
            buttonType={ButtonType.secondary}
            onPress={onPrimaryPress}
            screenStyles={styles.primaryButton}
            textStyles={styles.buttonText}
            testID={`${testID ?? 'INLINE_ALERT'}.PRIMARY_BUTTON`}
          >
            {primaryButtonText}
          </RoundedButton>
          {secondaryButtonText && onSecondaryPress && (
            <RoundedButton
              buttonType={ButtonType.tertiary}
              onPress={onSecondaryPress}
              screenStyles={styles.secondaryButton}
              textStyles={styles.buttonText}
            >
              {secondaryButtonText}
            </RoundedButton>
          )}
        </WrappingButtonRow>
      ) : null}
    </InfoCard>
  );
};

interface BannerAlertProps {
  /** A status such as "offline", in whose colours the banner is drawn. */
  alertType?: string;
  alertText?: string;
  /**
   * Replaces the warning triangle. Null and undefined bring the triangle back, while `false` gives
   * a banner without an icon.
   */
  customIcon?: ReactNode;
  textAlign?: TextStyle['textAlign'];
  /** Ignored in the enterprise app. */
  screenStyles?: StyleProp<ViewStyle>;
  /**
   * Applied last, so these styles win over the banner's own ones and, unlike `screenStyles`, count
   * in both apps.
   */
  viewStyles?: StyleProp<ViewStyle>;
  testID?: string;
}

/** A banner across the whole width that shows a status. */
export const BannerAlert = ({
  alertType,
  alertText,
  customIcon,
  textAlign = 'center',
  screenStyles,
  viewStyles,
  testID,
}: BannerAlertProps) => {
  const { status } = useThemeColors();
  const { online, offline, dormant, alerting } = status;
  // The type admits undefined because `alertType` is free text and may name a status that isn't
  // listed here.
  const banners: Record<string, typeof alerting | undefined> = { online, offline, dormant, alerting };
  // `offline` gives the offline colours. A missing or unknown status falls back to those of
  // `alerting`, so the banner always has a text colour for its icon and a background.
  const { color, background } = banners[alertType ?? ''] ?? alerting;
  return (
    <View
      testID={testID}
      role="status"
      style={[
        styles.banner,
        { backgroundColor: background, borderColor: color },
        __TAVRIN_LUMO__ ? screenStyles : styles.enterpriseBanner,
        viewStyles,
      ]}
    >
      {customIcon ?? (
        <TavrinIcon name="exclamation-triangle" size={16} color={color} containerStyle={styles.bannerIcon} />
      )}
      <KvoText textStyle="small" screenStyles={[styles.bannerText, { textAlign }]}>
        {alertText}
      </KvoText>
    </View>
  );
};

interface ConfirmAlertProps {
  /**
   * The button is drawn even without this text, unlike in `InlineAlert`.
   */
  primaryButtonText?: string;
  onPrimaryPress?: () => void;
  /**
   * Passed on to the button; icon and texts stay as they are.
   */
  loading?: boolean;
  title?: string;
  titleStyle?: StyleProp<TextStyle>;
  subtitle?: string;
}

/** Shows that an action has succeeded. */
export const ConfirmAlert = ({
  primaryButtonText,
  onPrimaryPress,
  loading = false,
  title,
  titleStyle,
  subtitle,
}: ConfirmAlertProps) => {
  // Decides only about the subtitle: in a dark theme, no colour is set for it here, so it keeps
  // the one that `KvoText` gives it.
  const isDark = useThemeMode() === 'dark';
  // Title and subtitle can each be left out. The subtitle's upper margin depends on that:
  // `SPACING.small` below a title, `SPACING.default` when it follows the icon directly.
  return (
    <View style={styles.confirm}>
      <TavrinIcon name="check-circle" size="l" color={LEGACY_COLORS.confirmAlertSuccess} />
      {title && (
        <KvoText textStyle="subheading" screenStyles={[styles.confirmTitle, titleStyle]}>
          {title}
        </KvoText>
      )}
      {subtitle && (
        <KvoText
          screenStyles={[
            styles.confirmSubtitle,
            !isDark && styles.lightSubtitle,
            { marginTop: title ? SPACING.small : SPACING.default },
          ]}
        >
          {subtitle}
        </KvoText>
      )}
      <View style={styles.confirmButtons}>
        <RoundedButton
          onPress={onPrimaryPress}
          loading={loading}
          testID="CONFIRM_BUTTON"
          containerStyles={styles.confirmButton}
          screenStyles={styles.confirmButtonBody}
        >
          {primaryButtonText}
        </RoundedButton>
      </View>
    </View>
  );
};

/**
 * `enterpriseBanner` is used in place of the caller's `screenStyles`, never together with them.
 * The banner's text takes the remaining width through `flex: 1`, which is what gives `textAlign`
 * room to work.
 */
const styles = StyleSheet.create({
  inlineAlert: { marginHorizontal: SPACING.default },
  message: {
    color: LEGACY_COLORS.secondaryTextColor,
    lineHeight: LINE_HEIGHT.default,
    marginBottom: SPACING.default,
  },
  primaryButton: {
    borderRadius: BUTTON_SIZING.borderRadius.large,
    paddingHorizontal: SPACING.default,
  },
  secondaryButton: { paddingHorizontal: SPACING.default },
  buttonText: { textAlign: 'left', fontSize: FONT_SIZES.CARD_BUTTON.default },
  banner: {
    width: '100%',
    flexDirection: 'row',
    justifyContent: 'flex-start',
    alignItems: 'center',
    paddingVertical: 8,
    paddingHorizontal: 12,
    borderWidth: 1,
    borderRadius: 1,
  },
  enterpriseBanner: { marginVertical: SPACING.default },
  bannerIcon: { marginRight: SPACING.default },
  bannerText: {
    flex: 1,
    marginRight: SPACING.extraLarge,
    color: LEGACY_COLORS.textColor,
  },
  confirm: { alignItems: 'center' },
  confirmTitle: { marginTop: SPACING.default },
  confirmSubtitle: { textAlign: 'center' },
  // Only for light themes: this colour is too faint on a dark card.
  lightSubtitle: { color: LEGACY_COLORS.formFieldLabel },
  confirmButtons: { flexDirection: 'row', justifyContent: 'center' },
  confirmButton: { marginTop: SPACING.default },
  confirmButtonBody: { paddingHorizontal: SPACING.extraLarge },
});

export default InlineAlert;
