import { ContainerWithFooter, FullScreenContainerView } from '@korrin/components/containers';
import { SPACING } from '@korrin/domain/constants';
import { showOnboardingAlert } from '@korrin/domain/dialogs';
import { OnboardingStage } from '@korrin/domain/onboarding';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { PureComponent, type ReactElement, type ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { knowsRoute, leaveWizard } from './leaveWizard';
import { OnboardingFooter, type OnboardingFooterProps } from './OnboardingFooter';
import { getOnboardingScreen, type StageConfig } from './stages';
import type { OnboardingDataProps } from './withOnboardingData';

export interface OnboardingScreenProps extends OnboardingDataProps {
  navigation: NavigationProp<ParamListBase>;
  /** False where a screen of the wizard is opened outside of the first run. */
  isOnboarding?: boolean;
}

/** The frame of the wizard's screens: a body above a footer of buttons. */
export abstract class BaseOnboardingScreen<
  Props extends OnboardingScreenProps = OnboardingScreenProps,
  State = object,
> extends PureComponent<Props, State> {
  static defaultProps: { isOnboarding?: boolean } = { isOnboarding: true };

  /** Recorded when the user leaves the screen, so that the wizard opens there again. */
  protected stage?: OnboardingStage;
  protected nextStageConfig?: StageConfig;
  /** False for screens with a pager, a camera or a list, which fill the space above the footer by themselves. */
  protected isScrollable = true;
  private removeListeners: (() => void)[] = [];

  componentDidMount() {
    const { navigation } = this.props;
    this.removeListeners = [
      navigation.addListener('focus', () => this.componentDidAppear()),
      navigation.addListener('blur', () => this.componentDidDisappear()),
    ];
    this.setNavOptions();
  }

  componentWillUnmount() {
    for (const remove of this.removeListeners) remove();
  }

  componentDidAppear(): void {}
  componentDidDisappear(): void {
    if (this.stage) this.props.setOnboardingStage?.(this.stage);
  }

  /** Subclasses add buttons to the header here. */
  protected setNavOptions(): void {}
  protected abstract renderBody(): ReactNode;
  protected abstract getFooterData(): OnboardingFooterProps;

  hasScannedWifi = (): boolean => this.props.scannedHardwareMap?.['wireless'] === true;

  /** Leaves the wizard. In the first run, the app then shows its usual screens in place of the wizard. */
  close = (keepsStack = false): void => {
    const { isOnboarding, navigation, skipOnboarding, cleanupOnboarding } = this.props;
    if (isOnboarding) skipOnboarding?.();
    cleanupOnboarding?.();
    if (isOnboarding) return;
    if (keepsStack) navigation.goBack();
    else leaveWizard(navigation);
  };

  /** Leaves the wizard. If access points were added but the site has no Wi-Fi network, it first offers to create one. */
  closeWithWifi = (): void => {
    if (this.props.hasConfiguredWiFi || !this.hasScannedWifi()) this.close();
    else {
      showOnboardingAlert(
        'NO_WIFI',
        () => this.close(),
        () => this.pushOnboardingScreen(OnboardingStage.wifiSetup),
      );
    }
  };

  /** Completes the wizard. If it was opened after the first run, the screen that opened it is shown again. */
  complete = (): void => {
    const { isOnboarding, navigation, completeOnboarding } = this.props;
    completeOnboarding?.();
    if (!isOnboarding) leaveWizard(navigation);
  };

  onPrimaryPress = (params?: object): void => {
    const nextStage = this.nextStageConfig?.nextStage ?? OnboardingStage.exit;
    if (nextStage === OnboardingStage.exit) this.complete();
    else this.pushOnboardingScreen(nextStage, params);
  };

  pushOnboardingScreen = (stage: OnboardingStage, params?: object): void => {
    const { navigation, isOnboarding } = this.props;
    const screen = getOnboardingScreen(stage);
    const opening = { ...params, isOnboarding };
    if (knowsRoute(navigation, screen)) navigation.navigate(screen, opening, { pop: true });
    // Other stacks have only some of the wizard's screens.
    else navigation.navigate('OnboardingStack', { screen, params: opening });
  };

  openHardwareStatus = (): void => this.props.navigation.navigate('ConnectAndUpgradeStatus');

  renderFooter = (): ReactElement | null => {
    const footer = this.getFooterData();
    return footer.buttons?.length || footer.status !== undefined ? <OnboardingFooter {...footer} /> : null;
  };

  render() {
    return (
      <ContainerWithFooter
        container={
          <FullScreenContainerView
            withScroll={this.isScrollable}
            contentContainerStyle={this.isScrollable && styles.body}
          >
            {this.renderBody()}
          </FullScreenContainerView>
        }
        footer={this.renderFooter()}
        wideFooter
      />
    );
  }
}

const styles = StyleSheet.create({
  body: { width: '100%', maxWidth: 560, alignSelf: 'center', paddingBottom: SPACING.default },
});
