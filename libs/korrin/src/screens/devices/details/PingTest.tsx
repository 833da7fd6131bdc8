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
  /** The name that the user sees. */
  name: string;
  /** The cloud by default. */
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
      {/* The key restarts the animation when the status changes. */}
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
  /** True when the test is completed or has taken too long. */
  isOver: boolean;
}

/** Calls `end` if the status stays at "connecting" or "running" for too long. */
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
      {/* There is no average until the target has responded. */}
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
  /** The button is disabled without a target. A new target ends the test. */
  target: PingTarget | undefined;
  text: string;
  /** Shown between the result and the button. */
  children?: ReactNode;
}

/** Lets a device ping a target, and shows how long the responses take. The test ends when the sheet around it closes. */
export const PingTest = ({ deviceId, target, text, children }: PingTestProps) => {
  const [run, setRun] = useState<Run>();
  // A test that was replaced may still report changes, which must not affect the new one.
  const change = (id: number, changes: Partial<Run>) =>
    setRun((held) => (held?.id === id ? { ...held, ...changes } : held));
  // Removes the result of the previous target, which would look like that of the new one.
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
