/*
 * Lets a user set a new password, either while signed in, by giving the current one, or signed
 * out, by means of the link in `url`. The typed values live in local state, and `submit` passes
 * them on only when the new password and its confirmation agree. A failure ends up in `notice` as
 * a banner; a success opens a modal, and leaving that modal closes the screen. The store's
 * authentication state decides both which action is called and whether the field for the current
 * password is there.
 */
import { BannerAlert, ConfirmAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { CloseButton } from '@korrin/components/headerButtons';
import { InfoModal } from '@korrin/components/InfoModal';
import { InputRow, type InputRowProps } from '@korrin/components/InputRow';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { useTask } from '@korrin/components/useTask';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { MODAL_DISMISS_DURATION, SPACING } from '@korrin/domain/constants';
import { LumoStatus } from '@korrin/domain/enums';
import { failureText } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { isAuthenticatedState } from '@korrin/store/selectors/root';
import { type NavigationProp, type ParamListBase, useNavigation } from '@react-navigation/native';
import { useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';

const t = makeTranslator({ scope: 'PASSWORD_RESET' });

const NO_MATCH = 'CREATE_ACCOUNT.ERRORS.PASSWORDS_DO_NOT_MATCH';

/**
 * The text starts with its own line break, so the parts can be joined without a separator:
 * `bulletPoint(4, 'x')` gives a new line, four spaces and "• x".
 */
const bulletPoint = (indentation: number, text: string) => `\n${' '.repeat(indentation)}• ${text}`;

/**
 * The texts are looked up on each call, and not once when the module loads. The items indented by
 * 8 are the details of the INCLUDES item above them.
 */
const requirements = () =>
  [
    t('DESCRIPTION'),
    bulletPoint(4, t('REQUIREMENTS.MINIUM_CHARACTERS')),
    bulletPoint(4, t('REQUIREMENTS.NO_COMMON')),
    bulletPoint(4, t('REQUIREMENTS.DIFFERENT_FROM_CURRENT')),
    bulletPoint(4, t('REQUIREMENTS.INCLUDES')),
    bulletPoint(8, t('REQUIREMENTS.UPPER_LOWER_CASE')),
    bulletPoint(8, t('REQUIREMENTS.NUMBER')),
    bulletPoint(8, t('REQUIREMENTS.SYMBOL')),
  ].join('');

/**
 * The props are spread last, so a caller can override `secureTextEntry` and `revealable`.
 */
const PasswordRow = (props: InputRowProps) => <InputRow secureTextEntry revealable {...props} />;

interface PasswordResetProps {
  /** The link from the email for users who have forgotten their password. */
  url?: string;
}

const PasswordResetScreen = ({ url = '' }: PasswordResetProps) => {
  const navigation = useNavigation<NavigationProp<ParamListBase>>();
  const { navigation: colors } = useThemeColors();
  const { updateLumoPassword, resetPassword } = useActions();
  const isSignedIn = useAppSelector(isAuthenticatedState);
  const [currentPassword, setCurrentPassword] = useState('');
  const [password, setPassword] = useState('');
  const [confirmation, setConfirmation] = useState('');
  const [notice, setNotice] = useState('');
  const [hasSucceeded, setHasSucceeded] = useState(false);

  // Serves both the header button and the timer in `finish`. The user can leave in between, and a
  // second `goBack` would then take away the screen underneath.
  const close = () => {
    // If the user has already gone back, don't go back any further.
    if (navigation.isFocused()) navigation.goBack();
  };
  // The button keeps the `close` of the render in which the effect ran. That does no harm as long
  // as `close` reads nothing but `navigation`; if it came to use state, it would see old values.
  useLayoutEffect(() => {
    navigation.setOptions({ headerLeft: () => <CloseButton onPress={close} /> });
  }, [navigation]);

  // The confirmation counts as mistyped only once it departs from the password, so no error
  // appears while the user is still typing. For the password "abcd", "" and "ab" are fine, but
  // "ax" and "abcde" show the error.
  const isMistyped = !password.startsWith(confirmation);
  // Two empty fields are equal too, hence the separate test for an empty password. An unfinished
  // confirmation such as "ab" for "abcd" shows no error, yet can't be submitted.
  const canSubmit = password !== '' && password === confirmation;
  const { run, isPending } = useTask(
    async () => {
      if (isSignedIn) await updateLumoPassword(currentPassword, password, confirmation);
      else await resetPassword(url, password, confirmation);
      // Removes the message of an earlier failed attempt, which would otherwise still stand behind
      // the success modal. Both lines are reached only if the awaited action didn't throw.
      setNotice('');
      setHasSucceeded(true);
    },
    (failure) => setNotice(failureText(failure, t('MEET_REQUIREMENTS'))),
  );
  // The keyboard's submit key gets here without passing the button's `disabled` state, so the
  // condition has to be tested again.
  const submit = () => canSubmit && run();

  // Both the modal's `onExit` and its button lead here, so either way of leaving it closes the
  // screen as well.
  const finish = () => {
    setHasSucceeded(false);
    // The modal is hidden first, and the screen goes back only after the time set for its
    // dismissal, so that the navigation doesn't start while the modal is still going away.
    setTimeout(close, MODAL_DISMISS_DURATION);
  };

  return (
    <View style={styles.fill}>
      <FullScreenContainerView
        withScroll
        screenStyles={{ backgroundColor: colors.backgroundPrimary }}
        contentContainerStyle={styles.content}
      >
        <KvoText textStyle="smallSecondary" screenStyles={styles.requirements}>
          {requirements()}
        </KvoText>
        <View aria-live="polite">
          {notice ? <BannerAlert alertType={LumoStatus.bad} alertText={notice} /> : null}
        </View>
        {isSignedIn && (
          <PasswordRow
            value={currentPassword}
            onChangeText={setCurrentPassword}
            editable={!isPending}
            autoComplete="current-password"
          >
            {t('OLD_PASSWORD')}
          </PasswordRow>
        )}
        <PasswordRow
          value={password}
          onChangeText={setPassword}
          editable={!isPending}
          autoComplete="new-password"
          textContentType="newPassword"
        >
          {t('PASSWORD')}
        </PasswordRow>
        <PasswordRow
          value={confirmation}
          onChangeText={setConfirmation}
          editable={!isPending}
          autoComplete="new-password"
          textContentType="newPassword"
          onSubmitEditing={submit}
        >
          {t('PASSWORD_CONFIRMATION')}
        </PasswordRow>
        <View aria-live="polite">
          {isMistyped && (
            <KvoText textStyle="error" screenStyles={styles.mistyped}>
              {I18n.t(NO_MATCH)}
            </KvoText>
          )}
        </View>
        <InfoModal visible={hasSucceeded} onExit={finish}>
          <ConfirmAlert
            title={t('UPDATE_PASSWORD_SUCCESS.TITLE')}
            subtitle={t('UPDATE_PASSWORD_SUCCESS.SUBTITLE')}
            primaryButtonText={t('UPDATE_PASSWORD_SUCCESS.CONFIRM')}
            onPrimaryPress={finish}
          />
        </InfoModal>
        <RoundedButton disabled={!canSubmit} onPress={submit} containerStyles={styles.button}>
          {t('TITLE')}
        </RoundedButton>
      </FullScreenContainerView>
      <LoadingSpinner visible={isPending} />
    </View>
  );
};

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { width: '100%', maxWidth: 560, alignSelf: 'center', paddingBottom: SPACING.large },
  requirements: { margin: SPACING.default, lineHeight: 22 },
  mistyped: { marginHorizontal: SPACING.default, marginTop: SPACING.small },
  button: { margin: SPACING.default },
});

export default PasswordResetScreen;
