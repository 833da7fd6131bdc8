import { changedFields } from '@korrin/domain/sameContent';
import { isUnconfiguredSSID, UNCONFIGURED_REGEX } from '@korrin/domain/ssidHelpers';
import { I18n } from '@korrin/i18n/translator';
import { z } from 'zod';
import { createChange, readNow } from '../changes';
import { createMutation } from '../mutations';
import { createQuery, refreshAfter } from '../queries';
import { request } from '../request';
import { preprocessedDate } from '../schemas';
import { buildUrl, type MaybeId } from '../urls';
import type { Device } from './devices';

// Wi-Fi networks (SSIDs)

const ssidsUrl = '/api/v1/networks/{networkId}/wireless/ssids/';
const ssidUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}';
const resetSsidUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/reset';

/** What guests have to do before they get access. */
export const SplashMethodsSchema = z.enum([
  'None',
  'Click-through splash page',
  'Billing',
  'Password-protected with Tavrin RADIUS',
  'Password-protected with custom RADIUS',
  'Password-protected with Active Directory',
  'Password-protected with LDAP',
  'SMS authentication',
  'Orvanta Sentry',
  'Facebook Wi-Fi',
  'Google OAuth',
  'Sponsored guest',
  'Vexlor NRQ',
]);
export type SplashMethods = z.output<typeof SplashMethodsSchema>;

export const SSIDAuthModeSchema = z.enum([
  'open',
  'psk',
  'ipsk-without-radius',
  '8021x-radius',
  '8021x-localradius',
  '8021x-tavrin',
]);
export type SSIDAuthMode = z.output<typeof SSIDAuthModeSchema>;

export const SSIDEncryptionModeSchema = z.enum(['wpa', 'wpa-eap']);
export type SSIDEncryptionMode = z.output<typeof SSIDEncryptionModeSchema>;

export const ipAssignmentModeSchema = z.enum([
  'NAT mode',
  'Bridge mode',
  'Layer 3 roaming',
  'Ethernet over GRE',
  'Layer 3 roaming with a concentrator',
  'VPN',
]);
export type IpAssignmentMode = z.output<typeof ipAssignmentModeSchema>;

const ScheduleRangeSchema = z.object({
  endDay: z.string(),
  startDay: z.string(),
  endTime: z.string(),
  startTime: z.string(),
});

/** A time at which the SSID is off, in seconds from the start of Sunday. */
export const SSIDScheduleRangeInSecondsSchema = z.object({ start: z.number(), end: z.number() });
export type SSIDScheduleRangeInSeconds = z.output<typeof SSIDScheduleRangeInSecondsSchema>;

export const pdfInfoSchema = z.object({
  orgName: z.string(),
  logoURL: z.string(),
  base64Logo: z.string(),
  customMessage: z.string(),
  fontWeight: z.enum(['lighter', 'normal', 'bold']),
});
export type PdfInfo = z.output<typeof pdfInfoSchema>;

export const SsidSchema = z
  .object({
    enabled: z.boolean(),
    /** Tags of the access points that broadcast the SSID, unless all of them do. */
    availabilityTags: z.array(z.string()).optional(),
    name: z.string(),
    /** Starts at 0, and identifies the SSID within its site. */
    number: z.number(),
    availableOnAllAps: z.boolean(),
    authMode: SSIDAuthModeSchema,
    bandSelection: z.string().optional(),
    /** Whether clients may reach each other. */
    c2cEnabled: z.boolean().optional(),
    defaultVlanId: z.number().optional(),
    dot11w: z.object({ enabled: z.boolean().optional(), required: z.boolean().optional() }).optional(),
    encryptionMode: SSIDEncryptionModeSchema.optional(),
    ipAssignmentMode: ipAssignmentModeSchema.optional(),
    isGuestNetwork: z.boolean().optional(),
    minBitrate: z.number().optional(),
    perClientBandwidthLimitDown: z.number().optional(),
    perClientBandwidthLimitUp: z.number().optional(),
    perSsidBandwidthLimitUp: z.number().optional(),
    perSsidBandwidthLimitDown: z.number().optional(),
    psk: z.string().optional(),
    schedule: z
      .object({
        enabled: z.boolean().optional(),
        ranges: z.array(ScheduleRangeSchema),
        rangesInSeconds: z.array(SSIDScheduleRangeInSecondsSchema),
      })
      .optional(),
    splashPage: SplashMethodsSchema.optional(),
    splashTimeout: z.string().optional(),
    ssidAdminAccessible: z.boolean().optional(),
    useVlanTagging: z.boolean().optional(),
    walledGardenEnabled: z.boolean().optional(),
    walledGardenRanges: z.array(z.string()).optional(),
    wpaEncryptionMode: z.string().optional(),
    blockedMacs: z.array(z.string()).optional(),
    /** The cloud spells the name like this. */
    alloweddMacs: z.array(z.string()).optional(),
    qrCode: z.string().optional(),
    pdfInfo: pdfInfoSchema.optional(),
    /** Whether the access points announce the SSID. */
    visible: z.boolean(),
  })
  .describe('SsidSchema');
