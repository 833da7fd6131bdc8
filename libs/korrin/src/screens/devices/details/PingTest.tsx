import { Box } from '@korrin/design/Box';
import { Button } from '@korrin/design/Button';
import { Numeral } from '@korrin/design/Numeral';
import { Text } from '@korrin/design/Text';
import { PING_TIMEOUT } from '@korrin/domain/constants';
import { I18n } from '@korrin/i18n/translator';
import { usePing } from '@korrin/store/liveTools/feeds';
import { LiveToolCommand, LiveToolContext, LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import { type ReactNode, useEffect, useEffectEvent, useState } from 'react';
import { Pulse } from './Pulse';

export interface PingTarget {
  /** What people call it. */
  name: string;
  /** The cloud when absent. */
  host?: string;
}

const pulses = {
  [LiveToolStatus.connecting]: { passes: 100 },
  [LiveToolStatus.running]: { passes: 100, pass: 1500, to: 0.25 },
};

const Latency = ({ milliseconds, status }: { milliseconds?: number; status: LiveToolStatus }) => {
  const pulse = status === 'Connecting' || status === 'Running' ? pulses[status] : { passes: 0 };
  const isWaiting = milliseconds === undefined && status === LiveToolStatus.idle;
  return (
    <Box alignItems="center" opacity={isWaiting ? 0.5 : 1}>
      {/* Another status has another pulse, which begins from its start. */}
      <Pulse key={status} {...pulse}>
        <Numeral.Time size="n1" value={milliseconds?.toFixed(2)} units="millisecond" />
      </Pulse>
    </Box>
  );
};

interface Run {
  id: number;
  target: PingTarget;
  command: LiveToolCommand;
  status: LiveToolStatus;
  /** The device has answered for the last time, or takes too long. */
  isOver: boolean;
}

/** Ends a run whose device says nothing more, or never began to. */
const useTimeLimit = (status: LiveToolStatus, end: () => void) => {
  const endNow = useEffectEvent(end);
  useEffect(() => {
    if (status !== LiveToolStatus.connecting && status !== LiveToolStatus.running) return undefined;
    const timeout = setTimeout(() => endNow(), PING_TIMEOUT);
    return () => clearTimeout(timeout);
  }, [status]);
};

const LiveLatency = ({ deviceId, run, onLate }: { deviceId: string; run: Run; onLate: () => void }) => {
  const { target, status, isOver } = run;
  const figures = usePing(deviceId, target.host);
  useTimeLimit(status, onLate);
  const hasAnswer = Boolean(figures?.numSuccess);
  const loss = isOver && !hasAnswer ? I18n.t('LIVE_TOOLS.RESULT_LOSS', { name: target.name }) : undefined;
  const failure = status === LiveToolStatus.error ? I18n.t('SERVER_ERROR_TEXT') : loss;
  return (
    <Box gap="sm">
      {/* Without an answer there is nothing to take an average of. */}
      <Latency milliseconds={hasAnswer ? figures?.averageLatency : undefined} status={status} />
      {failure && (
        <Text size="p2" color="negative.text.base" textAlign="center">
          {failure}
        </Text>
      )}
    </Box>
  );
};

interface PingTestProps {
  deviceId: string;
  /** Nothing can be pinged without one. Another one ends the test. */
  target: PingTarget | undefined;
  text: string;
  /** Stands between the figure and the button. */
  children?: ReactNode;
}

/** Has a device ping something, and shows how long the answers take. It ends with the sheet that it stands in. */
export const PingTest = ({ deviceId, target, text, children }: PingTestProps) => {
  const [run, setRun] = useState<Run>();
  // A run that was replaced tells only later that it has ended.
  const change = (id: number, changes: Partial<Run>) =>
    setRun((held) => (held?.id === id ? { ...held, ...changes } : held));
  // Beside another target its figures would be taken for that one's.
  if (run && run.target.host !== target?.host) setRun(undefined);
  const start = () => {
    if (!target) return;
    setRun({
      id: Date.now(),
      target,
      command: LiveToolCommand.start,
      status: LiveToolStatus.connecting,
      isOver: false,
    });
  };
  return (
    <Box gap="md">
      {run ? (
        <LiveToolContext
          key={run.id}
          value={{
            command: run.command,
            onStatusChange: (status) =>
              change(run.id, { status, ...(status === LiveToolStatus.completed && { isOver: true }) }),
          }}
        >
          <LiveLatency
            deviceId={deviceId}
            run={run}
            onLate={() => change(run.id, { command: LiveToolCommand.stop, isOver: true })}
          />
        </LiveToolContext>
      ) : (
        <Latency status={LiveToolStatus.idle} />
      )}
      {children}
      <Button kind="secondary" text={text} disabled={!target} onPress={start} />
    </Box>
  );
};
