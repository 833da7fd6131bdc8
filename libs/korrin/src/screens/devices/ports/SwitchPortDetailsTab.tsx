/*
 * Shows live figures, the connected neighbour, tags and VLANs of the port in the context, and
 * opens the sheets for the cable test and for poking. The status is read here once and handed to
 * the cards and to `usePokeHosts`, so they all describe the same moment. The tag card is
 * different: it takes its data from the context itself. All hooks run before the checks for
 * missing data, which is why they are called with values that may be undefined.
 */
import { useSwitchPortStatus } from '@korrin/api/resources/switchPorts';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Card } from '@korrin/design/Card';
import { Screen } from '@korrin/design/Screen';
import { Text } from '@korrin/design/Text';
import { formatKibibytes } from '@korrin/domain/traffic';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useRef } from 'react';
import { NotThere } from '../NotThere';
import { CableTestBottomSheet } from './CableTestBottomSheet';
import { PokeBottomSheet } from './PokeBottomSheet';
import { PortInfoCard } from './PortInfoCard';
import { SwitchPortDeviceClientCard } from './SwitchPortDeviceClientCard';
import { SwitchPortTagCard } from './SwitchPortTagCard';
import { useSwitchPortDetails } from './switchPortDetailsContext';
import { usePokeHosts } from './useNeighbour';
import { VlanInfoCard } from './VlanInfoCard';

const t = makeTranslator({ scope: 'SWITCH_PORT_DETAILS.STATUS' });

/**
 * A value above its caption. With `flex={1}`, two figures share the row equally and a single one
 * fills it.
 */
const Figure = ({ value, caption }: { value: string; caption: string }) => (
  <Card.Well flex={1}>
    <Text size="p1" weight="bold">
      {value}
    </Text>
    <Text size="p3">{caption}</Text>
  </Card.Well>
);

/** The current state of a switch port and what is connected to it, with tools to test both. */
export const SwitchPortDetailsTab = () => {
  const { device, switchPort } = useSwitchPortDetails();
  const reading = useSwitchPortStatus({ serialNumber: device?.serial, portId: switchPort?.portId });
  const status = reading.data;
  // The hosts that can be poked, derived from the status. An empty list disables the button for
  // the poke sheet, and the same list is passed to that sheet.
  const hosts = usePokeHosts(device?.serial, status);
  // Each sheet is mounted together with the content and stays closed until its button calls
  // `present()`.
  const cableTest = useRef<BottomSheetMethods>(null);
  const poke = useRef<BottomSheetMethods>(null);
  // These checks must come after the hooks above. Without a device or a port there is nothing to
  // describe, so the tab stays blank.
  if (!device || !switchPort) return null;
  // Here the port is known but its status isn't, so `NotThere` gets the reading of the status.
  if (!status) return <NotThere reading={[reading]} />;
  // The two figures treat missing data differently. Missing usage is shown as a total of 0, while
  // a missing power value hides its figure. A power value of 0 is still shown, because the check
  // is for `undefined` and not for a falsy value.
  const { usageInKb, powerUsageInWh } = status;
  return (
    <Screen addDefaultPadding>
      <Box flexDirection="row" flexWrap="wrap" gap="xs">
        <Button
          kind="secondary"
          text={I18n.t('CABLE_TEST.TEST_CABLE')}
          onPress={() => cableTest.current?.present()}
        />
        <Button
          kind="secondary"
          text={I18n.t('POKE_DEVICE.TITLE')}
          disabled={hosts.length === 0}
          onPress={() => poke.current?.present()}
        />
      </Box>
      <Card>
        <Card.Header title={I18n.t('PORTS.LIVE_INFO')} />
        <Card.Content flexDirection="row" gap="xs">
          <Figure
            value={t('USAGE.VALUE', { total: formatKibibytes(usageInKb?.total ?? 0) })}
            caption={I18n.t('PORTS.CURRENT_USAGE')}
          />
          {powerUsageInWh !== undefined && (
            <Figure value={t('POE_USAGE.VALUE', { value: powerUsageInWh })} caption="Power consumption" />
          )}
        </Card.Content>
      </Card>
      <SwitchPortDeviceClientCard switchPortStatus={status} />
      <PortInfoCard portInfo={status} />
      <SwitchPortTagCard />
      <VlanInfoCard switchPort={switchPort} />
      <CableTestBottomSheet ref={cableTest} deviceId={device.id} portIds={[switchPort.portId]} />
      <PokeBottomSheet ref={poke} deviceId={device.id} portId={switchPort.portId} hosts={hosts} />
    </Screen>
  );
};
