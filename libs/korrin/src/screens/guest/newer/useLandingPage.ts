import { readNow } from '@korrin/api/changes';
import { refreshAfter } from '@korrin/api/queries';
import {
  type SsidSplashSettings,
  type UpdateSsidSplashSettings,
  useSsidSplashSettings,
  useUpdateSsidSplashSettings,
} from '@korrin/api/resources/ssidPolicies';
import { type Ssid, useSsid, useUpdateSsid } from '@korrin/api/resources/ssids';
import { useCurrentNetworkId } from '@korrin/store/session';

/** The cloud keeps which page guests meet with the SSID, and what the page is like apart from it. */
type Write = { ssid: Partial<Ssid> } | { settings: Partial<UpdateSsidSplashSettings> };

/** Where guests go after the page. The cloud keeps an address that is no longer used: written back, it would count again. */
export const redirectOf = ({ redirectUrl, useRedirectUrl }: SsidSplashSettings): string =>
  (useRedirectUrl !== false && redirectUrl) || '';

/** What guests of a Wi-Fi network meet before they are let in. */
export const useLandingPage = (ssidNumber: number) => {
  const variables = { networkId: useCurrentNetworkId(), ssidNumber };
  const settings = useSsidSplashSettings(variables);
  const ssid = useSsid(variables);
  const { mutateAsync: changeSsid } = useUpdateSsid({ refreshesLater: true });
  const { mutateAsync: changeSettings } = useUpdateSsidSplashSettings({ refreshesLater: true });
  const refresh = () => refreshAfter(useUpdateSsid, useUpdateSsidSplashSettings);

  /** One after the other. What was written before a failure stays. */
  const save = async (...writes: Write[]) => {
    try {
      for (const write of writes) {
        if ('ssid' in write) await changeSsid({ ...variables, body: write.ssid });
        else await changeSettings({ ...variables, body: write.settings });
      }
    } catch (failure) {
      void refresh();
      throw failure;
    }
    await refresh();
  };
  /** What is written replaces more than the user has changed, and others may have changed the rest since. */
  const readSettings = () => readNow(useSsidSplashSettings, variables);
  return { settings, ssid, readSettings, save };
};
