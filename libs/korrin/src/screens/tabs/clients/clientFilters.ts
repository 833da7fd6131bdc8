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

/** Callers also ask for clients of the network, by a field that no client has. All of this list's are such. */
export const filtersOf = ({ initialFilters = {} }: ClientListParams): FilterSet =>
  new Map(Object.entries(initialFilters).filter(([category]) => category !== 'clientType'));
