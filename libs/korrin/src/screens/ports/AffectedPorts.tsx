/*
 * Tells the user of a settings screen which ports a change will touch. The ports are looked up in
 * the store by serial number and id: a single one is shown with its icon and whatever is connected
 * to it, and several are shown as a list of numbers. The list can also be used by itself, as the
 * settings of a gateway's ports do, when the numbers are already known and no lookup is needed.
 */
import { KvoText } from '@korrin/components/KvoText';
import { type LLDPGiven, type LLDPProps, withLLDPData } from '@korrin/components/liveSubscriptions';
import { useScreenNavigation } from '@korrin/components/navigation';
import { TouchableText } from '@korrin/components/TouchableText';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { deviceName } from '@korrin/domain/deviceModels';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { getChassisId, type PrivateSwitchPort, portNumberOfSwitchPort } from '@korrin/domain/portHelpers';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { clientName } from '@korrin/store/selectors/clientDescriptors';
import { switchPortsForSerialWithIds } from '@korrin/store/selectors/ports';
import { StyleSheet, View } from 'react-native';
import { PortIconSizes } from './PortIcon';
import { SwitchPortIcon } from './SwitchPortIcon';

interface AffectedPortProps extends LLDPGiven {
  port: PrivateSwitchPort;
}

const AffectedPort = withLLDPData<AffectedPortProps>(
  ({ port, lldpMac, lldpDevice, lldpClient, deviceClients }: AffectedPortProps & LLDPProps) => {
    const { navigate } = useScreenNavigation();
    const clients = Object.values(deviceClients);
    // Undefined when the port has no clients, which the cases below rely on.
    const [first] = clients;
    const openClient = (id: string) => navigate('ClientDetails', { id });

    // The first case that fits wins, so the order matters: uplink, neighbouring device,
    // neighbouring client, then the list of clients. A result without a function is drawn as plain
    // text instead of something to press.
    const [text, open] = ((): [string, (() => void)?] => {
      // Comes first, so that an uplink is named as the internet connection even if a device has
      // announced itself there.
      if (port.is_uplink) return [I18n.t('PORTS.INTERNET_CONNECTION')];
      if (lldpDevice) {
        const { serial } = lldpDevice;
        return [
          deviceName(lldpDevice) || lldpMac || '',
          () => navigate('HardwareDetails', { serialNumber: serial }),
        ];
      }
      if (lldpClient) {
        // If the neighbouring client has no id of its own, the first client of the port is opened
        // instead.
        return [clientName(lldpClient) || lldpMac || '', () => openClient(lldpClient.id ?? first?.id)];
      }
      const client_word = I18n.t(CLIENTS);
      if (!first) return [I18n.t('PORTS.NO_CONNECTED_CLIENTS', { client_word })];
      if (clients.length === 1) return [clientName(first), () => openClient(first.id)];
      // With two or more clients, the text gives their number, and a press opens a list that is
      // filtered to just their ids.
      return [
        `${clients.length} ${capitalizeFirstLetter(I18n.t('PORTS.DEVICES'))}`,
        () =>
          navigate('ClientList', {
            title: I18n.t('CLIENTS_LIST.TITLE', { client_word }),
            customFilter: CUSTOM_FILTERS.CLIENTS.byIds(clients.map(({ id }) => id)),
          }),
      ];
    })();
    return (
      <View style={styles.port}>
        <SwitchPortIcon switchPort={port} size={PortIconSizes.extraSmall} />
        {open ? <TouchableText text={text} textStyle="default" onPress={open} /> : <KvoText>{text}</KvoText>}
      </View>
    );
  },
);

interface AffectedPortsProps {
  serialNumber: string;
  /** The ids that the ports have in the store, such as "12_5". */
  portIds: readonly string[];
}

/** Shows what a change will affect: what is connected to the port, or the numbers of several ports. */
export const AffectedPorts = ({ serialNumber, portIds }: AffectedPortsProps) => {
  const ports = useAppSelector((state) => switchPortsForSerialWithIds(state, serialNumber, portIds));
  const [port] = ports;
  // Without a matching port in the store there is nothing to describe, so the line is left out.
  if (!port) return null;
  if (ports.length === 1) {
    return (
      <AffectedPort
        port={port}
        serialNumber={serialNumber}
        portNumber={portNumberOfSwitchPort(port) ?? 0}
        lldpMac={getChassisId(port)}
      />
    );
  }
  return <AffectedPortNumbers numbers={ports.map(portNumberOfSwitchPort)} />;
};

/**
 * Numbers 3 and 4 are shown as "3, 4" after the description, in the order in which they are given.
 */
export const AffectedPortNumbers = ({ numbers }: { numbers: readonly (number | undefined)[] }) => (
  <KvoText textStyle="smallSecondary" screenStyles={styles.numbers}>
    {`${I18n.t('PORTS.SETTINGS.DESCRIPTION')} ${numbers.join(', ')}`}
  </KvoText>
);

const styles = StyleSheet.create({
  port: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: SPACING.small,
    marginHorizontal: SPACING.default,
  },
  numbers: { marginHorizontal: SPACING.default },
});
