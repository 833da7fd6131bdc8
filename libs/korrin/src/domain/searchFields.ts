// One key for the search box of each list, and the fields in which the list looks for the text
export const CLIENTS_SEARCH_KEY = 'CLIENTS';
/**
 * `clientSearchText` reads the search text under this key, not under `CLIENTS`.
 */
export const CLIENTS_LIST_SEARCH_KEY = 'CLIENTS_LIST';
export const OV_CLIENTS_SEARCH_KEY = 'OV_CLIENTS';
export const NODES_SEARCH_KEY = 'NODES';
export const NETWORKS_SEARCH_KEY = 'NETWORKS';
export const SSIDS_SEARCH_KEY = 'SSIDS';
export const INVENTORY_SEARCH_KEY = 'INVENTORY';
export const FAILED_WIRELESS_CLIENTS_SEARCH_KEY = 'FAILED_WIRELESS_CLIENTS';
export const SENSORS_KEY = 'SENSORS';
export const SWITCH_PORTS_KEY = 'SWITCH_PORTS';
export const ORGANIZATION_KEY = 'ORGANIZATIONS';
export const VPN_KEY = 'VPNS';

export const CLIENTS_SEARCH_FIELDS = ['description', 'mac', 'ip', 'os'];
/**
 * `tags` may be a list, in which case one matching member is enough.
 */
export const CLIENTS_LIST_SEARCH_FIELDS = ['description', 'mac', 'ip', 'os', 'name', 'tags'];
export const OV_CLIENTS_SEARCH_FIELDS = ['name', 'system_type', 'tags'];
/**
 * The filter reads these names as properties of each element, so they have to be spelled as in the
 * data, like `lanIp` here and `system_type` above.
 */
export const NODES_SEARCH_FIELDS = ['name', 'serial', 'lanIp', 'mac', 'model', 'tags'];
export const NETWORKS_SEARCH_FIELDS = ['name'];
export const NETWORK_SEARCH_FIELDS = ['name'];
/**
 * `enabled` is a boolean: a network that is on is found by the field's name, such as "enab", and
 * one that is off isn't found by this field.
 */
export const SSIDS_SEARCH_FIELDS = ['name', 'enabled'];
export const INVENTORY_SEARCH_FIELDS = ['mac', 'serial', 'model'];
export const FAILED_WIRELESS_CLIENTS_SEARCH_FIELDS = [
  'apName',
  'apMac',
  'clientName',
  'clientMac',
  'failureStep',
  'ssidName',
  'serial',
];
export const FLOOR_PLAN_SEARCH_FIELDS = ['name'];
export const SENSORS_SEARCH_FIELDS = ['name', 'serial', 'mac', 'model'];
export const ORGANIZATION_FIELDS = ['name'];
/**
 * One matching field is enough, so a text from the address finds an admin whatever the name is.
 */
export const ADMIN_SEARCH_FIELDS = ['name', 'email'];
