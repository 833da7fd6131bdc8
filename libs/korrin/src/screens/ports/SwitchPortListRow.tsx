/*
 * Renders one switch port as a list row with its name, its icon and a line about what is connected
 * to it. The caller passes the port and the details that identify it, `withLLDPData` adds the
 * neighbours it finds, and the row turns the two into a subtitle.
 */
import { type LLDPGiven, type LLDPProps, withLLDPData } from '@korrin/components/liveSubscriptions';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { deviceName } from '@korrin/domain/deviceModels';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { type PrivateSwitchPort, portTitle, switchPortHasTags } from '@korrin/domain/portHelpers';
import { switchportIsConnected } from '@korrin/domain/portStatus';
import { I18n } from '@korrin/i18n/translator';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { View } from 'react-native';
import { PortListRow, portArrow } from './PortListRow';
import { SwitchPortIcon } from './SwitchPortIcon';

interface SwitchPortListRowProps extends LLDPGiven {
  switchPort: PrivateSwitchPort;
  selectMode?: boolean;
  selectable?: boolean;
  selected?: boolean;
  onPress?: () => void;
}

/**
 * The neighbour data without the rest of the row's props, so that the subtitle can be worked out
 * apart from the row.
 */
type Neighbours = LLDPProps & Pick<LLDPGiven, 'lldpMac'>;

/** Returns what is connected to a port. For a disabled port or an uplink, it returns the port's state instead. */
export const switchPortSubtitle = (
  port: PrivateSwitchPort,
  { lldpDevice, lldpClient, lldpMac, deviceClients }: Neighbours,
): string | undefined => {
  // Only an explicit `false` counts as disabled. A port with `enabled` undefined goes on to the
  // checks below.
  if (port.enabled === false) return I18n.t('DISABLED');
  if (port.is_uplink) return I18n.t('ENABLED');
  if (!switchportIsConnected(port)) {
    return I18n.t('PORTS.NO_CONNECTED_CLIENTS', { client_word: I18n.t(CLIENTS) });
  }
  // A neighbouring device wins over a neighbouring client, and both win over the client table. An
  // empty name falls back to the MAC address.
  if (lldpDevice) return deviceName(lldpDevice) || lldpMac || undefined;
  if (lldpClient) return clientName(lldpClient) || lldpMac || undefined;
  // Three clients give the number 3 and the word for devices, one client gives its name, and none
  // leaves the row without a subtitle.
  const clients = Object.values(deviceClients);
  if (clients.length > 1) return `${clients.length} ${capitalizeFirstLetter(I18n.t('PORTS.DEVICES'))}`;
  return clients[0] && clientName(clients[0]);
};

const taggedArrow = (
  <View style={{ flexDirection: 'row', alignItems: 'center', gap: SPACING.tiny }}>
    {portArrow}
    <TavrinIcon name="tags" size="s" color={LEGACY_COLORS.secondaryButton} />
  </View>
);

/**
 * `neighbours` collects the props not named here, which is how the LLDP data and `deviceClients`
 * reach the subtitle.
 */
const Row = ({
  switchPort,
  serialNumber,
  portNumber,
  selectMode,
  selectable,
  selected,
  onPress,
  ...neighbours
}: SwitchPortListRowProps & LLDPProps) => (
  <PortListRow
    title={switchPort.name || portTitle(switchPort.is_uplink, portNumber)}
    subtitle={switchPortSubtitle(switchPort, neighbours)}
    icon={<SwitchPortIcon switchPort={switchPort} serialNumber={serialNumber} />}
    accessory={switchPortHasTags(switchPort) ? taggedArrow : undefined}
    selectMode={selectMode}
    selectable={selectable}
    selected={selected}
    onPress={onPress}
    testID={`SWITCH_PORT_ROW.${portNumber}`}
  />
);

export const SwitchPortListRowComponent = withLLDPData<SwitchPortListRowProps>(Row);

export default SwitchPortListRowComponent;
