/*
 * Lists the clients that a site's alert settings follow and lets the user stop following some of
 * them. `useTrackedClients` takes the rows from the settings and adds the online state and SSID
 * name from two further requests. The screen has two modes, switched by `isEditing`: viewing shows
 * a status per row, and editing shows checkboxes whose ticks are collected as MAC addresses in
 * `selected`. Both header buttons change their meaning with the mode, so they are set again from
 * an effect. A removal runs from the right button through a confirmation to the settings change,
 * and then returns to viewing.
 */
import { useAlertSettings } from '@korrin/api/resources/alerts';
import { useClients } from '@korrin/api/resources/clients';
import { useSsids } from '@korrin/api/resources/ssids';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { useTask } from '@korrin/components/useTask';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Checkbox } from '@korrin/design/Checkbox';
import { List } from '@korrin/design/List';
import { Screen } from '@korrin/design/Screen';
import { SearchBar } from '@korrin/design/SearchBar';
import { Status } from '@korrin/design/Status';
import { Text } from '@korrin/design/Text';
import { ALERT_BUTTONS, ask, showOkayAlert } from '@korrin/domain/dialogs';
import { filterData } from '@korrin/domain/listTools';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import {
  alertOf,
  followedClients,
  unfollowClients,
  useChangeAlertSettings,
} from '@korrin/store/alertSettings';
import { useGlobalTimespan } from '@korrin/store/session';
import { useEffectEvent, useLayoutEffect, useState } from 'react';

const t = makeTranslator({ scope: 'TRACK_CLIENT' });

/** Returns the tracked clients with their current state. */
const useTrackedClients = (networkId: string) => {
  const { data: ssids = [] } = useSsids({ networkId });
  const { data: clients = [] } = useClients({ networkId, timespan: useGlobalTimespan() });
  const reading = useAlertSettings({ networkId });
  const settings = reading.data;
  return {
    reading,
    hasAlert: Boolean(alertOf(settings?.alerts, 'clientConnectivity')),
    rows: followedClients(settings?.alerts).map(({ mac, name }) => {
      // Only clients reported for the global timespan can be found here. A tracked client that is
      // missing among them keeps its row, but counts as offline and has an empty SSID name.
      const client = clients.find((candidate) => candidate.mac === mac);
      // `connectedBy` is a number for a Wi-Fi network, but a text for a port.
      const ssid = ssids.find(({ number }) => number === client?.connectedBy);
      // `||` also replaces an empty name, so that a row always has a title as long as the address
      // is not empty.
      return { mac, name: name || mac, isOnline: client?.status === 'Online', ssidName: ssid?.name ?? '' };
    }),
  };
};

/** Lists the tracked clients. The site's alert is sent when one of them connects or disconnects. */
const TrackedClientsListScreen = () => {
  const { networkId } = useScreenParams<'TrackedClients'>();
  const navigation = useNewerNavigation();
  const { rows, reading, hasAlert } = useTrackedClients(networkId);
  const { mutateAsync } = useChangeAlertSettings();
  // The MAC addresses are passed in at the time of the call, so the task works on the selection
  // that was confirmed, not on one read later.
  const removal = useTask((macs: readonly string[]) =>
    mutateAsync({ networkId, change: unfollowClients(macs, { staysOn: true }) }),
  );
  const [isEditing, setIsEditing] = useState(false);
  const [searchText, setSearchText] = useState('');
  const [selected, setSelected] = useState<readonly string[]>([]);
  // The search looks at `name` alone. A client without a name can still be found, because its row
  // carries the MAC address there.
  const shown = filterData(rows, ['name'], searchText) ?? [];
  const isAllSelected = selected.length === shown.length;

  const untrack = async () => {
    const answer = await ask(t('CONFIRMATION_TITLE'), t('CONFIRMATION_SUBTITLE'), {
      negativeText: ALERT_BUTTONS.cancel,
      isDestructive: true,
    });
    // Anything but a clear yes ends here, with the selection and the editing mode unchanged.
    if (answer !== 'positive') return;
    // Without a `clientConnectivity` alert there are no settings to take the clients out of, so a
    // notice takes the place of the request.
    if (!hasAlert) return showOkayAlert(t('EMPTY'));
    // On a falsy result the ticks and the editing mode stay, so the same clients can be submitted
    // again without selecting them anew.
    if (!(await removal.run(selected))) return;
    setSelected([]);
    setIsEditing(false);
  };
  const leave = useEffectEvent(() => (isEditing ? setIsEditing(false) : navigation.goBack()));
  // The header effect does not depend on `selected`, so a plain closure would go stale. Going from
  // one ticked client to two leaves `isDisabled` false and the effect idle, yet the button must
  // remove both; the effect event sees the state of the latest render.
  const press = useEffectEvent(() => (isEditing ? void untrack() : setIsEditing(true)));
  // An empty selection only blocks the button while editing, because in viewing mode it merely
  // starts the editing. A running removal blocks it in both modes, which prevents a second one
  // from starting meanwhile.
  const isDisabled = rows.length === 0 || removal.isPending || (isEditing && selected.length === 0);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerLeft: () => <Button.Nav text={I18n.t(isEditing ? 'CANCEL' : 'DONE')} onPress={() => leave()} />,
      headerRight: () => (
        <Button.Nav
          // Without non-breaking spaces, the header would only leave room for the longest word.
          text={isEditing ? t('DONT_TRACK').replaceAll(' ', '\u00a0') : I18n.t('EDIT')}
          disabled={isDisabled}
          onPress={() => press()}
        />
      ),
    });
  }, [navigation, isEditing, isDisabled]);

  // Builds a new array either way, since React would not notice a change made inside the old one.
  const toggle = (mac: string) =>
    setSelected(selected.includes(mac) ? selected.filter((other) => other !== mac) : [...selected, mac]);
  return (
    <Screen.View gap="none">
      <Box padding="sm" gap="sm">
        <SearchBar placeholder={t('SEARCH_PLACEHOLDER')} value={searchText} onChangeText={setSearchText} />
        <Text>{t(isEditing ? 'DONT_TRACK_HELP_TEXT' : 'EDIT_HELP_TEXT')}</Text>
        {isEditing && shown.length > 0 && (
          <Checkbox
            checked={isAllSelected}
            onValueChange={() => setSelected(isAllSelected ? [] : shown.map(({ mac }) => mac))}
          >
            {t('SELECT_ALL')}
          </Checkbox>
        )}
      </Box>
      <Box flex={1}>
        <List.FlashList
          data={shown}
          label={isEditing ? undefined : t('LIST_LABEL', { numOfClients: shown.length })}
          reading={reading}
          getItemData={({ mac, name, isOnline, ssidName }) => ({
            title: name,
            description: t('LAST_CONNECTED', { ssidName }),
            leftAccessory: isEditing ? (
              <Checkbox checked={selected.includes(mac)} onValueChange={() => toggle(mac)} />
            ) : (
              <Status size={20} status={isOnline ? 'positive' : 'negative'} />
            ),
          })}
          emptyState={{ title: t(rows.length ? 'EMPTY_SEARCH' : 'EMPTY') }}
        />
      </Box>
    </Screen.View>
  );
};

export default TrackedClientsListScreen;
