// @vitest-environment jsdom
import type { Cloud } from '@cloud/main';
import { CAFE as networkId, FERNHILL as organizationId, STALL } from '@cloud/world/business';
import { recordedReports } from '@korrin/platform/crashReports';
import { QueryClient, QueryClientProvider } from '@tanstack/react-query';
import { startCloudSession } from '@test/cloudSession';
import { renderHook } from '@testing-library/react';
import { createElement, type PropsWithChildren } from 'react';
import { afterAll, afterEach, beforeAll, expect, test } from 'vitest';
import { buildAppHeaders } from '../headers';
import type { MutationHook } from '../mutations';
import type { QueryHook } from '../queries';
import { setHeadersBuilder, setUriBuilder } from '../request';
import * as api from './index';

/**
 * Paths of the console name a network by its encrypted id, as in
 * '/n/{nodeGroupEncryptedId}/manage/…', while the '/api/v1' paths take networkId. The reads below
 * therefore need both.
 */
const networkEid = 'hArb0ac';
const orgEid = 'fHc7Qkb';
const network = { networkId };
const organization = { organizationId };
const timed = { networkId, timespan: 86_400 };
const encrypted = { encryptedNetworkId: networkEid, timespan: 86_400 };
const ssid = { networkId, ssidNumber: 1 };
const gateway = { serial: 'P6ZF-7K3M-B8TD' };
const lanSwitch = { serial: 'P6HW-4N9P-C2XE' };
const accessPoint = { serial: 'P6WA-6R5S-D4YF' };
const nodeId = '149624921787002';
const email = 'ada@fernhill.example';

/**
 * One cloud serves all the tests here, so what one test changes or deletes is what the later ones
 * find. Keep that in mind before moving a test.
 */
let cloud: Cloud;

// The builders are set once for the module that sends the requests, so this must be done before
// the first hook is called.
beforeAll(async () => {
  cloud = await startCloudSession();
  // Puts the shard in front of each path: '/node_groups/' becomes '/shard/1/node_groups/'.
  setUriBuilder((path) => `/shard/1${path}`);
  setHeadersBuilder(buildAppHeaders);
});
// Returns what stop() gives, so that Vitest waits for it if it is a promise.
afterAll(() => cloud.stop());

/**
 * Shared by the hand-made query context and by the provider around the mutations.
 */
const client = new QueryClient();
/**
 * Stands in for what React Query would hand to a query function. Nobody keeps the controller, so
 * the signal never aborts.
 */
const context = { client, queryKey: [], signal: new AbortController().signal, meta: undefined };
/**
 * Written with createElement because a .ts file can't hold JSX.
 */
const wrapper = ({ children }: PropsWithChildren) => createElement(QueryClientProvider, { client }, children);

/**
 * Calls the query function directly, without rendering the hook. React Query's cache and retries
 * are not involved, so a second get asks again and an error comes straight to the test.
 */
const get = <V, Data, Required extends keyof V>(hook: QueryHook<V, Data, Required>, variables: V) =>
  hook.queryFn(variables)(context);

/**
 * Makes a row for test.each. The request is wrapped in a function because the rows are built while
 * the tests are collected, before beforeAll has started the cloud.
 */
const read = <V, Data, Required extends keyof V>(hook: QueryHook<V, Data, Required>, variables: V) => ({
  path: hook.queryKeyRoot[0],
  // Sends the request only once the test calls it.
  run: () => get(hook, variables),
});

/**
 * A mutation is a real hook, so it has to be rendered inside the provider. mutateAsync is used
 * because its promise rejects on failure; mutate would return nothing to wait for.
 */
const change = <V, Data>(hook: MutationHook<V, Data>, variables: V) =>
  renderHook(() => hook(), { wrapper }).result.current.mutateAsync(variables);

