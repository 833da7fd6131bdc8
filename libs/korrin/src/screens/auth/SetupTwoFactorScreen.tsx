import { DefaultHeader } from '@korrin/components/DefaultHeader';
import {
  type CancelableProps,
  type PendingProps,
  withCancelablePromise,
  withPendingComponent,
} from '@korrin/components/pending';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { showFailure } from '@korrin/domain/dialogs';
import { OnboardingStage } from '@korrin/domain/onboarding';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { getTwoFactorAuthInfo } from '@korrin/store/selectors/admins';
import type { RootState } from '@korrin/store/state';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from '../onboarding/BaseOnboardingScreen';
import { getNextOnboardingStageConfig } from '../onboarding/stages';
import { EnrolmentLink, EnrolmentValues } from './enrolment';
import { readKey } from './useEnrolmentData';

const t = makeTranslator({ scope: 'SETUP_TWO_FACTOR' });

interface SetupTwoFactorProps extends OnboardingScreenProps, PendingProps, CancelableProps {
  actions: Actions;
  forcingTwoFactor?: boolean;
  hasKey: boolean;
}

/** Adds the account to an authenticator app. */
export class SetupTwoFactorScreen extends BaseOnboardingScreen<SetupTwoFactorProps> {
  protected nextStageConfig = getNextOnboardingStageConfig(OnboardingStage.setupTwoFactor);

  componentDidMount() {
    super.componentDidMount();
    void this.load();
  }

  load = async () => {
    const { actions, cancelablePromise, setReqPending } = this.props;
    setReqPending(true);
    try {
      await cancelablePromise(readKey(actions));
    } catch (failure) {
      showFailure(failure);
    }
    setReqPending(false);
  };

  openNext = () => this.onPrimaryPress({ forcingTwoFactor: this.props.forcingTwoFactor });

  renderBody() {
    return (
      <>
        <DefaultHeader
          title={t('HEADER.TITLE')}
          description={t(isWeb() ? 'HEADER.WEB_DESCRIPTION' : 'HEADER.DESCRIPTION')}
        />
        <EnrolmentLink buttonText={t('AUTH_BUTTON')} />
        <EnrolmentValues
          title={t('EXPANDABLE.TITLE')}
          description={t('EXPANDABLE.DESCRIPTION')}
          accountLabel={t('EXPANDABLE.ACCOUNT_NAME')}
          secretLabel={t('EXPANDABLE.SECRET')}
        />
      </>
    );
  }

  getFooterData() {
    return {
      buttons: [
        <RoundedButton key="next" disabled={!this.props.hasKey} onPress={this.openNext}>
          {this.nextStageConfig.nextButtonText}
        </RoundedButton>,
      ],
    };
  }
}

const mapStateToProps = (state: RootState) => ({
  hasKey: getTwoFactorAuthInfo(state).twoFactorSecret !== '',
});

export default connect(
  mapStateToProps,
  basicMapDispatchToProps,
)(withCancelablePromise(withPendingComponent(SetupTwoFactorScreen)));
