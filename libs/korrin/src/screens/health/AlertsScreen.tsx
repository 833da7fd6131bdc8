/*
 * Shows the alerts of the current site and opens the screen that fits the one pressed. Events,
 * site and clients are three separate queries, which `feedOf` combines into the items of the list.
 * Only the events decide whether the list is loading; the other two have fallbacks, and the feed
 * is built again when they arrive.
 */
import { useNetworkEvent } from '@korrin/api/resources/alerts';
import { useClients } from '@korrin/api/resources/clients';
import { useOrgNetwork } from '@korrin/api/resources/organizations';
import { useScreenNavigation } from '@korrin/components/navigation';
import { Button } from '@korrin/design/Button';
import { Screen } from '@korrin/design/Screen';
import { ALL_SSIDS } from '@korrin/domain/homeSsid';
import { checkHasAlertNotificationPermissions } from '@korrin/domain/notificationPermission';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId, useCurrentOrganizationId, useGlobalTimespan } from '@korrin/store/session';
import { useLayoutEffect } from 'react';
import { AlertFeedList } from './AlertFeedList';
import { type AlertSubject, feedOf } from './alertFeed';

/** Lists the alerts of the current site. */
const AlertsScreen = () => {
  const navigation = useScreenNavigation();
  const { navigate } = navigation;
  const networkId = useCurrentNetworkId();
  const events = useNetworkEvent({ networkId });
  const { data: network } = useOrgNetwork({ organizationId: useCurrentOrganizationId(), networkId });
  const { data: clients = [] } = useClients({ networkId, timespan: useGlobalTimespan() });

  // A layout effect puts the button into the header before the screen is painted, so it doesn't
  // appear late.
  useLayoutEffect(() => {
    const openSettings = async () => {
      // The permission is checked on each press, because the user can change it in the system
      // settings while this screen stays open. Anything but `granted` opens the settings with
      // `notificationsEnabled` as `false`, which lets them offer the request card.
      const permission = await checkHasAlertNotificationPermissions();
      navigation.navigate('AlertsSettings', { notificationsEnabled: permission === 'granted' });
    };
    navigation.setOptions({
      headerRight: () => (
        <Button.Icon icon="Gear" aria-label={I18n.t('SETTINGS_WORD')} onPress={() => void openSettings()} />
      ),
    });
  }, [navigation]);

  // Each kind of subject leads to its own screen. The usage list is opened for all SSIDs, since
  // the subject isn't tied to one here.
  const open = (subject: AlertSubject) => {
    switch (subject.kind) {
      case 'client':
        return navigate('ClientDetails', { id: subject.id ?? '' });
      case 'device':
        return navigate('HardwareDetails', { serialNumber: subject.serial });
      case 'guests':
        return navigate('LocationAnalytics');
      case 'usage':
        return navigate('ApplicationUsageList', { ssidNumber: ALL_SSIDS, ssidName: '' });
    }
  };
  return (
    <Screen.View testID="ALERTS_SCREEN">
      <AlertFeedList
        items={feedOf([{ network: { ...network, id: networkId ?? '' }, events: events.data ?? [], clients }])}
        loading={events.isLoading}
        emptyTitle={I18n.t('ALERTS_CENTER.EMPTY.NETWORK')}
        reading={events}
        onOpen={open}
      />
    </Screen.View>
  );
};

export default AlertsScreen;
