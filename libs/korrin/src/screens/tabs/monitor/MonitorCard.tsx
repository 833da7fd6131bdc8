import { Box } from '@korrin/design/Box';
import { Card, type CardProps } from '@korrin/design/Card';
import { Status, type StatusProps } from '@korrin/design/Status';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';

const t = makeTranslator({ scope: 'LATENCY_STATS' });

export type CardStatus = 'positive' | 'warning' | 'negative' | 'disabled';

/** A state in words, with a coloured mark. */
export const StatusLine = ({ text, status }: { text: string; status?: StatusProps['status'] }) => (
  <Box flexDirection="row" alignItems="center" gap="2xs">
    <Text size="p2" weight="bold">
      {text}
    </Text>
    <Status status={status} />
  </Box>
);

interface MonitorCardProps extends Pick<CardProps, 'children' | 'onPress' | 'accessible' | 'testID'> {
  title: string;
  isLoading: boolean;
  /** Whether there are figures to show. If they couldn't be loaded, the card must not look as if all was well. */
  isKnown: boolean;
}

/** One figure of the site's health. */
export const MonitorCard = ({ title, isLoading, isKnown, children, ...card }: MonitorCardProps) => (
  <Card {...card} loading={isLoading} loadingContentHeight={60}>
    <Card.Header title={title} />
    <Card.Content>
      {isKnown ? (
        children
      ) : (
        <Card.Well>
          <StatusLine text={t('NO_DATA')} status="disabled" />
        </Card.Well>
      )}
    </Card.Content>
  </Card>
);
