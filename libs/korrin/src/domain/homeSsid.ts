import { MAX_SSIDS } from './constants';

/** The value of `homeSSID` if the home screen shows all SSIDs together. */
export const ALL_SSIDS = -1;

/** The older screens store `MAX_SSIDS` for "all", the newer ones -1, and a new user has nothing stored. */
export const isAllSSIDs = (homeSSID: number | null | undefined): boolean =>
  homeSSID === undefined || homeSSID === null || homeSSID === ALL_SSIDS || homeSSID === MAX_SSIDS;
