import { lazy, Suspense } from 'react';
import { type DebuggingToolsProps, DebuggingToolsProvider, useDebuggingTools } from './context';

const DebuggingToolsButton = lazy(() => import('./DebuggingToolsButton'));

const ButtonIfWanted = () =>
  useDebuggingTools().enabled ? (
    <Suspense>
      <DebuggingToolsButton />
    </Suspense>
  ) : null;

/** Aids for the people who build and test the app, floating above everything that it draws. */
export const DebuggingTools = ({ navigationRef, children }: DebuggingToolsProps) => (
  <DebuggingToolsProvider navigationRef={navigationRef}>
    {children}
    <ButtonIfWanted />
  </DebuggingToolsProvider>
);
