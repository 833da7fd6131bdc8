import { oneHour, sevenDays, twentyFourHours } from '@korrin/domain/timespans';
import { z } from 'zod';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Presence report: passers-by, visitors and how often they come

const presenceUrl = '/nmr/o/{organizationId}/manage/reports/presence';

export const ProximitySchema = z.object({
  connected: z.number(),
  passerby: z.number(),
  visitors: z.number(),
});

/** An entry for each class of visit lengths: from, to (both in minutes), visitors, total seconds, visits. */
export const SessionsSchema = z.array(z.tuple([z.number(), z.number(), z.number(), z.number(), z.number()]));

export const VisitorsSchema = z.object({
  daily: z.number(),
  first_timers: z.number(),
  monthly: z.number(),
  occasional: z.number(),
  weekly: z.number(),
});

/** Spans of time, each with its start in seconds. */
export const PresenceReportSchema = z
  .array(
    z.tuple([
      z.number(),
      z.object({ proximity: ProximitySchema, sessions: SessionsSchema, visitors: VisitorsSchema }),
    ]),
  )
  .describe('PresenceReportSchema');
export type PresenceReport = z.output<typeof PresenceReportSchema>;

/** The cloud's days begin at midnight UTC, so the report ends at midnight UTC of the phone's current date. */
const startOfToday = () => {
  const now = new Date();
  return Date.UTC(now.getFullYear(), now.getMonth(), now.getDate()) / 1000;
};

const fetchPresenceReport = (variables: {
  organizationId: string;
  /** The encrypted id of the network's wireless node group. */
  networkEid: MaybeId;
  timespan: number;
}) => {
  const { networkEid, timespan } = variables;
  const end = startOfToday();
  return request(PresenceReportSchema, 'GET', buildUrl(presenceUrl, variables), {
    queryParams: {
      networkId: networkEid,
      t0: end - timespan,
      t1: end,
      dt: timespan < sevenDays ? oneHour : twentyFourHours,
    },
  });
};

export const usePresenceReport = createQuery({
  baseQueryKey: presenceUrl,
  queryFn: fetchPresenceReport,
  requiredVariables: ['organizationId'],
});
