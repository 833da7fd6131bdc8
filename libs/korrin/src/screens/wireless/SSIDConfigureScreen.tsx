/*
 * Shows the settings of one Wi-Fi network: most rows open a separate screen, while the name and
 * three switches are saved from here. The switches share one editor, whose `save` calls `setSsid`;
 * renaming bypasses the editor, checks the name first and then calls `setSsid` itself. Loading
 * fetches the SSIDs and, if no online device is known, the nodes too. A network that is no longer
 * configured replaces the whole page with `DeletedNetwork`.
 */
import { FullScreenContainerView } from '@korrin/components/containers';
import { DropDownRow } from '@korrin/components/DropDownRow';
import { LoadingSpinner } from '@korrin/components/LoadingSpinner';
import { useScreenNavigation } from '@korrin/components/navigation';
import { SimpleDisclosureRow } from '@korrin/components/SimpleDisclosureRow';
import { SummaryListHeading } from '@korrin/components/SummaryListHeading';
import { SwitchRow } from '@korrin/components/switchRows';
import { useEditor } from '@korrin/components/useEditor';
import { useReading } from '@korrin/components/useReading';
import { useRequiredNetworkId } from '@korrin/components/useRequiredNetworkId';
import { centredContent } from '@korrin/design/centred';
import { SPACING } from '@korrin/domain/constants';
import {
  guestNetworkChanges,
  IP_ASSIGNMENT,
  WPA_ENCRYPTION_MODE,
  WPA3_ALLOWED,
} from '@korrin/domain/ssidHelpers';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { hasNATRouterSelector, onlineDevicesSelector } from '@korrin/store/selectors/devices';
import { type SlimSsid, slimSsidsByIdSelector } from '@korrin/store/selectors/ssids';
import { type ReactNode, useRef } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { checkNewName } from './checkNewName';
import { DeletedNetwork } from './DeletedNetwork';
import { EditableSsidNameHeader } from './EditableSsidNameHeader';
import { useHeldSsid } from './useHeldSsid';

const t = makeTranslator({ scope: 'SSID_CONFIGURATION' });
const settings = makeTranslator({ scope: 'SETTINGS' });

/**
 * The values are complete translation keys for `I18n.t`; the scoped `t` of this screen would look
 * them up in the wrong place. A mode without an entry yields undefined, and its row then has no
 * subtitle.
 */
const WPA_TITLES: Readonly<Record<string, string>> = {
  [WPA_ENCRYPTION_MODE.WPA2]: 'WPA_SETTINGS.WPA2.TITLE',
  [WPA_ENCRYPTION_MODE.WPA2_3]: 'WPA_SETTINGS.WPA2_3.TITLE',
  [WPA_ENCRYPTION_MODE.WPA3]: 'WPA_SETTINGS.WPA3.TITLE',
};

/**
 * A missing value reads as "off", so a setting that isn't known yet looks the same as one that is
 * disabled.
 */
const onOrOff = (isOn?: boolean) => I18n.t(isOn ? 'ON' : 'OFF');

const Section = ({ title, children }: { title: string; children: ReactNode }) => (
  <View style={styles.section}>
    <SummaryListHeading>{title}</SummaryListHeading>
    {children}
  </View>
);

