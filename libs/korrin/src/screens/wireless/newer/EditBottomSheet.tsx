import { useDeleteSsid, useUpdateSsid } from '@korrin/api/resources/ssids';
import { useNewerNavigation } from '@korrin/components/navigation';
import { EditSheet } from '@korrin/components/newer/EditSheet';
import { BottomSheet, type BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Button } from '@korrin/design/Button';
import { Loader } from '@korrin/design/Loader';
import { showDeleteConfirmAlert, showFailure, showOkayAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';
import type { RefObject } from 'react';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_DETAILS' });

/** Renames a Wi-Fi network, or deletes it. */
export const EditBottomSheet = ({
  bottomSheetRef,
}: {
  bottomSheetRef: RefObject<BottomSheetMethods | null>;
}) => {
  const { ssid } = useSSIDContext();
  const networkId = useCurrentNetworkId();
  const navigation = useNewerNavigation();
  const { mutateAsync: update } = useUpdateSsid();
  const { mutateAsync: remove, isPending: isDeleting } = useDeleteSsid();
  const close = () => bottomSheetRef.current?.dismiss();

  const deleteSsid = async (ssidNumber: number) => {
    await remove({ networkId, ssidNumber });
    close();
    if (navigation.isFocused()) navigation.goBack();
    showOkayAlert(t('DELETE_SUCCESS'));
  };
  return (
    <BottomSheet.Modal ref={bottomSheetRef} index={0} snapPoints={['CONTENT_HEIGHT']}>
      {ssid ? (
        <EditSheet
          title={t('EDIT_SCREEN.TITLE')}
          label={t('EDIT_SCREEN.LABEL')}
          value={ssid.name}
          busy={isDeleting}
          onSave={async (name) => {
            // The name alone: the rest may have been changed elsewhere since it was read.
            await update({ networkId, ssidNumber: ssid.number, body: { name } });
            showOkayAlert(t('EDIT_SCREEN.RENAME_SUCCESS'));
          }}
          onClose={close}
        >
          <Button
            kind="secondaryDestructive"
            text={t('DELETE_SSID')}
            loading={isDeleting}
            onPress={() =>
              showDeleteConfirmAlert(t('CONFIRMATION'), t('DELETE_CONFIRMATION'), () =>
                deleteSsid(ssid.number).catch(showFailure),
              )
            }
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
