/*
 * Checks the formatters and aggregators on handmade messages, without a connection or React.
 * Tables of cases pin down the rounding, the limits and the treatment of missing data. The ping
 * cases send several messages through formatter and aggregator in turn, as a running feed would.
 */
import { describe, expect, it } from 'vitest';
import {
  aggregatePingStats,
  aggregateTracerouteChunks,
  formatCableTest,
  formatGatewayPorts,
  formatImageSettings,
  formatPings,
  formatThroughput,
} from './formats';

const message = (data?: unknown) => ({ channel: '/node/1/A', data });

describe('a cable', () => {
  const good = '0:ok';
  const bad = '2:short';
  // Builds a message with one port whose pairs have the given states. The default lengths add up
  // to 22, which explains the expected values: 22 / 3 rounds to 7, 22 / 2 is 11, and 22 / 4 = 5.5
  // rounds to 6. Fibre gives 1 or 0 instead, depending on whether the test passed.
  const port = (curlink: string | undefined, pairs: string[], lengths = [10, 12, 0, 0]) => ({
    ports: [
      {
        curlink,
        ...Object.fromEntries(
          pairs.flatMap((state, i) => [
            [`st${i}`, state],
            [`len${i}`, lengths[i]],
          ]),
        ),
      },
    ],
  });
  it.each([
    ['with a bad third pair fails a gigabit link', port('1Gfdx', [good, good, bad, good]), false, '1Gfdx', 7],
    [
      'with two good pairs does for a slower link',
      port('100Mfdx', [good, good, bad, bad]),
      true,
      '100Mfdx',
      11,
    ],
    ['without a link fails', port('down', [good, good, good, good]), false, 'Down', 6],
    ['of fibre has no length', port('sfp', [good, good, good, good]), true, 'Sfp', 1],
    ['that is broken has none either', port('sfp', [good, good, good, bad]), false, 'Sfp', 0],
    [
      'on a link without a name still has a result',
      port(undefined, [good, good, bad, bad]),
      true,
      undefined,
      11,
    ],
  ])('%s', (_, data, status, linkType, length) => {
    expect(formatCableTest(message(data))).toMatchObject({ status, linkType, length });
  });
  it('is unknown without a port', () => {
    expect([undefined, {}, { ports: [] }].map((data) => formatCableTest(message(data)))).toEqual([
      undefined,
      undefined,
      undefined,
    ]);
  });
});

// The `null` before it must become an empty record. If it were dropped, port 1 would move to index
// 0.
it("finds a gateway's port by its number, whatever is said of the ones before", () => {
  expect(formatGatewayPorts(message([null, { carrier: true }]))?.[1]).toEqual({ carrier: true });
  expect(formatGatewayPorts(message())).toBeUndefined();
});

describe('pings', () => {
  // Starts with `undefined`, as a new run does, and feeds each result into the next call.
  const run = (...messages: unknown[][]) =>
    messages.reduce<ReturnType<typeof aggregatePingStats>>(
      (stats, pings) => aggregatePingStats(stats, formatPings(message({ pings }))),
      undefined,
    );
  // One lost ping of three is 100 / 3 percent. With another lost one it's two of four, so 50,
  // while the average stays at (12 + 20) / 2 = 16. In the last row, the entry without `latencyV4`
  // counts as lost.
  it.each([
    ['counts lost ones apart', [[12, -1, 20]], [12, 20], 100 / 3, 16],
    ['goes on with the next message', [[12, -1, 20], [-1]], [12, 20], 50, 16],
    ['has no latency when all are lost', [[-1], [-1]], [], 100, 0],
    ['reads either kind of entry', [[{ latencyV6: 8 }, { latencyV4: 30 }]], [30], 50, 30],
  ])('%s', (_, messages, pings, lossRate, averageLatency) => {
    expect(run(...messages)).toMatchObject({ pings, lossRate, averageLatency });
  });
  it('has nothing to tell without pings', () => {
    expect([formatPings(message({ pings: [] })), formatPings(message())]).toEqual([undefined, undefined]);
  });
});

// The values are multiplied by 8 first: 128 becomes 1024, which is exactly one step above `Kbps`.
// 0.01 becomes 0.08, which has no smaller unit to go to.
it.each([
  [0, '0 bps'],
  [1, '8.00 Kbps'],
  [128, '1.00 Mbps'],
  [1000, '7.81 Mbps'],
  [0.01, '0.08 Kbps'],
  [undefined, undefined],
])('shows a throughput of %s as %s', (speed, text) => {
  expect(formatThroughput(message({ 'dl_speed#': speed }))).toBe(text);
});

it('joins the output of a command', () => {
  expect(aggregateTracerouteChunks(aggregateTracerouteChunks(undefined, 'a'), 'b')).toBe('ab');
});

it('maps image settings, and hands on why there are none', () => {
  expect(formatImageSettings(message({ failed: 'busy' }))).toEqual({ failed: 'busy' });
  expect(formatImageSettings(message({ image_settings: { crop_x: 3 } }))).toMatchObject({ cropX: 3 });
  expect(formatImageSettings(message({}))).toBeUndefined();
});
