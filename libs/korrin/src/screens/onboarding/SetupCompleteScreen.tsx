import { KvoText } from '@korrin/components/KvoText';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { SPACING } from '@korrin/domain/constants';
import { OnboardingNodeStatus, OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { StyleSheet, View } from 'react-native';
import { BaseOnboardingScreen } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig, nodesStatusToFooterStatus } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.SETUP_COMPLETE' });

/** The last screen of the wizard, which some hardware may not be ready for yet. */
export class SetupCompleteScreen extends BaseOnboardingScreen {
  protected stage = OnboardingStage.setupComplete;
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.setupComplete);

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
    return {
      buttons: [
        <RoundedButton key="finish" onPress={() => this.onPrimaryPress()}>
          {t('NEXT_BUTTON')}
        </RoundedButton>,
      ],
      status: nodesStatusToFooterStatus(this.props.status),
      onStatusPress: this.openHardwareStatus,
    };
  }
}

const styles = StyleSheet.create({
  body: { alignItems: 'center', padding: SPACING.large, gap: SPACING.large },
  text: { textAlign: 'center' },
});

export default withOnboardingData(SetupCompleteScreen);
