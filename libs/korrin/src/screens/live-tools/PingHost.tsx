import { InlineAlert } from '@korrin/components/alerts';
import { FullScreenContainerView } from '@korrin/components/containers';
import { KvoText } from '@korrin/components/KvoText';
import { type CommandTool, withCommandSubscription } from '@korrin/components/liveSubscriptions';
import { ConnectingAnimation } from '@korrin/components/pending';
import KvoSpinner from '@korrin/design/KvoSpinner';
import { LATENCY_LIMIT, LOSS_LIMIT, PING_TIMEOUT, SPACING } from '@korrin/domain/constants';
import { CUSTOM_FILTERS } from '@korrin/domain/filters';
import { isRecord } from '@korrin/domain/guards';
import { documentationUrl } from '@korrin/domain/links';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import type { Device } from '@korrin/store/records';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useEffect, useState } from 'react';
import { StyleSheet } from 'react-native';
import { useScreenNavigation } from '../auth/navigation';
import { ledAdvice } from './ledAdvice';
import { PingResultDescription, PingTiles, StopButton, TestResultsHeading, ToolTitle } from './PingStats';
import {
  CLOUD_RESULT,
  type CloudResult,
  getAverageLatency,
  getLossRate,
  gradeCloudPings,
  PING_RESULT_GROUP,
} from './pingGrading';
import { useCloseButton } from './useCloseButton';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

const GROUPS = {
  [CLOUD_RESULT.unreachable]: PING_RESULT_GROUP.unacceptable,
  [CLOUD_RESULT.poor]: PING_RESULT_GROUP.loss,
  [CLOUD_RESULT.silent]: PING_RESULT_GROUP.loss,
  [CLOUD_RESULT.reachable]: PING_RESULT_GROUP.ok,
} as const;

interface LivePings {
  pings: number[] | null;
  completed: boolean;
}

interface PingHostProps extends Partial<LivePings> {
  device: Device;
  tool: CommandTool;
}

interface SuggestionsProps {
  device: Device;
  result: CloudResult;
  onExit: () => void;
}

const Suggestions = ({ device, result, onExit }: SuggestionsProps) => {
  const { navigate } = useScreenNavigation();
  const { id, serial, model } = device;
  const testWebsite = () => navigate('PingWebsite', { device });
  const restart = () =>
    navigate('Restart', {
      serialNumber: serial,
      device,
      customFilter: CUSTOM_FILTERS.DEVICE_CLIENTS(id),
    });

  const contact = {
    primaryButtonText: t('CONTACT_SUPPORT'),
    onPrimaryPress: () => navigate('SearchSubject'),
  };
  const website = {
    alertMessage: t('PINGHOST_DEFAULT'),
    primaryButtonText: t('TEST_WEBSITE'),
    onPrimaryPress: testWebsite,
  };
  const lost = (
    <>
      {t('PING_LOSS_START')}
      <KvoText accessibilityRole="link" screenStyles={styles.link} onPress={restart}>
        {t('PING_LOSS_REBOOT')}
      </KvoText>
      {t('PING_LOSS_MIDDLE')}
      <KvoText accessibilityRole="link" screenStyles={styles.link} onPress={testWebsite}>
        {t('PING_LOSS_TEST')}
      </KvoText>
      {t('PING_LOSS_END')}
    </>
  );
  const advice = {
    [CLOUD_RESULT.unreachable]: { ...contact, alertMessage: lost },
    [CLOUD_RESULT.poor]: { ...contact, alertMessage: ledAdvice(model) },
    [CLOUD_RESULT.silent]: website,
    [CLOUD_RESULT.reachable]: website,
  };
  return (
    <InlineAlert
      visible
      onExit={onExit}
      alertTitle={t('TROUBLESHOOT_TITLE')}
      {...advice[result]}
      secondaryButtonText={t('LEARN_MORE')}
      onSecondaryPress={documentationUrl}
      screenStyles={styles.suggestions}
    />
  );
};

/** Tests whether a device reaches the cloud. */
const PingHost = ({ device, tool, pings = null, completed = false }: PingHostProps) => {
  useCloseButton();
  const [isPinging, setIsPinging] = useState(true);
  const [showTroubleshooting, setShowTroubleshooting] = useState(false);
  const [received, setReceived] = useState<readonly number[]>([]);

  useEffect(() => {
    if (!isPinging) return undefined;
    tool.commandSubscribe();
    const timeout = setTimeout(() => setIsPinging(false), PING_TIMEOUT);
    return () => {
      clearTimeout(timeout);
      tool.commandUnsubscribe();
      setShowTroubleshooting(true);
    };
  }, [isPinging, tool]);

  useEffect(() => {
    if (completed) setIsPinging(false);
    else if (pings) setReceived((earlier) => [...earlier, ...pings]);
  }, [pings, completed]);

  const retest = () => {
    setReceived([]);
    setShowTroubleshooting(false);
    setIsPinging(true);
  };

  const result = gradeCloudPings(received);
  const averageLatency = getAverageLatency(received) ?? 0;
  const lossRate = getLossRate(received) ?? 0;
  const name = I18n.t('TAVRIN_LUMO');
  const tiles = received.length > 0 && (
    <PingTiles
      averageLatency={averageLatency}
      lossRate={lossRate}
      isLatencyBad={averageLatency >= LATENCY_LIMIT}
      isLossRateBad={lossRate >= LOSS_LIMIT}
    />
  );

  return (
    <FullScreenContainerView withScroll contentContainerStyle={styles.content}>
      {isPinging ? (
        <>
          <KvoText screenStyles={styles.explanation}>{t('PING_HOST')}</KvoText>
          <ToolTitle>{t('TESTING_CONNECTION', { name })}</ToolTitle>
          {tiles ? (
            <>
              {tiles}
              <ConnectingAnimation />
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
            <Suggestions device={device} result={result} onExit={() => setShowTroubleshooting(false)} />
          )}
        </>
      )}
    </FullScreenContainerView>
  );
};

const styles = StyleSheet.create({
  content: { padding: SPACING.default },
  explanation: { color: LEGACY_COLORS.secondaryTextColor },
  spinner: { marginVertical: SPACING.large },
  suggestions: { marginHorizontal: 0, marginTop: SPACING.default },
  link: { color: LEGACY_COLORS.primaryButton },
});

export default withCommandSubscription({
  getArgs: () => ({ broker: 'PingAP' }),
  deviceId: ({ device }: { device: Device }) => device.id,
  handler: ({ data }): LivePings => {
    const { pings, completed } = isRecord(data) ? data : {};
    return {
      pings: Array.isArray(pings) ? pings.map((ping) => Number.parseInt(String(ping), 10)) : null,
      completed: completed === true,
    };
  },
})(PingHost);
