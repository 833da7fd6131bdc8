import { Button } from '@korrin/design/Button';
import { Card, type CardProps } from '@korrin/design/Card';
import { Text } from '@korrin/design/Text';
import { failedOf, type Readings, readAgain } from '@korrin/domain/readings';
import { I18n } from '@korrin/i18n/translator';

interface InsightCardProps
  extends Pick<CardProps, 'onPress' | 'loading' | 'loadingContentHeight' | 'testID' | 'children'> {
  title: string;
  /** The queries that the figures come from. If one has failed, the card shows an error instead of zeros. */
  reading: Readings;
}

/** Shows some figures of the current site. Pressing the card opens the full report. */
export const InsightCard = ({ title, reading, onPress, children, ...card }: InsightCardProps) => {
  const hasFailed = failedOf(reading).length > 0;
  return (
    <Card {...card} onPress={hasFailed ? undefined : onPress}>
      <Card.Header title={title} />
      {hasFailed ? (
        <Card.Content flexDirection="row" alignItems="center" justifyContent="space-between" gap="sm">
          <Text color="light">{I18n.t('NETWORK_ERROR')}</Text>
          <Button kind="tertiary" text={I18n.t('RETRY')} onPress={() => readAgain(reading)} />
        </Card.Content>
      ) : (
        children
      )}
    </Card>
  );
};
