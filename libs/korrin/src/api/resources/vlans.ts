/*
 * Reads, creates, changes and deletes the VLANs of a network's security gateway. The schemas
 * describe a whole VLAN as it is read and, derived from that, a payload in which each field is
 * optional for writing. Fetches and writes that accept an empty network id check for it before
 * they build an address. The four writing hooks name the same set of queries to refresh, so the
 * list, the single VLANs and the subnet counts stay in step.
 */
import { changedFields } from '@korrin/domain/sameContent';
import { z } from 'zod';
import { createChange } from '../changes';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';
import { useDHCPSubnets } from './deviceOperations';

// VLANs of the security gateway. All query keys begin alike, so that a change to the list also refreshes each VLAN's query.

const vlansUrl = '/api/v1/networks/{networkId}/appliance/vlans';
/**
 * `vlanId` comes from the variables, not from the payload, which has no id of its own.
 */
const vlanUrl = '/api/v1/networks/{networkId}/appliance/vlans/{vlanId}';

export const DHCPOptionTypesSchema = z.enum(['text', 'ip', 'hex', 'integer']);
export type DHCPOptionTypes = z.output<typeof DHCPOptionTypesSchema>;

/**
 * `value` is a string for each type, so even an `integer` option holds text such as "42".
 */
export const DHCPOptionSchema = z.object({
  code: z.string(),
  type: DHCPOptionTypesSchema,
  value: z.string(),
});
export type DHCPOption = z.output<typeof DHCPOptionSchema>;

/**
 * Both ends are plain strings; neither their format nor their order is checked.
 */
export const reservedIpRangeSchema = z.object({ start: z.string(), end: z.string(), comment: z.string() });
export type ReservedIpRange = z.output<typeof reservedIpRangeSchema>;

/** Keyed by the client's MAC address. */
export const fixedIpAssignmentsMacSchema = z.record(
  z.string(),
  z.object({ ip: z.string(), name: z.string() }),
);
export type FixedIpAssignments = z.output<typeof fixedIpAssignmentsMacSchema>;

/**
 * The three text fields are plain strings, and `origin.interfaces` may be an empty list.
 */
export const prefixAssignmentSchema = z.object({
  autonomous: z.boolean(),
  staticPrefix: z.string(),
  staticApplianceIp6: z.string(),
  origin: z.object({ type: z.string(), interfaces: z.array(z.string()) }),
});

export const ipv6Schema = z.object({
  enabled: z.boolean(),
  /** The misspelt name must stay, because template files contain it. */
  prefixAssignemtns: z.array(prefixAssignmentSchema).optional(),
});

/**
 * Several DHCP fields are optional, but `reservedIpRanges` and `fixedIpAssignments` are required
 * and are empty when there is nothing in them. `dnsNameservers` is a single string, not a list.
 */
export const VlanSchema = z
  .object({
    id: z.number(),
    interfaceId: z.string(),
    name: z.string(),
    networkId: z.string(),
    subnet: z.string(),
    applianceIp: z.string(),
    groupPolicyId: z.string().optional(),
    templateVlanType: z.string().optional(),
    cidr: z.string().optional(),
    mask: z.number().optional(),
    dhcpRelayServerIps: z.array(z.string()).optional(),
    dhcpHandling: z.string(),
    dhcpLeaseTime: z.string().optional(),
    dhcpBootOptionsEnabled: z.boolean().optional(),
    dhcpBootNextServer: z.string().optional(),
    dhcpBootFilename: z.string().optional(),
    reservedIpRanges: z.array(reservedIpRangeSchema),
    dnsNameservers: z.string(),
    dhcpOptions: z.array(DHCPOptionSchema).optional(),
    vpnNatSubnet: z.string().optional(),
    mandatoryDhcp: z.object({ enabled: z.boolean() }).optional(),
    fixedIpAssignments: fixedIpAssignmentsMacSchema,
    ipv6: ipv6Schema.optional(),
  })
  .describe('VlanSchema');
export type Vlan = z.output<typeof VlanSchema>;

