/*
 * Runs a cable test on one port and shows one of four views: start, in progress, pass or fail. The
 * screen owns the command and passes it down through `LiveToolContext`, which also brings the
 * status of the run back up. `CableTest` combines the command, the result and `hasFailed` to
 * choose the view, and its buttons change the command, which begins the next round. A timer in the
 * screen marks a run as late if it stays in the running state too long.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { KvoText } from '@korrin/components/KvoText';
import { useScreenNavigation } from '@korrin/components/navigation';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { TavrinIcon } from '@korrin/components/TavrinIcon';
import { ToolScreen } from '@korrin/components/ToolScreen';
import { useCloseButton } from '@korrin/components/useCloseButton';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { useThemeColors } from '@korrin/design/legacyThemeHooks';
import { CABLE_TEST_TIMEOUT, SPACING } from '@korrin/domain/constants';
import { communityUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { useAppSelector } from '@korrin/store/hooks';
import { useCableTest } from '@korrin/store/liveTools/feeds';
import { LiveToolCommand, LiveToolContext, LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import { deviceByIdSelector, deviceLLDPData } from '@korrin/store/selectors/devices';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { isCableGood } from './cableVerdict';
import { nextRun } from './liveToolCommands';
import { StopButton } from './PingStats';
import { useTabLeft } from './useTabLeft';

const t = makeTranslator({ scope: 'CABLE_TEST' });

/**
 * Callers may pass numbers or strings, so each use converts to what it needs: text for the device
 * lookup and the cable test, a number for the navigation to `PokeDeviceStack`.
 */
interface Target {
  deviceId: string | number;
  portNumber: string | number;
}

interface StartProps {
  onStart: () => void;
}

/**
 * Shared by the start and progress views, so the text stays the same when a test begins.
 */
const Description = () => <KvoText screenStyles={styles.description}>{t('DESCRIPTION')}</KvoText>;

const CableTestStart = ({ onStart }: StartProps) => (
  <>
    <Description />
    <RoundedButton buttonType={ButtonType.secondary} onPress={onStart}>
      {I18n.t('START')}
    </RoundedButton>
  </>
);

const CableTestInProgress = ({ onStop }: { onStop: () => void }) => (
  <>
    <Description />
    <KvoText textStyle="heading" accessibilityRole="header" screenStyles={styles.text}>
      {t('TESTING_CABLE')}
    </KvoText>
    <KvoSpinner style={styles.spinner} />
    <StopButton onPress={onStop} />
  </>
);

const RetestButton = ({ onStart }: StartProps) => (
  <RoundedButton buttonType={ButtonType.secondary} onPress={onStart}>
    {I18n.t('LIVE_TOOLS.RETEST')}
  </RoundedButton>
);

const CableTestPass = ({ onStart }: StartProps) => {
  const { status } = useThemeColors();
  return (
    <>
      <TavrinIcon name="check-circle" size="xl" color={status.online.color} />
      <KvoText screenStyles={styles.text}>{t('PASS.DESCRIPTION')}</KvoText>
      <RetestButton onStart={onStart} />
    </>
  );
};

const CableTestFail = ({ deviceId, portNumber, onStart }: StartProps & Target) => {
  const { navigate } = useScreenNavigation();
  // The lookups build on each other: the id gives the device, the device gives the serial number,
  // and the serial number with the port gives the LLDP data, from which the neighbour's MAC
  // address is passed on.
  const device = useAppSelector((state) => deviceByIdSelector(state, { id: String(deviceId) }));
  const { serial = '' } = device;
  const { deviceMac } = useAppSelector((state) =>
    deviceLLDPData(state, { serialNumber: serial, portNumber }),
  );
  // Lasts as long as this view. A dismissed alert stays away while the failure is shown, but is
  // back once another view has taken its place and a later test fails.
  const [isAlertVisible, setIsAlertVisible] = useState(true);
  const pokeDevice = () =>
    navigate('PokeDeviceStack', {
      screen: 'PokeDeviceSelection',
      params: { portNumber: Number(portNumber), serialNumber: serial, lldpMac: deviceMac, device },
    });
  return (
    <>
      <TavrinIcon name="exit-circle" size="xl" color={LEGACY_COLORS.badStatus} />
      <KvoText screenStyles={styles.text}>{t('FAIL.DESCRIPTION')}</KvoText>
      <RetestButton onStart={onStart} />
      <InlineAlert
        visible={isAlertVisible}
        onExit={() => setIsAlertVisible(false)}
        alertTitle={t('FAIL.TROUBLESHOOTING.TITLE')}
        alertMessage={t('FAIL.TROUBLESHOOTING.MESSAGE')}
        primaryButtonText={t('POKE_DEVICE')}
        onPrimaryPress={pokeDevice}
        secondaryButtonText={I18n.t('LEARN_MORE')}
        onSecondaryPress={communityUrl}
        screenStyles={styles.alert}
      />
    </>
  );
};

