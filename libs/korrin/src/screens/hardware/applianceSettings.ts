import { request } from '@korrin/api/request';
import { type ApplianceSettings, ApplianceSettingsSchema } from '@korrin/api/resources/appliance';
import { buildUrl } from '@korrin/api/urls';
import { useAppSelector } from '@korrin/store/hooks';
import { isCameraOnlyAdmin } from '@korrin/store/selectors/root';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useMutation, useQueryClient } from '@tanstack/react-query';
import { applianceSettingsKeys } from './applianceKeys';
import { useDependentQuery } from './useDependentQuery';

const settingsUrl = '/api/v1/networks/{networkId}/appliance/settings';

/** Fields that are left out stay unchanged. */
type SettingsChange = Partial<Omit<ApplianceSettings, 'dynamicDns'>> & {
  dynamicDns?: Partial<ApplianceSettings['dynamicDns']>;
};

export const fetchApplianceSettings = (networkId: string) =>
  request(ApplianceSettingsSchema, 'GET', buildUrl(settingsUrl, { networkId }));

export const updateApplianceSettings = (body: SettingsChange, networkId: string) =>
  request(ApplianceSettingsSchema, 'PUT', buildUrl(settingsUrl, { networkId }), {
    body: JSON.stringify(body),
  });

/** The settings of the current site's security gateway. They aren't loaded for administrators who may only see cameras. */
export const useApplianceSettings = (enabled?: boolean) => {
  const networkId = useCurrentNetworkId();
  const seesCamerasOnly = useAppSelector(isCameraOnlyAdmin);
  return useDependentQuery({
    queryKey: applianceSettingsKeys.settings(networkId),
    dependencies: [networkId],
    enabled: !seesCamerasOnly && enabled !== false,
    queryFn: () => fetchApplianceSettings,
  });
};

/** Changes the gateway's settings. The screens then show the settings that the cloud returned. */
export const useUpdateApplianceSettings = () => {
  const networkId = useCurrentNetworkId();
  const client = useQueryClient();
  return useMutation({
    networkMode: 'always',
    mutationFn: async (body: SettingsChange) => {
      if (!networkId) throw new Error('No current network is set');
      const settings = await updateApplianceSettings(body, networkId);
      const queryKey = applianceSettingsKeys.settings(networkId);
      // A request that is still in flight would replace these settings with older ones.
      await client.cancelQueries({ queryKey });
      client.setQueryData(queryKey, { ...settings });
      return settings;
    },
  });
};
