/*
 * Lists the devices and unfolds the tools of the one that was pressed. A switch also gets a row
 * for each port, which unfolds to the tools of that port. Opening a device mounts its tools, and
 * mounting them is what requests the clients. The port rows then read the connected clients from
 * the store, so they fill in when the answers arrive.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { HardwareRow, ProductIconSize } from '@korrin/components/deviceRows/HardwareRow';
import { determineHardwareDetails } from '@korrin/components/deviceRows/hardwareDetails';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SPACING } from '@korrin/domain/constants';
import { deviceName, getIsMeshAccessPoint } from '@korrin/domain/deviceModels';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { getPokeHosts } from '@korrin/domain/portHelpers';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import type { Device } from '@korrin/store/records';
import { clientsByMac } from '@korrin/store/selectors/clients';
import { devicesByMacSelector, devicesSelector } from '@korrin/store/selectors/devices';
import { switchPortClientsSelector } from '@korrin/store/selectors/portList';
import { Fragment, useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HardwareTroubleshootingTools } from './HardwareTroubleshootingTools';
import { PortTroubleshootingTools } from './PortTroubleshootingTools';

/**
 * Counts from 1 to 8, as index 0 becomes port 1.
 */
const PORTS = Array.from({ length: 8 }, (_, index) => index + 1);

interface PortProps {
  device: Device;
  portNumber: number;
}

/**
 * Each port keeps its own open state, so several can be open at once, unlike the devices in the
 * list. Closing the device unmounts its ports, and they start closed the next time.
 */
const Port = ({ device, portNumber }: PortProps) => {
  const { navigate } = useScreenNavigation();
  const [isOpen, setIsOpen] = useState(false);
  const { serial: serialNumber } = device;
  // The two lookups by MAC address let `getPokeHosts` match what is connected to known clients and
  // devices.
  const clients = useAppSelector(clientsByMac);
  const devices = useAppSelector(devicesByMacSelector);
  // Read even while the row is closed, since a hook can't depend on `isOpen`.
  const connected = useAppSelector((state) => switchPortClientsSelector(state, { serialNumber, portNumber }));
  return (
    <>
      <SimpleDisclosureRow onPress={() => setIsOpen(!isOpen)}>
        {I18n.t('PORTS.NUMBER', { port_number: portNumber })}
      </SimpleDisclosureRow>
      {isOpen && (
        <PortTroubleshootingTools
          portNumber={portNumber}
          device={device}
          hosts={getPokeHosts(undefined, Object.values(connected), clients, devices)}
          navigate={navigate}
        />
      )}
    </>
  );
};

const Tools = ({ device }: { device: Device }) => {
  const { getClients, getDeviceClients } = useActions();
  // Decides both whether port rows appear and whether the clients of this device are requested.
  const isSwitch = getProductType(device.model) === ProductType.switch;
  const { serial } = device;
  // Runs when the tools open and again if the serial changes. For anything but a switch the second
  // entry is just `false`, which Promise.all accepts as already settled. A failed request is
  // ignored, so the tools stay usable with what the store already holds.
  useEffect(() => {
    Promise.all([getClients(), isSwitch && getDeviceClients(serial)]).catch(() => {});
  }, [getClients, getDeviceClients, serial, isSwitch]);
  return (
    <>
      <HardwareTroubleshootingTools device={device} />
      {isSwitch && PORTS.map((port) => <Port key={port} device={device} portNumber={port} />)}
    </>
  );
};

/** Leads to the tools of each device until the hardware screens are there. */
const PlainHardwareList = () => {
  const devices = useAppSelector(devicesSelector);
  // Holds one serial, so opening a second device closes the first. Undefined means that all are
  // closed.
  const [opened, setOpened] = useState<string>();
  return (
    <FullScreenContainerView withScroll>
      {devices.map((device) => {
        const { serial, model } = device;
        const { description, deviceStatus } = determineHardwareDetails(device);
        // Pressing the open device clears the serial, and pressing another replaces it.
        const isOpen = serial === opened;
        return (
          <Fragment key={serial}>
            <View style={styles.row}>
              <HardwareRow
                showStatusIcon
                productIconSize={ProductIconSize.small}
                name={deviceName(device)}
                model={model}
                status={deviceStatus}
                description={description}
                isMeshAccessPoint={getIsMeshAccessPoint(device)}
                onPress={() => setOpened(isOpen ? undefined : serial)}
              />
            </View>
            {isOpen && <Tools device={device} />}
          </Fragment>
        );
      })}
    </FullScreenContainerView>
  );
};

/**
 * The padding belongs to the device row alone, so the tools below it set their own margins.
 */
const styles = StyleSheet.create({
  row: { paddingHorizontal: SPACING.default, paddingVertical: SPACING.small },
});

export default PlainHardwareList;
