/*
 * Turns the cloud's wireless endpoints into typed reads and writes for the settings of one SSID or
 * a whole network; radio profiles are only read. A fetch function fills a URL template and passes
 * it to `request` with the Zod schema of the response, and a query hook wraps that function.
 * Writes send a PUT to the same URL, and their mutations name the query to refresh. Changes to one
 * SSID have a fixed order: `refuseDeletedSsid` has to resolve before the PUT, because the cloud
 * accepts these settings even for a slot that has been reset.
 */
import { I18n } from '@korrin/i18n/translator';
import { z } from 'zod';
import { createChange, shownAtOnce } from '../changes';
import { createMutation } from '../mutations';
import { createQuery } from '../queries';
import { request } from '../request';
import { buildUrl } from '../urls';
import { refuseDeletedSsid, SplashMethodsSchema, type SsidVariables } from './ssids';

// Traffic that is blocked for the clients of an SSID

const l7FirewallRulesUrl =
  '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/firewall/l7FirewallRules';

/**
 * The rules are loose objects, so parsing keeps keys that aren't listed here and a list that is
 * read, edited and written back can still carry them. A rule with a `policy` other than 'deny'
 * fails the whole parse.
 */
export const SsidL7FirewallRulesSchema = z
  .object({
    rules: z.array(
      z.looseObject({
        policy: z.literal('deny'),
        type: z.enum(['application', 'applicationCategory', 'host', 'port', 'ipRange']),
        value: z.string(),
      }),
    ),
  })
  .describe('SsidL7FirewallRulesSchema');
export type SsidL7FirewallRules = z.output<typeof SsidL7FirewallRulesSchema>;

const fetchSsidL7FirewallRules = async (variables: SsidVariables) => {
  // Compares with null instead of testing for a falsy value, because 0 is a valid SSID number. The
  // function is async, so the caller gets a rejected promise and no request is sent.
  if (variables.ssidNumber == null) throw new Error('SSID Number is not defined');
  return request(SsidL7FirewallRulesSchema, 'GET', buildUrl(l7FirewallRulesUrl, variables));
};

/**
 * The body holds the complete list, so a caller that adds one rule has to pass the existing ones
 * too. The network and the SSID number go only into the URL.
 */
const setSsidL7FirewallRules = (variables: SsidVariables & SsidL7FirewallRules) =>
  request(SsidL7FirewallRulesSchema, 'PUT', buildUrl(l7FirewallRulesUrl, variables), {
    body: JSON.stringify({ rules: variables.rules }),
  });

export const useSsidL7FirewallRules = createQuery({
  baseQueryKey: l7FirewallRulesUrl,
  queryFn: fetchSsidL7FirewallRules,
  requiredVariables: ['networkId', 'ssidNumber'],
});

export const useSetSsidL7FirewallRules = createMutation({
  baseMutationKey: l7FirewallRulesUrl,
  mutationFn: setSsidL7FirewallRules,
  refreshes: () => [useSsidL7FirewallRules],
});

export const useChangeSsidL7FirewallRules = createChange(
  useSsidL7FirewallRules,
  shownAtOnce(useSsidL7FirewallRules, async (ssid, { rules }) => {
    // Reads the SSID and throws if its name marks a free slot, which skips the PUT below. Without
    // the await, the rules would be sent before the answer is known.
    await refuseDeletedSsid(ssid);
    return setSsidL7FirewallRules({ ...ssid, rules });
  }),
);

// Splash page of an SSID, which guests see first

const splashSettingsUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/splash/settings';
/**
 * Serves only as the query's key. Requests use `splashSettingsUrl`, whose placeholder has the same
 * name as the `ssidNumber` field of the variables.
 */
const splashSettingsKey = '/api/v1/networks/{networkId}/wireless/ssids/{number}/splash/settings';

/**
 * `md5` may be null but has to be present, whereas `extension` may be missing.
 */
const PictureSchema = z.object({ md5: z.string().nullable(), extension: z.string().optional() });

/**
 * Fields marked nullable still have to be in the response; only the optional ones may be absent.
 * Keys that aren't listed are dropped in parsing.
 */
