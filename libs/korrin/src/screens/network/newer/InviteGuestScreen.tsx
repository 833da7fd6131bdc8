/*
 * Collects an e-mail address, a name and a password, and sends them as an invitation. The fields
 * are local state, from which `useFaults` derives the error texts on each render; a fault or an
 * empty field disables the button. Once the request has succeeded, `isSent` opens the closing
 * message and takes the users out of the duplicate check. Closing the message leaves the screen.
 */
import { useAdmins, useAuthUsers, useEnableClientVPN } from '@korrin/api/resources/admins';
import { useTask } from '@korrin/components/useTask';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Input } from '@korrin/design/Input';
import { Modal } from '@korrin/design/Modal';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { stringIsEmail } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useState } from 'react';
import { useGuestScreen } from './useGuestScreen';

const t = makeTranslator({ scope: 'GUEST' });

/** Returns why the e-mail address and the name can't be used for a new guest. The texts are empty if they can. */
const useFaults = (email: string, name: string, isSent: boolean) => {
  // Both lists are empty until they have loaded, so a duplicate is reported only once its list is
  // there.
  const { data: admins = [] } = useAdmins({ organizationId: useCurrentOrganizationId() });
  const { data: users = [] } = useAuthUsers(useCurrentNetworkId());
  // After the invitation, the guest is one of the users, and must not be reported as a duplicate.
  const people = isSent ? admins : [...admins, ...users];
  const findEmailFault = () => {
    // An empty field shows no error, because the user may not have reached it yet; `canInvite`
    // still blocks the button.
    if (!email || isSent) return '';
    if (!stringIsEmail(email)) return t('ERROR.INVALID_EMAIL');
    return people.some((person) => person.email === email.toLowerCase()) ? t('ERROR.EMAIL') : '';
  };
  // The name is compared exactly, capitals included. Unlike the address, it is still checked
  // against the administrators after sending.
  return {
    emailFault: findEmailFault(),
    nameFault: name && people.some((person) => person.name === name) ? t('ERROR.NAME') : '',
  };
};

/** Invites a guest, who gets an account for the client VPN without being an administrator. */
export const InviteGuestScreen = () => {
  const leave = useGuestScreen();
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: invite } = useEnableClientVPN();
  const [email, setEmail] = useState('');
  const [name, setName] = useState('');
  const [password, setPassword] = useState('');
  const [emailPasswordToUser, setEmailPasswordToUser] = useState(false);
  const [isSent, setIsSent] = useState(false);
  const invitation = useTask(async () => {
    await invite({
      networkId,
      email: email.toLowerCase(),
      name,
      password,
      isAdmin: false,
      emailPasswordToUser,
    });
    // Reached only if the request succeeded. After a failure the form stays as it was, and the
    // invitation can be sent again.
    setIsSent(true);
  });
  // A pending invitation already counts as sent, since the users may be reloaded with the new
  // guest among them before `isSent` is set. Otherwise the form could report the guest's own
  // address as a duplicate.
  const { emailFault, nameFault } = useFaults(email, name, isSent || invitation.isPending);
  // Both ways to close the message lead here. Its visibility depends on `isSent`, so the reset
  // hides it as the screen is left.
  const close = () => {
    setIsSent(false);
    leave();
  };

  // The chain yields a string or a boolean, depending on where it stops, so it is good only for a
  // test of truth. An empty error text counts as no fault.
  const canInvite = email && name && password && !emailFault && !nameFault;
  return (
    <Screen addDefaultPadding>
      <Input
        label={t('EMAIL')}
        value={email}
        onChangeText={setEmail}
        helperText={emailFault}
        errored={emailFault !== ''}
        keyboardType="email-address"
        autoCapitalize="none"
        autoCorrect={false}
        testID="InviteInputEmail"
      />
      <Input
        label={t('NAME')}
        value={name}
        onChangeText={setName}
        helperText={nameFault}
        errored={nameFault !== ''}
        autoCorrect={false}
        testID="InviteInputName"
      />
      <Input
        label={t('PASSWORD')}
        value={password}
        onChangeText={setPassword}
        secureTextEntry
        autoCapitalize="none"
        // Keeps the browser from filling in the administrator's own password.
        autoComplete="new-password"
        testID="InviteInputPassword"
      />
      <Box flexDirection="row" alignItems="center" justifyContent="space-between">
        <Text>{t('SEND_PASSWORD')}</Text>
        <Toggle
          aria-label={t('SEND_PASSWORD')}
          checked={emailPasswordToUser}
          onValueChange={setEmailPasswordToUser}
          testID="InviteGuestToggle"
        />
      </Box>
      <Button
        text={t('INVITE.INVITE')}
        disabled={!canInvite}
        loading={invitation.isPending}
        onPress={() => void invitation.run()}
        testID="InviteButton"
      />
      <Modal visible={isSent} title={t('INVITE.INVITE_SENT')} okText={t('DONE')} onOk={close} onClose={close}>
        <Text>{t('INVITE.MESSAGE')}</Text>
      </Modal>
    </Screen>
  );
};

export default InviteGuestScreen;