// `request` accepts a response that doesn't fit its schema, but reports it. Such a report fails the test.
let known = 0;
// Runs after each test and looks only at the reports that came since the last one. With 2 known
// and 3 recorded, slice(2) leaves the one new report.
afterEach(() => {
  const reports = recordedReports().map(({ error }) => String(error));
  const news = reports.slice(known);
  // Moved forward before the expectation, so that a report fails the test that caused it and not
  // the following ones as well.
  known = reports.length;
  expect(news).toEqual([]);
});

// These reads come before the tests that change anything, so they see the cloud as it starts. A
// new query needs just one more row; its path becomes the title.
test.each([
  read(api.useAdmins, organization),
  read(api.useAdminJson, { orgEid }),
  read(api.useOrganizations, {}),
  read(api.useOrganization, organization),
  read(api.useOrgNetworks, organization),
  read(api.useNetwork, network),
  read(api.useAdministeredOrgs, { nodeGroupEncryptedId: networkEid }),
  read(api.useNodeGroups, undefined),
  read(api.useNodeGroup, { nodeGroupId: '641762946900443002' }),
  read(api.useNFOs, organization),
  read(api.useGlobalOrgDeviceOverview, {}),
  read(api.useLoginSecurity, organization),
  read(api.useDevices, organization),
  read(api.useDeviceStatuses, organization),
  read(api.useOrganizationDeviceStatsOverview, organization),
  read(api.useDeviceUplinks, organization),
  read(api.useDeviceChangeHistory, organization),
  read(api.useDeviceBySerial, lanSwitch),
  read(api.useDeviceById, { nodeGroupEncryptedId: networkEid, id: nodeId, fields: ['serial'] }),
  read(api.useNodeImages, { nodeId }),
  read(api.useManagementInterface, gateway),
  read(api.useDHCPSubnets, gateway),
  read(api.useLossAndLatency, { ...gateway, uplink: 'wan1' }),
  read(api.useDeviceConnectionStats, timed),
  read(api.useRadioSettings, accessPoint),
  read(api.useWirelessRadioSettings, { serialNumber: accessPoint.serial }),
  read(api.useRadioStatus, accessPoint),
  read(api.useAFCPositioning, accessPoint),
  read(api.useAFCSettings, accessPoint),
  read(api.useSsids, network),
  read(api.useIdentityPsks, ssid),
  read(api.useSSIDSchedules, ssid),
  read(api.useSsidL7FirewallRules, ssid),
  read(api.useSsidSplashSettings, ssid),
  read(api.useSsidTrafficShapingRules, ssid),
  read(api.useGetWirelessSettings, network),
  read(api.useRfProfile, { networkId, rfProfileId: '1017' }),
  read(api.useNetworkConnectionsStats, timed),
  read(api.useClientConnectionStats, timed),
  read(api.useFailedConnections, timed),
  read(api.useWirelessLatency, timed),
  read(api.useChannelUtilization, { organizationId, timespan: 86_400 }),
  read(api.useClients, timed),
  read(api.useClientsOverview, timed),
  read(api.useNetworkClientsApplicationUsage, { ...timed, clients: '3e:06:30:1a:00:12' }),
  read(api.useNetworkClientsUsageHistories, { ...timed, clients: '3e:06:30:1a:00:12' }),
  read(api.usePrivateClientListJson, { networkEid }),
  read(api.useCounterSets, encrypted),
  read(api.useNetworkUsageblocks, encrypted),
  read(api.useOrvantaDevices, network),
  read(api.useSwitchPorts, lanSwitch),
  read(api.useSwitchPortStatuses, { serialNumber: lanSwitch.serial }),
  read(api.useSwitchPortJson, { eid: networkEid, nodeId, timespan: 86_400 }),
  read(api.useTopology, network),
  read(api.usePresenceReport, { organizationId, networkEid: 'wLss3ac', timespan: 86_400 }),
  read(api.useAllAppliancePorts, network),
  read(api.useApplianceSettings, network),
  read(api.useConnectivityMonitoringDestinations, network),
  read(api.useFirmwareUpgrades, network),
  read(api.useApplianceL7FirewallRules, network),
  read(api.useL3FirewallRules, network),
  read(api.usePortForwardingRules, network),
  read(api.useApplianceTrafficShaping, network),
  read(api.useApplianceTrafficShapingRules, network),
  read(api.useVlans, network),
  read(api.usePeerOutageData, { networkEid, timespan: 86_400, peerEids: ['mRkt0bd', 'kIsk0bf'] }),
  read(api.useVpnDetails, { networkEid, timespan: 86_400 }),
  read(api.useIpSecVPN, network),
  read(api.useSiteToSiteVPNSettings, network),
  read(api.useVpnStatuses, organization),
  read(api.useSkeldraStatus, { orgEid }),
  read(api.useSkeldraPolicies, organization),
  read(api.useSkeldraProtection, network),
  read(api.useAlertSettings, network),
  read(api.useNetworkEvent, network),
  read(api.useOrgHealthAlert, { organizationId, networkId }),
  read(api.useNetworkHealth, { encryptedOrgId: orgEid, ids: ['641762946900443002'], t0: 0, t1: 86_400 }),
  read(api.useVisionCameras, { networkEid }),
  read(api.useIsEmailTaken, { email }),
  read(api.useCheckIfEmailVerified, { orgEid }),
  read(api.useTimezones, undefined),
  read(api.useSSO, { subdomain: 'roastery' }),
  read(api.useUserProfileSettings, { networkEid }),
  read(api.useKeepIdleTimeoutAliveQuery, encrypted),
  read(api.useSupportCases, { ...encrypted, userEmail: email }),
  read(api.useCommunityTopicsData, 'wifi'),
  read(api.useCommunityData, []),
  read(api.useDocumentationData, 'wifi'),
  read(api.useAutomations, network),
  read(api.useExportTemplate, { networkId, type: 'all' }),
])('$path answers as its schema says', async ({ run }) => {
  // There is nothing to expect here: a refused request rejects and fails the test, and an answer
  // that doesn't fit its schema is caught by afterEach.
  await run();
});

