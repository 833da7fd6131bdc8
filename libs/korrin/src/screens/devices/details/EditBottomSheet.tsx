/*
 * Offers a sheet with a field for the name of a device and a button that deletes it. Renaming is a
 * single update. Deleting asks for confirmation and then takes two requests: one removes the
 * device from its site, the other releases it from the organisation. The parent is told before the
 * first and after the second, so that it can keep the device on screen in between. A failed
 * deletion can be started again from the same button.
 */
import { readNow } from '@korrin/api/changes';
import {
  type Device,
  useDevices,
  useRemoveDevice,
  useUnclaimDevice,
  useUpdateDeviceBySerial,
} from '@korrin/api/resources/devices';
import { useSsidsForDevice } from '@korrin/api/resources/ssids';
import { ContentSheet } from '@korrin/components/newer/ContentSheet';
import { EditSheet } from '@korrin/components/newer/EditSheet';
import { useTask } from '@korrin/components/useTask';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { useBottomSheetModalMethods } from '@korrin/design/BottomSheet/shared';
import { Button } from '@korrin/design/Button';
import { deviceName } from '@korrin/domain/deviceModels';
import { showDeleteConfirmAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { ActionTypes } from '@korrin/store/actionTypes';
import { useAppDispatch } from '@korrin/store/hooks';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { type Ref, useRef } from 'react';

const t = makeTranslator({ scope: 'HARDWARE_SCREEN.DELETE' });

interface EditBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  device: Device;
  /** Called when the deletion starts. The device may disappear from the lists before it's completely deleted. */
  onDelete: () => void;
  /**
   * Called after both steps have succeeded and the sheet has been told to close.
   */
  onDeleted: () => void;
}

/** Renames a device, or deletes it. */
export const EditBottomSheet = ({ ref, device, onDelete, onDeleted }: EditBottomSheetProps) => {
  const sheet = useRef<BottomSheetMethods>(null);
  useBottomSheetModalMethods(ref, sheet);
  const close = () => sheet.current?.dismiss();

  const { serial, networkId } = device;
  const organizationId = useCurrentOrganizationId();
  // Used for the wording of the warning alone. Until the networks are read, the list is empty and
  // the general message is used.
  const { data: ssids = [] } = useSsidsForDevice({ networkId, device });
  const { mutateAsync: update } = useUpdateDeviceBySerial();
  const { mutateAsync: remove } = useRemoveDevice();
  const { mutateAsync: release } = useUnclaimDevice();
  const dispatch = useAppDispatch();
  // The steps depend on their order. Without an organisation it stops before `onDelete`, so the
  // parent doesn't keep a device whose deletion never began. `onDelete` comes before the requests,
  // because the device can vanish from the lists as soon as it is removed from its site. A step
  // that fails stops those after it, and a new try starts from the top.
  const deletion = useTask(async () => {
    if (!organizationId) throw new Error();
    onDelete();
    // An earlier, failed deletion may have removed the device from its site, but not from the organisation.
    const devices = await readNow(useDevices, { organizationId, serial });
    // On a second try the device may already be gone from its site. The removal is then skipped,
    // and the task goes on to the release.
    if (devices.some((one) => one.serial === serial)) await remove({ networkId, serial });
    // Without this action, the set-up of new hardware could go on waiting for the deleted device to come online.
    dispatch({ type: ActionTypes.REMOVE_NODE_SUCCESS, meta: { serial } });
    // The sheet closes only after this has succeeded, so a failure here leaves it open with the
    // delete button at hand.
    await release({ organizationId, serials: [serial] });
    close();
    onDeleted();
  });
  // If the device serves wireless networks, the warning names them, for instance Guest, Staff for
  // two networks. The deletion runs from the callback of the alert, not from the press of the
  // button itself.
  const confirmDelete = () =>
    showDeleteConfirmAlert(
      I18n.t('WARNING'),
      ssids.length
        ? t('DELETE_CONFIRMATION_MESSAGE_WIRELESS', {
            deviceName: deviceName(device),
            ssidNameList: ssids.map(({ name }) => name).join(', '),
          })
        : t('DELETE_CONFIRMATION_MESSAGE'),
      () => void deletion.run(),
    );

  // The sheet is marked as busy while a deletion is pending, and the delete button shows the same
  // state.
  return (
    <ContentSheet ref={sheet}>
      <EditSheet
        title={I18n.t('EDIT_DEVICE.DEVICE')}
        label={I18n.t('NAME')}
        value={device.name}
        hasDone
        busy={deletion.isPending}
        onSave={(name) => update({ serial, body: { name } })}
        onClose={close}
      >
        <Button
          kind="secondaryDestructive"
          text={I18n.t('DELETE')}
          loading={deletion.isPending}
          onPress={confirmDelete}
        />
      </EditSheet>
    </ContentSheet>
  );
};
