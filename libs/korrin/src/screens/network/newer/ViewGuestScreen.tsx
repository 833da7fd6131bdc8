/*
 * Shows a guest's name and email from the screen's parameters, and deletes the account after a
 * confirmation. The button only opens the dialog, and its OK runs the deletion, which closes the
 * dialog and then leaves the screen.
 */
import { useDisableClientVPN } from '@korrin/api/resources/admins';
import { useTask } from '@korrin/components/useTask';
import { Button } from '@korrin/design/Button';
import { List } from '@korrin/design/List';
import { Modal } from '@korrin/design/Modal';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useState } from 'react';
import { useGuestScreen } from './useGuestScreen';

const t = makeTranslator({ scope: 'GUEST' });

export interface ViewGuestParams {
  /** The id of the guest's account. */
  id: string;
  name: string;
  email: string;
}

/** Shows a guest who has an account for the client VPN, and can delete that account. */
export const ViewGuestScreen = ({ id, name, email }: ViewGuestParams) => {
  // Also puts Cancel into the header. The returned function waits for the dialog's dismissal and
  // goes back only if this screen still has the focus.
  const leave = useGuestScreen();
  const networkId = useCurrentNetworkId() ?? '';
  const { mutateAsync: deleteAccount } = useDisableClientVPN();
  const [isAsking, setIsAsking] = useState(false);

  const deletion = useTask(async () => {
    // If this rejects, the two steps below are skipped, so the dialog stays open and the user can
    // try again or cancel.
    await deleteAccount({ networkId, id });
    // The dialog has to start closing first, because `leave` allows just the time of its dismissal
    // before it goes back.
    setIsAsking(false);
    leave();
  });
  return (
    <Screen addDefaultPadding>
      <List testID="ViewGuestList">
        <List.Item title={t('NAME')} value={name} />
        <List.Item title={t('EMAIL')} value={email} />
      </List>
      <Button
        kind="secondaryDestructive"
        text="Delete Guest"
        onPress={() => setIsAsking(true)}
        testID="deleteGuest"
      />
      <Modal
        visible={isAsking}
        title={t('DELETE.CONFIRM')}
        okText={t('DELETE.DELETE')}
        okButtonProps={{ loading: deletion.isPending }}
        onOk={() => void deletion.run()}
        onCancel={() => setIsAsking(false)}
        onClose={() => setIsAsking(false)}
      >
        <Text>{t('DELETE.MESSAGE')}</Text>
      </Modal>
    </Screen>
  );
};

export default ViewGuestScreen;
