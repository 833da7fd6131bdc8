/*
 * Keeps the state of video exports in three independent slices: the outcome of the last export
 * request, the permission to export, and the list of export jobs. Each slice answers its own
 * actions, and all three return to their initial state on WIPE_REDUX. The job list is first loaded
 * in full and sorted; polls then only update the jobs that it already holds.
 */
import { combineReducers } from 'redux';
import { ActionTypes } from '../actionTypes';
import { type AnswerAction, createReducer, type FailureAction, listIn } from '../reducerHelpers';

export const exportTriggerStatuses = {
  IDLE: 'IDLE',
  TRIGGER_SUCCESS: 'TRIGGER_SUCCESS',
  TRIGGER_FAIL: 'TRIGGER_FAIL',
} as const;

export interface InitiateExportState {
  exportTriggered: keyof typeof exportTriggerStatuses;
  /** The error text of the last export that was refused. */
  failureMessage?: string;
}
export interface CheckExportPermissionState {
  isOrgAdmin: boolean;
}
export interface ExportJob {
  id: number | string;
  state: string;
  scheduled_for_time: number | string;
}
export interface FetchAllExportsState {
  exportList: ExportJob[];
  isInitialFetch: boolean;
}

const idle: InitiateExportState = { exportTriggered: exportTriggerStatuses.IDLE };
const initiateExport = createReducer<InitiateExportState>(idle, {
  [ActionTypes.INITIATE_EXPORT_SUCCESS]: (state) => ({
    ...state,
    exportTriggered: exportTriggerStatuses.TRIGGER_SUCCESS,
  }),
  [ActionTypes.INITIATE_EXPORT_FAILURE]: (_, { error }: FailureAction) => ({
    exportTriggered: exportTriggerStatuses.TRIGGER_FAIL,
    failureMessage: error,
  }),
  // Keeps `failureMessage`, so its text can still be read once the status is back to IDLE.
  [ActionTypes.SET_EXPORT_TRIGGERED_TO_IDLE]: (state) => ({
    ...state,
    exportTriggered: exportTriggerStatuses.IDLE,
  }),
  [ActionTypes.WIPE_REDUX]: () => idle,
});

type AdministeredOrgs = Record<string, { org_admin_type?: unknown } | undefined>;

const noPermission: CheckExportPermissionState = { isOrgAdmin: false };
const checkExportPermission = createReducer<CheckExportPermissionState>(noPermission, {
  [ActionTypes.ORG_ADMIN_CHECK_SUCCESS]: (_, { response }: AnswerAction<AdministeredOrgs | null>) => {
    // Only the first organization in the response counts. A null response becomes an empty record,
    // which leaves `first` undefined and the permission false.
    const [first] = Object.values(response ?? {});
    // Any value except null and undefined grants the permission, even 0 or an empty text.
    return { isOrgAdmin: (first?.org_admin_type ?? null) !== null };
  },
  [ActionTypes.ORG_ADMIN_CHECK_FAILURE]: () => noPermission,
  [ActionTypes.WIPE_REDUX]: () => noPermission,
});

const STATES_AT_WORK = ['export_running', 'export_requested'];

/** Sorts running and requested jobs first. Within each group, the newest job comes first. */
const sortJobs = (jobs: readonly ExportJob[]): ExportJob[] => {
  const timeOf = (job: ExportJob) => Number.parseInt(String(job.scheduled_for_time), 10);
  // Sorts a copy, because `sort` works in place and the parameter is read-only. `filter` keeps
  // this order within both groups.
  const newestFirst = [...jobs].sort((a, b) => timeOf(b) - timeOf(a));
  const isAtWork = ({ state }: ExportJob) => STATES_AT_WORK.includes(state);
  return [...newestFirst.filter(isAtWork), ...newestFirst.filter((job) => !isAtWork(job))];
};

const noExports: FetchAllExportsState = { exportList: [], isInitialFetch: false };
const fetchAllExports = createReducer<FetchAllExportsState>(noExports, {
  // A poll leaves `isInitialFetch` false, so only a full load shows as one.
  [ActionTypes.FETCH_EXPORTS_REQUEST]: (state, { meta }: AnswerAction<never, { forPolling?: boolean }>) => ({
    ...state,
    isInitialFetch: !meta.forPolling,
  }),
  [ActionTypes.FETCH_EXPORTS_SUCCESS]: (
    { exportList },
    { response, meta }: AnswerAction<(ExportJob | null)[], { forPolling?: boolean }>,
  ) => {
    // Null entries must go first, since both `polled` and `sortJobs` read the fields of each job.
    const jobs = listIn(response).filter((job) => job !== null);
    // A poll returns only the current state of a known job.
    const polled = () =>
      exportList.map((held) => jobs.find(({ id }) => String(id) === String(held.id)) ?? held);
    // A poll keeps the order and length of the held list. With jobs 7 and 8 held, an answer with 8
    // and 9 updates 8, keeps 7 and ignores 9. Ids are compared as text, so 8 matches "8".
    return { exportList: meta.forPolling ? polled() : sortJobs(jobs), isInitialFetch: false };
  },
  [ActionTypes.FETCH_EXPORTS_FAILURE]: (state) => ({ ...state, isInitialFetch: false }),
  [ActionTypes.WIPE_REDUX]: () => noExports,
});

export const videoExport = combineReducers({ initiateExport, checkExportPermission, fetchAllExports });
export type VideoExportState = ReturnType<typeof videoExport>;
