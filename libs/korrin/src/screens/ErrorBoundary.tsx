import { queryClient } from '@korrin/api/queries';
import type { CrashReport } from '@korrin/platform/crashReportLog';
import { notify } from '@korrin/platform/crashReports';
import { Component, type ErrorInfo, type ReactNode } from 'react';

interface ErrorBoundaryProps {
  children: ReactNode;
  /** Stands in for what couldn't be drawn. */
  fallback: (tryAgain: () => void) => ReactNode;
}

/** Keeps an error in drawing to itself: it is reported, and all around it stays as it is. */
export class ErrorBoundary extends Component<ErrorBoundaryProps, { hasFailed: boolean }> {
  override state = { hasFailed: false };

  static getDerivedStateFromError = () => ({ hasFailed: true });

  override componentDidCatch(error: unknown, { componentStack }: ErrorInfo): void {
    notify(error, (report: CrashReport) => {
      report.metadata.componentStack = componentStack;
    });
  }

  readonly tryAgain = (): void => {
    // The cache may hold the very answer that couldn't be drawn: the next try reads it anew.
    queryClient.removeQueries({ type: 'inactive' });
    this.setState({ hasFailed: false });
  };

  override render(): ReactNode {
    return this.state.hasFailed ? this.props.fallback(this.tryAgain) : this.props.children;
  }
}
