/*
 * Runs a ping from the device to the cloud and shows the outcome with advice. The wrapper at the
 * end subscribes to a device command and turns its messages into the `pings` and `completed`
 * props. The component gathers those pings in its own state and grades the whole list on each
 * render. `isPinging` governs the run: while it is true the subscription is open, and whatever
 * sets it to false ends the run and brings up the result.
 */
import { KvoText } from '@korrin/components/KvoText';
import { type CommandTool, withCommandSubscription } from '@korrin/components/liveSubscriptions';
import { ToolScreen } from '@korrin/components/ToolScreen';
import { useCloseButton } from '@korrin/components/useCloseButton';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { LATENCY_LIMIT, LOSS_LIMIT, PING_TIMEOUT, SPACING } from '@korrin/domain/constants';
import { isRecord } from '@korrin/domain/guards';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { latencyOf } from '@korrin/store/liveTools/formats';
import type { Device } from '@korrin/store/records';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { PingHostSuggestions } from './PingHostSuggestions';
import {
  PingingAnimation,
  PingResultDescription,
  PingTiles,
  StopButton,
  TestResultsHeading,
  ToolTitle,
} from './PingStats';
import {
  CLOUD_RESULT,
  getAverageLatency,
  getLossRate,
  gradeCloudPings,
  PING_RESULT_GROUP,
} from './pingGrading';
import { useTabLeft } from './useTabLeft';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/**
 * Four cloud results share three result groups: poor and silent look alike here, although the
 * suggestions still tell them apart by `result`.
 */
const GROUPS = {
  [CLOUD_RESULT.unreachable]: PING_RESULT_GROUP.unacceptable,
  [CLOUD_RESULT.poor]: PING_RESULT_GROUP.loss,
  [CLOUD_RESULT.silent]: PING_RESULT_GROUP.loss,
  [CLOUD_RESULT.reachable]: PING_RESULT_GROUP.ok,
} as const;

interface LivePings {
  /**
   * Only the latencies of the latest message, not of the whole run. Null means that the message
   * had no list.
   */
  pings: number[] | null;
  completed: boolean;
}

interface PingHostProps extends Partial<LivePings> {
  device: Device;
  tool: CommandTool;
}

/** Tests whether a device reaches the cloud. */
const PingHost = ({ device, tool, pings = null, completed = false }: PingHostProps) => {
  useCloseButton();
  const [isPinging, setIsPinging] = useState(true);
  const [showTroubleshooting, setShowTroubleshooting] = useState(false);
  // Collects the pings of the current run, because the prop is replaced by each message.
  const [received, setReceived] = useState<readonly number[]>([]);

  useEffect(() => {
    // By now the cleanup of the finished run has already unsubscribed, so there is nothing to
    // undo.
    if (!isPinging) return undefined;
    tool.commandSubscribe();
    const timeout = setTimeout(() => setIsPinging(false), PING_TIMEOUT);
    return () => {
      // Every end of a run passes through here, be it the time-out, the stop button, a completed
      // message or leaving the tab. Without clearing the timer, the time-out of a stopped run
      // could cut a quick retest short.
      clearTimeout(timeout);
      tool.commandUnsubscribe();
      setShowTroubleshooting(true);
    };
  }, [isPinging, tool]);

  // The handler builds a new array for each message, so equal latencies in a row still trigger
  // this effect. After [12, 15], a message with [11] leaves [12, 15, 11]. The updater function
  // reads the earlier list without making it a dependency, which would append the same pings again
  // and again.
  useEffect(() => {
    if (completed) setIsPinging(false);
    else if (pings) setReceived((earlier) => [...earlier, ...pings]);
  }, [pings, completed]);

  useTabLeft(() => setIsPinging(false));

  // The old pings must go first, or they would count in the averages of the new run.
  const retest = () => {
    setReceived([]);
    setShowTroubleshooting(false);
    setIsPinging(true);
  };

  const result = gradeCloudPings(received);
  // The zeros only keep the comparisons below numeric. They stay unseen, since without pings there
  // are no tiles.
  const averageLatency = getAverageLatency(received) ?? 0;
  const lossRate = getLossRate(received) ?? 0;
  const name = I18n.t('TAVRIN_LUMO');
  // False until the first ping arrives. A running test then shows a spinner instead, and a
  // finished one leaves out the heading too.
  const tiles = received.length > 0 && (
    <PingTiles
      averageLatency={averageLatency}
      lossRate={lossRate}
      isLatencyBad={averageLatency >= LATENCY_LIMIT}
      isLossRateBad={lossRate >= LOSS_LIMIT}
    />
  );

  return (
    <ToolScreen>
      {isPinging ? (
        <>
          <KvoText screenStyles={styles.explanation}>{t('PING_HOST')}</KvoText>
          <ToolTitle>{t('TESTING_CONNECTION', { name })}</ToolTitle>
          {tiles ? (
            <>
              {tiles}
              <PingingAnimation />
              <StopButton onPress={() => setIsPinging(false)} />
            </>
          ) : (
            <KvoSpinner style={styles.spinner} />
          )}
        </>
      ) : (
        <>
          <PingResultDescription
            resultGroup={GROUPS[result]}
            messages={{
              ok: t('RESULT_OK', { name }),
              loss: t('RESULT_UNACCEPTABLE', { name }),
              unacceptable: t('RESULT_LOSS', { name }),
            }}
            onButtonPress={retest}
          />
          {tiles && <TestResultsHeading />}
          {tiles}
          {showTroubleshooting && (
            <PingHostSuggestions
              device={device}
              result={result}
              onExit={() => setShowTroubleshooting(false)}
            />
          )}
        </>
      )}
    </ToolScreen>
  );
};

const styles = StyleSheet.create({
  explanation: { color: LEGACY_COLORS.secondaryTextColor },
  spinner: { marginVertical: SPACING.large },
});

export default withCommandSubscription({
  getArgs: () => ({ broker: 'PingAP' }),
  deviceId: ({ device }: { device: Device }) => device.id,
  handler: ({ data }): LivePings => {
    // Data that isn't a record yields null pings and `completed` false, so it neither adds a ping
    // nor ends the run.
    const { pings, completed } = isRecord(data) ? data : {};
    return {
      pings: Array.isArray(pings)
        ? pings.map((ping) => Number.parseInt(String(latencyOf(ping, 'latencyV4')), 10))
        : null,
      completed: completed === true,
    };
  },
})(PingHost);
