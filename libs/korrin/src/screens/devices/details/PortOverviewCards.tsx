/*
 * Shows the number of active and alerting ports of a gateway or a switch on a card that leads to
 * the port list. Two exported cards gather the figures from their own sources and pass them to one
 * shared component, which handles layout and navigation. Pressing a count opens the list with a
 * matching filter, and pressing the card opens it without one.
 */
import type { Device } from '@korrin/api/resources/devices';
import { useSwitchPortJson } from '@korrin/api/resources/switchPorts';
import { useNewerNavigation } from '@korrin/components/navigation';
import { Card } from '@korrin/design/Card';
import { switchportActiveCount, switchportAlertingCount } from '@korrin/domain/newerPortStatus';
import { I18n } from '@korrin/i18n/translator';
import { usePortStatuses, useSwitchPortStatuses } from '@korrin/store/liveTools/feeds';
import { useGlobalTimespan } from '@korrin/store/session';
import { CountWell } from '../CountWell';
import type { StatusFilter } from '../ports/portStatuses';

interface PortCountsProps {
  device: Device;
  route: 'AppliancePortsList' | 'SwitchPortsList';
  isLoading: boolean;
  active: number;
  alerting: number;
}

const PortCounts = ({ device, route, isLoading, active, alerting }: PortCountsProps) => {
  const navigation = useNewerNavigation();
  // Returns a press handler instead of navigating at once, so it has to be called while rendering.
  // `open()` leaves `statusFilters` undefined, and `open(['online'])` preselects that filter.
  const open = (statusFilters?: StatusFilter[]) => () =>
    navigation.navigate(route, { device, statusFilters });
  return (
    <Card loading={isLoading} loadingContentHeight="large" onPress={open()}>
      <Card.Header title={I18n.t('PORTS_WORD')} />
      <Card.Content flexDirection="row" gap="xs">
        <CountWell count={active} label={I18n.t('ACTIVE')} status="positive" onPress={open(['online'])} />
        {/* The filter "offline" of the port list finds the ports that have trouble. */}
        <CountWell
          count={alerting}
          label={I18n.t('ALERTING')}
          status="negative"
          onPress={open(['offline'])}
        />
      </Card.Content>
    </Card>
  );
};

/** How many ports of a security gateway are in use. Unlike a switch, a gateway reports no trouble with its ports. */
export const AppliancePortOverviewCard = ({ device }: { device: Device }) => {
  // Undefined until the first statuses arrive, which the card shows as loading. Only a `carrier`
  // of exactly `true` counts, so ports with true, false and undefined give 1.
  const ports = usePortStatuses(device.id);
  return (
    <PortCounts
      device={device}
      route="AppliancePortsList"
      isLoading={!ports}
      active={ports?.filter(({ carrier }) => carrier === true).length ?? 0}
      alerting={0}
    />
  );
};

/** How many ports of a switch are in use, and how many have trouble. */
export const SwitchPortOverviewCard = ({ device }: { device: Device }) => {
  // The active count comes from this live feed and the alerting count from the query below, which
  // depends on the global timespan. The card keeps loading until both have answered.
  const live = useSwitchPortStatuses(device.id);
  const { data: ports, isLoading } = useSwitchPortJson({
    nodeId: device.id,
    eid: device.networkEid,
    timespan: useGlobalTimespan(),
  });
  return (
    <PortCounts
      device={device}
      route="SwitchPortsList"
      isLoading={!live || isLoading}
      active={switchportActiveCount(Object.values(live ?? {}))}
      alerting={switchportAlertingCount(Object.values(ports ?? {}))}
    />
  );
};
