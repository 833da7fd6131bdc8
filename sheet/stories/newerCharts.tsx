/*
 * Exports stories for pie charts, bars, signal bars and line charts, both newer and older. The
 * sample data is computed once, when the module loads, from sines and cosines instead of random
 * numbers, so the curves have the same values on each run. The stories share these arrays, so a
 * draw function must not change them; where one needs other values it builds new rows.
 */
import { KvoPieChart } from '@korrin/components/KvoPieChart';
import { LegacySingleBarGraph } from '@korrin/components/LegacySingleBarGraph';
import { UsageRow } from '@korrin/components/UsageRow';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { getIndexToGraphColorToken } from '@korrin/design/charts/graphColors';
import { LineChart } from '@korrin/design/charts/LineChart';
import { PieChartGraph } from '@korrin/design/charts/PieChartGraph';
import { SignalBars } from '@korrin/design/charts/SignalBars';
import { SingleBarGraph } from '@korrin/design/charts/SingleBarGraph';
import { Text } from '@korrin/design/Text';
import type { Story } from '../story';

/**
 * Milliseconds, the unit of the timestamps below: 60 * 60 * 1000.
 */
const HOUR = 3_600_000;
/**
 * Months count from zero here, so the 2 in the middle means March. The time is midnight in the
 * local time zone, so the number differs between zones.
 */
const start = new Date(2026, 2, 2).getTime();

/**
 * 73 hourly points, index 0 to 72, cover three full days with both ends included.
 */
const usage = Array.from({ length: 73 }, (_, index) => {
  // Makes a daily rhythm of 12 busy and 12 quiet hours. Index 0 gives 5, which is quiet; index 7
  // gives 12 and starts the busy time; index 18 gives 23 and is its last hour; index 19 wraps
  // round to 0 and is quiet again.
  const open = (index + 5) % 24 > 11 ? 1 : 0.15;
  // Values stay above zero, since the waves are smaller than the base: received lies between 400
  // and 1240 before the factor, sent between 170 and 350. At index 0 received is 0.15 * (820 + 0 +
  // 120) = 141.
  return {
    timestamp: start + index * HOUR,
    received: open * (820 + 300 * Math.sin(index * 1.9) + 120 * Math.cos(index)),
    sent: open * (260 + 90 * Math.cos(index * 1.3)),
  };
});
/**
 * The names have to match the keys of the usage rows. An entry is either a bare key or an object
 * that adds a displayName.
 */
const dimensions = [
  'timestamp',
  { name: 'received', displayName: 'Download' },
  { name: 'sent', displayName: 'Upload' },
];
const megabytes = (value: number) => `${Math.round(value)} MB`;

const letters = 'abcdefghijkl'.split('');
/**
 * 25 hourly rows with twelve series, a to l. Each series is lifted by 4 over the one before and
 * swings by at most 1, so they don't cross: a stays between -1 and 1, b between 3 and 5.
 */
const many = Array.from({ length: 25 }, (_, index) => ({
  time: start + index * HOUR,
  ...Object.fromEntries(letters.map((letter, line) => [letter, line * 4 + Math.sin(index / 3 + line)])),
}));

const applications = [
  { x: 'Video streaming', y: 420 },
  { x: 'Miscellaneous secure web', y: 260 },
  { x: 'Software updates', y: 120 },
  { x: 'Point of sale', y: 70 },
  { x: 'Mail', y: 40 },
];
/**
 * Fractions of one, not percent: 0.46 is 46 %. They add up to 0.51, so the combined bar is not
 * filled, and the zero gives a bar with no share at all.
 */
const shares = [
  { name: 'Video streaming', percentage: 0.46 },
  { name: 'Mail', percentage: 0.05 },
  { name: 'Clock', percentage: 0 },
];

const stories: Story[] = [
  {
    name: 'rings and bars',
    // The three single bars take their colour from the position in shares, while the combined bar
    // gets the entries without a colour. The signal bars run from 0 to 5 and then jump to 7.
    draw: () => (
      <Box gap="md">
        <Card>
          <Card.Header title="Top applications" />
          <Card.Content>
            <PieChartGraph data={applications} testID="APPLICATIONS" />
          </Card.Content>
        </Card>
        <Card>
          <PieChartGraph graphOnLeft data={applications.slice(0, 2)} />
        </Card>
        <Card>
          {shares.map(({ name, percentage }, index) => (
            <Box key={name} gap="2xs">
              <Text size="p2">{name}</Text>
              <SingleBarGraph data={[{ percentage, color: getIndexToGraphColorToken(index) }]} />
            </Box>
          ))}
          <SingleBarGraph testID="SHARES" data={shares} />
        </Card>
        <Card>
          {[0, 1, 2, 3, 4, 5, 7].map((bars) => (
            <SignalBars key={bars} bars={bars} />
          ))}
        </Card>
      </Box>
    ),
  },
  {
    name: 'older graphs',
    // The second UsageRow goes without children, colour and press handler. The bar's parts add up
    // to 0.8, which leaves a fifth uncovered, and the pie gets one extra slice without an x, so
    // without a name.
    draw: () => (
      <Box>
        <UsageRow renderSeparators usage={2_400_000} percent={0.62} color="pie1" onPress={() => {}}>
          Video streaming
        </UsageRow>
        <UsageRow renderSeparators usage={900} percent={0.02} usageSuffix="used" />
        <LegacySingleBarGraph
          data={[
            { percentage: 0.5, color: 'online' },
            { percentage: 0.2, color: 'alerting' },
            { percentage: 0.1, color: 'offline' },
          ]}
          graphStyles={{ width: 320 }}
        />
        <KvoPieChart data={[...applications, { y: 30 }]} innerText="980 MB" />
      </Box>
    ),
  },
  {
    name: 'lines in a card',
    draw: () => (
      <Card>
        <Card.Header title="Usage chart" description="How much of my network bandwidth am I using?" />
        <Card.Content>
          <LineChart
            size="lg"
            testID="USAGE"
            data={usage}
            dimensions={dimensions}
            yAxisFormatter={megabytes}
            yAxisMin={0}
          />
        </Card.Content>
      </Card>
    ),
  },
  {
    name: 'thresholds, areas and ranges',
    // The marked area runs from index 20 to 30, inside the second quiet stretch, which lasts from
    // 19 to 30. The range from 600 can touch received in busy hours only: quiet hours reach at
    // most 0.15 * 1240 = 186, and sent stays at or below 350.
    draw: () => (
      <Box gap="lg">
        <LineChart
          data={usage}
          dimensions={dimensions}
          thresholds={[{ value: 500 }, { value: 900 }]}
          markArea={[[{ xAxis: start + 20 * HOUR }, { xAxis: start + 30 * HOUR }]]}
        />
        <LineChart
          data={usage}
          dimensions={dimensions}
          conditionalRanges={[{ gte: 600, color: 'negative.icon.base' }]}
        />
      </Box>
    ),
  },
  {
    name: 'many, few, loading',
    // The third chart replaces sent by 5 in copies of the rows, which gives a flat line and leaves
    // the shared usage array as it is. The small chart picks b out of the twelve series, and the
    // last one gets data although it is loading.
    draw: () => (
      <Box gap="lg">
        <LineChart data={many} dimensions={['time', ...letters]} />
        <LineChart size="sm" showLegend={false} data={many} dimensions={['time', 'b']} />
        <LineChart data={usage.map((row) => ({ ...row, sent: 5 }))} dimensions={['timestamp', 'sent']} />
        <LineChart loading data={usage} dimensions={dimensions} />
      </Box>
    ),
  },
];

export default stories;
