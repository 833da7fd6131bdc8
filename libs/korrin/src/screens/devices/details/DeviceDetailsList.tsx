/*
 * Builds the rows of facts about a device and renders them as one list. Some come straight from
 * the device and its status, while firmware, radio channels and the host name need further
 * readings that depend on the product type. Facts without a value are left out instead of being
 * shown blank. The firmware rows come from a hook of their own, which also adds the actions that
 * go with them.
 */
import { useApplianceSettings, useFirmwareUpgrades } from '@korrin/api/resources/appliance';
import { useRadioStatus } from '@korrin/api/resources/deviceOperations';
import type { Device, DeviceStatus } from '@korrin/api/resources/devices';
import { useNewerNavigation } from '@korrin/components/navigation';
import { List, type ListItemProps } from '@korrin/design/List';
import { navRef } from '@korrin/domain/navRef';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { getFirmwareState } from './firmwareState';

const t = makeTranslator({ scope: 'NODE_INFO' });

/**
 * With `initial: false` the first screen of the tab is kept below the opened one, so going back
 * leads there.
 */
const openSupportCases = () => navRef.navigate('HelpTab', { screen: 'SupportCasesList', initial: false });

/**
 * Returns the firmware rows and whether they are still loading. If the latest version is known, it
 * is listed beside the running one. If not, the user gets a row that leads to the support cases.
 */
const useFirmwareRows = (device: Device) => {
  const navigation = useNewerNavigation();
  const { networkId } = device;
  const { data: upgrades, isLoading } = useFirmwareUpgrades({ networkId });
  const { running, latest, canUpgrade } = getFirmwareState(device, upgrades);
  // `last` marks the value row that is followed by a row to press: the latest version if an
  // upgrade can be scheduled, or the running version ahead of the support row.
  const rows: ListItemProps[] = latest
    ? [
        { title: I18n.t('FIRMWARE_UPDATES.CURRENT'), value: running },
        { title: I18n.t('FIRMWARE_UPDATES.LATEST'), value: latest, last: canUpgrade },
      ]
    : [
        { title: I18n.t('FIRMWARE.TITLE'), value: running, last: true },
        { title: I18n.t('RESOURCES_RESULTS.OPEN_CASE_BUTTON'), onPress: openSupportCases },
      ];
  // Has to come after the rows above, because the schedule belongs at the end.
  if (canUpgrade) {
    rows.push({
      title: I18n.t('FIRMWARE_UPDATES.SCHEDULE'),
      onPress: () => navigation.navigate('FirmwareUpgrade', { networkId }),
    });
  }
  // A device that reports no firmware gets no firmware rows, not even the one for support.
  return { rows: device.firmware ? rows : [], isLoading };
};

interface DeviceDetailsListProps {
  device: Device;
  deviceStatus: Pick<DeviceStatus, 'lanIp' | 'publicIp'>;
}

export const DeviceDetailsList = ({ device, deviceStatus }: DeviceDetailsListProps) => {
  const { serial, productType, networkId } = device;
  const isAppliance = productType === 'appliance';
  const isWireless = productType === 'wireless';
  const firmware = useFirmwareRows(device);
  // Hooks can't be called conditionally, so these two run for every device and `enabled` keeps
  // them from asking for data that doesn't apply to its type.
  const { data: settings } = useApplianceSettings({ networkId }, { enabled: isAppliance });
  const { data: radios = [] } = useRadioStatus({ serial }, { enabled: isWireless && Boolean(serial) });
  // Radios on channels 6 and 36 give the text 6, 36 in the row below. An empty list gives an empty
  // text, which drops the row.
  const channels = isWireless ? radios.map(({ channelSettings }) => channelSettings.baseChannel) : [];

  // Returns a list of one row or none, so that it can be spread into the rows. Null, undefined and
  // empty text all count as unknown.
  const known = (title: string, value: string | null | undefined): ListItemProps[] =>
    value ? [{ title, value }] : [];
  // The titles serve as React keys below, so no two rows may share one.
  const rows: ListItemProps[] = [
    { title: t('MODEL'), value: device.model },
    { title: t('SERIAL'), value: serial },
    { title: t('MAC_ADDRESS'), value: device.mac },
    ...known(t('LAN_IP'), deviceStatus.lanIp),
    ...known(t('PUBLIC_IP'), deviceStatus.publicIp),
    ...known(t('CHANNELS'), channels.join(', ')),
    ...known(t('NOTES'), device.notes),
    ...firmware.rows,
  ];
  const hostname = isAppliance ? settings?.dynamicDns.url : undefined;
  // Shown below the title, since a host name doesn't fit beside it on a phone.
  if (hostname) rows.push({ title: t('HOSTNAME'), description: hostname, copyableValue: hostname });
  // While the firmware is loading, the list gets as many placeholder rows as there are rows so
  // far, which keeps its height from jumping much.
  return (
    <List loading={firmware.isLoading && { numberOfRows: rows.length }}>
      {rows.map((row) => (
        <List.Item key={row.title} {...row} />
      ))}
    </List>
  );
};
