import { useState } from 'react';
import { type PortStatuses, portFilterMap, type StatusFilter } from './portStatuses';

interface Ports {
  /** By the keys of the ports. */
  statuses: PortStatuses;
  /** The list of ports is known. */
  isRead: boolean;
  /** The device has told how its ports are. Before that, none of them is online. */
  isLive: boolean;
}

/**
 * The keys of the ports that pass all filters. They stay when a port changes its state, so that no row goes from under the
 * user's finger; another list of filters looks anew.
 */
export const useFoundPorts = (
  filters: readonly StatusFilter[],
  { statuses, isRead, isLive }: Ports,
): readonly string[] => {
  const [found, setFound] = useState<{ filters: typeof filters; isLive: boolean; keys: readonly string[] }>();
  if (isRead && (found?.filters !== filters || (isLive && !found.isLive))) {
    const keys = Object.entries(portFilterMap(statuses))
      .filter(([, passed]) => filters.every((filter) => passed.includes(filter)))
      .map(([key]) => key);
    setFound({ filters, isLive, keys });
  }
  return found?.keys ?? [];
};
