import { z } from 'zod';
import { createChange, shownAtOnce } from '../changes';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl, type MaybeId } from '../urls';

// Traffic that is blocked for the whole network

const l7FirewallRulesUrl = '/api/v1/networks/{networkId}/appliance/firewall/l7FirewallRules';

export const ApplianceL7FirewallRuleSchema = z.looseObject({
  policy: z.literal('deny'),
  type: z.enum(['application', 'applicationCategory', 'host', 'port', 'ipRange']),
  value: z.string(),
});
export type ApplianceL7FirewallRule = z.output<typeof ApplianceL7FirewallRuleSchema>;

export const ApplianceL7FirewallRulesSchema = z
  .object({ rules: z.array(ApplianceL7FirewallRuleSchema) })
  .describe('ApplianceL7FirewallRulesSchema');

const fetchApplianceL7FirewallRules = (variables: { networkId: string }) =>
  request(ApplianceL7FirewallRulesSchema, 'GET', buildUrl(l7FirewallRulesUrl, variables));

const setApplianceL7FirewallRules = (variables: { networkId: string; rules: ApplianceL7FirewallRule[] }) =>
  request(ApplianceL7FirewallRulesSchema, 'PUT', buildUrl(l7FirewallRulesUrl, variables), {
    body: JSON.stringify({ rules: variables.rules }),
  });

export const useApplianceL7FirewallRules = createQuery({
  baseQueryKey: l7FirewallRulesUrl,
  queryFn: fetchApplianceL7FirewallRules,
  requiredVariables: ['networkId'],
});

export const useSetApplianceL7FirewallRules = createMutation({
  baseMutationKey: l7FirewallRulesUrl,
  mutationFn: setApplianceL7FirewallRules,
  refreshes: () => [useApplianceL7FirewallRules],
});

export const useChangeApplianceL7FirewallRules = createChange(
  useApplianceL7FirewallRules,
  shownAtOnce(useApplianceL7FirewallRules, ({ networkId }, { rules }) =>
    setApplianceL7FirewallRules({ networkId, rules }),
  ),
);

// Firewall rules between addresses

const l3FirewallRulesUrl = '/api/v1/networks/{networkId}/appliance/firewall/l3FirewallRules';

/** Matches every port or address. */
export const ANY = 'any';

export const Protocol = { tcp: 'tcp', udp: 'udp', any: 'any' } as const;
export type Protocol = (typeof Protocol)[keyof typeof Protocol];

export const Policy = { allow: 'allow', deny: 'deny' } as const;
export type Policy = (typeof Policy)[keyof typeof Policy];

export const L3FirewallRuleSchema = z
  .looseObject({
    comment: z.string(),
    policy: z.string(),
    protocol: z.string(),
    destPort: z.string(),
    destCidr: z.string(),
    srcPort: z.string(),
    srcCidr: z.string(),
    syslogEnabled: z.boolean(),
  })
  .describe('L3FirewallRuleSchema');
export type L3FirewallRule = z.output<typeof L3FirewallRuleSchema>;

export const L3FirewallRulesSchema = z
  .object({ rules: z.array(L3FirewallRuleSchema) })
  .describe('L3FirewallRulesSchema');

const fetchL3FirewallRules = (variables: { networkId: string }) =>
  request(L3FirewallRulesSchema, 'GET', buildUrl(l3FirewallRulesUrl, variables));

const updateL3FirewallRules = (variables: { networkId: string; params: { rules: L3FirewallRule[] } }) =>
  request(L3FirewallRulesSchema, 'PUT', buildUrl(l3FirewallRulesUrl, variables), {
    body: JSON.stringify(variables.params),
  });

export const useL3FirewallRules = createQuery({
  baseQueryKey: l3FirewallRulesUrl,
  queryFn: fetchL3FirewallRules,
  requiredVariables: ['networkId'],
});

export const useUpdateL3FirewallRules = createMutation({
  baseMutationKey: l3FirewallRulesUrl,
  mutationFn: updateL3FirewallRules,
  refreshes: () => [useL3FirewallRules],
});

export const useChangeL3FirewallRules = createChange(useL3FirewallRules, ({ networkId }, params) =>
  updateL3FirewallRules({ networkId, params }),
);

// Port forwarding from the internet to a client

const portForwardingRulesUrl = '/api/v1/networks/{networkId}/appliance/firewall/portForwardingRules';

export const PortForwardingRuleSchema = z.looseObject({
  lanIp: z.string(),
  allowedIps: z.array(z.string()),
  name: z.string(),
  protocol: z.string(),
  publicPort: z.string(),
  localPort: z.string(),
  uplink: z.string(),
});
export type PortForwardingRule = z.output<typeof PortForwardingRuleSchema>;

export const PortForwardingRulesSchema = z
  .object({ rules: z.array(PortForwardingRuleSchema) })
  .describe('PortForwardingRulesSchema');

