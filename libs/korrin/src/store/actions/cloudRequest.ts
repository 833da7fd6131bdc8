import type { Method } from '@korrin/api/headers';
import { encodeId } from '@korrin/api/urls';
import { INVALID_RESPONSE } from '@korrin/domain/failures';
import type { RequestFamily } from '../actionTypes';
import { requestTypes } from '../actionTypes';
import { callApiAction, wrapApiActionWithCSRF } from '../callApi';
import type { AppThunk, CallAction } from '../hooks';
import type { AnswerAction } from '../reducerHelpers';
import { currentNetworkState } from '../selectors/root';
import type { CallDescriptor } from '../sendCall';

/** What a cloud call resolves with. */
export type Success<Response = unknown> = AnswerAction<Response>;

type CallOptions = Omit<CallDescriptor['config'], 'method' | 'body'> &
  Omit<CallDescriptor, 'endpoint' | 'types' | 'config'> & {
    /** A record is sent as JSON, a text or a form as it is. */
    body?: string | FormData | object;
  };

const isReady = (body: unknown): body is string | FormData =>
  typeof body === 'string' || (typeof FormData !== 'undefined' && body instanceof FormData);

const describe = (
  family: RequestFamily,
  method: Method,
  endpoint: string,
  { body, prepend, schema, callback, belongsTo, meta, tempShardId, parseError, ...config }: CallOptions = {},
): CallDescriptor => ({
  endpoint,
  types: requestTypes(family),
  config: {
    ...config,
    method,
    ...(body !== undefined && { body: isReady(body) ? body : JSON.stringify(body) }),
  },
  prepend,
  schema,
  callback,
  belongsTo,
  meta,
  tempShardId,
  parseError,
});

/** The action of one cloud call. */
export const request = <Response = unknown>(...call: Parameters<typeof describe>): CallAction<Response> =>
  callApiAction(describe(...call));

/** The same with a fresh token, as the cloud wants it for writes. */
export const requestWithToken = <Response = unknown>(
  ...call: Parameters<typeof describe>
): AppThunk<Promise<Success<Response>>> => wrapApiActionWithCSRF(describe(...call));

/** Work that needs a current network, and fails without one. */
export const inCurrentNetwork =
  <Result>(
    work: (networkId: string) => AppThunk<Promise<Success<Result>>> | CallAction<Result>,
    /** Another network, in place of the current one. */
    otherId?: string,
  ): AppThunk<Promise<Success<Result>>> =>
  async (dispatch, getState) => {
    const networkId = otherId ?? currentNetworkState(getState());
    if (!networkId) return Promise.reject();
    const action = work(networkId);
    return typeof action === 'function' ? dispatch(action) : dispatch(action);
  };

/** The `callback` of a call for a list: a good answer without one doesn't say that there is nothing. */
export const readList = <Item>(answer: Item[]): Item[] => {
  if (!Array.isArray(answer)) throw new Error(INVALID_RESPONSE);
  return answer;
};

/** A path whose inserted values can't add segments or a query to it. */
export const path = (texts: TemplateStringsArray, ...values: unknown[]): string =>
  String.raw({ raw: texts }, ...values.map(encodeId));

/** For work that nobody waits for: its request has already told the store of a failure. */
export const inBackground = (work: Promise<unknown>): void => {
  work.catch(() => {});
};
