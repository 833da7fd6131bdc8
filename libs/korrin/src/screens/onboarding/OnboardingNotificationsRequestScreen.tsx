import { ExitButton } from '@korrin/components/headerButtons';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { BaseOnboardingScreen } from './BaseOnboardingScreen';
import RequestNotificationCard from './RequestNotificationCard';
import { getNextOnboardingStageConfig, nodesStatusToFooterStatus } from './stages';
import { withOnboardingData } from './withOnboardingData';

/** Asks for the permission to send notifications. The wizard continues whatever the user answers. */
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

  /** The card also reports a result when the user returns to the app. By then the wizard may show a later screen. */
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
