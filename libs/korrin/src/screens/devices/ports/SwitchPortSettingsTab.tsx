/*
 * Lets the user change the settings of the port in the context. The toggles for the port and for
 * PoE save directly through `useChangeSwitchPort`, each sending only its own field. Link speed,
 * VLAN and the allow list are edited on other screens, which the rows open. The allow list goes
 * through a store action to the older screens, the other two through normal navigation.
 */
import { useNewerNavigation } from '@korrin/components/navigation';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Toggle } from '@korrin/design/Toggle';
import { makeTranslator } from '@korrin/i18n/scoped';
import { openAtDeviceNetwork } from '@korrin/store/actions/openRoute';
import { useAppDispatch } from '@korrin/store/hooks';
import { NumberOfRules } from './NumberOfRules';
import { ChoiceRow, EnabledList, VlanRow } from './settingRows';
import { useSwitchPortDetails } from './switchPortDetailsContext';
import { useChangeSwitchPort } from './useChangeSwitchPort';
import { usePortSwitch } from './usePortSwitch';

const t = makeTranslator({ scope: 'PORTS.SETTINGS' });

/**
 * One element is enough for the two rows that show it, because it has no state or props that
 * change.
 */
const gear = <Icon name="Gear" size={22} />;

/**
 * Takes the stored value as a prop, so its hooks can run without a check for a missing port.
 */
const PoeList = ({ poeEnabled }: { poeEnabled: boolean }) => {
  const change = useChangeSwitchPort();
  // The result is spread into `Toggle`, so `usePortSwitch` supplies both the state of the toggle
  // and its handler.
  const toggle = usePortSwitch({
    stored: poeEnabled,
    save: (isOn) => change({ poeEnabled: isOn }),
    said: () => t('POE.UPDATED'),
  });
  return (
    <List>
      <List.Item
        title={t('POE.TITLE')}
        description={t('POE.DESCRIPTION')}
        leftAccessory={gear}
        rightAccessory={<Toggle {...toggle} />}
      />
    </List>
  );
};

export const SwitchPortSettingsTab = () => {
  const { device, switchPort: port } = useSwitchPortDetails();
  const change = useChangeSwitchPort();
  const navigation = useNewerNavigation();
  const dispatch = useAppDispatch();
  // Must stay below the hooks, which have to run on each render, also when there is no port yet.
  if (!device || !port) return null;
  const { serial, networkId } = device;
  // The older editor takes a list of ports, so the single port is wrapped in an array. The route
  // is opened for the network of the device, which is why `networkId` is passed along. Nothing
  // here waits for the result of the dispatch.
  const openEditor = () => {
    const params = { serialNumber: serial, portIds: [port.portId] };
    void dispatch(openAtDeviceNetwork(networkId, 'OlderScreens', { screen: 'SwitchPortSettings', params }));
  };
  return (
    <Screen addDefaultPadding>
      <EnabledList enabled={port.enabled} save={(enabled) => change({ enabled })} />
      <PoeList poeEnabled={port.poeEnabled} />
      <List>
        <ChoiceRow
          title={t('LINK_SPEED')}
          leftAccessory={<Icon name="Gauge" size={22} />}
          chosen={port.linkNegotiation}
          onPress={() => navigation.navigate('LinkSpeedSettings', { port, serial })}
        />
        <VlanRow
          type={port.type}
          onPress={() => navigation.navigate('VLANConfiguration', { switchPorts: [port], serial })}
        />
        <List.Item
          title={t('SWITCH_PORT_ALLOW_LIST.TITLE')}
          leftAccessory={gear}
          rightAccessory={<NumberOfRules numberOfRules={port.macAllowList?.length} />}
          onPress={openEditor}
        />
      </List>
    </Screen>
  );
};
