import { analytics } from '@korrin/platform/analytics';

/** The app's analytics logger, as the parts of a screen get it. */
export const useAnalytics = () => analytics.logEvent;
