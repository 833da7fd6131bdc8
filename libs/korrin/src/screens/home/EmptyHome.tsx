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

/** Deletes the site when it is as empty as it looks, and has another one chosen. */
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
    // Whoever has gone to another site meanwhile has chosen already.
    if (!isWanted()) return;
    tellNetwork();
    navigate('OrgChoose', { allowClose: false });
  });
};

/** Goes on to another site when a colleague has deleted the one on show: nothing of it could be read any more. */
export const useSiteLoss = (isDeleting: boolean): void => {
  const navigation = useScreenNavigation();
  const dispatch = useAppDispatch();
  const isFocused = useIsFocused();
  const isListed = useAppSelector((state) => getArrivedNetwork(state) !== undefined);
  const [wasListed, setWasListed] = useState(isListed);
  if (isListed && !wasListed) setWasListed(true);
  // Whoever has deleted it chooses the next one.
  const isLost = wasListed && !isListed && !isDeleting;
  useEffect(() => {
    if (isLost && isFocused && navigation.isFocused()) void dispatch(findNetwork());
  }, [isLost, isFocused, navigation, dispatch]);
  // A browser's other tabs stay beside the choice of the next one. There they would show the site that is gone.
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

/** A company needs a site before it can have hardware. */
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

/** For a company without a site, and for a screen of which nobody knows whether there is anything. */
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

/** Stands in the place of the cards. */
export const EmptyHome = ({ content, retry, deleteSite }: EmptyHomeProps) =>
  content === 'noHardware' ? (
    <NoHardware deleteSite={deleteSite} />
  ) : (
    <NothingRead content={content} retry={retry} />
  );

const styles = StyleSheet.create({ unread: { paddingVertical: SPACING.large } });
