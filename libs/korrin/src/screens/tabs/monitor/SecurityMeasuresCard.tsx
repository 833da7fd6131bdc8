/*
 * Shows how many requests were blocked and how many clients stand out, or a sentence saying that
 * there were none. Both figures are requested with the token from the shared store, so they wait
 * until one has been stored there. The card counts as known only when both have arrived.
 */
import {
  useSkeldraAuthToken,
  useSkeldraTopIps,
  useSkeldraTotalRequests,
} from '@korrin/api/resources/dnsSecurity';
import { openOlder } from '@korrin/components/navigation';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { Heading, Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useGlobalTimespan } from '@korrin/store/session';
import { useSkeldraAuthTokenStore } from '@korrin/store/skeldraAuthToken';
import { countHighEventDevices } from './figures';
import { MonitorCard, StatusLine } from './MonitorCard';

const t = makeTranslator({ scope: 'SECURITY_MEASURES_SUMMARY' });

/** Requests to dangerous websites that were blocked, and the clients that made many of them. */
export const SecurityMeasuresCard = () => {
  const { accessToken } = useSkeldraAuthTokenStore();
  const variables = { accessToken, timespan: useGlobalTimespan() };
  // The service refuses requests without a token.
  const options = { enabled: accessToken !== '' };
  // Used for its loading state alone; the figures take their token from the store. With
  // `refetchOnMount` off, mounting the card fetches a token only if none is cached.
  const token = useSkeldraAuthToken({}, { refetchOnMount: false });
  const blocked = useSkeldraTotalRequests(variables, options);
  const top = useSkeldraTopIps(variables, options);

  // The zeros stand in for figures that haven't arrived. `isKnown` keeps a failed request from
  // being shown as a site without events.
  const events = blocked.data?.data.count ?? 0;
  // Either figure is enough to show both tiles: no events but two devices gives 0 and 2, not the
  // sentence.
  const devices = countHighEventDevices(top.data?.data.map(({ count }) => count) ?? []);
  return (
    <MonitorCard
      title={t('HEADING')}
      isLoading={[token, blocked, top].some((query) => query.isLoading)}
      isKnown={blocked.data !== undefined && top.data !== undefined}
      testID="SECURITY_MEASURES_CARD"
    >
      {events > 0 || devices > 0 ? (
        <Box flexDirection="row" gap="xs">
          <Card.Well flex={1} onPress={() => openOlder('SecurityEventsList')}>
            <Heading size="h2">{events}</Heading>
            <Text size="p2" weight="bold">
              {t('VARAz3.SECURITY_EVENTS', { count: events })}
            </Text>
          </Card.Well>
          <Card.Well flex={1} onPress={() => openOlder('HighEventClientsList')}>
            <Heading size="h2">{devices}</Heading>
            <StatusLine text={t('VARAz3.HIGH_EVENT_DEVICE', { count: devices })} status="warning" />
          </Card.Well>
        </Box>
      ) : (
        <Card.Well>
          <Text size="p2">{t('NO_SECURITY_EVENTS')}</Text>
        </Card.Well>
      )}
    </MonitorCard>
  );
};
