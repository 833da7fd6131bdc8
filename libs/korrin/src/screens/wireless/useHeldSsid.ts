import { useReading } from '@korrin/components/useReading';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { type SlimSsid, slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';

/** A Wi-Fi network of the current site, as the store holds it. */
export const useHeldSsid = (ssidNumber: number): SlimSsid | undefined =>
  useAppSelector(slimSsidsSelector).find(({ number }) => number === ssidNumber);

/**
 * The same for whoever hands it to guests, once the cloud has been asked: what the store held before may lack the password,
 * or have the last one.
 */
export const useFreshSsid = (ssidNumber: number) => {
  const networkId = useCurrentNetworkId();
  const { getSsids } = useActions();
  const reading = useReading(() => getSsids(networkId ?? ''), networkId);
  const held = useHeldSsid(ssidNumber);
  return { reading, ssid: reading.isSuccess ? held : undefined };
};
