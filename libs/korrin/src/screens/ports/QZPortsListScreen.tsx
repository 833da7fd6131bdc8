/*
 * Lists a gateway's ports below a drawing of its front, where a tap opens a port or, in select
 * mode, picks it. The rows and the drawing both end in `press`, so the two places follow the same
 * rules. `usePortPicker` holds the mode and the picked numbers, which its callback turns back into
 * ports for the settings screen. The outer component sets the title and puts the live context
 * around everything that reads ports.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoTable } from '@korrin/components/KvoTable';
import { useScreenNavigation } from '@korrin/components/navigation';
import { getPortsToDisplay, isPortEnabled, isUplinkPort } from '@korrin/domain/appliancePorts';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { portTitle } from '@korrin/domain/portHelpers';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect } from 'react';
import { ApplianceFront } from './ApplianceFront';
import { type GatewayPort, useCombinedAppliancePorts } from './gatewayPorts';
import { LiveWhileShown } from './LiveWhileShown';
import { QZPortIcon } from './PortIcon';
import { PortListRow } from './PortListRow';
import { usePortPicker } from './usePortPicker';

export interface QZPortsListParams {
  title?: string;
  serialNumber: string;
  /**
   * Receives the whole list at once, after `getPortsToDisplay`. It limits the table, not the
   * drawing.
   */
  filter?: (ports: GatewayPort[]) => GatewayPort[];
  device: Partial<Device>;
}

const Ports = ({ serialNumber, filter = CUSTOM_FILTERS.DEFAULT, device }: QZPortsListParams) => {
  const { navigate } = useScreenNavigation();
  const networkId = useCurrentNetworkId();
  const { ports, reading } = useCombinedAppliancePorts(networkId, device.id);
  // Picks are kept as port numbers and looked up in `ports` when editing starts, so no outdated
  // port object is carried along. A number that is no longer found is dropped: with 2 and 5 picked
  // and just 2 in the list, only port 2 is passed on.
  const { selectMode, picked, setPicked } = usePortPicker<number>((numbers) =>
    navigate('AppliancePortSettings', {
      serialNumber,
      networkId,
      selectedPorts: numbers.flatMap((number) => ports.find((port) => port.number === number) ?? []),
    }),
  );
  // With 2 and 3 picked, pressing 3 leaves 2, and pressing 4 gives 2, 3 and 4. An uplink can be
  // opened but not picked. The check is needed here as well as in the row's `selectable`, because
  // a press on the drawing doesn't pass through a row.
  const press = (port: GatewayPort) => {
    const { number } = port;
    if (!selectMode) navigate('QZPortDetails', { portNumber: number, device });
    else if (picked.includes(number)) setPicked(picked.filter((other) => other !== number));
    else if (!isUplinkPort(port)) setPicked([...picked, number]);
  };

  // The mode and the picks go to the table as `extraData`, since neither is part of `data` and the
  // rows depend on both.
  return (
    <>
      <ApplianceFront
        serialNumber={serialNumber}
        selectedPorts={picked.length > 0 ? picked.map(String) : undefined}
        onPressPort={(portId) => {
          // The drawing gives the id as text, so the number is converted for the comparison. All
          // ports are searched, including those the filter hides from the table; an id that isn't
          // found, as before the first reading, does nothing.
          const port = ports.find(({ number }) => String(number) === portId);
          if (port) press(port);
        }}
      />
      <KvoTable<{ port: GatewayPort }>
        reading={reading}
        data={reading.data ? filter(getPortsToDisplay(ports)).map((port) => ({ port })) : []}
        keyExtractor={({ port }) => String(port.number)}
        onRefresh={reading.refetch}
        extraData={[selectMode, picked]}
        scrollViewTestID="PORTS_LIST_SCROLL_VIEW"
        onPress={({ port }) => press(port)}
        renderRow={({ port, onPress }) => (
          <PortListRow
            title={portTitle(isUplinkPort(port), port.number)}
            subtitle={isPortEnabled(port) ? undefined : I18n.t('DISABLED')}
            icon={<QZPortIcon livePortData={port} />}
            selectMode={selectMode}
            selectable={!selectMode || !isUplinkPort(port)}
            selected={picked.includes(port.number)}
            onPress={onPress}
            testID={`PORT_${port.number}.${port.enabled ? 'ENABLED' : 'DISABLED'}`}
          />
        )}
      />
    </>
  );
};

/** The ports of a security gateway, of which several can be picked and edited at once. */
const QZPortsListScreen = (params: QZPortsListParams) => {
  const { title } = params;
  const navigation = useScreenNavigation();
  // A layout effect, so the title is in place before the screen is painted.
  useLayoutEffect(() => navigation.setOptions({ title }), [navigation, title]);
  return (
    <LiveWhileShown>
      <FullScreenContainerView>
        <Ports {...params} />
      </FullScreenContainerView>
    </LiveWhileShown>
  );
};

export default QZPortsListScreen;
