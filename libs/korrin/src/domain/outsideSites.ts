/*
 * Holds the addresses and store identifiers that lead out of the app, most of them built from the
 * configured domain. The domain is read once, when the module loads, so a later change of the
 * setting doesn't reach these values.
 */
import { settings } from '@korrin/platform/settings';

const { domain } = settings;

/** Addresses outside of the app that aren't in the translated texts. */
export const outsideSites = {
  webApp: `https://lumo.${domain}`,
  community: `https://community.${domain}/lumo`,
  marketing: `https://www.${domain}`,
  supportEmail: `support@${domain}`,
  amazonStore: 'https://www.amazon.com/stores/page/tavrin-lumo',
  measurementLab: 'https://www.measurementlab.net',
  iosBeta: 'https://testflight.apple.com/join/tavrinlumo',
  androidBeta: 'https://play.google.com/apps/testing/com.tavrin.lumo',
  androidStore: 'https://play.google.com/store/apps/details',
  iosStore: 'https://apps.apple.com/app/apple-store',
} as const;

export const enterpriseApp = {
  androidPackage: 'com.tavrin.enterprise',
  iosStoreId: 'id1000000001',
  iosProviderToken: '1000001',
} as const;

/**
 * Only clusters with a sign-in domain of their own are listed; others, such as "default" or
 * "ephemeral", get `network-auth.` before the plain domain.
 */
const portalDomains: Readonly<Record<string, string>> = {
  sandbox: `network-auth.sandbox.${domain}`,
  china: `network-auth.china.${domain}`,
  devel: `network-auth.devel.${domain}`,
};

/** The domain that serves the guests' sign-in pages of a cluster. */
export const captivePortalDomain = (cluster: string): string =>
  Object.hasOwn(portalDomains, cluster) ? portalDomains[cluster] : `network-auth.${domain}`;
