import { isNumber, isRecord } from '@korrin/domain/guards';

/** The number of clients of each Wi-Fi network, by the network's number. A network without clients is left out. */
export type ClientCounts = Readonly<Record<number, number>>;

/** `data` is a live message of the cloud that contains the connected clients. */
export const countClients = (data: unknown): ClientCounts => {
  const counts: Record<number, number> = {};
  const clients = isRecord(data) && isRecord(data.clients) ? Object.values(data.clients) : [];
  for (const client of clients) {
    if (!isRecord(client) || !isNumber(client.ssid_number)) continue;
    counts[client.ssid_number] = (counts[client.ssid_number] ?? 0) + 1;
  }
  return counts;
};
