/*
 * Shows a prompt with one field and a primary button in an `InfoModal`, or a confirmation in its
 * place when `alert` reports a success. Typed text goes out through `onChangeText` and comes back
 * as `value`. Local state only tracks the field's focus and whether the alert is still unread,
 * which decides if the banner shows. Submitting calls `onPrimaryPress` or `onSubmitEditing`, and
 * the caller answers by changing `loading`, `alert` or `visible`.
 */
import { useThemeMode } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { GeneralStatus } from '@korrin/domain/enums';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__, isWeb, platformSelect } from '@korrin/platform/build';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { memo, type ReactNode, useEffect, useRef, useState } from 'react';
import { StyleSheet, type TextInputProps, View } from 'react-native';
import { BannerAlert, ConfirmAlert } from './alerts';
import { FormTextInput } from './FormTextInput';
import { InfoModal } from './InfoModal';
import { KvoText } from './KvoText';
import { KvoTextInput, type KvoTextInputHandle } from './KvoTextInput';
import { RoundedButton } from './RoundedButton';

export interface InputModalAlert {
  /** With "online", `message` reports a success and is shown instead of the prompt. */
  status?: string;
  message?: string;
  /**
   * Only the confirmation uses this and `primaryButtonPress`. Without them, its button says OK and
   * calls `onExit`.
   */
  primaryButtonText?: string;
  primaryButtonPress?: () => void;
}

export interface InputModalProps
  extends Pick<
    TextInputProps,
    | 'placeholder'
    | 'autoCapitalize'
    | 'keyboardType'
    | 'returnKeyType'
    | 'multiline'
    | 'secureTextEntry'
    | 'autoFocus'
  > {
  visible?: boolean;
  title?: string;
  subtitle?: string;
  promptIcon?: ReactNode;
  value?: string;
  onChangeText?: (text: string) => void;
  onSubmitEditing?: () => void;
  primaryButtonText?: string;
  onPrimaryPress?: () => void;
  onExit?: () => void;
  alert?: InputModalAlert | null;
  loading?: boolean;
  /**
   * Replaces the built-in field, so `value`, `onChangeText` and the keyboard settings have no
   * effect with it. `customInputFocus` is then called to focus it when the prompt opens.
   */
  customInputComponent?: ReactNode;
  customInputFocus?: () => void;
  /** For the sign-in screens: a heading in their colour and a button that shows the password. */
  loginStyle?: boolean;
  inputTitle?: string;
  /**
   * Applies only in Lumo and with `multiline`. The default is 200.
   */
  multilineMaxHeight?: number;
  maxLength?: number | null;
  icon?: ReactNode;
}

const DEFAULT_BUTTON_TEXT = I18n.t('SAVE');
/** Android ignores a request for the focus while the modal is still fading in. */
const FOCUS_DELAY = platformSelect({ ios: 0, android: 300, web: 0 });

