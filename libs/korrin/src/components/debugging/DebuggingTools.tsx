import { lazy, Suspense } from 'react';
import { type DebuggingToolsProps, DebuggingToolsProvider, useDebuggingTools } from './context';

const DebuggingToolsButton = lazy(() => import('./DebuggingToolsButton'));

const ButtonIfWanted = () =>
  useDebuggingTools().enabled ? (
    <Suspense>
      <DebuggingToolsButton />
    </Suspense>
  ) : null;

/** Tools for developers and testers. Their button floats above the whole app. */
export const DebuggingTools = ({ navigationRef, children }: DebuggingToolsProps) => (
  <DebuggingToolsProvider navigationRef={navigationRef}>
    {children}
    <ButtonIfWanted />
  </DebuggingToolsProvider>
);
