import { useAppForeground } from '@korrin/components/appState';
import { useScreenNavigation } from '@korrin/components/navigation';
import { TimePicker } from '@korrin/components/TimePicker';
import { centredPage } from '@korrin/design/centredPage';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { config } from '@korrin/domain/buildConfig';
import { MAX_SSIDS, SPACING } from '@korrin/domain/constants';
import { isWeb } from '@korrin/platform/build';
import { withCodePush } from '@korrin/platform/scriptUpdates';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { encryptedNetworkIdSelector, isNetworkLate } from '@korrin/store/selectors/organizations';
import { getShouldAskForRating, timespanState } from '@korrin/store/selectors/preferences';
import { hasUpdatedWhatsNew } from '@korrin/store/selectors/root';
import { countUnreadFeatures } from '@korrin/store/selectors/whatsNew';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { SafeAreaView } from 'react-native-safe-area-context';
import { useUpdateHardwareBadge } from '../hardware/useUpdateHardwareBadge';
import { askForRating } from './askForRating';
import { AskForBioAuthBanner, WhatsNewBanner } from './HomeBanners';
import { DraggableHomeScreenCards } from './HomeCardList';
import { LocationRow, NetworkFilter } from './HomeHeader';
import { useHomeNetwork } from './homeNetwork';
import { useGetHomeScreenData } from './useGetHomeScreenData';
import { useHomeContent } from './useHomeContent';

/** Counts the visits to the home screen. At the fourth one, the user is asked for a rating. */
const useRatingPrompt = () => {
  const { increaseHomeVisits } = useActions();
  const shouldAsk = useAppSelector(getShouldAskForRating);
  useEffect(() => {
    if (config.useEphemeral) return;
    if (shouldAsk && !isWeb()) askForRating();
    increaseHomeVisits();
  }, [shouldAsk, increaseHomeVisits]);
};

interface Loading {
  isPending: boolean;
  /** Identifies the figures that are being loaded, by site, Wi-Fi network and period. */
  wanted: string;
  /** The error of the last load. The cards then show older data, if there is any. */
  failure?: unknown;
}

/** Loads the cards' data: at first, when the site, the Wi-Fi network or the period changes, and after `setReqPending(true)`. */
const useHomeData = () => {
  const { homeSSID, showingAllNetworks } = useHomeNetwork();
  const timespan = useAppSelector(timespanState);
  const eid = useAppSelector(encryptedNetworkIdSelector);
  const load = useGetHomeScreenData({ showingAllNetworks });
  const wanted = `${eid} ${homeSSID} ${timespan}`;
  const [loading, setLoading] = useState<Loading>({ isPending: true, wanted });
  if (loading.wanted !== wanted) setLoading({ isPending: true, wanted });

  const setReqPending = (isPending: boolean) => setLoading((current) => ({ ...current, isPending }));
  const reqPending = loading.isPending;
  // During a switch to another company, wait: the new company's server doesn't know the old site.
  const isLeaving = useAppSelector(isNetworkLate);
  useEffect(() => {
    if (!reqPending || isLeaving) return;
    let isLatest = true;
    const end = (failure?: unknown) => {
      if (isLatest) setLoading((current) => ({ ...current, isPending: false, failure }));
    };
    load().then(
      () => end(),
      (reason: unknown) => end(reason ?? 'No reason given'),
    );
    return () => {
      isLatest = false;
    };
  }, [reqPending, isLeaving, load]);
  return { reqPending, setReqPending, failure: loading.failure };
};

/** The first tab: shows the current company and site, and how the site is doing. */
const HomeScreen = () => {
  const { navigate } = useScreenNavigation();
  const { readWhatsNew, setHomeSSID, setTimespan } = useActions();
  const { backgroundSecondary } = useThemeColors().navigation;
  const { showingAllNetworks, slot, tellNetwork } = useHomeNetwork();
  const timespan = useAppSelector(timespanState);
  const isUpdated = useAppSelector(hasUpdatedWhatsNew);
  const unreadCount = useAppSelector(countUnreadFeatures);
  const data = useHomeData();
  // The app may have been in the background for hours, so load the data again.
  useAppForeground(() => data.setReqPending(true));
  const content = useHomeContent(data.reqPending);
  useRatingPrompt();
  useUpdateHardwareBadge();

  const isGone = !showingAllNetworks && !slot?.configured;
  useEffect(() => {
    if (isGone) setHomeSSID(MAX_SSIDS);
  }, [isGone, setHomeSSID]);

  const shouldHideWhatsNew = !isUpdated || unreadCount === 0;
  return (
    <SafeAreaView
      edges={['top']}
      testID="HOME_SCREEN"
      style={[styles.screen, { backgroundColor: backgroundSecondary }]}
    >
      <View {...centredPage(undefined)}>
        <LocationRow
          onPress={() => {
            tellNetwork();
            navigate('OrgChoose', { allowClose: true });
          }}
        />
        <NetworkFilter />
        {content === 'cards' ? (
          <TimePicker
            timespan={timespan}
            setTimespan={(seconds) => seconds && setTimespan(seconds)}
            disabled={data.reqPending}
          />
        ) : (
          <View style={styles.spacer} />
        )}
      </View>
      <DraggableHomeScreenCards {...data} />
      <WhatsNewBanner
        shouldHideWhatsNew={shouldHideWhatsNew}
        numOfUnreadFeatures={unreadCount}
        showWhatsNewListScreen={() => {
          readWhatsNew();
          tellNetwork();
          navigate('WhatsNewList');
        }}
      />
      <AskForBioAuthBanner shouldHideWhatsNew={shouldHideWhatsNew} />
    </SafeAreaView>
  );
};

const styles = StyleSheet.create({
  screen: { flex: 1 },
  spacer: { height: SPACING.default },
});

export default withCodePush(HomeScreen);
