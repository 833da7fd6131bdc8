import { createEditableAppliancePort, useUpdateAppliancePort } from '@korrin/api/resources/appliance';
import { InlineAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { SettingsButton } from '@korrin/components/headerButtons';
import { KvoText } from '@korrin/components/KvoText';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { NoData } from '@korrin/components/placeholders';
import { SummaryList } from '@korrin/components/SummaryList';
import { isPortEnabled, isUplinkPort } from '@korrin/domain/appliancePorts';
import { SPACING } from '@korrin/domain/constants';
import { showFailure } from '@korrin/domain/dialogs';
import { isString } from '@korrin/domain/guards';
import { communityUrl } from '@korrin/domain/links';
import { DASH, portTitle } from '@korrin/domain/portHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { useCurrentNetworkId } from '@korrin/store/session';
import { useEffectEvent, useLayoutEffect, useState } from 'react';
import { LayoutAnimation, StyleSheet, View } from 'react-native';
import { ApplianceFront } from './ApplianceFront';
import { type GatewayPort, useCombinedAppliancePorts, VLAN_ID_LUMO } from './gatewayPorts';
import { LiveWhileShown } from './LiveWhileShown';

const t = makeTranslator({ scope: 'PORTS' });

const UplinkCard = () => {
  const [isOpen, setIsOpen] = useState(true);
  return (
    <InlineAlert
      visible={isOpen}
      onExit={() => {
        LayoutAnimation.configureNext(LayoutAnimation.Presets.easeInEaseOut);
        setIsOpen(false);
      }}
      alertTitle={t('INTERNET_PORT.TITLE')}
      alertMessage={t('INTERNET_PORT.QZ_MESSAGE')}
      primaryButtonText={I18n.t('LEARN_MORE')}
      onPrimaryPress={communityUrl}
      testID="PORT_CARD_UPLINK"
    />
  );
};

const PortInfoList = ({ port }: { port: GatewayPort }) => {
  const speed = isPortEnabled(port) && isString(port.speed) && port.speed;
  return (
    <SummaryList
      heading={t('PORT_INFO')}
      contentRows={[
        { label: t('TYPE'), value: isUplinkPort(port) ? t('UPLINK') : t('LAN_ACCESS') },
        { label: t('LINK_SPEED'), value: speed || DASH },
      ]}
      customRenderRow={({ label, value }) => (
        <View style={styles.row} testID={`PORT_ROW.${label}`}>
          <KvoText textStyle="secondary" screenStyles={styles.label}>
            {label}
          </KvoText>
          <KvoText screenStyles={styles.value}>{value}</KvoText>
        </View>
      )}
    />
  );
};

export interface QZPortDetailsParams {
  portNumber: number;
  device: Partial<Device>;
}

const Port = ({ portNumber, device }: QZPortDetailsParams) => {
  const navigation = useScreenNavigation();
  const networkId = useCurrentNetworkId();
  const { ports, reading } = useCombinedAppliancePorts(networkId, device.id);
  const { mutateAsync, isPending } = useUpdateAppliancePort();
  const port = ports.find(({ number }) => number === portNumber);
  const { serial = '' } = device;

  const title = portTitle(isUplinkPort(port), portNumber);
  const canEdit = port !== undefined && !isUplinkPort(port);
  const edit = useEffectEvent(() => {
    if (port) navigation.navigate('AppliancePortSettings', { serialNumber: serial, selectedPorts: [port] });
  });
  useLayoutEffect(() => {
    navigation.setOptions({
      title,
      headerRight: canEdit ? () => <SettingsButton onPress={() => edit()} /> : undefined,
    });
  }, [navigation, title, canEdit]);

  const enablePort = async () => {
    if (!networkId) return;
    const appliancePort = {
      ...createEditableAppliancePort(port),
      number: portNumber,
      vlan: VLAN_ID_LUMO,
      dropUntaggedTraffic: false,
      enabled: true,
    };
    await mutateAsync({ networkId, portId: portNumber, appliancePort }).catch(showFailure);
  };

  if (reading.error && !reading.data) return <NoData onPress={() => void reading.refetch()} />;
  if (!port || !reading.data || isPending) return <LoadingSpinner visible />;
  return (
    <FullScreenContainerView withScroll testID="PORT_DETAILS_SCROLL_VIEW">
      <ApplianceFront serialNumber={serial} selectedPorts={[String(portNumber)]} hidePortStatusIcons />
      {isUplinkPort(port) && <UplinkCard />}
      <InlineAlert
        visible={!isPortEnabled(port)}
        dismissible={false}
        alertTitle={t('DISABLED_PORT.TITLE')}
        alertMessage={t('DISABLED_PORT.MESSAGE')}
        primaryButtonText={t('DISABLED_PORT.ENABLE_PORT')}
        onPrimaryPress={enablePort}
        secondaryButtonText={I18n.t('LEARN_MORE')}
        onSecondaryPress={communityUrl}
        testID="PORT_CARD_DISABLED"
      />
      <PortInfoList port={port} />
    </FullScreenContainerView>
  );
};

/** One port of a security gateway. */
const QZPortDetailsScreen = (params: QZPortDetailsParams) => (
  <LiveWhileShown>
    <Port {...params} />
  </LiveWhileShown>
);

const styles = StyleSheet.create({
  row: { flexDirection: 'row', marginHorizontal: SPACING.default, marginBottom: SPACING.default },
  label: { flex: 2 },
  value: { flex: 3 },
});

export default QZPortDetailsScreen;
