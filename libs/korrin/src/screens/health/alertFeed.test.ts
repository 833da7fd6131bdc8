/*
 * Checks the alert feed by passing sites, clients and raw events to `feedOf` and comparing the
 * resulting words, subjects and times. The `feed` helper wraps one event in one site with two
 * clients; the last test builds two sites itself, because it is about looking up clients across
 * them.
 */
import { expect, it } from 'vitest';
import { feedOf } from './alertFeed';

const network = { id: 'N_1', name: 'Harbour Street', timeZone: 'America/Los_Angeles' };
/**
 * Both records have the same address apart from letter case, so the table below also shows that
 * the first one, `k1`, wins.
 */
const clients = [
  { id: 'k1', mac: '3e:06:30:1a:00:11', description: 'Till' },
  { id: 'k2', mac: '3E:06:30:1A:00:11', description: 'Old till' },
];
const device = { name: 'Terrace', productType: 'wireless', serial: 'P6AA-BBBB-CCCC' } as const;
const feed = (
  alertTypeId: string,
  alertData: Record<string, unknown> | null = null,
  occurredAt = '2026-01-05T21:45:00Z',
) => feedOf([{ network, clients, events: [{ alertTypeId, alertData, occurredAt, device }] }]);

// Null data must still give a full text: a missing change counts as 0, and a missing threshold
// gives 1 GB. The threshold is in KB, so 104857600 / 1024 / 1024 makes 100 GB.
it.each<[string, Record<string, unknown> | null, string, object | undefined]>([
  [
    'client_connectivity',
    { mac: '3E:06:30:1A:00:11', connected: 'true' },
    'Client is connected\nTill',
    { kind: 'client', id: 'k1' },
  ],
  // Alerts contain MAC addresses in upper case. In lower case, an address isn't recognised as the client's.
  [
    'client_connectivity',
    { mac: '3e:06:30:1a:00:11', connected: 'false' },
    'Client is disconnected\n3e:06:30:1a:00:11',
    { kind: 'client', id: undefined },
  ],
  [
    'client_connectivity',
    null,
    'Client is disconnected\nClient not found',
    { kind: 'client', id: undefined },
  ],
  ['stopped_reporting', null, 'Device is offline\nTerrace', { kind: 'device', serial: device.serial }],
  ['weekly_presence', { change: '0' }, 'Guest insights\n0 more visitors than last week', { kind: 'guests' }],
  ['weekly_presence', { change: -12 }, 'Guest insights\n12 less visitors than last week', { kind: 'guests' }],
  ['weekly_presence', null, 'Guest insights\n0 more visitors than last week', { kind: 'guests' }],
  ['weekly_skeldra', { Phishing: 12, Malware: 3 }, 'New security events\n2 new categories', undefined],
  [
    'usage_alert',
    { usageThreshold: '104857600' },
    'Network usage exceeded\n100 GB in 20 minutes',
    { kind: 'usage' },
  ],
  ['usage_alert', null, 'Network usage exceeded\n1 GB in 20 minutes', { kind: 'usage' }],
])('tells of %s with %j', (type, data, description, subject) => {
  expect(feed(type, data)).toMatchObject([{ description, networkName: 'Harbour Street' }]);
  expect(feed(type, data)[0].subject).toEqual(subject);
});

it('puts an alert into the day of its network, and leaves out what it has no words or no time for', () => {
  // Los Angeles is eight hours behind UTC in January, so 07:30 on the 5th is 23:30 on the 4th, and
  // the day label moves back too.
  expect(feed('usage_alert', null, '2026-01-05T07:30:00Z')).toMatchObject([
    { rawTime: '2026-01-04 23:30:00', itemLabelTime: 'Jan 04, 11:30 PM', labelTime: 'Jan 04, 2026' },
  ]);
  expect(feed('settings_changed')).toEqual([]);
  // Plain objects inherit `constructor`, so a lookup that didn't check for an own property would
  // find something here.
  expect(feed('constructor')).toEqual([]);
  expect(feed('usage_alert', null, 'yesterday')).toEqual([]);
});

it('finds the client that the site of the alert knows, though other sites know it, too', () => {
  const events = ['3E:06:30:1A:00:11', '3E:06:30:1A:00:12'].map((mac) => ({
    alertTypeId: 'client_connectivity',
    alertData: { mac },
    occurredAt: '2026-01-05T21:45:00Z',
    device,
  }));
  // Just the first site knows this address, so the second event has to fall back to that site and
  // name it in `networkId`. The first address is found at N_2 itself, as `k9`.
  const tablet = { id: 'k3', mac: '3e:06:30:1a:00:12', description: 'Tablet' };
  const items = feedOf([
    { network, events: [], clients: [...clients, tablet] },
    { network: { id: 'N_2' }, events, clients: [{ ...clients[0], id: 'k9' }] },
  ]);
  expect(items.map(({ subject }) => subject)).toEqual([
    { kind: 'client', id: 'k9' },
    { kind: 'client', id: 'k3', networkId: 'N_1' },
  ]);
});
