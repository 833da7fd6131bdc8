/*
 * Draws the list rows for a Wi-Fi network and for a VLAN, each with an icon, a name and a
 * subtitle. A press on a Wi-Fi row opens that network's details by its number, unless the caller
 * handles the press. A press on a VLAN row selects the VLAN in the store and then opens the
 * addressing screen.
 */
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import type { SlimSsid } from '@korrin/store/selectors/ssids';
import { StyleSheet, View } from 'react-native';
import type { ClientCounts } from './clientCounts';
import { NetworkIcon } from './NetworkIcon';

interface WirelessNetworkRowProps {
  ssid: SlimSsid;
  /** The row's place in the list. */
  idx: number;
  clientCounts?: ClientCounts;
  /** Called when the row is pressed, instead of opening the network's details. The row then doesn't show the network's state. */
  onChoose?: (ssid: SlimSsid) => void;
}

export const WirelessNetworkRow = ({ ssid, idx, clientCounts, onChoose }: WirelessNetworkRowProps) => {
  const navigation = useScreenNavigation();
  const { number, name, enabled, schedule } = ssid;
  // Falls back to 0 if there are no counts yet or this network has no entry. With counts of `{ 1:
  // 4 }`, network 1 shows 4 clients and network 2 shows 0.
  const count = clientCounts?.[number] ?? 0;
  const formatted_number = I18n.toNumber(count, { precision: 0 });
  const state = enabled ? I18n.t('CLIENTS_CONNECTED_COUNT', { count, formatted_number }) : I18n.t('DISABLED');
  const open = onChoose ?? (() => navigation.navigate('SSIDDetails', { ssidNumber: number }));
  return (
    <SimpleDisclosureRow
      testID={`WIRELESS_NETWORK_ROW.${idx}`}
      icon={
        <View style={styles.icons}>
          <NetworkIcon name="wifi" size="m" isActive={enabled} />
          {schedule?.enabled && <NetworkIcon name="calendar-clock" size="xxs" isActive={enabled} />}
        </View>
      }
      subtitle={onChoose ? undefined : state}
      onPress={() => open(ssid)}
    >
      {name}
    </SimpleDisclosureRow>
  );
};

export const WiredNetworkRow = ({ vlan: { id, name } }: { vlan: { id: number; name: string } }) => {
  const navigation = useScreenNavigation();
  const { setSelectedVlanId } = useActions();
  const open = () => {
    // The route carries no parameters, so the id has to be in the store before the navigation
    // starts.
    setSelectedVlanId(id);
    navigation.navigate('LocalAddressing');
  };
  return (
    <SimpleDisclosureRow
      testID={`WIRED_NETWORK_ROW.${id}`}
      icon={
        <View style={styles.icons}>
          <NetworkIcon name="sitemap" size="m" />
        </View>
      }
      subtitle={I18n.t('WIRED_ROW.SUBTITLE')}
      onPress={open}
    >
      {name}
    </SimpleDisclosureRow>
  );
};

const styles = StyleSheet.create({ icons: { width: 32, alignItems: 'center' } });
