/*
 * Joins the device from the surrounding context with its entry in the status list of its site, and
 * lays out the cards and tools for it. The three test tools are bottom sheets that are rendered
 * with the tab and opened through refs by the buttons at the top. Which port card appears depends
 * on the product type. Nothing is drawn without a device, and a placeholder stands in while its
 * status is missing.
 */
import { useDeviceStatuses } from '@korrin/api/resources/devices';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Screen } from '@korrin/design/Screen';
import { I18n } from '@korrin/i18n/translator';
import { DeviceIllustration } from '@korrin/images/DeviceIllustration';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useRef } from 'react';
import { NotThere } from '../NotThere';
import { BlinkLedBottomSheet } from './BlinkLedBottomSheet';
import { ConnectivityCard } from './ConnectivityCard';
import { DeviceDetailsList } from './DeviceDetailsList';
import { useDeviceDetails } from './deviceDetailsContext';
import { AppliancePortOverviewCard, SwitchPortOverviewCard } from './PortOverviewCards';
import { RebootBottomSheet } from './RebootBottomSheet';
import { TestConnectionBottomSheet } from './TestConnectionBottomSheet';

/** The status and the details of a device, and tools to test it. */
export const DetailsTab = () => {
  const { device } = useDeviceDetails();
  // Reads the statuses of the whole site rather than of one device. The entry for this device is
  // picked out by its serial number further down.
  const statuses = useDeviceStatuses({
    organizationId: useCurrentOrganizationId(),
    networkIds: device && [device.networkId],
  });
  // The buttons open the sheets through these refs. The sheets themselves are rendered at the end
  // of the tab, out of the flow of the cards.
  const connectionTest = useRef<BottomSheetMethods>(null);
  const reboot = useRef<BottomSheetMethods>(null);
  const blink = useRef<BottomSheetMethods>(null);

  // Undefined while the statuses are loading, after a failed reading, and if the site no longer
  // lists the device.
  const deviceStatus = statuses.data?.find(({ serial }) => serial === device?.serial);
  // The early returns have to stay below the hooks, since React needs the same hooks in the same
  // order in every render.
  if (!device) return null;
  // `NotThere` tells the cases apart: it says that the device wasn't found if the reading
  // succeeded and is at rest, and otherwise shows the state of the reading.
  if (!deviceStatus) return <NotThere reading={[statuses]} />;
  // Appliances and switches get a port card of their own. Other types, such as wireless, get none.
  const { id, serial, model, productType } = device;
  return (
    <Screen addDefaultPadding>
      <Box flexDirection="row" flexWrap="wrap" gap="xs">
        <Button
          kind="secondary"
          text={I18n.t('DEVICE_DETAILS_TAB.TEST_CONNECTION')}
          onPress={() => connectionTest.current?.present()}
        />
        <Button kind="secondary" text={I18n.t('REBOOT')} onPress={() => reboot.current?.present()} />
        <Button
          kind="secondary"
          text={I18n.t('LIVE_TOOLS.BLINK_LED')}
          onPress={() => blink.current?.present()}
        />
      </Box>
      <ConnectivityCard deviceStatus={deviceStatus} />
      {productType === 'appliance' && <AppliancePortOverviewCard device={device} />}
      {productType === 'switch' && <SwitchPortOverviewCard device={device} />}
      <Card>
        <Card.Well alignItems="center">
          <DeviceIllustration model={model} size="large" />
        </Card.Well>
      </Card>
      <TestConnectionBottomSheet ref={connectionTest} deviceId={id} />
      <DeviceDetailsList device={device} deviceStatus={deviceStatus} />
      <RebootBottomSheet ref={reboot} serial={serial} model={model} networkId={device.networkId} />
      <BlinkLedBottomSheet ref={blink} serial={serial} model={model} />
    </Screen>
  );
};
