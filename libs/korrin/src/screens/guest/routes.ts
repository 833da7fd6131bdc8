/*
 * Maps the names of the guest screens to their modules, in one table for the older layout and one
 * for the newer. Each table is paired with a type that gives the parameters for opening a screen,
 * and the keys of the two have to match. The imports sit inside functions, so a module isn't
 * loaded until its function is called.
 */
import { onDemand } from '../onDemand';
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
  /**
   * This screen can also be opened without parameters, and even with them the SSID may be left
   * out.
   */
  BlockContent: { ssidNumber?: number } | undefined;
  BlockWebsite: BlockWebsiteParams;
};

export const guestTable = screenTable<GuestRoutes>()({
  ConfigureIpsk: onDemand(() => import('./ConfigureIpskScreen')),
  SplashSelect: onDemand(() => import('./SplashSelectScreen')),
  SplashPageSetup: onDemand(() => import('./SplashPageSetupScreen')),
  SplashPagePreview: onDemand(() => import('./SplashPagePreviewScreen')),
  SplashWalledGarden: onDemand(() => import('./SplashWalledGardenScreen')),
  SplashCustomURLSetup: onDemand(() => import('./SplashCustomURLSetupScreen')),
  AccessPointAvailability: onDemand(() => import('./AccessPointAvailabilityScreen')),
  BlockContent: onDemand(() => import('./BlockContentScreen')),
  BlockWebsite: onDemand(() => import('./BlockWebsiteScreen')),
});

/** The newer layout's screens of this folder, and what each is opened with. */
export type NewerGuestRoutes = {
  ExternallyHosted: { ssidNumber: number };
  ClickThrough: { ssidNumber: number };
  /**
   * Takes the finished address, which the click-through screen builds, so the preview needs no
   * SSID.
   */
  ClickThroughPreview: { previewURL: string };
  LandingPage: { ssidNumber: number };
};

/**
 * These names are the ones that the newer screens pass to `navigate` and `useScreenParams`, so a
 * renamed key has to change there too.
 */
export const newerGuestTable = screenTable<NewerGuestRoutes>()({
  LandingPage: onDemand(() => import('./newer/LandingPageScreen')),
  ClickThrough: onDemand(() => import('./newer/ClickThroughScreen')),
  ClickThroughPreview: onDemand(() => import('./newer/ClickThroughPreviewScreen')),
  ExternallyHosted: onDemand(() => import('./newer/ExternallyHostedScreen')),
});
