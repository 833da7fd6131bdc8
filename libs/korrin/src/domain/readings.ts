import { isRecord } from './guards';

/** The state of something that is read from the cloud. The result of a query hook is a reading, too. */
export interface Reading {
  isSuccess: boolean;
  isFetching: boolean;
  error: unknown;
  refetch: () => unknown;
  /** Only for queries: the data of an earlier fetch, which stays when a later one fails. */
  data?: unknown;
  /** Only for queries: true while the query waits for a connection. */
  isPaused?: boolean;
  /** Only for queries: why the last attempt has failed. A query retries several times before it sets `error`. */
  failureReason?: unknown;
}

/** A screen may need several readings. */
export type Readings = Reading | readonly Reading[];

const listOf = (readings: Readings): readonly Reading[] => [readings].flat() as Reading[];

/** Whether the cloud didn't respond: there is no connection, or the response came from elsewhere, such as a hotel's Wi-Fi. */
const isUnanswered = (failure: unknown): boolean =>
  failure instanceof SyntaxError || (failure instanceof Error && failure.cause instanceof TypeError);

/** If the cloud can't be reached, a query counts as failed before its last retry, so that the user needn't wait for that. */
const hasFailed = ({ error, isFetching, isPaused, failureReason }: Reading): boolean =>
  Boolean(error && !isFetching) || isPaused === true || isUnanswered(failureReason);

/** Returns the readings that have failed and have no earlier data to show. */
export const failedOf = (readings: Readings): readonly Reading[] =>
  listOf(readings).filter((reading) => reading.data === undefined && hasFailed(reading));

/** Whether a reading is still loading its first data. */
export const isFirstReading = (readings: Readings): boolean =>
  listOf(readings).some(
    (reading) =>
      reading.isFetching && !reading.isSuccess && reading.data === undefined && !hasFailed(reading),
  );

/** Retries the readings that have failed and have no earlier data to show. */
export const readAgain = (readings: Readings): void => {
  for (const { refetch } of failedOf(readings)) void refetch();
};

/**
 * Waits for all requests of a refresh: `onRefresh={() => allRead(clients.refetch(), getSsids(networkId))}`. Never rejects, like
 * the `refetch` of a query: the result contains the error.
 */
export const allRead = async (...work: readonly unknown[]): Promise<Pick<Reading, 'error'>> => {
  for (const part of await Promise.allSettled(work)) {
    if (part.status === 'rejected') return { error: part.reason ?? new Error() };
    const results: unknown[] = [part.value].flat();
    const error = results.map((result) => isRecord(result) && result.error).find(Boolean);
    if (error) return { error };
  }
  return { error: null };
};