// Each kind of thing goes through create, change and delete in this order, since the later calls
// need the id that the first one returns or sets.
test('what is made can be changed and removed', async () => {
  const person = { email: 'bea@fernhill.example', name: 'Bea' };

  const { id: adminId } = await change(api.useCreateAdmin, {
    organizationId,
    params: { ...person, orgAccess: 'full' },
  });
  await change(api.useUpdateAdmin, { organizationId, adminId, params: { name: 'Beatrice' } });
  await change(api.useDeleteAdmin, { organizationId, adminId });

  const rights = { password: 'secret-77', isAdmin: false, emailPasswordToUser: false };
  const { id } = await change(api.useEnableClientVPN, { networkId, ...person, ...rights });
  // The list must hold exactly the user just made, and reading that user alone must give the same
  // object. The list hook takes the bare network id, not an object.
  expect(await get(api.useAuthUsers, networkId)).toEqual([await get(api.useAuthUser, { networkId, id })]);
  await change(api.useDisableClientVPN, { networkId, id });

  // Without "as const" the type of settings would widen from 'custom' to string, because the
  // object is declared apart from the call.
  const bandwidth = { settings: 'custom', bandwidthLimits: { limitUp: 5, limitDown: 5 } } as const;
  const policy = await change(api.useCreateGroupPolicy, { networkId, name: '5 Mb', bandwidth });
  // Compares the whole list with the answer to the creation, so the network must have no other
  // group policy at this point.
  expect(await get(api.useGroupPolicies, network)).toEqual([policy]);
  const { groupPolicyId } = policy;
  await change(api.useUpdateGroupPolicy, { networkId, groupPolicyId, groupPolicy: { name: 'Slow' } });
  await change(api.useDeleteGroupPolicy, { networkId, groupPolicyId });

  const rule = await change(api.useCreateSwitchQoSRule, { networkId, body: { protocol: 'ANY', dscp: -1 } });
  // As with the group policies, this holds only while the network has no other QoS rule.
  expect(await get(api.useSwitchQoSRules, network)).toEqual([rule]);
  await change(api.useUpdateSwitchQoSRule, { networkId, ruleId: rule.id, body: { protocol: 'TCP' } });
  await change(api.useDeleteSwitchQoSRule, { networkId, ruleId: rule.id });

  // The id of a VLAN is chosen by the caller, so the calls below use 50 without reading it from an
  // answer.
  const vlan = { id: 50, name: 'Guests', subnet: '10.5.0.0/24', applianceIp: '10.5.0.1' };
  await change(api.useCreateVlan, { networkId, vlan });
  await change(api.useUpdateVlan, { networkId, vlanId: 50, vlan: { name: 'Visitors' } });
  // The update sent only a name. Matching against the whole vlan shows that subnet and applianceIp
  // survived it; fields that the cloud adds itself are allowed.
  expect(await get(api.useVlan, { networkId, vlanId: 50 })).toMatchObject({ ...vlan, name: 'Visitors' });
  await change(api.useDeleteVlan, { networkId, vlanId: 50 });
});

