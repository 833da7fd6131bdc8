import type { ComponentType } from 'react';
import {
  type CrashReportOptions,
  type CrashUser,
  type ReportDetails,
  type RunningSpan,
  recordReport,
  sendReport,
  type Tags,
  type TagValue,
  withoutPageQuery,
  withoutQueries,
} from './crashReportLog';

export { recordedReports } from './crashReportLog';
export type { CrashReportOptions, CrashUser, RunningSpan };

type Reporter = typeof import('@sentry/browser');

let loading: Promise<void> | undefined;
let reporter: Reporter | undefined;

/** Calls `work` once the reporter's script has loaded. */
const withReporter = (work: (loaded: Reporter) => void): void => {
  loading
    ?.then(() => {
      if (reporter) work(reporter);
    })
    .catch(() => {});
};

export const startCrashReports = ({ dsn, tracesSampleRate }: CrashReportOptions): void => {
  if (!dsn || loading) return;
  loading = import('@sentry/browser').then(
    (loaded) => {
      loaded.init({
        dsn,
        tracesSampleRate,
        integrations: [loaded.browserTracingIntegration()],
        beforeBreadcrumb: withoutQueries,
        beforeSendSpan: withoutQueries,
        beforeSend: withoutPageQuery,
        beforeSendTransaction: withoutPageQuery,
      });
      reporter = loaded;
    },
    // A content blocker may have blocked the reporter's script.
    () => {},
  );
};

export const isTracing = (): boolean => reporter !== undefined;

export const notify = (error: unknown, details?: ReportDetails): void => {
  const report = recordReport(error, details);
  withReporter((loaded) => sendReport(loaded, report));
};

/** Reports the message if the value is missing. Returns the value. */
export const notifyNonOptional = <T>(message: string, value: T): T => {
  if (value === undefined || value === null) notify(message);
  return value;
};

export const setCrashUser = (user: CrashUser | null): void => withReporter((loaded) => loaded.setUser(user));

export const setCrashTag = (name: string, value: TagValue): void =>
  withReporter((loaded) => loaded.setTag(name, value));

export const setCrashContext = (name: string, record: Record<string, unknown> | null): void =>
  withReporter((loaded) => loaded.setContext(name, record));

/** Measures the work as one span; its result and its failure pass through. */
export const withSpan = <T>(name: string, tags: Tags, work: () => Promise<T>): Promise<T> =>
  reporter ? reporter.startSpan({ name, attributes: tags }, work) : work();

/** Starts a span that the caller has to end. Null while tracing is off. */
export const startRunningSpan = (name: string): RunningSpan | null =>
  reporter?.startInactiveSpan({ name, forceTransaction: true }) ?? null;

/** The browser reports uncaught errors of the page without a wrapper. */
export const wrapRoot = <P extends Record<string, unknown>>(Root: ComponentType<P>): ComponentType<P> => Root;

export const traceNavigation = (_container: unknown): void => {};
