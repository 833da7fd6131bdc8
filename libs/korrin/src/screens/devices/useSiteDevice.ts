import { useDevices } from '@korrin/api/resources/devices';
import { useCurrentOrganizationId } from '@korrin/store/session';

/** Returns a device of any site of the company. An alert, for example, can lead to another site than the current one. */
export const useSiteDevice = (serial: string) =>
  useDevices(
    { organizationId: useCurrentOrganizationId(), serial },
    { select: (devices) => devices.find((device) => device.serial === serial) },
  );
