/*
 * Checks how a topology response becomes layers of nodes, uplink ports, names and serials. Small
 * builders fill in the required fields of nodes, neighbours, devices and links, so that each case
 * states only what matters to it. The layer cases go through `read`, which formats a topology and
 * then derives the hierarchy from the resulting links and roots.
 */
import type { Topology, TopologyLink, TopologyNode } from '@korrin/api/resources/topology';
import { describe, expect, it } from 'vitest';
import {
  formatTopologyData,
  getAutoclaimableSerials,
  getNodeHierarchyByLinks,
  getNodeRenderInfo,
} from './topology';

/**
 * Taken from `TopologyNode`, so the builders fail to compile when its required fields change.
 */
type Neighbour = NonNullable<NonNullable<TopologyNode['discovered']>['lldp']>;
type CdpNeighbour = NonNullable<NonNullable<TopologyNode['discovered']>['cdp']>;

/**
 * The given fields are spread last, so a case can replace any default.
 */
const lldp = (fields: Partial<Neighbour>): Neighbour => ({
  systemName: 'printer',
  chassisId: '',
  systemDescription: '',
  systemCapabilities: [],
  managementAddress: null,
  ...fields,
});
const cdp = (fields: Partial<CdpNeighbour>): CdpNeighbour => ({
  platform: 'phone',
  deviceId: '',
  address: '',
  capabilities: [],
  managementAddress: null,
  ...fields,
});

/**
 * The MAC address follows from the id, so a gateway can refer to a node: 'mac of S' finds node S.
 */
const node = (derivedId: string, fields: Partial<TopologyNode> = {}): TopologyNode => ({
  derivedId,
  mac: `mac of ${derivedId}`,
  type: 'unknown',
  ...fields,
});

/**
 * Each gateway becomes one uplink with nothing but its MAC address; null makes a gateway without
 * one.
 */
const device = (productType: string, gateways: (string | null)[] = []): Partial<TopologyNode> => ({
  type: 'device',
  device: {
    serial: 'P6AB-CD3E-FGH4',
    name: '',
    model: 'QH115-8P',
    productType,
    status: 'online',
    lastReportedAt: '',
    clients: { counts: { total: 0 } },
    uplinks: gateways.map((mac) => ({
      vlanId: null,
      ipv4: { address: null, gateway: { address: null, mac }, nameservers: { addresses: [] } },
    })),
  },
});

/** Each end is the id of a node, or the id with the port names that LLDP and CDP report. */
const link = (
  ...ends: (string | [id: string, lldpPort: string | null, cdpPort?: string])[]
): TopologyLink => ({
  lastReportedAt: null,
  ends: ends.map((end) => {
    // A plain id has neither report. In the longer form, a null LLDP port or a CDP port left out
    // drops that report, while an empty string keeps the report with an empty port name.
    const [derivedId, lldpPort, cdpPort] = typeof end === 'string' ? [end, null] : end;
    return {
      node: { derivedId, type: 'device' },
      discovered: {
        lldp: lldpPort === null ? null : { portId: lldpPort, portDescription: '' },
        cdp: cdpPort === undefined ? null : { portId: cdpPort, nativeVlan: null },
      },
    };
  }),
});

const read = (topology: Topology) => {
  const { rootIds, links } = formatTopologyData(topology);
  return { links, hierarchy: getNodeHierarchyByLinks(links, rootIds) };
};

