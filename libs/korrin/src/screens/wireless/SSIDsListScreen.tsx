import { FullScreenContainerView } from '@korrin/components/containers';
import { AddButton } from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { showAlert } from '@korrin/domain/dialogs';
import { getSSIDtoAdd, listedSsids } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasQWDevices } from '@korrin/store/selectors/devices';
import { slimSsidsSelector } from '@korrin/store/selectors/ssids';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import type { ClientCounts } from '../home/clientCounts';
import { WirelessNetworkRow } from '../home/NetworkRows';
import { withClientCounts } from '../home/withClientCounts';

const t = makeTranslator({ scope: 'MAX_SSIDS_ERROR' });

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
  const [reqPending, setReqPending] = useState(true);

  const refresh = async () => {
    setReqPending(true);
    // Whatever fails, the rows show what the store holds.
    await Promise.allSettled([getSsids(networkId), getSSIDSchedulesForCurrentNetwork()]);
    setReqPending(false);
  };
  const start = useEffectEvent(refresh);
  useEffect(() => {
    void start();
  }, [networkId]);

  const add = () => {
    // Slots that could not be read are not taken; they are read again before something is created.
    if (ssids.length === 0 || getSSIDtoAdd(ssids) >= 0) navigation.navigate('CreateSSID');
    else showAlert(t('TITLE'), t('MESSAGE'));
  };
  const onAdd = useEffectEvent(add);
  const [canAdd] = useState(hasAccessPoints);
  useLayoutEffect(() => {
    if (canAdd) navigation.setOptions({ headerRight: () => <AddButton onPress={() => onAdd()} /> });
  }, [navigation, canAdd]);

  const rows = listedSsids(ssids);
  return (
    <FullScreenContainerView>
      {rows.length > 0 || reqPending ? (
        <KvoTable
          testID="SSIDS_LIST.TABLE"
          data={rows}
          keyExtractor={({ number }) => String(number)}
          onRefresh={refresh}
          refreshing={reqPending}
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
      ) : (
        <NextStepsMessage
          message={I18n.t(hasAccessPoints ? 'SSID_EMPTY_STATE.MESSAGE' : 'SSID_EMPTY_STATE_NO_QW.MESSAGE')}
          buttonText={hasAccessPoints ? I18n.t('SSID_EMPTY_STATE.BUTTON') : undefined}
          onPress={add}
        />
      )}
    </FullScreenContainerView>
  );
};

export default withClientCounts<SSIDsListParams>(SSIDsList);