export type Ssid = z.output<typeof SsidSchema>;

export const SsidsSchema = z.array(SsidSchema);

/** `ssidNumber` may be 0, which is an SSID like any other. */
export interface SsidVariables {
  networkId: MaybeId;
  ssidNumber: number | null | undefined;
}

export const fetchSsids = async (variables: { networkId: MaybeId }) => {
  if (!variables.networkId) throw new Error('Undefined network id when fetching Ssids');
  return request(SsidsSchema, 'GET', buildUrl(ssidsUrl, variables));
};

export const fetchSsid = async (variables: SsidVariables) => {
  if (!variables.networkId || variables.ssidNumber == null) {
    throw new Error('Undefined network id when fetching Ssids');
  }
  return request(SsidSchema, 'GET', buildUrl(ssidUrl, variables));
};

const updateSSID = async (variables: SsidVariables & { body: Partial<Ssid> }) => {
  if (!variables.networkId) throw new Error('Undefined network ID when updating SSID');
  if (variables.ssidNumber == null) throw new Error('Undefined ssidNumber when updating SSID');
  return request(SsidSchema, 'PUT', buildUrl(ssidUrl, variables), { body: JSON.stringify(variables.body) });
};

/** Resets an SSID, which keeps its number. SSIDs can't be removed. */
export const deleteSsids = async (variables: SsidVariables) => {
  if (!variables.networkId || variables.ssidNumber == null)
    throw new Error('Undefined network id when deleting Ssids');
  return request(SsidSchema, 'POST', buildUrl(resetSsidUrl, variables));
};

export const useSsids = createQuery({
  baseQueryKey: ssidsUrl,
  queryFn: fetchSsids,
  requiredVariables: ['networkId'],
});

export const useSsid = createQuery({
  baseQueryKey: ssidUrl,
  queryFn: fetchSsid,
  requiredVariables: ['networkId', 'ssidNumber'],
});

export { UNCONFIGURED_REGEX };

/** Returns the SSIDs that have been set up. The others are free slots for new ones. */
const withoutFreeSlots = (ssids: Ssid[]): Ssid[] =>
  ssids.filter(({ name }) => !UNCONFIGURED_REGEX.test(name));

export const useConfiguredLumoSsids = (variables: { networkId: MaybeId }) =>
  useSsids(variables, { select: withoutFreeSlots });

/** The SSIDs that an access point broadcasts; `undefined` for other devices, even if the list is in the cache. */
export const useSsidsForDevice = ({
  networkId,
  device,
}: {
  networkId: MaybeId;
  device: Pick<Device, 'productType' | 'tags'> | undefined;
}) => {
  const accessPoint = device?.productType === 'wireless' ? device : undefined;
  return useSsids(
    { networkId },
    {
      enabled: accessPoint !== undefined,
      select: (ssids) =>
        accessPoint &&
        ssids.filter(
          ({ enabled, availableOnAllAps, availabilityTags }) =>
            enabled && (availableOnAllAps || availabilityTags?.some((tag) => accessPoint.tags.includes(tag))),
        ),
    },
  );
};

