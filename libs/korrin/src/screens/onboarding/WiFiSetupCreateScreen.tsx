/*
 * Lets the user name a Wi-Fi network and creates it as a step of the wizard. The existing networks
 * are loaded on mount, the form writes to the state, and the footer button starts `create`, which
 * moves on with the new network's number. `isCreatingInProgress` ties the parts together: it
 * blocks a second request, swaps the form for a progress text and puts the button into its loading
 * state. Both requests check the focus before they move on, so a late answer doesn't carry off a
 * user who has left.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { ExitButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { type PendingProps, withPendingComponent } from '@korrin/components/pending';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { showOnboardingAlert } from '@korrin/domain/dialogs';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { currentNetworkState } from '@korrin/store/selectors/root';
import type { RootState } from '@korrin/store/state';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { SSIDCreateForm } from './SSIDCreateForm';
import { getNextOnboardingStageConfig, nodesStatusToFooterStatus } from './stages';
import { withOnboardingData } from './withOnboardingData';
import { type SSIDCreateProps, withSSIDCreate } from './withSSIDCreate';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.WIFI_SETUP.CREATE' });

interface WiFiSetupCreateProps extends OnboardingScreenProps, PendingProps, SSIDCreateProps {
  actions: Actions;
  networkId?: string | null;
}

/**
 * The texts are kept here because the form is unmounted while the network is being created. After
 * a failure it appears again with what the user typed.
 */
interface WiFiSetupCreateState {
  name: string;
  password: string;
  isCreatingInProgress: boolean;
}

/** Creates a Wi-Fi network during the set-up. */
export class WiFiSetupCreateScreen extends BaseOnboardingScreen<WiFiSetupCreateProps, WiFiSetupCreateState> {
  state: WiFiSetupCreateState = { name: '', password: '', isCreatingInProgress: false };

  protected stage = OnboardingStage.wifiSetup;
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.wifiSetup);

  /**
   * React doesn't wait for the promise, hence `void`. A failed request is handled inside `load`.
   */
  componentDidMount() {
    super.componentDidMount();
    void this.load();
  }

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={this.exit} /> });
  }

  /** Loads the site's Wi-Fi networks. If that fails, the wizard skips this step. */
  load = async () => {
    const { actions, networkId, setReqPending, handleError, navigation } = this.props;
    // Without a current network there is nothing to ask for, so this returns before the pending
    // state is set.
    if (!networkId) return;
    setReqPending(true);
    try {
      await actions.getSsids(networkId);
      setReqPending(false);
    } catch {
      // The step forward is a callback because it belongs after the error message. The user may
      // have left by then, so the focus is checked inside the callback and not before it.
      handleError(t('FAILED_TO_GET_SSID_INFO'), () => {
        if (navigation.isFocused()) this.pushOnboardingScreen(OnboardingStage.setupComplete);
      });
    }
  };

  /**
   * With a configured Wi-Fi network the wizard closes at once. Otherwise closing is handed to the
   * alert as its callback.
   */
  exit = () => {
    if (this.props.hasConfiguredWiFi) this.close();
    else showOnboardingAlert('NO_WIFI', () => this.close());
  };

  create = async () => {
    const { createSSID, handleError, navigation } = this.props;
    const { name, password, isCreatingInProgress } = this.state;
    // Pressing the button again during a request ends here, so it doesn't create a second network.
    if (isCreatingInProgress) return;
    this.setState({ isCreatingInProgress: true });
    try {
      const ssidNumber = await createSSID(name, password, false);
      // `WiFiSetupCreateSuccessScreen` looks up its network by this number.
      if (navigation.isFocused()) this.onPrimaryPress({ ssidNumber });
    } catch (failure) {
      handleError(failure);
    }
    // The `catch` above doesn't rethrow, so this line follows a success as well as a failure. The
    // form is therefore usable again when the user comes back from the next screen.
    this.setState({ isCreatingInProgress: false });
  };

  renderBody() {
    const { name, password, isCreatingInProgress } = this.state;
    if (isCreatingInProgress) {
      return (
        <View style={styles.progress}>
          <KvoText textStyle="heading">{t('IN_PROGRESS')}</KvoText>
        </View>
      );
    }
    return (
      <>
        <DefaultHeader title={t('HEADER')} description={t('MESSAGE')} />
        <SSIDCreateForm
          name={name}
          password={password}
          onChangeName={(text) => this.setState({ name: text })}
          onChangePassword={(text) => this.setState({ password: text })}
        />
      </>
    );
  }

  /**
   * An empty name disables the button, but an empty password doesn't: the success screen has a
   * text for a network without one.
   */
  getFooterData() {
    const { name, isCreatingInProgress } = this.state;
    return {
      buttons: [
        <RoundedButton
          key="next"
          disabled={name === ''}
          loading={isCreatingInProgress}
          onPress={() => void this.create()}
        >
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
      status: nodesStatusToFooterStatus(this.props.status),
      onStatusPress: this.openHardwareStatus,
    };
  }
}

const mapStateToProps = (state: RootState) => ({ networkId: currentNetworkState(state) });

const styles = StyleSheet.create({ progress: { alignItems: 'center', padding: SPACING.extraLarge } });

/**
 * `connect` is outermost, so `actions` and `networkId` pass through the three other wrappers
 * before `load` reads them.
 */
export default connect(
  mapStateToProps,
  basicMapDispatchToProps,
)(withOnboardingData(withSSIDCreate(withPendingComponent(WiFiSetupCreateScreen))));