/** Which of these rows are shown depends on the saved settings, not on the toggles above them. */
const AdvancedRows = ({ ssidNumber, ssid }: { ssidNumber: number; ssid?: SlimSsid }) => {
  const { navigate } = useScreenNavigation();
  const hasNATRouter = useAppSelector(hasNATRouterSelector);
  // Without a stored network these values are missing and the conditions below fail, which leaves
  // just the NAT/bridge and radio rows.
  const { ipAssignmentMode, isGuestNetwork, wpaEncryptionMode = '' } = ssid ?? {};
  const wpaTitle = WPA_TITLES[wpaEncryptionMode];
  // Both the authentication and the encryption mode have to match; one of them alone doesn't show
  // the WPA row. The first comparison also proves that `ssid` exists, which is why the second
  // needs no `?.`.
  const hasWpaMode =
    ssid?.authMode === WPA3_ALLOWED.AUTH_MODE && ssid.encryptionMode === WPA3_ALLOWED.ENCRYPTION_MODE;
  // The last two rows exclude each other, as they require different address modes. A normal
  // network in NAT mode gets the isolation row, provided the site has no NAT router; in bridge
  // mode it gets the VLAN row, whatever the router. A guest network gets neither.
  return (
    <>
      <SimpleDisclosureRow
        subtitle={ipAssignmentMode}
        onPress={() => navigate('NATBridge', { ssidNumber, ssidName: ssid?.name })}
      >
        {t('ADVANCED_SETTINGS.NAT_BRIDGE.TITLE')}
      </SimpleDisclosureRow>
      <SimpleDisclosureRow
        subtitle={ssid?.bandSelection}
        onPress={() => navigate('SSIDRadioSettings', { ssidNumber })}
      >
        {t('ADVANCED_SETTINGS.RADIO_SETTINGS.TITLE')}
      </SimpleDisclosureRow>
      {hasWpaMode && (
        <SimpleDisclosureRow
          subtitle={wpaTitle && I18n.t(wpaTitle)}
          onPress={() => navigate('WPASettings', { ssidNumber })}
        >
          {t('ADVANCED_SETTINGS.WPA_SETTINGS.TITLE')}
        </SimpleDisclosureRow>
      )}
      {!hasNATRouter && !isGuestNetwork && ipAssignmentMode === IP_ASSIGNMENT.NAT && (
        <SimpleDisclosureRow
          subtitle={onOrOff(ssid?.c2cEnabled)}
          onPress={() => navigate('ClientIsolation', { ssidNumber })}
        >
          {I18n.t('CLIENT_ISOLATION.TITLE')}
        </SimpleDisclosureRow>
      )}
      {!isGuestNetwork && ipAssignmentMode === IP_ASSIGNMENT.BRIDGE && (
        <SimpleDisclosureRow
          subtitle={onOrOff(ssid?.useVlanTagging)}
          onPress={() => navigate('VlanTagging', { ssidNumber })}
        >
          {I18n.t('VLAN_TAGGING.TITLE')}
        </SimpleDisclosureRow>
      )}
    </>
  );
};

