/*
 * Describes the browser in the terms that the app uses for a phone. The ID is made once and then
 * read back from `storage`, while the name and version are worked out from the user agent on each
 * call. App version, build number and bundle ID come from the build's settings instead.
 */
import { appSelect, isNightly } from './build';
import { storage } from './storage';

const ID_KEY = 'deviceId';

/** The same text on every visit with this browser. */
export const getUniqueId = (): string => {
  const kept = storage.getString(ID_KEY);
  if (kept) return kept;
  // Pages served without HTTPS have `getRandomValues`, but no `randomUUID`.
  const id = Array.from(crypto.getRandomValues(new Uint8Array(16)), (byte) =>
    byte.toString(16).padStart(2, '0'),
  ).join('');
  storage.set(ID_KEY, id);
  return id;
};

/**
 * The order matters, because the first match wins. Edge's agent also contains "Chrome/", and
 * Chrome's also contains "Safari", so the more specific names come first.
 */
const browsers: [name: string, pattern: RegExp][] = [
  ['Edge', /Edg\/([\d.]+)/],
  ['Firefox', /Firefox\/([\d.]+)/],
  ['Chrome', /Chrome\/([\d.]+)/],
  ['Safari', /Version\/([\d.]+).*Safari/],
];

const browser = (): { name: string; version: string } => {
  const agent = typeof navigator === 'undefined' ? '' : (navigator.userAgent ?? '');
  for (const [name, pattern] of browsers) {
    const version = pattern.exec(agent)?.[1];
    if (version) return { name, version };
  }
  // An unknown browser, or no `navigator` at all, ends here with empty texts.
  return { name: '', version: '' };
};

export const getSystemName = (): string => 'Web';
export const getSystemVersion = (): string => browser().version;
export const getVersion = (): string => process.env.EXPO_PUBLIC_VERSION ?? '1.0.0';
export const getBuildNumber = (): string => process.env.EXPO_PUBLIC_BUILD_NUMBER ?? '1';
export const getBundleId = (): string =>
  appSelect({ lumo: 'com.tavrin.lumo', enterprise: 'com.tavrin.enterprise' }) +
  (isNightly() ? '.nightly' : '');
export const getDeviceName = (): string => browser().name;
export const getModel = (): string => browser().name;
export const isEmulator = (): boolean => false;
/** A page can't learn the address of its computer. */
export const getIpAddress = (): string | undefined => undefined;
