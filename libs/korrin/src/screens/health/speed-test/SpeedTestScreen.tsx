/*
 * Lets the user run a speed test once the conditions for it are met, and shows its progress. The
 * agreement comes from the store, and giving it starts the search for a server, which moves the
 * status from not ready to ready or failed. The button then runs the download and the upload in
 * turn; each reports speeds into this screen's state. The status from the hook decides which of
 * the two speeds turns the dial, what the button says and whether it can be pressed.
 */
import { useClientByIp } from '@korrin/api/resources/clients';
import { BannerAlert } from '@korrin/components/alerts';
import { CheckBox } from '@korrin/components/CheckBox';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import PressableOpacity from '@korrin/components/PressableOpacity';
import { RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { useTask } from '@korrin/components/useTask';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { pressedBySpace } from '@korrin/design/pressKeys';
import { SPACING } from '@korrin/domain/constants';
import { showAlert } from '@korrin/domain/dialogs';
import { LumoStatus } from '@korrin/domain/enums';
import { launchMLabPolicy } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { isAnyDeviceConnected } from '@korrin/store/selectors/devices';
import { getSpeedTestAgreement } from '@korrin/store/selectors/root';
import { useCurrentNetworkId } from '@korrin/store/session';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getRotationDegreeFromSpeed, isReadyToTest, MLabStatus } from './measurement';
import { SpeedDial } from './SpeedDial';
import { useMLabSpeedTest } from './useMLabSpeedTest';

const t = makeTranslator({ scope: 'SPEED_TEST' });

const MBPS = 'Mbps';

/**
 * `satisfies` makes a status without a label a type error. The three statuses before a run share
 * one label, so a failed test offers the same button as a new one.
 */
const buttonKeys = {
  [MLabStatus.notReady]: 'BEGIN',
  [MLabStatus.ready]: 'BEGIN',
  [MLabStatus.failed]: 'BEGIN',
  [MLabStatus.downloading]: 'DOWNLOADING',
  [MLabStatus.uploading]: 'UPLOADING',
  [MLabStatus.completed]: 'COMPLETE',
} as const satisfies Record<MLabStatus, string>;

/**
 * Only the running phase moves the dial; in every other status it is full, at 0 degrees. The scale
 * grows in steps of ten: 25 Mbps is measured against 30, which gives 25 / 30 * 180 - 180 = -30
 * degrees, while 11 is measured against 20 and gives -81. The dial can therefore fall back while
 * the speed rises.
 */
const getRotationDegree = (status: MLabStatus, download: number, upload: number): string => {
  if (status === MLabStatus.downloading) return `${getRotationDegreeFromSpeed(download)}deg`;
  return status === MLabStatus.uploading ? `${getRotationDegreeFromSpeed(upload)}deg` : '0deg';
};

const Result = ({ speed, label }: { speed: number; label: string }) => (
  <View style={styles.result}>
    <KvoText textStyle="heading">{String(speed)}</KvoText>
    <KvoText textStyle="small">{MBPS}</KvoText>
    <KvoText textStyle="secondary">{label}</KvoText>
  </View>
);

interface ConsentProps {
  isGiven: boolean;
  label: string;
  onPress: () => void;
  testID: string;
  children: ReactNode;
}

/**
 * The text lies outside the pressable box, so that a link in it can have its own `onPress`. For
 * the same reason the box needs `label`: a screen reader finds no text inside it.
 */
const Consent = ({ isGiven, label, onPress, testID, children }: ConsentProps) => (
  <View style={styles.consent}>
    <PressableOpacity
      {...pressedBySpace(onPress)}
      accessibilityRole="checkbox"
      aria-checked={isGiven}
      aria-label={label}
      onPress={onPress}
      testID={testID}
    >
      <CheckBox selected={isGiven} />
    </PressableOpacity>
    <KvoText textStyle="small" screenStyles={styles.consentText}>
      {children}
    </KvoText>
  </View>
);

