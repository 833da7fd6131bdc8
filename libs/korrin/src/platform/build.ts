/**
 * What a build is: its flavour, its channel and the system that it runs on. All three are fixed when the bundle is
 * made, so values chosen by them are constants. Tests load modules for another build with `loadBuild`.
 */
export type Flavour = 'lumo' | 'enterprise';
export type Channel = 'nightly' | 'debug' | 'production';
export type OperatingSystem = 'ios' | 'android' | 'web';

export const FLAVOUR: Flavour = process.env.EXPO_PUBLIC_FLAVOUR === 'enterprise' ? 'enterprise' : 'lumo';

/** True in the small-business app, false in the enterprise app. */
export const __TAVRIN_LUMO__ = FLAVOUR === 'lumo';

const channels: Record<string, Channel> = { nightly: 'nightly', debug: 'debug' };
export const CHANNEL: Channel = channels[process.env.EXPO_PUBLIC_CHANNEL ?? ''] ?? 'production';

const systems: Record<string, OperatingSystem> = { ios: 'ios', android: 'android' };
export const OS: OperatingSystem = systems[process.env.EXPO_OS ?? ''] ?? 'web';

/** The entry of this build's flavour. */
export function appSelect<L, E>(choices: { lumo: L; enterprise: E }): L | E;
export function appSelect<T>(choices: { lumo?: T; enterprise?: T }): T | undefined;
export function appSelect<T>(choices: { lumo?: T; enterprise?: T }): T | undefined {
  return choices[FLAVOUR];
}

/** The entry of this build's channel. */
export function flavorSelect<T>(choices: Record<Channel, T>): T;
export function flavorSelect<T>(choices: Partial<Record<Channel, T>>): T | undefined;
export function flavorSelect<T>(choices: Partial<Record<Channel, T>>): T | undefined {
  return choices[CHANNEL];
}

type PlatformChoices<T> = { ios?: T; android?: T; mobile?: T; web?: T };

/** The entry of this build's system. `mobile` is for both Android and iOS. */
export function platformSelect<T>(choices: { ios: T; android: T; web: T }): T;
export function platformSelect<T>(choices: { mobile: T; web: T }): T;
export function platformSelect<T>(choices: PlatformChoices<T>): T | undefined;
export function platformSelect<T>(choices: PlatformChoices<T>): T | undefined {
  if (OS in choices) return choices[OS];
  return OS === 'web' ? undefined : choices.mobile;
}

export const isWeb = (): boolean => OS === 'web';
export const isNightly = (): boolean => CHANNEL === 'nightly';
