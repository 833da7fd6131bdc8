import { useDevices } from '@korrin/api/resources/devices';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';

/** A device of the current site, once it is known. */
export const useSiteDevice = (serial: string) =>
  useDevices(
    { organizationId: useCurrentOrganizationId(), networkId: useCurrentNetworkId(), serial },
    { select: (devices) => devices.find((device) => device.serial === serial) },
  );
