import { useDHCPSubnets } from '@korrin/api/resources/deviceOperations';
import { useDevices } from '@korrin/api/resources/devices';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { getTotalReservedIps } from '@korrin/domain/subnets';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useVlanDetails } from './vlanDetails';

const t = makeTranslator({ scope: 'VLAN' });

/** What the gateway counts in a subnet. */
const useDhcpSubnet = (subnet: string | undefined) => {
  const networkId = useCurrentNetworkId();
  const { data: devices } = useDevices({ organizationId: useCurrentOrganizationId(), networkId });
  const gateway = devices?.find(
    (device) => device.productType === 'appliance' && device.networkId === networkId,
  );
  const { data: subnets } = useDHCPSubnets({ serial: gateway?.serial });
  return subnets?.find((counted) => counted.subnet === subnet);
};

/** How the addresses of a VLAN are used. */
export const DetailsTab = () => {
  const { vlan } = useVlanDetails();
  const counted = useDhcpSubnet(vlan?.subnet);
  if (!vlan || !counted) return <Waiting />;
  const { usedCount, freeCount } = counted;
  const reservedCount = getTotalReservedIps(vlan);
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item title={t('ID')} value={String(vlan.id)} />
      </List>
      <Card padding="none" gap="none">
        <Box padding="sm" paddingBottom="none">
          <Card.Header
            title={t('IP_CARD.TITLE')}
            description={t('IP_CARD.DESCRIPTION', { totalIps: usedCount + freeCount })}
            rightAccessory={<Text size="p1">{vlan.subnet}</Text>}
          />
        </Box>
        <List.Item title={t('IP_CARD.AVAILABLE')} value={String(freeCount)} />
        <List.Item title={t('IP_CARD.RESERVED')} value={String(reservedCount)} />
        <List.Item title={t('IP_CARD.USED')} value={String(usedCount - reservedCount)} last />
      </Card>
    </Screen>
  );
};
