/*
 * Builds the devices that a world starts with, and lists the boxes that can still be claimed. A
 * device is made by newDevice, which derives the product type from the model's prefix, picks the
 * firmware for that type and fills the other fields with defaults that the caller may override.
 * createDevices makes new objects on each call, so a change in one world doesn't reach another. A
 * status change can also be put off, and then applies to whatever the world's list holds at that
 * moment.
 */
import { CAFE, FERNHILL, KIOSK, ROASTERY, WORKSHOP } from './business';

export type Product = 'appliance' | 'switch' | 'wireless';
export type Status = 'online' | 'offline' | 'alerting' | 'dormant';

export interface Device {
  id: string;
  serial: string;
  name: string | null;
  model: string;
  productType: Product;
  mac: string;
  organizationId: string;
  /** Absent while the device only lies in the organisation's inventory. */
  networkId?: string;
  lat: number;
  lng: number;
  address: string;
  notes: string;
  tags: string[];
  lanIp: string | null;
  wan1Ip: string | null;
  publicIp: string;
  firmware: string;
  status: Status;
  /** The device reports to the cloud, but doesn't answer live tools. */
  silent: boolean;
  claimedAt: string;
}

const ADDRESS = '14 Harbour Street, Whitstable';

/**
 * Goes by the first two letters of the model alone: QZ55 gives appliance, QH115-8P gives switch.
 * An unknown prefix gives undefined, and the caller decides what that means.
 */
const productOf = (model: string): Product | undefined =>
  model.startsWith('QZ')
    ? 'appliance'
    : model.startsWith('QH')
      ? 'switch'
      : model.startsWith('QW')
        ? 'wireless'
        : undefined;

const FIRMWARE: Record<Product, string> = {
  appliance: 'wired-18-4',
  switch: 'switch-14-32',
  wireless: 'wireless-16-9',
};

/**
 * The required fields have no default. Whatever else the caller gives wins, because it is spread
 * last; even a key that is present with the value undefined replaces its default.
 */
export const newDevice = (
  fields: Pick<Device, 'id' | 'serial' | 'model' | 'mac' | 'organizationId'> & Partial<Device>,
): Device => {
  // Needed before the object is built, as the firmware is looked up by it: QW15 gives wireless,
  // and so wireless-16-9. An unknown prefix counts as wireless too.
  const productType = productOf(fields.model) ?? 'wireless';
  return {
    name: null,
    productType,
    lat: 51.3607,
    lng: 1.0253,
    address: ADDRESS,
    notes: '',
    tags: [],
    lanIp: null,
    wan1Ip: null,
    publicIp: '203.0.113.24',
    firmware: FIRMWARE[productType],
    status: 'online',
    silent: false,
    claimedAt: '2026-03-02T09:12:00Z',
    ...fields,
  };
};

const cafe = { organizationId: FERNHILL, networkId: CAFE };

/**
 * Some names are keys for ports.ts: it knows the fitted switch by "Counter switch", and finds the
 * access points behind the ports by "Seating area" and "Terrace". Rename one here and its link is
 * lost there.
 */
export const createDevices = (): Device[] => [
  newDevice({
    ...cafe,
    id: '149624921787001',
    serial: 'P6ZF-7K3M-B8TD',
    model: 'QZ55',
    mac: '0a:6c:1e:41:07:10',
    name: 'Back office gateway',
    lanIp: '192.168.10.1',
    wan1Ip: '203.0.113.24',
  }),
  newDevice({
    ...cafe,
    id: '149624921787002',
    serial: 'P6HW-4N9P-C2XE',
    model: 'QH115-8P',
    mac: '0a:6c:1e:52:18:20',
    name: 'Counter switch',
    lanIp: '192.168.10.2',
  }),
  newDevice({
    ...cafe,
    id: '149624921787003',
    serial: 'P6WA-6R5S-D4YF',
    model: 'QW15',
    mac: '0a:6c:1e:63:29:30',
    name: 'Seating area',
    lanIp: '192.168.10.3',
    tags: ['indoor'],
  }),
  newDevice({
    ...cafe,
    id: '149624921787004',
    serial: 'P6WT-8V2U-E6ZG',
    model: 'QW65',
    mac: '0a:6c:1e:74:3a:40',
    name: 'Terrace',
    lanIp: '192.168.10.4',
    tags: ['outdoor'],
    status: 'alerting',
  }),
  newDevice({
    organizationId: FERNHILL,
    networkId: KIOSK,
    id: '149624921787011',
    serial: 'P6ZK-4M6N-L8FP',
    model: 'QZ25',
    mac: '0a:6c:1e:da:91:a0',
    name: 'Kiosk gateway',
    lanIp: '192.168.40.1',
    wan1Ip: '198.51.100.31',
    publicIp: '198.51.100.31',
    silent: true,
    address: 'Platform 1, Whitstable station',
  }),
  newDevice({
    organizationId: ROASTERY,
    networkId: WORKSHOP,
    id: '288310440912001',
    serial: 'P6WR-3J7L-F9AH',
    model: 'QW15',
    mac: '0a:6c:1e:85:4b:50',
    name: 'Workshop',
    lanIp: '10.20.0.5',
    address: '3 Kiln Lane, Canterbury',
    lat: 51.2802,
    lng: 1.0789,
    publicIp: '198.51.100.77',
  }),
];

/** Changes the status of a device after a while. If the device has gone by then, nothing happens. */
export const setStatusLater = (
  world: { devices: Device[] },
  serial: string,
  status: Status,
  milliseconds: number,
) => {
  // The search runs when the timer fires, so it sees devices added or removed in the meantime.
  // Thanks to unref, a waiting timer doesn't keep the Node process alive.
  setTimeout(() => {
    const device = world.devices.find((one) => one.serial === serial);
    if (device) device.status = status;
  }, milliseconds).unref();
};

/** Boxes that nobody has claimed yet: scan or type these serials to add hardware. */
export const shelf: { serial: string; model: string; mac: string; pluggedInAt?: string }[] = [
  { serial: 'R7KM-2B4C-G1BJ', model: 'QZ25', mac: '0a:6c:1e:96:5c:60' },
  { serial: 'R8PB-5T6V-M9GQ', model: 'QZ55', mac: '0a:6c:1e:96:5c:70' },
  { serial: 'P6HN-5D6F-H3CK', model: 'QH115-24P', mac: '0a:6c:1e:a7:6d:70' },
  { serial: 'P6WN-7G8H-J5DL', model: 'QW15', mac: '0a:6c:1e:b8:7e:80' },
  { serial: 'P6WN-9K2M-K7EM', model: 'QW65', mac: '0a:6c:1e:c9:8f:90' },
  // Is plugged into the café's switch already, and so is offered there for claiming.
  { serial: 'P6WN-3C5D-N2HR', model: 'QW15', mac: '0a:6c:1e:eb:a2:b0', pluggedInAt: CAFE },
];
