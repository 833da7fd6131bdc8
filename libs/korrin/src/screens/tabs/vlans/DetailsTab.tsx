/*
 * Shows the id of a VLAN and how its addresses divide into available, reserved and used ones. The
 * VLAN comes from `useVlanDetails`, while the counts need two readings in sequence: the devices,
 * to find the gateway's serial number, and then the gateway's DHCP subnets. Both readings are
 * handed on together, so that the loading state and the retry button cover either of them.
 */
import { useDHCPSubnets } from '@korrin/api/resources/deviceOperations';
import { useDevices } from '@korrin/api/resources/devices';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { failedOf, isFirstReading, readAgain } from '@korrin/domain/readings';
import { getTotalReservedIps } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useVlanDetails } from './vlanDetails';

const t = makeTranslator({ scope: 'VLAN' });

/** Returns how many addresses of a subnet are in use. `counted` may be missing if the gateway isn't the subnet's DHCP server. */
const useDhcpSubnet = (subnet: string | undefined) => {
  const networkId = useCurrentNetworkId();
  const devices = useDevices({ organizationId: useCurrentOrganizationId(), networkId });
  // Undefined until the devices have been read, and also if the network has no appliance. The
  // subnets are then requested without a serial number.
  const gateway = devices.data?.find(
    (device) => device.productType === 'appliance' && device.networkId === networkId,
  );
  const subnets = useDHCPSubnets({ serial: gateway?.serial });
  // The subnet is matched by its exact text, so both sources have to write it in the same way.
  return { reading: [devices, subnets], counted: subnets.data?.find((one) => one.subnet === subnet) };
};

/** How the addresses of a VLAN are used. */
export const DetailsTab = () => {
  const { vlan } = useVlanDetails();
  const { reading, counted } = useDhcpSubnet(vlan?.subnet);
  if (!vlan) return null;
  const reservedCount = getTotalReservedIps(vlan);
  // The zeros only keep the arithmetic below valid, because `show` doesn't print a count while
  // `counted` is missing. The used row leaves out the reserved addresses: with a `usedCount` of
  // 20, a `freeCount` of 234 and 5 reserved, the card names 254 addresses in total and lists 234,
  // 5 and 15.
  const { usedCount = 0, freeCount = 0 } = counted ?? {};
  const isLoading = isFirstReading(reading);
  // Keeps the value empty during the first reading and says "unknown" only once that is over
  // without a count, so the text doesn't flash up while the tab loads.
  const show = (count: number) => (counted ? String(count) : isLoading ? '' : I18n.t('UNKNOWN'));
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item title={t('ID')} value={String(vlan.id)} />
      </List>
      <Card padding="none" gap="none">
        <Box padding="sm" paddingBottom="none">
          <Card.Header
            title={t('IP_CARD.TITLE')}
            description={counted && t('IP_CARD.DESCRIPTION', { totalIps: usedCount + freeCount })}
            rightAccessory={<Text size="p1">{vlan.subnet}</Text>}
          />
        </Box>
        <List.Item title={t('IP_CARD.AVAILABLE')} value={show(freeCount)} />
        <List.Item title={t('IP_CARD.RESERVED')} value={String(reservedCount)} />
        <List.Item title={t('IP_CARD.USED')} value={show(usedCount - reservedCount)} last />
      </Card>
      {failedOf(reading).length > 0 && (
        <Button kind="tertiary" text={I18n.t('RETRY')} onPress={() => readAgain(reading)} />
      )}
    </Screen>
  );
};
