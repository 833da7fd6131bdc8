import type { Client } from '@korrin/api/resources/clients';

export interface ClientListParams {
  /** Only the older layout's list shows this. Some callers open the list in either layout. */
  title?: string;
  /** The site to show, if it isn't the current one. */
  networkId?: string;
  /** The chosen values by filter. */
  initialFilters?: Readonly<Record<string, ReadonlySet<string>>>;
  /** Filters the list. The user can't turn this filter off. */
  customFilter?: (clients: Client[]) => Client[];
}
