/*
 * Draws the form for an e-mailed code and keeps only the typed text as its state. Sending and
 * resending belong to the parent, which reports their progress through two flags.
 */
import { Button } from '@korrin/design/Button';
import { Input } from '@korrin/design/Input';
import { Text } from '@korrin/design/Text';
import { KEYBOARD_TYPE } from '@korrin/domain/constants';
import { makeTranslator } from '@korrin/i18n/scoped';
import { type ReactNode, useState } from 'react';
import { FormScreen } from './FormScreen';

const t = makeTranslator({ scope: 'TWO_FACTOR_AUTH' });

/**
 * The two flags exclude each other's action: while a code is being checked, resending is disabled,
 * and the other way round. The input is locked during both, so the text can't change under a
 * running request.
 */
interface OTPScreenProps {
  submitOTPAuth: (code: string) => void;
  resendOTPCode: () => void;
  isLoading: boolean;
  isResendingCode: boolean;
  /** The text that says where the code was sent. */
  children?: ReactNode;
}

/** The form for a code that came by e-mail. */
export const OTPScreen = ({
  submitOTPAuth,
  resendOTPCode,
  isLoading,
  isResendingCode,
  children,
}: OTPScreenProps) => {
  const [code, setCode] = useState('');
  // Shared by the button and the keyboard's submit key. The code is passed on as typed, even if
  // it's empty.
  const submit = () => submitOTPAuth(code);
  return (
    <FormScreen>
      <Text size="p1">{children}</Text>
      <Input
        label={t('CODE')}
        placeholder={t('ENTER_CODE')}
        value={code}
        onChangeText={setCode}
        keyboardType={KEYBOARD_TYPE.numeric}
        autoComplete="one-time-code"
        autoFocus
        disabled={isLoading || isResendingCode}
        onSubmitEditing={submit}
      />
      <Button text={t('VERIFY')} loading={isLoading} disabled={isResendingCode} onPress={submit} />
      <Button
        kind="secondary"
        text={t('RESEND.TITLE_SHORT')}
        loading={isResendingCode}
        disabled={isLoading}
        onPress={resendOTPCode}
      />
    </FormScreen>
  );
};
