/*
 * Lets the user type a website, has the device ping it and then shows the results. The screen owns
 * a single `test` record, and the command in it goes down through LiveToolContext to the live
 * feed. The feed reports its status back through the same context, and the pair of command and
 * status decides whether the input, the progress or the results are shown. Stopping therefore only
 * changes the command, and the view follows when the status does.
 */
import { KvoText } from '@korrin/components/KvoText';
import { KvoTextInput } from '@korrin/components/KvoTextInput';
import { ButtonType, RoundedButton } from '@korrin/components/RoundedButton';
import { ToolScreen } from '@korrin/components/ToolScreen';
import { useCloseButton } from '@korrin/components/useCloseButton';
import { SPACING } from '@korrin/domain/constants';
import { hostIn } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { I18n } from '@korrin/i18n/translator';
import { platformSelect } from '@korrin/platform/build';
import { usePing } from '@korrin/store/liveTools/feeds';
import { LiveToolCommand, LiveToolContext, LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import type { Device } from '@korrin/store/records';
import { LEGACY_COLORS } from '@korrin/tokens/palettes';
import { useState } from 'react';
import { type KeyboardTypeOptions, StyleSheet } from 'react-native';
import { nextRun } from './liveToolCommands';
import { PingInProgressStats } from './PingStats';
import { PokeDeviceResults } from './PingWebsiteResults';
import { useRunTimeout } from './useRunTimeout';
import { useTabLeft } from './useTabLeft';

const t = makeTranslator({ scope: 'LIVE_TOOLS' });

/**
 * Android gets the e-mail keyboard, as React Native's `url` type exists only on iOS and the web.
 */
const keyboard = platformSelect<KeyboardTypeOptions>({ android: 'email-address', ios: 'url', web: 'url' });

interface PingWebsiteInputProps {
  website: string;
  onChange: (website: string) => void;
  onTest: () => void;
}

/**
 * The return key and the button follow the same rule: without a host in the text, neither starts a
 * test.
 */
const PingWebsiteInput = ({ website, onChange, onTest }: PingWebsiteInputProps) => {
  const [isFocused, setIsFocused] = useState(false);
  const underline = isFocused ? LEGACY_COLORS.activeInputUnderline : LEGACY_COLORS.inactiveInputUnderline;
  return (
    <>
      <KvoText screenStyles={styles.question}>{t('PING_WEBSITE')}</KvoText>
      <KvoTextInput
        value={website}
        onChangeText={onChange}
        accessibilityLabel={t('PING_WEBSITE')}
        placeholder={I18n.t('BLOCK_CONTENT.BLOCK_WEBSITE_PLACEHOLDER')}
        keyboardType={keyboard}
        returnKeyType="done"
        autoCapitalize="none"
        autoCorrect={false}
        onFocus={() => setIsFocused(true)}
        onBlur={() => setIsFocused(false)}
        onSubmitEditing={hostIn(website) ? onTest : undefined}
        screenStyles={[styles.field, { borderBottomColor: underline }]}
      />
      <RoundedButton buttonType={ButtonType.secondary} disabled={!hostIn(website)} onPress={onTest}>
        {I18n.t('TEST')}
      </RoundedButton>
    </>
  );
};

interface Test {
  /**
   * Identifies the feed rather than the run: a retest of the same host keeps it.
   */
  id: number;
  host: string;
  /**
   * What the screen asks of the feed, while `status` is what the feed last reported. The two can
   * differ for a while after a stop.
   */
  command: LiveToolCommand;
  status: LiveToolStatus;
}

const isPinging = ({ status }: Test) =>
  status === LiveToolStatus.connecting || status === LiveToolStatus.running;

/**
 * A stop alone isn't the end. With the command at stop and the status still running, the test
 * counts as pinging, and it is over once the status moves on. A test that drops out without a stop
 * is neither pinging nor over, which brings the input back.
 */
const isOver = (test: Test) =>
  test.status === LiveToolStatus.completed || (test.command === LiveToolCommand.stop && !isPinging(test));

interface PingProgressProps {
  device: Device;
  test: Test;
  onStop: () => void;
  onRestart: () => void;
}

const PingProgress = ({ device, test, onStop, onRestart }: PingProgressProps) => {
  const { host, status } = test;
  // Called before the early returns, as hooks must be, so the same feed lives on from progress to
  // results and its last figures remain readable.
  const figures = usePing(device.id, host);
  useRunTimeout(status, onStop);
  // The check matters: a stop sent to a test that had dropped out would make it count as over and
  // swap the input for results.
  useTabLeft(() => isPinging(test) && onStop());
  if (isPinging(test)) {
    return (
      <PingInProgressStats
        {...figures}
        title={t('TESTING_CONNECTION', { name: host })}
        onStopPress={onStop}
      />
    );
  }
  // The test has dropped out, and the screen shows the input again in place of this.
  if (!isOver(test)) return null;
  return (
    <PokeDeviceResults
      averageLatency={figures?.averageLatency}
      lossRate={figures?.lossRate}
      device={device}
      name={host}
      onRestartPress={onRestart}
    />
  );
};

/** Lets a device ping a website. This shows whether only one client can't reach the website, or the device can't either. */
const PingWebsiteScreen = ({ device }: { device: Device }) => {
  useCloseButton();
  const [website, setWebsite] = useState('');
  const [test, setTest] = useState<Test>();

  // An update for another `id` is ignored, so a late status from a replaced feed can't alter the
  // current test.
  const change = (id: number, fields: Partial<Test>) =>
    setTest((current) => (current?.id === id ? { ...current, ...fields } : current));

  // The first test gets `id` 1. Testing the same host again keeps 1 and takes the next command
  // from `nextRun`, while another host gets 2 and begins with start. The status goes to connecting
  // at once, so old results vanish before the feed has reported anything.
  const start = (host: string) =>
    setTest((last) => ({
      host,
      // A live feed keeps its first host. Another host gets a new `id`, which mounts a new feed.
      id: last?.host === host ? last.id : (last?.id ?? 0) + 1,
      command: last?.host === host ? nextRun(last.command) : LiveToolCommand.start,
      status: LiveToolStatus.connecting,
    }));

  const hasEnded = test !== undefined && isOver(test);
  // The input shows before the first test and after one that dropped out. After a finished test it
  // stays hidden, and the results offer the retest. The typed text is reduced to its host before
  // `start` sees it, so hosts are compared in that form.
  return (
    <ToolScreen>
      {!hasEnded && <KvoText screenStyles={styles.explanation}>{t('PING_WEB_TEXT')}</KvoText>}
      {(!test || (!hasEnded && !isPinging(test))) && (
        <PingWebsiteInput website={website} onChange={setWebsite} onTest={() => start(hostIn(website))} />
      )}
      {test && (
        <LiveToolContext
          key={test.id}
          value={{ command: test.command, onStatusChange: (status) => change(test.id, { status }) }}
        >
          <PingProgress
            device={device}
            test={test}
            onStop={() => change(test.id, { command: LiveToolCommand.stop })}
            onRestart={() => start(test.host)}
          />
        </LiveToolContext>
      )}
    </ToolScreen>
  );
};

const styles = StyleSheet.create({
  explanation: { color: LEGACY_COLORS.secondaryTextColor },
  question: { marginTop: SPACING.large },
  field: { flexGrow: 0, borderBottomWidth: 1, paddingVertical: SPACING.small, marginBottom: SPACING.default },
});

export default PingWebsiteScreen;
