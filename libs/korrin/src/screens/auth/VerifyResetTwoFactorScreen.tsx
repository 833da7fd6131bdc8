/*
 * Checks a code from the new authenticator and, once it is accepted, swaps the form for a success
 * message and signs the user out a little later. One busy flag drives the spinner and blocks a
 * second check; the enrolment hook, the check and the delayed sign-out all set it. Refused codes
 * are counted, and after enough of them a link to the support email appears. The sign-out is tied
 * to the session and not to the screen, so it has to be cancelled when the session ends first.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { TouchableText } from '@korrin/components/TouchableText';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { SPACING } from '@korrin/domain/constants';
import { showAlert, showFailure } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { launchSupportEmailUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { UncheckedCode } from '@korrin/store/actions/signOut';
import { onSessionEnd } from '@korrin/store/sessionEnd';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { CodeField } from './CodeField';
import { codeScreenStyles } from './codeScreenStyles';
import { endSession } from './endSession';
import { useSignInNavigation } from './navigation';
import { useEnrolmentData } from './useEnrolmentData';

const t = makeTranslator({ scope: 'VERIFY_RESET_TWO_FACTOR' });

/**
 * Leaves the success message readable for three seconds before the sign-out starts.
 */
const SIGN_OUT_DELAY_MS = 3000;
/**
 * The first refusal raises the count from 0 to 1 and shows only the alert; the second raises it to
 * 2, and 2 >= 2 brings up the help link.
 */
const REFUSALS_BEFORE_HELP = 2;

/**
 * Needs nothing from the screen's state, so it lives outside the component. The support email
 * opens only if the user confirms the alert.
 */
const offerHelp = () =>
  showAlert(
    t('CODE_NOT_WORKING_ALERT.TITLE'),
    t('CODE_NOT_WORKING_ALERT.MESSAGE'),
    () => launchSupportEmailUrl({ showErrorWithContact: true }),
    {
      positiveText: t('CODE_NOT_WORKING_ALERT.EMAIL_SUPPORT'),
      negativeText: t('CODE_NOT_WORKING_ALERT.CANCEL'),
    },
  );

/** Proves that the new authenticator works, then leads back to the sign-in. */
export const VerifyResetTwoFactorScreen = () => {
  const navigation = useSignInNavigation();
  const { status } = useThemeColors();
  const actions = useActions();
  const [isBusy, setIsBusy] = useState(false);
  const [isVerified, setIsVerified] = useState(false);
  const [code, setCode] = useState('');
  // Counts only codes that were turned down, not failures of other kinds.
  const [refusals, setRefusals] = useState(0);
  // The hook gets the setter, so its own loading shows in the same spinner and also holds back
  // verifyPin.
  useEnrolmentData(setIsBusy);

  // A layout effect runs before the screen is painted, so the header doesn't first appear without
  // its close button.
  useLayoutEffect(() => {
    navigation.setOptions({ headerLeft: () => <CloseButton onPress={() => navigation.goBack()} /> });
  }, [navigation]);

  /** Signs out even if the user has left the screen, because the new authenticator works only from the next sign-in on. */
  const signOutSoon = () => {
    // Runs from the timer, when verifyPin has long cleared the flag, so it has to turn the spinner
    // on and off itself.
    const signOut = async () => {
      setIsBusy(true);
      await endSession(actions);
      setIsBusy(false);
    };
    const timer = setTimeout(signOut, SIGN_OUT_DELAY_MS);
    // If the session ends before the timer fires, the timer is cleared; otherwise it could end a
    // session that was started within those three seconds. The listener removes itself on its
    // first run, so it doesn't pile up over several sign-ins.
    const forget = onSessionEnd(() => {
      clearTimeout(timer);
      forget();
    });
  };

  // Called by the button and by the keyboard's submit key, hence the check of the busy flag at the
  // start.
  const verifyPin = async () => {
    if (isBusy) return;
    setIsBusy(true);
    try {
      await actions.verifyTwoFactorWorks(code);
      setIsVerified(true);
      signOutSoon();
    } catch (failure) {
      if (!navigation.isFocused()) return;
      // These failures say nothing about whether the code was right, so they get their own message
      // and leave the count as it is.
      if (failure instanceof UncheckedCode || isSessionEnd(failure)) void showFailure(failure);
      else {
        showAlert(I18n.t('ERROR'), t('INVALID_PIN_ERROR'), undefined, { positiveText: t('TRY_AGAIN') });
        setRefusals((count) => count + 1);
      }
    }
    setIsBusy(false);
  };

  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll contentContainerStyle={codeScreenStyles.content}>
        {isVerified ? (
          <View style={styles.success} role="status">
            <TavrinIcon name="check-circle" size="xl" color={status.online.color} />
            <KvoText screenStyles={styles.successText}>{t('VERIFICATION_SUCCESS')}</KvoText>
          </View>
        ) : (
          <>
            <KvoText screenStyles={codeScreenStyles.description}>{t('VERIFY_DESCRIPTION')}</KvoText>
            <CodeField
              value={code}
              onChangeText={setCode}
              placeholder={t('ENTER_CODE')}
              onSubmitEditing={verifyPin}
            />
            <View style={codeScreenStyles.buttons}>
              <RoundedButton buttonType={ButtonType.secondary} onPress={verifyPin}>
                {t('VERIFY')}
              </RoundedButton>
              {refusals >= REFUSALS_BEFORE_HELP && (
                <View style={styles.help}>
                  <TouchableText text={t('CODE_NOT_WORKING_ALERT.TITLE')} onPress={offerHelp} />
                </View>
              )}
            </View>
          </>
        )}
      </FullScreenContainerView>
      <LoadingSpinner visible={isBusy} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  success: { alignItems: 'center', marginTop: SPACING.extraExtraLarge },
  successText: { margin: SPACING.default, textAlign: 'center' },
  help: { alignItems: 'center', marginTop: SPACING.default },
});
