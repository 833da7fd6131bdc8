import { useActionBatchMutationWrapper } from '@korrin/api/actionBatches';
import { inTurn, readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import {
  type Device,
  DeviceTagsSchema,
  useDevices,
  useUpdateDeviceBySerial,
} from '@korrin/api/resources/devices';
import { useSsid } from '@korrin/api/resources/ssids';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { z } from 'zod';
import { ALL, type Broadcasters, broadcastersOf, tagActions } from './broadcasters';

const TagsChangeSchema = z.object({ tags: DeviceTagsSchema }).describe('DeviceTagsSchema');

export const accessPointsIn = (devices: readonly Device[] = []) =>
  devices.filter(({ productType }) => productType === 'wireless');

/** Returns a function that gives the SSID's tag to the chosen access points, and removes it from the others. */
export const useTagAccessPoints = (ssidNumber: number) => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  const { mutateAsync: sendBatch } = useActionBatchMutationWrapper();
  return (boxes: Broadcasters) =>
    inTurn(useDevices, networkId, async () => {
      // Saving replaces all tags of a device. Another administrator may have changed some, so load them first.
      const devices = await readNow(useDevices, { organizationId, networkId });
      const actions = tagActions(ssidNumber, boxes, accessPointsIn(devices));
      if (!actions.length) return;
      try {
        await sendBatch({ organizationId, actions, actionTypeSchema: TagsChangeSchema });
      } finally {
        // Some devices may have been changed before the batch failed.
        await refreshAfter(useUpdateDeviceBySerial);
      }
    });
};

/**
 * Returns a function that combines the user's changes with the access points that broadcast the SSID now. Another administrator
 * may have changed the selection, or added an access point, since the sheet was opened.
 */
export const useOthersChoice = (ssidNumber: number) => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  return async (changes: Partial<Broadcasters>): Promise<Broadcasters> => {
    const [current, devices] = await Promise.all([
      readNow(useSsid, { networkId, ssidNumber }),
      readNow(useDevices, { organizationId, networkId }),
    ]);
    const { [ALL]: _, ...boxes } = broadcastersOf(current, accessPointsIn(devices));
    return { ...boxes, ...changes } as Broadcasters;
  };
};
