import * as Sentry from '@sentry/react-native';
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
  withoutQueries,
} from './crashReportLog';

export { recordedReports } from './crashReportLog';
export type { CrashReportOptions, CrashUser, RunningSpan };

/** The iPhone's native reporter would record requests as well, with the queries of their URLs. */
const nativeOptions = { enableNetworkBreadcrumbs: false };

let started = false;
let navigationTracing: ReturnType<typeof Sentry.reactNavigationIntegration> | undefined;

/** A failing crash reporter must never break the app. */
const quietly = (work: () => void): void => {
  if (!started) return;
  try {
    work();
  } catch {
    // There is nowhere else to report this error.
  }
};

export const startCrashReports = ({ dsn, tracesSampleRate }: CrashReportOptions): void => {
  if (!dsn || started) return;
  started = true;
  quietly(() => {
    navigationTracing = Sentry.reactNavigationIntegration();
    Sentry.init({
      dsn,
      tracesSampleRate,
      integrations: [navigationTracing],
      beforeBreadcrumb: withoutQueries,
      beforeSendSpan: withoutQueries,
      ...nativeOptions,
    });
  });
};

export const isTracing = (): boolean => started;

export const notify = (error: unknown, details?: ReportDetails): void => {
  const report = recordReport(error, details);
  quietly(() => sendReport(Sentry, report));
};

/** Reports the message if the value is missing. Returns the value. */
export const notifyNonOptional = <T>(message: string, value: T): T => {
  if (value === undefined || value === null) notify(message);
  return value;
};

export const setCrashUser = (user: CrashUser | null): void => quietly(() => Sentry.setUser(user));

export const setCrashTag = (name: string, value: TagValue): void => quietly(() => Sentry.setTag(name, value));

export const setCrashContext = (name: string, record: Record<string, unknown> | null): void =>
  quietly(() => Sentry.setContext(name, record));

/** Measures the work as one span; its result and its failure pass through. */
export const withSpan = <T>(name: string, tags: Tags, work: () => Promise<T>): Promise<T> =>
  started ? Sentry.startSpan({ name, attributes: tags }, work) : work();

/** Starts a span that the caller has to end. Null while tracing is off. */
export const startRunningSpan = (name: string): RunningSpan | null =>
  started ? Sentry.startInactiveSpan({ name, forceTransaction: true }) : null;

export const wrapRoot = <P extends Record<string, unknown>>(Root: ComponentType<P>): ComponentType<P> =>
  Sentry.wrap(Root);

/** Names the spans after the screens that the navigation container shows. */
export const traceNavigation = (container: unknown): void =>
  quietly(() => navigationTracing?.registerNavigationContainer(container));
