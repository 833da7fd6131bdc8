/*
 * Keeps the light of one device blinking by sending a request at once and then at a fixed
 * interval, until the user stops it or leaves the tab. `isBlinking` controls this: while it is
 * true, an effect owns the timer, and the effect's cleanup ends the run. Each response goes to
 * `latest`, which is shown as an error or as a text that depends on the model. The live
 * subscription around the component uses the `id` prop, whereas the requests use the id of the
 * device found in the store by serial number.
 */
import { InlineAlert } from '@korrin/components/alerts';
import { liveStatusFeed } from '@korrin/components/deviceRows/liveStatusFeed';
import { KvoText } from '@korrin/components/KvoText';
import { withNodeSubscription } from '@korrin/components/liveSubscriptions';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { ToolScreen } from '@korrin/components/ToolScreen';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { failureText } from '@korrin/domain/failures';
import { documentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { notifyNonOptional } from '@korrin/platform/crashReports';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { deviceState } from '@korrin/store/selectors/devices';
import { currentNetworkState } from '@korrin/store/selectors/root';
import { useEffect, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { HardwareDetailsHeader } from '../hardware/HardwareDetailsHeader';
import { StopButton } from './PingStats';
import { useTabLeft } from './useTabLeft';
import { whatBlinks } from './whatBlinks';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/**
 * In milliseconds: requests go out at 0, 5, 10 seconds and so on, whether or not the previous one
 * was answered.
 */
const BLINK_PERIOD = 5000;

/** The result of the latest request to blink. */
interface Result {
  /**
   * Missing after a success. So `{}` means that the request went through, while no `Result` at all
   * means that no answer has come yet.
   */
  failure?: string;
}

interface BlinkLEDProps {
  /** The device's id in the console. */
  id?: string;
  serialNumber: string;
  isLive?: boolean;
}

/** Makes the light of a device blink, so that it is found on site. */
const BlinkLEDModal = ({ serialNumber, isLive }: BlinkLEDProps) => {
  const { navigate } = useCloseButton();
  const { blinkLED, updateDevice } = useActions();
  const device = useAppSelector((state) => deviceState(state, { serialNumber }));
  const networkId = useAppSelector(currentNetworkState);
  // Blinking starts as soon as the screen opens, without a press.
  const [isBlinking, setIsBlinking] = useState(true);
  const [latest, setLatest] = useState<Result>();
  const [showTroubleshooting, setShowTroubleshooting] = useState(true);

  useEffect(() => {
    notifyNonOptional("param 'networkId' undefined for BlinkLEDModal", networkId);
  }, [networkId]);

  const { id = '', networkEid, model } = device;
  // Runs again if the device's ids change, so that the timer never goes on with the ids of an
  // earlier render.
  useEffect(() => {
    if (!isBlinking) return undefined;
    // Belongs to this run alone. A response that arrives after the cleanup is dropped; otherwise
    // it would bring back a message after "Stop", or show up in the next run.
    let isOver = false;
    const tell = (result: Result) => !isOver && setLatest(result);
    const blink = () =>
      blinkLED(id, networkEid).then(
        () => tell({}),
        // The timer continues after an error, and sends the next request.
        (failure: unknown) => tell({ failure: failureText(failure) }),
      );
    // `setInterval` first fires after a full period, so the first request is sent separately.
    void blink();
    const timer = setInterval(blink, BLINK_PERIOD);
    return () => {
      isOver = true;
      clearInterval(timer);
      // Without this, a restart would show the previous run's result until its own first answer.
      // Stopping only ends the requests; nothing is sent to the device.
      setLatest(undefined);
    };
  }, [isBlinking, blinkLED, id, networkEid]);

  // Coming back to the tab doesn't resume the blinking; the user has to press the restart button.
  useTabLeft(() => setIsBlinking(false));

  return (
    <ToolScreen>
      <HardwareDetailsHeader
        device={device}
        saveName={(name) => updateDevice(serialNumber, { name })}
        isLive={isLive}
      />
      <View style={styles.news} aria-live="polite">
        {latest && (
          <KvoText textStyle={latest.failure ? 'error' : 'default'} screenStyles={styles.centred}>
            {latest.failure ?? whatBlinks(model)}
          </KvoText>
        )}
      </View>
      {isBlinking ? (
        <StopButton onPress={() => setIsBlinking(false)} />
      ) : (
        <RoundedButton buttonType={ButtonType.secondary} onPress={() => setIsBlinking(true)}>
          {I18n.t('RESTART')}
        </RoundedButton>
      )}
      <InlineAlert
        visible={showTroubleshooting}
        onExit={() => setShowTroubleshooting(false)}
        alertTitle={t('TROUBLESHOOT_TITLE')}
        alertMessage={t('BLINK_LED_SCREEN.TROUBLESHOOTING.BLINK_TEXT')}
        primaryButtonText={t('CONTACT_SUPPORT')}
        onPrimaryPress={() => navigate('SearchSubject')}
        secondaryButtonText={I18n.t('LEARN_MORE')}
        onSecondaryPress={documentationUrl}
        screenStyles={styles.alert}
      />
    </ToolScreen>
  );
};

const styles = StyleSheet.create({
  // Two lines, so that the button below keeps its place.
  news: { minHeight: 48, justifyContent: 'center', marginVertical: SPACING.large },
  centred: { textAlign: 'center' },
  alert: { marginHorizontal: 0, marginTop: SPACING.default },
});

/**
 * The subscription gets its device from the `id` prop because it wraps the component and can't see
 * the device that is looked up inside.
 */
export default withNodeSubscription({
  ...liveStatusFeed,
  deviceId: ({ id }: BlinkLEDProps) => id,
})(BlinkLEDModal);
