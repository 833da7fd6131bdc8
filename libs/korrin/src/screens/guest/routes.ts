import { type AnyParams, screenTable } from '../screenTable';

/** The older layout's screens of this folder, and what each is opened with. */
export type GuestRoutes = {
  ConfigureIpsk: AnyParams;
  SplashSelect: AnyParams;
  SplashPageSetup: AnyParams;
  SplashPagePreview: AnyParams;
  SplashWalledGarden: AnyParams;
  SplashCustomURLSetup: AnyParams;
  AccessPointAvailability: AnyParams;
  BlockContent: AnyParams;
  BlockWebsite: AnyParams;
};

export const guestTable = screenTable<GuestRoutes>()({});

/** The newer layout's. */
export type NewerGuestRoutes = {
  ExternallyHosted: AnyParams;
  ClickThrough: AnyParams;
  ClickThroughPreview: AnyParams;
  LandingPage: AnyParams;
};

export const newerGuestTable = screenTable<NewerGuestRoutes>()({});
