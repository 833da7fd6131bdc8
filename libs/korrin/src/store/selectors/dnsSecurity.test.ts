/*
 * Checks the DNS-security helpers and selectors, and the announcements that depend on the
 * network's devices and protection. Helpers get plain arguments, while selectors get a state from
 * stateWith. The last two tests share the state withGateway and switch conditions off by replacing
 * slices in a copy, so nothing may mutate it.
 */
import { dayjs } from '@korrin/domain/dateLibrary';
import { stateWith } from '@test/rootState';
import { describe, expect, test } from 'vitest';
import {
  calculateFromWithTimespan,
  determineActivityPageQuery,
  eventDescriptionForSecurityEvent,
  getSecurityEventsSections,
  makeRowsFromActivities,
  mapClientId,
  shouldShowSkeldraUISelector,
} from './dnsSecurity';
import { countUnreadFeatures, getWhatsNew } from './whatsNew';

describe('pages of the activity report', () => {
  // The newest event comes first, at 9,000,000, because determineActivityPageQuery takes the end
  // of later pages from the first entry.
  const loaded = Array.from({ length: 250 }, (_, i) => ({ timestamp: 9_000_000 - i }));
  const rest = { limit: 100, verdict: 'blocked' };

  // In the third case the time 0 is passed over and the end falls back to the given one, yet the
  // event still counts for the offset.
  test.each([
    ['later pages end at the newest event', false, loaded, { to: 9_000_000, offset: 250 }],
    ['nothing is loaded', false, [], { to: 9_999_999, offset: 0 }],
    ['the newest event has no time', false, [{ timestamp: 0 }], { to: 9_999_999, offset: 1 }],
    ['a first page', true, loaded, { to: 9_999_999, offset: 0 }],
  ])('%s', (_name, reset, held, expected) => {
    const query = determineActivityPageQuery(3600, reset, 9_999_999, held);
    // For an end of 9,000,000 and 3600 seconds, from is 5,400,000. It's computed with the helper
    // itself, so the test covers the choice of the end, not the subtraction.
    expect(query).toEqual({ ...rest, ...expected, from: calculateFromWithTimespan(expected.to, 3600) });
  });
});

test('events are grouped by the day of the network', () => {
  const event = (time?: string) => ({
    timestamp: time ? Date.parse(time) : 0,
    internalip: '',
    domain: '',
    policycategories: [],
  });
  // In New York the first two events fall at 21:00 and 15:00 on 10 January, so they share a day;
  // in UTC they're on different days. The third has the time 0 and is skipped.
  const events = [event('2024-01-11T02:00:00Z'), event('2024-01-10T20:00:00Z'), event()];
  const sizes = (zone: string) =>
    Object.values(makeRowsFromActivities(events, zone)).map(({ length }) => length);
  expect(sizes('America/New_York')).toEqual([2]);
  expect(sizes('UTC')).toEqual([1, 1]);
});

test('the days are named in the language that was chosen last', () => {
  const { skeldra, kvoconf } = stateWith();
  const timestamp = Date.parse('2024-01-10T12:00:00Z');
  const activity = [{ timestamp, internalip: '', domain: '', policycategories: [] }];
  const daysIn = (currentLocale: string) => {
    // The names of the days come from dayjs's global locale, while the locale in the state only
    // tells the selector to recalculate. Both have to be set.
    dayjs.locale(currentLocale);
    const state = stateWith({ skeldra: { ...skeldra, activity }, kvoconf: { ...kvoconf, currentLocale } });
    return Object.keys(getSecurityEventsSections(state));
  };
  expect(daysIn('fr')).toEqual(['mer., janv. 10, 2024']);
  // The activity array is the same in both calls, so a selector that didn't watch the locale could
  // return the French days again. Ending with English also leaves dayjs in that language.
  expect(daysIn('en')).toEqual(['Wed, Jan 10, 2024']);
});

test.each([
  ['10.0.0.1', 900, 'ann'],
  ['10.0.0.1', 1939, 'ann'],
  ['10.0.0.1', 1940, 'bob'],
  ['10.0.0.2', 1940, 'ID_NOT_FOUND'],
])('%s at %s belonged to %s', (ip, seconds, client) => {
  // Sightings are in seconds. With the 60 seconds of delay, ann holds the address until 1940, bob
  // from 1940 to 2940 and cem after that. The first holder also gets all earlier times, such as
  // 900.
  const history = {
    '10.0.0.1': [
      { id: 'ann', timestamp: 1000 },
      { id: 'bob', timestamp: 2000 },
      { id: 'cem', timestamp: 3000 },
    ],
  };
  // Events carry milliseconds, hence the factor.
  expect(mapClientId(history, ip, seconds * 1000)).toBe(client);
});

// A content category passes on whatever label it has, but a security category needs one of the
// known labels.
test.each([
  [{ type: 'content', label: 'Gambling' }, 'This website has been reported as containing Gambling content.'],
  [{ type: 'content', label: '' }, ''],
  [{ type: 'security', label: 'Phishing' }, 'This website has been reported as a phishing website.'],
  [{ type: 'security', label: 'Other' }, ''],
])('the description of %j', (category, text) => {
  expect(eventDescriptionForSecurityEvent({ policycategories: [category] })).toBe(text);
});

const announcement = { title: 'T', message: 'M' };
const gateway = { serial: 'R8PB-1', model: 'QZ55', networkId: 'N_1', productType: 'appliance' };
const network = {
  id: 'N_1',
  name: 'Café',
  organizationId: '11',
  productTypes: ['appliance'],
  timeZone: 'UTC',
};
const fresh = stateWith();
const withGateway = stateWith({
  kvoconf: { ...fresh.kvoconf, currentNetwork: 'N_1', currentOrganization: '11' },
  api: { ...fresh.api, orgNetworks: [network] },
  devices: { 'R8PB-1': gateway },
  skeldra: {
    ...fresh.skeldra,
    status: { isSkeldraProvisioned: true },
    protection: { skeldraProtectionEnabled: true },
  },
  whatsNew: {
    updated: true,
    darkMode: { ...announcement, read: true },
    qzRealtimeUsage: announcement,
    networkHealth: announcement,
    qzSecurityPolicy: announcement,
  },
});

test('DNS security shows where there is a gateway and the protection is on', () => {
  expect(shouldShowSkeldraUISelector(withGateway)).toBe(true);
  // Each of these two states lacks one condition: first the service's status and protection, then
  // the network that lists an appliance.
  expect(shouldShowSkeldraUISelector({ ...withGateway, skeldra: fresh.skeldra })).toBe(false);
  expect(shouldShowSkeldraUISelector({ ...withGateway, api: fresh.api })).toBe(false);
});

test('announcements are those that the network can use', () => {
  // networkHealth is in the state but is left out for this network, whose only product type is
  // appliance.
  expect(getWhatsNew(withGateway)).toEqual({
    darkMode: { ...announcement, read: true },
    qzRealtimeUsage: { ...announcement, screenProps: { serialNumber: 'R8PB-1' } },
    qzSecurityPolicy: announcement,
  });
  // Three announcements are shown and darkMode has been read, which leaves two.
  expect(countUnreadFeatures(withGateway)).toBe(2);
  // The screenProps must be added to a copy, not to the announcement in the store.
  expect(withGateway.whatsNew.qzRealtimeUsage).toEqual(announcement);
  expect(Object.keys(getWhatsNew({ ...withGateway, devices: {}, skeldra: fresh.skeldra }))).toEqual([
    'darkMode',
  ]);
});
