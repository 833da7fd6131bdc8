import { useState } from 'react';
import { type PortStatuses, portFilterMap, type StatusFilter } from './portStatuses';

interface Ports {
  /** The status of each port, by its key. */
  statuses: PortStatuses;
  /** True after the list of ports has loaded. */
  isRead: boolean;
  /** True after the device has reported the status of its ports. Until then, no port counts as online. */
  isLive: boolean;
}

/**
 * Returns the keys of the ports that match all filters. After the device's first report, a port that changes its status stays in
 * the list until the filters change, so that no row disappears under the user's finger.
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
