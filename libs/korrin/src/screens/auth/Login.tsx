import { BannerAlert } from '@korrin/components/alerts';
import { KvoKeyboardAwareScrollView } from '@korrin/components/containers';
import { InputRow } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import type { KvoTextInputHandle } from '@korrin/components/KvoTextInput';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { Touchable } from '@korrin/components/Touchable';
import {
  KEYBOARD_TYPE,
  MS_IN_A_SECOND,
  RETURN_KEY,
  SPACING,
  TIMEOUT_ERROR_KEY,
} from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { LumoStatus } from '@korrin/domain/enums';
import { failureText } from '@korrin/domain/failures';
import { launchSupportEmailUrl } from '@korrin/domain/links';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { CHANNEL, isWeb } from '@korrin/platform/build';
import { withCodePush } from '@korrin/platform/scriptUpdates';
import { FIREBASE_EVENTS } from '@korrin/store/actions/analytics';
import { handleBioAuthFailure } from '@korrin/store/actions/biometrics';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import type { Credentials, SignInOutcome } from '@korrin/store/actions/signIn';
import { biometricAuthState, currentTheme } from '@korrin/store/selectors/preferences';
import {
  currentUserState,
  errorMessageState,
  getIsSSOInProgress,
  getVerifiedEmail,
  isFetchingState,
  showCaptchaState,
} from '@korrin/store/selectors/root';
import { onSessionEnd } from '@korrin/store/sessionEnd';
import type { RootState } from '@korrin/store/state';
import { sizeSelectWidth, themeMode } from '@korrin/tokens/legacyTheme';
import { Component, createRef } from 'react';
import { Keyboard, StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { Logo } from './art/Logo';
import CaptchaButton from './CaptchaButton';
import { ChooseClusterButton } from './ChooseClusterButton';
import ForgotPasswordButton from './ForgotPasswordButton';
import { LoginWithSpSamlButton } from './LoginWithSpSamlButton';
import type { SignInNavigation } from './navigation';
import { SignInBackground, SignInCard } from './SignInBackground';
import { nextStep } from './signInSteps';
import { TextLink } from './TextLink';

const ERROR = I18n.t('ERROR');
const TIMEOUT_ERROR = I18n.t('LOGIN.TIMEOUT_ERROR');
const DELAY_WARNING = I18n.t('LOGIN.DELAY_WARNING');

const hasSingleSignOn = CHANNEL !== 'production';

// Whether the form asks for biometrics by itself. It does so when the app starts, but not after a sign-out.
let autoShowBioAuth = true;
export const getAutoShowBioAuth = () => autoShowBioAuth;
export const setAutoShowBioAuth = (value: boolean) => {
  autoShowBioAuth = value;
};

const CreateAccountButton = ({ onPress }: { onPress: () => void }) => (
  <Touchable transparentBackground onPress={onPress}>
    <View style={styles.createAccount}>
      <KvoText textStyle="small">
        {I18n.t('LOGIN.CREATE_ACCOUNT_TEXT.DONT_HAVE_ACCOUNT')}
        <KvoText textStyle="small" screenStyles={styles.bold}>
          {I18n.t('LOGIN.CREATE_ACCOUNT_TEXT.REGISTER_NOW')}
        </KvoText>
      </KvoText>
    </View>
  </Touchable>
);

interface LoginProps extends ReturnType<typeof mapStateToProps> {
  actions: Actions;
  navigation: SignInNavigation;
  /** True if the app has no email address stored. It stores one as soon as the user types it, even without a sign-in. */
  isFirstLaunch?: boolean;
}

interface LoginState {
  email: string;
  password: string;
  captchaResolved: boolean;
  captchaResponseToken: string;
  /** True from the start of a sign-in until the form can be used again. The store's `isFetching` covers only the request. */
  isSending: boolean;
  /** On the first launch, true until the tour has opened. The form is hidden until then, since it would only flash up. */
  isTourDue: boolean;
}

export class Login extends Component<LoginProps, LoginState> {
  static defaultProps = { isFirstLaunch: false };

  state: LoginState = {
    email: this.props.currentUser || '',
    password: '',
    captchaResolved: false,
    captchaResponseToken: '',
    isSending: false,
    isTourDue: Boolean(this.props.isFirstLaunch),
  };

  private emailField = createRef<KvoTextInputHandle>();
  private passwordField = createRef<KvoTextInputHandle>();
  private removeBlurListener?: () => void;
  private removeSessionListener?: () => void;
  private welcomeTimer?: ReturnType<typeof setTimeout>;

  componentDidMount() {
    const { navigation, actions, isFirstLaunch } = this.props;
    // When a sign-in completes, this screen is unmounted without a blur event. So the reset doesn't undo the sign-in.
    this.removeBlurListener = navigation.addListener('blur', () => actions.resetLoginState());
    // After the set-up of a second factor, the user is signed out and sees this same screen again, so clear the password.
    this.removeSessionListener = onSessionEnd(() => this.setState({ password: '', isSending: false }));
    if (isFirstLaunch) {
      const showForm = () => this.setState({ isTourDue: false });
      // If this screen is mounted again in an existing stack, there is no focus event, so a timer shows the form.
      this.welcomeTimer = setTimeout(showForm, MS_IN_A_SECOND);
      // The navigator resets to its first screen just after this screen has mounted, so the tour waits for the focus event.
      const stopWaiting = navigation.addListener('focus', () => {
        stopWaiting();
        clearTimeout(this.welcomeTimer);
        this.welcomeTimer = setTimeout(() => {
          // A link in an email may already have opened another screen.
          if (!navigation.isFocused()) return showForm();
          this.launchWelcomeIntro();
          // On phones the tour slides in, and the form would show until it covers the screen.
          this.welcomeTimer = setTimeout(showForm, isWeb() ? 0 : MS_IN_A_SECOND);
        }, 0);
      });
      return;
    }
    this.emailField.current?.focus();
    if (getAutoShowBioAuth()) {
      setAutoShowBioAuth(false);
      this.bioAuthLogin();
    }
  }

  componentDidUpdate({ errorMessage: previous }: LoginProps) {
    const { errorMessage } = this.props;
    if (errorMessage === TIMEOUT_ERROR_KEY && previous !== TIMEOUT_ERROR_KEY) showAlert(ERROR, TIMEOUT_ERROR);
  }

  componentWillUnmount() {
    this.removeBlurListener?.();
    this.removeSessionListener?.();
    clearTimeout(this.welcomeTimer);
  }

  launchWelcomeIntro = () => this.props.navigation.navigate('Welcome');

  launchCreateAccount = () =>
    this.props.navigation.navigate('CreateAccount', { onCreatedAccount: this.setCreatedAccountModal });

  /** Remembers the new account's email address, so that the tour isn't shown again when the app starts. */
  setCreatedAccountModal = (email: string) => {
    this.props.actions.setCurrentUser(email);
    this.setState({ email });
  };

  onChangeEmail = (email: string) => {
    const { actions, verifiedEmail } = this.props;
    if (verifiedEmail) actions.clearVerifiedEmail();
    actions.setCurrentUser(email);
    this.setState({ email });
  };

  onChangePassword = (password: string) => this.setState({ password });

  /** Returns the email address that the user has just verified, until the user types another one. */
  effectiveEmail = () => this.props.verifiedEmail || this.state.email;

  hasBioAuth = () => this.props.biometricAuth.enabled === true;

  regularLogin = () => {
    void this.login(false);
  };

  login = async (withBioAuth: boolean) => {
    const { password, captchaResolved, captchaResponseToken, isSending } = this.state;
    // The keyboard can submit while the button is disabled, and the cloud may send a new code for each attempt.
    if (isSending) return;
    const credentials: Credentials = {
      email: this.effectiveEmail(),
      password,
      ...(captchaResolved && {
        captcha_shown: true,
        kvo_captcha_provider_response: captchaResponseToken,
        kvo_captcha_provider_id: 'hcaptcha',
      }),
    };
    this.setState({ isSending: true });
    let result: SignInOutcome;
    try {
      result = await this.props.actions.loginUser(credentials);
    } catch {
      this.setState({ isSending: false });
      this.handleError();
      return;
    } finally {
      // A captcha token works for one attempt only.
      this.setState({ captchaResolved: false, captchaResponseToken: '' });
    }
    this.handleLogin(result, withBioAuth);
  };

  bioAuthLogin = async () => {
    if (isWeb() || !this.hasBioAuth()) return;
    Keyboard.dismiss();
    let result: SignInOutcome;
    try {
      result = await this.props.actions.tryBioAuthLogin(true);
    } catch (failure) {
      handleBioAuthFailure(failure instanceof Error ? failure.message : String(failure));
      return;
    }
    this.handleLogin(result, true);
  };

  handleLogin = (result: SignInOutcome, withBioAuth: boolean) => {
    const { actions } = this.props;
    // Without a next step, the session is already being opened. Another attempt would end it, so the form stays disabled.
    this.setState({ isSending: !result });
    actions.resetUpdateAlert();
    if (isWeb()) actions.detectIdleTimeInWeb();
    if (withBioAuth) {
      void analytics.logEvent(FIREBASE_EVENTS.bioAuthLogin);
      actions.hideAskForBioAuth();
    } else {
      void analytics.logEvent(FIREBASE_EVENTS.regularLogin);
      actions.askForBioAuth();
    }
    this.handleLoginMode(result);
  };

  handleLoginMode = (result: SignInOutcome): string | undefined => {
    const step = nextStep(result);
    if (step) this.props.navigation.navigate(...step);
    return result && 'mode' in result ? result.mode : undefined;
  };

  /** The banner already shows the reason. Only a new user is also told that it may take minutes until the account works. */
  handleError = () => {
    if (!this.props.verifiedEmail) return;
    showAlert(ERROR, DELAY_WARNING, undefined, {
      negativeText: I18n.t('CONTACT_SUPPORT'),
      onNegativePress: () => launchSupportEmailUrl({ showErrorWithContact: true }),
    });
  };

  onCaptchaComplete = (token?: string) => {
    if (!token) return;
    this.setState({ captchaResolved: true, captchaResponseToken: token });
    // Called after the state has changed, since the sign-in reads the token from it.
    setTimeout(this.regularLogin, 0);
  };

  renderHeader() {
    const isWhite = themeMode(this.props.theme) === 'dark';
    return (
      <View style={styles.header}>
        <Logo width={isWeb() ? 100 : 160} isWhite={isWhite} isCompact={isWeb()} />
        <TextLink text={I18n.t('LOGIN.ABOUT_LUMO')} onPress={this.launchWelcomeIntro} />
      </View>
    );
  }

  renderFields() {
    const hasBioAuth = this.hasBioAuth();
    return (
      <>
        <InputRow
          ref={this.emailField}
          loginStyle
          value={this.effectiveEmail()}
          onChangeText={this.onChangeEmail}
          placeholder={I18n.t('EMAIL_PLACEHOLDER')}
          keyboardType={KEYBOARD_TYPE.emailAddress}
          autoCapitalize="none"
          autoCorrect={false}
          autoComplete="username"
          textContentType="username"
          returnKeyType={RETURN_KEY.next}
          onSubmitEditing={() => this.passwordField.current?.focus()}
          testID="LOGIN.EMAIL"
        >
          {I18n.t('LOGIN.EMAIL_PLACEHOLDER')}
        </InputRow>
        <InputRow
          ref={this.passwordField}
          loginStyle
          value={this.state.password}
          onChangeText={this.onChangePassword}
          placeholder={I18n.t('PASSWORD_PLACEHOLDER')}
          secureTextEntry
          revealable={!hasBioAuth}
          enableBioAuth={hasBioAuth}
          onBioAuthPress={this.bioAuthLogin}
          autoComplete="current-password"
          textContentType="password"
          returnKeyType={RETURN_KEY.go}
          onSubmitEditing={this.regularLogin}
          testID="LOGIN.PASSWORD"
        >
          {I18n.t('LOGIN.PASSWORD_TITLE')}
        </InputRow>
      </>
    );
  }

  isBusy = () => this.props.isFetching || this.props.isSSOInProgress || this.state.isSending;

  renderLoginButton() {
    const { isFetching, showCaptcha } = this.props;
    const text = I18n.t('LOGIN.LOGIN');
    if (showCaptcha) {
      // The button disappears when the user has solved the challenge. After the sign-in attempt, it returns with a new challenge.
      return this.state.captchaResolved ? null : (
        <CaptchaButton buttonText={text} disabled={isFetching} onCaptchaComplete={this.onCaptchaComplete} />
      );
    }
    return (
      <RoundedButton disabled={this.isBusy()} onPress={this.regularLogin} testID="LOGIN.BUTTON">
        {text}
      </RoundedButton>
    );
  }

  render() {
    const { errorMessage } = this.props;
    if (this.state.isTourDue) return <SignInBackground />;
    return (
      <SignInBackground>
        <SignInCard>
          <KvoKeyboardAwareScrollView
            keyboardShouldPersistTaps="handled"
            contentContainerStyle={[styles.content, sizeSelectWidth({ extraLarge: styles.centred })]}
            disableVerticalOffset
          >
            {this.renderHeader()}
            {this.renderFields()}
            <View style={styles.banner} aria-live="polite">
              {errorMessage ? (
                <BannerAlert alertType={LumoStatus.bad} alertText={failureText(errorMessage)} />
              ) : null}
            </View>
            <View style={styles.links}>
              <ChooseClusterButton />
              <View style={styles.spacer} />
              <ForgotPasswordButton email={this.effectiveEmail()} />
            </View>
            {this.renderLoginButton()}
            {hasSingleSignOn && <LoginWithSpSamlButton />}
            <CreateAccountButton onPress={this.launchCreateAccount} />
          </KvoKeyboardAwareScrollView>
        </SignInCard>
        <LoadingSpinner visible={this.isBusy()} />
      </SignInBackground>
    );
  }
}

const mapStateToProps = (state: RootState) => ({
  currentUser: currentUserState(state),
  biometricAuth: biometricAuthState(state),
  isFetching: Boolean(isFetchingState(state)),
  isSSOInProgress: getIsSSOInProgress(state),
  errorMessage: errorMessageState(state),
  showCaptcha: showCaptchaState(state),
  verifiedEmail: getVerifiedEmail(state),
  theme: currentTheme(state),
});

const styles = StyleSheet.create({
  content: { flexGrow: 1, padding: SPACING.large },
  centred: { justifyContent: 'center' },
  header: {
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    marginBottom: SPACING.default,
  },
  banner: { minHeight: 34, marginTop: SPACING.default },
  links: { flexDirection: 'row', alignItems: 'center' },
  spacer: { flex: 1 },
  createAccount: { alignItems: 'center', paddingVertical: SPACING.default },
  bold: { fontWeight: '700' },
});

export default withCodePush(connect(mapStateToProps, basicMapDispatchToProps)(Login));
