/*
 * Wraps Expo's local authentication in the app's own types, so that callers don't depend on the
 * library's enum or results.
 */
import {
  AuthenticationType,
  authenticateAsync,
  hasHardwareAsync,
  isEnrolledAsync,
  supportedAuthenticationTypesAsync,
} from 'expo-local-authentication';

export type BiometricKind = 'face' | 'fingerprint' | 'iris';
export type BiometricAnswer = { success: true } | { success: false; error: string };

/**
 * Typed as a full record, so a new member of the enum fails to compile until it has a name here.
 */
const kinds: Record<AuthenticationType, BiometricKind> = {
  [AuthenticationType.FINGERPRINT]: 'fingerprint',
  [AuthenticationType.FACIAL_RECOGNITION]: 'face',
  [AuthenticationType.IRIS]: 'iris',
};

export const hasHardware = (): Promise<boolean> => hasHardwareAsync();
export const isEnrolled = (): Promise<boolean> => isEnrolledAsync();

export const supportedKinds = async (): Promise<BiometricKind[]> =>
  (await supportedAuthenticationTypesAsync()).map((type) => kinds[type]);

/**
 * A refusal or a cancelled prompt resolves with the library's error code. Callers have to check
 * `success`, not wait for a rejection.
 */
export const authenticate = async (prompt: string): Promise<BiometricAnswer> => {
  const answer = await authenticateAsync({ promptMessage: prompt });
  return answer.success ? { success: true } : { success: false, error: answer.error };
};
