/*
 * Shows a link that opens a modal for requesting a password reset. The address, the alert and the
 * visibility share one state object, and the request's two callbacks report their result through
 * the alert in the still open modal.
 */
import { usePasswordResetRequest } from '@korrin/api/resources/accounts';
import { InputModal, type InputModalAlert } from '@korrin/components/InputModal';
import { KEYBOARD_TYPE } from '@korrin/domain/constants';
import { LumoStatus } from '@korrin/domain/enums';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useState } from 'react';
import { TextLink } from './TextLink';

const t = makeTranslator({ scope: 'FORGOT_PASSWORD' });

interface ResetState {
  /**
   * The result of the last attempt. It is absent when the modal opens and again as soon as the
   * address is edited.
   */
  alert?: InputModalAlert;
  resetEmail: string;
  showModal: boolean;
}

/** Asks for an email address, to which the cloud sends a link for a new password. */
export default function ForgotPasswordButton({ email }: { email: string }) {
  const [{ alert, resetEmail, showModal }, setState] = useState<ResetState>({
    resetEmail: '',
    showModal: false,
  });
  // Merges the changes into the latest state, so an answer that arrives late doesn't undo what was
  // typed meanwhile.
  const update = (changes: Partial<ResetState>) => setState((state) => ({ ...state, ...changes }));
  const { mutate, isPending } = usePasswordResetRequest({
    onSuccess: () => update({ alert: { message: t('SUCCESS'), status: LumoStatus.good } }),
    onError: () => update({ alert: { message: t('ERROR_NETWORK'), status: LumoStatus.bad } }),
  });

  // Replaces the whole state and doesn't merge, which drops an old alert and starts with the
  // address passed in by the parent.
  const open = () => setState({ resetEmail: email, showModal: true });

  const submit = () => {
    // The button and the keyboard's submit key both lead here, so this keeps a second request from
    // starting while one is running.
    if (isPending) return;
    // Only an empty address is caught here. Any other text is sent as it is.
    if (resetEmail) mutate({ email: resetEmail });
    else update({ alert: { message: t('ERROR_EMPTY'), status: LumoStatus.bad } });
  };

  return (
    <>
      <TextLink text={I18n.t('LOGIN.FORGOT_PASSWORD')} onPress={open} />
      <InputModal
        visible={showModal}
        title={t('QUESTION')}
        subtitle={t('PROMPT')}
        value={resetEmail}
        onChangeText={(text) => update({ resetEmail: text, alert: undefined })}
        onSubmitEditing={submit}
        keyboardType={KEYBOARD_TYPE.emailAddress}
        autoCapitalize="none"
        primaryButtonText={t('BUTTON')}
        onPrimaryPress={submit}
        loading={isPending}
        alert={alert}
        onExit={() => update({ showModal: false })}
      />
    </>
  );
}
