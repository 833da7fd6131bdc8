/*
 * Turns a DHCP event into a suggested settings change by looking up the event's VLAN in the
 * gateway's settings. An unknown VLAN leads to a proposal to create it, a known one whose DHCP
 * handling isn't on to a proposal to enable it. The result pairs a message with an action that
 * opens the matching screen.
 */
import type { DeviceEvent } from '@korrin/api/resources/networkEvents';
import { useScreenNavigation } from '@korrin/components/navigation';
import { isDHCPProblem } from '@korrin/domain/pushEvents';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { DHCPHandling, qzNetworkSelector } from '@korrin/store/selectors/networkSettings';

export const SuggestionMessageKeys = { createNewVLAN: 'CREATE_VLAN', enableDHCP: 'ENABLE_DHCP' } as const;

export interface FixSuggestion {
  action: () => void;
  messageKey: (typeof SuggestionMessageKeys)[keyof typeof SuggestionMessageKeys];
  messageOptions: { vlanID: number };
}

/** Proposes a change of the gateway's settings that may end a DHCP problem; `undefined` if there is nothing to propose. */
export const useFixSuggestionForNetworkEvent = ({
  type,
  eventData,
}: DeviceEvent): FixSuggestion | undefined => {
  const { navigate } = useScreenNavigation();
  const { setSelectedVlanId } = useActions();
  const vlans = useAppSelector(qzNetworkSelector)?.vlans;
  // Some events contain a text instead of a VLAN's id.
  const vlanID = Number.parseInt(eventData?.vlan ?? '', 10);
  // Missing settings end here too, because otherwise an existing VLAN would look absent and be
  // proposed for creation.
  if (!isDHCPProblem(type) || !vlans || Number.isNaN(vlanID)) return undefined;

  const messageOptions = { vlanID };
  // Ids are compared as numbers, since the event's id was parsed: `'20'` and 20 both match VLAN
  // 20.
  const vlan = vlans.find(({ id }) => Number(id) === vlanID);
  if (!vlan) {
    return {
      action: () => navigate('ConfigureVlan', { newId: vlanID }),
      messageKey: SuggestionMessageKeys.createNewVLAN,
      messageOptions,
    };
  }
  if (vlan.dhcpHandling === DHCPHandling.on) return undefined;
  return {
    action: () => {
      // Selects the VLAN before opening the screen, as the navigation call itself carries no id.
      setSelectedVlanId(vlanID);
      navigate('DHCPServer');
    },
    messageKey: SuggestionMessageKeys.enableDHCP,
    messageOptions,
  };
};
