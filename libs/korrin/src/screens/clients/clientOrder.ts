interface Used {
  totalUsage?: number;
}

interface Order<Client> {
  isClientConnected: (client: Client) => boolean;
  /** Leaves out clients that aren't connected. */
  showOnline?: boolean;
  prioritizeOnlineClients?: boolean;
}

/** Sorts clients by usage, highest first. With `prioritizeOnlineClients`, connected clients come before all others. */
export const orderClients = <Client extends Used>(
  clients: readonly Client[],
  { isClientConnected, showOnline = false, prioritizeOnlineClients = false }: Order<Client>,
): Client[] => {
  const byUsage = [...clients].sort((a, b) => (b.totalUsage ?? 0) - (a.totalUsage ?? 0));
  if (!showOnline && !prioritizeOnlineClients) return byUsage;
  const connected = byUsage.filter(isClientConnected);
  return showOnline ? connected : [...connected, ...byUsage.filter((client) => !isClientConnected(client))];
};
