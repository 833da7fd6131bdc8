import { CAFE, WORKSHOP } from './business';
import { amount, chance } from './rhythm';

/** A phone, laptop or till that the hardware has seen. */
export interface Client {
  id: string;
  networkId: string;
  mac: string;
  /** The name that an administrator has given. Without one, the app shows the MAC address. */
  description: string | null;
  manufacturer: string;
  os: string | null;
  kind: string;
  ip: string;
  vlan: string;
  /** The SSID's number. Clients on a cable have the `port` of a switch instead. */
  ssid: number | null;
  port: string | null;
  deviceSerial: string;
  online: boolean;
  /** Kilobytes a minute at the busiest time. */
  weight: number;
  firstSeen: number;
  minutesAgo: number;
  /** The client's policy on cable, and by SSID number: "-1" normal, "0" always allowed, "1" blocked, else a group policy's id. */
  policies: { wired: string; ssids: Record<number, string> };
  blockedMessage: string | null;
  notes: string | null;
}

type Row = [
  string,
  string | null,
  string,
  string | null,
  string,
  number | null,
  string | null,
  string,
  number,
  number,
];

const SEATS = 'P6WA-6R5S-D4YF';
const TERRACE = 'P6WT-8V2U-E6ZG';
const SWITCH = 'P6HW-4N9P-C2XE';

// The columns: MAC address, name, maker, system, kind, SSID, port, device, weight, minutes since last seen
const CAFE_CLIENTS: Row[] = [
  [
    '3e:06:30:1a:00:11',
    'Till at the counter',
    'Lightbell',
    'Android',
    'Point of sale',
    null,
    '3',
    SWITCH,
    220,
    0,
  ],
  ['3e:06:30:1a:00:12', 'Terrace till', 'Lightbell', 'Android', 'Point of sale', 2, null, TERRACE, 140, 0],
  ['02:1b:a9:2b:00:21', 'Receipt printer', 'Paperoak', null, 'Printer', null, '4', SWITCH, 3, 0],
  ['02:11:32:3c:00:31', 'Music box', 'Tonwerk', 'Linux', 'Media player', null, '5', SWITCH, 460, 0],
  ['a6:83:e7:4d:00:41', "Ada's laptop", 'Pomona', 'macOS', 'Laptop', 0, null, SEATS, 900, 0],
  ['f2:18:98:5e:00:51', 'Office desktop', 'Keystone', 'Windows', 'Desktop', null, '6', SWITCH, 640, 12],
  ['5e:f7:e6:6f:00:61', null, 'Pomona', 'iOS', 'Smartphone', 1, null, SEATS, 120, 0],
  ['8e:85:90:70:00:71', null, 'Pomona', 'iOS', 'Tablet', 1, null, SEATS, 310, 0],
  ['da:0b:9a:81:00:81', null, 'Haneul', 'Android', 'Smartphone', 1, null, TERRACE, 90, 2],
  ['e6:5f:01:92:00:91', 'Oven sensor', 'Brambleworks', 'Linux', 'Sensor', 0, null, SEATS, 1, 0],
  ['b2:be:76:a3:00:a1', null, 'Haneul', 'Android', 'Smartphone', 1, null, SEATS, 75, 46],
  ['9e:b6:d0:b4:00:b1', 'Window seat laptop', 'Keystone', 'Windows', 'Laptop', 1, null, SEATS, 2600, 0],
  ['2a:6c:07:c5:00:c1', null, 'Kestrel', 'Android', 'Smartphone', 1, null, TERRACE, 60, 190],
  ['72:ee:50:d6:00:d1', 'Door camera', 'Lintel', 'Linux', 'Camera', null, '7', SWITCH, 380, 0],
];

const WORKSHOP_CLIENTS: Row[] = [
  ['a6:83:e7:e7:00:e1', "Milo's laptop", 'Pomona', 'macOS', 'Laptop', 0, null, 'P6WR-3J7L-F9AH', 500, 0],
  ['e6:5f:01:f8:00:f1', 'Roaster', 'Brambleworks', 'Linux', 'Sensor', 0, null, 'P6WR-3J7L-F9AH', 14, 0],
];

const fromRow =
  (networkId: string, prefix: string) =>
  (
    [mac, description, manufacturer, os, kind, ssid, port, deviceSerial, weight, minutesAgo]: Row,
    i: number,
  ): Client => ({
    id: `k${(0x74593a + i * 4099 + Math.floor(chance(mac) * 4000)).toString(16)}`,
    networkId,
    mac,
    description,
    manufacturer,
    os,
    kind,
    ip: `${prefix}.${20 + i}`,
    vlan: ssid === 1 ? '30' : ssid === 2 ? '20' : '1',
    ssid,
    port,
    deviceSerial,
    online: minutesAgo === 0,
    weight,
    firstSeen: Date.UTC(2026, 8, 1 + i, 8) / 1000,
    minutesAgo,
    policies: { wired: '-1', ssids: {} },
    blockedMessage: null,
    notes: null,
  });

export const createClients = (): Client[] => [
  ...CAFE_CLIENTS.map(fromRow(CAFE, '192.168.10')),
  ...WORKSHOP_CLIENTS.map(fromRow(WORKSHOP, '10.20.0')),
];

/** Kilobytes over the last `timespan` seconds. */
export const usageOf = (client: Client, timespan: number) => {
  const total = amount(client.id, client.weight, timespan);
  const sent = Math.round(total * (0.08 + 0.1 * chance(client.mac)));
  return { sent, recv: total - sent, total };
};

export const clientsIn = (world: { clients: Client[] }, network: { id: string }): Client[] =>
  world.clients.filter(({ networkId }) => networkId === network.id);
