import { request } from '@korrin/api/request';
import { buildUrl } from '@korrin/api/urls';
import { useQuery } from '@tanstack/react-query';
import { z } from 'zod';
import { applianceDelegatedPrefixesKeys, applianceQueryKeys } from '../hardware/applianceKeys';

// The IPv6 prefixes that a gateway got from the internet provider, and the part of them that each VLAN has

const prefixesUrl = '/api/v1/devices/{serial}/appliance/prefixes/delegated';
const assignmentsUrl = '/api/v1/devices/{serial}/appliance/prefixes/delegated/vlanAssignments';

export const ApplianceDelegatedPrefixSchema = z
  .object({
    origin: z.object({ interface: z.string() }),
    counts: z.object({ assigned: z.number(), available: z.number() }),
    prefix: z.string(),
    method: z.string(),
    description: z.string(),
    isPreferred: z.boolean(),
    expiresAt: z.string(),
  })
  .describe('ApplianceDelegatedPrefixSchema');
export const ApplianceDelegatedPrefixesSchema = z.array(ApplianceDelegatedPrefixSchema);

export const ApplianceDelegatedPrefixVlanAssignmentSchema = z
  .object({
    vlan: z.object({ id: z.number(), name: z.string() }),
    origin: z.object({ interface: z.string(), prefix: z.string() }),
    ipv6: z.object({
      /** Address and length, such as "2001:db8:1:2::/64". */
      prefix: z.string(),
      address: z.string(),
      linkLocal: z.object({ address: z.string() }),
      solicitedNodeMulticast: z.object({ address: z.string() }),
    }),
    status: z.string(),
  })
  .describe('ApplianceDelegatedPrefixVlanAssignmentSchema');
export const ApplianceDelegatedPrefixVlanAssignmentsSchema = z.array(
  ApplianceDelegatedPrefixVlanAssignmentSchema,
);

/** Reloads the prefixes after a save: turning a VLAN's IPv6 on or off also changes its part of them. */
export const prefixChange = { refreshes: () => [{ queryKeyRoot: applianceQueryKeys.appliances }] };

type Serial = string | null | undefined;
type ListUrl = typeof prefixesUrl | typeof assignmentsUrl;

/** Returns an empty list for a site without a gateway. */
const readList = async <Item>(schema: z.ZodType<Item[]>, url: ListUrl, serial: Serial): Promise<Item[]> =>
  serial ? request(schema, 'GET', buildUrl(url, { serial })) : [];

export const useApplianceDelegatedPrefixes = (serial: Serial) =>
  useQuery({
    queryKey: applianceDelegatedPrefixesKeys.prefixes(serial),
    queryFn: () => readList(ApplianceDelegatedPrefixesSchema, prefixesUrl, serial),
  });

export const useApplianceDelegatedPrefixVlanAssignments = (serial: Serial) =>
  useQuery({
    queryKey: applianceDelegatedPrefixesKeys.vlanAssignments(serial),
    queryFn: () => readList(ApplianceDelegatedPrefixVlanAssignmentsSchema, assignmentsUrl, serial),
  });
