/*
 * Renders a destructive button that asks for confirmation and calls `onDelete` only after a
 * positive answer. The deletion itself belongs to the caller, who also disables the button through
 * `reqPending` while a request is running.
 */
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { deviceName } from '@korrin/domain/deviceModels';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { toList } from '@korrin/domain/formatters';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { ssidsOnAccessPoint } from '@korrin/store/selectors/ssids';

const t = makeTranslator({ scope: 'HARDWARE_SCREEN.DELETE' });

interface DeleteHardwareButtonProps {
  device: Partial<Device>;
  reqPending: boolean;
  onDelete: () => void;
}

/** Deletes a device after the user has confirmed a warning. */
export const DeleteHardwareButton = ({ device, reqPending, onDelete }: DeleteHardwareButtonProps) => {
  const ssids = useAppSelector((state) => ssidsOnAccessPoint(state, device));
  // The longer warning lists the networks by name, so it is used only if there is at least one to
  // list. Any other product type gets the plain warning, whatever the selector returns.
  const isBroadcasting = getProductType(device.model) === ProductType.wireless && ssids.length > 0;
  const message = isBroadcasting
    ? t('DELETE_CONFIRMATION_MESSAGE_WIRELESS', {
        deviceName: deviceName(device),
        ssidNameList: toList(ssids.map(({ name }) => name)),
      })
    : t('DELETE_CONFIRMATION_MESSAGE');
  const confirm = async () => {
    const answer = await ask(I18n.t('WARNING'), message, {
      positiveText: I18n.t('DELETE'),
      negativeText: ALERT_BUTTONS.cancel,
      isDestructive: true,
    });
    // With any other answer, such as a press on the cancel button, nothing happens and the device
    // stays as it is.
    if (answer === 'positive') onDelete();
  };
  return (
    <RoundedButton
      buttonType={ButtonType.destructive}
      disabled={reqPending}
      onPress={confirm}
      testID="DELETE_HARDWARE_BUTTON"
    >
      {I18n.t('DELETE')}
    </RoundedButton>
  );
};

export default DeleteHardwareButton;
