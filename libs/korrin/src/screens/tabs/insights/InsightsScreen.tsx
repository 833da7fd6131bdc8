/*
 * Lays out the insights tab: pickers for the time span and the Wi-Fi network, then the cards with
 * figures. The visitor card appears only when the site has access points and its location
 * analytics are on. The cards fetch their own data, so the screen passes nothing down to them.
 */
import { useDevices } from '@korrin/api/resources/devices';
import { useGetWirelessSettings } from '@korrin/api/resources/ssidPolicies';
import { Screen } from '@korrin/design/Screen';
import { PickerCard } from '@korrin/design/shared/PickerCard';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId } from '@korrin/store/session';
import { ApplicationUsageCard } from './ApplicationUsageCard';
import { NetworkUsageCard } from './NetworkUsageCard';
import { PresenceReportCard } from './PresenceReportCard';
import { SSIDPickerCard } from './SSIDPickerCard';

/** Whether the access points of the current site count the people near them. */
const useCountsVisitors = (): boolean => {
  const networkId = useCurrentNetworkId();
  // `select` reduces the devices to a yes or no. Until they have loaded the answer is no.
  const { data: hasAccessPoint = false } = useDevices(
    { organizationId: useCurrentOrganizationId(), networkId, productTypes: ['wireless'] },
    { select: (devices) => devices.length > 0 },
  );
  const { data: settings } = useGetWirelessSettings({ networkId }, { enabled: hasAccessPoint });
  // Settings that haven't loaded count as off, so the card appears late rather than vanishing
  // again.
  return hasAccessPoint && settings?.locationAnalyticsEnabled === true;
};

/** Who came to the current site, how much they used its network, and what for. */
export const InsightsScreen = () => {
  const countsVisitors = useCountsVisitors();
  return (
    <Screen addDefaultPadding>
      <PickerCard.Time title={I18n.t('TIMEPICKER_TITLE')} />
      <SSIDPickerCard />
      {countsVisitors && <PresenceReportCard />}
      <NetworkUsageCard />
      <ApplicationUsageCard />
    </Screen>
  );
};

export default InsightsScreen;
