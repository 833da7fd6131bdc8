import type { Client } from '@korrin/api/resources/clients';
import type { FilterSet } from '@korrin/domain/filterState';
import { getThreshold, standsOut } from '@korrin/domain/highUsage';
import type { ClientListParams } from './listParams';

export interface ClientRow extends Client {
  isOnline: boolean;
  highUsage: boolean;
}

/** High usage is measured against all clients, even if only some of them are shown. */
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

/**
 * Returns the chosen values of each filter. Leaves out `clientType`, which some callers pass: all clients in this list have the
 * same type.
 */
export const filtersOf = ({ initialFilters = {} }: ClientListParams): FilterSet =>
  new Map(Object.entries(initialFilters).filter(([category]) => category !== 'clientType'));