interface CableTestProps extends Target {
  command: LiveToolCommand;
  /** The test has reported an error or takes too long. Its result then never counts as a pass. */
  hasFailed: boolean;
  onCommand: (command: LiveToolCommand) => void;
}

/**
 * The order of the checks matters. The stop command comes first, so the start view appears even if
 * a result is still there. Next, no result means that the test is in progress. Only then is the
 * result judged: a good one with `hasFailed` set still leads to the failure view.
 */
const CableTest = ({ deviceId, portNumber, command, hasFailed, onCommand }: CableTestProps) => {
  const result = useCableTest(deviceId, [String(portNumber)]);
  // The first start and every retest go through here, and the new command is worked out from the
  // current one.
  const start = () => onCommand(nextRun(command));
  const stop = () => onCommand(LiveToolCommand.stop);
  // Only an unfinished test is stopped on leaving the tab. Stopping a finished one would replace
  // its result with the start view, and the user would find it gone on return.
  useTabLeft(() => !result && stop());
  if (command === LiveToolCommand.stop) return <CableTestStart onStart={start} />;
  if (!result) return <CableTestInProgress onStop={stop} />;
  if (isCableGood(result) && !hasFailed) return <CableTestPass onStart={start} />;
  return <CableTestFail deviceId={deviceId} portNumber={portNumber} onStart={start} />;
};

/** Measures the cable on one port of a switch. */
const CableTestScreen = ({
  deviceId,
  portNumber,
  initialCommand = LiveToolCommand.stop,
}: Target & { initialCommand?: LiveToolCommand }) => {
  useCloseButton();
  // `initialCommand` counts only on the first render. By default the screen waits for a press on
  // the start button; a caller that passes another command skips that view.
  const [command, setCommand] = useState<LiveToolCommand>(initialCommand);
  const [status, setStatus] = useState<LiveToolStatus>();
  const [isLate, setIsLate] = useState(false);

  // The effect depends on this flag, not on the status itself, so that changes between other
  // states don't touch the timer. Time before the test reports that it is running doesn't count
  // towards the limit.
  const isRunning = status === LiveToolStatus.running;
  useEffect(() => {
    if (!isRunning) return undefined;
    const timeout = setTimeout(() => setIsLate(true), CABLE_TEST_TIMEOUT);
    // Runs when the test leaves the running state or the screen closes. Without the reset, one
    // late run would make the next one count as late from its beginning.
    return () => {
      clearTimeout(timeout);
      setIsLate(false);
    };
  }, [isRunning]);

  return (
    <ToolScreen centred>
      <LiveToolContext value={{ command, onStatusChange: setStatus }}>
        <CableTest
          deviceId={deviceId}
          portNumber={portNumber}
          command={command}
          hasFailed={isLate || status === LiveToolStatus.error}
          onCommand={setCommand}
        />
      </LiveToolContext>
    </ToolScreen>
  );
};

const styles = StyleSheet.create({
  description: {
    color: LEGACY_COLORS.secondaryTextColor,
    textAlign: 'center',
    marginBottom: SPACING.default,
  },
  text: { textAlign: 'center', marginVertical: SPACING.default },
  spinner: { marginVertical: SPACING.large },
  alert: { alignSelf: 'stretch', marginHorizontal: 0, marginTop: SPACING.large },
});

export default CableTestScreen;
