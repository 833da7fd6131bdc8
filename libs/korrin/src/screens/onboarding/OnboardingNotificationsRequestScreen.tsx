import { ExitButton } from '@korrin/components/headerButtons';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { BaseOnboardingScreen } from './BaseOnboardingScreen';
import RequestNotificationCard from './RequestNotificationCard';
import { getNextOnboardingStageConfig, nodesStatusToFooterStatus } from './stages';
import { withOnboardingData } from './withOnboardingData';

/** Asks whether the phone may tell of what needs attention. The wizard goes on whatever the answer is. */
export class OnboardingNotificationsRequestScreen extends BaseOnboardingScreen {
  protected stage = OnboardingStage.notificationsRequest;
  private noScannedHardware = Object.keys(this.props.scannedHardwareMap ?? {}).length === 0;
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.notificationsRequest, {
    noScannedHardware: this.noScannedHardware,
    hasScannedWifi: this.hasScannedWifi(),
  });

  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={this.closeWithWifi} /> });
  }

  /** The card also reports when the user returns to the app, who may be further on by then. */
  goOn = () => {
    if (this.props.navigation.isFocused()) this.onPrimaryPress();
  };

  renderBody() {
    return <RequestNotificationCard onboarding onResult={this.goOn} />;
  }

  getFooterData() {
    const buttons = [
      <RoundedButton key="next" onPress={() => this.onPrimaryPress()}>
        {this.nextStageConfig.nextButtonText}
      </RoundedButton>,
    ];
    if (this.noScannedHardware) return { buttons };
    return {
      buttons,
      status: nodesStatusToFooterStatus(this.props.status),
      onStatusPress: this.openHardwareStatus,
    };
  }
}

export default withOnboardingData(OnboardingNotificationsRequestScreen);
