import { MAX_SSIDS, pieColors } from '@korrin/domain/constants';
import {
  ApplicationTypes,
  processRusage as groupUsage,
  RUSAGE_KEY,
  type UsageEntry,
} from '@korrin/domain/rusage';
import { I18n } from '@korrin/i18n/translator';
import { __TAVRIN_LUMO__ } from '@korrin/platform/build';
import { createSelector } from 'reselect';
import type { CounterSet, NetworkEvent, Useblocks } from '../records';
import type { RootState } from '../state';
import { counterSetsState } from './clients';
import { networkUseblocksSelector } from './networkSettings';
import { timespanState } from './preferences';
import { currentNetworkState, eventsState, ruleUseblocksState, ssidUseblocks } from './root';

export { ApplicationTypes, getTotalUsage } from '@korrin/domain/rusage';

// The rows of usage lists and pie charts

const NEIGHBOURS = [-3, -2, -1, 1, 2, 3];

/** Colours the rows that have no colour, each unlike the rows around it. It changes the rows themselves. */
export const assignColors = <Row extends { color?: string }>(rows: Row[]): Row[] => {
  let cursor = 0;
  const candidate = () => pieColors[cursor % pieColors.length];
  rows.forEach((row, i) => {
    if (row.color) {
      if (row.color === candidate()) cursor += 1;
      return;
    }
    while (NEIGHBOURS.some((distance) => rows[i + distance]?.color === candidate())) cursor += 1;
    row.color = candidate();
    cursor += 1;
  });
  return rows;
};

export interface ClientUsageRow {
  children: string;
  usage: number;
  percent: number;
  color?: string;
}

/** One client's traffic by application, largest first. */
export const processClientRusage = (
  usages: Readonly<Record<string, { received?: number; sent?: number }>>,
  { rules, ruleIdsByName }: CounterSet = {},
): ClientUsageRow[] => {
  const rows = Object.entries(usages).map(([application, { received = 0, sent = 0 }]) => ({
    children: rules?.[ruleIdsByName?.[application] ?? '']?.name ?? '-',
    usage: received + sent,
  }));
  const total = rows.reduce((sum, { usage }) => sum + usage, 0);
  return assignColors(
    rows
      .map((row): ClientUsageRow => ({ ...row, percent: total ? row.usage / total : 0 }))
      .sort((a, b) => b.usage - a.usage),
  );
};

/** The app's own labels for traffic that the cloud can't assign to an application. */
const OWN_LABELS = new Map<string, string>([
  [ApplicationTypes.other, 'APPLICATION_USAGE.OTHER'],
  ...(__TAVRIN_LUMO__
    ? ([
        [ApplicationTypes.miscSecWeb, 'APPLICATION_NAME_SWAPS.SEC_WEB'],
        [ApplicationTypes.miscWeb, 'APPLICATION_NAME_SWAPS.MISC_WEB'],
      ] as const)
    : []),
]);

export interface ColoredUsage extends UsageEntry {
  color?: string;
}

export const processRusage = (...usage: Parameters<typeof groupUsage>): ColoredUsage[] =>
  assignColors(
    groupUsage(...usage).map((row): ColoredUsage => {
      const label = OWN_LABELS.get(row.label);
      return label ? { ...row, label: I18n.t(label) } : row;
    }),
  );

// Usage of the current network by application

export const applicationUseblocksSelector = createSelector(
  [
    ruleUseblocksState,
    currentNetworkState,
    timespanState,
    (_: RootState, { applicationId }: { applicationId: string }) => applicationId,
  ],
  (useblocks, networkId, timespan, applicationId): Useblocks['netuseblocks'] =>
    networkId ? useblocks[networkId]?.[timespan]?.[RUSAGE_KEY]?.[applicationId] : undefined,
);

interface SsidProps {
  ssidNumber?: number | string | null;
}
const ssidNumberOf = (_: RootState, { ssidNumber }: SsidProps = {}) => ssidNumber;

export const ssidUseblocksState = createSelector(
  [ssidUseblocks, currentNetworkState, timespanState, ssidNumberOf],
  ({ items }, networkId, timespan, ssidNumber): Useblocks | null | undefined =>
    Number.isInteger(ssidNumber) ? items?.[`${networkId}:${ssidNumber}:${timespan}`] : null,
);

/** Whether this is the number of a single SSID. Any other number stands for all SSIDs. */
const isOneSsid = (ssidNumber: SsidProps['ssidNumber']): boolean =>
  Number.isInteger(ssidNumber) && Number(ssidNumber) >= 0 && Number(ssidNumber) < MAX_SSIDS;

export interface ApplicationUsageRow {
  /** Rule id of the first application of the row. */
  id?: string;
  group?: string | null;
  children: string;
  usage: number;
  percent: number;
  color?: string;
}

const noRows: ApplicationUsageRow[] = [];

/** Traffic by application or group, of one SSID or of the whole network. */
export const applicationUsageSelector = createSelector(
  [
    ssidUseblocksState,
    networkUseblocksSelector,
    counterSetsState,
    ssidNumberOf,
    (_: RootState, { groupApplications = false }: SsidProps & { groupApplications?: boolean } = {}) =>
      groupApplications,
  ],
  (ofSsid, ofNetwork, counterSets, ssidNumber, groupApplications): ApplicationUsageRow[] => {
    // If the SSID's own traffic is unknown, the network's traffic must not be shown in its place.
    const useblocks = ofSsid ?? (isOneSsid(ssidNumber) ? undefined : ofNetwork);
    const usage = useblocks?.rusage?.[RUSAGE_KEY];
    const rules = counterSets[RUSAGE_KEY]?.rules;
    if (!usage || !rules) return noRows;
    const rows = groupUsage(usage, rules, { noGroup: !groupApplications });
    const total = rows.reduce((sum, { totalUsage }) => sum + totalUsage, 0);
    return rows.map(({ label, totalUsage, group, hiUse }) => ({
      id: hiUse.hiUseAppId,
      group,
      children: label,
      usage: totalUsage,
      percent: total ? totalUsage / total : 0,
    }));
  },
);

// Client events

const makeConnectivitySelector = (isWanted: (connected: unknown) => boolean) =>
  createSelector([eventsState], (events) =>
    events.filter(({ type, eventData }) => type === 'client_connectivity' && isWanted(eventData?.connected)),
  );
export const getClientConnectedEvents = makeConnectivitySelector((connected) => connected === true);
export const getClientDisconnectedEvents = makeConnectivitySelector((connected) => !connected);

type EventsByTime = Record<string, NetworkEvent[]>;

const eventsByClient = createSelector([eventsState], (events): Record<string, EventsByTime | undefined> => {
  const byClient: Record<string, EventsByTime> = {};
  for (const event of events ?? []) {
    const { clientId = '', occurredAt = '' } = event;
    byClient[clientId] ??= {};
    byClient[clientId][occurredAt] ??= [];
    byClient[clientId][occurredAt].push(event);
  }
  return byClient;
});

/** The client's events by the time at which they occurred. */
export const getClientLogs = (state: RootState, { id }: { id: string }) => eventsByClient(state)[id];
