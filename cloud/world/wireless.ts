/*
 * Builds the wireless networks of a site. createSsids picks the configured ones by site and fills
 * the other places with blank ones, so each site has exactly SSID_COUNT entries.
 */
import type { Network } from './business';

export interface Ssid {
  number: number;
  name: string;
  enabled: boolean;
  authMode: string;
  visible: boolean;
  availableOnAllAps: boolean;
  [field: string]: unknown;
}

export const SSID_COUNT = 15;

/**
 * Shared by the blank SSIDs, so replace a schedule as a whole instead of editing it.
 */
const ALWAYS_ON = { enabled: false, ranges: [], rangesInSeconds: [] };

/**
 * Numbers start at 0 but names at 1, so number 3 is "Unconfigured SSID 4".
 */
export const blankSsid = (number: number): Ssid => ({
  number,
  name: `Unconfigured SSID ${number + 1}`,
  enabled: false,
  availabilityTags: [],
  availableOnAllAps: true,
  authMode: 'open',
  bandSelection: 'Dual band operation',
  c2cEnabled: true,
  defaultVlanId: 1,
  dot11w: { enabled: false, required: false },
  ipAssignmentMode: 'NAT mode',
  isGuestNetwork: false,
  minBitrate: 11,
  perClientBandwidthLimitDown: 0,
  perClientBandwidthLimitUp: 0,
  perSsidBandwidthLimitDown: 0,
  perSsidBandwidthLimitUp: 0,
  schedule: ALWAYS_ON,
  splashPage: 'None',
  splashTimeout: '1440 minutes',
  ssidAdminAccessible: false,
  useVlanTagging: false,
  walledGardenEnabled: false,
  walledGardenRanges: [],
  visible: true,
});

/**
 * Enabled unless `fields` says otherwise, as that is spread last.
 */
const configured = (number: number, fields: Partial<Ssid>): Ssid => ({
  ...blankSsid(number),
  enabled: true,
  ...fields,
});

const protectedBy = (psk: string) => ({
  authMode: 'psk',
  psk,
  encryptionMode: 'wpa',
  wpaEncryptionMode: 'WPA2 only',
  ipAssignmentMode: 'Bridge mode',
});

export const createSsids = (network: Network): Ssid[] => {
  // The place in the list must equal the number given to `configured`, because the lookup below
  // goes by place. The tag "outdoor" is the one on the terrace's access point.
  const cafe = [
    configured(0, { name: 'Fernhill Staff', ...protectedBy('crema-and-crumb') }),
    configured(1, {
      name: 'Fernhill Guests',
      isGuestNetwork: true,
      c2cEnabled: false,
      splashPage: 'Click-through splash page',
      perClientBandwidthLimitDown: 10_240,
      perClientBandwidthLimitUp: 2048,
    }),
    configured(2, {
      name: 'Terrace Till',
      ...protectedBy('two-sugars-please'),
      visible: false,
      availableOnAllAps: false,
      availabilityTags: ['outdoor'],
      useVlanTagging: true,
      defaultVlanId: 20,
    }),
  ];
  const workshop = [configured(0, { name: 'Roastery', ...protectedBy('second-crack') })];
  // The id is tested before the name. A site that fits neither gets 15 blank SSIDs.
  const named = network.id.startsWith('N_') ? workshop : network.name.includes('Café') ? cafe : [];
  return Array.from({ length: SSID_COUNT }, (_, number) => named[number] ?? blankSsid(number));
};