/** Writes to any slot, so it can create a Wi-Fi network in a free one. To change an existing one, use `useChangeSsid`. */
export const useUpdateSsid = createMutation({
  baseMutationKey: ssidUrl,
  mutationFn: updateSSID,
  refreshes: () => [useSsids, useSsid],
});

/**
 * Throws if the Wi-Fi network has been deleted. Without this check, a change could turn on its free slot, which no list shows.
 */
export const refuseFreeSlot = (ssid: Pick<Ssid, 'name' | 'number'>): void => {
  if (isUnconfiguredSSID(ssid)) throw new Error(I18n.t('SSID_DETAILS.GONE'));
};

/**
 * Throws if the Wi-Fi network has been deleted. Needed for settings with a URL of their own, such as the schedule, because the
 * cloud accepts them even for a free slot.
 */
export const refuseDeletedSsid = async (place: SsidVariables): Promise<void> => {
  const held = await readNow(useSsid, place);
  // The cached lists still contain the deleted Wi-Fi network.
  if (isUnconfiguredSSID(held)) void refreshAfter(useUpdateSsid);
  refuseFreeSlot(held);
};

type Access = { authMode?: Ssid['authMode']; psk?: string | null };

/**
 * Throws if a colleague has deleted the Wi-Fi network, or has changed its authentication or password since the screen loaded
 * them. Without this check, the colleague's change would be overwritten unnoticed.
 */
export const refuseUnseenAccess = (held: Ssid, seen: Access = {}, changes: Access = {}): void => {
  refuseFreeSlot(held);
  const isHeld = ({ authMode, psk }: Access) =>
    held.authMode === authMode && (authMode !== 'psk' || (held.psk ?? '') === (psk ?? ''));
  // The new values may already be there: from an earlier attempt whose response was lost.
  if (!isHeld(seen) && !isHeld({ ...seen, ...changes })) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
};

/** The caller's function `change` gets the SSID's current data and returns some fields. Only those that differ are written. */
export const useChangeSsid = createChange<SsidVariables, Ssid, Partial<Ssid>>(
  useSsid,
  async (place, changes, before) => {
    refuseFreeSlot(before);
    const body = changedFields(changes, before);
    return Object.keys(body).length > 0 ? updateSSID({ ...place, body }) : before;
  },
  () => [useSsids],
);

export const useDeleteSsid = createMutation({
  baseMutationKey: resetSsidUrl,
  mutationFn: deleteSsids,
  refreshes: () => [useSsids, useSsid],
});

// Identity PSKs: keys of an SSID that belong to one person each

const identityPsksUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/identityPsks';
const identityPskUrl =
  '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/identityPsks/{identityPskId}';

export const IdentityPskInputSchema = z
  .object({
    name: z.string(),
    groupPolicyId: z.string(),
    passphrase: z.string(),
    expiresAt: preprocessedDate().nullish(),
  })
  .describe('IdentityPskInputSchema');

export const IdentityPskSchema = IdentityPskInputSchema.extend({ id: z.string() }).describe(
  'IdentityPskSchema',
);

export const IdentityPskResponseSchema = IdentityPskSchema.extend({
  wifiPersonalNetworkId: z.string().optional(),
  email: z.string().optional(),
}).describe('IdentityPskResponseSchema');
export type IdentityPskResponse = z.output<typeof IdentityPskResponseSchema>;

export const IdentityPsksResponseSchema = z
  .array(IdentityPskResponseSchema)
  .describe('IdentityPsksResponseSchema');

export const DeleteIdentityPskSchema = z.undefined().describe('DeleteIdentityPskSchema');

export const fetchAllIdentityPsks = (variables: SsidVariables) =>
  request(IdentityPsksResponseSchema, 'GET', buildUrl(identityPsksUrl, variables));

export const fetchIdentityPsk = (variables: SsidVariables & { identityPskId: MaybeId }) =>
  request(IdentityPskResponseSchema, 'GET', buildUrl(identityPskUrl, variables));

export const useIdentityPsks = createQuery({
  baseQueryKey: identityPsksUrl,
  queryFn: fetchAllIdentityPsks,
  requiredVariables: ['networkId', 'ssidNumber'],
});

