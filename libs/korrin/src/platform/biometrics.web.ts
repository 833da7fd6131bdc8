/*
 * Answers for the web as a device without biometrics: no hardware, nothing enrolled, no kinds, and
 * an `authenticate` that fails without showing a prompt.
 */
import type { BiometricAnswer, BiometricKind } from './biometrics.ts';

export type { BiometricAnswer, BiometricKind } from './biometrics.ts';

export const hasHardware = async (): Promise<boolean> => false;
export const isEnrolled = async (): Promise<boolean> => false;
export const supportedKinds = async (): Promise<BiometricKind[]> => [];
export const authenticate = async (_prompt: string): Promise<BiometricAnswer> => ({
  success: false,
  error: 'not_available',
});
