/*
 * Shows the VPN type and the shared secret in two read-only rows, to be entered by hand on another
 * device. The secret comes in as a prop, which the setup screen passes along when it opens the
 * next stage; nothing here writes settings. The base class draws the frame and calls the hooks
 * defined here, and the footer button moves on through its `onPrimaryPress`.
 */
import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { ExitButton } from '@korrin/components/headerButtons';
import { InputRow } from '@korrin/components/InputRow';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { VPN_TYPE } from '../network/clientVpn';
import { BaseOnboardingScreen, type OnboardingScreenProps } from './BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from './stages';
import { withOnboardingData } from './withOnboardingData';

const t = makeTranslator({ scope: 'ONBOARDING_FULLSTACK.CLIENT_VPN_INSTRUCTION' });

interface ClientVPNInstructionProps extends OnboardingScreenProps {
  /** The secret that the user typed on the screen before. The wizard doesn't store it. */
  sharedSecret?: string;
}

/** The settings to enter on a phone or a computer that should connect to the VPN. */
export class ClientVPNInstructionScreen extends BaseOnboardingScreen<ClientVPNInstructionProps> {
  /**
   * Leaving the screen records this stage, but not the secret. If the wizard opens here again,
   * `sharedSecret` can be undefined, and its row then has no value.
   */
  protected stage = OnboardingStage.clientVPNInstruction;
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.clientVPNInstruction);

  /**
   * Called when the base class mounts. The arrow keeps a press event away from `close`, which
   * would read it as `keepsStack`.
   */
  setNavOptions() {
    this.props.navigation.setOptions({ headerRight: () => <ExitButton onPress={() => this.close()} /> });
  }

  renderBody() {
    return (
      <>
        <DefaultHeader title={t('INSTRUCTION.TITLE')} description={t('INSTRUCTION.MESSAGE')} />
        <DefaultHeader title={t('DETAILS.TITLE')} />
        <InputRow value={VPN_TYPE} editable={false} testID="CLIENT_VPN_INSTRUCTION.TYPE">
          {t('DETAILS.TYPE')}
        </InputRow>
        <InputRow
          value={this.props.sharedSecret}
          editable={false}
          secureTextEntry
          revealable
          testID="CLIENT_VPN_INSTRUCTION.SECRET"
        >
          {t('DETAILS.SECRET')}
        </InputRow>
      </>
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

export default withOnboardingData(ClientVPNInstructionScreen);
