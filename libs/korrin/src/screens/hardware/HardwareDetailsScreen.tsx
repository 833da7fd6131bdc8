import { InlineAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { RefreshControlScrollView } from '@korrin/components/refresh';
import { SlideUpContainer } from '@korrin/components/SlideUpContainer';
import { SummaryCard } from '@korrin/components/SummaryCard';
import { centredContent } from '@korrin/design/centred';
import { CLIENTS, SPACING } from '@korrin/domain/constants';
import { isQZ25 } from '@korrin/domain/deviceModels';
import { showAlert, showFailure } from '@korrin/domain/dialogs';
import { isSessionEnd } from '@korrin/domain/failures';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { capitalizeFirstLetter } from '@korrin/domain/formatters';
import { launchQuillgatePlusUrl } from '@korrin/domain/links';
import { getProductType } from '@korrin/domain/modelLists';
import { ProductType } from '@korrin/domain/networks';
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
import { useEffect, useEffectEvent, useLayoutEffect, useRef, useState } from 'react';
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

const STILL_CLAIMED =
  'This hardware has left the network, but it is still claimed to your company. Contact support to release it.';

/** Tells the owners of the smaller gateway about the larger one. */
const LargerGatewayCard = () => {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <InlineAlert
      visible={isOpen}
      preferenceKey="QZ55_UPSELL"
      onExit={() => {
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
  setReqPending: (isPending: boolean) => void;
  ngData?: readonly { lanIp?: string | null }[];
}

/** The head of the page, as the device is just now. */
const HardwareDetailsHeaderWrapper = ({ device, setReqPending, ngData }: HeaderProps) => {
  const { navigate } = useScreenNavigation();
  const { updateDevice } = useActions();
  const isLive = useDeviceStatus(device.id);
  const { serial = '' } = device;
  const saveHardwareDeviceName = async (name: string) => {
    setReqPending(true);
    const failure = await updateDevice(serial, { name }).then(
      () => undefined,
      (reason: unknown) => ({ reason }),
    );
    setReqPending(false);
    if (failure) await showFailure(failure.reason);
  };
  return (
    <HardwareDetailsHeader
      device={device}
      saveName={saveHardwareDeviceName}
      isLive={isLive}
      ngData={ngData}
      showStaticIPConfiguration={() => navigate('StaticIPConfiguration', { serialNumber: serial })}
    />
  );
};

interface HardwareDetailsProps {
  serialNumber: string;
  loadHardwareListData?: () => unknown;
}

/** Everything about one device of the network. */
const HardwareDetailsScreen = ({ serialNumber, loadHardwareListData }: HardwareDetailsProps) => {
  const navigation = useScreenNavigation();
  const { navigate } = navigation;
  const actions = useActions();
  const device = useAppSelector((state) => getDeviceWithFirmwareFromSerial(state, { serialNumber }));
  const { data: ngData } = useCurrentOrgDeviceBySerial(serialNumber);
  const hasClients = useAppSelector(clientsSelector).length > 0;
  const networkId = useCurrentNetworkId();
  const timespan = useGlobalTimespan();
  const [reqPending, setReqPending] = useState(false);
  const [isTroubleshooting, setIsTroubleshooting] = useState(false);
  const [isCopied, setIsCopied] = useState(false);

  const { id = '', serial, model } = device;
  const isKnown = serial !== undefined;
  const productType = getProductType(model);
  const isAccessPoint = productType === ProductType.wireless;
  const isGateway = productType === ProductType.appliance;

  const loadData = (force = false) => {
    if (!isKnown || !networkId) return;
    const work: Promise<unknown>[] = [
      actions.fetchSingleDeviceDetails(serialNumber),
      actions.checkLSPConnection(serialNumber, productType),
    ];
    if (productType === ProductType.switch) work.push(actions.getSwitchPortsJson(id, serialNumber));
    if (isGateway) work.push(actions.getManagementInterface(serial));
    if (!hasClients || force) work.push(actions.getClients());
    // What can't be read stays as it was shown.
    for (const request of work) request.catch(() => {});
  };

  const logVisit = useEffectEvent(() =>
    analytics.logEvent('hardware_screen_visit', { hardware_screen: model }),
  );
  const load = useEffectEvent(loadData);
  useEffect(() => void logVisit(), [timespan]);
  useEffect(() => load(), [timespan, isKnown]);
  useLayoutEffect(() => {
    navigation.setOptions({
      headerRight: () => (
        <SettingsButton onPress={() => navigation.navigate('HardwareSettings', { serialNumber })} />
      ),
    });
  }, [navigation, serialNumber]);

  const leave = () => {
    if (navigation.isFocused()) navigation.goBack();
    if (loadHardwareListData) loadHardwareListData();
    else if (networkId) actions.loadNodesAndStatuses(networkId).catch(() => {});
  };
  // Two quick presses ask twice on some phones, and the second deletion would fail after the first has succeeded.
  const isDeleting = useRef(false);
  const deleteHardware = async () => {
    if (isDeleting.current) return;
    isDeleting.current = true;
    setReqPending(true);
    const isRemoved = await actions.removeDevice(serialNumber).then(
      () => true,
      () => false,
    );
    if (!isRemoved) {
      isDeleting.current = false;
      return setReqPending(false);
    }
    // The store no longer has the device: the id is the one that was shown.
    const failure = await actions.unclaimDevice(id).then(
      () => undefined,
      (reason: unknown) => ({ reason }),
    );
    setReqPending(false);
    leave();
    if (failure && !isSessionEnd(failure.reason)) showAlert(I18n.t('WARNING'), STILL_CLAIMED);
  };

  const copy = (value: string) => {
    setString(value).then(
      () => setIsCopied(true),
      // A browser may refuse; then nothing is said.
      () => {},
    );
  };
  const openFromDialog = (open: () => void) => () => {
    setIsTroubleshooting(false);
    open();
  };

  if (!isKnown) return <LoadingSpinner visible={reqPending} />;
  return (
    <LiveWhileShown>
      <FullScreenContainerView>
        <RefreshControlScrollView
          onRefresh={() => loadData(true)}
          keyboardShouldPersistTaps="handled"
          contentContainerStyle={[centredContent, styles.content]}
          testID="HARDWARE_DETAILS_SCREEN_SCROLL_VIEW"
        >
          <HardwareDetailsHeaderWrapper device={device} setReqPending={setReqPending} ngData={ngData} />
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
              <UplinkTrafficGraph deviceId={id} />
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
            <DeleteHardwareButton device={device} reqPending={reqPending} onDelete={deleteHardware} />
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
        <LoadingSpinner visible={reqPending} />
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
