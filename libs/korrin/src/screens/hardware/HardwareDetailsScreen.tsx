/*
 * Assembles the page of one device from cards chosen by its product type, and carries out what
 * reaches beyond a single card: loading, renaming, deleting and copying. The device is looked up
 * in the store by serial number. Until its serial and model are there, the site's hardware list is
 * read, and a waiting state or a not-found message takes the page's place. After that, `loadData`
 * fetches the details into the store, from which the page is drawn. A deletion removes the device
 * from the store while the page is still open, so `deletion.isPending` also takes part in deciding
 * what to show.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { NextStepsMessage } from '@korrin/components/NextStepsMessage';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SlideUpContainer } from '@korrin/components/SlideUpContainer';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { useReading } from '@korrin/components/useReading';
import { useTask } from '@korrin/components/useTask';
import { Waiting } from '@korrin/components/Waiting';
import { centredContent } from '@korrin/design/centred';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { isDeviceOffline, isQZ25 } from '@korrin/domain/deviceModels';
import { showAlert } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { launchQuillgatePlusUrl } from '@korrin/domain/links';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
import { allRead } from '@korrin/domain/readings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { analytics } from '@korrin/platform/analytics';
import { setString } from '@korrin/platform/clipboard';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { useDeviceStatus } from '@korrin/store/liveTools/feeds';
import type { Device } from '@korrin/store/records';
import { clientsSelector } from '@korrin/store/selectors/clients';
import { getDeviceWithFirmwareFromSerial } from '@korrin/store/selectors/organizations';
import { useCurrentNetworkId, useGlobalTimespan } from '@korrin/store/session';
import { normalizedFontSize } from '@korrin/tokens/legacyTheme';
import { useEffect, useEffectEvent, useLayoutEffect, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { SsidClientUsageSummary } from '../clients/SsidClientUsageSummary';
import { HardwareTroubleshootingTools } from '../live-tools/HardwareTroubleshootingTools';
import { LiveWhileShown } from '../ports/LiveWhileShown';
import { PortSummaryCard } from '../ports/PortSummaryCard';
import { BroadcastingSSIDsCard } from './BroadcastingSSIDsCard';
import { ChannelUtilizationGraph } from './ChannelUtilizationGraph';
import { DeleteHardwareButton } from './DeleteHardwareButton';
import { DeviceAlertCard } from './DeviceAlertCard';
import { HardwareDetailsHeader } from './HardwareDetailsHeader';
import { NodeInfoCard } from './NodeInfoCard';
import { useCurrentOrgDeviceBySerial } from './orgDevices';
import { ProductInfoRow } from './ProductInfoRow';
import { TroubleshootingModal } from './TroubleshootingModal';
import { UplinkTrafficGraph } from './UplinkTrafficGraph';

const plus = makeTranslator({ scope: 'QZ55_UPSELL_CARD' });

const t = makeTranslator({ scope: 'HARDWARE_SCREEN.DELETE' });

/** Tells the owners of the smaller gateway about the larger one. */
const LargerGatewayCard = () => {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <InlineAlert
      visible={isOpen}
      preferenceKey="QZ55_UPSELL"
      onExit={() => {
        // This has to come before the state change, because it animates the next layout, which is
        // the one without the card.
        LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
        setIsOpen(false);
      }}
      alertTitle={plus('TITLE')}
      alertMessage={plus('MESSAGE')}
      primaryButtonText={I18n.t('LEARN_MORE')}
      onPrimaryPress={launchQuillgatePlusUrl}
      screenStyles={styles.card}
      testID="QZ55_UPSELL"
    />
  );
};

interface HeaderProps {
  device: Partial<Device>;
  saveName: (name: string) => Promise<unknown>;
  ngData?: readonly { lanIp?: string | null }[];
}

/** The header of the page, with the live status of the device. */
const HardwareDetailsHeaderWrapper = ({ device, saveName, ngData }: HeaderProps) => {
  const { navigate } = useScreenNavigation();
  // The live status is read in this wrapper and not in the screen, so that a change of status
  // renders the header again without the whole page.
  const isLive = useDeviceStatus(device.id);
  const { serial = '' } = device;
  return (
    <HardwareDetailsHeader
      device={device}
      saveName={saveName}
      isLive={isLive}
      ngData={ngData}
      showStaticIPConfiguration={() => navigate('StaticIPConfiguration', { serialNumber: serial })}
    />
  );
};

interface HardwareDetailsProps {
  serialNumber: string;
  /**
   * If given, it is called after a deletion in place of the screen's own reload of the hardware
   * list.
   */
  loadHardwareListData?: () => unknown;
}

