// @vitest-environment jsdom
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { afterAll, beforeAll, beforeEach, expect, test, vi } from 'vitest';
import type { MutationHook } from '../mutations';
import type { CallVariables, QueryHook } from '../queries';
import * as api from './index';

/**
 * What a row expects beyond the defaults. With nothing given, the request goes to the bare path,
 * its key is that path without the query string, and a request other than GET is preceded by a
 * token call.
 */
interface Expected {
  /**
   * A subset to look for in the last call; further headers are ignored. Names must be in lower
   * case, because that is how Headers lists them.
   */
  headers?: Record<string, string>;
  /** The hook's key, if it isn't the URL path of the request. */
  key?: string;
  /** What precedes the path, if that isn't the user's shard. */
  base?: string;
  /** False for a write that doesn't fetch a CSRF token first. */
  token?: false;
  /** A query that never fetches by itself. */
  isManual?: true;
}

/**
 * One hook, the variables to call it with and the request that must come out. The hook and its
 * variables are `unknown` so that rows for differently typed hooks fit in one array; the types are
 * checked where `query` and `mutation` build the row, and the closures keep them.
 */
interface Row extends Expected {
  hook: unknown;
  /**
   * Serves three ends: it fills the placeholders in `request`, it is the second part of a query's
   * key, and its property names are the ones left out in turn by the waiting test.
   */
  variables: unknown;
  /** Method, path with the names of the variables that go into it, and query string. */
  request: string;
  /**
   * Compared with the parsed JSON of the body that was sent; undefined means that the request must
   * have none.
   */
  body?: unknown;
  /**
   * Sends the request once. It may reject, since the stubbed reply is empty, and the test swallows
   * that.
   */
  send: () => Promise<unknown>;
  /**
   * The whole key: path and variables for a query, the path alone for a mutation.
   */
  hookKey: readonly unknown[];
  /** Names of the variables that the query waits for, separated by spaces. */
  waitsFor?: string;
  /**
   * Set for queries but not for mutations, and the tests use its presence to tell the two apart.
   * Called without a name, it tries the complete variables.
   */
  isWaitingWithout?: (name?: string) => boolean;
}

/**
 * Noon on 5 March 2026, as months count from 0; in seconds this is 1772712000. Noon keeps reports
 * that end now apart from those that end at midnight, 1772668800, and gives the same calendar date
 * in time zones from UTC-12 to just short of UTC+12.
 */
const NOW = Date.UTC(2026, 2, 5, 12);

/**
 * The client is created as the wrapper renders, so a hook starts with an empty cache and can't be
 * served data that an earlier row left behind.
 */
const wrapper = ({ children }: PropsWithChildren) =>
  createElement(QueryClientProvider, { client: new QueryClient() }, children);

/**
 * Stands in for what TanStack Query hands to a query function, so that `send` can call one without
 * mounting the hook. The variables reach the function separately, which is why the key can stay
 * empty.
 */
const context = {
  client: new QueryClient(),
  queryKey: [],
  signal: new AbortController().signal,
  meta: undefined,
};

/**
 * Builds the row for a query hook. `waitsFor` names the variables without which the query must
 * stay idle; a row that leaves it out claims that the query starts even if one is missing.
 * `expected` is spread first, so it can't override the properties set after it.
 */
const query = <V, Data, Required extends keyof V>(
  hook: QueryHook<V, Data, Required>,
  variables: V,
  request: string,
  waitsFor = '',
  expected: Expected = {},
): Row => ({
  ...expected,
  hook,
  variables,
  request,
  // Calling the query function directly skips the check for required variables and the enabled
  // state, so even a query that never fetches by itself sends its request here.
  send: () => hook.queryFn(variables)(context),
  hookKey: hook.queryKey(variables),
  waitsFor,
  // Mounts the hook and tells whether it held back its fetch.
  isWaitingWithout: (name) => {
    // The property stays present with the value undefined, which is how a caller passes an id that
    // it doesn't know yet. The cast is needed because the hook's type demands the required
    // variables. Variables that aren't a record never get here with a name.
    const given = (name ? { ...variables, [name]: undefined } : variables) as CallVariables<V, Required>;
    // With retries off, a query that fails on the stubbed reply doesn't try again while later
    // tests run.
    const { result, unmount } = renderHook(() => hook(given, { retry: false }), { wrapper });
    // Read right after mounting, before a reply can arrive: a query that has started is then still
    // fetching, whereas one that has finished would look idle too.
    const { fetchStatus } = result.current;
    // Removes the observer, so that mounted hooks don't pile up over the many calls.
    unmount();
    return fetchStatus === 'idle';
  },
});

/**
 * Builds the row for a mutation hook. It sets no `isWaitingWithout`, since a mutation runs when it
 * is told to, and so the waiting test leaves these rows out.
 */
const mutation = <V, Data>(
  hook: MutationHook<V, Data>,
  variables: V,
  request: string,
  body?: unknown,
  expected: Expected = {},
): Row => ({
  ...expected,
  hook,
  variables,
  request,
  body,
  // The mutation function is reached through a mounted hook, which takes no variables itself.
  // `mutateAsync` is used instead of `mutate` because its promise lets the test wait until both
  // the token call and the write have been recorded.
  send: () => renderHook(() => hook(), { wrapper }).result.current.mutateAsync(variables),
  hookKey: hook.mutationKey,
});

/**
 * The braces are meant to stay in these paths. The test fills them from a row's variables to get
 * the expected URL, /api/v1/organizations/5 for example, and uses the unfilled text as the
 * expected key.
 */
const organization = '/api/v1/organizations/{organizationId}';
const network = '/api/v1/networks/{networkId}';
const device = '/api/v1/devices/{serial}';

const organizationId = '5';
const networkId = 'N_1';
/**
 * Letters, digits and hyphens need no escaping, so rows can put the serial into a query string as
 * it stands.
 */
const serial = 'P6AB-CDEF-GHIJ';
/**
 * Number 0 is a valid SSID but falsy. Rows that wait for `ssidNumber` therefore also prove that 0
 * counts as given and doesn't leave the query idle.
 */
const ssid = { networkId, ssidNumber: 0 };
const form = { 'content-type': 'application/x-www-form-urlencoded' };

/**
 * Used both as `params` and as the expected body, which shows that the hook sends the object
 * without a wrapper.
 */
const admin = { email: 'a@b.c', name: 'Ann', orgAccess: 'full' } as const;
/**
 * `as const` makes this a readonly tuple. The row that sends it spreads it into a new array, while
 * the expected body can use the constant itself, as the comparison goes by content.
 */
const l7Rules = [{ policy: 'deny', type: 'host', value: 'x.com' }] as const;
/**
 * A complete rule, expected to come out unchanged inside `rules`, with the empty comment and the
 * false flag still in it.
 */
const l3Rule = {
  comment: '',
  policy: 'deny',
  protocol: 'any',
  destPort: 'any',
  destCidr: 'any',
  srcPort: 'any',
  srcCidr: 'any',
  syslogEnabled: false,
};
const bandwidth = { settings: 'custom', bandwidthLimits: { limitUp: 5, limitDown: 5 } } as const;

/**
 * Changing or deleting one admin puts the id into the path but shares the key of the admin list,
 * so those rows name their key. `useAuthUsers` takes the bare network id: a string has no
 * `networkId` to fill a placeholder from, hence the path with N_1 written out. Enabling the client
 * VPN adds an account type and an authorization for SSID 0 to what the caller passes.
 */
