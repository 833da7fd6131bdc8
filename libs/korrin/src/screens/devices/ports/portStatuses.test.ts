/*
 * Checks how stored ports and live reports are joined, and which state, indicator and filters come
 * out. The gateway tests share the `live` list and build their ports with `port`, while the switch
 * test runs once for each row of its table.
 */
import type { AppliancePort } from '@korrin/api/resources/appliance';
import { expect, it } from 'vitest';
import {
  combineAppliancePorts,
  deriveAppliancePortStatus,
  deriveSwitchPortStatus,
  portFilterMap,
} from './portStatuses';

const port = (number: number, enabled = true): AppliancePort => ({
  number,
  enabled,
  type: 'access',
  vlan: 1,
  dropUntaggedTraffic: false,
});

/**
 * The position decides the port: the first entry belongs to port 1. Each `speed` names its port,
 * so a wrong lookup shows up in the result.
 */
const live = [
  { carrier: true, speed: 'of port 1' },
  { carrier: true, using_poe: true, speed: 'of port 2' },
  { carrier: true, using_poe: true, speed: 'of port 3' },
  { carrier: false, speed: 'of port 4' },
];

it("finds a gateway's ports by their numbers, wherever the cloud lists them", () => {
  const ports = [port(4), port(2), port(3, false), port(9)];
  expect(combineAppliancePorts(ports, live).map(({ number, speed }) => [number, speed])).toEqual([
    [1, 'of port 1'],
    [4, 'of port 4'],
    [2, 'of port 2'],
    [3, 'of port 3'],
    [9, undefined],
  ]);
  // Port 3 has a carrier and uses PoE in `live`, but it is disabled, so neither shows. Port 9 has
  // no live entry and counts as disconnected.
  const statuses = deriveAppliancePortStatus(ports, live);
  expect(statuses).toEqual({
    1: { state: 'fullSpeed', indicator: 'uplink' },
    2: { state: 'fullSpeed', indicator: 'active' },
    3: { state: 'disabled' },
    4: { state: 'disconnected' },
    9: { state: 'disconnected' },
  });
  expect(portFilterMap(statuses)).toMatchObject({
    1: ['online', 'uplink'],
    2: ['online', 'poe'],
    3: ['disabled'],
  });
});

it('knows a gateway that has not said anything yet', () => {
  expect(combineAppliancePorts([port(2)], [])).toEqual([{ number: 1 }, port(2)]);
  expect(deriveAppliancePortStatus()).toEqual({ 1: { state: 'disconnected', indicator: 'uplink' } });
});

const CONNECTED = 3;
const POE_DENIED = 256;

it.each([
  [
    { curr_status: CONNECTED, using_poe: true },
    { state: 'fullSpeed', indicator: 'active' },
  ],
  [
    { curr_status: POE_DENIED, using_poe: true, is_uplink: true },
    { state: 'warning', indicator: 'uplink' },
  ],
  [{ curr_status: 0 }, { state: 'disconnected' }],
  [undefined, { state: 'disconnected' }],
])('draws a switch port that says %j', (status, drawn) => {
  const ports = [
    { portId: '1', enabled: true },
    { portId: '2', enabled: false },
  ];
  // Both ports get the same live status, so port 2 proves for each row that the disabled setting
  // wins.
  expect(deriveSwitchPortStatus(ports, { 1: status, 2: status })).toEqual({
    1: drawn,
    2: { state: 'disabled' },
  });
});
