/** What the DNS-security service Skeldra blocked on the network, the queries for its reports, and whether it's turned on. */

import { SkeldraPolicyNames } from '@korrin/api/resources/dnsSecurity';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { formatDate } from '@korrin/domain/formatters';
import { isNumber } from '@korrin/domain/guards';
import { DAY } from '@korrin/domain/timespans';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { createSelector } from 'reselect';
import type { SecurityEvent } from '../reducers/dnsSecurity';
import type { RootState } from '../state';
import { getNetworkHasAppliance, getNetworkTimezone } from './organizations';
import {
  getActivitiesByIp,
  getCurrentLocale,
  getEventCountsByIp,
  getSecurityEvents,
  getSkeldraProtection,
  getSkeldraState,
} from './root';

/** Events per page of the activity report. */
export const ACTIVITY_FETCH_SIZE = 100;
export const TOP_IPS_LIMIT = 5000;
/** The client id of an event whose client is unknown. */
export const ID_NOT_FOUND = 'ID_NOT_FOUND';

export const CategoryType = { content: 'content', security: 'security' } as const;
export const CategoryLabel = {
  malware: 'Malware',
  phishing: 'Phishing',
  command: 'Command and Control',
} as const;
export const SkeldraVerdict = { blocked: 'blocked' } as const;
export const SkeldraFetchingState = { loading: 'loading', finished: 'finished', failed: 'failed' } as const;

const { securityOnly, securityAndBasicContent, securityAndModerateContent } = SkeldraPolicyNames;

/** The policies that the app offers. */
export const SUPPORTED_SKELDRA_POLICIES: readonly string[] = [
  securityOnly,
  securityAndBasicContent,
  securityAndModerateContent,
];
export const SKELDRA_POLICIES_TO_TRANSLATION_KEY = {
  [securityOnly]: 'SECURITY_ONLY',
  [securityAndBasicContent]: 'SECURITY_AND_BASIC_CONTENT',
  [securityAndModerateContent]: 'SECURITY_AND_MODERATE_CONTENT',
} as const;

// Texts

const itemText = makeTranslator({ scope: 'SKELDRA.ITEMS' });
const eventText = makeTranslator({ scope: 'SECURITY_EVENT_DETAILS' });

export const getSecurityItemListDescriptions = (): { TITLE: string; DESCRIPTION: string }[] => [
  { TITLE: itemText('MALWARE.TITLE'), DESCRIPTION: itemText('MALWARE.DESCRIPTION') },
  { TITLE: itemText('PHISHING.TITLE'), DESCRIPTION: itemText('PHISHING.DESCRIPTION') },
  { TITLE: itemText('CONTENT_FILTERING.TITLE'), DESCRIPTION: itemText('CONTENT_FILTERING.DESCRIPTION') },
  {
    TITLE: itemText('COMMAND_AND_CONTROL_CALLBACKS.TITLE'),
    DESCRIPTION: itemText('COMMAND_AND_CONTROL_CALLBACKS.DESCRIPTION'),
  },
];

/** Why the request was blocked. */
export const eventDescriptionForSecurityEvent = ({
  policycategories,
}: Partial<Pick<SecurityEvent, 'policycategories'>>): string => {
  const { type, label } = policycategories?.[0] ?? {};
  if (type === CategoryType.content && label) return eventText('CONTENT_EVENT', { categoryLabel: label });
  if (type !== CategoryType.security) return '';
  switch (label) {
    case CategoryLabel.malware:
      return eventText('SECURITY_EVENT.MALWARE');
    case CategoryLabel.phishing:
      return eventText('SECURITY_EVENT.PHISHING');
    case CategoryLabel.command:
      return eventText('SECURITY_EVENT.COMMAND');
    default:
      return '';
  }
};

// Queries of the reports

export const calculateFromWithTimespan = (to: number = Date.now(), timespan: number = DAY.value): number =>
  to - timespan * MS_IN_A_SECOND;

/** Later pages end at the newest event that is loaded, so that events which arrive meanwhile don't shift them. */
export const determineActivityPageQuery = (
  timespan: number = DAY.value,
  reset: boolean = true,
  to: number = Date.now(),
  loaded: readonly Pick<SecurityEvent, 'timestamp'>[] = [],
  ip?: string,
) => {
  const end = reset ? to : loaded[0]?.timestamp || to;
  return {
    from: calculateFromWithTimespan(end, timespan),
    to: end,
    offset: reset ? 0 : loaded.length,
    limit: ACTIVITY_FETCH_SIZE,
    verdict: SkeldraVerdict.blocked,
    ...(ip !== undefined && { ip }),
  };
};

