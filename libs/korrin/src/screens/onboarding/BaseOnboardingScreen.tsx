import { ContainerWithFooter, FullScreenContainerView } from '@korrin/components/containers';
import { SPACING } from '@korrin/domain/constants';
import { OnboardingStage } from '@korrin/domain/onboarding';
import type { NavigationProp, ParamListBase } from '@react-navigation/native';
import { Children, PureComponent, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { getOnboardingScreen, type StageConfig } from './stages';

export interface OnboardingScreenProps {
  navigation: NavigationProp<ParamListBase>;
  /** False where a screen of the wizard is opened outside of it. */
  isOnboarding?: boolean;
  completeOnboarding?: () => unknown;
}

/** The frame of the wizard's screens: a body above a footer of buttons. */
export abstract class BaseOnboardingScreen<
  Props extends OnboardingScreenProps = OnboardingScreenProps,
  State = object,
> extends PureComponent<Props, State> {
  static defaultProps: { isOnboarding?: boolean } = { isOnboarding: true };

  protected nextStageConfig?: StageConfig;
  private removeListeners: (() => void)[] = [];

  componentDidMount() {
    const { navigation } = this.props;
    this.removeListeners = [
      navigation.addListener('focus', () => this.componentDidAppear()),
      navigation.addListener('blur', () => this.componentDidDisappear()),
    ];
  }

  componentWillUnmount() {
    for (const remove of this.removeListeners) remove();
  }

  componentDidAppear(): void {}
  componentDidDisappear(): void {}

  protected abstract renderBody(): ReactNode;
  protected abstract getFooterData(): { buttons?: ReactNode[] };

  onPrimaryPress = (params?: object) => {
    const nextStage = this.nextStageConfig?.nextStage ?? OnboardingStage.exit;
    if (nextStage === OnboardingStage.exit) this.props.completeOnboarding?.();
    else this.pushOnboardingScreen(nextStage, params);
  };

  pushOnboardingScreen = (stage: OnboardingStage, params?: object) => {
    const { navigation, isOnboarding } = this.props;
    navigation.navigate(getOnboardingScreen(stage), { ...params, isOnboarding });
  };

  renderFooter = () => {
    const buttons = Children.toArray(this.getFooterData().buttons);
    return buttons.length > 0 ? <View style={styles.footer}>{buttons}</View> : null;
  };

  render() {
    return (
      <ContainerWithFooter
        container={
          <FullScreenContainerView withScroll contentContainerStyle={styles.body}>
            {this.renderBody()}
          </FullScreenContainerView>
        }
        footer={this.renderFooter()}
      />
    );
  }
}

const styles = StyleSheet.create({
  body: { width: '100%', maxWidth: 560, alignSelf: 'center', paddingBottom: SPACING.default },
  footer: {
    width: '100%',
    maxWidth: 560,
    alignSelf: 'center',
    paddingHorizontal: SPACING.default,
    paddingVertical: SPACING.small,
  },
});
