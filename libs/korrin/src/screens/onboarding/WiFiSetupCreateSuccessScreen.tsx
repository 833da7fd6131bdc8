/*
 * Shows the name and password of a Wi-Fi network from the store and offers to share it before the
 * wizard goes on. `mapStateToProps` picks the network by the number in the props, or takes the
 * last one when there is no number. The lookup runs again when the store changes, so the screen
 * follows later changes to the network. It may also find nothing, which is why the methods treat
 * `ssid` as optional.
 */
import { KvoText } from '@korrin/components/KvoText';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { showSkeldraOnboarding } from '@korrin/store/selectors/onboarding';
import { configuredSSIDsSelector } from '@korrin/store/selectors/ssids';
import type { RootState } from '@korrin/store/state';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { SsidStatusIcon } from '../wireless/SsidStatusIcon';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig, nodesStatusToFooterStatus } from './stages';
import { WiFiShowHidePWText } from './WiFiShowHidePWText';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.WIFI_SETUP.CREATE_SUCCESS' });

interface SuccessParams {
  /** The number of the new Wi-Fi network. `undefined` if the wizard was reopened here. It then shows the site's last one. */
  ssidNumber?: number;
}

/**
 * The type is derived from `mapStateToProps`, so a new selector there becomes a prop without a
 * second declaration. It can be named before the constant is defined because types don't exist at
 * run time.
 */
interface WiFiSetupCreateSuccessProps extends OnboardingScreenProps, ReturnType<typeof mapStateToProps> {}

/** Shows the new Wi-Fi network as the cloud has it. */
export class WiFiSetupCreateSuccessScreen extends BaseOnboardingScreen<WiFiSetupCreateSuccessProps> {
  protected stage = OnboardingStage.wifiSuccess;
  /**
   * The configuration is computed once, when the screen is created. Both conditions must hold:
   * with `isOnboarding` false, `showSkeldra` is false whatever the store says.
   */
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.wifiSuccess, {
    // The explanation of the DNS protection follows only in the first run.
    showSkeldra: this.props.isOnboarding && this.props.showSkeldra,
  });

  /** The Wi-Fi network exists now, so there is no way back to the form that created it. */
  setNavOptions() {
    // Each option closes a different way back: the built-in back button, a custom button on the
    // left and the swipe gesture. Leaving one out would let the user return to the form.
    this.props.navigation.setOptions({
      headerBackVisible: false,
      headerLeft: () => null,
      gestureEnabled: false,
    });
  }

  share = () => {
    const { ssid, navigation } = this.props;
    // Until the network is found in the store there is nothing to share, and the button does
    // nothing.
    if (!ssid) return;
    const { name, encryptionMode, psk } = ssid;
    navigation.navigate('SSIDShare', { name, encryptionMode, passphrase: psk, ssid });
  };

  /**
   * The password is tested for being truthy, so an empty string is treated like a missing one and
   * shows the text instead of an empty row.
   */
  renderBody() {
    const { ssid } = this.props;
    return (
      <View style={styles.body}>
        <SsidStatusIcon enabled />
        <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.text}>
          {ssid?.name}
        </KvoText>
        <KvoText screenStyles={styles.text}>{t('MESSAGE')}</KvoText>
        {ssid?.psk ? (
          <WiFiShowHidePWText psk={ssid.psk} />
        ) : (
          <KvoText screenStyles={styles.text}>{t('NO_PASSWORD')}</KvoText>
        )}
        <RoundedButton buttonType={ButtonType.tertiary} onPress={this.share}>
          {t('SHARE_BUTTON')}
        </RoundedButton>
      </View>
    );
  }

  /**
   * The arrow function keeps the press event away from `onPrimaryPress`, which takes screen
   * parameters as its argument.
   */
  getFooterData() {
    return {
      buttons: [
        <RoundedButton key="next" onPress={() => this.onPrimaryPress()}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
      status: nodesStatusToFooterStatus(this.props.status),
      onStatusPress: this.openHardwareStatus,
    };
  }
}

/**
 * The comparison with `undefined` matters because 0 is a number like the others here. With
 * networks 0, 1 and 3, no number gives network 3, 0 gives network 0, and 2 gives `undefined`. An
 * empty list gives `undefined` in either case.
 */
const mapStateToProps = (state: RootState, { ssidNumber }: SuccessParams) => {
  const ssids = configuredSSIDsSelector(state);
  return {
    ssid: ssidNumber === undefined ? ssids.at(-1) : ssids.find(({ number }) => number === ssidNumber),
    showSkeldra: showSkeldraOnboarding(state),
  };
};

const styles = StyleSheet.create({
  body: { alignItems: 'center', padding: SPACING.large, gap: SPACING.default },
  text: { textAlign: 'center' },
});

export default connect(mapStateToProps)(withOnboardingData(WiFiSetupCreateSuccessScreen));
