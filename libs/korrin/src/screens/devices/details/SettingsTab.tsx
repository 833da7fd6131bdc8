/*
 * Lists the settings that can be changed for the device in the details context. Radio settings are
 * offered for access points, dynamic DNS for gateways, and the IP configuration for any device.
 * Most rows lead to another screen, but dynamic DNS opens a sheet that is mounted beside its row.
 */
import { useApplianceSettings } from '@korrin/api/resources/appliance';
import { useManagementInterface } from '@korrin/api/resources/deviceOperations';
import { useNewerNavigation } from '@korrin/components/navigation';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Icon } from '@korrin/design/Icon';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useRef } from 'react';
import { DynamicDnsBottomSheet } from './DynamicDnsBottomSheet';
import { useDeviceDetails } from './deviceDetailsContext';

const t = makeTranslator({ scope: 'DEVICE_SETTINGS_TAB' });

const gear = <Icon name="Gear" size={22} />;

const Choice = ({ children }: { children: string }) => (
  <Text size="p1" color="interact.text.base">
    {children}
  </Text>
);

export const SettingsTab = () => {
  const { device } = useDeviceDetails();
  const navigation = useNewerNavigation();
  const isAppliance = device?.productType === 'appliance';
  // Hooks have to run before the early return below, so the device may still be absent here.
  // `enabled` limits this query to gateways, as only their row shows its result.
  const { data: settings } = useApplianceSettings({ networkId: device?.networkId }, { enabled: isAppliance });
  // Fills the label at the right of the IP row, which stays empty until this has loaded. A missing
  // `wan1` is shown as DHCP, just like one without a static IP.
  const { data: addressing } = useManagementInterface(
    { serial: device?.serial },
    { enabled: device !== undefined },
  );
  // Stays null for other product types, because the sheet is rendered only for gateways.
  const dynamicDns = useRef<BottomSheetMethods>(null);

  if (!device) return null;
  return (
    <Screen addDefaultPadding>
      <List>
        {device.productType === 'wireless' && (
          <List.Item
            title={t('RADIO_SETTINGS')}
            leftAccessory={gear}
            onPress={() => navigation.navigate('WirelessRadioSettings', { device })}
          />
        )}
        <List.Item
          title={t('IP_CONFIG')}
          leftAccessory={gear}
          rightAccessory={
            addressing && <Choice>{addressing.wan1?.usingStaticIp ? t('STATIC_IP') : t('DHCP')}</Choice>
          }
          onPress={() => navigation.navigate('IPConfig', { device })}
        />
      </List>
      {isAppliance && (
        <>
          <List>
            <List.Item
              title={t('DYNAMIC_DNS')}
              description={settings?.dynamicDns.url}
              leftAccessory={gear}
              rightAccessory={<Choice>Change</Choice>}
              onPress={() => dynamicDns.current?.present()}
            />
          </List>
          <DynamicDnsBottomSheet ref={dynamicDns} networkId={device.networkId} />
        </>
      )}
    </Screen>
  );
};
