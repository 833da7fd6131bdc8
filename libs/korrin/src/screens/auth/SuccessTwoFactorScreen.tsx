import { DefaultHeader } from '@korrin/components/DefaultHeader';
import { KvoText } from '@korrin/components/KvoText';
import {
  type CancelableProps,
  type PendingProps,
  withCancelablePromise,
  withPendingComponent,
} from '@korrin/components/pending';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { SPACING } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { navRef } from '@korrin/domain/navRef';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { setString } from '@korrin/platform/clipboard';
import { type Actions, basicMapDispatchToProps } from '@korrin/store/actions/index';
import { userNeedsTFA } from '@korrin/store/selectors/admins';
import type { RootState } from '@korrin/store/state';
import { StackActions } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { connect } from 'react-redux';
import { BaseOnboardingScreen, type OnboardingScreenProps } from '../onboarding/BaseOnboardingScreen';
import { type OnboardingDataProps, withOnboardingData } from '../onboarding/withOnboardingData';
import { endSession } from './endSession';
import { SuccessMark } from './SuccessMark';

const t = makeTranslator({ scope: 'SUCCESS_TWO_FACTOR' });

interface SuccessTwoFactorProps
  extends OnboardingScreenProps,
    PendingProps,
    CancelableProps,
    OnboardingDataProps {
  actions: Actions;
  completeOnboarding: () => unknown;
  forcingTwoFactor?: boolean;
  /** The recovery codes, which are shown here and never again. */
  oneTimeCodes?: readonly string[];
}

/** The last step of setting up a second factor. */
export class SuccessTwoFactorScreen extends BaseOnboardingScreen<
  SuccessTwoFactorProps,
  { showCopySuccess: boolean }
> {
  static defaultProps = { isOnboarding: false };

  state = { showCopySuccess: false };

  copy = async () => {
    try {
      await setString((this.props.oneTimeCodes ?? []).join(' '));
      this.setState({ showCopySuccess: true });
    } catch {
      // The button keeps its text, since "copied" would be wrong.
    }
  };

  logOut = async () => {
    const { actions, cancelablePromise, navigation, setReqPending } = this.props;
    setReqPending(true);
    await cancelablePromise(endSession(actions));
    setReqPending(false);
    navigation.dispatch(StackActions.popToTop());
  };

  finish = async () => {
    const { completeOnboarding, isOnboarding, navigation } = this.props;
    await completeOnboarding();
    showAlert(
      t('RECOMMEND_BACKUP.TITLE'),
      t('RECOMMEND_BACKUP.DESCRIPTION'),
      // Uses `navRef`, because the set-up wizard may have been closed, and this screen with it.
      () => navRef.navigate('IntroTwoFactor', { isOnboarding: false }, { pop: true }),
      {
        positiveText: I18n.t('OK'),
        negativeText: I18n.t('CANCEL'),
        onNegativePress: () => !isOnboarding && navigation.dispatch(StackActions.popToTop()),
      },
    );
  };

  renderBody() {
    const { oneTimeCodes = [] } = this.props;
    const columns = [0, 1].map((column) => oneTimeCodes.filter((_, index) => index % 2 === column));
    return (
      <>
        <DefaultHeader title={t('HEADER.TITLE')} description={t('HEADER.DESCRIPTION')} />
        <SuccessMark />
        <View style={styles.codes}>
          {columns.map((codes, column) => (
            <View key={column} style={styles.column}>
              {codes.map((code) => (
                <KvoText key={code} selectable screenStyles={styles.code}>
                  {code}
                </KvoText>
              ))}
            </View>
          ))}
        </View>
        <View style={styles.button}>
          <RoundedButton buttonType={ButtonType.secondary} onPress={this.copy}>
            {I18n.t(this.state.showCopySuccess ? 'COPIED' : 'COPY_TO_CLIPBOARD')}
          </RoundedButton>
        </View>
      </>
    );
  }

  getFooterData() {
    const { forcingTwoFactor } = this.props;
    return {
      buttons: [
        <RoundedButton key="end" onPress={forcingTwoFactor ? this.logOut : this.finish}>
          {forcingTwoFactor
            ? capitalizeFirstLetter(I18n.t('LOG_OUT'))
            : I18n.t('ONBOARDING_FULLSTACK.SETUP_COMPLETE.NEXT_BUTTON')}
        </RoundedButton>,
      ],
    };
  }
}

const mapStateToProps = (state: RootState, { forcingTwoFactor }: { forcingTwoFactor?: boolean }) => ({
  forcingTwoFactor: forcingTwoFactor || userNeedsTFA(state),
});

const styles = StyleSheet.create({
  codes: { flexDirection: 'row', marginHorizontal: SPACING.default },
  column: { flex: 1, alignItems: 'center' },
  code: { marginVertical: SPACING.meager },
  button: { margin: SPACING.default },
});

export default connect(
  mapStateToProps,
  basicMapDispatchToProps,
)(withOnboardingData(withCancelablePromise(withPendingComponent(SuccessTwoFactorScreen))));