const admins: Row[] = [
  query(api.useAdmins, { organizationId }, `GET ${organization}/admins`, 'organizationId'),
  mutation(api.useCreateAdmin, { organizationId, params: admin }, `POST ${organization}/admins`, admin),
  mutation(
    api.useUpdateAdmin,
    { organizationId, adminId: '7', params: { name: 'Bea' } },
    `PUT ${organization}/admins/{adminId}`,
    { name: 'Bea' },
    { key: `${organization}/admins` },
  ),
  mutation(
    api.useDeleteAdmin,
    { organizationId, adminId: '7' },
    `DELETE ${organization}/admins/{adminId}`,
    undefined,
    { key: `${organization}/admins` },
  ),
  query(api.useAdminJson, { orgEid: 'eid' }, 'GET /o/{orgEid}/manage/organization/admins.json'),
  query(api.useAuthUsers, networkId, 'GET /api/v1/networks/N_1/tavrinAuthUsers', '', {
    key: `${network}/tavrinAuthUsers`,
  }),
  query(api.useAuthUser, { networkId, id: 'u' }, `GET ${network}/tavrinAuthUsers/{id}`),
  mutation(
    api.useEnableClientVPN,
    { networkId, email: 'a@b.c', isAdmin: true, emailPasswordToUser: false },
    `POST ${network}/tavrinAuthUsers`,
    {
      email: 'a@b.c',
      accountType: 'Client VPN',
      isAdmin: true,
      authorizations: [{ ssidNumber: 0 }],
      emailPasswordToUser: false,
    },
  ),
  mutation(api.useDisableClientVPN, { networkId, id: 'u' }, `DELETE ${network}/tavrinAuthUsers/{id}`),
];

/**
 * Brackets in parameter names are expected in encoded form, so with[with_firmware] appears as
 * with%5Bwith_firmware%5D. The networks query asks for 10000 entries per page without being told
 * to, and the login security settings are sent without their `newLoginSecurity` wrapper.
 */
const organizations: Row[] = [
  query(api.useOrganizations, {}, 'GET /api/v1/organizations'),
  query(api.useOrganization, { organizationId }, `GET ${organization}`, 'organizationId'),
  query(
    api.useOrgNetworks,
    { organizationId },
    `GET ${organization}/networks?perPage=10000`,
    'organizationId',
  ),
  query(api.useNetwork, { networkId }, `GET ${network}`, 'networkId'),
  mutation(api.useDeleteNetwork, { networkId }, `DELETE ${network}`),
  query(
    api.useAdministeredOrgs,
    { nodeGroupEncryptedId: 'ng' },
    'GET /n/{nodeGroupEncryptedId}/manage/organization/administered_orgs',
  ),
  query(api.useNodeGroups, undefined, 'GET /node_groups/?with%5Bwith_firmware%5D=true'),
  query(
    api.useNodeGroup,
    { nodeGroupId: '12' },
    'GET /node_groups/{nodeGroupId}?with%5Bwith_firmware%5D=true',
  ),
  query(api.useNFOs, { organizationId }, 'GET /testbed/api/v0/organizations/{organizationId}/nfos/org_nfos'),
  query(
    api.useGlobalOrgDeviceOverview,
    {},
    'GET /api/v1/administered/global/overview/organizations/devices/overview',
  ),
  query(api.useLoginSecurity, { organizationId }, `GET ${organization}/loginSecurity`, 'organizationId'),
  mutation(
    api.useLoginSecurityMutation,
    { organizationId, newLoginSecurity: { enforceTwoFactorAuth: true } },
    `PUT ${organization}/loginSecurity`,
    { enforceTwoFactorAuth: true },
  ),
];

/**
 * A single `networkId` is expected as the list parameter networkIds[], and filters that aren't
 * given must be missing from the query string, as the second `useDevices` row shows. The statuses
 * overview carries the network in its query string but has it in its key as well, so that key is
 * spelled out. Deleting an image shares the key of the image list.
 */
const devices: Row[] = [
  query(
    api.useDevices,
    { organizationId, networkId, serial, productTypes: ['wireless'] },
    `GET ${organization}/devices?networkIds%5B%5D=N_1&serial=${serial}&productTypes%5B%5D=wireless`,
    'organizationId',
  ),
  query(api.useDevices, { organizationId }, `GET ${organization}/devices`, 'organizationId'),
  query(
    api.useDeviceStatuses,
    { organizationId, networkIds: [networkId] },
    `GET ${organization}/devices/statuses?networkIds%5B%5D=N_1`,
    'organizationId',
  ),
  query(
    api.useOrganizationDeviceStatsOverview,
    { organizationId, networkId },
    `GET ${organization}/devices/statuses/overview?networkIds%5B%5D=N_1`,
    'organizationId',
    { key: `${organization}/devices/statuses/overview/{networkId}` },
  ),
  query(
    api.useDeviceUplinks,
    { organizationId, serials: [serial] },
    `GET ${organization}/devices/uplinks/addresses/byDevice?serials%5B%5D=${serial}`,
    'organizationId',
  ),
  query(
    api.useDeviceChangeHistory,
    { organizationId, timespan: 60 },
    `GET ${organization}/devices/availabilities/changeHistory?timespan=60`,
    'organizationId',
  ),
  query(api.useDeviceBySerial, { serial }, `GET ${device}`, 'serial'),
  mutation(
    api.useUpdateDeviceBySerial,
    { serial, body: { address: 'Here 1', moveMapMarker: true } },
    `PUT ${device}`,
    { address: 'Here 1', moveMapMarker: true },
  ),
  mutation(api.useRemoveDevice, { networkId, serial }, `POST ${network}/devices/remove`, { serial }),
  mutation(
    api.useUnclaimDevice,
    { organizationId, serials: [serial] },
    `POST ${organization}/inventory/release`,
    { serials: [serial] },
  ),
  query(
    api.useDeviceById,
    { nodeGroupEncryptedId: 'ng', id: '12', fields: ['serial', 'ip'] },
    'GET /n/{nodeGroupEncryptedId}/manage/nodes/json?f%5B%5D=serial&f%5B%5D=ip&ids=12',
  ),
  query(api.useNodeImages, { nodeId: '12' }, 'GET /nodes/{nodeId}/node_images', 'nodeId'),
  mutation(
    api.useDeleteNodeImages,
    { nodeId: '12', imageId: '3' },
    'DELETE /nodes/{nodeId}/node_images/{imageId}',
    undefined,
    { key: '/nodes/{nodeId}/node_images' },
  ),
];

/**
 * Blinking the LEDs is tried with and without a body, since the settings are optional. Loss and
 * latency waits for the serial and the uplink but not for the address to ping, and its parameters
 * come in a different order from the variables; the order counts because URLs are compared as
 * text. A null `targetPower` must reach the body as null. The local status page has a fixed host,
 * which is part of its key too.
 */
