import { onDemand } from '../onDemand';
import { perNetwork } from '../perNetwork';
import { screenTable } from '../screenTable';
import type { BlockWebsiteParams } from './BlockWebsiteScreen';
import type { ConfigureIpskParams } from './ConfigureIpskScreen';
import type { SplashWalledGardenParams } from './SplashWalledGardenScreen';

/** The older layout's screens of this folder, and what each is opened with. */
export type GuestRoutes = {
  ConfigureIpsk: ConfigureIpskParams;
  SplashSelect: { ssidNumber: number };
  SplashPageSetup: { ssidNumber: number };
  SplashPagePreview: { previewURL: string };
  SplashWalledGarden: SplashWalledGardenParams;
  SplashCustomURLSetup: { ssidNumber: number };
  AccessPointAvailability: { ssidNumber: number };
  BlockContent: { ssidNumber?: number } | undefined;
  BlockWebsite: BlockWebsiteParams;
};

export const guestTable = screenTable<GuestRoutes>()({
  ConfigureIpsk: perNetwork(onDemand(() => import('./ConfigureIpskScreen'))),
  SplashSelect: perNetwork(onDemand(() => import('./SplashSelectScreen'))),
  SplashPageSetup: perNetwork(onDemand(() => import('./SplashPageSetupScreen'))),
  SplashPagePreview: onDemand(() => import('./SplashPagePreviewScreen')),
  SplashWalledGarden: perNetwork(onDemand(() => import('./SplashWalledGardenScreen'))),
  SplashCustomURLSetup: perNetwork(onDemand(() => import('./SplashCustomURLSetupScreen'))),
  AccessPointAvailability: perNetwork(onDemand(() => import('./AccessPointAvailabilityScreen'))),
  BlockContent: perNetwork(onDemand(() => import('./BlockContentScreen'))),
  BlockWebsite: onDemand(() => import('./BlockWebsiteScreen')),
});

/** The newer layout's. */
export type NewerGuestRoutes = {
  ExternallyHosted: { ssidNumber: number };
  ClickThrough: { ssidNumber: number };
  ClickThroughPreview: { previewURL: string };
  LandingPage: { ssidNumber: number };
};

export const newerGuestTable = screenTable<NewerGuestRoutes>()({
  LandingPage: perNetwork(onDemand(() => import('./newer/LandingPageScreen'))),
  ClickThrough: perNetwork(onDemand(() => import('./newer/ClickThroughScreen'))),
  ClickThroughPreview: onDemand(() => import('./newer/ClickThroughPreviewScreen')),
  ExternallyHosted: perNetwork(onDemand(() => import('./newer/ExternallyHostedScreen'))),
});
