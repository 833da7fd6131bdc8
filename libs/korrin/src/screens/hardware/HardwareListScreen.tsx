/*
 * Shows the devices of the current network in sections by product line and loads them again on
 * demand. A refresh runs through the reading, which notes the time, calls the store action and
 * passes failures on; the table then redraws from the store's selector, not from the answer. Each
 * row gets the time of the latest refresh. The kind of home content decides whether the footer or
 * an empty state appears, and the header buttons reach the current handlers through effect events.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { useAppForeground } from '@korrin/components/appState';
import { FullScreenContainerView } from '@korrin/components/containers';
import { Features } from '@korrin/components/contextHelpTopics';
import {
  AddButton,
  HeaderButtonGroup,
  RefreshButton,
  TopologyButton,
} from '@korrin/components/headerButtons';
import { KvoTable } from '@korrin/components/KvoTable';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SectionListHeader } from '@korrin/components/SectionListHeader';
import { useReading } from '@korrin/components/useReading';
import { SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { launchAmazonUrl } from '@korrin/domain/links';
import { getProductTypeTranslation } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { isWeb } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasCompleteSuite, makeHardwareListDevices } from '@korrin/store/selectors/devices';
import { getArrivedNetwork, getIsAmericanTimezone } from '@korrin/store/selectors/organizations';
import { getFetchingNodes } from '@korrin/store/selectors/root';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { NothingRead } from '../home/EmptyHome';
import { useHomeContent } from '../home/useHomeContent';
import { HardwareListRow } from './HardwareListRow';
import { StatusLegend } from './StatusLegend';
import { useUpdateHardwareBadge } from './useUpdateHardwareBadge';

const upsell = makeTranslator({ scope: 'DEVICES.UPSELL' });

/** Advertises the three main product lines, unless the site has them all. */
const UpsellCard = () => {
  // Closing the card hides it at once through this state, which starts open again on each mount.
  const [isOpen, setIsOpen] = useState(true);
  const isComplete = useAppSelector(hasCompleteSuite);
  // The time zone picks the message and also decides whether the link has a text; elsewhere that
  // text is undefined.
  const isInAmerica = useAppSelector(getIsAmericanTimezone);
  return (
    <InlineAlert
      visible={isOpen && !isComplete}
      preferenceKey="DEVICES_UPSELL"
      onExit={() => setIsOpen(false)}
      alertTitle={upsell('TITLE')}
      alertMessage={upsell(isInAmerica ? 'MESSAGE_WITH_AMAZON' : 'MESSAGE_WITHOUT_AMAZON')}
      primaryButtonText={isInAmerica ? upsell('AMAZON_LINK') : undefined}
      onPrimaryPress={launchAmazonUrl}
      screenStyles={styles.upsell}
      testID="HARDWARE_LIST_UPSELL_CARD"
    />
  );
};