test('settings keep what a change leaves out', async () => {
  const serialNumber = accessPoint.serial;

  await change(api.useUpdateSsid, { ...ssid, body: { name: 'Friends' } });
  await change(api.useUpdateSsidSplashSettings, { ...ssid, body: { splashTimeout: 30 } });
  await change(api.useUpdateSSIDSchedules, { ...ssid, body: { enabled: true, ranges: [] } });
  // Comes after the changes to the same SSID. A later test still reads and sets the rules of
  // number 1, so those requests must go on working for a deleted one.
  await change(api.useDeleteSsid, ssid);
  await change(api.useSetMeshing, { networkId, isEnabled: false });
  const wireless = await change(api.useSetStealthMode, { networkId, isEnabled: true });
  // The answer to the second change still has meshing off from the first, so setting one field
  // didn't reset the other. Stealth mode is the reverse of the lights: isEnabled true gives
  // ledLightsOn false.
  expect(wireless).toMatchObject({ meshingEnabled: false, ledLightsOn: false });

  await change(api.useUpdateDeviceBySerial, { ...lanSwitch, body: { name: 'Till' } });
  await change(api.useUpdateAFCPositioning, { ...accessPoint, body: { elevation: { height: 3 } } });
  await change(api.useUpdateWirelessRadioSettings, {
    serialNumber,
    body: { twoFourGhzSettings: { channel: 6, targetPower: null } },
  });
  await change(api.useCreateBlinkLED, lanSwitch);

  // Takes the first port, so the switch must have at least one; otherwise port.portId would throw.
  const [port] = await get(api.useSwitchPorts, lanSwitch);
  await change(api.useUpdateSwitchPort, { ...lanSwitch, portId: port.portId, switchPort: { name: 'Till' } });
  // port was read before the rename above, so this sends the earlier name back together with the
  // port's other fields.
  await change(api.useUpdateSwitchPorts, { organizationId, ...lanSwitch, switchPorts: [port] });
  // The ports are read first so that the change sends complete ones in the form the cloud itself
  // uses.
  const appliancePorts = await get(api.useAllAppliancePorts, network);
  await change(api.useUpdateAppliancePorts, { organizationId, networkId, appliancePorts });

  await change(api.useUpdateApplianceSettings, {
    networkId,
    body: { dynamicDns: { prefix: 'cafe', enabled: true } },
  });
  await change(api.useUpdateFirmwareUpgrades, {
    networkId,
    firmwareUpgrades: { upgradeWindow: { dayOfWeek: 'sun', hourOfDay: '4:00' } },
  });
  await change(api.useUpdateIpSecVPN, { networkId, params: { enabled: false } });
  await change(api.useUpdateSiteToSiteVPNSettings, { networkId, params: { mode: 'hub' } });
  await change(api.useUpdateAlertSettings, { networkId, alertSettings: { alerts: [] } });
});

/**
 * A slot other than number 1, which the tests above change, so that no settings of theirs are
 * stored under it.
 */