// Events by day, and by the client that caused them

type Sections = Record<string, SecurityEvent[]>;

/** In milliseconds. In every time zone, a new day begins at a full quarter of an hour. */
const QUARTER_OF_AN_HOUR = 900_000;

export const makeRowsFromActivities = (
  events?: readonly SecurityEvent[] | null,
  timeZone?: string | null,
): Sections => {
  const sections: Sections = {};
  if (!events || !timeZone) return sections;
  const pattern = I18n.t('DATE_FORMATS.ABBR_DOW_MONTH_DAY_YEAR');
  // There may be 100,000 events. Formatting the date of each would take seconds for every new page.
  const days = new Map<number, string>();
  for (const event of events) {
    if (!event.timestamp) continue;
    const quarter = Math.floor(event.timestamp / QUARTER_OF_AN_HOUR);
    const day =
      days.get(quarter) ?? formatDate(event.timestamp, pattern, { tz: timeZone, milliseconds: true });
    days.set(quarter, day);
    sections[day] ??= [];
    sections[day].push(event);
  }
  return sections;
};

/** The clients that have had each IP address, and since when, in unix seconds. */
export type ClientHistory = Readonly<
  Record<string, readonly { id: string; timestamp: number }[] | undefined>
>;

/** In seconds. A client may have had its new address for up to a minute before it's first seen with it. */
const SIGHTING_DELAY = 60;

export const mapClientId = (
  history?: ClientHistory | null,
  ip?: string | null,
  timestamp?: number | null,
): string => {
  const holders = ip ? history?.[ip] : undefined;
  if (!holders || !isNumber(timestamp)) return ID_NOT_FOUND;
  const time = timestamp / MS_IN_A_SECOND;
  const holder = holders.find((_, i) => {
    const start = i > 0 ? holders[i - 1].timestamp - SIGHTING_DELAY : Number.NEGATIVE_INFINITY;
    const end = i + 1 < holders.length ? holders[i + 1].timestamp - SIGHTING_DELAY : Number.POSITIVE_INFINITY;
    return time >= start && time < end;
  });
  return holder?.id ?? ID_NOT_FOUND;
};

const noSections: Sections = {};

// The current locale is an input because the names of the days depend on it.
export const getSecurityEventsSections = createSelector(
  [getSecurityEvents, getNetworkTimezone, getCurrentLocale],
  (events, timeZone) => (timeZone ? makeRowsFromActivities(events, timeZone) : noSections),
);
export const getSecurityEventsSectionsForIp = createSelector(
  [
    (state: RootState, { ipAddress }: { ipAddress: string }) => getActivitiesByIp(state)[ipAddress],
    getNetworkTimezone,
    getCurrentLocale,
  ],
  (events, timeZone) => (timeZone ? makeRowsFromActivities(events, timeZone) : noSections),
);
export const getSecurityEventsWithClientIds = createSelector(
  [getSecurityEvents, (_: RootState, history: ClientHistory) => history],
  (events, history) =>
    events.map((event) => ({ ...event, clientId: mapClientId(history, event.internalip, event.timestamp) })),
);

// Addresses with many blocked requests

export const getHighEventIps = createSelector([getEventCountsByIp], (counts) =>
  Object.fromEntries(Object.entries(counts).filter(([, { high }]) => high)),
);
export const getHighEventIpsCount = createSelector([getHighEventIps], (ips) => Object.keys(ips).length);
export const getEventCountForIp = (state: RootState, ip: string): number =>
  getEventCountsByIp(state)[ip]?.count ?? 0;

// Status of the service

export const isSkeldraProvisionedSelector = (state: RootState) =>
  getSkeldraState(state).status?.isSkeldraProvisioned ?? false;
export const skeldraOrganizationIdSelector = (state: RootState) =>
  getSkeldraState(state).status?.skeldraOrganizationId;
export const isSkeldraEnabledSelector = (state: RootState) =>
  getSkeldraProtection(state)?.skeldraProtectionEnabled ?? false;
export const isSkeldraAccountReadySelector = (state: RootState) =>
  getNetworkHasAppliance(state) && isSkeldraProvisionedSelector(state);
export const shouldShowSkeldraUISelector = (state: RootState): boolean =>
  Boolean(isSkeldraAccountReadySelector(state)) && isSkeldraEnabledSelector(state);
