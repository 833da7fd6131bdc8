/*
 * Shows a card with the number of devices of three product types. All numbers come from one list
 * of devices, which is filtered here for each type. Pressing the card opens the whole device list,
 * and pressing a number opens it filtered to that type.
 */
import { useDevices } from '@korrin/api/resources/devices';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Card } from '@korrin/design/Card';
import { Text } from '@korrin/design/Text';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { getProductTypeTranslation } from '@korrin/domain/modelLists';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { CountWell } from './CountWell';

/**
 * Also sets the order of the numbers on the card. Devices of other types aren't counted, so a site
 * that has nothing else shows three zeros rather than the text for no hardware.
 */
const counted = ['switch', 'appliance', 'wireless'] as const;

/** How many switches, gateways and access points a site has, or the whole organisation if there is no `networkId`. */
export const DeviceOverviewCard = ({ networkId }: { networkId?: string }) => {
  const navigation = useNewerNavigation();
  const { data: devices, isLoading } = useDevices({
    organizationId: useCurrentOrganizationId(),
    networkId,
  });
  // An empty list and a missing one both show a text instead of numbers: an empty list says that
  // no hardware was added, and a missing one that there is no data.
  return (
    <Card loading={isLoading} loadingContentHeight="large" onPress={() => navigation.navigate('DevicesList')}>
      <Card.Header title={I18n.t('HARDWARE.TITLE')} />
      <Card.Content flexDirection="row" gap="xs">
        {devices?.length ? (
          counted.map((type) => (
            <CountWell
              key={type}
              count={devices.filter(({ productType }) => productType === type).length}
              label={capitalizeFirstLetter(getProductTypeTranslation(type))}
              onPress={() => navigation.navigate('DevicesList', { productTypeFilters: [type] })}
            />
          ))
        ) : (
          <Text size="p2">
            {I18n.t(
              devices ? 'ONBOARDING_FULLSTACK.EXIT_ALERTS.NO_HARDWARE_ADDED.TITLE' : 'LATENCY_STATS.NO_DATA',
            )}
          </Text>
        )}
      </Card.Content>
    </Card>
  );
};
