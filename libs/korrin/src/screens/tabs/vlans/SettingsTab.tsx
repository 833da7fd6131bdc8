/*
 * Lists the three address settings of a VLAN as rows, each with its present state at the right and
 * a press that opens the screen for changing it. The VLAN comes from the context that the
 * surrounding details screen fills, so this tab reads nothing itself and takes no props. The rows
 * hand on just the VLAN's id, not the record.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { getTotalReservedIps } from '@korrin/domain/subnets';
import { I18n } from '@korrin/i18n/translator';
import { DHCPHandling, DNSServers } from '@korrin/store/selectors/networkSettings';
import { getDNSSettings } from '../../ports/vlanRecords';
import { useVlanDetails } from './vlanDetails';

/**
 * Maps the kind of name server to the last part of a translation key. A VLAN on `google_dns`, for
 * example, gets the text under `ROW_LABELS.GOOGLE_DNS`. A new kind of server needs an entry here,
 * or its row has no label.
 */
const dnsLabels = {
  [DNSServers.upstream_dns]: 'UPSTREAM',
  [DNSServers.google_dns]: 'GOOGLE_DNS',
  [DNSServers.varnodns]: 'VARNO_DNS',
  [DNSServers.custom]: 'CUSTOM_DNS',
} as const;

const gear = <Icon name="Gear" size={22} />;

/** The settings for a VLAN's addresses. */
export const SettingsTab = () => {
  const { vlan } = useVlanDetails();
  const { navigate } = useNewerNavigation();
  // The context has no VLAN outside the details screen, and all that follows reads one.
  if (!vlan) return null;
  const vlanId = vlan.id;
  // Every handling other than `on` counts as custom in the row's label.
  const isDefaultDhcp = vlan.dhcpHandling === DHCPHandling.on;
  // Zero is shown too, but in the light colour; from one address on, the number stands out.
  const reservedCount = getTotalReservedIps(vlan);
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item
          title={I18n.t('DHCP_SERVER.HEADER')}
          description={I18n.t('DHCP_SERVER.DESCRIPTION')}
          leftAccessory={gear}
          rightAccessory={
            <Text size="p1" color="light">
              {I18n.t(`DHCP_SERVER.VARAz3.ROW_LABELS.${isDefaultDhcp ? 'DEFAULT' : 'CUSTOM'}`)}
            </Text>
          }
          onPress={() => navigate('DHCPServer', { vlanId })}
        />
        <List.Item
          title={I18n.t('LOCAL_ADDRESSING.RESERVED_IP_ADDRESSES')}
          leftAccessory={gear}
          rightAccessory={
            <Text size="p1" color={reservedCount > 0 ? 'interact.text.base' : 'light'}>
              {String(reservedCount)}
            </Text>
          }
          onPress={() => navigate('ReservedAddresses', { vlanId })}
        />
      </List>
      <List>
        <List.Item
          title={I18n.t('DNS_SERVER.VARAz3.TITLE')}
          description={I18n.t('DNS_SERVER.VARAz3.DESCRIPTION')}
          leftAccessory={gear}
          rightAccessory={
            <Text size="p1" color="light">
              {I18n.t(`DNS_SERVER.VARAz3.ROW_LABELS.${dnsLabels[getDNSSettings(vlan).dnsServer]}`)}
            </Text>
          }
          onPress={() => navigate('DnsServer', { vlanId })}
        />
      </List>
    </Screen>
  );
};