/** The hardware of the site, by product line. */
const HardwareListScreen = () => {
  const navigation = useScreenNavigation();
  const { navigate } = navigation;
  const { loadNodesAndStatuses } = useActions();
  const networkId = useAppSelector(getArrivedNetwork)?.id;
  // The factory is passed uncalled, so React runs it once on mount and this screen keeps one
  // selector of its own. A selector made anew in each render would lose anything it had memoized.
  const [selectDevices] = useState(makeHardwareListDevices);
  const devices = useAppSelector(selectDevices);
  // The lists of all product lines are flattened first, because a line can be present with an
  // empty list: two empty lists flatten to [] and count as no devices.
  const hasDevices = Object.values(devices).flat().length > 0;
  const isFetching = useAppSelector(getFetchingNodes);
  // Starts as the time of mounting, since React calls Date.now once for the initial value.
  const [timestamp, setTimestamp] = useState(Date.now);
  const reading = useReading(async () => {
    // Set before the load, so the time marks the start of a refresh, even of one that fails.
    setTimestamp(Date.now());
    try {
      await loadNodesAndStatuses(networkId);
    } catch (failure) {
      // Without devices, the page itself shows the error.
      if (hasDevices) void showFailure(failure);
      // Thrown again so that the reading sees the failure; without this line the promise would
      // resolve and count as a success.
      throw failure;
    }
  }, networkId);
  // Joins the store's flag with the reading's own, because the nodes can also be loaded without
  // the reading, as on the return to the foreground below.
  const isRefreshing = isFetching || reading.isFetching;
  const content = useHomeContent(isRefreshing);
  const { refetch } = reading;
  // Errors are ignored here: a phone that was just woken up may not be connected yet.
  useAppForeground(() => {
    // This load goes around the reading, so it neither moves the timestamp nor opens a dialog.
    if (networkId) loadNodesAndStatuses(networkId).catch(() => {});
  });
  useUpdateHardwareBadge();

  const addHardware = () =>
    navigate('OnboardingStack', {
      screen: 'AddHardware',
      params: { isOnboarding: false, presentedModally: true },
    });
  // The header keeps the closures from the last run of the layout effect. Effect events let them
  // call the handlers of the latest render, without making those handlers dependencies.
  const onAdd = useEffectEvent(addHardware);
  const onRefresh = useEffectEvent(refetch);
  // The effect depends on this boolean and not on the id, so a switch from one network to another
  // doesn't set the header options again.
  const hasSite = networkId !== undefined;
  // A layout effect runs before the browser or device paints, so the buttons don't appear a frame
  // late.
  useLayoutEffect(() => {
    navigation.setOptions({
      // In the browser the list has a refresh button of its own.
      headerLeft: isWeb() ? undefined : () => <RefreshButton onPress={() => void onRefresh()} />,
      headerRight: () => (
        <HeaderButtonGroup>
          {!isWeb() && <TopologyButton onPress={() => navigation.navigate('Topology')} />}
          {hasSite && <AddButton onPress={() => onAdd()} />}
        </HeaderButtonGroup>
      ),
    });
  }, [navigation, hasSite]);

  const footer = (
    <View style={styles.footer}>
      <SectionListHeader withHorizontalMargin heading={I18n.t('LEGEND')} context={Features.statusDetails} />
      <StatusLegend onPress={() => navigate('LEDColorLegend', {})} />
      <UpsellCard />
    </View>
  );
  // Gives no element while there are cards, the add prompt when the site has no hardware, and
  // NothingRead for every other kind of content. Its retry is the reading's refetch, so it takes
  // the same path as a pull to refresh.
  const emptyState = () => {
    if (content === 'cards') return undefined;
    if (content !== 'noHardware') return <NothingRead content={content} retry={refetch} />;
    return (
      <NextStepsMessage
        message={I18n.t('HARDWARE_EMPTY_STATE.MESSAGE')}
        buttonText={I18n.t('HARDWARE_EMPTY_STATE.BUTTON')}
        onPress={addHardware}
      />
    );
  };
  // Only the switch section can be pressed, and only with two or more switches: with one, onPress
  // is undefined. Rows are keyed by serial, but look up their device by id, as a string.
  return (
    <FullScreenContainerView>
      <KvoTable
        data={devices}
        reading={reading}
        onRefresh={refetch}
        refreshing={isRefreshing}
        keyExtractor={({ serial }) => serial}
        renderSectionHeader={({ section: { key, data } }) => (
          <SectionListHeader
            withHorizontalMargin
            heading={getProductTypeTranslation(key)}
            actionText={I18n.t('PORTS.SEE_ALL')}
            onPress={
              key === ProductType.switch && data.length > 1
                ? () => navigate('SwitchPortsList', { showAllPorts: true })
                : undefined
            }
          />
        )}
        renderRow={({ id, serial }) => (
          <HardwareListRow
            showStatusIcon
            deviceId={String(id)}
            timestamp={timestamp}
            testID={`HARDWARE_LIST_ROW.${serial}`}
            onPress={() =>
              navigate('HardwareDetails', { serialNumber: serial, loadHardwareListData: refetch })
            }
          />
        )}
        ListEmptyComponent={emptyState()}
        ListFooterComponent={content === 'cards' ? footer : undefined}
      />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  footer: { paddingBottom: SPACING.large },
  upsell: { marginTop: SPACING.default },
});

export default HardwareListScreen;