const deviceOperations: Row[] = [
  query(api.useManagementInterface, { serial }, `GET ${device}/managementInterface`),
  mutation(
    api.useMutateManagementInterface,
    { serial, body: { wan1: { usingStaticIp: false, vlan: 4 } } },
    `PUT ${device}/managementInterface`,
    { wan1: { usingStaticIp: false, vlan: 4 } },
  ),
  mutation(api.useCreateBlinkLED, { serial }, `POST ${device}/blinkLeds`),
  mutation(
    api.useCreateBlinkLED,
    { serial, body: { duration: 20, period: 160, duty: 50 } },
    `POST ${device}/blinkLeds`,
    { duration: 20, period: 160, duty: 50 },
  ),
  mutation(api.useReboot, { serial }, `POST ${device}/reboot`),
  query(api.useDHCPSubnets, { serial }, `GET ${device}/appliance/dhcp/subnets`, 'serial'),
  query(
    api.useLossAndLatency,
    { timespan: 60, serial, uplink: 'wan1', ip: '8.8.8.8' },
    `GET ${device}/lossAndLatencyHistory?ip=8.8.8.8&uplink=wan1&timespan=60`,
    'serial uplink',
  ),
  query(
    api.useDeviceConnectionStats,
    { networkId, timespan: 86_400 },
    `GET ${network}/wireless/devices/connectionStats?timespan=86400`,
    'networkId',
  ),
  query(api.useRadioSettings, { serial }, `GET ${device}/wireless/radio/settings`, 'serial'),
  query(
    api.useWirelessRadioSettings,
    { serialNumber: serial },
    'GET /api/v1/devices/{serialNumber}/wireless/radio/settings',
    'serialNumber',
  ),
  mutation(
    api.useUpdateWirelessRadioSettings,
    { serialNumber: serial, body: { twoFourGhzSettings: { channel: 6, targetPower: null } } },
    'PUT /api/v1/devices/{serialNumber}/wireless/radio/settings',
    { twoFourGhzSettings: { channel: 6, targetPower: null } },
  ),
  query(api.useRadioStatus, { serial }, `GET ${device}/wireless/radio/status`),
  query(api.useAFCPositioning, { serial }, `GET ${device}/wireless/radio/afc/positioning`),
  mutation(
    api.useUpdateAFCPositioning,
    { serial, body: { elevation: { height: 3 } } },
    `PUT ${device}/wireless/radio/afc/positioning`,
    { elevation: { height: 3 } },
  ),
  mutation(api.useAFCRefresh, { serial }, `POST ${device}/wireless/radio/afc/refresh`),
  query(api.useAFCSettings, { serial }, `GET ${device}/wireless/radio/afc/powerLimits`),
  query(api.useLocalStatus, undefined, 'GET /index.json', '', {
    base: 'http://172.31.254.3',
    key: 'http://172.31.254.3/index.json',
  }),
];

/**
 * The list URL ends in a slash and the others don't. Deleting an SSID is a POST to its reset path.
 * An update of an identity PSK repeats the id from the path in the body as `id`, and a null
 * `expiresAt` must be sent, not dropped.
 */
const ssids: Row[] = [
  query(api.useSsids, { networkId }, `GET ${network}/wireless/ssids/`, 'networkId'),
  query(api.useSsid, ssid, `GET ${network}/wireless/ssids/{ssidNumber}`, 'networkId ssidNumber'),
  mutation(
    api.useUpdateSsid,
    { ...ssid, body: { enabled: false } },
    `PUT ${network}/wireless/ssids/{ssidNumber}`,
    { enabled: false },
  ),
  mutation(api.useDeleteSsid, ssid, `POST ${network}/wireless/ssids/{ssidNumber}/reset`),
  query(
    api.useIdentityPsks,
    ssid,
    `GET ${network}/wireless/ssids/{ssidNumber}/identityPsks`,
    'networkId ssidNumber',
  ),
  query(
    api.useIdentityPsk,
    { ...ssid, identityPskId: '8' },
    `GET ${network}/wireless/ssids/{ssidNumber}/identityPsks/{identityPskId}`,
  ),
  mutation(
    api.useCreateIpsksForSsid,
    { ...ssid, identityPsk: { name: 'Bea', groupPolicyId: '100', passphrase: 'latte-macchiato' } },
    `POST ${network}/wireless/ssids/{ssidNumber}/identityPsks`,
    { name: 'Bea', groupPolicyId: '100', passphrase: 'latte-macchiato' },
  ),
  mutation(
    api.useUpdateIpsksForSsid,
    {
      ...ssid,
      identityPskId: '8',
      identityPsk: { name: 'Bea', groupPolicyId: '100', passphrase: 'latte', expiresAt: null },
    },
    `PUT ${network}/wireless/ssids/{ssidNumber}/identityPsks/{identityPskId}`,
    { id: '8', name: 'Bea', groupPolicyId: '100', passphrase: 'latte', expiresAt: null },
  ),
  mutation(
    api.useDeleteIpskForSsid,
    { ...ssid, identityPskId: '8' },
    `DELETE ${network}/wireless/ssids/{ssidNumber}/identityPsks/{identityPskId}`,
  ),
  query(
    api.useSSIDSchedules,
    ssid,
    `GET ${network}/wireless/ssids/{ssidNumber}/schedules`,
    'networkId ssidNumber',
  ),
  mutation(
    api.useUpdateSSIDSchedules,
    { ...ssid, body: { enabled: true, ranges: [] } },
    `PUT ${network}/wireless/ssids/{ssidNumber}/schedules`,
    { enabled: true, ranges: [] },
  ),
];

/**
 * Passed to the hook as `rules` but expected as the whole body, unlike the L7 rules, which are
 * wrapped in an object.
 */
const shaping = { trafficShapingEnabled: true, defaultRulesEnabled: false, rules: [] };
const ssidUrl = `${network}/wireless/ssids/{ssidNumber}`;

/**
 * The wireless switches take a boolean and send it as text: meshing on becomes 'true', bridging
 * off becomes 'false'. Stealth mode is inverted, because turning it on means `ledLightsOn`
 * 'false'. The splash settings wait for the network alone and have a key whose placeholder differs
 * from the one in the path.
 */
const ssidPolicies: Row[] = [
  query(api.useSsidL7FirewallRules, ssid, `GET ${ssidUrl}/firewall/l7FirewallRules`, 'networkId ssidNumber'),
  mutation(
    api.useSetSsidL7FirewallRules,
    { ...ssid, rules: [...l7Rules] },
    `PUT ${ssidUrl}/firewall/l7FirewallRules`,
    { rules: l7Rules },
  ),
  query(api.useSsidSplashSettings, ssid, `GET ${ssidUrl}/splash/settings`, 'networkId', {
    key: `${network}/wireless/ssids/{number}/splash/settings`,
  }),
  mutation(
    api.useUpdateSsidSplashSettings,
    { ...ssid, body: { splashTimeout: 30 } },
    `PUT ${ssidUrl}/splash/settings`,
    { splashTimeout: 30 },
  ),
  query(api.useSsidTrafficShapingRules, ssid, `GET ${ssidUrl}/trafficShaping/rules`, 'networkId ssidNumber'),
  mutation(
    api.useUpdateSsidTrafficShapingRules,
    { ...ssid, rules: shaping },
    `PUT ${ssidUrl}/trafficShaping/rules`,
    shaping,
  ),
  query(api.useGetWirelessSettings, { networkId }, `GET ${network}/wireless/settings`, 'networkId'),
  mutation(api.useSetMeshing, { networkId, isEnabled: true }, `PUT ${network}/wireless/settings`, {
    meshingEnabled: 'true',
  }),
  mutation(api.useSetIPv6Bridging, { networkId, isEnabled: false }, `PUT ${network}/wireless/settings`, {
    ipv6BridgeEnabled: 'false',
  }),
  mutation(api.useSetStealthMode, { networkId, isEnabled: true }, `PUT ${network}/wireless/settings`, {
    ledLightsOn: 'false',
  }),
  query(
    api.useRfProfile,
    { networkId, rfProfileId: '9' },
    `GET ${network}/wireless/rfProfiles/{rfProfileId}`,
    'networkId rfProfileId',
  ),
];

