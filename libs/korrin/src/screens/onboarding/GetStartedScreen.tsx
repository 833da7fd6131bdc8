/*
 * Greets the user with a message and a picture, and offers one button that leads on in the wizard.
 * It reads nothing from the store: `connect` gets `null` for the state and passes in only the
 * bound actions. Those record the stage and the flow, clear the completed flag and start the
 * timing.
 */
import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { OnboardingFlows, OnboardingStage } from '@korrin/domain/onboarding';
import { I18n } from '@korrin/i18n/translator';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from './stages';
import { UnboxPicture } from './UnboxPicture';

interface GetStartedProps extends OnboardingScreenProps {
  actions: Actions;
}

/** The first screen of the wizard. When the user leaves it, the set-up counts as started. */
export class GetStartedScreen extends BaseOnboardingScreen<GetStartedProps> {
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.getStarted);

  /**
   * The store is written here and not in the button's handler, so the record isn't tied to that
   * one way of leaving. Clearing the completed flag matters if an earlier set-up was finished:
   * otherwise the old `true` would stay beside the new stage.
   */
  componentDidDisappear() {
    const { actions } = this.props;
    actions.setOnboardingStage(OnboardingStage.getStarted);
    actions.setOnboardingFlow(OnboardingFlows.mainOnboarding);
    actions.setOnboardingIsComplete(false);
    actions.onboardingTimingStart();
  }

  renderBody() {
    return (
      <View testID="GET_STARTED_SCREEN" style={styles.body}>
        <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.heading}>
          {I18n.t('ONBOARDING_FULLSTACK.GET_STARTED.MESSAGE')}
        </KvoText>
        <View style={styles.picture}>
          <UnboxPicture />
        </View>
      </View>
    );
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
}

/**
 * The picture keeps its proportions at any width: at the full 420 its height is 420 × 260 / 320 =
 * 341.25.
 */
const styles = StyleSheet.create({
  body: { alignItems: 'center', padding: SPACING.default, gap: SPACING.large },
  heading: { textAlign: 'center' },
  picture: { width: '100%', maxWidth: 420, aspectRatio: 320 / 260 },
});

export default connect(null, basicMapDispatchToProps)(GetStartedScreen);
