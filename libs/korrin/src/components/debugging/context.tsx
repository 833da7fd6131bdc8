/*
 * Shares through React context whether the debugging tools are on, together with the navigation
 * ref they need. The choice is also stored, so it outlasts a restart.
 */
import { storage } from '@korrin/platform/storage';
import type { NavigationContainerRefWithCurrent } from '@react-navigation/native';
import { createContext, type ReactNode, useContext, useState } from 'react';

export interface DebuggingToolsValue {
  navigationRef?: Pick<
    NavigationContainerRefWithCurrent<Record<string, object | undefined>>,
    'addListener' | 'getCurrentRoute' | 'isReady' | 'navigate'
  >;
  enabled: boolean;
  toggle: (enabled: boolean) => void;
}

const STORAGE_KEY = '@tavrin/shared/debugging-tools';

/**
 * Applies outside a provider: the tools are off and `toggle` does nothing.
 */
export const DebuggingToolsContext = createContext<DebuggingToolsValue>({
  enabled: false,
  toggle: () => undefined,
});

export const useDebuggingTools = (): DebuggingToolsValue => useContext(DebuggingToolsContext);

export interface DebuggingToolsProps {
  navigationRef: DebuggingToolsValue['navigationRef'];
  children: ReactNode;
}

export const DebuggingToolsProvider = ({ navigationRef, children }: DebuggingToolsProps) => {
  // Storage is read only on the first render; without a stored value the tools are off.
  const [enabled, setEnabled] = useState(() => storage.getBoolean(STORAGE_KEY) ?? false);
  const toggle = (value: boolean) => {
    // Storage keeps the choice for the next start, and the state updates the consumers now.
    storage.set(STORAGE_KEY, value);
    setEnabled(value);
  };
  return <DebuggingToolsContext value={{ navigationRef, enabled, toggle }}>{children}</DebuggingToolsContext>;
};
