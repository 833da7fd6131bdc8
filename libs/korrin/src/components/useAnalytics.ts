import { analytics } from '@korrin/platform/analytics';

/** Returns the function that logs an analytics event. */
export const useAnalytics = () => analytics.logEvent;
