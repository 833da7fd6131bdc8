/*
 * Shows one switch port with its status, traffic, connected devices and troubleshooting tools. The
 * store supplies the saved port and the live feed its current state; `mergePortData` joins the two
 * for most of the cards, while the title, the tags and the connected devices come from the saved
 * port. `useLivePort` builds up the traffic history as messages arrive. Editing happens on the
 * settings screen, but a disabled port can be enabled from here.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoData } from '@korrin/components/placeholders';
import { useTask } from '@korrin/components/useTask';
import { SPACING } from '@korrin/domain/constants';
import { tagsAsArray } from '@korrin/domain/deviceModels';
import {
  getChassisId,
  getPokeHosts,
  isSFPPortType,
  type LivePortMessage,
  mergePortData,
  portTitle,
  processLiveSwitchPortDataForPortNumber,
  rollingLiveTraffic,
  type TrafficSample,
} from '@korrin/domain/portHelpers';
import { switchportIsAlerting, switchportIsConnected } from '@korrin/domain/portStatus';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { clientsByMac } from '@korrin/store/selectors/clients';
import {
  deviceByIdSelector,
  deviceClientsForSerialByMac,
  devicesByMacSelector,
} from '@korrin/store/selectors/devices';
import { switchPortForSerial } from '@korrin/store/selectors/ports';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { PortConnectedDevicesComponent } from '../clients/PortConnectedDevices';
import { PortTroubleshootingTools } from '../live-tools/PortTroubleshootingTools';
import { LiveWhileShown } from './LiveWhileShown';
import { useLiveSwitchMessage } from './livePorts';
import { PortAlertingCard, PortDisabledCard, PortSFPCard, PortUplinkCard } from './portCards';
import { LiveInfoCard, PortInfoCard, VlanInfoCard } from './portFacts';
import { SwitchFront } from './SwitchFront';
import { refreshSwitchPorts } from './switchPortQueries';
import { TagsInputCard } from './TagsInputCard';
import { useLoadPorts } from './useLoadPorts';

/**
 * `deviceId` leads to the device and its live messages, `serialNumber` to the ports and clients in
 * the store, and `portNumber` picks the port from both.
 */
export interface SwitchPortsDetailsParams {
  deviceId: string;
  serialNumber: string;
  portNumber: number;
}

/** Returns the live status of one port, and its traffic over the last few messages from the switch. */
const useLivePort = (deviceId: string, portNumber: number) => {
  const message = useLiveSwitchMessage(deviceId);
  // The message that was handled last. It keeps a render for some other reason from adding the
  // same sample to the traffic twice.
  const [seen, setSeen] = useState<LivePortMessage>();
  const [traffic, setTraffic] = useState<readonly TrafficSample[]>([]);
  const live = message && processLiveSwitchPortDataForPortNumber(message, portNumber);
  // State is set during rendering, so React renders again at once with the new values. `setSeen`
  // has to run for every new message, even one without data for this port: it makes the condition
  // false on the next pass, and without it the rendering would loop.
  if (message !== seen) {
    setSeen(message);
    // A message without data for this port leaves the history as it is. If the port is there but a
    // byte counter is missing, the counter is taken as 0.
    if (message && live) {
      setTraffic(rollingLiveTraffic(traffic, message.ts, live.tx_bytes ?? 0, live.rx_bytes ?? 0));
    }
  }
  return { live, traffic };
};

