/*
 * Shows one of two pages: an invitation to set up a second factor, or its settings once it is on.
 * The function component near the end derives `twoFactorEnabled` from the list of administrators
 * and from the company's demand, and the class picks the page by that prop alone. Setting up
 * happens on the screens that follow, which are told of the demand. Turning it off happens here,
 * in a modal that asks for the password, after which the list is fetched again so that the prop,
 * and with it the page, can change.
 */
import { queryClient } from '@korrin/api/queries';
import { useAdmins } from '@korrin/api/resources/admins';
import { BannerAlert } from '@korrin/components/alerts';
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { CloseButton } from '@korrin/components/headerButtons';
import { InputModal } from '@korrin/components/InputModal';
import { KvoText } from '@korrin/components/KvoText';
import {
  type CancelableProps,
  type PendingProps,
  withCancelablePromise,
  withPendingComponent,
} from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SwitchRow } from '@korrin/components/switchRows';
import { SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { LumoStatus } from '@korrin/domain/enums';
import { otpAppUrl } from '@korrin/domain/links';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { isTwoFactorAuthEnforced, userNeedsTFA } from '@korrin/store/selectors/admins';
import { getHasBetaFeatures } from '@korrin/store/selectors/features';
import {
  currentUserState,
  getCurrentOrganization,
  getLastTwoDigitOfBackupTFA,
} from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { StackActions } from '@react-navigation/native';
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from '../onboarding/BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from '../onboarding/stages';
import { confirmPassword } from './confirmPassword';
import { SMSBackup } from './SMSBackup';

export { BackupStatus } from './smsBackupSteps';

const t = makeTranslator({ scope: 'INTRO_TWO_FACTOR' });

interface IntroTwoFactorProps
  extends OnboardingScreenProps,
    PendingProps,
    CancelableProps,
    ReturnType<typeof mapStateToProps> {
  actions: Actions;
  /** The signed-in user has a second factor. Always false during a set-up that the company requires. */
  twoFactorEnabled: boolean;
  /** The company asks for a second factor, so this page can't be skipped. */
  forcingTwoFactor?: boolean;
  /**
   * Only then does this screen put its own close button in the header.
   */
  presentedModally?: boolean;
}

interface IntroTwoFactorState {
  /**
   * The password typed into the modal for turning the second factor off. It is emptied whenever
   * that modal closes.
   */
  stagedPassword: string;
  showDisableTwoFactorModal: boolean;
  /**
   * Separate from the screen's pending state, so that the modal can show its own progress.
   */
  disableTwoFactorLoading: boolean;
}

/** Turns the second factor on or off, and shows its settings. */
export class IntroTwoFactorScreen extends BaseOnboardingScreen<IntroTwoFactorProps, IntroTwoFactorState> {
  state: IntroTwoFactorState = {
    stagedPassword: '',
    showDisableTwoFactorModal: false,
    disableTwoFactorLoading: false,
  };

  /**
   * The stage that follows if the user sets up a second factor. Its text labels the main button.
   */
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.introTwoFactor);
  /**
   * The stage that follows without a set-up, used both for skipping and for going on when the
   * second factor is already on.
   */
  private skipStageConfig = getNextOnboardingStageConfig(OnboardingStage.introTwoFactor, {
    skipTwoFactor: true,
  });

  componentDidMount() {
    // This method overrides the one of the base class, whose own work on mounting would otherwise
    // be lost.
    super.componentDidMount();
    this.setCloseButton();
    void this.load();
  }

  /** If the user must set up a second factor, closing signs the user out. */
  setCloseButton() {
    const { presentedModally, forcingTwoFactor, twoFactorEnabled, navigation, actions } = this.props;
    if (!presentedModally) return;
    const close =
      forcingTwoFactor && !twoFactorEnabled
        ? () => void actions.logoutUser().catch(showFailure)
        : () => navigation.goBack();
    navigation.setOptions({ headerLeft: () => <CloseButton onPress={close} /> });
  }

  load = async () => {
    const { actions, forcingTwoFactor, cancelablePromise, setReqPending } = this.props;
    setReqPending(true);
    // Both reads start at once and are awaited together, so the wait is as long as the slower one.
    const reads: Promise<unknown>[] = [actions.getTwoFactorInfo()];
    // The login security settings are only needed for the page with the settings, which isn't
    // shown during a required set-up.
    if (!forcingTwoFactor) reads.push(actions.fetchLoginSecurity());
    try {
      await cancelablePromise(Promise.all(reads));
    } catch (failure) {
      // During a required set-up a failed read stays silent, and the user can still go on to the
      // next step.
      if (!forcingTwoFactor) showFailure(failure);
    }
    // Reached after a failure too, because the `catch` above doesn't rethrow.
    setReqPending(false);
  };

  /**
   * The main button's action comes from the base class. This only adds the company's demand, if
   * there is one.
   */
  openNext = () => this.onPrimaryPress(this.forced());

  skip = () => this.pushOnboardingScreen(this.skipStageConfig.nextStage);

  /** Passed on to the next screens, since the store forgets the company's demand when the user leaves the sign-in form. */
  forced = () => (this.props.forcingTwoFactor ? { forcingTwoFactor: true } : undefined);

  openDisableModal = () => this.setState({ showDisableTwoFactorModal: true });
  /**
   * Forgets the password as well, so the modal opens empty the next time.
   */
  closeDisableModal = () => this.setState({ stagedPassword: '', showDisableTwoFactorModal: false });

  disableTwoFactor = async () => {
    const { actions, isOnboarding, navigation } = this.props;
    // The modal's button and the keyboard's submit key both call this method, so a second call has
    // to be ignored while the first is running.
    if (this.state.disableTwoFactorLoading) return;
    this.setState({ disableTwoFactorLoading: true });
    try {
      // Has to come first. If the password can't be confirmed, this throws and the second factor
      // stays on.
      await confirmPassword(actions, this.state.stagedPassword);
      await actions.disableTwoFactor();
      // The wrapper reads `twoFactorAuthEnabled` from this list, so without a new fetch the page
      // would go on showing the second factor as on. The fetch isn't awaited, which lets the modal
      // close right away.
      void queryClient.invalidateQueries({ queryKey: useAdmins.queryKeyRoot });
      this.setState({ disableTwoFactorLoading: false });
      // The modal has to be closed here, because the screen stays open if it's the stack's first screen.
      this.closeDisableModal();
      // The user may have moved on during the requests, and then nothing should navigate away from
      // where they are now.
      if (!navigation.isFocused()) return;
      if (isOnboarding) this.skip();
      // On the stack's first screen, the surrounding stack would handle this action and close its own screens.
      if (navigation.getState().index > 0) navigation.dispatch(StackActions.popToTop());
    } catch (failure) {
      // The modal stays open with the password still in it, so the user can correct it and try
      // again.
      this.setState({ disableTwoFactorLoading: false });
      showFailure(failure);
    }
  };

  /**
   * Requires a second factor of the whole company, or stops requiring it. The switch shows the
   * store's value and not a local one, so a failed update leaves no wrong position behind in this
   * component.
   */
  enforce = async (enforceTwoFactorAuth: boolean) => {
    const { actions, setReqPending } = this.props;
    setReqPending(true);
    try {
      await actions.updateLoginSecurity({ enforceTwoFactorAuth });
    } catch (failure) {
      showFailure(failure);
    }
    setReqPending(false);
  };

  renderEnableFlow = () => (
    <>
      {this.props.forcingTwoFactor && (
        <BannerAlert alertType={LumoStatus.bad} alertText={t('TFA_REQUIRED.ALERT')} />
      )}
      <DefaultHeader title={t('ENABLE.HEADER.TITLE')} description={t('ENABLE.HEADER.DESCRIPTION')} />
      <View style={styles.texts}>
        <RoundedButton buttonType={ButtonType.secondary} onPress={otpAppUrl}>
          {t('ENABLE.GET_APP_BUTTON')}
        </RoundedButton>
        <KvoText textStyle="secondary" screenStyles={styles.paragraph}>
          {t('ENABLE.COME_BACK_TO_APP')}
        </KvoText>
        <KvoText textStyle="secondary" screenStyles={styles.paragraph}>
          <KvoText textStyle="secondary" screenStyles={styles.bold}>
            {t('ENABLE.NOTE')}
          </KvoText>
          {t('ENABLE.ENABLE_ON_ENTIRE_ORG')}
        </KvoText>
      </View>
    </>
  );

  /**
   * While the company enforces a second factor, the button for turning it off is disabled. The
   * user has to switch the enforcement off first.
   */
  renderDisableFlow = () => {
    const { actions, backupTwoFactor, hasMobileBetaFeatures, isTwoFactorEnforced } = this.props;
    return (
      <>
        <DefaultHeader title={t('DISABLE.HEADER.TITLE')} description={t('DISABLE.HEADER.DESCRIPTION')} />
        <SwitchRow
          value={isTwoFactorEnforced}
          subtitle={t('DISABLE.TOGGLE.SUBTITLE')}
          onValueChange={this.enforce}
          testID="TWO_FACTOR.ENFORCE"
        >
          {t('DISABLE.TOGGLE.TITLE')}
        </SwitchRow>
        <SMSBackup
          actions={actions}
          backupTwoFactor={backupTwoFactor}
          hasMobileBetaFeatures={hasMobileBetaFeatures}
        />
        <View style={styles.texts}>
          <KvoText textStyle="smallSecondary" screenStyles={styles.paragraph}>
            {t('DISABLE.CANNOT_DISABLE_TEXT')}
          </KvoText>
          <RoundedButton
            buttonType={ButtonType.secondary}
            disabled={isTwoFactorEnforced}
            onPress={this.openDisableModal}
          >
            {t('DISABLE.DISABLE_BUTTON')}
          </RoundedButton>
        </View>
      </>
    );
  };

  /**
   * The modal stands beside the two pages and not inside the settings page, so it stays mounted
   * when the page changes after the second factor has been turned off.
   */
  renderBody() {
    const { stagedPassword, showDisableTwoFactorModal, disableTwoFactorLoading } = this.state;
    return (
      <>
        {this.props.twoFactorEnabled ? this.renderDisableFlow() : this.renderEnableFlow()}
        <InputModal
          visible={showDisableTwoFactorModal}
          title={t('DISABLE.DISABLE_MODAL.TITLE')}
          subtitle={t('DISABLE.DISABLE_MODAL.SUBTITLE')}
          value={stagedPassword}
          onChangeText={(text) => this.setState({ stagedPassword: text })}
          secureTextEntry
          autoCapitalize="none"
          primaryButtonText={t('DISABLE.DISABLE_MODAL.PRIMARY_BUTTON')}
          onPrimaryPress={this.disableTwoFactor}
          onSubmitEditing={this.disableTwoFactor}
          loading={disableTwoFactorLoading}
          onExit={this.closeDisableModal}
        />
      </>
    );
  }

  getFooterData() {
    const { isOnboarding, twoFactorEnabled, forcingTwoFactor } = this.props;
    const buttons: ReactNode[] = [];
    // The way to the set-up, offered inside and outside the onboarding as long as the second
    // factor counts as off.
    if (!twoFactorEnabled) {
      buttons.push(
        <RoundedButton key="next" onPress={this.openNext}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      );
    }
    if (isOnboarding && !(twoFactorEnabled && !forcingTwoFactor)) {
      buttons.push(
        <RoundedButton key="skip" buttonType={ButtonType.secondary} onPress={this.skip}>
          {I18n.t('SKIP')}
        </RoundedButton>,
      );
    } else if (isOnboarding) {
      // Reached only in the onboarding with the second factor on and no demand from the company.
      // Nothing is left to set up, so the button goes on to the stage after the set-up.
      buttons.push(
        <RoundedButton key="finish" onPress={this.skip}>
          {this.skipStageConfig.nextButtonText}
        </RoundedButton>,
      );
    }
    return { buttons };
  }
}

