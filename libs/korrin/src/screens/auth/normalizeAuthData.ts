export interface AuthData {
  /** Value of the session cookie; the web build gets the cookie itself and no value. */
  auth: string | null;
  shardId: string | null;
  orgId: string | null;
}

/** Reads what a return from single sign-on carries in its path; what it lacks is null. */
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
