/*
 * Shows the details tab of a client: buttons for limiting and blocking, the connection state, the
 * device it was last connected through, and its attributes. DetailsTab takes the client and its
 * access from the context that the details screen provides, and makes one time formatter that both
 * cards share. The buttons merely open sheets, which the details screen owns.
 */
import type { Client } from '@korrin/api/resources/clients';
import { useDevices } from '@korrin/api/resources/devices';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { EmptyState } from '@korrin/design/EmptyState';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Status } from '@korrin/design/Status';
import { Heading, Text } from '@korrin/design/Text';
import { type DateValue, formatDate } from '@korrin/domain/formatters';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { blockedOn } from './access';
import { useClientDetails } from './clientDetailsContext';

const t = makeTranslator({ scope: 'CLIENT_DETAILS' });

interface ClientCardProps {
  client: Client;
  networkId: string | undefined;
  /**
   * Formats a time in the site's time zone. DetailsTab creates it, so the cards needn't read the
   * site themselves.
   */
  timeText: (time: DateValue) => string;
}

const ConnectionCard = ({ client, timeText }: Pick<ClientCardProps, 'client' | 'timeText'>) => {
  // An online client shows firstSeen as the start of its connection. Any status other than
  // 'Online' counts as disconnected and shows lastSeen.
  const isOnline = client.status === 'Online';
  return (
    <Card>
      <Card.Content flexDirection="row" alignItems="center" gap="sm">
        <Status
          size={20}
          status={isOnline ? 'positive' : 'negative'}
          testID={isOnline ? 'CONNECTED_ICON' : 'DISCONNECTED_ICON'}
        />
        <Box flex={1}>
          <Heading size="h3">{t(isOnline ? 'CONNECTED' : 'NOT_CONNECTED')}</Heading>
          <Text size="p2" color="light">
            {isOnline
              ? `${t('CONNECTED_SINCE')}: ${timeText(client.firstSeen)}`
              : `${t('LAST_SEEN')}: ${timeText(client.lastSeen)}`}
          </Text>
        </Box>
      </Card.Content>
    </Card>
  );
};

/** The access point, switch or gateway through which the client was last connected. */
const ConnectionList = ({ client, networkId, timeText }: ClientCardProps) => {
  const { navigate } = useNewerNavigation();
  // Without a serial the device row still shows the name, but it can't be pressed, since there is
  // no device to open.
  const { recentDeviceSerial: serial, recentDeviceConnection, recentDeviceName, switchport } = client;
  // The device is read just for its productType, which decides the label of a wired connection.
  // The request needs both a serial and a known kind of connection.
  const { data: devices } = useDevices(
    { organizationId: useCurrentOrganizationId(), networkId, serial },
    { enabled: Boolean(serial && recentDeviceConnection) },
  );
  // Every other value, a missing one included, is treated as wired and adds the row with the
  // switch port.
  const isWireless = recentDeviceConnection === 'Wireless';
  // The filter is a single serial, so the first device is the one that's meant. 'QZ' is also the
  // fallback while the devices are loading or if none is found, so the label can change once a
  // switch arrives.
  const wiredTo = devices?.[0]?.productType === 'switch' ? 'QH' : 'QZ';
  return (
    <List label={t(isWireless ? 'CONNECTION.WIRELESS.HEADING' : 'CONNECTION.YZ.HEADING_WIRED')}>
      <List.Item
        title={
          isWireless
            ? t('CONNECTION.WIRELESS.DEVICE_LABEL')
            : I18n.t(`PRODUCT_LINES.${wiredTo}`, { count: 1 })
        }
        value={recentDeviceName}
        onPress={serial ? () => navigate('DeviceDetails', { serial }) : undefined}
      />
      {!isWireless && <List.Item title={t('CONNECTION.SWITCH.CONNECTION_TYPE')} value={switchport} />}
      <List.Item title={t('LAST_SEEN')} value={timeText(client.lastSeen)} />
    </List>
  );
};

/** What the client is and how it is connected. */
export const DetailsTab = () => {
  const { client, networkId, access, openBlockBottomSheet, openLimitBottomSheet } = useClientDetails();
  const { data: network } = useOrgNetwork({ organizationId: useCurrentOrganizationId(), networkId });
  // This return has to stay below the hooks, because React needs the same hooks to run in each
  // render.
  if (!client) return <EmptyState title={I18n.t('DEVICE_NOT_FOUND')} />;

  // Until the site has loaded, tz is undefined. The texts are formatted again when the time zone
  // arrives.
  const timeText = (time: DateValue) => formatDate(time, 'YYYY-MM-DD HH:mm:ss', { tz: network?.timeZone });
  // One blocked connection is enough: a list with a single SSID has length 1, so the button offers
  // to unblock. Either way it opens the same sheet, where the block can be changed or lifted.
  const isBlocked = blockedOn(access).length > 0;
  return (
    <Screen addDefaultPadding>
      <Box flexDirection="row" flexWrap="wrap" gap="xs">
        <Button
          kind="secondary"
          text={I18n.t('THROTTLE_CLIENT.TITLE')}
          onPress={openLimitBottomSheet}
          testID="LIMIT_CLIENT_BUTTON"
        />
        <Button
          kind="secondary"
          text={I18n.t(isBlocked ? 'BLOCK_CLIENT.TITLE_UNBLOCK' : 'BLOCK_CLIENT.TITLE')}
          onPress={openBlockBottomSheet}
          testID="BLOCK_CLIENT_BUTTON"
        />
      </Box>
      <ConnectionCard client={client} timeText={timeText} />
      <ConnectionList client={client} networkId={networkId} timeText={timeText} />
      <List label={t('CLIENT_ATTRIBUTES.HEADING')}>
        <List.Item
          title={t('CLIENT_ATTRIBUTES.OS')}
          value={client.os || client.manufacturer || I18n.t('UNKNOWN')}
        />
        <List.Item title={t('CLIENT_ATTRIBUTES.MAC')} value={client.mac} />
        <List.Item title={t('CLIENT_ATTRIBUTES.IP')} value={client.ip} />
      </List>
    </Screen>
  );
};
