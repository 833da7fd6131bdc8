import { useReading } from '@korrin/components/useReading';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { type SlimSsid, slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';

/** A Wi-Fi network of the current site, as the store holds it. */
export const useHeldSsid = (ssidNumber: number): SlimSsid | undefined =>
  useAppSelector(slimSsidsSelector).find(({ number }) => number === ssidNumber);

/**
 * For sharing a network with guests. `ssid` is `undefined` until the cloud has responded, since the store may lack the password,
 * or contain an old one.
 */
export const useFreshSsid = (ssidNumber: number) => {
  const networkId = useCurrentNetworkId();
  const { getSsids } = useActions();
  const reading = useReading(() => getSsids(networkId ?? ''), networkId);
  const held = useHeldSsid(ssidNumber);
  return { reading, ssid: reading.isSuccess ? held : undefined };
};
