import { LiveToolCommand, LiveToolContext } from '@korrin/store/liveTools/liveTool';
import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';

const ignore = () => {};

/** Stops the live feeds of a screen while another screen covers it or another tab of the app is open. */
export const LiveWhileShown = ({ children }: { children: ReactNode }) => {
  const command = useIsFocused() ? LiveToolCommand.start : LiveToolCommand.stop;
  return <LiveToolContext value={{ command, onStatusChange: ignore }}>{children}</LiveToolContext>;
};
