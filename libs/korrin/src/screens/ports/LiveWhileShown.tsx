import { LiveToolCommand, LiveToolContext } from '@korrin/store/liveTools/liveTool';
import { useIsFocused } from '@react-navigation/native';
import type { ReactNode } from 'react';

const ignore = () => {};

/** A screen that lies below another one, or in another tab, has no use for live figures. */
export const LiveWhileShown = ({ children }: { children: ReactNode }) => {
  const command = useIsFocused() ? LiveToolCommand.start : LiveToolCommand.stop;
  return <LiveToolContext value={{ command, onStatusChange: ignore }}>{children}</LiveToolContext>;
};