const freeSlot = { networkId, ssidNumber: 9 };
// Each row has a word for the title and a function that starts the change. It must stay a
// function, or the request would go out during collection, without a cloud.
test.each([
  [
    'hours',
    () => change(api.useChangeSSIDSchedules, { ...freeSlot, change: (held) => ({ ...held, enabled: true }) }),
  ],
  [
    'blocked websites',
    () =>
      change(api.useChangeSsidL7FirewallRules, {
        ...freeSlot,
        // Ignores the held rules and returns a complete new set, whereas the hours and limits
        // spread what they were given and replace one field.
        change: () => ({ rules: [{ policy: 'deny', type: 'host', value: 'games.example.com' }] }),
      }),
  ],
  [
    'limits',
    () =>
      change(api.useChangeSsidTrafficShapingRules, {
        ...freeSlot,
        // Keeps the other held fields and switches off only the default rules.
        change: (held) => ({ ...held, defaultRulesEnabled: false }),
      }),
  ],
  [
    'landing page',
    () => change(api.useChangeSsidSplashSettings, { ...freeSlot, change: () => ({ splashTimeout: 30 }) }),
  ],
])('a Wi-Fi network that somebody has deleted gets no %s', async (_, run) => {
  // The change has to be refused with this very message, not just fail somehow.
  await expect(run()).rejects.toThrow('This WiFi network no longer exists.');
  // A rejection alone wouldn't show that nothing was stored, so the cloud's own settings are
  // searched too. The closing slash limits the match to paths below slot 9 and keeps out a number
  // such as 90.
  expect([...cloud.world.settings.keys()].filter((path) => path.includes('/ssids/9/'))).toEqual([]);
});

// Most steps here feed the next one: the policy's id goes into the change, the job's id into the
// query for its progress, and the token into both reports.
test('the DNS protection changes by a job, and its reports want a token', async () => {
  // Needs at least one policy in the organisation, as the destructuring throws on an empty list.
  const [{ id: skeldraPolicyId }] = await get(api.useSkeldraPolicies, organization);
  const skeldraProtection = { skeldraProtectionEnabled: true, skeldraPolicyId, excludedDomains: [] };
  // The answer describes a job, not the new protection, so its id is needed to ask how the change
  // is going.
  const job = await change(api.useUpdateSkeldraProtection, { networkId, skeldraProtection });
  await get(api.useSkeldraProtectionUpdateJob, { networkId, updateJobId: job.id });
  const { token: accessToken } = await get(api.useSkeldraAuthToken, {});
  await get(api.useSkeldraTopIps, { accessToken, timespan: 86_400 });
  await get(api.useSkeldraTotalRequests, { accessToken, timespan: 86_400 });
});

// Guards against a read shape and a write shape drifting apart: what a query returns must be
// accepted by the matching mutation, by the type checker as well as by the cloud.
test('rules and settings can be sent back as they were read', async () => {
  const { rules: blocked } = await get(api.useApplianceL7FirewallRules, network);
  await change(api.useSetApplianceL7FirewallRules, { networkId, rules: blocked });
  // Here the whole answer is sent back, while the layer 7 and port forwarding mutations take only
  // the rules inside it.
  const params = await get(api.useL3FirewallRules, network);
  await change(api.useUpdateL3FirewallRules, { networkId, params });
  const { rules: forwarded } = await get(api.usePortForwardingRules, network);
  await change(api.useUpdatePortForwardingRules, { networkId, rules: forwarded });
  const shaping = await get(api.useApplianceTrafficShapingRules, network);
  await change(api.useUpdateApplianceTrafficShapingRules, { networkId, rules: shaping });

  const { rules: blockedHere } = await get(api.useSsidL7FirewallRules, ssid);
  await change(api.useSetSsidL7FirewallRules, { ...ssid, rules: blockedHere });
  const shapingHere = await get(api.useSsidTrafficShapingRules, ssid);
  await change(api.useUpdateSsidTrafficShapingRules, { ...ssid, rules: shapingHere });
  await change(api.useSetIPv6Bridging, { networkId, isEnabled: true });

  // The list calls the port's id number, while the single query and the mutation call it portId.
  const [{ number: portId }] = await get(api.useAllAppliancePorts, network);
  const appliancePort = await get(api.useAppliancePort, { networkId, portId });
  await change(api.useUpdateAppliancePort, { networkId, portId, appliancePort });
  // Only wan1 is sent back, not the rest of the answer.
  const { wan1 } = await get(api.useManagementInterface, gateway);
  await change(api.useMutateManagementInterface, { ...gateway, body: { wan1 } });
  const newLoginSecurity = await get(api.useLoginSecurity, organization);
  await change(api.useLoginSecurityMutation, { organizationId, newLoginSecurity });
});

