import { useDevices } from '@korrin/api/resources/devices';
import { useCurrentOrganizationId } from '@korrin/store/session';

/** A device of the company with its site, which needn't be the chosen one: an alert or a neighbour may lead to it. */
export const useSiteDevice = (serial: string) =>
  useDevices(
    { organizationId: useCurrentOrganizationId(), serial },
    { select: (devices) => devices.find((device) => device.serial === serial) },
  );
