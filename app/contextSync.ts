/*
 * Watches the current organisation and the user's data, and passes their ids on in one effect
 * whenever either changes.
 */
import { analytics } from '@korrin/platform/analytics';
import { setCrashContext, setCrashUser } from '@korrin/platform/crashReports';
import { featureFlagClient } from '@korrin/store/featureFlags';
import { useAppSelector } from '@korrin/store/hooks';
import { getUserData } from '@korrin/store/selectors/root';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useEffect } from 'react';

/** Tells analytics, crash reports and feature flags which user and organisation the session belongs to. */
export const useAnalyticsAndErrorContextSynchronizer = (): void => {
  const organizationId = useCurrentOrganizationId();
  const userData = useAppSelector(getUserData);

  useEffect(() => {
    // `String(undefined)` would give the text "undefined", which the checks below would take for
    // an id.
    const userId = userData?.id === undefined ? undefined : String(userData.id);
    if (organizationId) {
      void analytics.setUserProperty('organization_id', organizationId);
      void analytics.setUserProperty('kvo_org_id', organizationId);
    }
    // Null clears the context, so that later crash reports don't name an organisation that was
    // left. The user below is cleared likewise.
    setCrashContext('organization', organizationId ? { id: organizationId } : null);
    if (userId) {
      void analytics.setUserId(userId);
      void analytics.setUserProperty('kvo_user_id', userId);
    }
    setCrashUser(userId ? { id: userId } : null);
    featureFlagClient.setContext({ userId, organizationId });
  }, [organizationId, userData]);
};