const utilizationUrl = `${organization}/wireless/devices/channelUtilization/history/byDevice/byInterval`;

/**
 * Failed connections are asked for at most seven days back: 2592000 seconds becomes 604800, 7200
 * stays, and 0 leaves no parameter at all. For channel utilization over 2592000 seconds, an
 * interval of 300 is raised to 3600 while 1800 is kept, and a missing interval stays missing. The
 * property `query` is renamed to `sent` so that it doesn't hide the `query` function.
 */
const wirelessStats: Row[] = [
  query(
    api.useNetworkConnectionsStats,
    { networkId, timespan: 60 },
    `GET ${network}/wireless/connectionStats?timespan=60`,
    'networkId',
  ),
  query(
    api.useClientConnectionStats,
    { networkId },
    `GET ${network}/wireless/clients/connectionStats`,
    'networkId',
  ),
  ...[
    { timespan: 2_592_000, query: 'timespan=604800' },
    { timespan: 7200, query: 'timespan=7200' },
    { timespan: 0, query: '' },
  ].map(({ timespan, query: sent }) =>
    query(
      api.useFailedConnections,
      { networkId, timespan },
      `GET ${network}/wireless/failedConnections?${sent}`,
      'networkId',
    ),
  ),
  query(
    api.useWirelessLatency,
    { networkId, timespan: 2_592_000 },
    `GET ${network}/wireless/latencyStats?timespan=2592000`,
    'networkId',
  ),
  ...[
    { timespan: 2_592_000, interval: 300, query: 'timespan=2592000&interval=3600' },
    { timespan: 2_592_000, interval: 1800, query: 'timespan=2592000&interval=1800' },
    { timespan: 86_400, interval: 600, query: 'timespan=86400&interval=600' },
    { timespan: 2_592_000, query: 'timespan=2592000' },
  ].map(({ query: sent, ...variables }) =>
    query(api.useChannelUtilization, { organizationId, ...variables }, `GET ${utilizationUrl}?${sent}`),
  ),
];

/**
 * These rows pin down how zero is treated. A page size of 0 is sent and replaces the default of
 * 1000, but a `timespan` or `t0` of 0 is left out. For the usage blocks, SSID 0 gives filter=0,
 * whereas -1, 4 and no SSID give no filter. Renaming a client sends `clientId` as `id` and `name`
 * as `desc`.
 */
const clients: Row[] = [
  query(
    api.useClients,
    { networkId, timespan: 60 },
    `GET ${network}/clients?getInternalData=true&timespan=60&perPage=1000`,
    'networkId',
    {
      key: '/api/v1/networks/{network_id}/clients',
    },
  ),
  query(
    api.useClients,
    { networkId, perPage: 0 },
    `GET ${network}/clients?getInternalData=true&perPage=0`,
    'networkId',
    {
      key: '/api/v1/networks/{network_id}/clients',
    },
  ),
  query(
    api.useClientsOverview,
    { networkId, timespan: 60 },
    `GET ${network}/clients/overview?timespan=60`,
    'networkId',
  ),
  query(
    api.useNetworkClientsApplicationUsage,
    { networkId, clients: 'k1', timespan: 0 },
    `GET ${network}/clients/applicationUsage?clients=k1&perPage=1000`,
    'networkId',
    { key: '/api/v1/networks/{network_id}/clients/applicationUsage' },
  ),
  query(
    api.useNetworkClientsUsageHistories,
    { networkId, clients: ['k1', 'k2'], timespan: 60 },
    `GET ${network}/clients/usageHistories?clients%5B%5D=k1&clients%5B%5D=k2&timespan=60`,
    'networkId clients',
  ),
  query(
    api.usePoliciesByClient,
    { networkId, t0: 0, timespan: 60, perPage: 5 },
    `GET ${network}/policies/byClient?perPage=5&timespan=60`,
    'networkId',
  ),
  mutation(
    api.useCreateProvisionClients,
    { networkId, body: { clients: [{ mac: 'aa' }], devicePolicy: 'Blocked' } },
    `POST ${network}/clients/provision`,
    { clients: [{ mac: 'aa' }], devicePolicy: 'Blocked' },
  ),
  query(
    api.usePrivateClientListJson,
    { networkEid: 'eid' },
    'GET /n/{networkEid}/manage/usage/client_list_json',
  ),
  mutation(
    api.useUpdateClientName,
    { encryptedNetworkId: 'eid', clientId: 'k1', name: 'Till' },
    'POST /n/{encryptedNetworkId}/manage/usage/update_lcd',
    { id: 'k1', desc: 'Till' },
  ),
  query(
    api.useCounterSets,
    { encryptedNetworkId: 'eid' },
    'GET /n/{encryptedNetworkId}/manage/usage/counter_sets',
    'encryptedNetworkId',
  ),
  ...[
    { ssid: 0, query: 'timespan=60&filter=0' },
    { ssid: -1, query: 'timespan=60' },
    { ssid: 4, query: 'timespan=60' },
    { query: 'timespan=60' },
  ].map(({ query: sent, ...variables }) =>
    query(
      api.useNetworkUsageblocks,
      { encryptedNetworkId: 'eid', timespan: 60, ...variables },
      `GET /n/{encryptedNetworkId}/manage/usage/network_useblocks?${sent}`,
      'encryptedNetworkId',
    ),
  ),
];

/**
 * Has to list the same names in the same order as the request, since the URL is compared as text.
 * The first one becomes fields%5B%5D=ip.
 */
const orvantaFields =
  'ip batteryEstCharge ownerUsername location imei lastConnected phoneNumber publicIp bestLat bestLon'
    .split(' ')
    .map((name) => `fields%5B%5D=${name}`)
    .join('&');

/**
 * Updating a policy is a POST with the id in the path, and the policy itself is the whole body.
 * Creating one sends the remaining variables without the network id. The Orvanta rows name their
 * keys because those write the placeholder as {network_id}.
 */
const groupPolicies: Row[] = [
  query(api.useGroupPolicies, { networkId }, `GET ${network}/groupPolicies`, 'networkId'),
  query(
    api.useGroupPolicy,
    { networkId, groupPolicyId: '100' },
    `GET ${network}/groupPolicies/{groupPolicyId}`,
    'networkId groupPolicyId',
  ),
  mutation(
    api.useCreateGroupPolicy,
    { networkId, name: '5 Mb', bandwidth },
    `POST ${network}/groupPolicies`,
    { name: '5 Mb', bandwidth },
  ),
  mutation(
    api.useUpdateGroupPolicy,
    { networkId, groupPolicyId: '100', groupPolicy: { name: 'x' } },
    `POST ${network}/groupPolicies/{groupPolicyId}`,
    { name: 'x' },
  ),
  mutation(
    api.useDeleteGroupPolicy,
    { networkId, groupPolicyId: '100' },
    `DELETE ${network}/groupPolicies/{groupPolicyId}`,
  ),
  query(api.useOrvantaDevices, { networkId }, `GET ${network}/ov/devices?${orvantaFields}`, 'networkId', {
    key: '/api/v1/networks/{network_id}/ov/devices',
  }),
  mutation(
    api.useUpdateOrvantaDevice,
    { networkId, device: { id: 'o1', name: 'Till' } },
    `PUT ${network}/ov/devices/fields`,
    { id: 'o1', deviceFields: { name: 'Till' } },
    { key: '/api/v1/networks/{network_id}/ov/devices/fields' },
  ),
];