export const SsidSplashSettingsSchema = z.object({
  ssidNumber: z.number(),
  splashPage: z.string().optional(),
  /** Whether the page is hosted elsewhere, at `splashUrl`. */
  useSplashUrl: z.boolean(),
  splashMethod: SplashMethodsSchema,
  splashUrl: z.string().nullable(),
  /** In minutes. */
  splashTimeout: z.number(),
  redirectUrl: z.string().nullable(),
  useRedirectUrl: z.boolean(),
  welcomeMessage: z.string().nullable(),
  splashLogo: PictureSchema,
  splashImage: PictureSchema,
  splashPrepaidFront: PictureSchema,
  guestSponsorship: z
    .object({ durationInMinutes: z.number().nullable(), guestCanRequestTimeframe: z.boolean() })
    .nullable(),
  blockAllTrafficBeforeSignOn: z.boolean(),
  controllerDisconnectionBehavior: z.string(),
  allowSimultaneousLogins: z.boolean(),
  billing: z.object({
    freeAccess: z.object({ enabled: z.boolean(), durationInMinutes: z.number() }),
    prepaidAccessFastLoginEnabled: z.boolean().nullable(),
    replyToEmailAddress: z.string(),
  }),
  sentryEnrollment: z.object({
    orvantaNetwork: z.object({ id: z.string() }).optional(),
    strength: z.string().optional(),
    enforcedSystems: z.array(z.string()).optional(),
  }),
  selfRegistration: z.object({ enabled: z.boolean(), authorizationType: z.string() }),
});
export type SsidSplashSettings = z.output<typeof SsidSplashSettingsSchema>;

/** A new logo is sent as `image`, in base64. */
export const UpdateSsidSplashSettingsSchema = SsidSplashSettingsSchema.extend({
  splashLogo: z.object({
    md5: z.string().nullish(),
    image: z.object({ contents: z.string().nullable(), format: z.string().optional() }).optional(),
  }),
});
/**
 * Differs from the settings that are read only in `splashLogo`, where `extend` replaces the whole
 * picture schema: `extension` is gone, and `md5` may be left out. The other two pictures keep the
 * form in which they are read.
 */
export type UpdateSsidSplashSettings = z.output<typeof UpdateSsidSplashSettingsSchema>;

/**
 * Both tests catch undefined as well as null, and let SSID number 0 through. The callers are
 * async, so a failure here rejects their promise before a URL is built.
 */
const assertSsid = ({ networkId, ssidNumber }: SsidVariables) => {
  if (ssidNumber == null) throw new Error('ssidNumber is not defined');
  if (networkId == null) throw new Error('networkId is not defined');
};

const fetchSsidSplashSettings = async (variables: SsidVariables) => {
  assertSsid(variables);
  return request(SsidSplashSettingsSchema, 'GET', buildUrl(splashSettingsUrl, variables));
};

/**
 * Takes any subset of the fields. `JSON.stringify` leaves out a field that is undefined but writes
 * one that is null, so only null can reach the cloud as an empty value.
 */
const updateSsidSplashSettings = async (
  variables: SsidVariables & { body: Partial<UpdateSsidSplashSettings> },
) => {
  assertSsid(variables);
  return request(SsidSplashSettingsSchema, 'PUT', buildUrl(splashSettingsUrl, variables), {
    body: JSON.stringify(variables.body),
  });
};

export const useSsidSplashSettings = createQuery({
  baseQueryKey: splashSettingsKey,
  queryFn: fetchSsidSplashSettings,
  requiredVariables: ['networkId'],
});

export const useUpdateSsidSplashSettings = createMutation({
  baseMutationKey: splashSettingsUrl,
  mutationFn: updateSsidSplashSettings,
  refreshes: () => [useSsidSplashSettings],
});

/** `change` gets the cloud's current settings and returns the fields to write, since some fields depend on each other. */
export const useChangeSsidSplashSettings = createChange<
  SsidVariables,
  SsidSplashSettings,
  Partial<UpdateSsidSplashSettings>
>(useSsidSplashSettings, async (ssid, body, before) => {
  // Without settings in the response, the defaults that the screens show would be written to the cloud.
  if (before?.splashTimeout === undefined) throw new Error(I18n.t('SERVER_ERROR_TEXT'));
  // The settings in `before` don't include the SSID's name, so they can't show whether it has been
  // reset; that takes a separate read. A `splashTimeout` of 0 passes the check above, which looks
  // only for undefined.
  await refuseDeletedSsid(ssid);
  return updateSsidSplashSettings({ ...ssid, body });
});

// Bandwidth limits for the clients of an SSID

const trafficShapingRulesUrl =
  '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/trafficShaping/rules';

