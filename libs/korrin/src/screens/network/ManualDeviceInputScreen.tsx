/*
 * Lets the user type the address to which a rule forwards, and choose whether it should also be
 * reserved. Both are passed to `onAddClient`, and the reservation itself is left to the caller.
 * `qzVlan` supplies the subnet for the input and for the conflict check.
 */
import { IPAddressInputRow } from '@korrin/components/addressRows';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { CancelButton, TextAddButton } from '@korrin/components/headerButtons';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import { isIPValid, isIpReservationConflicting } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { DeviceChoiceParams } from './deviceChoice';

const t = makeTranslator({ scope: 'MANUAL_DEVICE_INPUT' });

const blank = { localIp: '', reserveIpSwitchEnabled: false };

/** Asks for the address of a client that isn't in the list of clients. */
const ManualDeviceInputScreen = ({ qzVlan, onAddClient }: DeviceChoiceParams) => {
  const editor = useEditor({
    stored: blank,
    check: ({ localIp }) => {
      if (!isIPValid(localIp)) return t('ENTER_RESERVED_IP_ERROR');
      // Without a VLAN, or if it lacks one of these fields, empty texts are passed to the conflict
      // check.
      const { subnet = '', applianceIp = '' } = qzVlan ?? {};
      // The editor takes `undefined` as "no fault", so a `null` result is converted.
      return isIpReservationConflicting(localIp, subnet, applianceIp) ?? undefined;
    },
    save: async ({ localIp, reserveIpSwitchEnabled }) =>
      onAddClient(localIp, {
        manualIpReservation: reserveIpSwitchEnabled ? localIp : null,
        reservedClientDetails: null,
      }),
  });
  const { draft = blank, edit } = editor;
  // The button stays disabled until the address is complete; a conflict with the subnet is found
  // later, by `check`.
  useEditorHeader(
    { ...editor, canSave: editor.canSave && isIPValid(draft.localIp) },
    { LeaveButton: CancelButton, FinishButton: TextAddButton, discardsChanges: true },
  );
  return (
    <EditorScreen editor={editor}>
      <IPAddressInputRow
        title={t('LOCAL_IP_ADDRESS')}
        cidrAddress={qzVlan?.subnet}
        onAddressChange={(localIp) => edit({ localIp })}
      />
      <SwitchRow
        subtitle={t('RESERVE_IP_DESCRIPTION')}
        value={draft.reserveIpSwitchEnabled}
        onValueChange={(reserveIpSwitchEnabled) => edit({ reserveIpSwitchEnabled })}
      >
        {t('RESERVE_IP_TITLE')}
      </SwitchRow>
    </EditorScreen>
  );
};

export default ManualDeviceInputScreen;
