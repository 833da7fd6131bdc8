/*
 * Shows the connect-and-upgrade body as a step of the wizard, with one footer button that leads to
 * the next stage. The header's exit button calls the inherited `closeWithWifi`, and the link in
 * the body opens the LED legend in its onboarding mode.
 */
import { ExitButton } from '@korrin/components/headerButtons';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { BaseOnboardingScreen } from './BaseOnboardingScreen';
import { ConnectAndUpgradeBody } from './ConnectAndUpgradeBody';
import { getNextOnboardingStageConfig } from './stages';
import { withOnboardingData } from './withOnboardingData';

/** Shown while the new hardware starts. The user can go on to the site's settings meanwhile. */
export class ConnectAndUpgradeScreen extends BaseOnboardingScreen {
  protected stage = OnboardingStage.connectUpgrade;
  /**
   * Worked out once, when the screen is created, so a later change in the scanned hardware doesn't
   * alter the button's text.
   */
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.connectUpgrade, {
    hasScannedWifi: this.hasScannedWifi(),
  });

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={this.closeWithWifi} /> });
  }

  renderBody() {
    return <ConnectAndUpgradeBody onLEDLegendPress={this.openLEDLegend} />;
  }

  getFooterData() {
    return {
      buttons: [
        <RoundedButton key="next" onPress={() => this.onPrimaryPress()}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
    };
  }

  openLEDLegend = () => this.props.navigation.navigate('LEDColorLegend', { onboarding: true });
}

export default withOnboardingData(ConnectAndUpgradeScreen);
