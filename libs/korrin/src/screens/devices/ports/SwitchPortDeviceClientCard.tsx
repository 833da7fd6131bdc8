/*
 * Shows what is connected to a port as a card that opens the details of that neighbour.
 * `useNeighbour` finds the neighbour from the status of the port, and a device takes precedence
 * over a client. Both cases are reduced to the same few texts and a dot, which `NeighbourCard`
 * draws. If neither is found, nothing is rendered.
 */
import type { SwitchPortStatus } from '@korrin/api/resources/switchPorts';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Status, type StatusProps } from '@korrin/design/Status';
import { Text } from '@korrin/design/Text';
import { DEVICE_STATUS_MAP } from '@korrin/domain/modelLists';
import { I18n } from '@korrin/i18n/translator';
import { useSwitchPortDetails } from './switchPortDetailsContext';
import { useNeighbour } from './useNeighbour';

interface NeighbourCardProps {
  kind: string;
  name: string;
  status: string;
  /**
   * Chosen separately from the text in `status`, because devices and clients have different status
   * words.
   */
  dot: StatusProps['status'];
  onPress: () => void;
}

const NeighbourCard = ({ kind, name, status, dot, onPress }: NeighbourCardProps) => (
  <Card onPress={onPress}>
    <Card.Header title={kind} />
    <Card.Content gap="2xs">
      <Text size="p1" weight="bold">
        {name}
      </Text>
      <Box flexDirection="row" alignItems="center" gap="2xs">
        <Status status={dot} size={12} />
        <Text size="p2">{status}</Text>
      </Box>
    </Card.Content>
  </Card>
);

/**
 * The keys are the status words of clients, matched exactly and with their capitals. Any other
 * word gets a neutral dot.
 */
const clientDots: Partial<Record<string, StatusProps['status']>> = {
  Online: 'positive',
  Offline: 'negative',
};

/** The device or the client that is connected to a port, if it's known. */
export const SwitchPortDeviceClientCard = ({ switchPortStatus }: { switchPortStatus: SwitchPortStatus }) => {
  const networkId = useSwitchPortDetails().device?.networkId;
  const { device, client } = useNeighbour(switchPortStatus);
  const navigation = useNewerNavigation();
  if (device) {
    // A device without a status counts as dormant. The same word then selects both the
    // translation, `DEVICE_STATUS.DORMANT`, and the dot. An empty name falls back to the serial,
    // as `||` is used.
    const { serial, name, status = 'dormant' } = device;
    return (
      <NeighbourCard
        kind="Device"
        name={name || serial}
        status={I18n.t(`DEVICE_STATUS.${status.toUpperCase()}`)}
        dot={DEVICE_STATUS_MAP[status]}
        onPress={() => navigation.navigate('DeviceDetails', { serial })}
      />
    );
  }
  if (!client) return null;
  // The MAC address stands in for a missing or empty description. A client without a status is
  // shown as unknown, with a neutral dot.
  const { id, description, mac, status } = client;
  return (
    <NeighbourCard
      kind="Client"
      name={description || mac}
      status={status || I18n.t('UNKNOWN')}
      dot={clientDots[status ?? ''] ?? 'neutral'}
      onPress={() => navigation.navigate('ClientDetails', { id: id ?? '', networkId })}
    />
  );
};
