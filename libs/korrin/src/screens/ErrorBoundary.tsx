import { queryClient } from '@korrin/api/queries';
import type { CrashReport } from '@korrin/platform/crashReportLog';
import { notify } from '@korrin/platform/crashReports';
import { Component, type ErrorInfo, type ReactNode } from 'react';

interface ErrorBoundaryProps {
  children: ReactNode;
  /** Rendered in place of the children that have failed. */
  fallback: (tryAgain: () => void) => ReactNode;
}

/** Catches an error while its children render, and reports it. The rest of the app stays as it is. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    notify(error, (report: CrashReport) => {
      report.metadata.componentStack = componentStack;
    });
  }

  readonly tryAgain = (): void => {
    // The error may have been caused by a cached response, so the retry loads the data again.
    queryClient.removeQueries({ type: 'inactive' });
    this.setState({ hasFailed: false });
  };

  override render(): ReactNode {
    return this.state.hasFailed ? this.props.fallback(this.tryAgain) : this.props.children;
  }
}
