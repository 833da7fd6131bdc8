import { useSwitchPortStatus } from '@korrin/api/resources/switchPorts';
import { Waiting } from '@korrin/components/newer/Waiting';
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
import { TestConnectionBottomSheet } from '../details/TestConnectionBottomSheet';
import { CableTestBottomSheet } from './CableTestBottomSheet';
import { PortInfoCard } from './PortInfoCard';
import { SwitchPortDeviceClientCard } from './SwitchPortDeviceClientCard';
import { SwitchPortTagCard } from './SwitchPortTagCard';
import { useSwitchPortDetails } from './switchPortDetailsContext';
import { useNeighbour } from './useNeighbour';
import { VlanInfoCard } from './VlanInfoCard';

const t = makeTranslator({ scope: 'SWITCH_PORT_DETAILS.STATUS' });

const Figure = ({ value, caption }: { value: string; caption: string }) => (
  <Card.Well flex={1}>
    <Text size="p1" weight="bold">
      {value}
    </Text>
    <Text size="p3">{caption}</Text>
  </Card.Well>
);

/** What a port of a switch does just now. */
export const SwitchPortDetailsTab = () => {
  const { device, switchPort } = useSwitchPortDetails();
  const { data: status } = useSwitchPortStatus({ serialNumber: device?.serial, portId: switchPort?.portId });
  const neighbour = useNeighbour(status);
  const cableTest = useRef<BottomSheetMethods>(null);
  const poke = useRef<BottomSheetMethods>(null);
  if (!device || !switchPort || !status) return <Waiting />;
  const { usageInKb, powerUsageInWh, cdp } = status;
  const address = neighbour.device?.lanIp ?? neighbour.client?.ip ?? cdp?.address;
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
          disabled={!address}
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
      <TestConnectionBottomSheet
        ref={poke}
        deviceId={device.id}
        title={I18n.t('POKE_DEVICE.TITLE')}
        host={address ?? undefined}
      />
    </Screen>
  );
};