/**
 * The part of a port that a batch update may send. The row below adds properties to it, among them
 * one the client doesn't know, and expects them to be gone from the body. It also replaces `tags`,
 * which `as const` makes readonly.
 */
const switchPort = {
  type: 'access',
  vlan: 2,
  allowedVlans: 'all',
  voiceVlan: null,
  name: 'Till',
  tags: [],
  enabled: true,
  poeEnabled: true,
  isolationEnabled: false,
  rstpEnabled: true,
  stpGuard: 'disabled',
  linkNegotiation: 'Auto negotiate',
  portScheduleId: null,
  udld: 'Alert only',
  accessPolicyType: 'Open',
} as const;

/**
 * A batch holds one action per port, in the order given, and its resource path has no /api/v1 in
 * front: port 3 becomes /devices/{serial}/switch/ports/3. The ports report ends now and counts in
 * seconds, so a day gives t0 = 1772712000 - 86400 = 1772625600. The statuses query has {serial} in
 * its key but takes `serialNumber`.
 */
const switchPorts: Row[] = [
  query(api.useSwitchPorts, { serial }, `GET ${device}/switch/ports`, 'serial'),
  query(
    api.useSwitchPortStatuses,
    { serialNumber: serial },
    'GET /api/v1/devices/{serialNumber}/switch/ports/statuses',
    'serialNumber',
    { key: `${device}/switch/ports/statuses` },
  ),
  mutation(
    api.useUpdateSwitchPort,
    { serial, portId: '3', switchPort: { enabled: false } },
    `PUT ${device}/switch/ports/{portId}`,
    { enabled: false },
  ),
  mutation(
    api.useUpdateSwitchPorts,
    {
      organizationId,
      serial,
      switchPorts: ['3', '4'].map((portId) => ({
        ...switchPort,
        tags: [],
        portId,
        linkNegotiationCapabilities: [],
        addedToTheCloudLater: true,
      })),
    },
    `POST ${organization}/actionBatches`,
    {
      confirmed: true,
      synchronous: true,
      actions: ['3', '4'].map((portId) => ({
        resource: `/devices/${serial}/switch/ports/${portId}`,
        operation: 'update',
        body: switchPort,
      })),
    },
  ),
  query(api.useSwitchQoSRules, { networkId }, `GET ${network}/switch/qosRules`, 'networkId'),
  query(api.useSwitchQoSRule, { networkId, ruleId: '6' }, `GET ${network}/switch/qosRules/{ruleId}`),
  mutation(
    api.useCreateSwitchQoSRule,
    { networkId, body: { protocol: 'ANY', dscp: -1 } },
    `POST ${network}/switch/qosRules`,
    { protocol: 'ANY', dscp: -1 },
  ),
  mutation(
    api.useUpdateSwitchQoSRule,
    { networkId, ruleId: '6', body: { protocol: 'TCP' } },
    `PUT ${network}/switch/qosRules/{ruleId}`,
    { protocol: 'TCP' },
  ),
  mutation(
    api.useDeleteSwitchQoSRule,
    { networkId, ruleId: '6' },
    `DELETE ${network}/switch/qosRules/{ruleId}`,
  ),
  query(
    api.useSwitchPortJson,
    { eid: 'eid', nodeId: '12', timespan: 86_400 },
    'GET /n/{eid}/manage/nodes/ports_json?node_id=12&t0=1772625600&t1=1772712000&aggregates=false',
  ),
  query(api.useTopology, { networkId }, `GET ${network}/topology/linkLayer`, 'networkId'),
];

/**
 * Both reports end at midnight UTC, 1772668800, and not at noon. One day back gives 1772582400
 * with hourly steps. Exactly seven days gives 1772064000 and already has daily steps, as the hook
 * uses hours only below that limit.
 */
const presence: Row[] = [
  { timespan: 86_400, query: 'networkId=ng&t0=1772582400&t1=1772668800&dt=3600' },
  { timespan: 604_800, query: 'networkId=ng&t0=1772064000&t1=1772668800&dt=86400' },
].map(({ timespan, query: sent }) =>
  query(
    api.usePresenceReport,
    { organizationId, networkEid: 'ng', timespan },
    `GET /nmr/o/{organizationId}/manage/reports/presence?${sent}`,
    'organizationId',
  ),
);

/**
 * An enabled port, expected in the batch with all these properties.
 */
const gatewayPort = { enabled: true, dropUntaggedTraffic: false, type: 'access' } as const;
const firmware = { upgradeWindow: { dayOfWeek: 'sun', hourOfDay: '4:00' } };

/**
 * In the batch, `number` moves from the port into the resource path. Port 3 is disabled, so its
 * body is cut down to `enabled` and loses `dropUntaggedTraffic`; port 4 is enabled and keeps the
 * rest of its properties. Port ids are numbers here and turn into text in the path.
 */
const appliance: Row[] = [
  query(api.useAllAppliancePorts, { networkId }, `GET ${network}/appliance/ports`, 'networkId'),
  query(
    api.useAppliancePort,
    { networkId, portId: 3 },
    `GET ${network}/appliance/ports/{portId}`,
    'networkId portId',
  ),
  mutation(
    api.useUpdateAppliancePort,
    { networkId, portId: 3, appliancePort: { vlan: 4 } },
    `PUT ${network}/appliance/ports/{portId}`,
    { vlan: 4 },
  ),
  mutation(
    api.useUpdateAppliancePorts,
    {
      organizationId,
      networkId,
      appliancePorts: [
        { number: 3, enabled: false, dropUntaggedTraffic: true },
        { number: 4, ...gatewayPort },
      ],
    },
    `POST ${organization}/actionBatches`,
    {
      confirmed: true,
      synchronous: true,
      actions: [
        { resource: '/networks/N_1/appliance/ports/3', operation: 'update', body: { enabled: false } },
        { resource: '/networks/N_1/appliance/ports/4', operation: 'update', body: gatewayPort },
      ],
    },
  ),
  query(api.useApplianceSettings, { networkId }, `GET ${network}/appliance/settings`, 'networkId'),
  mutation(
    api.useUpdateApplianceSettings,
    { networkId, body: { dynamicDns: { prefix: 'cafe', enabled: true } } },
    `PUT ${network}/appliance/settings`,
    { dynamicDns: { prefix: 'cafe', enabled: true } },
  ),
  query(
    api.useConnectivityMonitoringDestinations,
    { networkId },
    `GET ${network}/appliance/connectivityMonitoringDestinations`,
    'networkId',
  ),
  query(api.useFirmwareUpgrades, { networkId }, `GET ${network}/firmwareUpgrades`, 'networkId'),
  mutation(
    api.useUpdateFirmwareUpgrades,
    { networkId, firmwareUpgrades: firmware },
    `PUT ${network}/firmwareUpgrades`,
    firmware,
  ),
];

const forwarding = {
  lanIp: '10.0.0.2',
  allowedIps: ['any'],
  name: 'Camera',
  protocol: 'tcp',
  publicPort: '80',
  localPort: '80',
  uplink: 'both',
};
/**
 * The expected body itself: the hook takes it as `rules` but adds no wrapper around it.
 */
const gatewayShaping = { defaultRulesEnabled: true, rules: [] };