/** Measures the speed of the internet connection of this phone or computer. */
const SpeedTestScreen = () => {
  useCloseButton({ side: 'headerLeft' });
  const { checkLSPConnection, setSpeedTestAgreement } = useActions();
  const { border, navigation } = useThemeColors();
  const hasAgreed = useAppSelector(getSpeedTestAgreement);
  const isNearDevice = useAppSelector(isAnyDeviceConnected);
  const { data: ownClient } = useClientByIp(useCurrentNetworkId());
  // Either sign is enough: a connected device, or a client found by the IP address. Until that
  // client is loaded, it counts as not found, so the warning and the second checkbox may show for
  // a moment.
  const isOnNetwork = isNearDevice || Boolean(ownClient);
  // Unlike the agreement, this is kept only while the screen is mounted, so it has to be confirmed
  // again on the next visit.
  const [hasUnderstood, setHasUnderstood] = useState(false);
  // Both speeds keep the values of the last run until the new run reports its own.
  const [download, setDownload] = useState(0);
  const [upload, setUpload] = useState(0);
  const [status, { fetchTestLocations, downloadTester, uploadTester }] = useMLabSpeedTest();

  const prepare = useEffectEvent(() => {
    if (!isWeb()) void checkLSPConnection();
    // The measurement platform publishes the IP addresses of its users, so it's only called after the user has agreed.
    if (hasAgreed) void fetchTestLocations();
  });
  // Runs on opening and whenever the agreement changes. The agreement must stay in the list: for a
  // user who agrees only now, this is what finds a server and makes the test ready.
  useEffect(() => prepare(), [hasAgreed]);

  const hasFailed = status === MLabStatus.failed;
  // The order matters: the upload's last step turns a status still at downloading into completed,
  // which is right only once the download has ended. If the new search finds no server, both
  // phases end at once without a connection and the status stays failed.
  const test = useTask(async () => {
    // After a failure, find a server again: the old one may be back, or there may be a new one.
    if (hasFailed) await fetchTestLocations();
    await downloadTester(setDownload);
    await uploadTester(setUpload);
  });
  // A completed test can be repeated, and a failed one retried, but nothing can start before a
  // server is known or during a phase. Away from the site's network, an agreed and ready test
  // still waits for the second checkbox.
  const canRun = hasAgreed && (isOnNetwork || hasUnderstood) && (hasFailed || isReadyToTest(status));

  const link = { color: navigation.primary };
  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
      <KvoText>{t('DESCRIPTION')}</KvoText>
      <BannerAlert
        alertType={isOnNetwork ? LumoStatus.good : LumoStatus.warning}
        alertText={t(isOnNetwork ? 'CONNECTION.DETECTED' : 'CONNECTION.NOT_DETECTED')}
        customIcon={<TavrinIcon name="exclamation-circle" size={16} containerStyle={styles.icon} />}
        textAlign="left"
        testID="SPEED_TEST.ALERT"
      />
      <SpeedDial rotation={getRotationDegree(status, download, upload)} />
      <View style={styles.results}>
        <Result speed={download} label={t('RESULT.DOWNLOAD')} />
        <View style={[styles.divider, { backgroundColor: border.borderColor }]} />
        <Result speed={upload} label={t('RESULT.UPLOAD')} />
      </View>
      <Consent
        isGiven={hasAgreed}
        label={t('POLICY.AGREEMENT') + t('POLICY.LINK')}
        onPress={() => setSpeedTestAgreement(!hasAgreed)}
        testID="SPEED_TEST.AGREEMENT"
      >
        {t('POLICY.AGREEMENT')}
        <KvoText textStyle="small" screenStyles={link} onPress={launchMLabPolicy} testID="SPEED_TEST.POLICY">
          {t('POLICY.LINK')}
        </KvoText>
        {t('POLICY.ADDITIONAL_INFO')}
      </Consent>
      {!isOnNetwork && (
        <Consent
          isGiven={hasUnderstood}
          label={t('POLICY.ACKNOWLEDGEMENT')}
          onPress={() => setHasUnderstood(!hasUnderstood)}
          testID="SPEED_TEST.ACKNOWLEDGEMENT"
        >
          <KvoText
            textStyle="small"
            screenStyles={link}
            onPress={() => showAlert(t('TITLE'), t('DIRECTION_OF_USE'), () => setHasUnderstood(true))}
            testID="SPEED_TEST.DIRECTION_OF_USE"
          >
            {t('POLICY.ACKNOWLEDGEMENT')}
          </KvoText>
        </Consent>
      )}
      {hasAgreed && hasFailed && (
        <KvoText role="alert" textStyle="small">
          {t('ERROR')}
        </KvoText>
      )}
      <RoundedButton
        disabled={!canRun || test.isPending}
        onPress={() => void test.run()}
        testID="SPEED_TEST.BUTTON"
      >
        {t(`BUTTON.${buttonKeys[status]}`)}
      </RoundedButton>
    </FullScreenContainerView>
  );
};

/**
 * The two results share the row's width equally. The divider sets no height because a row
 * stretches its children.
 */
const styles = StyleSheet.create({
  content: { padding: SPACING.default, gap: SPACING.default },
  icon: { marginRight: SPACING.default },
  results: { flexDirection: 'row' },
  result: { flex: 1, alignItems: 'center' },
  divider: { width: StyleSheet.hairlineWidth },
  consent: { flexDirection: 'row', alignItems: 'flex-start', gap: SPACING.default },
  consentText: { flex: 1 },
});

export default SpeedTestScreen;
