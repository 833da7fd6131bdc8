import { useUpdateAppliancePort } from '@korrin/api/resources/appliance';
import { useNewerNavigation } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useAppliancePortDetails } from './appliancePortDetailsContext';
import type { CombinedAppliancePort } from './portStatuses';
import { EnabledList, VlanRow } from './settingRows';

const Settings = ({ port }: { port: CombinedAppliancePort }) => {
  const navigation = useNewerNavigation();
  const networkId = useCurrentNetworkId();
  const { mutateAsync } = useUpdateAppliancePort();
  const saveEnabled = async (enabled: boolean) => {
    if (!networkId) throw new Error('No current network is set');
    await mutateAsync({ networkId, portId: String(port.number), appliancePort: { enabled } });
  };
  return (
    <Screen addDefaultPadding>
      <EnabledList enabled={port.enabled} save={saveEnabled} />
      <List>
        <VlanRow
          type={port.type}
          onPress={() => navigation.navigate('VLANConfiguration', { appliancePorts: [port] })}
        />
      </List>
    </Screen>
  );
};

export const AppliancePortSettingsTab = () => {
  const { appliancePort } = useAppliancePortDetails();
  return appliancePort ? <Settings port={appliancePort} /> : null;
};
