import type { Client } from '@korrin/api/resources/clients';
import type { FilterSet } from '@korrin/domain/filterState';
import { getThreshold, standsOut } from '@korrin/domain/highUsage';
import type { ClientListParams } from './listParams';

export interface ClientRow extends Client {
  isOnline: boolean;
  highUsage: boolean;
}

/** Who uses much is told among all clients, also where only some of them are shown. */
export const rowsOf = (clients: Client[], customFilter: ClientListParams['customFilter']): ClientRow[] => {
  const threshold = getThreshold(clients);
  return (customFilter?.(clients) ?? clients).map((client) => ({
    ...client,
    isOnline: client.status === 'Online',
    highUsage: standsOut(client, threshold),
  }));
};

export const clientListFilterConfiguration = ({ isOnline, highUsage }: ClientRow) => ({
  isOnline: { online: isOnline, offline: !isOnline },
  isHighUsage: { isHighUsage: highUsage },
});

/** The chosen values by field. Callers also name `clientType`, which no client has: this list holds clients of the network only. */
export const filtersOf = ({ initialFilters = {} }: ClientListParams): FilterSet =>
  new Map(Object.entries(initialFilters).filter(([category]) => category !== 'clientType'));
