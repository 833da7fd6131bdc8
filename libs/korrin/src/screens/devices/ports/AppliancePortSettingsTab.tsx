/*
 * Lets the user switch a gateway port on or off and go on to its VLAN settings. The tab takes the
 * device and the port from the context and renders nothing until both are there. The VLAN screen
 * accepts several ports, so it gets this one as a list of one.
 */
import { useUpdateAppliancePort } from '@korrin/api/resources/appliance';
import { useNewerNavigation } from '@korrin/components/navigation';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { useAppliancePortDetails } from './appliancePortDetailsContext';
import type { CombinedAppliancePort } from './portStatuses';
import { EnabledList, VlanRow } from './settingRows';

const Settings = ({ port, networkId }: { port: CombinedAppliancePort; networkId: string }) => {
  const navigation = useNewerNavigation();
  const { mutateAsync } = useUpdateAppliancePort();
  // Sends the enabled flag alone, not the whole port. A failed request rejects, so EnabledList can
  // learn of it.
  const saveEnabled = async (enabled: boolean) => {
    await mutateAsync({ networkId, portId: String(port.number), appliancePort: { enabled } });
  };
  return (
    <Screen addDefaultPadding>
      <EnabledList enabled={port.enabled} save={saveEnabled} />
      <List>
        <VlanRow
          type={port.type}
          onPress={() => navigation.navigate('VLANConfiguration', { appliancePorts: [port], networkId })}
        />
      </List>
    </Screen>
  );
};

export const AppliancePortSettingsTab = () => {
  const { device, appliancePort } = useAppliancePortDetails();
  return device && appliancePort ? <Settings port={appliancePort} networkId={device.networkId} /> : null;
};