/**
 * The L7 and port forwarding hooks take a plain array and wrap it in `rules`. The L3 hook takes
 * `params` that already have this shape and sends them as they are. An empty array must be sent
 * too, since that is how the last rule gets removed.
 */
const applianceFirewall: Row[] = [
  query(
    api.useApplianceL7FirewallRules,
    { networkId },
    `GET ${network}/appliance/firewall/l7FirewallRules`,
    'networkId',
  ),
  mutation(
    api.useSetApplianceL7FirewallRules,
    { networkId, rules: [] },
    `PUT ${network}/appliance/firewall/l7FirewallRules`,
    { rules: [] },
  ),
  query(
    api.useL3FirewallRules,
    { networkId },
    `GET ${network}/appliance/firewall/l3FirewallRules`,
    'networkId',
  ),
  mutation(
    api.useUpdateL3FirewallRules,
    { networkId, params: { rules: [l3Rule] } },
    `PUT ${network}/appliance/firewall/l3FirewallRules`,
    { rules: [l3Rule] },
  ),
  query(
    api.usePortForwardingRules,
    { networkId },
    `GET ${network}/appliance/firewall/portForwardingRules`,
    'networkId',
  ),
  mutation(
    api.useUpdatePortForwardingRules,
    { networkId, rules: [forwarding] },
    `PUT ${network}/appliance/firewall/portForwardingRules`,
    { rules: [forwarding] },
  ),
  query(api.useApplianceTrafficShaping, { networkId }, `GET ${network}/appliance/trafficShaping`),
  query(
    api.useApplianceTrafficShapingRules,
    { networkId },
    `GET ${network}/appliance/trafficShaping/rules`,
    'networkId',
  ),
  mutation(
    api.useUpdateApplianceTrafficShapingRules,
    { networkId, rules: gatewayShaping },
    `PUT ${network}/appliance/trafficShaping/rules`,
    gatewayShaping,
  ),
];

/**
 * Rows for a single VLAN need this, because the key derived from their path would end in {vlanId}.
 */
const vlansKey = `${network}/appliance/vlans`;

/**
 * A single VLAN and the list share the first part of their keys and differ in the variables that
 * follow it. Creating takes the id in the body, while updating and deleting take it in the path.
 */
const vlans: Row[] = [
  query(api.useVlans, { networkId }, `GET ${network}/appliance/vlans`, 'networkId'),
  query(
    api.useVlan,
    { networkId, vlanId: 5 },
    `GET ${network}/appliance/vlans/{vlanId}`,
    'networkId vlanId',
    { key: vlansKey },
  ),
  mutation(
    api.useCreateVlan,
    { networkId, vlan: { id: 5, name: 'Guests' } },
    `POST ${network}/appliance/vlans`,
    { id: 5, name: 'Guests' },
  ),
  mutation(
    api.useUpdateVlan,
    { networkId, vlanId: 5, vlan: { name: 'Staff' } },
    `PUT ${network}/appliance/vlans/{vlanId}`,
    { name: 'Staff' },
    { key: vlansKey },
  ),
  mutation(
    api.useDeleteVlan,
    { networkId, vlanId: 5 },
    `DELETE ${network}/appliance/vlans/{vlanId}`,
    undefined,
    { key: vlansKey },
  ),
];

/**
 * Peer ids are joined to A+B, and an empty list still sends the `ids` parameter without a value.
 * The network's id appears twice in both kinds of report, either as `source` or as a second path
 * segment. The details count in milliseconds, so one day back from now is 1772625600000, unlike
 * the switch ports report with its seconds.
 */
const vpn: Row[] = [
  query(
    api.usePeerOutageData,
    { networkEid: 'eid', timespan: 86_400, peerEids: ['A', 'B'] },
    'GET /n/{networkEid}/manage/vpn/peer_outages?timespan=86400&source=eid&ids=A+B',
    'networkEid',
  ),
  query(
    api.usePeerOutageData,
    { networkEid: 'eid', timespan: 86_400, peerEids: [] },
    'GET /n/{networkEid}/manage/vpn/peer_outages?timespan=86400&source=eid&ids=',
    'networkEid',
  ),
  query(
    api.useVpnDetails,
    { networkEid: 'eid', timespan: 86_400 },
    'GET /n/{networkEid}/manage/vpn/fetch_details/{networkEid}?t0=1772625600000&t1=1772712000000',
    'networkEid',
  ),
  query(api.useIpSecVPN, { networkId }, `GET ${network}/appliance/clientVpn/ipsec`, 'networkId'),
  mutation(
    api.useUpdateIpSecVPN,
    { networkId, params: { enabled: false } },
    `PUT ${network}/appliance/clientVpn/ipsec`,
    { enabled: false },
  ),
  query(
    api.useSiteToSiteVPNSettings,
    { networkId },
    `GET ${network}/appliance/vpn/siteToSiteVpn`,
    'networkId',
  ),
  mutation(
    api.useUpdateSiteToSiteVPNSettings,
    { networkId, params: { mode: 'hub' } },
    `PUT ${network}/appliance/vpn/siteToSiteVpn`,
    { mode: 'hub' },
  ),
  query(
    api.useVpnStatuses,
    { organizationId },
    `GET ${organization}/appliance/vpn/statuses`,
    'organizationId',
  ),
];

/**
 * Path of the protection query and also the key of the update, whose request goes to a path below
 * this one.
 */
const protectionUrl = `${network}/appliance/skeldra/protection`;
/**
 * Reports come from a host of their own and authorize with the `accessToken` variable as a bearer
 * token. The value has to match the token in the rows that use it.
 */
const reports = {
  base: 'https://reporting.skeldra.tavrin.example/reports/v2',
  headers: { authorization: 'Bearer secret' },
};

/**
 * The two reports can't start without an access token, so they wait for it as well as for the
 * timespan. Their range is in milliseconds and ends now. The row for the update job gets its path
 * from two variables, yet the query doesn't wait for either of them.
 */
const dnsSecurity: Row[] = [
  query(api.useSkeldraAuthToken, {}, 'GET /manage/security/skeldra_oauth2_token?api_key_name=reporting'),
  query(
    api.useSkeldraStatus,
    { orgEid: 'eid' },
    'GET /o/{orgEid}/manage/security/lumo_skeldra_status',
    'orgEid',
  ),
  query(
    api.useSkeldraTopIps,
    { accessToken: 'secret', timespan: 86_400 },
    'GET /top-ips/internal?from=1772625600000&to=1772712000000&limit=5000&verdict=blocked',
    'accessToken timespan',
    { ...reports },
  ),
  query(
    api.useSkeldraTotalRequests,
    { accessToken: 'secret', timespan: 86_400 },
    'GET /total-requests?from=1772625600000&to=1772712000000&verdict=blocked',
    'accessToken timespan',
    { ...reports },
  ),
  query(api.useSkeldraPolicies, { organizationId }, `GET ${organization}/skeldra/policies`),
  query(api.useSkeldraProtection, { networkId }, `GET ${protectionUrl}`, 'networkId'),
  mutation(
    api.useUpdateSkeldraProtection,
    { networkId, skeldraProtection: { skeldraProtectionEnabled: true } },
    `POST ${protectionUrl}/applyProtectionAttempts`,
    { skeldraProtectionEnabled: true },
    { key: protectionUrl },
  ),
  query(
    api.useSkeldraProtectionUpdateJob,
    { networkId, updateJobId: 'j1' },
    `GET ${protectionUrl}/applyProtectionAttempts/{updateJobId}`,
  ),
  query(
    api.useSkeldraProtectionUpdateJob,
    { networkId, updateJobId: '' },
    `GET ${protectionUrl}/applyProtectionAttempts`,
    '',
    { key: `${protectionUrl}/applyProtectionAttempts/{updateJobId}` },
  ),
];

