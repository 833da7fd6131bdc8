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

// The arithmetic rounds, and a client that sits exactly on the threshold counts.
const ROUNDING = 1e-9;

/** One that uses nothing never stands out, however quiet the others are. */
export const standsOut = (client: ClientWithUsage, threshold: number): boolean =>
  totalUsage(client) > 0 && totalUsage(client) >= threshold * (1 - ROUNDING);

export const highUsageClientFilter = <C extends ClientWithUsage>(clients: readonly C[]): C[] => {
  if (clients.length < HIGH_USAGE_MIN_CLIENTS) return [];
  const threshold = getThreshold(clients);
  return clients.filter((client) => standsOut(client, threshold));
};
