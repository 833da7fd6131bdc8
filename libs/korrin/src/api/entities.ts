import { schema } from 'normalizr';

export { analytics, perf as performance } from '@korrin/platform/analytics';
export { remoteConfig } from '@korrin/platform/remoteConfig';

const entity = (key: string, idAttribute: string) => new schema.Entity(key, {}, { idAttribute });

/** Health entries have no id. They get one: L (a site) or N (a node group), and their key in the response. */
const healthEntries = (key: string, letter: 'L' | 'N') =>
  new schema.Values(new schema.Entity(key, {}, { idAttribute: (_entry, _parent, id) => `${letter}_${id}` }));

const node = entity('nodes', 'serial');

/** How `normalizr` sorts the responses to the store's requests into maps of entities. */
export const Schemas = Object.freeze({
  ADMIN_ARRAY: [entity('admins', 'id')],
  USER: entity('users', 'id'),
  NODE: node,
  NODE_ARRAY: [node],
  CLIENTS_MAC_ARRAY: [entity('clients', 'mac')],
  NETWORK_USEBLOCKS: entity('networkUseblocks', 'id'),
  SSIDS: entity('ssids', 'networkId'),
  GROUP_POLICIES: entity('groupPolicies', 'network_id'),
  DEVICE_USAGE: entity('deviceUsage', 'id'),
  NETWORK_HEALTH_ARRAY: {
    locale: healthEntries('localeHealth', 'L'),
    network: healthEntries('networkHealth', 'N'),
  },
  RULE_USEBLOCKS: entity('ruleUseblocks', 'id'),
  SWITCH_PORTS: entity('switchPorts', 'id'),
  OV_CLIENT_DATA: entity('ovClientData', 'id'),
  OV_CLIENT_PROFILE_ARRAY: [entity('ovClientProfile', 'pcc_machine_id')],
});
