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

// Wireless networks

const ssidsUrl = '/api/v1/networks/{networkId}/wireless/ssids/';
const ssidUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}';
const resetSsidUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/reset';

/** What guests meet before they are let in. */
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

/** Seconds from the start of Sunday. */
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
    /** From 0; names the SSID within its network. */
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
    /** Spelled so by the cloud. */
    alloweddMacs: z.array(z.string()).optional(),
    qrCode: z.string().optional(),
    pdfInfo: pdfInfoSchema.optional(),
    /** Whether the access points announce the SSID. */
    visible: z.boolean(),
  })
  .describe('SsidSchema');
export type Ssid = z.output<typeof SsidSchema>;

export const SsidsSchema = z.array(SsidSchema);

/** Number 0 is an SSID like any other. */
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

/** An SSID never goes away: it keeps its number and gets its first settings back. */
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

/** The SSIDs that somebody has set up. */
const withoutFreeSlots = (ssids: Ssid[]): Ssid[] =>
  ssids.filter(({ name }) => !UNCONFIGURED_REGEX.test(name));

export const useConfiguredLumoSsids = (variables: { networkId: MaybeId }) =>
  useSsids(variables, { select: withoutFreeSlots });

/** The SSIDs that an access point broadcasts; nothing for other devices, though the list may be there already. */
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

/** Writes whatever slot it is, and so can make a network of a free one. What is there already is changed by `useChangeSsid`. */
export const useUpdateSsid = createMutation({
  baseMutationKey: ssidUrl,
  mutationFn: updateSSID,
  refreshes: () => [useSsids, useSsid],
});

/** The slot of a network that somebody has deleted would go on the air, where no list shows it. */
export const refuseFreeSlot = (ssid: Pick<Ssid, 'name' | 'number'>): void => {
  if (isUnconfiguredSSID(ssid)) throw new Error(I18n.t('SSID_DETAILS.GONE'));
};

/** For what is written apart from the network itself, such as its hours: the cloud takes that for a free slot as well. */
export const refuseDeletedSsid = async (place: SsidVariables): Promise<void> => {
  const held = await readNow(useSsid, place);
  // The lists show it still.
  if (isUnconfiguredSSID(held)) void refreshAfter(useUpdateSsid);
  refuseFreeSlot(held);
};

type Access = { authMode?: Ssid['authMode']; psk?: string | null };

/** A colleague may have given people another password since the screen was read. It would end without anybody knowing. */
export const refuseUnseenAccess = (held: Ssid, seen: Access = {}, changes: Access = {}): void => {
  refuseFreeSlot(held);
  const isHeld = ({ authMode, psk }: Access) =>
    held.authMode === authMode && (authMode !== 'psk' || (held.psk ?? '') === (psk ?? ''));
  // It is as wanted when only the answer of an earlier attempt was lost.
  if (!isHeld(seen) && !isHeld({ ...seen, ...changes })) throw new Error(I18n.t('CHANGED_ELSEWHERE'));
};

/** `change` gets the network as the cloud holds it and gives some fields, of which those are written that differ. */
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

/** As the cloud takes it: a time as its text, and null to take one away. */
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

/** A key goes back to the cloud whole. */
export const useChangeIdentityPsk = createChange<
  SsidVariables & { identityPskId: string },
  IdentityPskResponse,
  IdentityPskChange
>(
  useIdentityPsk,
  (key, identityPsk) => updateIdentityPsk({ ...key, identityPsk }),
  () => [useIdentityPsks],
);

/** Reads the list again, and not the key that is gone. */
export const useDeleteIpskForSsid = createMutation({
  baseMutationKey: identityPskUrl,
  mutationFn: deleteIdentityPsk,
  refreshes: () => [useIdentityPsks],
});

// When an SSID is on the air

const schedulesUrl = '/api/v1/networks/{networkId}/wireless/ssids/{ssidNumber}/schedules';

export const SSIDSchedulesSchema = z.object({
  enabled: z.boolean(),
  ranges: z.array(ScheduleRangeSchema),
  /** The same hours once more. A network that is off for a whole day has its hours here alone. */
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

/** The hours of the whole week go back as one list. */
export const useChangeSSIDSchedules = createChange<SsidVariables, SSIDSchedules, Partial<SSIDSchedules>>(
  useSSIDSchedules,
  async (ssid, body) => {
    await refuseDeletedSsid(ssid);
    return updateSSIDSchedules({ ...ssid, body });
  },
);
