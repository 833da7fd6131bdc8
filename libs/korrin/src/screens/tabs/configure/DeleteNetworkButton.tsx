import { workFor } from '@korrin/api/belonging';
import { useDeleteNetwork } from '@korrin/api/resources/organizations';
import { Button } from '@korrin/design/Button';
import { showDeleteConfirmAlert, showFailure } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useActions } from '@korrin/store/actions/index';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'CONFIGURE.DELETE' });

/** Deletes the current network and leaves it. */
export const DeleteNetworkButton = ({ networkName = '' }: { networkName?: string }) => {
  const { setCurrentNetwork, fetchOrgNetworks } = useActions();
  const networkId = useCurrentNetworkId();
  const organizationId = useCurrentOrganizationId();
  const { mutateAsync, isPending } = useDeleteNetwork();

  const remove = async () => {
    if (!networkId) return;
    const work = workFor('network');
    try {
      await mutateAsync({ networkId });
      // The older screens have a list of their own.
      if (organizationId) void fetchOrgNetworks(organizationId).catch(() => {});
      if (work.isWanted()) setCurrentNetwork(null);
    } catch (reason) {
      await showFailure(reason);
    }
  };
  return (
    <Button
      kind="secondaryDestructive"
      text={t('BUTTON')}
      loading={isPending}
      onPress={() => showDeleteConfirmAlert(t('TITLE', { networkName }), t('BODY'), () => void remove())}
    />
  );
};
