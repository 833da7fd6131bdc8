/*
 * Asks for confirmation, deletes the current site and then leaves it. The button shows the task as
 * pending from the confirmation until the deletion has ended.
 */
import { workFor } from '@korrin/api/belonging';
import { useTask } from '@korrin/components/useTask';
import { Button } from '@korrin/design/Button';
import { showDeleteConfirmAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'CONFIGURE.DELETE' });

/** Deletes the current site. A site with hardware can't be deleted. */
export const DeleteNetworkButton = ({ networkName = '' }: { networkName?: string }) => {
  const { deleteEmptyNetwork, setCurrentNetwork } = useActions();
  const networkId = useCurrentNetworkId();
  const deletion = useTask(async () => {
    // Makes the task fail instead of sending a request without a site.
    if (!networkId) throw new Error();
    // Must be taken before the request, since the user may switch sites while it runs. Clearing
    // the current site without asking `isWanted` would then throw away the newer choice.
    const { isWanted } = workFor('network');
    await deleteEmptyNetwork(networkId);
    if (isWanted()) setCurrentNetwork(null);
  });
  return (
    <Button
      kind="secondaryDestructive"
      text={t('BUTTON')}
      loading={deletion.isPending}
      onPress={() =>
        showDeleteConfirmAlert(t('TITLE', { networkName }), t('BODY'), () => void deletion.run())
      }
    />
  );
};