/** The page of one device of the site. */
const HardwareDetailsScreen = ({ serialNumber, loadHardwareListData }: HardwareDetailsProps) => {
  const navigation = useScreenNavigation();
  const { navigate } = navigation;
  const actions = useActions();
  const device = useAppSelector((state) => getDeviceWithFirmwareFromSerial(state, { serialNumber }));
  const { data: ngData } = useCurrentOrgDeviceBySerial(serialNumber);
  // The list of clients is shared through the store, so another screen may have filled it already.
  // `loadData` then reads it again only when forced.
  const hasClients = useAppSelector(clientsSelector).length > 0;
  const networkId = useCurrentNetworkId();
  const timespan = useGlobalTimespan();
  const [isTroubleshooting, setIsTroubleshooting] = useState(false);
  const [isCopied, setIsCopied] = useState(false);

  const { id = '', serial, model } = device;
  // The store may know the status of a device before its serial and model have been read.
  const isKnown = serial !== undefined && model !== undefined;
  const productType = getProductType(model);
  const isAccessPoint = productType === ProductType.wireless;
  const isGateway = productType === ProductType.appliance;

  /** Loads the page's data into the store. If a request fails, the page keeps what it had. */
  const loadData = async (force = false) => {
    // Without the model, the product type and thus the right set of requests is unknown. The
    // effect below calls again as soon as the device is known.
    if (!isKnown || !networkId) return undefined;
    // The arguments are evaluated first, so the requests start together and don't wait for each
    // other. A condition that doesn't hold passes `false` in place of a request. For a switch,
    // with clients in the store and no `force`, three actions run: the details, the connection
    // check and the ports. For a gateway with no clients in the store there are four: the details,
    // the connection check, the management interface and the clients.
    return allRead(
      actions.fetchSingleDeviceDetails(serialNumber),
      actions.checkLSPConnection(serialNumber, productType),
      productType === ProductType.switch && actions.getSwitchPortsJson(id, serialNumber),
      isGateway && actions.getManagementInterface(serial),
      (!hasClients || force) && actions.getClients(),
    );
  };

  // An effect event reads the latest `model` without making it a dependency. A visit is therefore
  // logged on opening and on each change of the timespan, but not again when the model arrives.
  const logVisit = useEffectEvent(() =>
    analytics.logEvent('hardware_screen_visit', { hardware_screen: model }),
  );
  const load = useEffectEvent(loadData);
  useEffect(() => void logVisit(), [timespan]);
  // `isKnown` is a dependency because the first run does nothing if the store lacks the device.
  // When the device appears, the effect runs again and loads the data. `load()` passes no
  // argument, so clients that are already in the store are kept.
  useEffect(() => void load(), [timespan, isKnown]);
  // A layout effect runs before the screen is painted, so the header doesn't appear without its
  // settings button first.
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <SettingsButton onPress={() => navigation.navigate('HardwareSettings', { serialNumber })} />
      ),
    });
  }, [navigation, serialNumber]);

  const leave = () => {
    // The user may have moved to another screen while the deletion was running. Going back then
    // would close that screen instead of this one.
    if (navigation.isFocused()) navigation.goBack();
    if (loadHardwareListData) loadHardwareListData();
    else if (networkId) actions.loadNodesAndStatuses(networkId).catch(() => {});
  };
  // Removes the device from the network first and gives up the organization's claim on it second.
  // If the removal fails, the claim isn't touched and the page stays open.
  const deletion = useTask(async () => {
    await actions.removeDevice(serialNumber).catch(async (failure) => {
      // The device may have been removed although the response was lost. Then the new list lacks it.
      const { response } = await actions.loadNodes(networkId ?? undefined);
      const left = response?.result;
      // The failure counts unless the new list proves the removal. With a list of `['A', 'B']`,
      // the deletion of `'C'` goes on as if it had succeeded, and that of `'A'` fails with the
      // original error. A response without a list proves nothing, so it fails as well.
      if (!Array.isArray(left) || left.includes(serialNumber)) throw failure;
    });
    // The store no longer has the device, but `id` still has the value of the last render.
    const { error } = await allRead(actions.unclaimDevice(id));
    // By now the device is gone from the network, so the page closes even if the claim couldn't be
    // given up. That error is taken from the result and reported afterwards, except when the
    // session has ended.
    leave();
    if (error && !isSessionEnd(error)) showAlert(I18n.t('WARNING'), t('STILL_CLAIMED'));
  });
  // The reload after a failure isn't awaited, so the prompt gets the error at once, and a failed
  // reload can't replace it.
  const rename = (name: string) =>
    actions.updateDevice(serialNumber, { name }).catch((failure) => {
      // The device may have its new name although the response was lost, so read the list again.
      if (!isSessionEnd(failure)) actions.loadNodes(networkId ?? undefined).catch(() => {});
      // The prompt shows the error, and keeps what was typed.
      throw failure;
    });
  // The store may not have the hardware yet when a notification or the newer layout opens this screen.
  const reading = useReading(
    () => actions.loadNodesAndStatuses(networkId ?? undefined),
    networkId,
    isKnown || deletion.isPending,
  );

  const copy = (value: string) => {
    setString(value).then(
      () => setIsCopied(true),
      // A browser may refuse to copy. Then no confirmation is shown.
      () => {},
    );
  };
  // Wraps a navigation so that the dialog is closed first. Otherwise it would still be open when
  // the user comes back to this page.
  const openFromDialog = (open: () => void) => () => {
    setIsTroubleshooting(false);
    open();
  };

  // The hooks are all called above this return, so their order stays the same whether the device
  // is known or not.
  if (!isKnown) {
    // A missing device is reported only after the list has been read successfully. During a
    // deletion the device vanishes from the store as intended, and after leaving, the page may be
    // rendered once more while it is no longer focused. Both cases show the waiting state and not
    // the message.
    const isGone = reading.isSuccess && !deletion.isPending && navigation.isFocused();
    return isGone ? <NextStepsMessage message={I18n.t('DEVICE_NOT_FOUND')} /> : <Waiting reading={reading} />;
  }
  // From here on, `serial` is known to be a string, and spreading it over `device` hands the cards
  // an object in which it is no longer optional. Pulling to refresh forces the load, which also
  // reads the clients again. The port card is for whatever isn't an access point, so gateways and
  // switches both get it.
  return (
    <LiveWhileShown>
      <FullScreenContainerView>
        <RefreshControlScrollView
          onRefresh={() => loadData(true)}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[centredContent, styles.content]}
          testID="HARDWARE_DETAILS_SCREEN_SCROLL_VIEW"
        >
          <HardwareDetailsHeaderWrapper device={device} saveName={rename} ngData={ngData} />
          <DeviceAlertCard device={device} onTroubleshoot={() => setIsTroubleshooting(true)} />
          {isQZ25(device) && <LargerGatewayCard />}
          {isAccessPoint && (
            <BroadcastingSSIDsCard
              device={device}
              onPress={(ssidNumber) => navigate('AccessPointAvailability', { ssidNumber })}
            />
          )}
          <SummaryCard heading={capitalizeFirstLetter(I18n.t(CLIENTS))} testID="DEVICES_CARD">
            <SsidClientUsageSummary navigate={navigate} filter={CUSTOM_FILTERS.DEVICE_CLIENTS(id)} />
          </SummaryCard>
          {isAccessPoint && <ChannelUtilizationGraph serialNumber={serialNumber} />}
          {isGateway && (
            <SummaryCard heading={I18n.t('HARDWARE_SCREEN.LIVE_USAGE')} testID="LIVE_USAGE_CHART">
              <UplinkTrafficGraph deviceId={id} isOffline={isDeviceOffline(device)} />
            </SummaryCard>
          )}
          {!isAccessPoint && <PortSummaryCard device={{ ...device, serial }} />}
          <HardwareTroubleshootingTools device={{ ...device, serial }} />
          <NodeInfoCard
            device={device}
            heading={I18n.t('PRODUCT_INFO')}
            headingTextStyle={styles.infoHeading}
            renderRow={(row) => <ProductInfoRow row={row} onCopy={copy} />}
            ngData={ngData}
            disableBottomBorder
            testID="NODE_INFO_CARD"
          />
          <View style={styles.footer}>
            <DeleteHardwareButton
              device={device}
              reqPending={deletion.isPending}
              onDelete={() => void deletion.run()}
            />
          </View>
        </RefreshControlScrollView>
        <TroubleshootingModal
          visible={isTroubleshooting}
          onPrimaryPress={openFromDialog(() =>
            navigate('Troubleshooting', { device, presentedModally: true }),
          )}
          onSecondaryPress={openFromDialog(() => navigate('SearchSubject'))}
          onExit={() => setIsTroubleshooting(false)}
        />
        {isCopied && (
          <SlideUpContainer shouldSlideDown afterComplete={() => setIsCopied(false)}>
            <View style={styles.copied} role="status">
              <KvoText textStyle="activeTab">{I18n.t('COPIED_TO_CLIPBOARD')}</KvoText>
            </View>
          </SlideUpContainer>
        )}
        <LoadingSpinner visible={deletion.isPending} />
      </FullScreenContainerView>
    </LiveWhileShown>
  );
};

const styles = StyleSheet.create({
  content: { paddingBottom: SPACING.extraLarge },
  card: { marginTop: SPACING.default, marginBottom: SPACING.small },
  infoHeading: { fontSize: normalizedFontSize(19) },
  footer: { marginTop: SPACING.large, marginHorizontal: SPACING.default },
  copied: { padding: SPACING.default, alignItems: 'center' },
});

export default HardwareDetailsScreen;
