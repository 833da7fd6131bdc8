/*
 * Selects the clients at a switch port and the ports of a gateway. The clients come from joining
 * two sources: the switch's own reports say who is at the port, the network's client list supplies
 * the records, and an address missing from that list is dropped. Gateway ports are read through
 * Object.values, so their keys don't matter and only the number decides the order.
 */
import { portConnectedClientsByMac } from '@korrin/domain/portHelpers';
import { createSelector } from 'reselect';
import type { AppliancePort } from '../records';
import type { QzPortsState } from '../reducers/ports';
import type { RootState } from '../state';
import { clientsByMac } from './clients';
import { deviceClientsForSerialByMac } from './devices';
import { getQzPorts } from './root';

interface PortProps {
  serialNumber: string;
  portNumber: number;
}

/** The network's clients that a switch reports at a port, by hardware address. */
export const switchPortClientsSelector = createSelector(
  [
    clientsByMac,
    (state: RootState, { serialNumber }: PortProps) => deviceClientsForSerialByMac(state, serialNumber),
    (_: RootState, { portNumber }: PortProps) => portNumber,
  ],
  (clients, deviceClients, portNumber) =>
    Object.fromEntries(
      Object.keys(portConnectedClientsByMac(deviceClients, portNumber))
        .filter((mac) => Object.hasOwn(clients, mac))
        .map((mac) => [mac, clients[mac]]),
    ),
);

/**
 * One shared array for every unknown serial keeps the input of qzPortsForSerial identical between
 * calls, so its memoised result survives.
 */
const noPorts: AppliancePort[] = [];

export const qzPortsForSerialSelector = (ports: QzPortsState, serial: string) => ports[serial] ?? noPorts;

/** A gateway's ports, sorted by number. With `portNumbers`, returns only these ports. */
export const qzPortsForSerial = createSelector(
  [
    (state: RootState, serial: string) => qzPortsForSerialSelector(getQzPorts(state), serial),
    (_: RootState, _serial: string, portNumbers?: readonly number[]) => portNumbers,
  ],
  (ports, portNumbers): AppliancePort[] =>
    Object.values(ports)
      .filter(({ number }) => !portNumbers || portNumbers.includes(number))
      .sort((a, b) => a.number - b.number),
);
