/*
 * Keeps sessions and write tokens in memory and translates between a session and its cookie. A
 * session lives from `begin` to `end` or `endAll`, a token from `issueToken` to `spendToken`. The
 * two stores are separate, so a token can be issued before anyone has signed in.
 */
import { randomBytes } from 'node:crypto';
import type { User } from './world/people';

export interface Session {
  id: string;
  user: User;
  /** What the user still has to do; nothing else works until then. */
  waitsFor?: 'code' | 'organization';
  organizationId?: string;
}

/**
 * Searched in this order, so `console_session` wins if several cookies name a live session.
 */
const COOKIES = ['console_session', 'dash_auth', 'devel_dash_auth'];

export const createSessions = () => {
  const sessions = new Map<string, Session>();
  const tokens = new Set<string>();

  return {
    begin(user: User, more: Pick<Session, 'waitsFor' | 'organizationId'>): Session {
      const session = { id: randomBytes(160).toString('hex'), user, ...more };
      sessions.set(session.id, session);
      return session;
    },
    find(cookies: Record<string, string>): Session | undefined {
      for (const name of COOKIES) {
        const session = sessions.get(cookies[name] ?? '');
        if (session) return session;
      }
      return undefined;
    },
    end(session: Session | undefined) {
      if (session) sessions.delete(session.id);
    },
    endAll() {
      sessions.clear();
    },
    issueToken(): string {
      const token = randomBytes(24).toString('base64url');
      tokens.add(token);
      return token;
    },
    /** Uses up the token, which is valid for a single write. Returns whether it was valid. */
    spendToken: (token: string | undefined) => token !== undefined && tokens.delete(token),
  };
};

export type Sessions = ReturnType<typeof createSessions>;

export const sessionCookie = (session: Session) =>
  `console_session=${session.id}; Path=/; HttpOnly; SameSite=Lax`;

/**
 * Name and path must match those of `sessionCookie`, or the browser would keep the old cookie.
 */
export const endedCookie = 'console_session=; Path=/; HttpOnly; SameSite=Lax; Max-Age=0';

/**
 * Splits at the first `=` only, so `a=b=c` gives `a` the value `b=c`. Parts without `=` are
 * dropped, and the last of two equal names wins.
 */
export const parseCookies = (header: string | undefined): Record<string, string> =>
  Object.fromEntries(
    (header ?? '')
      .split(';')
      .map((pair) => pair.trim())
      .filter((pair) => pair.includes('='))
      .map((pair) => [pair.slice(0, pair.indexOf('=')), pair.slice(pair.indexOf('=') + 1)]),
  );
