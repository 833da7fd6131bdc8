/*
 * Asks whether a port forwarding rule should reach the chosen client at an address to be reserved
 * for it or at the address it has now. Nothing is sent from here: saving passes the address and
 * the client to `onAddClient`, and the caller makes the reservation later. The client comes from
 * the store by its id, and its VLAN supplies the subnet for the input and the settings against
 * which a reserved address is checked. After saving, this screen and the client list beneath it
 * are closed together.
 */
import { useVlans } from '@korrin/api/resources/vlans';
import { CLIENT_ROW_SUBTITLE_FORMATS, ClientListRow } from '@korrin/components/clientRows/ClientListRow';
import { EditorScreen } from '@korrin/components/EditorScreen';
import { useEditorHeader } from '@korrin/components/editorHeader';
import { FormItem } from '@korrin/components/FormItem';
import { CancelButton, TextAddButton } from '@korrin/components/headerButtons';
import { type ConnectedClientsProps, withConnectedClients } from '@korrin/components/liveSubscriptions';
import { IPAddressTextInput } from '@korrin/components/multiPartInput';
import { NoData } from '@korrin/components/placeholders';
import { RadioSelectionList } from '@korrin/components/RadioSelectionList';
import { useEditor } from '@korrin/components/useEditor';
import { SPACING } from '@korrin/domain/constants';
import { isIPv4 } from '@korrin/domain/ipv4';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { IPAddressAssignment } from '@korrin/store/selectors/networkSettings';
import { clientsState } from '@korrin/store/selectors/root';
import { useCurrentNetworkId } from '@korrin/store/session';
import { StackActions, useNavigation } from '@react-navigation/native';
import { StyleSheet, View } from 'react-native';
import { type DeviceChoiceParams, findVlanOf } from './deviceChoice';
import { FormSection } from './FormSection';
import { findReservationFault } from './vlanSettings';

const t = makeTranslator({ scope: 'DEVICE_IP_ASSIGNMENT' });

const { reserved, dynamic } = IPAddressAssignment;

/**
 * Serves both as the stored state of the editor and as the draft while the editor has none.
 */
const initial = { assignment: reserved, reservedIp: '' };

export interface DeviceIpAssignmentParams extends DeviceChoiceParams {
  /** The client's id. */
  id: string;
}

/** Chooses the address at which a port forwarding rule reaches a client: a reserved one, or the client's current one. */
export const DeviceIpAssignmentScreen = ({
  id,
  qzVlan,
  onAddClient,
  clients,
  isClientConnected,
}: DeviceIpAssignmentParams & ConnectedClientsProps) => {
  const navigation = useNavigation();
  // `undefined` if the store holds no client with this id; the hooks below have to cope with that,
  // because the early return comes after them.
  const client = useAppSelector(clientsState)[id];
  const vlans = useVlans({ networkId: useCurrentNetworkId() });
  // The cloud refuses the request for VLANs if the site has none, so `qzVlan` is used instead.
  const vlan = findVlanOf(vlans.data ?? [], client) ?? qzVlan;
  const editor = useEditor({
    stored: initial,
    savesUnchanged: true,
    // Returns the message to show, or `undefined` if the draft can be saved. The client's current
    // address isn't checked, since nothing gets reserved for it.
    check: ({ assignment, reservedIp }) => {
      if (!client || assignment !== reserved) return undefined;
      // The format is tested first, so `findReservationFault` gets a complete address to compare
      // with the VLAN and the client's MAC address.
      if (!isIPv4(reservedIp)) return t('ENTER_RESERVED_IP_ERROR');
      return findReservationFault(vlan ?? {}, client.mac, reservedIp);
    },
    save: async ({ assignment, reservedIp }) => {
      const isReserved = assignment === reserved;
      const address = isReserved ? reservedIp : client?.ip;
      const reservedClientDetails = isReserved ? (client ?? null) : null;
      if (address) onAddClient(address, { manualIpReservation: null, reservedClientDetails });
    },
  });
  const { draft = initial, edit } = editor;
  // The address that would be saved depends on the selected option, so switching to the dynamic
  // one enables the button even if the reserved input is still incomplete, as long as the client
  // has an address.
  const hasAddress = draft.assignment === reserved ? isIPv4(draft.reservedIp) : Boolean(client?.ip);
  // Saving waits until the VLANs are loaded, because until then the check could run against
  // `qzVlan` although the client belongs to another VLAN.
  useEditorHeader(
    { ...editor, canSave: editor.canSave && client !== undefined && !vlans.isLoading && hasAddress },
    {
      LeaveButton: CancelButton,
      FinishButton: TextAddButton,
      discardsChanges: true,
      staysOpen: true,
      // Also close the list in which the client was chosen.
      onSaved: () => navigation.dispatch(StackActions.pop(2)),
    },
  );
  // Has to stay below the hooks, which React needs in the same order on each render.
  if (!client)
    return (
      <NoData button={I18n.t('CLOSE')} onPress={navigation.goBack}>
        {I18n.t('DEVICE_NOT_FOUND')}
      </NoData>
    );

  // A function that the radio list gets as `textInputComponent` of the reserved option. The input
  // is locked while the other option is selected, but the typed address stays in the draft.
  const addressInput = () => (
    <IPAddressTextInput
      cidrAddress={vlan?.subnet}
      editable={draft.assignment === reserved}
      onAddressChange={(reservedIp) => edit({ reservedIp })}
    />
  );
  return (
    <EditorScreen editor={{ isPending: editor.isPending || vlans.isLoading }}>
      <ClientListRow
        isOnline={clients.some((one) => one.id === id && isClientConnected(one))}
        subtitleFormat={CLIENT_ROW_SUBTITLE_FORMATS.ip}
        ip={client.ip ?? undefined}
      >
        {clientName(client)}
      </ClientListRow>
      <View style={styles.form}>
        <FormSection title={t('IP_ADDRESS')} description={t('DESCRIPTION')}>
          <FormItem>
            <RadioSelectionList
              options={[
                { value: reserved, label: t('RESERVED_IP_RADIO'), textInputComponent: addressInput },
                { value: dynamic, label: t('DYNAMIC_IP_RADIO'), disabled: !client.ip },
              ]}
              selectedValue={draft.assignment}
              onSelect={(assignment) => edit({ assignment })}
            />
          </FormItem>
        </FormSection>
      </View>
    </EditorScreen>
  );
};

const styles = StyleSheet.create({ form: { marginHorizontal: SPACING.default } });

export default withConnectedClients(DeviceIpAssignmentScreen);
