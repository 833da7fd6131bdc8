import { calculateHighEventThreshold } from '@korrin/domain/highEvents';
import { ActionTypes } from '../actionTypes';
import { type AnswerAction, createReducer, listIn } from '../reducerHelpers';

export interface SecurityEvent {
  /** In milliseconds. */
  timestamp: number;
  internalip: string;
  domain: string;
  policycategories: { type: string; label: string }[];
}
export interface SkeldraState {
  activity: SecurityEvent[];
  totalBlockedRequests: number;
  eventCountsByIp: Record<string, { count: number; ip: string; high: boolean }>;
  topDestinationsByIp: Record<string, unknown[]>;
  activitiesByIp: Record<string, SecurityEvent[]>;
  status?: {
    isSkeldraEnabled?: boolean;
    isSkeldraProvisioned?: boolean;
    skeldraOrganizationId?: string | null;
  };
  protection?: {
    skeldraProtectionEnabled?: boolean;
    skeldraPolicyId?: number | string | null;
    excludedDomains?: string[];
  };
  /** The job that carries out the last change of the protection. */
  protectionStatus?: { id?: string; status?: string; data?: unknown };
}

/** The body of a successful response can be empty. */
interface Report<Data> {
  data?: Data;
}
interface PageMeta {
  resetActivity?: boolean;
}
interface IpMeta {
  ip: string;
}

const initialState: SkeldraState = {
  activity: [],
  totalBlockedRequests: 0,
  eventCountsByIp: {},
  topDestinationsByIp: {},
  activitiesByIp: {},
};

const addPage = (
  held: SecurityEvent[] | undefined,
  { data }: Report<SecurityEvent[]>,
  { resetActivity }: PageMeta,
): SecurityEvent[] => [...(resetActivity === true ? [] : (held ?? [])), ...listIn(data)];

const markHighCounts = (data: { ip: string; count: number }[]): SkeldraState['eventCountsByIp'] => {
  const threshold = calculateHighEventThreshold(data.map(({ count }) => count));
  return Object.fromEntries(
    data.map(({ ip, count }) => [ip, { count, ip, high: threshold !== undefined && count > threshold }]),
  );
};

/** Creates the handler of a report. There is no response if the user has chosen another site or period meanwhile. */
const report =
  <Data, Meta>(read: (state: SkeldraState, answer: Report<Data>, meta: Meta) => Partial<SkeldraState>) =>
  (state: SkeldraState, { response, meta }: AnswerAction<Report<Data> | undefined, Meta>): SkeldraState =>
    response ? { ...state, ...read(state, response, meta) } : state;

export const skeldra = createReducer<SkeldraState>(initialState, {
  [ActionTypes.SKELDRA_ACTIVITY_SUCCESS]: report(
    ({ activity }, answer: Report<SecurityEvent[]>, meta: PageMeta) => ({
      activity: addPage(activity, answer, meta),
    }),
  ),
  [ActionTypes.SKELDRA_TOTAL_REQUESTS_SUCCESS]: report((_, { data }: Report<{ count: number }>) => ({
    totalBlockedRequests: data?.count ?? 0,
  })),
  [ActionTypes.SKELDRA_HIGH_USAGE_IPS_SUCCESS]: report(
    (_, { data }: Report<{ ip: string; count: number }[]>) => ({
      eventCountsByIp: markHighCounts(listIn(data)),
    }),
  ),
  [ActionTypes.SKELDRA_TOP_DESTINATIONS_BY_IP_SUCCESS]: report(
    ({ topDestinationsByIp }, { data }: Report<unknown[]>, { ip }: IpMeta) => ({
      topDestinationsByIp: { ...topDestinationsByIp, [ip]: listIn(data) },
    }),
  ),
  [ActionTypes.SKELDRA_ACTIVITIES_FOR_IP_SUCCESS]: report(
    ({ activitiesByIp }, answer: Report<SecurityEvent[]>, meta: PageMeta & IpMeta) => ({
      activitiesByIp: { ...activitiesByIp, [meta.ip]: addPage(activitiesByIp[meta.ip], answer, meta) },
    }),
  ),
  // Removes the reports of the previous organisation. Otherwise further pages would be added to them.
  [ActionTypes.SET_CURRENT_ORGANIZATION]: ({ status, protection, protectionStatus }) => ({
    ...initialState,
    status,
    protection,
    protectionStatus,
  }),
  [ActionTypes.GET_SKELDRA_STATUS_SUCCESS]: (state, { response }: AnswerAction<SkeldraState['status']>) => ({
    ...state,
    // There is no response if the user has opened another organisation meanwhile.
    status: response ?? state.status,
  }),
  [ActionTypes.SKELDRA_PROTECTION_GET_SUCCESS]: (
    state,
    { response }: AnswerAction<SkeldraState['protection']>,
  ) => ({ ...state, protection: response ?? state.protection }),
  [ActionTypes.SKELDRA_PROTECTION_SET_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<SkeldraState['protectionStatus'], SkeldraState['protection']>,
  ) => (response ? { ...state, protectionStatus: response, protection: meta } : state),
  [ActionTypes.WIPE_REDUX]: () => initialState,
});