/**
 * `useNetworkHealth` is a query that sends a POST, with its variables in the query string and no
 * body. It therefore has to fetch a token like a mutation does. The health alerts turn one network
 * id into a list parameter and add a fixed flag.
 */
const alerts: Row[] = [
  query(api.useAlertSettings, { networkId }, `GET ${network}/alerts/settings`, 'networkId'),
  mutation(
    api.useUpdateAlertSettings,
    { networkId, alertSettings: { alerts: [] } },
    `PUT ${network}/alerts/settings`,
    { alerts: [] },
  ),
  query(api.useNetworkEvent, { networkId }, `GET ${network}/alerts/history`, 'networkId'),
  query(
    api.useOrgHealthAlert,
    { organizationId, networkId },
    `GET ${organization}/health/alerts?networkIds%5B%5D=N_1&isTavrinMobileClientNeedsAlphaResponse=true`,
    'organizationId',
  ),
  query(
    api.useNetworkHealth,
    { encryptedOrgId: 'eid', ids: ['1', '2'], t0: 10, t1: 20 },
    'POST /o/{encryptedOrgId}/manage/organization/network_health_time_series_bar?ids%5B%5D=1&ids%5B%5D=2&t0=10&t1=20',
    'encryptedOrgId',
  ),
];

/**
 * What the motion search sends when the caller gives nothing but the camera. The range ends now
 * and starts 172800000 ms, or two days, earlier. The nested region is flattened into names such as
 * roiArr[0][top], with the brackets encoded. The entries are in the order in which the hook must
 * send them.
 */
const motionQuery = [
  'id=12',
  'start=1772539200000',
  'end=1772712000000',
  'roiArr%5B0%5D%5Btop%5D=0',
  'roiArr%5B0%5D%5Bleft%5D=0',
  'roiArr%5B0%5D%5Bwidth%5D=60',
  'roiArr%5B0%5D%5Bheight%5D=34',
  'order=DESC',
  'per_page=40',
  'unconsolidate_motion=true',
  'verbose_subevents=false',
  'version=2',
  'with_images=true',
  'with_people=true',
  'with_vehicles=true',
].join('&');

/**
 * `lanAvailable: false` has to appear in the URL as the text false; a flag that is off isn't the
 * same as one left out. Most variables are renamed on the way, for example `channelId` to
 * `channel_id`.
 */
const cameras: Row[] = [
  query(
    api.useMotionEvents,
    { id: '12', cameraNodeGroupEncryptedId: 'ng' },
    `GET /n/{cameraNodeGroupEncryptedId}/manage/cameras/motion_search?${motionQuery}`,
    'id cameraNodeGroupEncryptedId',
  ),
  query(
    api.useStoredVideoFile,
    { networkEid: 'eid', ts: 9, channelId: 'c', lanAvailable: false },
    'GET /n/{networkEid}/manage/video/video_json?ts=9&channel_id=c&local_lan_available=false',
  ),
  query(
    api.useVisionCameras,
    { networkEid: 'eid', serial },
    `GET /n/{networkEid}/manage/vision/cameras?serial=${serial}`,
  ),
];

/**
 * Signing up goes to a central host and not to a shard. The token call before the write is
 * expected at the same host.
 */
const central = { base: 'https://account.tavrin.example', headers: form };

/**
 * Signing up puts its values into the query string, encoded, so 'x y' becomes x%20y, and leaves
 * out a name that is null. A password reset is the one write here without a token call, and it
 * repeats the email in a header. The SSO subdomain contains a slash and a question mark to prove
 * that it stays one path segment; the path is written in encoded form because the test doesn't
 * encode what it fills in. Support cases wait for an email that isn't in the URL.
 */
const accounts: Row[] = [
  mutation(
    api.useCreateAccount,
    { token: 't', region: 'eu', email: 'a@b.c', name: null, password: 'x y' },
    'POST /login/signup?region=eu&user%5Bemail%5D=a%40b.c&user%5Bpassword%5D=x%20y&captcha_shown=true' +
      '&kvo_captcha_provider_response=t&kvo_captcha_provider_id=hcaptcha',
    undefined,
    central,
  ),
  mutation(api.useResendOTPSignup, undefined, 'POST /login/otp_auth_retry?retry=email', undefined, {
    ...central,
  }),
  mutation(api.useSubmitOTPSignup, { code: '123' }, 'POST /login/do_otp_auth?code=123', undefined, {
    ...central,
  }),
  query(api.useIsEmailTaken, { email: 'a@b.c' }, 'GET /login/check_user_exists?email=a%40b.c'),
  mutation(api.useResendEmail, { orgEid: 'eid' }, 'POST /o/{orgEid}/manage/users/verify_email'),
  query(api.useCheckIfEmailVerified, { orgEid: 'eid' }, 'GET /o/{orgEid}/manage/users/unverified_email'),
  query(api.useVerifyEmail, { token: 't' }, 'GET /login/confirm_email?token=t'),
  mutation(
    api.usePasswordResetRequest,
    { email: 'a@b.c' },
    'POST /lumo/password_reset_request',
    { email: 'a@b.c' },
    { base: '/account', headers: { 'tavrin-lumo-proxy-email': 'a@b.c' }, token: false },
  ),
  query(api.useTimezones, undefined, 'GET /lumo/tz_data', '', { base: '/account' }),
  query(api.useSSO, { subdomain: 'a/b?c' }, 'GET /login/sso/a%2Fb%3Fc', '', {
    key: '/login/sso/{subdomain}',
    isManual: true,
  }),
  query(
    api.useUserProfileSettings,
    { networkEid: 'eid' },
    'GET /n/{networkEid}/manage/users/user_profile_settings',
  ),
  query(
    api.useKeepIdleTimeoutAliveQuery,
    { encryptedNetworkId: 'eid' },
    'POST /n/{encryptedNetworkId}/manage/zadudozaz/keep_idle_timeout_alive',
    'encryptedNetworkId',
  ),
  query(
    api.useSupportCases,
    { encryptedNetworkId: 'eid', userEmail: 'a@b.c' },
    'GET /n/{encryptedNetworkId}/manage/support/case_list',
    'encryptedNetworkId userEmail',
  ),
];

/**
 * Two search hits, of which just the topic ids 101 and 102 may end up in the follow-up query.
 */
const topics = ['101', '102'].map((id) => ({
  topic: { id, href: '', type: 'topic', view_href: '' },
  type: 'message',
}));

/**
 * The search text goes into a quoted literal twice, for subject and body, so the quote and the
 * backslash in it must be escaped: it's \ becomes it\'s \\ there. The double quotes and the word
 * OR stay as they are, being text inside the literal. These hooks take a string or an array as
 * their variables, so there are no names to leave out.
 */
