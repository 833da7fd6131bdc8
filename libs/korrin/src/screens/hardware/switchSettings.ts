/*
 * Reads the switch settings of a site and checks the answer against a schema.
 */
import { createQuery } from '@korrin/api/queries';
import { request } from '@korrin/api/request';
import { buildUrl } from '@korrin/api/urls';
import { useCurrentNetworkId } from '@korrin/store/session';
import { z } from 'zod';

/**
 * Serves both as the base of the query key and as the template of the address, so changing it also
 * changes the cache entry.
 */
const settingsUrl = '/api/v1/networks/{networkId}/switch/settings';

export const PowerException = z.object({ serial: z.string(), powerType: z.string() });

/**
 * All three fields must be present, though `powerExceptions` may be an empty list.
 */
export const SwitchSettingsSchema = z
  .object({
    vlan: z.number(),
    useCombinedPower: z.boolean(),
    powerExceptions: z.array(PowerException),
  })
  .describe('SwitchSettingsSchema');

const useSettingsOf = createQuery({
  baseQueryKey: settingsUrl,
  // Takes a definite id; `useSwitchSettings` passes the current one unchecked, hence
  // `requiredVariables`.
  queryFn: ({ networkId }: { networkId: string }) =>
    request(SwitchSettingsSchema, 'GET', buildUrl(settingsUrl, { networkId })),
  requiredVariables: ['networkId'],
});

/** The settings that all switches of the current site share. */
export const useSwitchSettings = () => useSettingsOf({ networkId: useCurrentNetworkId() });
