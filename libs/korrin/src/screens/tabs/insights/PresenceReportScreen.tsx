/*
 * Shows the full visitor report as three cards for proximity, engagement and loyalty, each with a
 * few figures above a line chart. One report is fetched and summarised once, and each card takes
 * its own part of that summary. If a query fails, `Waiting` takes the place of all three cards.
 */
import { useScreenParams } from '@korrin/components/navigation';
import { Waiting } from '@korrin/components/newer/Waiting';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { LineChart, type LineChartProps } from '@korrin/design/charts/LineChart';
import { Screen } from '@korrin/design/Screen';
import { Heading, Text } from '@korrin/design/Text';
import { failedOf } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { formatVisitLength, summarizePresence, usePresence, usePresenceTimeFormatter } from './presence';

const t = makeTranslator({ scope: 'LOCATION_ANALYTICS' });

/**
 * This and the two functions below describe the charts' lines. They are functions so that the
 * translation happens at render. Each `name` has to match a field in the rows of the same card,
 * here `summary.proximity`.
 */
const proximityLines = () => [
  'timestamp',
  { name: 'visitors', displayName: t('PROXIMITY_CARD.VISITORS') },
  { name: 'passerby', displayName: t('PROXIMITY_CARD.PASSERSBY') },
];
/**
 * Goes with the rows in `summary.engagement`, one line for each range of visit length.
 */
const engagementLines = () => [
  'timestamp',
  { name: 'fiveToTwentyMin', displayName: t('ENGAGEMENT_CARD.FIVE_TWENTY_MIN') },
  { name: 'twentyToSixtyMin', displayName: t('ENGAGEMENT_CARD.TWENTY_SIXTY_MIN') },
  { name: 'oneHrToSixHrs', displayName: t('ENGAGEMENT_CARD.ONE_SIX_HRS') },
  { name: 'sixPlusHrs', displayName: t('ENGAGEMENT_CARD.SIX_PLUS_HRS') },
];
/**
 * Goes with the rows in `summary.loyalty`.
 */
const loyaltyLines = () => [
  'timestamp',
  { name: 'firstTime', displayName: t('LOYALTY_CARD.FIRST_TIME') },
  { name: 'daily', displayName: t('LOYALTY_CARD.DAILY') },
  { name: 'weekly', displayName: t('LOYALTY_CARD.WEEKLY') },
  { name: 'occasionally', displayName: t('LOYALTY_CARD.OCCASIONAL') },
];

interface ReportCardProps extends Pick<LineChartProps, 'data' | 'dimensions'> {
  /**
   * Both the test id and the translation keys are built from this. `LOYALTY` gives
   * `PRESENCE_REPORT.LOYALTY` and, with the scope of `t`,
   * `LOCATION_ANALYTICS.LOYALTY_CARD.HEADING`. A new name needs a heading and a subheading among
   * the translations.
   */
  name: 'PROXIMITY' | 'ENGAGEMENT' | 'LOYALTY';
  isLoading: boolean;
  /**
   * The label is also the React key, so two figures on one card mustn't share a label.
   */
  figures: readonly { value: string | number; label: string }[];
}

/**
 * What remains in `lines` is `data` and `dimensions`, which go to the chart unchanged.
 */
const ReportCard = ({ name, isLoading, figures, ...lines }: ReportCardProps) => {
  const formatTime = usePresenceTimeFormatter();
  return (
    <Card testID={`PRESENCE_REPORT.${name}`} loading={isLoading}>
      <Card.Header title={t(`${name}_CARD.HEADING`)} description={t(`${name}_CARD.SUBHEADING`)} />
      <Card.Content gap="sm">
        <Box flexDirection="row" justifyContent="space-evenly">
          {figures.map(({ value, label }) => (
            <Box key={label} alignItems="center">
              <Heading>{value}</Heading>
              <Text>{label}</Text>
            </Box>
          ))}
        </Box>
        <LineChart size="lg" {...lines} xAxisFormatter={formatTime} />
      </Card.Content>
    </Card>
  );
};

/**
 * Expects a percentage, not a fraction: 42.6 becomes '43%', but 0.426 would become '0%'.
 */
const formatShare = (percent: number) => `${Math.round(percent)}%`;

/** Who passes by, comes in, stays and returns. */
export const PresenceReportScreen = () => {
  // Without an id in the route this asks for the same report as the card does. Both hooks in this
  // line run before the early return, as React requires.
  const { report, reading, isFetching } = usePresence(useScreenParams<'PresenceReport'>()?.networkId);
  if (failedOf(reading).length > 0) return <Waiting reading={reading} />;
  // Reached only if no query has failed, though the report may still be loading. `isFetching`
  // tells the cards so.
  const summary = summarizePresence(report);
  return (
    <Screen addDefaultPadding>
      <ReportCard
        name="PROXIMITY"
        isLoading={isFetching}
        figures={[
          { value: summary.visitors, label: t('PROXIMITY_CARD.VISITORS') },
          { value: formatShare(summary.captureRate), label: t('PROXIMITY_CARD.CAPTURE_RATE') },
        ]}
        data={summary.proximity}
        dimensions={proximityLines()}
      />
      <ReportCard
        name="ENGAGEMENT"
        isLoading={isFetching}
        figures={[
          {
            value: formatVisitLength(summary.averageVisitSeconds),
            label: t('ENGAGEMENT_CARD.AVERAGE_VISIT_LENGTH'),
          },
        ]}
        data={summary.engagement}
        dimensions={engagementLines()}
      />
      <ReportCard
        name="LOYALTY"
        isLoading={isFetching}
        figures={[
          { value: summary.newVisitors, label: t('LOYALTY_CARD.NEW_VISITORS') },
          { value: formatShare(summary.returningShare), label: t('LOYALTY_CARD.RETURNING_VISITORS') },
        ]}
        data={summary.loyalty}
        dimensions={loyaltyLines()}
      />
    </Screen>
  );
};

export default PresenceReportScreen;
