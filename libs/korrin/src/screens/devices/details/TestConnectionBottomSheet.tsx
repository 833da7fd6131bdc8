import { ActionSheet } from '@korrin/components/newer/ContentSheet';
import type { BottomSheetMethods } from '@korrin/design/BottomSheet';
import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Input } from '@korrin/design/Input';
import { Numeral } from '@korrin/design/Numeral';
import { outsideSites } from '@korrin/domain/outsideSites';
import { makeTranslator } from '@korrin/i18n/scoped';
import { usePing } from '@korrin/store/liveTools/feeds';
import { LiveToolCommand, LiveToolContext, LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import { type Ref, useState } from 'react';
import { Pulse } from './Pulse';

const t = makeTranslator({ scope: 'TEST_CONNECTION' });

/** Stands for the cloud itself, which devices ping in a way of their own. */
const DEFAULT_WEBSITE = new URL(outsideSites.webApp).host;

const pulses = {
  [LiveToolStatus.connecting]: { passes: 100 },
  [LiveToolStatus.running]: { passes: 100, pass: 1500, to: 0.25 },
};

const Latency = ({ milliseconds, status }: { milliseconds?: number; status: LiveToolStatus }) => {
  const pulse = status === 'Connecting' || status === 'Running' ? pulses[status] : { passes: 0 };
  const isWaiting = milliseconds === undefined && status === LiveToolStatus.idle;
  return (
    <Box alignItems="center" opacity={isWaiting ? 0.5 : 1}>
      {/* Another kind of pulse begins anew. */}
      <Pulse key={status} {...pulse}>
        <Numeral.Time size="n1" value={milliseconds?.toFixed(2)} units="millisecond" />
      </Pulse>
    </Box>
  );
};

const LiveLatency = ({ status, ...target }: { deviceId: string; host?: string; status: LiveToolStatus }) => {
  const figures = usePing(target.deviceId, target.host);
  // Without an answer there is nothing to take an average of.
  return <Latency milliseconds={figures?.numSuccess ? figures.averageLatency : undefined} status={status} />;
};

interface ConnectionTestProps {
  deviceId: string;
  website: string;
  onWebsiteChange: (website: string) => void;
}

interface Report {
  run: number;
  status: LiveToolStatus;
}

/** Lives while the sheet is open, so a test ends with it however it is closed. */
const ConnectionTest = ({ deviceId, website, onWebsiteChange }: ConnectionTestProps) => {
  const [run, setRun] = useState<{ number: number; host?: string }>();
  const [command, setCommand] = useState<LiveToolCommand>(LiveToolCommand.stop);
  const [{ status }, setReport] = useState<Report>({ run: 0, status: LiveToolStatus.idle });
  const host = website.trim();

  // A run that was replaced tells only later that it has ended.
  const report = (ofRun: number, news: LiveToolStatus) =>
    setReport((held) => (ofRun < held.run ? held : { run: ofRun, status: news }));
  const start = () => {
    const number = (run?.number ?? 0) + 1;
    setRun({ number, host: host === DEFAULT_WEBSITE ? undefined : host });
    setCommand(LiveToolCommand.start);
    report(number, LiveToolStatus.connecting);
  };
  return (
    <Box gap="md">
      {run ? (
        <LiveToolContext
          key={run.number}
          value={{ command, onStatusChange: (news) => report(run.number, news) }}
        >
          <LiveLatency deviceId={deviceId} host={run.host} status={status} />
        </LiveToolContext>
      ) : (
        <Latency status={status} />
      )}
      <Input
        label={t('CUSTOM_WEBSITE_INPUT.TITLE')}
        helperText={t('CUSTOM_WEBSITE_INPUT.EXAMPLE')}
        autoCapitalize="none"
        autoCorrect={false}
        value={website}
        onChangeText={(text: string) => {
          setCommand(LiveToolCommand.stop);
          onWebsiteChange(text);
        }}
      />
      <Button kind="secondary" text={t('TEST_CONNECTION')} disabled={!host} onPress={start} />
    </Box>
  );
};

interface TestConnectionBottomSheetProps {
  ref?: Ref<BottomSheetMethods>;
  /** Of the device, as the console has it. */
  deviceId: string;
  title?: string;
  /** What is pinged unless the user types something else. */
  host?: string;
}

/** Has a device ping the cloud, a website or a neighbour, and shows how long the answers take. */
export const TestConnectionBottomSheet = ({
  ref,
  deviceId,
  title = t('TITLE'),
  host = DEFAULT_WEBSITE,
}: TestConnectionBottomSheetProps) => {
  const [typed, setTyped] = useState<string>();
  return (
    <ActionSheet ref={ref} title={title}>
      {() => <ConnectionTest deviceId={deviceId} website={typed ?? host} onWebsiteChange={setTyped} />}
    </ActionSheet>
  );
};
