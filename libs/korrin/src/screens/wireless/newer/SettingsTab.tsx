import { useDevices } from '@korrin/api/resources/devices';
import { type Ssid, useUpdateSsid } from '@korrin/api/resources/ssids';
import { useNewerNavigation } from '@korrin/components/navigation';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Button } from '@korrin/design/Button';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Toggle } from '@korrin/design/Toggle';
import { showFailure } from '@korrin/domain/dialogs';
import { validateVlanId } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useRef, useState } from 'react';
import { BroadcastingBottomSheet } from './BroadcastingBottomSheet';
import { EntrySheet } from './EntrySheet';
import { LearnMoreRow } from './LearnMoreRow';
import { useSSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS.SETTINGS' });

const gear = <Icon name="Gear" size={22} />;

const useBroadcastText = (ssid?: Ssid) => {
  const { data: devices = [] } = useDevices({
    organizationId: useCurrentOrganizationId(),
    networkId: useCurrentNetworkId(),
  });
  if (ssid?.availableOnAllAps) return t('BROADCAST.ALL_AVAILABLE');
  const numberOfAPs = devices.filter(
    ({ productType, tags }) =>
      productType === 'wireless' && ssid?.availabilityTags?.some((tag) => tags.includes(tag)),
  ).length;
  return t(numberOfAPs > 1 ? 'BROADCAST.MANY_AP' : 'BROADCAST.ONE_AP', { numberOfAPs });
};

/** How a Wi-Fi network works. */
export const SettingsTab = () => {
  const { ssid } = useSSIDContext();
  const ssidNumber = ssid?.number;
  const networkId = useCurrentNetworkId();
  const { navigate } = useNewerNavigation();
  const broadcastSheet = useRef<BottomSheetMethods>(null);
  const vlanSheet = useRef<BottomSheetMethods>(null);
  const broadcast = useBroadcastText(ssid);
  const { mutateAsync, isPending } = useUpdateSsid();

  const storedVlan = ssid?.defaultVlanId?.toString();
  /** Absent as long as the stored id stands there. */
  const [typedVlan, setTypedVlan] = useState<string>();
  const vlan = typedVlan ?? storedVlan ?? '';

  const save = async (body: Partial<Ssid>) => {
    try {
      if (!ssid) throw new Error(I18n.t('SERVER_ERROR_TEXT'));
      await mutateAsync({ networkId, ssidNumber, body });
      vlanSheet.current?.dismiss();
      return true;
    } catch (failure) {
      await showFailure(failure);
      return false;
    }
  };
  const saveVlan = async () => {
    if (await save({ useVlanTagging: true, defaultVlanId: Number(vlan) })) setTypedVlan(undefined);
  };
  return (
    <Screen addDefaultPadding>
      <List>
        <List.Item
          title={t('WIRELESS_MODE.TITLE')}
          value={ssid?.ipAssignmentMode}
          leftAccessory={gear}
          onPress={() => ssid && navigate('WirelessMode', { ssidNumber: ssid.number })}
        />
        <List.Item
          title={t('RADIO_SETTINGS.TITLE')}
          value={ssid?.bandSelection}
          leftAccessory={gear}
          onPress={() => ssid && navigate('RadioSettings', { ssidNumber: ssid.number })}
        />
        <List.Item
          title={t('WPA_SETTINGS.TITLE')}
          value={ssid?.wpaEncryptionMode}
          leftAccessory={gear}
          onPress={() => ssid && navigate('WPASettings', { ssidNumber: ssid.number })}
        />
      </List>
      <List>
        <List.Item
          title={t('BROADCAST.TITLE')}
          value={broadcast}
          leftAccessory={gear}
          onPress={() => broadcastSheet.current?.present()}
        />
      </List>
      <List>
        <List.Item
          title={t('VLAN_TAGGING.TITLE')}
          description={t('VLAN_TAGGING.DESCRIPTION')}
          leftAccessory={gear}
          rightAccessory={
            <Toggle
              checked={ssid?.useVlanTagging}
              onValueChange={() => void save({ useVlanTagging: !ssid?.useVlanTagging })}
            />
          }
        />
        <List.Item
          title={storedVlan ?? 'Not Added'}
          rightAccessory={
            <Button.Icon
              icon="Pencil"
              aria-label={`${I18n.t('EDIT')} VLAN ID`}
              onPress={() => vlanSheet.current?.present()}
            />
          }
        />
      </List>
      <List>
        <List.Item
          title={t('DEVICES_COMMUNICATION.TITLE')}
          description={t('DEVICES_COMMUNICATION.DESCRIPTION')}
          leftAccessory={gear}
          rightAccessory={
            <Toggle
              checked={ssid?.c2cEnabled}
              onValueChange={() => void save({ c2cEnabled: !ssid?.c2cEnabled })}
            />
          }
        />
        <LearnMoreRow />
      </List>
      {ssid && <BroadcastingBottomSheet ref={broadcastSheet} ssid={ssid} />}
      <EntrySheet
        ref={vlanSheet}
        title="VLAN ID"
        placeholder={I18n.t('VLAN_TAGGING.VLAN_ID.PLACEHOLDER')}
        inputMode="numeric"
        entry={vlan}
        onChange={setTypedVlan}
        fault={validateVlanId(/^\d+$/.test(vlan) ? vlan : undefined)}
        onCancel={() => vlanSheet.current?.dismiss()}
        onReset={() => setTypedVlan(undefined)}
        onSave={saveVlan}
        isSaving={isPending}
      />
    </Screen>
  );
};
