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

/** The clients that stand out. One that uses nothing never does, however quiet the others are. */
export const highUsageClientFilter = <C extends ClientWithUsage>(clients: readonly C[]): C[] => {
  if (clients.length < HIGH_USAGE_MIN_CLIENTS) return [];
  const threshold = getThreshold(clients);
  return clients.filter((client) => totalUsage(client) > 0 && totalUsage(client) >= threshold);
};
