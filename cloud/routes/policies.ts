import { z } from 'zod';
import { type Call, type Routes, refuse } from '../router';
import { networkOf } from './lookups';
import { setting } from './settings';

const POLICIES = '/api/v1/networks/{networkId}/groupPolicies';

const Policy = z.looseObject({
  name: z.string().min(1),
  bandwidth: z
    .strictObject({
      settings: z.enum(['custom', 'network default', 'ignore']),
      bandwidthLimits: z
        .strictObject({ limitUp: z.number().nullable(), limitDown: z.number().nullable() })
        .optional(),
    })
    .optional(),
});

const policiesOf = (call: Call) => {
  const { id } = networkOf(call);
  const list = call.world.groupPolicies.get(id) ?? [];
  const policy = list.find(({ groupPolicyId }) => groupPolicyId === call.params.groupPolicyId);
  if (call.params.groupPolicyId && !policy) throw refuse(404, 'Group policy not found');
  return { list, policy, save: (next: typeof list) => call.world.groupPolicies.set(id, next) };
};

const change = (call: Call) => Object.assign(policiesOf(call).policy ?? {}, call.body(Policy.partial()));

/** The app sends these settings as the strings "true" and "false". Real booleans are accepted too. */
const flag = z.union([z.boolean(), z.enum(['true', 'false']).transform((text) => text === 'true')]);

const wirelessSettings = setting({
  path: '/api/v1/networks/{networkId}/wireless/settings',
  initial: (call) => {
    networkOf(call);
    return {
      meshingEnabled: true,
      ipv6BridgeEnabled: false,
      locationAnalyticsEnabled: true,
      upgradeStrategy: 'minimizeUpgradeTime' as 'minimizeUpgradeTime' | 'minimizeClientDowntime',
      ledLightsOn: true,
      namedVlans: { poolDhcpMonitoring: { enabled: false, duration: 5 } },
      regulatoryDomain: { name: 'ETSI', permits6e: false },
    };
  },
  change: z
    .strictObject({
      meshingEnabled: flag,
      ipv6BridgeEnabled: flag,
      locationAnalyticsEnabled: flag,
      ledLightsOn: flag,
      upgradeStrategy: z.enum(['minimizeClientDowntime', 'minimizeUpgradeTime']),
    })
    .partial(),
});

const rfProfile = (call: Call) => {
  const network = networkOf(call);
  const bands = { enabled: ['2.4', '5'] };
  const radio = { minPower: 8, rxsop: null };
  return {
    id: call.params.rfProfileId,
    networkId: network.id,
    name: 'Basic indoor profile',
    clientBalancingEnabled: true,
    minBitrateType: 'band',
    bandSelectionType: 'ap',
    apBandSettings: { bandOperationMode: 'dual', bands, bandSteeringEnabled: false },
    twoFourGhzSettings: {
      ...radio,
      maxPower: 30,
      minBitrate: 11,
      validAutoChannels: [1, 6, 11],
      axEnabled: true,
    },
    fiveGhzSettings: {
      ...radio,
      maxPower: 30,
      minBitrate: 12,
      validAutoChannels: [36, 40, 44, 48, 52, 56, 60, 64, 100, 104, 108, 112],
      channelWidth: 'auto',
    },
    perSsidSettings: Object.fromEntries(
      (call.world.ssids.get(network.id) ?? []).map(({ number, name }) => [
        number,
        { name, minBitrate: 11, bandOperationMode: 'dual', bandSteeringEnabled: false, bands },
      ]),
    ),
    transmission: { enabled: true },
  };
};

export const policyRoutes: Routes = {
  [`GET ${POLICIES}`]: (call) => policiesOf(call).list,
  [`GET ${POLICIES}/{groupPolicyId}`]: (call) => policiesOf(call).policy,
  [`POST ${POLICIES}`]: (call) => {
    const { list, save } = policiesOf(call);
    const body = call.body(Policy);
    if (list.some(({ name }) => name === body.name)) throw refuse(400, 'Name has already been taken');
    // As the policy of a client, the ids 0 and 1 mean "allowed" and "blocked". So new policies start above 100.
    const policy = { ...body, groupPolicyId: String(100 + Number(call.world.nextId()) - 700_000) };
    save([...list, policy]);
    return policy;
  },
  [`POST ${POLICIES}/{groupPolicyId}`]: change,
  [`PUT ${POLICIES}/{groupPolicyId}`]: change,
  [`DELETE ${POLICIES}/{groupPolicyId}`]: (call) => {
    const { list, policy, save } = policiesOf(call);
    save(list.filter((other) => other !== policy));
  },
  ...wirelessSettings.routes,
  'GET /api/v1/networks/{networkId}/wireless/rfProfiles/{rfProfileId}': rfProfile,
  'GET /api/v1/networks/{networkId}/floorPlans': (call) => {
    networkOf(call);
    return [];
  },
};
