/** This module sets a camera up over the camera's own Wi-Fi hotspot. It handles passwords, so nothing here may be logged. */

import { isRecord } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { connectTo, disconnectFrom, encrypt } from '@korrin/platform/cameraHotspot';
import { sha256 } from '@korrin/platform/digest';

export const CAMERA_HOTSPOT_CONFIGURE_SSID_PREFIX = 'tavrin_';

/** Shown in place of a missing value. */
export const DISPLAY_STRING_NO_DATA = '-';

/** Codes that the errors of the set-up have as their `message`. */
export const OnboardingError = {
  CantMakePsk: '3000',
  APIVersionTimeout: '3001',
  FetchAPIVersionFailed: '3002',
  PreviousStatusTimeout: '3003',
  PreviousStatusFailed: '3004',
  FetchCertTimeout: '3005',
  FetchCertFailed: '3006',
  SendCredentialsTimeout: '3007',
  SendCredentialsFailed: '3008',
  SendCredentialsJsonDecodingFailed: '3009',
  FailedToAssignWirelessProfiles: '3010',
  BadWirelessProfileSecret: '3011',
  BadEAPIdentity: '3012',
  UnsupportedWirelessAuth: '3013',
  FetchPreviousStatusJsonDecodingFailure: '3014',
  SimulatorNotSupported: '1007',
  LocalNetworkPermissionDenied: '1019',
} as const;

/** Errors that the camera reports about an earlier attempt. */
export const PreviousOnboardingError = {
  SSIDsIncorrect: '4000',
  PasswordIncorrect: '4001',
  IPConfigFailed: '4002',
} as const;

interface Camera {
  serial?: string | null;
  mac?: string | null;
}

export const getHotspotSSID = (camera?: Camera | null): string | undefined =>
  camera?.mac ? `${CAMERA_HOTSPOT_CONFIGURE_SSID_PREFIX}${camera.mac.toUpperCase()}` : undefined;

/** Returns the hotspot's passphrase: a hash of the serial, cut to the 63 characters that Wi-Fi allows. */
export const getHotspotPSK = async (camera?: Camera | null): Promise<string> => {
  try {
    if (!camera?.serial) throw new Error(OnboardingError.CantMakePsk);
    return (await sha256(camera.serial.toUpperCase())).slice(0, -1);
  } catch {
    throw new Error(OnboardingError.CantMakePsk);
  }
};

export const connectToHotspot: typeof connectTo = (hotspot, passphrase) => connectTo(hotspot, passphrase);
export const disconnectFromHotspot: typeof disconnectFrom = (hotspot) => disconnectFrom(hotspot);

/** A Wi-Fi network for cameras, as the cloud returns it. */
export interface CameraWirelessProfile {
  ssid: { name: string; encryptionMode: string; psk?: string | null };
  identity?: { username?: string | null; password?: string | null } | null;
}

const buildCredential = async (
  { ssid, identity }: CameraWirelessProfile,
  priority: number,
  first: unknown,
  second: unknown,
) => {
  const secret = ssid.psk || identity?.password;
  if (!secret) throw new Error(OnboardingError.BadWirelessProfileSecret);
  const encrypted = await encrypt(secret, first, second);
  const network = { ssid: ssid.name, priority };
  if (ssid.encryptionMode === 'wpa') {
    return { key_mgmt: 'WPA-PSK', ...network, psk: encrypted };
  }
  if (ssid.encryptionMode !== 'wpa-eap') {
    throw new Error(OnboardingError.UnsupportedWirelessAuth);
  }
  if (!identity) throw new Error(OnboardingError.BadEAPIdentity);
  return { key_mgmt: 'WPA-EAP', ...network, identity: identity.username, password: encrypted };
};

const HIGHEST_PRIORITY = 3;

/** Returns the Wi-Fi networks in the camera's format. The camera tries the first one first. */
export const buildCredentialPostBody = (
  profiles: readonly CameraWirelessProfile[],
  first: unknown,
  second: unknown,
) =>
  Promise.all(
    profiles.map((profile, index) => buildCredential(profile, HIGHEST_PRIORITY - index, first, second)),
  );

const codeOf = (error: unknown): string => (isRecord(error) ? String(error.message) : '');

export const isPreviousOnboardingError = (error: unknown): boolean =>
  Object.values<string>(PreviousOnboardingError).includes(codeOf(error));

const t = makeTranslator({ scope: 'CAMERA_ONBOARDING' });

/** The message that the user sees after a failed set-up. */
export const getReadableErrorMessage = (error?: unknown): { title: string; description: string } => {
  const general = {
    title: t('FAILED_TO_CONFIGURE_ERROR_TITLE'),
    description: t('FAILED_TO_CONFIGURE_ERROR_DESCRIPTION'),
  };
  const earlier = (reason: string) => ({
    title: t('WE_FOUND_SOMETHING'),
    description: `${reason}\n\n${t('FAILURE_PROMPT')}`,
  });
  switch (codeOf(error)) {
    case PreviousOnboardingError.SSIDsIncorrect:
    case PreviousOnboardingError.PasswordIncorrect:
      return earlier(t('FAILED_TO_CONNECT_TO_NETWORK_DESCRIPTION'));
    case PreviousOnboardingError.IPConfigFailed:
      return earlier(t('FAILED_TO_GET_IP_DESCRIPTION'));
    case OnboardingError.SimulatorNotSupported:
      return { ...general, description: 'Unsupported on simulator' };
    default:
      return general;
  }
};
