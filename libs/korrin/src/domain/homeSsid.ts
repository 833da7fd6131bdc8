import { MAX_SSIDS } from './constants';

/** The home-SSID value that means every SSID of the site. */
export const ALL_SSIDS = -1;

/** The older screens store the number of slots for "all", the newer ones -1, and a new user has nothing stored. */
export const isAllSSIDs = (homeSSID: number | null | undefined): boolean =>
  homeSSID === undefined || homeSSID === null || homeSSID === ALL_SSIDS || homeSSID === MAX_SSIDS;