/** A loose object, because a change writes the whole rule back, including fields that the app doesn't use. */
export const SSIDTrafficShapingRuleSchema = z
  .looseObject({
    definitions: z.array(
      z.union([
        z.object({
          type: z.enum(['application', 'applicationCategory']),
          value: z.object({ id: z.string(), name: z.string().optional() }),
        }),
        z.object({ type: z.enum(['host', 'port', 'ipRange', 'localNet']), value: z.string() }),
      ]),
    ),
    perClientBandwidthLimits: z.object({
      settings: z.enum(['network default', 'ignore', 'custom']),
      // Empty where a rule has no limit of its own.
      bandwidthLimits: z.object({ limitUp: z.number(), limitDown: z.number() }).partial().optional(),
    }),
    dscpTagValue: z.number().nullable(),
    pcpTagValue: z.number().nullish(),
  })
  .describe('SSIDTrafficShapingRuleSchema');
/**
 * `type` decides the form of a definition's `value`: 'application' needs an object with an `id`,
 * while 'port' needs a text such as '443'. Only the rule's own keys are loose; the nested objects
 * drop unlisted keys in parsing.
 */
export type SSIDTrafficShapingRule = z.output<typeof SSIDTrafficShapingRuleSchema>;

/**
 * This outer object isn't loose, so only these three keys survive parsing, while the rules inside
 * keep their extra ones.
 */
export const SsidTrafficShapingRulesSchema = z
  .object({
    trafficShapingEnabled: z.boolean(),
    defaultRulesEnabled: z.boolean(),
    rules: z.array(SSIDTrafficShapingRuleSchema),
  })
  .describe('SSIDTrafficShapingRulesSchema');
export type SsidTrafficShapingRules = z.output<typeof SsidTrafficShapingRulesSchema>;

const fetchSsidTrafficShapingRules = async (variables: SsidVariables) => {
  if (variables.ssidNumber == null) throw new Error('SSID Number is not defined');
  return request(SsidTrafficShapingRulesSchema, 'GET', buildUrl(trafficShapingRulesUrl, variables));
};

/**
 * Here `rules` is the whole settings object, not the list. The body therefore has both switches at
 * its top level, next to an inner `rules` array.
 */
const updateSsidTrafficShapingRules = (variables: SsidVariables & { rules: SsidTrafficShapingRules }) =>
  request(SsidTrafficShapingRulesSchema, 'PUT', buildUrl(trafficShapingRulesUrl, variables), {
    body: JSON.stringify(variables.rules),
  });

export const useSsidTrafficShapingRules = createQuery({
  baseQueryKey: trafficShapingRulesUrl,
  queryFn: fetchSsidTrafficShapingRules,
  requiredVariables: ['networkId', 'ssidNumber'],
});

export const useUpdateSsidTrafficShapingRules = createMutation({
  baseMutationKey: trafficShapingRulesUrl,
  mutationFn: updateSsidTrafficShapingRules,
  refreshes: () => [useSsidTrafficShapingRules],
});

/**
 * `rules` is again the whole settings object, so a change to one limit also sends both switches
 * and the other rules.
 */
export const useChangeSsidTrafficShapingRules = createChange(
  useSsidTrafficShapingRules,
  async (place, rules) => {
    await refuseDeletedSsid(place);
    return updateSsidTrafficShapingRules({ ...place, rules });
  },
);

// Settings that all access points of a network share

const wirelessSettingsUrl = '/api/v1/networks/{networkId}/wireless/settings';

/**
 * The switches are parsed as real booleans, although `setWirelessSetting` sends them as texts. A
 * response with "true" in quotes would fail here.
 */
export const NetworkWirelessSettingsSchema = z
  .object({
    meshingEnabled: z.boolean(),
    ipv6BridgeEnabled: z.boolean(),
    locationAnalyticsEnabled: z.boolean(),
    upgradeStrategy: z.enum(['minimizeClientDowntime', 'minimizeUpgradeTime']).optional(),
    ledLightsOn: z.boolean(),
    namedVlans: z
      .object({ poolDhcpMonitoring: z.object({ enabled: z.boolean(), duration: z.number() }) })
      .optional(),
    regulatoryDomain: z.object({ name: z.string(), permits6e: z.boolean() }),
  })
  .describe('NetworkWirelessSettingsSchema');
export type NetworkWirelessSettings = z.output<typeof NetworkWirelessSettingsSchema>;

/**
 * `isEnabled` refers to the feature that the user switches, which for stealth mode is the opposite
 * of the field that is sent.
 */
interface WirelessSwitch {
  networkId: string;
  isEnabled: boolean;
}

const fetchWirelessSettings = (variables: { networkId: string }) =>
  request(NetworkWirelessSettingsSchema, 'GET', buildUrl(wirelessSettingsUrl, variables));

