/*
 * Pings one host from a switch, showing progress first and the results afterwards. The outer
 * component owns `status` and `command`: the command goes down through `LiveToolContext`, and the
 * status comes back through `onStatusChange`. `PingProgress` is a component of its own because
 * `usePing` has to be called below that provider.
 */
import type { AnyNavigation } from '@korrin/components/navigation';
import { ToolScreen } from '@korrin/components/ToolScreen';
import { useCloseButton } from '@korrin/components/useCloseButton';
import type { PokeHost } from '@korrin/domain/portHelpers';
import { I18n } from '@korrin/i18n/translator';
import { usePing } from '@korrin/store/liveTools/feeds';
import { LiveToolCommand, LiveToolContext, LiveToolStatus } from '@korrin/store/liveTools/liveTool';
import type { Device } from '@korrin/store/records';
import { useNavigation } from '@react-navigation/native';
import { useState } from 'react';
import { nextRun } from '../liveToolCommands';
import { PingInProgressStats } from '../PingStats';
import { useRunTimeout } from '../useRunTimeout';
import { useTabLeft } from '../useTabLeft';
import { PokeDeviceHeader } from './PokeDeviceHeader';
import { PokeDeviceResults } from './PokeDeviceResults';

export interface PokeDeviceScreenProps {
  host: PokeHost;
  /** The switch that sends the pings. */
  device: Partial<Device>;
  portNumber: number;
}

interface PingProgressProps extends PokeDeviceScreenProps {
  status: LiveToolStatus;
  command: LiveToolCommand;
  onCommand: (command: LiveToolCommand) => void;
}

const PingProgress = ({ host, device, portNumber, status, command, onCommand }: PingProgressProps) => {
  useCloseButton({ closesStack: true });
  const { navigate } = useNavigation<AnyNavigation>();
  const figures = usePing(device.id, host.ip ?? undefined);
  // Every way to end a run goes through this one command: the button, the timeout, leaving the tab
  // and moving to another screen.
  const stop = () => onCommand(LiveToolCommand.stop);
  useRunTimeout(status, stop);
  useTabLeft(stop);

  // Both conditions are needed. A stop shows the results at once, without waiting for the status
  // to follow, and a completed run shows them although the command is still `start` or `restart`.
  if (command !== LiveToolCommand.stop && status !== LiveToolStatus.completed) {
    return (
      <PingInProgressStats {...figures} title={I18n.t('POKE_DEVICE.POKING_DEVICE')} onStopPress={stop} />
    );
  }
  return (
    <PokeDeviceResults
      averageLatency={figures?.averageLatency}
      lossRate={figures?.lossRate}
      device={device}
      portNumber={portNumber}
      onRestartPress={() => onCommand(nextRun(command))}
      navigate={(routeName, params) => {
        // The ping is stopped first, so that it doesn't carry on behind the screen that opens.
        stop();
        navigate(routeName, params);
      }}
    />
  );
};

/** Tests whether a switch reaches the client or device on one of its ports. */
const PokeDeviceScreen = (props: PokeDeviceScreenProps) => {
  const { host, portNumber } = props;
  const [status, setStatus] = useState<LiveToolStatus>(LiveToolStatus.idle);
  // Begins as `start`, so opening the screen sets off the ping without a press.
  const [command, setCommand] = useState<LiveToolCommand>(LiveToolCommand.start);
  // Other statuses, such as idle or completed, hide the explanation in the header, which leaves
  // more room for the results.
  const isPoking = status === LiveToolStatus.connecting || status === LiveToolStatus.running;
  return (
    <ToolScreen>
      <PokeDeviceHeader deviceName={host.name} portNumber={portNumber} isOnline hideText={!isPoking} />
      <LiveToolContext value={{ command, onStatusChange: setStatus }}>
        <PingProgress {...props} status={status} command={command} onCommand={setCommand} />
      </LiveToolContext>
    </ToolScreen>
  );
};

export default PokeDeviceScreen;