const fetchPortForwardingRules = (variables: { networkId: string }) =>
  request(PortForwardingRulesSchema, 'GET', buildUrl(portForwardingRulesUrl, variables));

const updatePortForwardingRules = (variables: { networkId: string; rules: PortForwardingRule[] }) =>
  request(PortForwardingRulesSchema, 'PUT', buildUrl(portForwardingRulesUrl, variables), {
    body: JSON.stringify({ rules: variables.rules }),
  });

export const usePortForwardingRules = createQuery({
  baseQueryKey: portForwardingRulesUrl,
  queryFn: fetchPortForwardingRules,
  requiredVariables: ['networkId'],
});

export const useUpdatePortForwardingRules = createMutation({
  baseMutationKey: portForwardingRulesUrl,
  mutationFn: updatePortForwardingRules,
  refreshes: () => [usePortForwardingRules],
});

export const useChangePortForwardingRules = createChange(usePortForwardingRules, ({ networkId }, { rules }) =>
  updatePortForwardingRules({ networkId, rules }),
);

// Bandwidth limits of the network and its clients

const trafficShapingUrl = '/api/v1/networks/{networkId}/appliance/trafficShaping';
const trafficShapingRulesUrl = '/api/v1/networks/{networkId}/appliance/trafficShaping/rules';

const BandwidthLimitsSchema = z.object({ limitUp: z.number(), limitDown: z.number() });

export const ApplianceTrafficShapingSchema = z.object({ globalBandwidthLimits: BandwidthLimitsSchema });

export const CustomRuleTypes = {
  host: 'host',
  port: 'port',
  ipRange: 'ipRange',
  localNet: 'localNet',
} as const;
export type CustomRuleTypes = (typeof CustomRuleTypes)[keyof typeof CustomRuleTypes];

export const RulePriorityTypes = { high: 'high', normal: 'normal', low: 'low' } as const;
export type RulePriorityTypes = (typeof RulePriorityTypes)[keyof typeof RulePriorityTypes];

/** A loose object, because a change writes the whole rule back, including fields that the app doesn't use. */
export const ApplianceTrafficShapingRuleSchema = z.looseObject({
  definitions: z.array(
    z.union([
      z.object({
        type: z.enum(['application', 'applicationCategory']),
        value: z.object({ id: z.string(), name: z.string().optional() }),
      }),
      z.object({ type: z.enum(CustomRuleTypes), value: z.string() }),
    ]),
  ),
  perClientBandwidthLimits: z.object({
    settings: z.enum(['network default', 'ignore', 'custom']),
    // Empty where a rule has no limit of its own.
    bandwidthLimits: BandwidthLimitsSchema.partial().optional(),
  }),
  dscpTagValue: z.number().nullable(),
  priority: z.enum(RulePriorityTypes).optional(),
});
export type ApplianceTrafficShapingRule = z.output<typeof ApplianceTrafficShapingRuleSchema>;

export const ApplianceTrafficShapingRulesSchema = z
  .object({ defaultRulesEnabled: z.boolean(), rules: z.array(ApplianceTrafficShapingRuleSchema) })
  .describe('ApplianceTrafficShapingRulesSchema');
export type ApplianceTrafficShapingRules = z.output<typeof ApplianceTrafficShapingRulesSchema>;

const fetchApplianceTrafficShaping = (variables: { networkId: MaybeId }) =>
  request(ApplianceTrafficShapingSchema, 'GET', buildUrl(trafficShapingUrl, variables));

const fetchApplianceTrafficShapingRules = (variables: { networkId: string }) =>
  request(ApplianceTrafficShapingRulesSchema, 'GET', buildUrl(trafficShapingRulesUrl, variables));

const updateApplianceTrafficShapingRules = (variables: {
  networkId: string;
  rules: ApplianceTrafficShapingRules;
}) =>
  request(ApplianceTrafficShapingRulesSchema, 'PUT', buildUrl(trafficShapingRulesUrl, variables), {
    body: JSON.stringify(variables.rules),
  });

export const useApplianceTrafficShaping = createQuery({
  baseQueryKey: trafficShapingUrl,
  queryFn: fetchApplianceTrafficShaping,
});

export const useApplianceTrafficShapingRules = createQuery({
  baseQueryKey: trafficShapingRulesUrl,
  queryFn: fetchApplianceTrafficShapingRules,
  requiredVariables: ['networkId'],
});

export const useUpdateApplianceTrafficShapingRules = createMutation({
  baseMutationKey: trafficShapingRulesUrl,
  mutationFn: updateApplianceTrafficShapingRules,
  refreshes: () => [useApplianceTrafficShapingRules],
});

export const useChangeApplianceTrafficShapingRules = createChange(
  useApplianceTrafficShapingRules,
  ({ networkId }, rules) => updateApplianceTrafficShapingRules({ networkId, rules }),
);