const searches: Row[] = [
  query(
    api.useCommunityTopicsData,
    `it's \\ "x" OR`,
    `GET /api/2.0/search?q=${encodeURIComponent(
      `SELECT topic FROM messages WHERE category.id = 'lumo' AND subject MATCHES 'it\\'s \\\\ "x" OR' ` +
        `OR body MATCHES 'it\\'s \\\\ "x" OR' ORDER BY popularity DESC`,
    )}`,
    '',
    { base: '/community' },
  ),
  query(
    api.useCommunityData,
    topics,
    `GET /api/2.0/search?q=${encodeURIComponent(
      "SELECT subject, search_snippet, language, view_href FROM messages WHERE category.id = 'lumo' " +
        "AND id IN ('101', '102') AND depth = 0 ORDER BY popularity DESC LIMIT 10",
    )}`,
    '',
    { base: '/community' },
  ),
  query(
    api.useDocumentationData,
    'wi fi',
    'GET /@api/deki/site/query?dream.out.format=json&constraint=tag%3Alumo&q=wi%20fi',
    '',
    {
      base: '/documentation',
    },
  ),
];

/**
 * Testing an automation is a write without a body, so the row gives none.
 */
const sensors: Row[] = [
  query(api.useAvailableSensorSettings, { serial }, `GET ${device}/sensor/settings`),
  query(api.useAutomations, { networkId }, `GET ${network}/sensor/automations`, 'networkId'),
  mutation(
    api.useTestAutomation,
    { networkId, automationId: '4' },
    `POST ${network}/sensor/automations/{automationId}/test`,
  ),
];

/**
 * Both flags must be sent, the false one included, and the comma between the SSID numbers is
 * encoded as %2C.
 */
const templates: Row[] = [
  query(
    api.useExportTemplate,
    { networkId, type: 'ssid', cleanNames: true, ssidId: '0,2', keepDhcp: false },
    'GET /lumo/export_template?networkId=N_1&type=ssid&cleanNames=true&ssidId=0%2C2&keepDhcp=false',
  ),
];

/**
 * Both tests run over this list. A new group has to be added here, or its rows are never tested.
 */
const rows: Row[] = [
  admins,
  organizations,
  devices,
  deviceOperations,
  ssids,
  ssidPolicies,
  wirelessStats,
  clients,
  groupPolicies,
  switchPorts,
  presence,
  appliance,
  applianceFirewall,
  vlans,
  vpn,
  dnsSecurity,
  alerts,
  cameras,
  accounts,
  searches,
  sensors,
  templates,
].flat();

/**
 * One call of the stubbed `fetch`, token calls included.
 */
interface Call {
  /**
   * Method and URL with a space between them, as in a row's `request`.
   */
  request: string;
  headers: Headers;
  /**
   * Parsed if it was sent as a string, so that rows can give an object and the order of its
   * properties doesn't matter.
   */
  body: unknown;
}

/**
 * Filled by the stubbed `fetch` in the order of the calls and replaced by a new array before each
 * test.
 */
let calls: Call[] = [];

beforeAll(() => {
  // Faking `Date` alone gives the time ranges fixed values. Real timers must go on running, since
  // the waiting test ends with a `setTimeout`.
  vi.useFakeTimers({ toFake: ['Date'], now: NOW });
  // Nothing reaches the network. The stub calls `replace` on the URL, so the code has to pass a
  // string and not a URL or Request object.
  vi.stubGlobal('fetch', async (url: string, { method, headers, body }: RequestInit) => {
    // Recorded before the reply is made, so a request counts even if its hook then fails on the
    // reply. A bare question mark at the end, left by an empty query string, is dropped here and
    // likewise from the row.
    calls.push({
      request: `${method} ${url.replace(/\?$/, '')}`,
      headers: new Headers(headers),
      body: typeof body === 'string' ? JSON.parse(body) : body,
    });
    // Writes need a token before they go on, so that call gets a usable reply. Any other gets an
    // empty 204, which saves the rows from having to supply valid data; its body must be null, as
    // Response refuses one with that status.
    return url.includes('/mobile/token')
      ? Response.json({ csrf_token: 'fresh' })
      : new Response(null, { status: 204 });
  });
});
beforeEach(() => {
  // Without this, the calls of earlier rows would count towards the next one, and the exact
  // comparison would fail.
  calls = [];
});
afterAll(() => {
  vi.useRealTimers();
  vi.unstubAllGlobals();
});

/**
 * `Object` turns undefined into an empty object, because `Reflect.get` throws on anything else. A
 * missing variable yields the text "undefined", which then shows up in the failed comparison.
 * Numbers become text, so port 3 fills in as "3".
 */
const idIn = (variables: unknown, name: string) => String(Reflect.get(Object(variables), name));

// Sends each row's request and compares the recorded calls, the headers of the last one and the
// hook's key with what the row says.
test.each(rows)('$request', async (row) => {
  const { variables, base = '', headers = {}, body, token } = row;
  // The address must not contain a space, since the split would cut it off there; rows encode
  // spaces as %20.
  const [method, address] = row.request.replace(/\?$/, '').split(' ');
  // Values are filled in without encoding, so a row whose variable needs encoding writes its path
  // out.
  const filled = address.replace(/\{(\w+)\}/g, (_, name) => idIn(variables, name));
  // The mocked response is empty, which a batch takes for a failure.
  await row.send().catch(() => {});

  const call = { request: `${method} ${base}${filled}`, body };
  // Decided by the method and not by the kind of hook, because a few queries send a POST.
  const needsToken = method !== 'GET' && token !== false;
  // The token comes from the host that the write goes to, hence the same base.
  const tokenCall = { request: `POST ${base}/mobile/token`, body: undefined };
  // Headers are left out here and checked on their own, as rows name just the ones that matter to
  // them.
  const sent = calls.map((made) => ({ request: made.request, body: made.body }));
  // Compares the whole list, so an extra call, a missing token call or the wrong order fails the
  // test.
  expect(sent).toEqual(needsToken ? [tokenCall, call] : [call]);
  // The token call comes first if there is one, so the last call is the request itself.
  expect(Object.fromEntries(calls.at(-1)?.headers ?? [])).toMatchObject(headers);
  // Taken from the address before its placeholders were filled: `GET /api/v1/devices/{serial}`
  // gives a key with {serial} still in it.
  const key = row.key ?? address.split('?')[0];
  // A query's key includes its variables, so that two networks don't share a cache entry. A
  // mutation's key is the path alone.
  expect(row.hookKey).toEqual(row.isWaitingWithout ? [key, variables] : [key]);
});

// Leaves out one variable at a time and checks that the query stays idle for exactly those the row
// names, so a requirement too many fails as well as one too few.
test.each(rows.filter(({ isWaitingWithout }) => isWaitingWithout))(
  '$request waits for "$waitsFor"',
  async (row) => {
    // An array's indexes and a string's characters aren't variables, so such rows are tried with
    // their complete variables alone.
    const isRecord = typeof row.variables === 'object' && !Array.isArray(row.variables);
    const names = isRecord ? Object.keys(row.variables ?? {}) : [];
    // The leading undefined stands for the complete variables, with which a query must start
    // unless it is manual. For loss and latency the names are timespan, serial, uplink and ip, and
    // the result must be serial and uplink. Both sides filter the same list, so the order of the
    // names in `waitsFor` doesn't matter.
    expect([undefined, ...names].filter((name) => row.isWaitingWithout?.(name))).toEqual(
      row.isManual ? [undefined, ...names] : names.filter((name) => row.waitsFor?.split(' ').includes(name)),
    );
    // Gives the requests started by the mounted hooks a turn to finish, so that they are less
    // likely to run on into the next test.
    await new Promise((resolve) => setTimeout(resolve));
  },
);