describe('the layers of a network', () => {
  // The columns are the title, the roots, the cables, the expected links and the expected
  // hierarchy. In the ring, G takes both of its cables in the first round, which leaves S to A for
  // the second, so A stands in two layers.
  it.each<[string, string[], [string, string][], object[], string[][]]>([
    [
      'a tree',
      ['G'],
      [
        ['G', 'S'],
        ['S', 'A'],
        ['S', 'B'],
      ],
      [{ G: ['S'] }, { S: ['A', 'B'] }],
      [['G'], ['S'], ['A', 'B']],
    ],
    [
      'a ring of cables',
      ['G'],
      [
        ['G', 'S'],
        ['G', 'A'],
        ['S', 'A'],
      ],
      [{ G: ['S', 'A'] }, { S: ['A'] }],
      [['G'], ['S', 'A'], ['A']],
    ],
    [
      'two cables between two devices',
      ['G'],
      [
        ['G', 'S'],
        ['S', 'G'],
      ],
      [{ G: ['S', 'S'] }],
      [['G'], ['S', 'S']],
    ],
    ['two roots, one of them alone', ['R', 'G'], [['G', 'S']], [{ G: ['S'] }], [['R', 'G'], ['S']]],
    [
      'a cable from a device to itself',
      ['G'],
      [
        ['G', 'G'],
        ['G', 'S'],
      ],
      [{ G: ['S'] }],
      [['G'], ['S']],
    ],
    ['no root', [], [['G', 'S']], [], []],
    ['no cables', ['G'], [], [], []],
  ])('%s', (_, roots, cables, links, hierarchy) => {
    const nodes = ['R', 'G', 'S', 'A', 'B'].map((id) => node(id, { root: roots.includes(id) }));
    // R takes part only in the case with two roots. Root ids keep the order of the nodes, so R
    // comes before G there.
    const ordered = roots.length > 1 ? nodes : nodes.filter(({ derivedId }) => derivedId !== 'R');
    expect(read({ nodes: ordered, links: cables.map((ends) => link(...ends)) })).toEqual({
      links,
      hierarchy,
    });
  });

  it('ends where cables remain that no root leads to', () => {
    const nodes = [node('G', { root: true }), node('S'), node('X'), node('Y')];
    const { hierarchy } = read({ nodes, links: [link('X', 'Y'), link('G', 'S')] });
    // The second round finds no cable at S, adds an empty layer and stops with X to Y left over.
    // `flat` removes that empty layer from the comparison.
    expect(hierarchy.flat()).toEqual(['G', 'S']);
  });
});

describe('the uplink ports of a switch', () => {
  // The columns are the LLDP port, the CDP port and the expected numbers. CDP counts only if the
  // LLDP port is missing or empty; a name without digits, such as 'uplink', gives no number.
  it.each<[string | null, string | undefined, number[]]>([
    ['12', undefined, [12]],
    ['Port 08', undefined, [8]],
    ['1/0/3', undefined, [1]],
    ['', 'Gi5', [5]],
    [null, 'Gi6', [6]],
    ['uplink', undefined, []],
  ])('"%s", "%s" is %j', (lldpPort, cdpPort, ports) => {
    const { portMappings } = formatTopologyData({
      nodes: [
        node('G', { ...device('appliance', ['mac of S']), root: true }),
        node('S', device('switch', ['mac of G', null, 'mac of nobody'])),
        node('bare', device('switch')),
      ],
      links: [link('S', ['G', lldpPort, cdpPort])],
    });
    // G isn't a switch and `bare` has no uplinks, so neither has an entry. S keeps its entry even
    // with no ports, and its second and third gateways match no node and add nothing.
    expect(portMappings).toEqual({ S: ports });
  });
});

it('names nodes by the best that is known of them', () => {
  const names = [
    node('id'),
    node('a', { type: 'discovered', discovered: { lldp: lldp({}), cdp: cdp({}) } }),
    node('b', { type: 'discovered', discovered: { lldp: null, cdp: cdp({}) } }),
    node('c', { type: 'discovered' }),
    node('d', device('switch')),
    node('e', { type: 'device' }),
    node('f', {
      type: 'stack',
      stack: { id: '7', name: '', members: [], clients: { counts: { total: 0 } } },
    }),
  ].map((one) => getNodeRenderInfo(one).name);
  // LLDP goes before CDP for `a`. The empty names of `d` and `f` give way to the model and the
  // stack's id, and `c` and `e` have nothing to show but the fallback.
  expect(names).toEqual(['id', 'printer', 'phone', 'Unknown', 'QH115-8P', 'Unknown', '7']);
});

it('finds the serials that neighbours tell', () => {
  // In the first entry LLDP wins over CDP; in the second its serial is empty, so CDP's is taken.
  // The last two add nothing.
  const neighbours = [
    { lldp: lldp({ serial: 'L' }), cdp: cdp({ serial: 'C' }) },
    { lldp: lldp({ serial: '' }), cdp: cdp({ serial: 'D' }) },
    { lldp: null, cdp: null },
    undefined,
  ];
  const nodes = neighbours.map((discovered, i) => node(`n${i}`, { discovered }));
  expect(getAutoclaimableSerials(formatTopologyData({ nodes, links: [] }).nodes)).toEqual(['L', 'D']);
});