/** The cloud expects these booleans as texts. */
const setWirelessSetting = (
  name: 'meshingEnabled' | 'ipv6BridgeEnabled' | 'ledLightsOn',
  networkId: string,
  isOn: boolean,
) =>
  request(NetworkWirelessSettingsSchema, 'PUT', buildUrl(wirelessSettingsUrl, { networkId }), {
    body: JSON.stringify({ [name]: String(isOn) }),
  });

export const useGetWirelessSettings = createQuery({
  baseQueryKey: wirelessSettingsUrl,
  queryFn: fetchWirelessSettings,
  requiredVariables: ['networkId'],
});

export const useSetMeshing = createMutation({
  baseMutationKey: wirelessSettingsUrl,
  // Sends this one field only, for example {"meshingEnabled":"true"}, so the other network
  // settings aren't repeated from a possibly outdated copy.
  mutationFn: ({ networkId, isEnabled }: WirelessSwitch) =>
    setWirelessSetting('meshingEnabled', networkId, isEnabled),
  refreshes: () => [useGetWirelessSettings],
});

export const useSetIPv6Bridging = createMutation({
  baseMutationKey: wirelessSettingsUrl,
  mutationFn: ({ networkId, isEnabled }: WirelessSwitch) =>
    setWirelessSetting('ipv6BridgeEnabled', networkId, isEnabled),
  refreshes: () => [useGetWirelessSettings],
});

/** Stealth mode turns the status lights off. */
export const useSetStealthMode = createMutation({
  baseMutationKey: wirelessSettingsUrl,
  // The value is inverted: turning stealth mode on passes `isEnabled` true, so the body becomes
  // {"ledLightsOn":"false"}.
  mutationFn: ({ networkId, isEnabled }: WirelessSwitch) =>
    setWirelessSetting('ledLightsOn', networkId, !isEnabled),
  refreshes: () => [useGetWirelessSettings],
});

// Radio profiles

const rfProfileUrl = '/api/v1/networks/{networkId}/wireless/rfProfiles/{rfProfileId}';

/**
 * Bands are plain texts, so a band name that the app doesn't know still parses.
 */
const BandsSchema = z.object({ enabled: z.array(z.string()) });

/**
 * Also the base for the other two bands, so a field added here becomes required for them as well.
 * The 2.4 GHz settings leave out `channelWidth`.
 */
const FiveGhzSettingsSchema = z.object({
  maxPower: z.number(),
  minPower: z.number(),
  minBitrate: z.number(),
  rxsop: z.number().nullable(),
  validAutoChannels: z.array(z.number()),
  channelWidth: z.string(),
});

/**
 * `sixGhzSettings` and `flexRadios` may be missing, so readers have to handle undefined.
 * `perSsidSettings` is a record with text keys, and a lookup in it can find nothing.
 */
export const RfProfilesSchema = z
  .object({
    id: z.string(),
    networkId: z.string(),
    name: z.string(),
    clientBalancingEnabled: z.boolean(),
    minBitrateType: z.string(),
    bandSelectionType: z.string(),
    apBandSettings: z.object({
      bandOperationMode: z.string(),
      bands: BandsSchema,
      bandSteeringEnabled: z.boolean(),
    }),
    twoFourGhzSettings: FiveGhzSettingsSchema.omit({ channelWidth: true }).extend({ axEnabled: z.boolean() }),
    fiveGhzSettings: FiveGhzSettingsSchema,
    sixGhzSettings: FiveGhzSettingsSchema.extend({ afcEnabled: z.boolean() }).optional(),
    perSsidSettings: z.record(
      z.string(),
      z.object({
        name: z.string(),
        minBitrate: z.number(),
        bandOperationMode: z.string(),
        bandSteeringEnabled: z.boolean(),
        bands: BandsSchema,
      }),
    ),
    transmission: z.object({ enabled: z.boolean() }),
    flexRadios: z
      .object({ byModel: z.array(z.object({ model: z.string(), bands: z.array(z.string()) })) })
      .optional(),
  })
  .describe('RfProfilesSchema');

/**
 * Has no null checks of its own: the parameter type demands both ids as strings, and the query
 * below lists both as required.
 */
const fetchRfProfile = (variables: { networkId: string; rfProfileId: string }) =>
  request(RfProfilesSchema, 'GET', buildUrl(rfProfileUrl, variables));

export const useRfProfile = createQuery({
  baseQueryKey: rfProfileUrl,
  queryFn: fetchRfProfile,
  requiredVariables: ['networkId', 'rfProfileId'],
});
