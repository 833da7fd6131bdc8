export interface CrashReport {
  error: unknown;
  label?: string;
  metadata: Record<string, unknown>;
}

/** A short label or the value at fault, or a function that fills the report's `metadata`. */
export type ReportDetails = unknown | ((report: CrashReport) => void);

const KEPT = 100;
const reports: CrashReport[] = [];

/** The latest reports, oldest first. They are recorded even without a crash-report service. */
export const recordedReports = (): readonly CrashReport[] => reports;

export const recordReport = (error: unknown, details?: ReportDetails): CrashReport => {
  const report: CrashReport = { error, metadata: {} };
  if (typeof details === 'function') {
    try {
      details(report);
    } catch {
      // The error is reported even if collecting its details fails.
    }
  } else if (details !== undefined) {
    report.label = typeof details === 'object' ? JSON.stringify(details) : String(details);
  }
  reports.push(report);
  if (reports.length > KEPT) reports.shift();
  return report;
};

export const withoutQuery = (text: string): string => text.replace(/[?#].*/s, '');

/** URL queries can contain passwords, codes and one-time links, so they are removed from what is sent. */
export const withoutQueries = <Trace extends { data?: Record<string, unknown>; description?: string }>(
  trace: Trace,
): Trace => ({
  ...trace,
  // The steps of a page load have the whole URL as their description.
  ...(trace.description !== undefined && { description: withoutQuery(trace.description) }),
  data: Object.fromEntries(
    Object.entries(trace.data ?? {}).map(([name, value]) => [
      name,
      typeof value === 'string' ? withoutQuery(value) : value,
    ]),
  ),
});

interface PageEvent {
  request?: { url?: string; headers?: Record<string, string> };
}

/** Removes the `Referer` header, and the query from the URL of the page that sends the report. */
export const withoutPageQuery = <Event extends PageEvent>(event: Event): Event => {
  const { url = '', headers = {} } = event.request ?? {};
  const { Referer, ...others } = headers;
  return { ...event, request: { ...event.request, url: withoutQuery(url), headers: others } };
};

export interface CrashUser {
  id?: string;
  email?: string;
}

export interface CrashReportOptions {
  /** The URL that reports are sent to. If it's empty, nothing is sent. */
  dsn: string;
  tracesSampleRate: number;
}

export type Tags = Record<string, string>;
export type TagValue = string | number | boolean | null | undefined;

/** A measured stretch of time that is still running. */
export interface RunningSpan {
  setAttribute(name: string, value: string | number): void;
  end(): void;
}

/** The functions that the crash reporters of phones and browsers have in common. */
export interface ReporterClient {
  captureException(error: unknown, hint: { extra: Record<string, unknown> }): string;
  captureMessage(message: string, hint: { extra: Record<string, unknown> }): string;
}

export const sendReport = (client: ReporterClient, { error, label, metadata }: CrashReport): void => {
  const hint = { extra: label === undefined ? metadata : { label, ...metadata } };
  if (typeof error === 'string') client.captureMessage(error, hint);
  else client.captureException(error, hint);
};
