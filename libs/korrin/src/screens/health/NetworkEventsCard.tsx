/*
 * Counts the events of the current network's appliance and shows the number in a tile that opens
 * the list of events. The card runs the query and adds up its pages; the tile only displays the
 * result.
 */
import { useDeviceEvents } from '@korrin/api/resources/networkEvents';
import { useScreenNavigation } from '@korrin/components/navigation';
import { QuickStatusBox } from '@korrin/components/QuickStatusBox';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { GeneralStatus } from '@korrin/domain/enums';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { useCurrentNetworkId } from '@korrin/store/session';

const t = makeTranslator({ scope: 'NETWORK_EVENTS_CARD' });

/** `numberOfEvents` is `undefined` if the log couldn't be read. */
export const NetworkEventsCount = ({ numberOfEvents }: { numberOfEvents?: number }) => {
  const { navigate } = useScreenNavigation();
  // Zero and unknown differ: 0 is shown as a number with a good status, while `undefined` becomes
  // a dash without a status.
  return (
    <QuickStatusBox
      value={numberOfEvents ?? '-'}
      subText={t('NUMBER')}
      status={numberOfEvents === undefined ? undefined : GeneralStatus.good}
      onPress={() => navigate('NetworkEventsList')}
    />
  );
};

/** The number of events in the security gateway's log, up to 1000. */
export const NetworkEventsCard = () => {
  const { data, isLoading } = useDeviceEvents({
    networkId: useCurrentNetworkId() ?? '',
    productType: ProductType.appliance,
    perPage: 1000,
  });
  // Adds up the events of the pages loaded so far: two pages with 3 and 2 events give 5. Without
  // data, the optional chaining yields `undefined` rather than 0, which the tile relies on to show
  // its dash.
  return (
    <SummaryCard heading={t('HEADING')} subheading={t('SUBHEADING')} loading={isLoading}>
      <NetworkEventsCount
        numberOfEvents={data?.pages.reduce((count, { events }) => count + events.length, 0)}
      />
    </SummaryCard>
  );
};

export default NetworkEventsCard;
