/*
 * Holds the state behind the support and administration screens: support cases, administrators
 * with client VPN users, alert settings, and the searches of the forum and documentation. Each
 * reducer owns its part and turns answered lists into maps by case number, ID, e-mail, or network
 * and alert type. An answered list mostly replaces what was held, whereas the answer to a single
 * change is merged into it. WIPE_REDUX returns each part to its starting object.
 */
import { SENSOR_ALERT } from '@korrin/domain/alertTypes';
import { AuthUserType } from '@korrin/domain/enums';
import { ActionTypes } from '../actionTypes';
import type { Admin, AlertSetting, Authorization } from '../records';
import { type AnswerAction, createReducer, listIn, type Normalized } from '../reducerHelpers';

// Support cases
export enum SupportCaseStatusOptions {
  supportPending = 'Support Action Pending',
  customerPending = 'Customer Action Pending',
  closed = 'Closed',
}
export enum SupportCaseAbstractedIdentifiers {
  open = 'OPEN',
  closed = 'CLOSED',
  support = 'SUPPORT',
  you = 'YOU',
}
export enum CaseInfoInteractionTypes {
  comment = 'comment',
  email = 'email',
}

export interface SupportCaseComment {
  commentBody: string;
  createdByName: string;
  createdDate?: string;
}
export interface SupportCase {
  caseNumber?: string;
  suppliedEmail?: string;
  status?: string;
  statusDetails?: string | null;
  comments?: SupportCaseComment[];
}
/** By case number. */
export type SupportCasesState = Record<string, SupportCase>;

export interface CaseInfo {
  interactions?: (Partial<SupportCaseComment> & { type: string })[];
}
interface CaseMeta {
  caseNumber: string;
}
interface Outcome {
  success?: boolean;
}

/**
 * Merges fields into one case and creates the case if it is not held yet, so a comment or an
 * update can arrive before the list.
 */
const setCase = (
  state: SupportCasesState,
  { caseNumber }: CaseMeta,
  fields: SupportCase,
): SupportCasesState => ({ ...state, [caseNumber]: { ...state[caseNumber], ...fields } });

const CLOSED_BY_USER: SupportCase = {
  status: SupportCaseStatusOptions.closed,
  statusDetails: 'Closed by Customer',
};
/**
 * The null is needed to remove the details that CLOSED_BY_USER has set, because setCase would keep
 * a field that is left out.
 */
const REOPENED: SupportCase = { status: SupportCaseStatusOptions.supportPending, statusDetails: null };

const noCases: SupportCasesState = {};
export const supportCases = createReducer<SupportCasesState>(noCases, {
  // Builds the map from the answer alone, so held cases that are not listed, or that carry another
  // e-mail address, drop out. The held case is spread first: the listed fields win, and comments
  // loaded earlier survive when the list has none.
  [ActionTypes.GET_SUPPORT_CASES_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<(SupportCase & CaseMeta)[], { userEmail: string }>,
  ) =>
    Object.fromEntries(
      listIn(response)
        .filter(({ suppliedEmail }) => suppliedEmail === meta.userEmail)
        .map((listed) => [listed.caseNumber, { ...state[listed.caseNumber], ...listed }]),
    ),
  // Only an explicit success of false rejects the update; an answer without that field counts as
  // done. Adding a comment is stricter and requires true.
  [ActionTypes.UPDATE_SUPPORT_CASE_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<Outcome, CaseMeta & { userClosed: boolean }>,
  ) =>
    response?.success === false ? state : setCase(state, meta, meta.userClosed ? CLOSED_BY_USER : REOPENED),
  [ActionTypes.ADD_SUPPORT_CASE_COMMENT_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<Outcome, CaseMeta & { commentText: string }>,
  ) => {
    if (response?.success !== true) return state;
    const comment = { commentBody: meta.commentText, createdByName: 'Zadudozaz' };
    // The new comment goes to the front and has no createdDate, since it is put together from the
    // request and not from an answer.
    return setCase(state, meta, { comments: [comment, ...(state[meta.caseNumber]?.comments ?? [])] });
  },
  // Replaces all comments of the case, including those added locally, with the answered ones.
  // Interactions of other types, such as e-mails, are left out.
  [ActionTypes.GET_SUPPORT_CASE_INFO_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<CaseInfo, CaseMeta>,
  ) =>
    setCase(state, meta, {
      comments: listIn(response?.interactions)
        .filter(({ type }) => type === CaseInfoInteractionTypes.comment)
        .map(({ commentBody, createdByName, createdDate }) => ({
          commentBody: commentBody ?? '',
          createdByName: createdByName ?? '',
          createdDate,
        })),
    }),
  [ActionTypes.WIPE_REDUX]: () => noCases,
});

