/*
 * Offers a new name and the deletion of the network that the surrounding context supplies, and
 * shows a spinner while there is none. Both actions address the network through the same `place`
 * and report success with an alert. A deletion also dismisses the sheet and refreshes the lists
 * afterwards.
 */
import { refreshAfter } from '@korrin/api/queries';
import { useChangeSsid, useDeleteSsid } from '@korrin/api/resources/ssids';
import { EditSheet } from '@korrin/components/newer/EditSheet';
import { useDeletion } from '@korrin/components/useDeletion';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Button } from '@korrin/design/Button';
import { Loader } from '@korrin/design/Loader';
import { showDeleteConfirmAlert, showOkayAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import type { RefObject } from 'react';
import { checkNewName } from '../checkNewName';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_DETAILS' });

/** Renames a Wi-Fi network, or deletes it. */
export const EditBottomSheet = ({
  bottomSheetRef,
}: {
  bottomSheetRef: RefObject<BottomSheetMethods | null>;
}) => {
  const { ssid } = useSSIDContext();
  // The number is undefined while the network is missing. The handlers that use `place` are only
  // reachable from the branch that has an `ssid`.
  const place = { networkId: useCurrentNetworkId(), ssidNumber: ssid?.number };
  const { mutateAsync: change } = useChangeSsid();
  const { mutateAsync: deleteSsid } = useDeleteSsid({ refreshesLater: true });
  const close = () => bottomSheetRef.current?.dismiss();
  // The order matters: if the deletion fails, nothing after it runs, so the sheet stays open and
  // no success is reported.
  const { isDeleting, remove } = useDeletion(async () => {
    await deleteSsid(place);
    close();
    showOkayAlert(t('DELETE_SUCCESS'));
    // Refreshes the lists only now that the page closes. An open page would say that the network no longer exists.
    void refreshAfter(useDeleteSsid);
  });
  // `isDeleting` reaches both the edit sheet, as `busy`, and the delete button, as `loading`.
  return (
    <BottomSheet.Modal ref={bottomSheetRef} index={0} snapPoints={['CONTENT_HEIGHT']}>
      {ssid ? (
        <EditSheet
          title={t('EDIT_SCREEN.TITLE')}
          label={t('EDIT_SCREEN.LABEL')}
          value={ssid.name}
          busy={isDeleting}
          onSave={async (name) => {
            // The check is awaited before the write, so a name it rejects is never sent. The
            // change itself returns the name alone.
            await checkNewName(place, name);
            await change({ ...place, change: () => ({ name }) });
            showOkayAlert(t('EDIT_SCREEN.RENAME_SUCCESS'));
          }}
          onClose={close}
        >
          <Button
            kind="secondaryDestructive"
            text={t('DELETE_SSID')}
            loading={isDeleting}
            onPress={() => showDeleteConfirmAlert(t('CONFIRMATION'), t('DELETE_CONFIRMATION'), remove)}
          />
        </EditSheet>
      ) : (
        <BottomSheet.Content>
          <Loader.Spinner />
        </BottomSheet.Content>
      )}
    </BottomSheet.Modal>
  );
};
