/*
 * Turns the followed clients into display rows that tell since when each is connected, or when it
 * was last there. trackedRows asks lastSeenAt for a time, which takes it from the events through
 * latestOf, and then sorts by it. A row without a time sorts as minus infinity. Two such rows
 * subtract to NaN, which the final "|| 0" turns into a tie, so they keep their input order.
 */
import { makeDateTimeString } from '@korrin/domain/dates';
import { makeTranslator } from '@korrin/i18n/scoped';
import type { NetworkEvent } from '@korrin/store/records';
import { clientName } from '@korrin/store/selectors/clientDescriptors';

const t = makeTranslator({ scope: 'TRACK_CLIENT' });

interface SeenClient {
  mac: string;
  description?: string | null;
  lastSeen?: Date | null;
}

export interface ConnectionEvents {
  connected: readonly NetworkEvent[];
  disconnected: readonly NetworkEvent[];
}

/** Events contain MAC addresses in capital letters. */
export const eventMac = (mac: string): string => mac.toUpperCase();

/**
 * Events may come in any order. A time that can't be parsed is dropped, since a single NaN would
 * make the whole maximum NaN.
 */
const latestOf = (events: readonly NetworkEvent[], mac: string): number | undefined => {
  const times = events
    .filter(({ eventData }) => eventData?.mac === eventMac(mac))
    .map(({ occurredAt }) => Date.parse(occurredAt ?? ''))
    .filter((time) => !Number.isNaN(time));
  // Without a start value, reduce throws on an empty array, hence the length check.
  return times.length > 0 ? times.reduce((latest, time) => Math.max(latest, time)) : undefined;
};

/** Returns when an online client connected, or when an offline client was last seen. */
export const lastSeenAt = (
  { mac, lastSeen }: SeenClient,
  isOnline: boolean,
  { connected, disconnected }: ConnectionEvents,
): number | undefined => {
  if (isOnline) return latestOf(connected, mac);
  // An event at 6:00 and a lastSeen of 5:00 give 6:00. Either may be missing.
  const times = [latestOf(disconnected, mac), lastSeen?.getTime()].filter((time) => time !== undefined);
  return times.length > 0 ? Math.max(...times) : undefined;
};

/** The rows of the followed clients, the most recently seen first. */
export const trackedRows = <Client extends SeenClient>(
  clients: readonly Client[],
  isConnected: (client: Client) => boolean,
  events: ConnectionEvents,
  timeZone: string,
) =>
  clients
    .map((client) => {
      const isOnline = isConnected(client);
      const lastSeen = lastSeenAt(client, isOnline, events);
      const words = t(isOnline ? 'CONNECTED' : 'DISCONNECTED');
      return {
        mac: client.mac,
        name: clientName(client),
        isOnline,
        lastSeen,
        subtitle: lastSeen === undefined ? t('NO_DATA') : `${words}${makeDateTimeString(lastSeen, timeZone)}`,
      };
    })
    .sort((a, b) => (b.lastSeen ?? Number.NEGATIVE_INFINITY) - (a.lastSeen ?? Number.NEGATIVE_INFINITY) || 0);
