import { isRecord } from './guards';

/** How it stands with something that is read from the cloud. A query's result is one, too. */
export interface Reading {
  isSuccess: boolean;
  isFetching: boolean;
  error: unknown;
  refetch: () => unknown;
  /** Of a query: what an earlier reading brought stays when a later one fails. */
  data?: unknown;
  /** Of a query: it waits for a connection. */
  isPaused?: boolean;
  /** Of a query: why its last try has failed. It tries some times before it gives up. */
  failureReason?: unknown;
}

/** What a screen is about may take several readings. */
export type Readings = Reading | readonly Reading[];

const listOf = (readings: Readings): readonly Reading[] => [readings].flat() as Reading[];

/** The cloud didn't answer: there is no connection, or another server's page came, as behind a hotel's Wi-Fi. */
const isUnanswered = (failure: unknown): boolean =>
  failure instanceof SyntaxError || (failure instanceof Error && failure.cause instanceof TypeError);

/** Nobody has to wait until the last try has failed when the cloud is out of reach. */
const hasFailed = ({ error, isFetching, isPaused, failureReason }: Reading): boolean =>
  Boolean(error && !isFetching) || isPaused === true || isUnanswered(failureReason);

/** Those that failed with nothing from before to show. */
export const failedOf = (readings: Readings): readonly Reading[] =>
  listOf(readings).filter((reading) => reading.data === undefined && hasFailed(reading));

/** Whether something is being read of which nothing is known yet. */
export const isFirstReading = (readings: Readings): boolean =>
  listOf(readings).some(
    (reading) =>
      reading.isFetching && !reading.isSuccess && reading.data === undefined && !hasFailed(reading),
  );

/** Tries again what has failed. */
export const readAgain = (readings: Readings): void => {
  for (const { refetch } of failedOf(readings)) void refetch();
};

/**
 * Waits until all of it has been read. Like the `refetch` of a query it never rejects: what it gives tells of the failure.
 * For whatever a refresh calls: `onRefresh={() => allRead(clients.refetch(), loadSsids())}`.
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
