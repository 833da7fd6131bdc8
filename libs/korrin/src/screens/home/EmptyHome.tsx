import { workFor } from '@korrin/api/belonging';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoData } from '@korrin/components/placeholders';
import { useTask } from '@korrin/components/useTask';
import { SPACING } from '@korrin/domain/constants';
import { confirmDeleteWarning } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { deleteEmptyNetwork } from '@korrin/store/actions/deleteEmptyNetwork';
import { openAtNetwork } from '@korrin/store/actions/openRoute';
import { findNetwork } from '@korrin/store/actions/switchOrganization';
import { useAppDispatch, useAppSelector } from '@korrin/store/hooks';
import { currentNetworkSelector } from '@korrin/store/selectors/networkSettings';
import { getArrivedNetwork, getOrgNetworksCount } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type NavigationState, useIsFocused } from '@react-navigation/native';
import { useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { useHomeNetwork } from './homeNetwork';
import type { HomeContent } from './useHomeContent';

const t = makeTranslator({ scope: 'HOME.DELETE' });

/** Deletes the current site if it really has no hardware. Then the user chooses another site. */
export const useSiteDeletion = () => {
  const { navigate } = useScreenNavigation();
  const dispatch = useAppDispatch();
  const { tellNetwork } = useHomeNetwork();
  const networkId = useCurrentNetworkId();
  return useTask(async () => {
    if (!networkId) throw new Error();
    const { isWanted } = workFor('network');
    await dispatch(deleteEmptyNetwork(networkId));
    void analytics.logEvent('delete_new_network');
    // If the user has switched to another site meanwhile, there is nothing to choose.
    if (!isWanted()) return;
    tellNetwork();
    navigate('OrgChoose', { allowClose: false });
  });
};

/** Moves to another site if another administrator has deleted the current one, because its data can't be read any more. */
export const useSiteLoss = (isDeleting: boolean): void => {
  const navigation = useScreenNavigation();
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const isListed = useAppSelector((state) => getArrivedNetwork(state) !== undefined);
  const [wasListed, setWasListed] = useState(isListed);
  if (isListed && !wasListed) setWasListed(true);
  // During a deletion on this screen, don't choose another site: the user does that next.
  const isLost = wasListed && !isListed && !isDeleting;
  useEffect(() => {
    if (isLost && isFocused && navigation.isFocused()) void dispatch(findNetwork());
  }, [isLost, isFocused, navigation, dispatch]);
  // In a browser, the side bar leads to the app's other tabs even before the user has chosen the next site. They must not show
  // the deleted site.
  const next = useAppSelector(currentNetworkSelector);
  const openAtNext = useEffectEvent(({ index, routes }: NavigationState) => {
    if (isLost && next) dispatch(openAtNetwork(next, routes[index].name));
  });
  useEffect(() => {
    const tabs = navigation.getParent();
    return tabs?.addListener('blur', () => openAtNext(tabs.getState()));
  }, [navigation]);
};

const NoHardware = ({ deleteSite }: { deleteSite: () => void }) => {
  const { navigate } = useScreenNavigation();
  const { tellNetwork } = useHomeNetwork();
  const canDelete = useAppSelector(getOrgNetworksCount) > 1;
  return (
    <NextStepsMessage
      message={I18n.t('HARDWARE_EMPTY_STATE.MESSAGE')}
      buttonText={I18n.t('HARDWARE_EMPTY_STATE.BUTTON')}
      onPress={() => {
        tellNetwork();
        navigate('AddHardware', { isOnboarding: false });
      }}
      deleteText={canDelete ? t('BUTTON') : undefined}
      deleteAction={() => confirmDeleteWarning(deleteSite, t('CONFIRM'))}
    />
  );
};

/** Offers to add a site, because a company needs one before it can have hardware. */
export const NoSite = () => {
  const { navigate } = useScreenNavigation();
  return (
    <NextStepsMessage
      message={I18n.t('SITE_EMPTY_STATE.MESSAGE')}
      buttonText={I18n.t('CREATE_SITE.BUTTON')}
      onPress={() => navigate('CreateNetwork')}
    />
  );
};

interface NothingReadProps {
  content: 'noSite' | 'unread';
  /** Loads the screen again. */
  retry: () => unknown;
}

/** For a company without a site, and for a screen whose data couldn't be read. */
export const NothingRead = ({ content, retry }: NothingReadProps) => {
  const dispatch = useAppDispatch();
  if (content === 'noSite') return <NoSite />;
  const tryAgain = () => {
    // Chooses a site if the app has none yet.
    void dispatch(findNetwork());
    retry();
  };
  return (
    <View style={styles.unread}>
      <NoData button={I18n.t('RETRY')} onPress={tryAgain}>
        {I18n.t('NETWORK_ERROR')}
      </NoData>
    </View>
  );
};

interface EmptyHomeProps extends Pick<NothingReadProps, 'retry'> {
  content: Exclude<HomeContent, 'cards'>;
  deleteSite: () => void;
}

/** Shown instead of the home screen's cards. */
export const EmptyHome = ({ content, retry, deleteSite }: EmptyHomeProps) =>
  content === 'noHardware' ? (
    <NoHardware deleteSite={deleteSite} />
  ) : (
    <NothingRead content={content} retry={retry} />
  );

const styles = StyleSheet.create({ unread: { paddingVertical: SPACING.large } });
