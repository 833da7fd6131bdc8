export interface AuthData {
  /** The value of the session cookie. Null in the browser, which gets the cookie itself. */
  auth: string | null;
  shardId: string | null;
  orgId: string | null;
}

/** Reads the URL with which single sign-on returns to the app. Missing parts are null. */
export const normalizeAuthData = (url: string): AuthData => {
  const data: AuthData = { auth: null, shardId: null, orgId: null };
  const segments = url.replace(/^[\s\S]*\/sso\/success\//i, '').split('/');
  segments.forEach((segment, position) => {
    if (/.{250,}/.test(segment)) data.auth = segment;
    else if (position === 0 && /^\d{1,4}$/.test(segment)) data.shardId = segment;
    else if (/^\d{1,40}$/.test(segment)) data.orgId = segment;
  });
  return data;
};
