import type { PortVlanTypes } from '@korrin/api/schemas';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { makeTranslator } from '@korrin/i18n/scoped';
import { usePortSwitch } from './usePortSwitch';

const t = makeTranslator({ scope: 'PORTS.SETTINGS' });

const enabledText = (isEnabled: boolean) => t(isEnabled ? 'ENABLED.ENABLED' : 'ENABLED.DISABLED');

interface EnabledListProps {
  enabled: boolean | undefined;
  save: (enabled: boolean) => Promise<unknown>;
}

/** Switches a port on and off. */
export const EnabledList = ({ enabled, save }: EnabledListProps) => {
  const toggle = usePortSwitch({ stored: enabled, save, said: enabledText });
  return (
    <List>
      <List.Item title={enabledText(toggle.checked)} rightAccessory={<Toggle {...toggle} />} />
    </List>
  );
};

interface VlanRowProps {
  /** Absent for a port that has no VLANs. */
  type: PortVlanTypes | undefined;
  onPress: () => void;
  last?: boolean;
}

/** Leads to the VLANs of a port. */
export const VlanRow = ({ type, onPress, last }: VlanRowProps) => (
  <List.Item
    title={t('SWITCH_PORT_VLAN.TITLE')}
    leftAccessory={<Icon name="ArrowsLeftRight" size={22} />}
    rightAccessory={
      <Text size="p2" color="interact.text.base">
        {t(`SWITCH_PORT_VLAN.DESCRIPTION.${type === 'trunk' ? 'TRUNK' : 'ACCESS'}`)}
      </Text>
    }
    onPress={type && onPress}
    last={last}
  />
);
