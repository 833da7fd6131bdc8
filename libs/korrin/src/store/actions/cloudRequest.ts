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
    /** An object is sent as JSON. A string or a form is sent unchanged. */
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

/** Returns an action that sends a request to the cloud when it's dispatched. */
export const request = <Response = unknown>(...call: Parameters<typeof describe>): CallAction<Response> =>
  callApiAction(describe(...call));

/** Like `request`, but first fetches the CSRF token that the cloud requires for changes. */
export const requestWithToken = <Response = unknown>(
  ...call: Parameters<typeof describe>
): AppThunk<Promise<Success<Response>>> => wrapApiActionWithCSRF(describe(...call));

/** Runs work for the current network. Rejects if there is none. */
export const inCurrentNetwork =
  <Result>(
    work: (networkId: string) => AppThunk<Promise<Success<Result>>> | CallAction<Result>,
    /** The id of a network to use in place of the current one. */
    otherId?: string,
  ): AppThunk<Promise<Success<Result>>> =>
  async (dispatch, getState) => {
    const networkId = otherId ?? currentNetworkState(getState());
    if (!networkId) return Promise.reject();
    const action = work(networkId);
    return typeof action === 'function' ? dispatch(action) : dispatch(action);
  };

/** The `callback` of a request for a list. A successful response without a list must not count as an empty list. */
export const readList = <Item>(answer: Item[]): Item[] => {
  if (!Array.isArray(answer)) throw new Error(INVALID_RESPONSE);
  return answer;
};

/** Builds a path. The inserted values are encoded, so they can't add segments or a query. */
export const path = (texts: TemplateStringsArray, ...values: unknown[]): string =>
  String.raw({ raw: texts }, ...values.map(encodeId));

/** For work that nothing waits for. Errors are ignored here, because the request has already reported them to the store. */
export const inBackground = (work: Promise<unknown>): void => {
  work.catch(() => {});
};