/**
 * Each remaining field is optional, so a payload can carry just the changes. `id` and `networkId`
 * are removed because they belong to the address; `createVlan` adds the id back for a new VLAN.
 */
export const VlanPayloadSchema = VlanSchema.omit({ id: true, networkId: true })
  .partial()
  .describe('VlanPayloadSchema');
export type VlanPayload = z.output<typeof VlanPayloadSchema>;

export const VlansSchema = z.array(VlanSchema).describe('VlansSchema');

const fetchVlans = async (variables: { networkId: MaybeId }) => {
  // The function is async, so this becomes a rejected promise rather than an exception at the
  // call. After the check, TypeScript also knows that the id is set.
  if (!variables.networkId) throw new Error('Undefined network id when fetching Vlans');
  return request(VlansSchema, 'GET', buildUrl(vlansUrl, variables));
};

const fetchVlan = (variables: { networkId: string; vlanId: number | string }) =>
  request(VlanSchema, 'GET', buildUrl(vlanUrl, variables));

/** The caller chooses the id of the new VLAN. */
const createVlan = async (variables: {
  networkId: MaybeId;
  /**
   * Here the id travels in the body, because the address of the list has no place for it.
   */
  vlan: VlanPayload & { id?: number | string };
}) => {
  if (!variables.networkId) throw new Error('Undefined network id when creating a vlan');
  return request(VlanSchema, 'POST', buildUrl(vlansUrl, variables), { body: JSON.stringify(variables.vlan) });
};

/**
 * Writes just the fields in `vlan`, and the answer is parsed as a whole VLAN.
 * `useChangeVlanRecord` depends on that, since it returns this answer as the new record.
 */
const updateVlan = async (variables: { networkId: MaybeId; vlanId: number | string; vlan: VlanPayload }) => {
  if (!variables.networkId) throw new Error('Undefined network id when updating a vlan');
  return request(VlanSchema, 'PUT', buildUrl(vlanUrl, variables), { body: JSON.stringify(variables.vlan) });
};

const deleteVlan = async (variables: { networkId: MaybeId; vlanId: number | string }) => {
  if (!variables.networkId) throw new Error('Undefined network id when deleting a vlan');
  return request(VlanSchema, 'DELETE', buildUrl(vlanUrl, variables));
};

export const useVlans = createQuery({
  baseQueryKey: vlansUrl,
  queryFn: fetchVlans,
  requiredVariables: ['networkId'],
});

/**
 * Shares its base key with `useVlans`; `vlanId` among the variables is what tells the two apart.
 * It must therefore stay a required variable.
 */
export const useVlan = createQuery({
  baseQueryKey: vlansUrl,
  queryFn: fetchVlan,
  requiredVariables: ['networkId', 'vlanId'],
});

/** Includes `useDHCPSubnets`, which counts the addresses in the subnet of each VLAN. */
const staleVlans = () => [useVlans, useVlan, useDHCPSubnets];

export const useCreateVlan = createMutation({
  baseMutationKey: vlansUrl,
  mutationFn: createVlan,
  refreshes: staleVlans,
});

export const useUpdateVlan = createMutation({
  baseMutationKey: vlansUrl,
  mutationFn: updateVlan,
  refreshes: staleVlans,
});

/** For changes that depend on the VLAN's current data, such as an addition to a list. Only fields that differ are written. */
export const useChangeVlanRecord = createChange(
  useVlan,
  async (place, vlan: VlanPayload, before) => {
    // For example, if `before` has the name "Office" and `vlan` has the name "Lab" with an
    // unchanged subnet, the name alone is sent.
    const changes = changedFields(vlan, before);
    // With no differences, the earlier record is returned and no request is made.
    return Object.keys(changes).length > 0 ? updateVlan({ ...place, vlan: changes }) : before;
  },
  staleVlans,
);

export const useDeleteVlan = createMutation({
  baseMutationKey: vlansUrl,
  mutationFn: deleteVlan,
  refreshes: staleVlans,
});
