import type { Client } from '@korrin/api/resources/clients';

export interface ClientListParams {
  /** For the older list, which callers of both layouts open. This one always has the same title. */
  title?: string;
  /** Another network than the current one. */
  networkId?: string;
  /** The chosen values by filter. */
  initialFilters?: Readonly<Record<string, ReadonlySet<string>>>;
  /** Narrows the list for good. */
  customFilter?: (clients: Client[]) => Client[];
}
