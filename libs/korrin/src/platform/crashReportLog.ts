export interface CrashReport {
  error: unknown;
  label?: string;
  metadata: Record<string, unknown>;
}

/** A short label or the value at fault, or a function that fills the report's `metadata`. */
export type ReportDetails = unknown | ((report: CrashReport) => void);

const KEPT = 100;
const reports: CrashReport[] = [];

/** The latest reports, oldest first, whether or not a service takes them. */
export const recordedReports = (): readonly CrashReport[] => reports;

export const recordReport = (error: unknown, details?: ReportDetails): CrashReport => {
  const report: CrashReport = { error, metadata: {} };
  if (typeof details === 'function') {
    try {
      details(report);
    } catch {
      // The report matters more than its details.
    }
  } else if (details !== undefined) {
    report.label = typeof details === 'object' ? JSON.stringify(details) : String(details);
  }
  reports.push(report);
  if (reports.length > KEPT) reports.shift();
  return report;
};

export const withoutQuery = (text: string): string => text.replace(/[?#].*/s, '');

/** Passwords, codes and one-time links travel in the queries of addresses, so those stay out of what is sent. */
export const withoutQueries = <Trace extends { data?: Record<string, unknown>; description?: string }>(
  trace: Trace,
): Trace => ({
  ...trace,
  // The steps of a page load are named after the whole address.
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

/** The same for the address of the page that reports. */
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
  /** Where the reports go; without an address nothing is sent. */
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

/** What every crash reporter's client offers of the calls that we make. */
export interface ReporterClient {
  captureException(error: unknown, hint: { extra: Record<string, unknown> }): string;
  captureMessage(message: string, hint: { extra: Record<string, unknown> }): string;
}

export const sendReport = (client: ReporterClient, { error, label, metadata }: CrashReport): void => {
  const hint = { extra: label === undefined ? metadata : { label, ...metadata } };
  if (typeof error === 'string') client.captureMessage(error, hint);
  else client.captureException(error, hint);
};
