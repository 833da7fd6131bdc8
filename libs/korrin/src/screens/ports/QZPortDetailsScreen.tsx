/*
 * Shows one gateway port with its place on the front, notices and facts, and lets the user enable
 * it or go to its settings. `Port` finds the port by number in the combined list at each render,
 * so it follows new readings instead of keeping a copy. `LiveWhileShown` has to wrap `Port` from
 * outside: a context provided within `Port` wouldn't reach the hooks that `Port` itself calls.
 */
import { useUpdateAppliancePort } from '@korrin/api/resources/appliance';
import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoData } from '@korrin/components/placeholders';
import { useTask } from '@korrin/components/useTask';
import { isPortEnabled, isUplinkPort } from '@korrin/domain/appliancePorts';
import { isString } from '@korrin/domain/guards';
import { DASH, portTitle } from '@korrin/domain/portHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { Device } from '@korrin/store/records';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { LayoutAnimation } from 'react-native';
import { ApplianceFront } from './ApplianceFront';
import { type GatewayPort, useCombinedAppliancePorts, VLAN_ID_LUMO } from './gatewayPorts';
import { LiveWhileShown } from './LiveWhileShown';
import { PortDisabledCard, PortUplinkCard } from './portCards';
import { PortFacts } from './portFacts';

const t = makeTranslator({ scope: 'PORTS' });

const PortInfoList = ({ port }: { port: GatewayPort }) => {
  // Gives false for a disabled port or a speed that isn't text. The `||` below turns this into a
  // dash, and does the same for an empty text.
  const speed = isPortEnabled(port) && isString(port.speed) && port.speed;
  return (
    <PortFacts
      heading={t('PORT_INFO')}
      facts={[
        { label: t('TYPE'), value: isUplinkPort(port) ? t('UPLINK') : t('LAN_ACCESS') },
        { label: t('LINK_SPEED'), value: speed || DASH },
      ]}
    />
  );
};

export interface QZPortDetailsParams {
  portNumber: number;
  device: Partial<Device>;
}

const Port = ({ portNumber, device }: QZPortDetailsParams) => {
  const navigation = useScreenNavigation();
  const networkId = useCurrentNetworkId();
  const { ports, reading } = useCombinedAppliancePorts(networkId, device.id);
  const { mutateAsync } = useUpdateAppliancePort();
  const [hasUnreadNotice, setHasUnreadNotice] = useState(true);
  // Undefined until the ports are read, and also if the device has no port of this number; the
  // checks before the final return tell these cases apart.
  const port = ports.find(({ number }) => number === portNumber);
  const { serial = '' } = device;

  const title = portTitle(isUplinkPort(port), portNumber);
  const canEdit = port !== undefined && !isUplinkPort(port);
  // As an effect event, this sees the port of the latest render although the header button is set
  // up less often. Reading `port` in the layout effect would make it a dependency and reset the
  // header whenever the port object changes.
  const edit = useEffectEvent(() => {
    if (port)
      navigation.navigate('AppliancePortSettings', {
        serialNumber: serial,
        networkId,
        selectedPorts: [port],
      });
  });
  // Runs before the screen is painted, so the title and button don't appear late. An uplink or a
  // port not yet found gets no button.
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerRight: canEdit ? () => <SettingsButton onPress={() => edit()} /> : undefined,
    });
  }, [navigation, title, canEdit]);

  // Enables the port and leaves an existing VLAN out of the request: a port in VLAN 20 sends just
  // `number`, `enabled` and `dropUntaggedTraffic`, while one without a VLAN also sends
  // `VLAN_ID_LUMO`.
  const enabling = useTask(async () => {
    // Fails the task before any request is made, since the update needs a network.
    if (!networkId) throw new Error();
    const changes = { number: portNumber, enabled: true, dropUntaggedTraffic: false };
    // If the port has a VLAN, don't send one: another administrator may have changed it meanwhile.
    const appliancePort = port?.vlan ? changes : { ...changes, vlan: VLAN_ID_LUMO };
    await mutateAsync({ networkId, portId: portNumber, appliancePort });
  });

  // The animation must be configured before the state changes, because it applies to the next
  // layout. The flag lives in this component, so the notice is back when the screen is mounted
  // anew.
  const closeNotice = () => {
    LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
    setHasUnreadNotice(false);
  };

  // An error counts only while there is no data; after a failed refresh the port known so far
  // stays on screen. With data, a missing port leads to the same placeholder, whose press reads
  // again.
  if (reading.data ? !port : reading.error) return <NoData onPress={() => void reading.refetch()} />;
  // What is left is a first reading still under way or a port being enabled.
  if (!port || !reading.data || enabling.isPending) return <LoadingSpinner visible />;
  return (
    <FullScreenContainerView withScroll testID="PORT_DETAILS_SCROLL_VIEW">
      <ApplianceFront serialNumber={serial} selectedPorts={[String(portNumber)]} hidePortStatusIcons />
      <PortUplinkCard isGateway visible={isUplinkPort(port) && hasUnreadNotice} onExit={closeNotice} />
      <PortDisabledCard visible={!isPortEnabled(port)} enablePort={() => void enabling.run()} />
      <PortInfoList port={port} />
    </FullScreenContainerView>
  );
};

/** One port of a security gateway. */
const QZPortDetailsScreen = (params: QZPortDetailsParams) => (
  <LiveWhileShown>
    <Port {...params} />
  </LiveWhileShown>
);

export default QZPortDetailsScreen;