/** All settings of one Wi-Fi network. */
const SSIDConfigureScreen = ({ ssidNumber }: { ssidNumber: number }) => {
  const { navigate } = useScreenNavigation();
  const { getSsids, loadNodesAndStatuses, setSsid } = useActions();
  const networkId = useRequiredNetworkId('SSIDConfigure');
  // Undefined until the network is in the store. The page is drawn even then, with empty values,
  // so code below has to allow for a missing `ssid`.
  const ssid = useAppSelector(slimSsidsByIdSelector)[ssidNumber];
  // Compared with `false` on purpose: undefined means that nothing is known about the network, for
  // example before the first load, and must not show the page for a deleted one.
  const isGone = useHeldSsid(ssidNumber)?.configured === false;
  // Any online device in the store is enough to skip the request for the nodes below.
  const hasOnlineDevice = useAppSelector(onlineDevicesSelector).length > 0;
  const page = useRef<ScrollView>(null);

  // `visible` and `isGuestNetwork` fall back to false, so the switches have definite values once
  // the network is known. In the reading, `hasOnlineDevice ||` puts a plain `true` into
  // `Promise.all`, which accepts values that aren't promises. A failure of `getSsids` still fails
  // the reading, since just the request for the nodes has a `catch`.
  const editor = useEditor({
    stored: ssid && {
      enabled: ssid.enabled,
      visible: ssid.visible ?? false,
      isGuestNetwork: ssid.isGuestNetwork ?? false,
    },
    reading: useReading(
      () =>
        Promise.all([
          getSsids(networkId),
          // Only one row depends on the devices, so the page also works if they couldn't be loaded.
          hasOnlineDevice || loadNodesAndStatuses(networkId).catch(() => {}),
        ]),
      networkId,
    ),
    // Turning the guest network on also sends the settings from `guestNetworkChanges`, spread last
    // so that they win over equal keys in `changes`. Turning it off spreads `false`, which adds
    // nothing. So `{ isGuestNetwork: true }` is sent with the extra settings, and `{ enabled:
    // false }` with just the network's number.
    save: (_, changes) =>
      setSsid(networkId, {
        number: ssidNumber,
        ...changes,
        ...(changes.isGuestNetwork && guestNetworkChanges(ssid ?? {})),
      }),
  });
  // `isPending` disables all three switches and shows the spinner, so a second switch can't be
  // changed while an earlier change is still being saved.
  const { draft, apply, isPending } = editor;

  // The check has to finish before the write: if `checkNewName` rejects, `setSsid` isn't called
  // and the header, which calls this as `save`, receives the rejection. As the editor isn't
  // involved, `isPending` doesn't cover a rename.
  const rename = async (name: string) => {
    await checkNewName({ networkId, ssidNumber }, name);
    await setSsid(networkId, { number: ssidNumber, name });
  };

  // Has to come after the hooks above, because `isGone` can change while the screen is open and
  // React needs the same hooks on each render.
  if (isGone) return <DeletedNetwork />;
  // The switches show the editor's `draft`, while the header and the advanced rows read the stored
  // `ssid`. During a change the two can differ.
  return (
    <FullScreenContainerView>
      <ScrollView ref={page} contentContainerStyle={centredContent}>
        <EditableSsidNameHeader title={ssid?.name} enabled={ssid?.enabled} save={rename} />
        <Section title={t('ACCESS_CONTROL.TITLE')}>
          <SimpleDisclosureRow
            subtitle={t('ACCESS_CONTROL.PASSWORD.SUBTITLE')}
            onPress={() => navigate('SSIDPassword', { ssidNumber })}
          >
            {t('ACCESS_CONTROL.PASSWORD.TITLE')}
          </SimpleDisclosureRow>
          <SimpleDisclosureRow
            subtitle={t('ACCESS_CONTROL.SPLASH.SUBTITLE')}
            onPress={() => navigate('SplashSelect', { ssidNumber })}
          >
            {t('ACCESS_CONTROL.SPLASH.TITLE')}
          </SimpleDisclosureRow>
        </Section>
        <Section title={t('BROADCASTING.TITLE')}>
          <SimpleDisclosureRow
            subtitle={t('BROADCASTING.SCHEDULES.SUBTITLE')}
            onPress={() => navigate('SSIDSchedules', { ssidNumber })}
          >
            {t('BROADCASTING.SCHEDULES.TITLE')}
          </SimpleDisclosureRow>
          <SimpleDisclosureRow
            subtitle={t('BROADCASTING.AP_AVAILABILITY.SUBTITLE')}
            onPress={() => navigate('AccessPointAvailability', { ssidNumber })}
          >
            {t('BROADCASTING.AP_AVAILABILITY.TITLE')}
          </SimpleDisclosureRow>
        </Section>
        <Section title={settings('USAGE.HEADING')}>
          <SimpleDisclosureRow
            subtitle={settings('USAGE.BLOCKING.SUBTITLE')}
            onPress={() => navigate('BlockContent', { ssidNumber })}
          >
            {settings('USAGE.BLOCKING.TITLE')}
          </SimpleDisclosureRow>
          <SimpleDisclosureRow
            subtitle={settings('USAGE.LIMITS.SUBTITLE')}
            onPress={() => navigate('SetUsage', { ssidNumber })}
          >
            {settings('USAGE.LIMITS.TITLE')}
          </SimpleDisclosureRow>
        </Section>
        <Section title={t('STATUS.TITLE')}>
          <SwitchRow
            value={draft?.enabled}
            disabled={isPending}
            subtitle={t('STATUS.ENABLED.SUBTITLE')}
            onValueChange={(enabled) => void apply({ enabled })}
          >
            {t('STATUS.ENABLED.TITLE')}
          </SwitchRow>
          <SwitchRow
            value={draft?.isGuestNetwork}
            disabled={isPending}
            context="guestNetworks"
            subtitle={t('STATUS.GUEST_NETWORK.SUBTITLE')}
            onValueChange={(isGuestNetwork) => void apply({ isGuestNetwork })}
          >
            {t('STATUS.GUEST_NETWORK.TITLE')}
          </SwitchRow>
          <SwitchRow
            value={draft?.visible}
            disabled={isPending}
            context="hiddenNetworks"
            subtitle={t('STATUS.DISCOVERABLE.SUBTITLE')}
            onValueChange={(visible) => void apply({ visible })}
          >
            {t('STATUS.DISCOVERABLE.TITLE')}
          </SwitchRow>
        </Section>
        <DropDownRow
          title={settings('ADVANCED.HEADING')}
          // Scrolls to the rows after they have been drawn.
          onChange={() => setTimeout(() => page.current?.scrollToEnd({ animated: true }))}
        >
          <AdvancedRows ssidNumber={ssidNumber} ssid={ssid} />
        </DropDownRow>
      </ScrollView>
      <LoadingSpinner visible={isPending} />
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({ section: { marginBottom: SPACING.default } });

export default SSIDConfigureScreen;
