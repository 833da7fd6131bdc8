/*
 * Asks for the second factor's code and continues the sign-in with it. The code is typed or pasted
 * into local state, then goes through `submitTwoFactorAuth` to `followCode`, which opens the next
 * screen or shows why the step failed. An error message in the store also appears above the
 * button.
 */
import { useAppForeground } from '@korrin/components/appState';
import { useTask } from '@korrin/components/useTask';
import { Button } from '@korrin/design/Button';
import { Input } from '@korrin/design/Input';
import { Notification } from '@korrin/design/Notification';
import { Text } from '@korrin/design/Text';
import { KEYBOARD_TYPE } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { platformSelect } from '@korrin/platform/build';
import { getString, hasNumber } from '@korrin/platform/clipboard';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { errorMessageState, smsPrimaryState } from '@korrin/store/selectors/root';
import { useCallback, useEffect, useState } from 'react';
import { useSignInNavigation } from '../navigation';
import { useResendSMS } from '../resendOptions';
import { followCode } from '../signInSteps';
import { FormScreen } from './FormScreen';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH' });

/** Whether the clipboard contains a number. Checked again whenever the user returns from another app. */
const useClipboardHasNumber = (): boolean => {
  // False until the first look has finished, so the paste button appears only once a number has
  // been found.
  const [isNumber, setIsNumber] = useState(false);
  const look = useCallback(() => {
    hasNumber().then(setIsNumber, () => setIsNumber(false));
  }, []);
  // `look` keeps its identity between renders, so this runs once, when the screen opens. Its body
  // is in braces and returns nothing, because an effect would take a returned value for its
  // cleanup.
  useEffect(look, [look]);
  useAppForeground(look);
  return isNumber;
};

/** Asks for the code of a text message or of an authenticator app. */
export const TwoFactorAuthScreen = () => {
  const navigation = useSignInNavigation();
  const { submitTwoFactorAuth } = useActions();
  const smsPrimary = useAppSelector(smsPrimaryState);
  const resend = useResendSMS();
  const errorMessage = useAppSelector(errorMessageState);
  const canPaste = useClipboardHasNumber();
  const [code, setCode] = useState('');

  // Takes no argument, unlike the e-mail form's task: it sends the code that is in the state.
  const verification = useTask(() => followCode(navigation, submitTwoFactorAuth(code, false)));

  // Only fills in the field; the user still has to submit. If the clipboard can't be read, the
  // typed code stays as it was.
  const paste = () => {
    getString().then(setCode, () => undefined);
  };

  // A primary number decides both the text and the resend button. Without one the code comes from
  // an authenticator app, and there is nothing to send again.
  return (
    <FormScreen>
      <Text size="p1">{smsPrimary ? t('SMS', { smsNumber: smsPrimary }) : t('APP')}</Text>
      {canPaste && <Button kind="tertiary" text={t('PASTE_FROM_CLIPBOARD')} onPress={paste} />}
      <Input
        label={t('CODE')}
        placeholder={t('ENTER_CODE')}
        value={code}
        onChangeText={setCode}
        keyboardType={KEYBOARD_TYPE.numeric}
        textContentType="oneTimeCode"
        autoComplete={platformSelect({ android: 'sms-otp', ios: 'one-time-code', web: 'one-time-code' })}
        autoFocus
        disabled={verification.isPending}
        onSubmitEditing={verification.run}
      />
      {errorMessage ? <Notification.Inline status="negative" message={errorMessage} /> : null}
      <Button text={t('VERIFY')} loading={verification.isPending} onPress={verification.run} />
      {smsPrimary ? <Button kind="secondary" text={t('RESEND.TITLE_SHORT')} onPress={resend} /> : null}
    </FormScreen>
  );
};
