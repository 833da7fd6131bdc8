/*
 * Draws a table of the events of a network's security gateway, with a button in each row that may
 * offer a fix. One paged query feeds the whole table: its pages become the rows, its flags drive
 * the loading display and its `refetch` serves the refresh. The VLANs take another path: they are
 * loaded here, but nothing in the table uses the result directly. A failed query raises an alert
 * on top of what the table shows.
 */
import { type DeviceEvent, useDeviceEvents } from '@korrin/api/resources/networkEvents';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoTable } from '@korrin/components/KvoTable';
import { KvoText } from '@korrin/components/KvoText';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { useReading } from '@korrin/components/useReading';
import { SPACING } from '@korrin/domain/constants';
import { strictTimeFromNow } from '@korrin/domain/dates';
import { showAlert } from '@korrin/domain/dialogs';
import { ProductType } from '@korrin/domain/networks';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { FixEventProblemButton } from './FixEventProblemButton';

/**
 * An empty `clientDescription` falls back to the device name just like an absent one, because of
 * `||`. The test ID does the same: type `x` without a client on device `gw` gives
 * `FIX_EVENT_x_gw`, so two events of one type and source share an ID.
 */
const EventRow = ({ event }: { event: DeviceEvent }) => {
  const { clientDescription, clientId, deviceName, description, occurredAt, type } = event;
  return (
    <SimpleDisclosureRow>
      <View style={styles.line}>
        <KvoText screenStyles={styles.name}>{clientDescription || deviceName}</KvoText>
        <KvoText textStyle="smallSecondary">{strictTimeFromNow(occurredAt)}</KvoText>
      </View>
      <View style={styles.line}>
        <KvoText textStyle="smallSecondary" screenStyles={styles.name}>
          {description}
        </KvoText>
        <FixEventProblemButton event={event} testID={`FIX_EVENT_${type}_${clientId || deviceName}`} />
      </View>
    </SimpleDisclosureRow>
  );
};

/** Lists the latest 100 events in the security gateway's log. A button beside each event may propose a fix. */
const NetworkEventsListScreen = () => {
  const networkId = useCurrentNetworkId();
  const { getVlans } = useActions();
  // `FixEventProblemButton` needs the VLANs, which maybe no other screen has loaded yet.
  useReading(() => getVlans(), networkId);
  // The hook must run on each render, so a missing network is passed on as an empty string instead
  // of skipping the call.
  const events = useDeviceEvents({
    networkId: networkId ?? '',
    productType: ProductType.appliance,
    perPage: 100,
  });
  const { data, isLoading, isFetching, isError, refetch } = events;
  // Depends on `isError` alone, so that a render while the error lasts doesn't open the alert
  // again.
  useEffect(() => {
    if (isError) showAlert(I18n.t('ERROR'), I18n.t('SERVER_ERROR_TEXT'));
  }, [isError]);
  // Before the first page arrives, `data` is undefined and the table gets an empty list. The index
  // in the key keeps two events apart that have the same client, description and time.
  return (
    <FullScreenContainerView>
      <KvoTable
        data={data?.pages.flatMap(({ events }) => events) ?? []}
        keyExtractor={({ clientDescription, description, occurredAt }, index) =>
          `${clientDescription} ${description} ${occurredAt} ${index}`
        }
        renderRow={(event) => <EventRow event={event} />}
        hasSeparators
        reading={events}
        loading={isLoading || isFetching}
        loadingInitialData={isLoading}
        onRefresh={refetch}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', columnGap: SPACING.small },
  name: { flex: 1 },
});

export default NetworkEventsListScreen;
