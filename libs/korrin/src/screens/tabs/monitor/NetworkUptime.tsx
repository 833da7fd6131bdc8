import { useNetworkHealth } from '@korrin/api/resources/alerts';
import { useOrganization, useOrgNetwork } from '@korrin/api/resources/organizations';
import { Box } from '@korrin/design/Box';
import { Card } from '@korrin/design/Card';
import { SingleBarGraph } from '@korrin/design/charts/SingleBarGraph';
import { Text } from '@korrin/design/Text';
import { formatMonthDay } from '@korrin/domain/formatters';
import { I18n } from '@korrin/i18n/translator';
import { nodeGroupsOf } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { useState } from 'react';
import { MonitorCard, StatusLine } from './MonitorCard';
import { uptimeOf } from './uptime';

const useUptime = () => {
  const organizationId = useCurrentOrganizationId();
  const networkId = useCurrentNetworkId();
  const timespan = useGlobalTimespan();
  // A window that moved on would be another question each time, and never get its answer.
  const [{ t0, t1 }] = useState(() => {
    const now = Date.now() / 1000;
    return { t0: now - timespan, t1: now };
  });
  const organization = useOrganization({ organizationId });
  const network = useOrgNetwork({ organizationId, networkId });
  const health = useNetworkHealth(
    {
      encryptedOrgId: organization.data?.eid,
      ids: Object.values(nodeGroupsOf(network.data) ?? {}).flatMap((group) => group?.ngId ?? []),
      t0,
      t1,
    },
    { enabled: Boolean(organization.data?.eid) && !network.isLoading },
  );
  return {
    isLoading: [organization, network, health].some((query) => query.isLoading),
    samples: health.data && (health.data.locale[networkId?.split('_')[1] ?? ''] ?? []),
  };
};

/** How much of the time the network was up. */
export const NetworkUptime = () => {
  const { samples, isLoading } = useUptime();
  const { ratio, segments, times } = uptimeOf(samples ?? []);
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
            percentage_value: `${(ratio * 100).toFixed(1)}%`,
          })}
          status="positive"
        />
        <Box marginVertical="2xs">
          <SingleBarGraph data={segments} />
        </Box>
        <Box flexDirection="row" justifyContent="space-between">
          {times.map((time, index) => (
            <Text key={index} size="p4">
              {formatMonthDay(time, { milliseconds: true })}
            </Text>
          ))}
        </Box>
      </Card.Well>
    </MonitorCard>
  );
};
