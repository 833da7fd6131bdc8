/** How it stands with something that is read from the cloud. A query's result is one, too. */
export interface Reading {
  isSuccess: boolean;
  isFetching: boolean;
  error: unknown;
  refetch: () => unknown;
  /** Of a query: what an earlier reading brought stays when a later one fails. */
  data?: unknown;
}

/** What a screen is about may take several readings. */
export type Readings = Reading | readonly Reading[];

const listOf = (readings: Readings): readonly Reading[] => [readings].flat() as Reading[];

/** Those that failed with nothing from before to show. */
export const failedOf = (readings: Readings): readonly Reading[] =>
  listOf(readings).filter(({ error, isFetching, data }) => error && !isFetching && data === undefined);

/** Whether something is being read of which nothing is known yet. */
export const isFirstReading = (readings: Readings): boolean =>
  listOf(readings).some(({ isSuccess, isFetching, data }) => isFetching && !isSuccess && data === undefined);

/** Tries again what has failed. */
export const readAgain = (readings: Readings): void => {
  for (const { refetch } of failedOf(readings)) void refetch();
};
