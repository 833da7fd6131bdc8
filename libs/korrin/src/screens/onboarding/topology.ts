import {
  type Topology,
  type TopologyLink,
  type TopologyNode,
  TopologyNodeKeys,
} from '@korrin/api/resources/topology';
import { ProductType } from '@korrin/domain/networks';
import { I18n } from '@korrin/i18n/translator';

/** For each node, by its id, the nodes of the next layer that it's connected to. */
export type LinkLayer = Readonly<Record<string, readonly string[]>>;

/** Plain records instead of Maps: the query cache then keeps the same objects if a new response has the same content. */
export interface FormattedTopology {
  rootIds: string[];
  nodes: Record<string, TopologyNode>;
  links: LinkLayer[];
  /** The numbers of each switch's uplink ports, by the id of its node. */
  portMappings: Record<string, number[]>;
}

export const extractRootIdsAndNormalizeNodes = (nodes: readonly TopologyNode[]) => ({
  rootIds: nodes.filter(({ root }) => root === true).map(({ derivedId }) => derivedId),
  nodesById: Object.fromEntries(nodes.map((node) => [node.derivedId, { ...node }])),
});

const idsOf = ({ ends }: TopologyLink): string[] => ends.map(({ node }) => node.derivedId);

/** Returns the links in layers, from the roots outwards. A link belongs to the end that is reached first. */
export const normalizeLinkData = (
  links: readonly TopologyLink[],
  rootIds?: readonly string[] | null,
): LinkLayer[] | null => {
  if (!rootIds?.length) return null;
  let remaining = links.map(idsOf);
  let frontier = rootIds;
  const layers: LinkLayer[] = [];
  // Links that no root leads to are left out.
  while (remaining.length > 0 && frontier.length > 0) {
    const layer = new Map<string, string[]>();
    for (const id of frontier) {
      const children = remaining
        .filter((ends) => ends.includes(id))
        .flatMap((ends) => ends.findLast((end) => end !== id) ?? []);
      remaining = remaining.filter((ends) => !ends.includes(id));
      if (children.length > 0) layer.set(id, children);
    }
    layers.push(Object.fromEntries(layer));
    frontier = [...layer.values()].flat();
  }
  return layers.length > 0 ? layers : null;
};

/** The ids of each layer, roots first. */
export const getNodeHierarchyByLinks = (
  links?: readonly LinkLayer[] | null,
  rootIds?: readonly string[] | null,
): string[][] => {
  if (!links?.length || !rootIds?.length) return [];
  const hierarchy = [[...rootIds]];
  for (const layer of links) hierarchy.push((hierarchy.at(-1) ?? []).flatMap((id) => layer[id] ?? []));
  return hierarchy;
};

/** The first number in the name of a port, as in "Port 08". */
const portNumber = (portId?: string): number | undefined => {
  const digits = portId?.match(/\d+/)?.[0];
  return digits === undefined ? undefined : Number(digits);
};

/**
 * Returns the port of a switch that leads to each neighbour, by the neighbour's id. The neighbour's end of a link reports that
 * port.
 */
const portsToNeighbours = (switchId: string, links: readonly TopologyLink[]): Map<string, number> => {
  const ports = new Map<string, number>();
  for (const link of links) {
    if (!idsOf(link).includes(switchId)) continue;
    const far = link.ends.findLast(({ node }) => node.derivedId !== switchId) ?? link.ends[0];
    const port = portNumber(far.discovered.lldp?.portId || far.discovered.cdp?.portId);
    if (port !== undefined) ports.set(far.node.derivedId, port);
  }
  return ports;
};

export const mapPorts = (
  nodes: readonly TopologyNode[],
  links: readonly TopologyLink[],
): Record<string, number[]> => {
  const idByMac = new Map(nodes.map(({ mac, derivedId }) => [mac, derivedId]));
  const mappings: Record<string, number[]> = {};
  for (const { derivedId, type, device } of nodes) {
    if (type !== TopologyNodeKeys.device || device?.productType !== ProductType.switch) continue;
    if (!device.uplinks?.length) continue;
    const ports = portsToNeighbours(derivedId, links);
    mappings[derivedId] = device.uplinks.flatMap(({ ipv4: { gateway } }) => {
      // Without a MAC address, the gateway would match any discovered device that has none.
      const gatewayId = gateway.mac ? idByMac.get(gateway.mac) : undefined;
      return (gatewayId === undefined ? undefined : ports.get(gatewayId)) ?? [];
    });
  }
  return mappings;
};

export const formatTopologyData = ({ nodes, links }: Topology): FormattedTopology => {
  const { rootIds, nodesById } = extractRootIdsAndNormalizeNodes(nodes);
  return {
    rootIds,
    nodes: nodesById,
    links: normalizeLinkData(links, rootIds) ?? [],
    portMappings: mapPorts(nodes, links),
  };
};

export interface NodeRenderInfo {
  name: string;
  mac: string;
  serial?: string;
  connectedDevices?: number;
  productType?: string;
  uplinkIpAddress?: string;
}

const nameOf = ({ type, derivedId, discovered, stack, device }: TopologyNode): string | undefined => {
  switch (type) {
    case TopologyNodeKeys.unknown:
      return derivedId;
    case TopologyNodeKeys.discovered:
      return discovered?.lldp ? discovered.lldp.systemName : discovered?.cdp?.platform;
    case TopologyNodeKeys.stack:
      return stack?.name || stack?.id;
    case TopologyNodeKeys.device:
      return device?.name || device?.model;
  }
};

/** The facts that a card shows about a node. */
export const getNodeRenderInfo = (node: TopologyNode): NodeRenderInfo => {
  const info = { name: nameOf(node) ?? I18n.t('UNKNOWN'), mac: node.mac };
  const { type, device } = node;
  if (type !== TopologyNodeKeys.device || !device) return info;
  return {
    ...info,
    serial: device.serial,
    connectedDevices: device.clients.counts.total,
    productType: device.productType,
    uplinkIpAddress: device.uplinks?.[0]?.ipv4.gateway.address ?? undefined,
  };
};

/** Returns the serials that the neighbours of the site's devices have announced. */
export const getAutoclaimableSerials = (nodes: Readonly<Record<string, TopologyNode>>): string[] =>
  Object.values(nodes).flatMap(({ discovered }) => discovered?.lldp?.serial || discovered?.cdp?.serial || []);
