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
 * A change of the landing page. The cloud stores the kind of page in the SSID, and the page's settings separately. Each function
 * gets the currently stored data.
 */
type Write =
  | { ssid: (held: Ssid) => Partial<Ssid> }
  | { settings: (held: SsidSplashSettings) => Partial<UpdateSsidSplashSettings> };

/** Reads and saves what guests of a Wi-Fi network see before they are let in. */
export const useLandingPage = (ssidNumber: number) => {
  const place = { networkId: useCurrentNetworkId(), ssidNumber };
  const settings = useSsidSplashSettings(place);
  const ssid = useSsid(place);
  const { mutateAsync: changeSsid } = useChangeSsid({ refreshesLater: true });
  const { mutateAsync: changeSettings } = useChangeSsidSplashSettings({ refreshesLater: true });
  const refresh = () => refreshAfter(useChangeSsid, useChangeSsidSplashSettings);

  /** Makes the changes one after the other. After a failure, the earlier ones stay. */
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