// Administrators, and the users of the network's client VPN

export interface AdminsState {
  isFetching: boolean;
  isSaving: boolean;
  items: Record<string, Admin>;
  /** What each user may do on the network, by e-mail. */
  authorizations: Record<string, Authorization[]>;
}

export interface AuthUser {
  id: string;
  email: string;
  accountType: string;
  authorizations?: { ssidNumber?: number; expiresAt?: string }[];
}
interface EmailMeta {
  email: string;
}

/**
 * Gives one authorisation for each SSID of the account, all with the account's ID and type. An
 * account with SSIDs 1 and 2 yields two.
 */
const authorizationsOf = ({ id, accountType, authorizations }: AuthUser): Authorization[] =>
  listIn(authorizations).map(({ ssidNumber, expiresAt }) => ({
    id,
    type: accountType,
    ssidNumber,
    expiresAt,
  }));

/** One person can have several accounts under one e-mail address, so their authorisations are joined. */
const joinByEmail = (users: readonly AuthUser[]): AdminsState['authorizations'] => {
  const byEmail = new Map<string, Authorization[]>();
  for (const user of users) {
    // Appends to what earlier accounts of the same address gave. With one authorisation from the
    // first account and two from the second, the list has three, in the order of the answer.
    byEmail.set(user.email, [...(byEmail.get(user.email) ?? []), ...authorizationsOf(user)]);
  }
  return Object.fromEntries(byEmail);
};

/**
 * Both enabling and disabling start from this list, so the authorisations of the person's other
 * accounts survive either action.
 */
const withoutClientVpn = ({ authorizations }: AdminsState, { email }: EmailMeta): Authorization[] =>
  (authorizations[email] ?? []).filter(({ type }) => type !== AuthUserType.CLIENT_VPN);

/**
 * Setting and deleting an administrator share this flag.
 */
const startSaving = (state: AdminsState): AdminsState => ({ ...state, isSaving: true });
const stopSaving = (state: AdminsState): AdminsState => ({ ...state, isSaving: false });

const noAdmins: AdminsState = { isFetching: false, isSaving: false, items: {}, authorizations: {} };
export const admins = createReducer<AdminsState>(noAdmins, {
  [ActionTypes.ADMINS_REQUEST]: (state) => ({ ...state, isFetching: true }),
  // The answer replaces all administrators, and a response without any empties the map.
  [ActionTypes.ADMINS_SUCCESS]: (
    state,
    { response }: AnswerAction<Normalized<{ admins?: AdminsState['items'] }>>,
  ) => ({ ...state, isFetching: false, items: response.entities.admins ?? {} }),
  [ActionTypes.ADMINS_FAILURE]: (state) => ({ ...state, isFetching: false }),
  [ActionTypes.SET_ADMIN_REQUEST]: startSaving,
  [ActionTypes.SET_ADMIN_SUCCESS]: (state, { response }: AnswerAction<Admin>) => ({
    ...state,
    isSaving: false,
    // The body of a successful response can be empty.
    items: response.id ? { ...state.items, [response.id]: response } : state.items,
  }),
  [ActionTypes.SET_ADMIN_FAILURE]: stopSaving,
  [ActionTypes.DELETE_ADMIN_REQUEST]: startSaving,
  // The rest pattern copies every administrator except the deleted one. An unknown ID removes
  // nothing but still ends the saving.
  [ActionTypes.DELETE_ADMIN_SUCCESS]: (state, { meta }: AnswerAction<unknown, { id: string }>) => {
    const { [meta.id]: _deleted, ...items } = state.items;
    return { ...state, isSaving: false, items };
  },
  [ActionTypes.DELETE_ADMIN_FAILURE]: stopSaving,
  // There is no response if the user has opened another site meanwhile.
  [ActionTypes.GET_AUTH_USERS_SUCCESS]: (state, { response }: AnswerAction<AuthUser[] | undefined>) =>
    response ? { ...state, authorizations: joinByEmail(listIn(response)) } : state,
  // Old client VPN authorisations are taken out before the new ones are appended, so enabling
  // twice does not double them. Guest followed by a new client VPN account gives Guest, Client
  // VPN.
  [ActionTypes.ENABLE_CLIENT_VPN_AUTH_SUCCESS]: (
    state,
    { response, meta }: AnswerAction<AuthUser, EmailMeta>,
  ) => ({
    ...state,
    authorizations: {
      ...state.authorizations,
      [meta.email]: [...withoutClientVpn(state, meta), ...authorizationsOf(response)],
    },
  }),
  // An address with nothing left is removed from the map, so a lookup then gives undefined and not
  // an empty list.
  [ActionTypes.DISABLE_CLIENT_VPN_AUTH_SUCCESS]: (state, { meta }: AnswerAction<unknown, EmailMeta>) => {
    const { [meta.email]: _disabled, ...others } = state.authorizations;
    const left = withoutClientVpn(state, meta);
    return { ...state, authorizations: left.length > 0 ? { ...others, [meta.email]: left } : others };
  },
  [ActionTypes.WIPE_REDUX]: () => noAdmins,
});

