/*
 * Runs a SAML sign-in from a typed subdomain to an opened organization. `start` fetches the
 * sign-in address for the subdomain; its arrival opens the browser session, whose result is kept
 * in state; a successful result hands its return URL to `finish`. That takes the credentials from
 * the URL, stores the cookie, enters the organization and only then remembers the subdomain.
 * Effects link the stages, so each waits for the state that the one before it leaves.
 */
import { useSSO } from '@korrin/api/resources/accounts';
import { useAnalytics } from '@korrin/components/useAnalytics';
import { showAlert } from '@korrin/domain/dialogs';
import { failureText } from '@korrin/domain/failures';
import { I18n } from '@korrin/i18n/translator';
import { type AuthSessionResult, openAuthSession } from '@korrin/platform/inAppBrowser';
import { useActions } from '@korrin/store/actions/index';
import { useAppSelector } from '@korrin/store/hooks';
import { getCurrentCluster, getSsoSubdomain } from '@korrin/store/selectors/root';
import { useEffect, useState } from 'react';
import { normalizeAuthData } from './normalizeAuthData';
import { setNewAuthCookie } from './setNewAuthCookie';

const RETURN_URL = 'tavrin://sso/success';

export const SETUP_GUIDE_URL = `${I18n.t('DOCS.URL.ENTERPRISE')}/saml-single-sign-on`;

const showRedirectError = () => showAlert(I18n.t('ERROR'), I18n.t('SPSAML.REDIRECT_ERROR'));

/** The sign-in through a company's own identity provider, for both layouts. */
export const useSingleSignOn = () => {
  const { setInitialSamlLoginEntities, setValidSsoSubdomain } = useActions();
  const logEvent = useAnalytics();
  const cluster = useAppSelector(getCurrentCluster);
  const storedSubdomain = useAppSelector(getSsoSubdomain);
  const [typed, setSubdomain] = useState(storedSubdomain ?? '');
  // The input keeps the text as typed, while the request uses the trimmed one: " acme " is looked
  // up as "acme", and a blank text starts nothing.
  const subdomain = typed.trim();
  const [isSigningIn, setIsSigningIn] = useState(false);
  const [session, setSession] = useState<AuthSessionResult | null>(null);
  const { data, dataUpdatedAt, error, isFetching, refetch } = useSSO({ subdomain });

  const requestUrl = data?.sp_saml_idp_auth_request.saml_request_url;
  // dataUpdatedAt is a dependency so that another try opens the page again even when the fetched
  // address is the same as before.
  useEffect(() => {
    // In the browser, the company's sign-in page replaces the app, which is loaded again afterwards.
    if (requestUrl) openAuthSession(requestUrl, RETURN_URL).then(setSession, showRedirectError);
  }, [requestUrl, dataUpdatedAt]);

  const enterOrganization = async (orgId: string) => {
    try {
      await setInitialSamlLoginEntities(orgId);
    } catch (failure) {
      showRedirectError();
      // Passed on so that `finish` doesn't remember the subdomain or log a success.
      throw failure;
    }
  };

  const finish = async (url: string) => {
    const { auth, shardId, orgId } = normalizeAuthData(url);
    if (!auth || !shardId || !orgId) {
      showRedirectError();
      return;
    }
    setIsSigningIn(true);
    try {
      // The next requests need the cookie, so it has to be stored first.
      await setNewAuthCookie(auth, shardId, cluster);
      await enterOrganization(orgId);
      setValidSsoSubdomain(subdomain);
      void logEvent('saml_sso_succeess');
    } catch {
      void logEvent('saml_sso_failure');
    }
    setIsSigningIn(false);
  };

  useEffect(() => {
    if (session?.type === 'success') void finish(session.url);
  }, [session]);

  return {
    subdomain: typed,
    setSubdomain,
    start: () => void (subdomain && refetch()),
    isBusy: isFetching || isSigningIn,
    errorText: error ? failureText(error) : '',
  };
};
