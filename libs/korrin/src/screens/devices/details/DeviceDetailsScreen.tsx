/*
 * Finds a device by its serial number and shows it under three tabs, with buttons in the header
 * for editing and for its location. The tabs receive the device, and a way to switch tabs, through
 * a context. The edit sheet lives here, outside the tabs, and reports back when a deletion starts
 * and ends. In between, a copy of the device kept in state holds the screen together.
 */
import { queryClient } from '@korrin/api/queries';
import { type Device, useDeviceBySerial } from '@korrin/api/resources/devices';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Screen } from '@korrin/design/Screen';
import { TabView, type TabViewMethods } from '@korrin/design/TabView';
import { Heading, Text } from '@korrin/design/Text';
import { deviceName } from '@korrin/domain/deviceModels';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { useEffect, useLayoutEffect, useRef, useState } from 'react';
import { NotThere } from '../NotThere';
import { useSiteDevice } from '../useSiteDevice';
import { DetailsTab } from './DetailsTab';
import { DeviceDetailsContext, type DeviceTab } from './deviceDetailsContext';
import { EditBottomSheet } from './EditBottomSheet';
import { InsightsTab } from './InsightsTab';
import { SettingsTab } from './SettingsTab';

const t = makeTranslator({ scope: 'TAB_TITLES' });

/**
 * These elements are created once, when the module loads, so they can't take the device as a prop
 * and read it from the context instead. The `satisfies` clause makes a missing tab a type error.
 */
const tabs = {
  details: { title: t('DETAILS'), testID: 'DETAILS_TABVIEW_TAB', view: <DetailsTab /> },
  insight: { title: t('INSIGHTS'), testID: 'INSIGHTS_TABVIEW_TAB', view: <InsightsTab /> },
  settings: { title: t('SETTINGS'), testID: 'SETTINGS_TABVIEW_TAB', view: <SettingsTab /> },
} satisfies Record<DeviceTab, object>;

/** One device: how it is doing, who uses it, and what can be set. */
export const DeviceDetailsScreen = () => {
  const { serial } = useScreenParams<'DeviceDetails'>();
  const navigation = useNewerNavigation();
  const tabView = useRef<TabViewMethods>(null);
  const editSheet = useRef<BottomSheetMethods>(null);

  const reading = useSiteDevice(serial);
  // A device is deleted in two steps. After the first, no list contains it any more. It's kept here, in case the user has to
  // retry the second step.
  const [deleted, setDeleted] = useState<Device>();
  // Fresh data wins over the kept copy, which matters only once the device has gone from the
  // reading.
  const device = reading.data ?? deleted;
  const currentNetworkId = useCurrentNetworkId();
  // The site is that of the device, which needn't be the current one. Its id is unknown until the
  // device has been read.
  const site = useOrgNetwork({ organizationId: useCurrentOrganizationId(), networkId: device?.networkId });

  // The key must be the one that the hook itself uses, or the other screen wouldn't find the
  // result in the cache. `prefetchQuery` doesn't reject when the request fails, so its promise can
  // be ignored.
  useEffect(() => {
    // Loads the device's location in advance, for the screen `DeviceMountLocation`.
    void queryClient.prefetchQuery({
      queryKey: useDeviceBySerial.queryKey({ serial }),
      queryFn: useDeviceBySerial.queryFn({ serial }),
    });
  }, [serial]);

  // The location button captures `serial`, so the header has to be set again when it changes. The
  // ref of the edit sheet needs no such care, as it is read at the moment of the press.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <Box flexDirection="row" gap="xs" paddingRight="xs">
          <Button.Icon
            icon="Pencil"
            aria-label={I18n.t('EDIT')}
            onPress={() => editSheet.current?.present()}
          />
          <Button.Icon
            icon="MapPin"
            aria-label={I18n.t('DEVICE_DETAILS.LOCATION')}
            onPress={() => navigation.navigate('DeviceMountLocation', { serialNumber: serial })}
          />
        </Box>
      ),
    });
  }, [navigation, serial]);

  // Reached without a device only if none was read and no deletion has started. Without the kept
  // copy, this return would unmount the edit sheet halfway through a deletion, and with it the
  // chance to try again.
  if (!device) return <NotThere reading={[reading]} />;
  // `goToTab` goes through the ref and does nothing until the tab view is mounted. The name of the
  // site appears if the device belongs to another site than the current one, which includes the
  // case that none is chosen. After a deletion the screen goes back only while it has the focus,
  // so that a user who has already moved on stays where they are.
  return (
    <DeviceDetailsContext value={{ device, goToTab: (tab) => tabView.current?.goToTab(tab) }}>
      <Screen.View>
        <Box paddingHorizontal="md">
          <Heading size="h1">{deviceName(device) || device.mac}</Heading>
          {/* Names the site, since hardware of different sites may have the same name. */}
          {device.networkId !== currentNetworkId && <Text color="light">{site.data?.name}</Text>}
        </Box>
        <TabView ref={tabView} tabs={tabs} />
      </Screen.View>
      <EditBottomSheet
        ref={editSheet}
        device={device}
        onDelete={() => setDeleted(device)}
        onDeleted={() => navigation.isFocused() && navigation.goBack()}
      />
    </DeviceDetailsContext>
  );
};

export default DeviceDetailsScreen;
