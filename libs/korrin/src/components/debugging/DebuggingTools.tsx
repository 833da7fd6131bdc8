import { type DebuggingToolsProps, DebuggingToolsProvider } from './context';
import { DebuggingToolsButton } from './DebuggingToolsButton';

/** Aids for the people who build and test the app, floating above everything that it draws. */
export const DebuggingTools = ({ navigationRef, children }: DebuggingToolsProps) => (
  <DebuggingToolsProvider navigationRef={navigationRef}>
    {children}
    <DebuggingToolsButton />
  </DebuggingToolsProvider>
);