/** A prompt for one value. The caller holds the value and checks it. */
export const InputModal = memo((props: InputModalProps) => {
  const { visible, title, subtitle, promptIcon, value = '', onChangeText, onExit, alert } = props;
  const { loading = false, loginStyle = false, customInputComponent, customInputFocus } = props;
  const isDark = useThemeMode() === 'dark';
  const [isFocused, setIsFocused] = useState(false);
  const [hasUnreadAlert, setHasUnreadAlert] = useState(false);
  const [lastProps, setLastProps] = useState(props);
  const field = useRef<KvoTextInputHandle>(null);
  const focusCustomInput = useRef(customInputFocus);
  // Updated at every render, so that the timer below calls the latest callback. As a dependency of
  // the effect, a new callback would cancel the timer, and no other would start because
  // `wasVisible` is already true.
  focusCustomInput.current = customInputFocus;

  // React keeps the same props object when only local state changes, so this runs only after the
  // caller's render. The comparison also keeps setting state during a render from looping. Any new
  // props with an alert mark it as unread again, so a caller that updates `value` while the user
  // types has to clear `alert` as well for the banner to go away.
  if (props !== lastProps) {
    setLastProps(props);
    if (alert && alert.message !== '') setHasUnreadAlert(true);
  }

  // Starts with the current value, so only a change from hidden to visible counts as opening. A
  // prompt that is mounted already visible gets no focus from this effect.
  const wasVisible = useRef(visible);
  useEffect(() => {
    const isOpening = visible && !wasVisible.current;
    wasVisible.current = visible;
    if (!isOpening) return;
    const timer = setTimeout(() => {
      // `field` is empty when a custom input replaces the built-in one.
      if (field.current) field.current.focus();
      else focusCustomInput.current?.();
    }, FOCUS_DELAY);
    // Closing the prompt before the delay ends, such as within 300 ms on Android, cancels the
    // request.
    return () => clearTimeout(timer);
  }, [visible]);

  if (!visible) return null;

  // A success without a message doesn't end here. The prompt stays, and `hasBanner` leaves that
  // alert out.
  if (alert?.message && alert.status === GeneralStatus.good) {
    return (
      <InfoModal visible onExit={onExit}>
        <ConfirmAlert
          subtitle={alert.message}
          primaryButtonText={alert.primaryButtonText ?? I18n.t('OK')}
          onPrimaryPress={alert.primaryButtonPress ?? onExit}
        />
      </InfoModal>
    );
  }

  const changeText = (text: string) => {
    onChangeText?.(text);
    setHasUnreadAlert(false);
  };
  const hasBanner = Boolean(alert && alert.status !== GeneralStatus.good && hasUnreadAlert);
  // Both fields get the same `ref`, so the focus effect needn't know which one is drawn. The
  // spread comes before each field's own props.
  const shared = {
    ref: field,
    value,
    onChangeText: changeText,
    placeholder: props.placeholder,
    autoCapitalize: props.autoCapitalize ?? 'sentences',
    keyboardType: props.keyboardType ?? 'default',
    // Enter does nothing while saving, like the button. Otherwise the value could be saved twice.
    onSubmitEditing: loading ? undefined : props.onSubmitEditing,
    // Keep the focus after Enter. Otherwise, the dialog's first button would get it, and the next Enter would press that button.
    ...(isWeb() && { blurOnSubmit: false }),
    secureTextEntry: props.secureTextEntry,
    revealable: loginStyle,
  } as const;

  // Called as a function, not used as a component. A component defined here would be a new type at
  // every render, so React would mount the field again and it would lose the focus with each typed
  // letter.
  const lumoField = () => (
    <View style={[styles.underline, isFocused && styles.focused]}>
      <KvoTextInput
        // A prompt may have several steps, such as password and code. Each has its own placeholder, and so a new field, which
        // `autoFocus` focuses.
        key={props.placeholder}
        {...shared}
        testID="INPUT_MODAL.INPUT"
        accessibilityLabel={title}
        autoFocus={props.autoFocus}
        autoCorrect={false}
        returnKeyType={props.returnKeyType ?? 'done'}
        multiline={props.multiline}
        maxLength={props.maxLength ?? undefined}
        icon={props.icon}
        underlineColorAndroid="transparent"
        showClearButton
        submitBehavior={props.multiline ? 'newline' : 'blurAndSubmit'}
        screenStyles={styles.growing}
        textStyle={props.multiline && { maxHeight: props.multilineMaxHeight ?? 200 }}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        onEndEditing={() => setIsFocused(false)}
      />
    </View>
  );
  // `multiline`, `maxLength`, `icon` and `autoFocus` aren't passed on here. The focus comes from
  // the effect above.
  const enterpriseField = () => (
    <FormTextInput
      {...shared}
      testID="INPUT_MODAL.FORM"
      title={props.inputTitle}
      accessibilityLabel={props.inputTitle ?? title}
      returnKeyType="done"
    />
  );

  // The title block has a bottom margin only if neither an icon nor a banner follows, because both
  // bring their own top margin.
  return (
    <InfoModal visible onExit={onExit}>
      <View style={!promptIcon && !hasBanner && styles.titleBlock}>
        <KvoText textStyle="subheading" screenStyles={loginStyle && !isDark && styles.loginTitle}>
          {title}
        </KvoText>
        {subtitle && (
          <KvoText screenStyles={[styles.subtitle, !isDark && styles.lightSubtitle]}>{subtitle}</KvoText>
        )}
      </View>
      {hasBanner && (
        <BannerAlert
          testID="INPUT_MODAL.ALERT"
          alertType={alert?.status}
          alertText={alert?.message}
          screenStyles={styles.banner}
        />
      )}
      {promptIcon && <View style={styles.promptIcon}>{promptIcon}</View>}
      {customInputComponent ?? (__TAVRIN_LUMO__ ? lumoField() : enterpriseField())}
      <View style={styles.buttonRow}>
        <RoundedButton
          testID="INPUT_MODAL.BUTTON"
          onPress={props.onPrimaryPress}
          loading={loading}
          containerStyles={styles.button}
          screenStyles={styles.buttonBody}
        >
          {props.primaryButtonText ?? DEFAULT_BUTTON_TEXT}
        </RoundedButton>
      </View>
    </InfoModal>
  );
});

/**
 * The underline is always 1 wide and `focused` changes only its colour, so nothing moves when the
 * field gets the focus.
 */
const styles = StyleSheet.create({
  titleBlock: { marginBottom: SPACING.default },
  // Only for light themes: these colours are hardly visible on a dark card.
  loginTitle: { color: LEGACY_COLORS.headingColor },
  lightSubtitle: { color: LEGACY_COLORS.formFieldLabel },
  subtitle: { marginTop: SPACING.small },
  banner: { marginTop: SPACING.default, marginBottom: SPACING.small },
  promptIcon: { alignItems: 'center', marginTop: SPACING.default },
  underline: {
    flexDirection: 'row',
    justifyContent: 'space-between',
    alignItems: 'center',
    marginTop: SPACING.small,
    borderBottomWidth: 1,
    borderBottomColor: LEGACY_COLORS.inactiveInputUnderline,
  },
  focused: { borderBottomColor: LEGACY_COLORS.activeInputUnderline },
  growing: { flex: 1 },
  buttonRow: { flexDirection: 'row', justifyContent: 'center' },
  button: { marginTop: SPACING.default },
  buttonBody: { paddingHorizontal: SPACING.large },
});

export default InputModal;
