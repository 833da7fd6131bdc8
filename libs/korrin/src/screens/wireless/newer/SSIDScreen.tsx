/*
 * Shows one SSID, picked by its number from the list of the current network, with two tabs and
 * header buttons that open bottom sheets. A context hands the same SSID to the tabs and the
 * sheets, so they change together when the list is read again. If a fresh list has no configured
 * SSID under this number, a notice with a way back replaces the page, and the header loses its
 * buttons.
 */
import { useSsids } from '@korrin/api/resources/ssids';
import { useNewerNavigation, useScreenParams } from '@korrin/components/navigation';
import { useOfferRetry } from '@korrin/components/useOfferRetry';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { EmptyState } from '@korrin/design/EmptyState';
import { Screen } from '@korrin/design/Screen';
import { TabView } from '@korrin/design/TabView';
import { Heading } from '@korrin/design/Text';
import { isUnconfiguredSSID, sharedPassword } from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useLayoutEffect, useRef } from 'react';
import { EditBottomSheet } from './EditBottomSheet';
import { PasswordBottomSheet } from './PasswordBottomSheet';
import { PreferencesTab } from './PreferencesTab';
import { SettingsTab } from './SettingsTab';
import { ShareBottomSheet } from './ShareBottomSheet';
import { SSIDContext } from './ssidContext';

const t = makeTranslator({ scope: 'SSID_SCREEN.TABS' });

/**
 * A function, so the titles are translated at render time and not at import.
 */
const tabs = () => ({
  preferences: { title: t('PREFERENCES.TITLE'), view: <PreferencesTab /> },
  settings: { title: t('SETTINGS.TITLE'), view: <SettingsTab /> },
});

/** One Wi-Fi network: what can be set, and the ways to rename it, share it and change its password. */
export const SSIDScreen = () => {
  const { ssidNumber } = useScreenParams<'Ssid'>();
  const navigation = useNewerNavigation();
  const reading = useSsids({ networkId: useCurrentNetworkId() });
  const ssids = reading.data;
  useOfferRetry(reading);
  // A deleted SSID can remain in the list as an unconfigured entry with the same number, so a
  // match on the number alone is not enough.
  const ssid = ssids?.find((one) => one.number === ssidNumber && !isUnconfiguredSSID(one));
  // A cached list may lack a new network, so wait for a fresh one.
  const isGone = ssids !== undefined && !ssid && reading.isFetchedAfterMount;
  const editSheet = useRef<BottomSheetMethods>(null);
  const shareSheet = useRef<BottomSheetMethods>(null);
  const passwordSheet = useRef<BottomSheetMethods>(null);

  // Reduced to a boolean, so the effect below runs again when a password appears or goes, but not
  // when one replaces another.
  const hasPassphrase = sharedPassword(ssid) !== undefined;
  // A layout effect, so the header is set before the new content is painted. The press handlers
  // read the refs only when pressed, so the sheets need not be dependencies.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () =>
        isGone ? null : (
          <Box flexDirection="row" gap="xs" paddingRight="xs">
            <Button.Icon
              icon="Pencil"
              aria-label={I18n.t('EDIT')}
              onPress={() => editSheet.current?.present()}
            />
            <Button.Icon
              icon="ShareNetwork"
              aria-label={I18n.t('SSID_SHARE.SHARE_BUTTON')}
              onPress={() => shareSheet.current?.present()}
            />
            {hasPassphrase && (
              <Button.Icon
                icon="Lock"
                aria-label={t('PREFERENCES.PASSWORD.TITLE')}
                onPress={() => passwordSheet.current?.present()}
              />
            )}
          </Box>
        ),
    });
  }, [navigation, hasPassphrase, isGone]);

  // Stands after all the hooks, because React needs them to run in the same order at each render.
  // The sheets are not mounted in this branch, so header buttons would have nothing to open.
  if (isGone) {
    return (
      <Screen.View>
        <EmptyState
          title={I18n.t('SSID_DETAILS.GONE')}
          action={{ text: I18n.t('CLOSE'), onPress: () => navigation.goBack() }}
        />
      </Screen.View>
    );
  }
  // `isLoading` is true only while there is no list at all. If a cached list lacks the SSID,
  // `isLoading` is false and `ssid` is still undefined until the fresh list arrives, so users of
  // the context must check `ssid` as well.
  return (
    <SSIDContext value={{ ssid, isLoading: !ssids, goToTab: () => {} }}>
      <Screen.View>
        <Box paddingHorizontal="md">
          <Heading size="h1">{ssid?.name}</Heading>
        </Box>
        <TabView tabs={tabs()} />
      </Screen.View>
      <EditBottomSheet bottomSheetRef={editSheet} />
      <ShareBottomSheet bottomSheetRef={shareSheet} />
      <PasswordBottomSheet bottomSheetRef={passwordSheet} />
    </SSIDContext>
  );
};

export default SSIDScreen;