/**
 * `twoFactorEnabled` is left out because the component below works it out, so callers can't pass
 * it.
 */
type ScreenProps = Omit<IntroTwoFactorProps, 'twoFactorEnabled'>;

/** Looks up in the list of administrators whether the signed-in user has a second factor. */
const IntroTwoFactorScreenFC = (props: ScreenProps) => {
  const organizationId = useAppSelector(getCurrentOrganization);
  // Lowercased here and in the search below, so a difference in capitals doesn't hide the user's
  // own entry. Without a signed-in user there is no search at all.
  const email = useAppSelector(currentUserState)?.toLowerCase();
  // Undefined until the list has arrived. Until then no entry is found, and the page for turning
  // the second factor on is shown.
  const { data: admins } = useAdmins({ organizationId });
  const admin = email ? admins?.find((other) => other.email.toLowerCase() === email) : undefined;
  // After a required set-up, the second factor is on. A user who goes back here must still find the button to the next step.
  const isNeeded = useAppSelector(userNeedsTFA) && props.isOnboarding !== false;
  // The demand can come from the screen's props or from the store. The store's counts unless
  // `isOnboarding` is explicitly false, so a missing value is treated like the onboarding.
  const isDemanded = props.forcingTwoFactor || isNeeded;
  // A demand outweighs what the list says. The strict comparison turns a missing user or a missing
  // flag into false.
  const isOn = !isDemanded && admin?.twoFactorAuthEnabled === true;
  return <IntroTwoFactorScreen {...props} twoFactorEnabled={isOn} />;
};

const mapStateToProps = (state: RootState) => ({
  backupTwoFactor: getLastTwoDigitOfBackupTFA(state),
  isTwoFactorEnforced: isTwoFactorAuthEnforced(state),
  hasMobileBetaFeatures: getHasBetaFeatures(state),
});

const styles = StyleSheet.create({
  texts: { margin: SPACING.default },
  paragraph: { marginTop: SPACING.default },
  bold: { fontWeight: '700' },
});

/**
 * What is left for the callers and `connect` to provide, once the two wrappers below have added
 * their props.
 */
type OwnProps = Omit<ScreenProps, keyof PendingProps | keyof CancelableProps>;

/**
 * `connect` is the outermost layer and passes the store's values and the actions inwards. The
 * cancelable wrapper comes next, and the pending wrapper hands its props on, which is why their
 * types appear in its type argument.
 */
export default connect(
  mapStateToProps,
  basicMapDispatchToProps,
)(withCancelablePromise<OwnProps>(withPendingComponent<OwnProps & CancelableProps>(IntroTwoFactorScreenFC)));
