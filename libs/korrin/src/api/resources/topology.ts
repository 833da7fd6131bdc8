/** Which devices are connected to each other. */

import { z } from 'zod';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl } from '../urls';

const topologyUrl = '/api/v1/networks/{networkId}/topology/linkLayer';

/**
 * Maps each name to itself, so that code can refer to a node type by key.
 * `TopologyNodeTypesSchema` is built from the same object, so a type added here is also accepted
 * by the schema.
 */
export const TopologyNodeKeys = Object.freeze({
  device: 'device',
  unknown: 'unknown',
  stack: 'stack',
  discovered: 'discovered',
});

export const TopologyNodeTypesSchema = z.enum(TopologyNodeKeys);

/**
 * Shared by devices and stacks, which both report just a total.
 */
export const DeviceClientDataSchema = z.object({ counts: z.object({ total: z.number() }) });

/**
 * Addresses may be null at each level, even inside the list of nameservers, so filter that list
 * before showing or joining it.
 */
export const DeviceUplinkDataSchema = z.object({
  vlanId: z.number().nullable(),
  ipv4: z.object({
    address: z.string().nullable(),
    gateway: z.object({ address: z.string().nullable(), mac: z.string().nullable() }),
    nameservers: z.object({ addresses: z.array(z.string().nullable()) }),
  }),
  pppoe: z.object({ enabled: z.boolean() }).optional(),
});

export const DeviceDataSchema = z.object({
  serial: z.string(),
  name: z.string(),
  model: z.string(),
  productType: z.string(),
  status: z.string(),
  lastReportedAt: z.string(),
  clients: DeviceClientDataSchema,
  switch: z
    .object({
      ports: z.object({ counts: z.object({ byStatus: z.object({ active: z.number() }) }) }),
    })
    .optional(),
  uplinks: z.array(DeviceUplinkDataSchema),
});

/**
 * What a neighbour announced over LLDP. `serial` may be missing, whereas `managementAddress` must
 * be present but may be null.
 */
export const LldpNodeSchema = z.object({
  systemName: z.string(),
  chassisId: z.string(),
  serial: z.string().optional(),
  systemDescription: z.string(),
  systemCapabilities: z.array(z.string()),
  managementAddress: z.string().nullable(),
});

export const CdpNodeSchema = z.object({
  platform: z.string(),
  deviceId: z.string(),
  serial: z.string().optional(),
  address: z.string(),
  capabilities: z.array(z.string()),
  managementAddress: z.string().nullable(),
});

/**
 * The schema does not tie `type` to the data that comes with it: `device` and `discovered` are
 * both optional whatever the type is. Readers must check for the data itself. Within `discovered`,
 * each protocol's part may be null.
 */
export const baseNodeSchema = z.object({
  derivedId: z.string(),
  mac: z.string(),
  type: TopologyNodeTypesSchema,
  device: DeviceDataSchema.optional(),
  discovered: z.object({ lldp: LldpNodeSchema.nullable(), cdp: CdpNodeSchema.nullable() }).optional(),
  root: z.boolean().optional(),
});

/** Recursive, because a stack consists of nodes. */
export const NodeSchema = baseNodeSchema.extend({
  // The getter delays the use of `NodeSchema` until after the constant has been assigned. As an
  // ordinary property it would be evaluated during the assignment and throw a ReferenceError.
  get stack() {
    return z
      .object({
        id: z.string(),
        name: z.string(),
        members: z.array(NodeSchema),
        clients: DeviceClientDataSchema,
      })
      .optional();
  },
});
export type TopologyNode = z.output<typeof NodeSchema>;

/**
 * Each end points to a node by `derivedId` and repeats a few of its details. The schema does not
 * fix the number of ends at two, so code that takes the first two should not rely on it.
 * `node.type` is a plain string here, not limited to the types in `TopologyNodeKeys`.
 */
export const LinkSchema = z.object({
  ends: z.array(
    z.object({
      node: z.object({ derivedId: z.string(), type: z.string() }),
      device: z.object({ serial: z.string(), name: z.string() }).optional(),
      discovered: z.object({
        lldp: z.object({ portId: z.string(), portDescription: z.string() }).nullable(),
        cdp: z.object({ portId: z.string(), nativeVlan: z.number().nullable() }).nullable(),
      }),
    }),
  ),
  lastReportedAt: z.string().nullable(),
});
export type TopologyLink = z.output<typeof LinkSchema>;

/**
 * Nodes and links come as two flat lists; match a link's ends to nodes through `derivedId`. The
 * members of a stack are nested inside its node, so a search by id may have to go into
 * `stack.members` too.
 */
export const TopologyResponseSchema = z
  .object({ nodes: z.array(NodeSchema), links: z.array(LinkSchema) })
  .describe('TopologySchema');
export type Topology = z.output<typeof TopologyResponseSchema>;

export const fetchTopology = (variables: { networkId: string }) =>
  request(TopologyResponseSchema, 'GET', buildUrl(topologyUrl, variables));

export const useTopology = createQuery({
  baseQueryKey: topologyUrl,
  queryFn: fetchTopology,
  requiredVariables: ['networkId'],
});
