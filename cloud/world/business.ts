/**
 * Holds the organisations and networks that a world starts with, and the functions that build
 * further ones. The ids here link the records: a network names its organisation by
 * `organizationId`. The `create` functions build new objects on each call, so changes to one
 * result don't reach the next.
 */
export const FERNHILL = '512034';
export const ROASTERY = '733401';
export const CAFE = 'L_641762946900421377';
export const STALL = 'L_641762946900421390';
export const KIOSK = 'L_641762946900421402';
export const WORKSHOP = 'N_733402118540096';

export interface Organization {
  id: string;
  name: string;
  url: string;
  api: { enabled: boolean };
  cloud: { region: { name: string | null } };
  management: { details: { name: string; value: string }[] };
  /**
   * `startCloud` collects these numbers at the start and answers 404 for a shard that isn't among
   * them.
   */
  shardId: number;
  eid: string;
}

interface NodeGroup {
  ngId: string;
  ngEid: string;
}

export interface Network {
  id: string;
  eid: string;
  organizationId: string;
  name: string;
  productTypes: string[];
  timeZone: string;
  tags: string[];
  enrollmentString: string | null;
  notes: string | null;
  url: string;
  isBoundToConfigTemplate: boolean;
  /** Absent for a site of one product, which is its own node group. */
  ngIds?: Record<string, NodeGroup>;
}

/**
 * The shard appears twice, as `shardId` and in the host of `url`: shard 2 gives a host that starts
 * with `n2`. The path carries `eid`, not `id`.
 */
export const newOrganization = (id: string, eid: string, name: string, shardId: number): Organization => ({
  id,
  name,
  url: `https://n${shardId}.lumo.example/o/${eid}/manage/organization/overview`,
  api: { enabled: true },
  cloud: { region: { name: 'Europe' } },
  management: { details: [] },
  shardId,
  eid,
});

interface NetworkFields {
  id: string;
  eid: string;
  organizationId: string;
  name: string;
  productTypes: string[];
  timeZone?: string;
  ngIds?: Record<string, NodeGroup>;
}

/**
 * Unlike in `newAdmin`, `fields` comes first here, so the fixed values below win. Only `timeZone`
 * has a default that a caller can replace.
 */
export const newNetwork = ({ timeZone = 'Europe/London', ...fields }: NetworkFields): Network => ({
  ...fields,
  timeZone,
  tags: [],
  enrollmentString: null,
  notes: null,
  url: `https://lumo.example/n/${fields.eid}/manage/usage/list`,
  isBoundToConfigTemplate: false,
});

/**
 * The two organisations are on different shards, so going from one to the other also changes the
 * shard.
 */
export const createOrganizations = (): Organization[] => [
  newOrganization(FERNHILL, 'fHc7Qkb', 'Fernhill Coffee', 1),
  newOrganization(ROASTERY, 'rSt2Vmd', 'Fernhill Roastery', 2),
];

/**
 * Where `ngIds` is given, its keys are the same as the entries of `productTypes`; keep them in
 * step when a product is added. The workshop has a single product and therefore no `ngIds`.
 */
export const createNetworks = (): Network[] => [
  newNetwork({
    id: CAFE,
    eid: 'hArb0ac',
    organizationId: FERNHILL,
    name: 'Harbour Street Café',
    productTypes: ['appliance', 'switch', 'wireless'],
    ngIds: {
      appliance: { ngId: '641762946900443001', ngEid: 'wIrd1ac' },
      switch: { ngId: '641762946900443002', ngEid: 'sWch2ac' },
      wireless: { ngId: '641762946900443003', ngEid: 'wLss3ac' },
    },
  }),
  newNetwork({
    id: STALL,
    eid: 'mRkt0bd',
    organizationId: FERNHILL,
    name: 'Market stall',
    productTypes: ['appliance', 'switch', 'wireless'],
    ngIds: {
      appliance: { ngId: '641762946900443011', ngEid: 'wIrd1bd' },
      switch: { ngId: '641762946900443012', ngEid: 'sWch2bd' },
      wireless: { ngId: '641762946900443013', ngEid: 'wLss3bd' },
    },
  }),
  newNetwork({
    id: KIOSK,
    eid: 'kIsk0bf',
    organizationId: FERNHILL,
    name: 'Station kiosk',
    productTypes: ['appliance', 'wireless'],
    ngIds: {
      appliance: { ngId: '641762946900443021', ngEid: 'wIrd1bf' },
      wireless: { ngId: '641762946900443023', ngEid: 'wLss3bf' },
    },
  }),
  newNetwork({
    id: WORKSHOP,
    eid: 'wRks0ce',
    organizationId: ROASTERY,
    name: 'Roasting workshop',
    productTypes: ['wireless'],
  }),
];