// Both queries must go on past their first page. The world is changed directly in memory, which
// spares 2300 creating requests.
test('all clients of a busy network are read, and all that are held back', async () => {
  const { world } = cloud;
  const own = world.clients;
  const [guest] = own;
  // Copies the first client under the ids k0 to k2299 and gives each a policy, so that the query
  // for policies has to return all of them too.
  world.clients = Array.from({ length: 2300 }, (_, i) => ({
    ...guest,
    id: `k${i}`,
    policies: { wired: '1', ssids: {} },
  }));
  // Counts distinct ids, so a page that was read twice can't make up for one that was missed.
  expect(new Set((await get(api.useClients, timed)).map(({ id }) => id)).size).toBe(2300);
  // At 1000 per page, 2300 clients take three pages: 1000, 1000 and 300.
  expect(await get(api.usePoliciesByClient, { ...timed, perPage: 1000 })).toHaveLength(2300);
  // The next test picks its client from this list, so the cloud's own clients have to be back.
  world.clients = own;
});

test('a client gets a name and a policy', async () => {
  // The name is set by the client's id and the policy by its MAC address, so both are taken from
  // the same client.
  const [{ id: clientId, mac }] = await get(api.useClients, network);
  await change(api.useUpdateClientName, { encryptedNetworkId: networkEid, clientId, name: 'Till' });
  await change(api.useCreateProvisionClients, {
    networkId,
    body: { clients: [{ mac }], devicePolicy: 'Blocked' },
  });
  const policies = await get(api.usePoliciesByClient, network);
  // Looks the client up by id although the policy was given by MAC address, which shows that the
  // two lead to the same client. If none is found, the value is undefined and the expectation
  // fails.
  expect(policies.find((policy) => policy.clientId === clientId)?.assigned[0].name).toBe('Blocked');
});

// Stands after the tests that use the access point, because it is gone afterwards.
test('devices restart and leave, and a network once it has none', async () => {
  await change(api.useReboot, lanSwitch);
  await change(api.useAFCRefresh, accessPoint);
  // The device leaves its network first and then the organisation.
  await change(api.useRemoveDevice, { networkId, ...accessPoint });
  await change(api.useUnclaimDevice, { organizationId, serials: [accessPoint.serial] });
  // The gateway and the switch are still in this network, so its deletion must be refused. Any
  // reason for the rejection will do.
  await expect(change(api.useDeleteNetwork, network)).rejects.toBeDefined();
  await change(api.useDeleteNetwork, { networkId: STALL });
});

test('somebody signs up with the code that came by e-mail', async () => {
  // A function, so that the outbox is read when the code is needed. A value taken here would be
  // undefined or out of date after the resend.
  const lastCode = () => cloud.world.outbox.at(-1)?.code;
  const account = { email: 'new@windmill.example', password: 'windmill-7' };
  expect(await change(api.useCreateAccount, account)).toEqual({ mode: 'one_time_password' });
  // A wrong code doesn't reject. The answer arrives normally and carries an error field, which
  // callers have to check.
  expect(await change(api.useSubmitOTPSignup, { code: 'wrong' })).toHaveProperty('error');
  await change(api.useResendOTPSignup, undefined);
  // Only the code is passed, without the address, and it is the one from the latest e-mail, sent
  // by the resend above.
  expect(await change(api.useSubmitOTPSignup, { code: lastCode() })).toEqual({ mode: 'signup' });
});
