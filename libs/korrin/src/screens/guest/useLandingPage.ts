import { refreshAfter } from '@korrin/api/queries';
import {
  type SsidSplashSettings,
  type UpdateSsidSplashSettings,
  useChangeSsidSplashSettings,
  useSsidSplashSettings,
} from '@korrin/api/resources/ssidPolicies';
import { type Ssid, useChangeSsid, useSsid } from '@korrin/api/resources/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';

/**
 * The cloud keeps which page guests meet with the SSID, and what the page is like apart from it. Each change gets what is held
 * by then.
 */
type Write =
  | { ssid: (held: Ssid) => Partial<Ssid> }
  | { settings: (held: SsidSplashSettings) => Partial<UpdateSsidSplashSettings> };

/** What guests of a Wi-Fi network meet before they are let in. */
export const useLandingPage = (ssidNumber: number) => {
  const place = { networkId: useCurrentNetworkId(), ssidNumber };
  const settings = useSsidSplashSettings(place);
  const ssid = useSsid(place);
  const { mutateAsync: changeSsid } = useChangeSsid({ refreshesLater: true });
  const { mutateAsync: changeSettings } = useChangeSsidSplashSettings({ refreshesLater: true });
  const refresh = () => refreshAfter(useChangeSsid, useChangeSsidSplashSettings);

  /** One after the other. What was written before a failure stays. */
  const save = async (...writes: Write[]) => {
    try {
      for (const write of writes) {
        if ('ssid' in write) await changeSsid({ ...place, change: write.ssid });
        else await changeSettings({ ...place, change: write.settings });
      }
    } catch (failure) {
      void refresh();
      throw failure;
    }
    await refresh();
  };
  return { settings, ssid, save };
};
