/*
 * Lists a site's SSIDs and leads on to a new one. The rows come from the store, which `load`
 * refreshes when the screen opens and when the user pulls the table down. The store's full list of
 * slots also decides if another SSID can be added, while the table shows only what `listedSsids`
 * picks from it. A row leads to the screen named in the override, if there is one, and gives it
 * the SSID's number and name.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { AddButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { showAlert } from '@korrin/domain/dialogs';
import { allRead } from '@korrin/domain/readings';
import { getSSIDtoAdd, listedSsids, maxSsidsMessage } from '@korrin/domain/ssidHelpers';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasQWDevices } from '@korrin/store/selectors/devices';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import type { ClientCounts } from '../home/clientCounts';
import { WirelessNetworkRow } from '../home/NetworkRows';
import { withClientCounts } from '../home/withClientCounts';

/**
 * Without an override the rows get no `onChoose`, and what a press does is left to
 * `WirelessNetworkRow`.
 */
export interface SSIDsListParams {
  /** What a row opens in place of the network's details. */
  detailsScreenOverride?: { name: 'SSIDConfigure' | 'NATBridge'; presentedModally?: boolean };
}

/** The Wi-Fi networks of the site, to look at or to choose one for a setting. */
const SSIDsList = ({
  detailsScreenOverride: override,
  clientCounts,
}: SSIDsListParams & { clientCounts?: ClientCounts }) => {
  const navigation = useScreenNavigation();
  const { getSsids, getSSIDSchedulesForCurrentNetwork } = useActions();
  const networkId = useRequiredNetworkId('SSIDsList');
  const ssids = useAppSelector(slimSsidsSelector);
  const hasAccessPoints = useAppSelector(hasQWDevices);
  // Reads the schedules along with the SSIDs and reports a failure in the `error` of its result.
  // The table's refresh uses it in this form.
  const load = () => allRead(getSsids(networkId), getSSIDSchedulesForCurrentNetwork());
  // Turns that `error` into a throw, as the reading would otherwise count a failed load as a
  // success.
  const reading = useReading(async () => {
    const { error } = await load();
    if (error) throw error;
  }, networkId);

  // Shared by the header button and the button of the empty list. If `getSSIDtoAdd` returns 3, the
  // form opens; if it returns -1, no slot is left and the alert names the limit.
  const add = () => {
    // If the SSID slots couldn't be loaded, the form opens anyway: the slots are loaded again before a network is created.
    if (ssids.length === 0 || getSSIDtoAdd(ssids) >= 0) navigation.navigate('CreateSSID');
    else showAlert(I18n.t('MAX_SSIDS_ERROR.TITLE'), maxSsidsMessage());
  };
  // Lets the header button check the latest SSIDs, although the effect below doesn't run again
  // when they change.
  const onAdd = useEffectEvent(add);
  // Keeps the answer from the first render, so the header button doesn't come or go while the
  // screen is open. The empty list, in contrast, follows the present value of `hasAccessPoints`.
  const [canAdd] = useState(hasAccessPoints);
  useLayoutEffect(() => {
    if (canAdd) navigation.setOptions({ headerRight: () => <AddButton onPress={() => onAdd()} /> });
  }, [navigation, canAdd]);

  return (
    <FullScreenContainerView>
      <KvoTable
        testID="SSIDS_LIST.TABLE"
        data={listedSsids(ssids)}
        reading={reading}
        keyExtractor={({ number }) => String(number)}
        onRefresh={load}
        refreshing={reading.isFetching}
        emptyComponent={
          <NextStepsMessage
            message={I18n.t(hasAccessPoints ? 'SSID_EMPTY_STATE.MESSAGE' : 'SSID_EMPTY_STATE_NO_QW.MESSAGE')}
            buttonText={hasAccessPoints ? I18n.t('SSID_EMPTY_STATE.BUTTON') : undefined}
            onPress={add}
          />
        }
        renderRow={(ssid, index) => (
          <WirelessNetworkRow
            ssid={ssid}
            idx={index}
            clientCounts={clientCounts}
            onChoose={
              override &&
              (({ number, name }) =>
                navigation.navigate(override.name, { ssidNumber: number, ssidName: name }))
            }
          />
        )}
      />
    </FullScreenContainerView>
  );
};

/**
 * The wrapper takes `SSIDsListParams` as its own parameters. `clientCounts` isn't one of them and
 * is optional in the list, so rows can be drawn before there are any counts.
 */
export default withClientCounts<SSIDsListParams>(SSIDsList);