const Port = ({ deviceId, serialNumber, portNumber }: SwitchPortsDetailsParams) => {
  const navigation = useScreenNavigation();
  const { navigate } = navigation;
  const { updateSwitchPorts } = useActions();
  const device = useAppSelector((state) => deviceByIdSelector(state, { id: deviceId }));
  const stored = useAppSelector((state) => switchPortForSerial(state, serialNumber, portNumber));
  const deviceClients = useAppSelector((state) => deviceClientsForSerialByMac(state, serialNumber));
  const clients = useAppSelector(clientsByMac);
  const devices = useAppSelector(devicesByMacSelector);
  const { live, traffic } = useLivePort(deviceId, portNumber);
  const reading = useLoadPorts([{ id: deviceId, serial: serialNumber }]);
  // The refresh runs after a failed update too. It isn't awaited, so the task is over as soon as
  // the update is.
  const enabling = useTask(async (id: string | undefined) => {
    try {
      await updateSwitchPorts(serialNumber, id, { enabled: true });
    } finally {
      // Front panels read the ports from the query cache, which `updateSwitchPorts` doesn't update.
      void refreshSwitchPorts(serialNumber);
    }
  });
  // These flags last as long as the component, so a closed card stays closed until the screen is
  // opened again or moves to another port. The uplink and SFP cards share `hasUnreadMessage`, and
  // closing one closes both.
  const [hasUnreadAlert, setHasUnreadAlert] = useState(true);
  const [hasUnreadMessage, setHasUnreadMessage] = useState(true);

  const title = stored?.name || portTitle(stored?.is_uplink, portNumber);
  // Stays undefined for an uplink and for a port that isn't in the store yet, and the header then
  // has no settings button.
  const editableId = stored?.is_uplink ? undefined : stored?.id;
  // Gives the header callback the latest `refetch` without making it a dependency, which would set
  // the header options again whenever the function changed.
  const reload = useEffectEvent(reading.refetch);
  useLayoutEffect(() => {
    const edit = (id: string) =>
      navigation.navigate('SwitchPortSettings', {
        serialNumber,
        portIds: [id],
        // The settings screen saves on its own, so the port is loaded again here to show the new
        // values.
        onDismiss: () => void reload(),
      });
    navigation.setOptions({
      title,
      headerRight: editableId ? () => <SettingsButton onPress={() => edit(editableId)} /> : undefined,
    });
  }, [navigation, title, editableId, serialNumber]);

  const port = mergePortData(stored, live, deviceClients);
  // Nothing below can be shown without a saved port, even if live data has arrived. During loading
  // this gives a spinner, and afterwards a placeholder that loads again when pressed. Later loads
  // keep the page and put the spinner over it.
  if (!stored || !port) {
    return reading.isFetching ? (
      <LoadingSpinner visible />
    ) : (
      <NoData onPress={() => void reading.refetch()} />
    );
  }

  // Takes the setter of a flag and returns the handler for the card's exit. The animation has to
  // be configured before the state changes, because it applies to the next layout.
  const close = (forget: (isUnread: boolean) => void) => () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    forget(false);
  };
  // Also hides the card for a disabled port, so that enabling can't be started again while it is
  // under way.
  const isBusy = reading.isFetching || enabling.isPending;
  const isUplink = Boolean(port.is_uplink);
  const isEnabled = Boolean(port.enabled);
  const isSFP = isSFPPortType(port.type);
  // Taken from the merged port, for the troubleshooting tools. The list of connected devices gets
  // the address from the saved port instead.
  const lldpMac = getChassisId(port);
  return (
    <View style={styles.fill}>
      <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
        <SwitchFront serialNumber={serialNumber} selectedPorts={[String(portNumber)]} />
        <PortAlertingCard
          visible={hasUnreadAlert && switchportIsAlerting(port)}
          portTitle={portTitle(isUplink, portNumber)}
          port={port}
          onExit={close(setHasUnreadAlert)}
          showContactSupport={() => navigate('SearchSubject')}
        />
        {stored.enabled && !stored.is_uplink && (
          <PortConnectedDevicesComponent
            lldpMac={getChassisId(stored)}
            isConnected={switchportIsConnected(stored)}
            serialNumber={serialNumber}
            portNumber={portNumber}
            navigate={navigate}
          />
        )}
        <PortUplinkCard visible={hasUnreadMessage && isUplink} onExit={close(setHasUnreadMessage)} />
        {isEnabled && !isUplink && (
          <PortTroubleshootingTools
            hosts={getPokeHosts(lldpMac, port.connectedClients, clients, devices)}
            device={device}
            enabled={!isSFP}
            portNumber={portNumber}
            lldpMac={lldpMac}
            navigate={navigate}
          />
        )}
        {isEnabled && <LiveInfoCard traffic={traffic} milliwatts={port.power_consumption_mw} />}
        <PortSFPCard visible={isEnabled && hasUnreadMessage && isSFP} onExit={close(setHasUnreadMessage)} />
        <PortDisabledCard visible={!isEnabled && !isBusy} enablePort={() => void enabling.run(stored.id)} />
        <TagsInputCard title={I18n.t('PORTS.PORT_TAGS.TITLE')} tags={tagsAsArray(stored.tags)} isReadOnly />
        <PortInfoCard port={port} />
        <VlanInfoCard port={port} />
      </FullScreenContainerView>
      <LoadingSpinner visible={isBusy} />
    </View>
  );
};

/** One port of a switch: what is connected to it, its status, and tools for problems. */
const SwitchPortsDetailsScreen = (params: SwitchPortsDetailsParams) => (
  <LiveWhileShown>
    {/* The params may change to another port. The `key` keeps the traffic of the two apart. */}
    <Port key={`${params.serialNumber} ${params.portNumber}`} {...params} />
  </LiveWhileShown>
);

const styles = StyleSheet.create({
  fill: { flex: 1 },
  content: { paddingBottom: SPACING.extraLarge },
});

export default SwitchPortsDetailsScreen;
