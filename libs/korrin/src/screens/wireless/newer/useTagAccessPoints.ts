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

/** Lets the chosen access points send an SSID, and the others not. */
export const useTagAccessPoints = (ssidNumber: number) => {
  const organizationId = useCurrentOrganizationId() ?? '';
  const networkId = useCurrentNetworkId();
  const { mutateAsync: sendBatch } = useActionBatchMutationWrapper();
  return (boxes: Broadcasters) =>
    inTurn(useDevices, networkId, async () => {
      // All tags of a device are written at once, and others may have changed some since.
      const devices = await readNow(useDevices, { organizationId, networkId });
      const actions = tagActions(ssidNumber, boxes, accessPointsIn(devices));
      if (!actions.length) return;
      try {
        await sendBatch({ organizationId, actions, actionTypeSchema: TagsChangeSchema });
      } finally {
        // Some may have been tagged before it failed.
        await refreshAfter(useUpdateDeviceBySerial);
      }
    });
};

/**
 * Lays the boxes that the user has touched over what the cloud holds right now: others may have chosen, or added an access
 * point, since the boxes were drawn.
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