export const useIdentityPsk = createQuery({
  baseQueryKey: identityPskUrl,
  queryFn: fetchIdentityPsk,
});

/** `expiresAt` is a time written as text, or null to remove it. */
export type IdentityPskChange = Omit<z.output<typeof IdentityPskInputSchema>, 'expiresAt'> & {
  expiresAt?: string | null;
};

const createIdentityPsk = ({ identityPsk, ...ssid }: SsidVariables & { identityPsk: IdentityPskChange }) =>
  request(IdentityPskInputSchema, 'POST', buildUrl(identityPsksUrl, ssid), {
    body: JSON.stringify(identityPsk),
  });

const updateIdentityPsk = ({
  identityPsk,
  ...variables
}: SsidVariables & { identityPskId: string; identityPsk: IdentityPskChange }) =>
  request(IdentityPskSchema, 'PUT', buildUrl(identityPskUrl, variables), {
    body: JSON.stringify({ ...identityPsk, id: variables.identityPskId }),
  });

const deleteIdentityPsk = (variables: SsidVariables & { identityPskId: string }) =>
  request(DeleteIdentityPskSchema, 'DELETE', buildUrl(identityPskUrl, variables));

export const useCreateIpsksForSsid = createMutation({
  baseMutationKey: identityPsksUrl,
  mutationFn: createIdentityPsk,
  refreshes: () => [useIdentityPsks],
});

export const useUpdateIpsksForSsid = createMutation({
  baseMutationKey: identityPskUrl,
  mutationFn: updateIdentityPsk,
  refreshes: () => [useIdentityPsks, useIdentityPsk],
});

/** The cloud accepts an identity PSK only as a whole. */
export const useChangeIdentityPsk = createChange<
  SsidVariables & { identityPskId: string },
  IdentityPskResponse,
  IdentityPskChange
>(
  useIdentityPsk,
  (key, identityPsk) => updateIdentityPsk({ ...key, identityPsk }),
  () => [useIdentityPsks],
);

/** Refreshes only the list, since a query for the deleted key would fail. */
export const useDeleteIpskForSsid = createMutation({
  baseMutationKey: identityPskUrl,
  mutationFn: deleteIdentityPsk,
  refreshes: () => [useIdentityPsks],
});

// Schedule of an SSID: the times at which it's off

const schedulesUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/schedules';

export const SSIDSchedulesSchema = z.object({
  enabled: z.boolean(),
  ranges: z.array(ScheduleRangeSchema),
  /** The same times in seconds. `ranges` can't express a whole day. */
  rangesInSeconds: z.array(SSIDScheduleRangeInSecondsSchema).optional(),
});
export type SSIDSchedules = z.output<typeof SSIDSchedulesSchema>;

const fetchSSIDSchedules = async (variables: SsidVariables) => {
  if (variables.ssidNumber == null) throw new Error('SSIDNumber is not defined');
  return request(SSIDSchedulesSchema, 'GET', buildUrl(schedulesUrl, variables));
};

const updateSSIDSchedules = async (variables: SsidVariables & { body: Partial<SSIDSchedules> }) => {
  if (variables.ssidNumber == null) throw new Error('SSIDNumber is not defined');
  return request(SSIDSchedulesSchema, 'PUT', buildUrl(schedulesUrl, variables), {
    body: JSON.stringify(variables.body),
  });
};

export const useSSIDSchedules = createQuery({
  baseQueryKey: schedulesUrl,
  queryFn: fetchSSIDSchedules,
  requiredVariables: ['networkId', 'ssidNumber'],
});

export const useUpdateSSIDSchedules = createMutation({
  baseMutationKey: schedulesUrl,
  mutationFn: updateSSIDSchedules,
  refreshes: () => [useSSIDSchedules],
});

/** The cloud accepts the times of the week only as one list. */
export const useChangeSSIDSchedules = createChange<SsidVariables, SSIDSchedules, Partial<SSIDSchedules>>(
  useSSIDSchedules,
  async (ssid, body) => {
    await refuseDeletedSsid(ssid);
    return updateSSIDSchedules({ ...ssid, body });
  },
);
