import type { PortVlanTypes } from '@korrin/api/schemas';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import type { ListItemProps } from '@korrin/design/List/ListItem';
import { Text } from '@korrin/design/Text';
import { Toggle } from '@korrin/design/Toggle';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { useWindowDimensions } from 'react-native';
import { usePortSwitch } from './usePortSwitch';

const t = makeTranslator({ scope: 'PORTS.SETTINGS' });

/** In a narrower browser window, the side bar leaves too little room for a row's title and value on one line. */
const NARROW = 440;

interface ChoiceRowProps extends Pick<ListItemProps, 'title' | 'leftAccessory' | 'onPress' | 'last'> {
  chosen: string;
}

/** A row that shows the chosen option. Pressing it opens the other options. */
export const ChoiceRow = ({ chosen, ...row }: ChoiceRowProps) => {
  const { width } = useWindowDimensions();
  return isWeb() && width < NARROW ? (
    <List.Item {...row} description={chosen} />
  ) : (
    <List.Item
      {...row}
      rightAccessory={
        <Text size="p1" color="interact.text.base">
          {chosen}
        </Text>
      }
    />
  );
};

const enabledText = (isEnabled: boolean) => t(isEnabled ? 'ENABLED.ENABLED' : 'ENABLED.DISABLED');

interface EnabledListProps {
  enabled: boolean | undefined;
  save: (enabled: boolean) => Promise<unknown>;
}

/** Enables or disables a port. */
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
  <ChoiceRow
    title={t('SWITCH_PORT_VLAN.TITLE')}
    leftAccessory={<Icon name="ArrowsLeftRight" size={22} />}
    chosen={t(`SWITCH_PORT_VLAN.DESCRIPTION.${type === 'trunk' ? 'TRUNK' : 'ACCESS'}`)}
    onPress={type && onPress}
    last={last}
  />
);
