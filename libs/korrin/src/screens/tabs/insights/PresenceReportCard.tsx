/*
 * Shows the number of visitors and their average stay in two tiles. `usePresence` fetches the
 * report and `summarizePresence` works out the figures, just as on the full report that a press
 * opens.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { Card } from '@korrin/design/Card';
import { Heading, Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { InsightCard } from './InsightCard';
import { formatVisitLength, summarizePresence, usePresence } from './presence';

const t = makeTranslator({ scope: 'LOCATION_ANALYTICS' });

/** How many visitors came, and how long they stayed. */
export const PresenceReportCard = () => {
  const { navigate } = useNewerNavigation();
  const { report, reading, isFetching } = usePresence();
  // Runs at every render, also while the report is loading or after it has failed, so
  // `summarizePresence` has to cope with a report that isn't there yet.
  const { visitors, averageVisitSeconds } = summarizePresence(report);
  return (
    <InsightCard
      title={t('SUMMARY_CARD.HEADING')}
      reading={reading}
      testID="PRESENCE_REPORT_CARD"
      loading={isFetching}
      onPress={() => navigate('PresenceReport')}
    >
      <Card.Content flexDirection="row" gap="xs">
        <Card.Well flex={1}>
          <Heading>{visitors}</Heading>
          <Text>{t('PROXIMITY_CARD.VISITORS')}</Text>
        </Card.Well>
        <Card.Well flex={1}>
          <Heading>{formatVisitLength(averageVisitSeconds)}</Heading>
          <Text>{t('ENGAGEMENT_CARD.AVERAGE_VISIT_LENGTH')}</Text>
        </Card.Well>
      </Card.Content>
    </InsightCard>
  );
};