// Alert settings

export interface AlertSettingsState {
  isFetching: boolean;
  /** By network, then by alert type. */
  items: Record<string, Record<string, AlertSetting> | undefined>;
}
export interface AlertsAnswer {
  alerts?: AlertSetting[];
}

/**
 * Loading and saving both end here, as each answer carries the network's alerts. They replace the
 * network's map as a whole, and if a type occurs twice, the later alert stays. Sensor alerts are
 * filtered out before that.
 */
const takeAlerts = (
  state: AlertSettingsState,
  { response, meta }: AnswerAction<AlertsAnswer | undefined, { networkId: string }>,
): AlertSettingsState => {
  const alerts = listIn(response?.alerts).filter(({ type }) => type !== SENSOR_ALERT);
  const byType = Object.fromEntries(alerts.map((alert) => [alert.type, alert]));
  return { isFetching: false, items: { ...state.items, [meta.networkId]: byType } };
};
const stopFetching = (state: AlertSettingsState): AlertSettingsState => ({ ...state, isFetching: false });

const noAlertSettings: AlertSettingsState = { isFetching: false, items: {} };
export const alertSettings = createReducer<AlertSettingsState>(noAlertSettings, {
  [ActionTypes.ALERT_SETTINGS_REQUEST]: (state) => ({ ...state, isFetching: true }),
  [ActionTypes.ALERT_SETTINGS_SUCCESS]: takeAlerts,
  [ActionTypes.ALERT_SETTINGS_FAILURE]: stopFetching,
  [ActionTypes.SET_ALERT_SETTINGS_SUCCESS]: takeAlerts,
  [ActionTypes.SET_ALERT_SETTINGS_FAILURE]: stopFetching,
  [ActionTypes.WIPE_REDUX]: () => noAlertSettings,
});

// Searches of the forum and the documentation

export interface CommunityState {
  data: { type: string; list_item_type: string; size: number; items: unknown[] };
}
export interface DocumentationState {
  '@ranking': string;
  '@queryid': string;
  '@sessionid': string;
  result?: unknown[];
}

const noCommunity: CommunityState = { data: { type: '', list_item_type: '', size: 0, items: [] } };
export const community = createReducer<CommunityState>(noCommunity, {
  // A new search drops the old hits at once, so they cannot be mistaken for results of the new
  // one.
  [ActionTypes.COMMUNITY_SEARCH_REQUEST]: () => noCommunity,
  [ActionTypes.COMMUNITY_SEARCH_PARENT_SUCCESS]: (state, { response }: AnswerAction<CommunityState>) => ({
    ...state,
    data: response.data,
  }),
  [ActionTypes.WIPE_REDUX]: () => noCommunity,
});

const noDocumentation: DocumentationState = {
  '@ranking': '',
  '@queryid': '',
  '@sessionid': '',
  result: [],
};
export const documentation = createReducer<DocumentationState>(noDocumentation, {
  [ActionTypes.DOCUMENTATION_SEARCH_REQUEST]: () => noDocumentation,
  [ActionTypes.DOCUMENTATION_SEARCH_SUCCESS]: (
    state,
    { response }: AnswerAction<Partial<DocumentationState> & { result?: unknown }>,
  ) => {
    const { result } = response;
    // A single hit can come as a bare object, which is wrapped so that readers always find a list.
    // Undefined is passed on and stays distinct from the empty list of the starting state.
    const hits = Array.isArray(result) || result === undefined ? result : [result];
    // The hits must come last, otherwise the unwrapped result of the response would overwrite
    // them.
    return { ...state, ...response, result: hits };
  },
  [ActionTypes.WIPE_REDUX]: () => noDocumentation,
});
