/*
 * Picks the entries of a config that match a user's action and sends each to the platform's
 * analytics. The returned function stays the same only while `config` is the same object, so a
 * config written inline gives a new function on each render.
 */
import { analytics } from '@korrin/platform/analytics';
import { useCallback } from 'react';

export type UIEvent = 'onPress' | 'onLongPress' | 'onChange';
type EventParams = Record<string, string | number | boolean | null | undefined>;

export interface AnalyticsEntry {
  event: UIEvent | readonly UIEvent[];
  eventName: string;
  params?: EventParams;
}

export type AnalyticsConfig = AnalyticsEntry | readonly AnalyticsEntry[] | null;

/** Returns a function that logs the events that `config` contains for an action of the user. */
export const useAnalytics = (config: AnalyticsConfig | undefined) =>
  useCallback(
    (event: UIEvent, params?: EventParams): void => {
      if (!config) return;
      for (const entry of 'event' in config ? [config] : config) {
        const isMeant = typeof entry.event === 'string' ? entry.event === event : entry.event.includes(event);
        // The entry's own parameters come last and win over the caller's.
        if (isMeant) analytics.logEvent(entry.eventName, { ...params, ...entry.params });
      }
    },
    [config],
  );
