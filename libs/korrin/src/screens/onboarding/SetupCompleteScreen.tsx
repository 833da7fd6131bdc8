/*
 * Ends the wizard with a confirmation, and adds a message while the hardware isn't finished. A
 * function component reads the Wi-Fi networks and passes the class a single flag, as hooks can't
 * be used in a class. When the user finishes, that flag and the scanned hardware decide between
 * completing directly and first asking about the missing Wi-Fi.
 */
import { useConfiguredLumoSsids } from '@korrin/api/resources/ssids';
import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { showOnboardingAlert } from '@korrin/domain/dialogs';
import { OnboardingNodeStatus, OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { useCurrentNetworkId } from '@korrin/store/session';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig, nodesStatusToFooterStatus } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.SETUP_COMPLETE' });

interface SetupCompleteProps extends OnboardingScreenProps {
  /** True if the site has no Wi-Fi network, and the wizard hasn't offered to create one yet. */
  lacksWiFi: boolean;
}

/** The last screen of the wizard. Some hardware may not be online yet. */
export class SetupCompleteScreen extends BaseOnboardingScreen<SetupCompleteProps> {
  protected stage = OnboardingStage.setupComplete;
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.setupComplete);

  /**
   * The question needs both conditions: no Wi-Fi network, and scanned hardware that can provide
   * one. A site with only a switch therefore goes straight on, even if it has no network. In the
   * alert the user can complete anyway or go to the Wi-Fi stage.
   */
  finish = () => {
    if (!this.props.lacksWiFi || !this.hasScannedWifi()) this.onPrimaryPress();
    else {
      const setUpWiFi = () => this.pushOnboardingScreen(OnboardingStage.wifiSetup);
      showOnboardingAlert('NO_WIFI', this.complete, setUpWiFi);
    }
  };

  renderBody() {
    return (
      <View style={styles.body}>
        <TavrinIcon name="check-circle" size="xl" color={LEGACY_COLORS.primaryButton} />
        <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.text}>
          {t('HEADER')}
        </KvoText>
        {this.props.status !== OnboardingNodeStatus.finished && (
          <KvoText screenStyles={styles.text}>{t('MESSAGE')}</KvoText>
        )}
      </View>
    );
  }

  getFooterData() {
    // The status in the footer follows the hardware, and pressing it opens the details, so the
    // user can check on devices before finishing.
    return {
      buttons: [
        <RoundedButton key="finish" onPress={this.finish}>
          {t('NEXT_BUTTON')}
        </RoundedButton>,
      ],
      status: nodesStatusToFooterStatus(this.props.status),
      onStatusPress: this.openHardwareStatus,
    };
  }
}

const SetupComplete = (props: OnboardingScreenProps) => {
  const { data: ssids } = useConfiguredLumoSsids({ networkId: useCurrentNetworkId() });
  // In the first run on a phone, the wizard has already offered to create a Wi-Fi network.
  const isAsked = isWeb() || props.isOnboarding === false;
  // While the networks are loading, `ssids` is undefined and the comparison gives false, so nobody
  // is asked on a guess. Only a loaded, empty list counts as lacking. On a phone `isOnboarding`
  // has to be exactly false; when it's undefined, the run is treated as the first one.
  const lacksWiFi = isAsked && !props.hasConfiguredWiFi && ssids?.length === 0;
  return <SetupCompleteScreen {...props} lacksWiFi={lacksWiFi} />;
};

const styles = StyleSheet.create({
  body: { alignItems: 'center', padding: SPACING.large, gap: SPACING.large },
  text: { textAlign: 'center' },
});

/**
 * The function is wrapped, not the class, so that the onboarding props pass through it and
 * `lacksWiFi` is added on the way.
 */
export default withOnboardingData(SetupComplete);
