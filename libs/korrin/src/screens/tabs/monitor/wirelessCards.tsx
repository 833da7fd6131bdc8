/*
 * Shows three Wi-Fi figures of the current site as cards. Each card reads its data for the current
 * network and the chosen timespan, turns it into a figure or status with the functions from
 * figures, and hands the result to MonitorCard. isKnown is worked out separately from the figure,
 * because a missing answer would otherwise look like a real value.
 */
import {
  useFailedConnections,
  useNetworkConnectionsStats,
  useWirelessLatency,
} from '@korrin/api/resources/wirelessStats';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Card } from '@korrin/design/Card';
import { List } from '@korrin/design/List';
import { Numeral } from '@korrin/design/Numeral';
import { Heading } from '@korrin/design/Text';
import { sevenDays } from '@korrin/domain/timespans';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';
import { associationRates, failureStatus, latencyStatus } from './figures';
import { type CardStatus, MonitorCard, StatusLine } from './MonitorCard';

const failures = makeTranslator({ scope: 'FAILED_CONNECTIONS_CARD' });
const latency = makeTranslator({ scope: 'LATENCY_STATS' });
const association = makeTranslator({ scope: 'ASSOCIATION_STATS' });

/**
 * Builds the key within a card's own scope: 'positive' becomes 'STATUS_TEXT.POSITIVE'. A new
 * CardStatus therefore needs a text in both scopes that use this.
 */
const statusKey = (status: CardStatus) => `STATUS_TEXT.${status.toUpperCase()}`;

/** How many attempts to connect to the Wi-Fi have failed. */
export const FailedConnectionsCard = () => {
  const { navigate } = useNewerNavigation();
  const { data, isLoading } = useFailedConnections({
    networkId: useCurrentNetworkId(),
    timespan: useGlobalTimespan(),
  });
  // Without data the count is 0, and failureStatus makes that 'positive'. Only isKnown, which
  // checks data itself, tells a failed request from a site without failures.
  const count = data?.length ?? 0;
  const status = failureStatus(count);
  return (
    <MonitorCard
      title={failures('HEADING')}
      isLoading={isLoading}
      isKnown={data !== undefined}
      onPress={() => navigate('FailedWirelessConnectionsList')}
      testID="FAILED_CONNECTIONS_CARD"
    >
      <Card.Well>
        <Heading size="h2">{count}</Heading>
        <StatusLine text={failures(statusKey(status))} status={status} />
      </Card.Well>
    </MonitorCard>
  );
};

/** How long ordinary traffic takes over the Wi-Fi. */
export const WirelessLatencyCard = () => {
  const { data, isLoading } = useWirelessLatency({
    networkId: useCurrentNetworkId(),
    timespan: useGlobalTimespan(),
  });
  // Undefined if the answer has no best-effort traffic. The card can still be known then, since
  // isKnown accepts any key in the answer, so the 'disabled' status gets an empty text instead of
  // a translation.
  const average = data?.bestEffortTraffic?.avg;
  const status = latencyStatus(average);
  return (
    <MonitorCard
      title={latency('HEADING')}
      isLoading={isLoading}
      isKnown={Object.keys(data ?? {}).length > 0}
      testID="WIRELESS_LATENCY_CARD"
    >
      <Card.Well>
        <Numeral value={average} units={` ${I18n.t('TIMEUNITS_SHORTHAND.MILLISECOND').toUpperCase()}`} />
        <StatusLine text={status === 'disabled' ? '' : latency(statusKey(status))} status={status} />
      </Card.Well>
    </MonitorCard>
  );
};

/** The share of attempts to connect that passed each step. */
export const ConnectionStatsCard = () => {
  // A chosen timespan above sevenDays is cut to it, so this card may cover less time than the
  // other two.
  const { data, isLoading } = useNetworkConnectionsStats({
    networkId: useCurrentNetworkId(),
    timespan: Math.min(useGlobalTimespan(), sevenDays),
  });
  // Undefined both without data and when the counts add up to 0, and in both cases the card isn't
  // known. A rate of 0.95 is shown as "95.0%", and 0.9996 is rounded up to "100.0%".
  const rates = data && associationRates(data);
  return (
    <MonitorCard
      title={association('SUMMARY_HEADER.HEADING')}
      isLoading={isLoading}
      isKnown={rates !== undefined}
    >
      <Card.Well paddingHorizontal="none" paddingVertical="none">
        {rates?.map(({ step, rate }, index) => (
          <List.Item
            key={step}
            title={association(`ASSOCIATION_STEPS.${step}`)}
            value={`${(rate * 100).toFixed(1)}%`}
            last={index === rates.length - 1}
          />
        ))}
      </Card.Well>
    </MonitorCard>
  );
};
