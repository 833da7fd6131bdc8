/*
 * Shows the uptime of the current site over the chosen timespan as a percentage, a bar and a time
 * axis. `useNow` fixes the end of the window, `useUptime` requests the samples of that window once
 * the organisation and the site are loaded, and `uptimeOf` turns them into the ratio, segments and
 * times that the card draws. Samples that are `undefined` mean that nothing is known, while an
 * empty array is a known result.
 */
import { useNetworkHealth } from '@korrin/api/resources/alerts';
import { useOrganization, useOrgNetwork } from '@korrin/api/resources/organizations';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { SingleBarGraph } from '@korrin/design/charts/SingleBarGraph';
import { Text } from '@korrin/design/Text';
import { MS_IN_A_MIN, MS_IN_A_SECOND } from '@korrin/domain/constants';
import { formatMonthDay } from '@korrin/domain/formatters';
import { twentyFourHours } from '@korrin/domain/timespans';
import { useCachedTimestampFormatter } from '@korrin/domain/units';
import { I18n } from '@korrin/i18n/translator';
import { onAppStateChange } from '@korrin/platform/appState';
import { nodeGroupsOf } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { useNavigation } from '@react-navigation/native';
import { keepPreviousData } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { MonitorCard, StatusLine } from './MonitorCard';
import { uptimeOf, uptimeStatus } from './uptime';

/** In seconds. */
const thisMinute = () => (Math.floor(Date.now() / MS_IN_A_MIN) * MS_IN_A_MIN) / MS_IN_A_SECOND;

/**
 * The end of the chosen timespan. Changes only when the user returns to the screen, or opens or leaves the app, as each change
 * causes a request.
 */
const useNow = (): number => {
  const navigation = useNavigation();
  const [now, setNow] = useState(thisMinute);
  useEffect(() => {
    // The minute is rounded down, so coming back at 12:00:50 after 12:00:10 sets the same value,
    // and React doesn't request anything anew.
    const comeBack = () => setNow(thisMinute());
    const stops = [navigation.addListener('focus', comeBack), onAppStateChange(comeBack)];
    return () => {
      // Both subscriptions return a function that ends them. Without these calls, an unmounted
      // screen would still be told of changes.
      for (const stop of stops) stop();
    };
  }, [navigation]);
  return now;
};

const useUptime = (timespan: number) => {
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const now = useNow();
  const organization = useOrganization({ organizationId });
  const network = useOrgNetwork({ organizationId, networkId });
  // Waits for the site as well as the organisation, since a request made earlier would lack the
  // node group ids and be repeated with them. When `now` moves on, the previous figures stay on
  // the card until the new ones arrive.
  const health = useNetworkHealth(
    {
      encryptedOrgId: organization.data?.eid,
      ids: Object.values(nodeGroupsOf(network.data) ?? {}).flatMap((group) => group?.ngId ?? []),
      t0: now - timespan,
      t1: now,
    },
    {
      enabled: Boolean(organization.data?.eid) && !network.isLoading,
      placeholderData: keepPreviousData,
    },
  );
  // `isLoading` covers all three queries, because the last one is idle while it waits for the
  // others. The response is keyed by the part of the site's id after the first underscore, so
  // `N_123` is looked up as `123`. A response without that key gives an empty array.
  return {
    isLoading: [organization, network, health].some((query) => query.isLoading),
    samples: health.data && (health.data.locale[networkId?.split('_')[1] ?? ''] ?? []),
  };
};

/** How much of the time the site was online. */
export const NetworkUptime = () => {
  const timespan = useGlobalTimespan();
  const { samples, isLoading } = useUptime(timespan);
  // The card's children are evaluated even when `MonitorCard` shows its no-data text instead, so
  // this needs an array in every case.
  const uptime = uptimeOf(samples ?? []);
  const formatTime = useCachedTimestampFormatter(timespan);
  const formatDay = (time: number) => formatMonthDay(time, { milliseconds: true });
  return (
    <MonitorCard
      title={I18n.t('NETWORK_WORD')}
      isLoading={isLoading}
      isKnown={samples !== undefined}
      testID="NETWORK_UPTIME_CARD"
    >
      <Card.Well>
        <StatusLine
          text={I18n.t('NETWORK_UPTIME.UPTIME_PERCENTAGE', {
            percentage_value: `${(uptime.ratio * 100).toFixed(1)}%`,
          })}
          status={uptimeStatus(uptime)}
        />
        <Box marginVertical="2xs">
          <SingleBarGraph data={uptime.segments} />
        </Box>
        <Box flexDirection="row" justifyContent="space-between">
          {uptime.times.map((time, index) => (
            <Text key={index} size="p4">
              {(timespan > twentyFourHours ? formatDay : formatTime)(time)}
            </Text>
          ))}
        </Box>
      </Card.Well>
    </MonitorCard>
  );
};
