import { useAppSelector } from '@korrin/store/hooks';
import { type SlimSsid, slimSsidsSelector } from '@korrin/store/selectors/ssids';

/** A Wi-Fi network of the current site, as the store holds it. */
export const useHeldSsid = (ssidNumber: number): SlimSsid | undefined =>
  useAppSelector(slimSsidsSelector).find(({ number }) => number === ssidNumber);
