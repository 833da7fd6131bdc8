/*
 * Checks how usage data becomes coloured, labelled rows and how client events are sorted out. The
 * row helpers get plain objects, while the selectors get root states in which traffic is filed by
 * network, SSID and timespan. The label test loads the module anew for each build flavour, since
 * the labels depend on it.
 */
import { loadBuild } from '@test/loadBuild';
import { stateWith } from '@test/rootState';
import { describe, expect, it, test } from 'vitest';
import {
  applicationUsageSelector,
  assignColors,
  getClientConnectedEvents,
  getClientDisconnectedEvents,
  getClientLogs,
  processClientRusage,
} from './usage';

const colorsOf = (rows: { color?: string }[]) => assignColors(rows).map(({ color }) => color);

test('colours run through the palette and never meet their like', () => {
  // Each row must be an object of its own, because assignColors writes the colour into it. The
  // palette has seven colours, so the eighth row starts again at pie1.
  const eight = Array.from({ length: 8 }, () => ({}));
  expect(colorsOf(eight)).toEqual(['pie1', 'pie2', 'pie3', 'pie4', 'pie5', 'pie6', 'pie7', 'pie1']);
  // The first row skips pie1, because the row after it already has that colour. The last row
  // simply takes the next one, pie3.
  expect(colorsOf([{}, { color: 'pie1' }, {}])).toEqual(['pie2', 'pie1', 'pie3']);
});

test("a client's applications, unknown ones among them", () => {
  // Chess has no rule id, so its name becomes a dash. It still counts towards the total: 3 of 4 is
  // 0.75.
  const rules = { rules: { 5: { name: 'Mail' } }, ruleIdsByName: { Mail: '5' } };
  const usage = { Mail: { received: 1, sent: 0 }, Chess: { received: 2, sent: 1 } };
  expect(processClientRusage(usage, rules)).toEqual([
    { children: '-', usage: 3, percent: 0.75, color: 'pie1' },
    { children: 'Mail', usage: 1, percent: 0.25, color: 'pie2' },
  ]);
  // Without any traffic the share is 0 and not NaN, which 0 / 0 would give.
  expect(processClientRusage({ Mail: { received: 0, sent: 0 } }, rules)).toMatchObject([{ percent: 0 }]);
});

test.each([
  ['lumo', ['Secure web', 'Other applications']],
  ['enterprise', ['Miscellaneous secure web', 'Other applications']],
] as const)('%s names what the cloud cannot tell apart', async (flavour, labels) => {
  // The table of labels is filled while the module loads, so the import has to happen inside
  // loadBuild.
  const { processRusage } = await loadBuild({ flavour }, () => import('./usage'));
  const rules = { 1: { name: 'Miscellaneous secure web' }, 2: { name: 'Other' } };
  expect(processRusage({ 1: [5, 5], 2: [1, 1] }, rules).map(({ label }) => label)).toEqual(labels);
});

describe('usage by application', () => {
  const fresh = stateWith();
  // The timespan in seconds. It is part of the keys below, so it has to equal the one that the
  // state has selected, or no usage is found.
  const week = 604_800;
  const rules = { 1: { name: 'Mail', group: 'Work' }, 2: { name: 'Files', group: 'Work' } };
  // Both applications share a group, and SSID 0 has traffic of its own that differs from the
  // network's. This shows which source a row came from.
  const state = stateWith({
    kvoconf: { ...fresh.kvoconf, currentNetwork: 'N_1' },
    entities: { ...fresh.entities, networkCounterSets: { N_1: { 19: { rules } } } },
    networkUseblocks: { items: { N_1: { id: 'N_1', [week]: { rusage: { 19: { 1: [3, 3], 2: [1, 1] } } } } } },
    ssidUseblocks: { items: { [`N_1:0:${week}`]: { rusage: { 19: { 2: [1, 0] } } } } },
  });
  const usageOf = (props: Parameters<typeof applicationUsageSelector>[1]) =>
    applicationUsageSelector(state, props).map(({ id, children, usage, percent }) => [
      id,
      children,
      usage,
      percent,
    ]);
  // Received and sent are added up: 3 + 3 = 6 and 1 + 1 = 2, so the shares are 6 / 8 and 2 / 8.
  const ofNetwork = [
    ['1', 'Mail', 6, 0.75],
    ['2', 'Files', 2, 0.25],
  ];

  // SSID 1 has no stored usage and must give no rows rather than the network's. The numbers 4 and
  // -1 lie outside the range of single SSIDs, and the text '1' is not an integer, so these three
  // fall back to the network.
  test.each([
    ['the network', {}, ofNetwork],
    ['groups', { groupApplications: true }, [['1', 'Work', 8, 1]]],
    ['an SSID', { ssidNumber: 0 }, [['2', 'Files', 1, 1]]],
    ['an SSID whose usage is not known', { ssidNumber: 1 }, []],
    ['all SSIDs, as the older screens say it', { ssidNumber: 4 }, ofNetwork],
    ['all SSIDs, as the newer screens say it', { ssidNumber: -1 }, ofNetwork],
    ['a number written as text', { ssidNumber: '1' }, ofNetwork],
  ])('of %s', (_, props, rows) => {
    expect(usageOf(props)).toEqual(rows);
  });

  it('is empty before anything is loaded', () => {
    expect(applicationUsageSelector(fresh, {})).toEqual([]);
  });
});

test('events of clients', () => {
  const event = (type: string, connected: boolean | string | undefined, occurredAt: string) => ({
    type,
    clientId: 'k1',
    occurredAt,
    eventData: { connected },
  });
  const came = event('client_connectivity', true, '1');
  // A missing connected value counts as a disconnection.
  const went = event('client_connectivity', undefined, '1');
  const other = event('association', true, '2');
  // The text 'true' is neither true nor falsy, so this event is in neither list, but the log still
  // has it.
  const unread = event('client_connectivity', 'true', '3');
  const state = stateWith({ events: [came, went, other, unread] });
  expect(getClientConnectedEvents(state)).toEqual([came]);
  expect(getClientDisconnectedEvents(state)).toEqual([went]);
  // Two events at the same time share one entry, in the order in which they were stored.
  expect(getClientLogs(state, { id: 'k1' })).toEqual({ 1: [came, went], 2: [other], 3: [unread] });
  expect(getClientLogs(state, { id: 'k2' })).toBeUndefined();
});
