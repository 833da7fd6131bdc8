import { isNumber, isRecord } from '@korrin/domain/guards';

/** How many clients each Wi-Fi network has, by its number. One without clients is not in it. */
export type ClientCounts = Readonly<Record<number, number>>;

/** Reads a live message about the clients that are connected. */
export const countClients = (data: unknown): ClientCounts => {
  const counts: Record<number, number> = {};
  const clients = isRecord(data) && isRecord(data.clients) ? Object.values(data.clients) : [];
  for (const client of clients) {
    if (!isRecord(client) || !isNumber(client.ssid_number)) continue;
    counts[client.ssid_number] = (counts[client.ssid_number] ?? 0) + 1;
  }
  return counts;
};
