export const HIGH_USAGE_MIN_CLIENTS = 4;

interface ClientWithUsage {
  usage?: { total?: number | null } | null;
}

export const totalUsage = (client: ClientWithUsage): number => client.usage?.total ?? 0;

/** The usage from which on a client stands out: two standard deviations above the mean. */
export const getThreshold = (clients: readonly ClientWithUsage[]): number => {
  const usages = clients.map(totalUsage);
  const mean = (values: readonly number[]) => values.reduce((sum, value) => sum + value, 0) / values.length;
  const average = mean(usages);
  return average + 2 * Math.sqrt(mean(usages.map((usage) => (usage - average) ** 2)));
};

// A client whose usage is exactly the threshold counts, in spite of rounding errors.
const ROUNDING = 1e-9;

/** A client without usage never stands out, even if the threshold is 0. */
export const standsOut = (client: ClientWithUsage, threshold: number): boolean =>
  totalUsage(client) > 0 && totalUsage(client) >= threshold * (1 - ROUNDING);

export const highUsageClientFilter = <C extends ClientWithUsage>(clients: readonly C[]): C[] => {
  if (clients.length < HIGH_USAGE_MIN_CLIENTS) return [];
  const threshold = getThreshold(clients);
  return clients.filter((client) => standsOut(client, threshold));
};
