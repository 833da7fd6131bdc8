/**
 * The tabs of a browser share one session with the cloud, which a sign-in in any tab replaces for all of them. So each session
 * has a mark. The browser stores the mark of the current session, and each tab that of its own.
 */
import { forgetOwedSignOut, oweSignOut } from '@korrin/api/owedSignOut';
import { isRecord } from '@korrin/domain/guards';
import { isWeb } from '@korrin/platform/build';
import { claimAuthReturn } from '@korrin/platform/inAppBrowser';
import { storage } from '@korrin/platform/storage';

/** The name under which other tabs are notified when a session starts or ends. */
export const SESSION_NEWS = 'session';
const MARK = `tavrin.${SESSION_NEWS}`;

interface TabState {
  kvoconf: { sessionMark?: string };
}

/** Whether a sign-in or sign-out in another tab has ended this tab's session. This tab must then send and store nothing more. */
export const isSessionForeign = ({ kvoconf }: TabState): boolean =>
  isWeb() && storage.getString(MARK) !== kvoconf.sessionMark;

/** Takes the browser's session over for this tab. Nothing but a sign-in may do so. */
export const takeSession = () => {
  const mark = isWeb() ? `${Date.now()}-${Math.random()}` : undefined;
  if (mark) storage.set(MARK, mark);
  // The old session's cookie has been replaced, so it needs no sign-out any more. An unfinished single sign-on no longer counts.
  forgetOwedSignOut();
  claimAuthReturn();
  return { type: 'SET_SESSION_MARK', mark };
};

/** Whether this response opens a session. It can follow a password, a code or the choice of an organisation. */
export const opensSession = (response: unknown): boolean =>
  isRecord(response) && response.success === true && typeof response.org_eid === 'string';

const FURTHER_STEPS: readonly unknown[] = [
  'two_factor',
  'sms',
  'one_time_password',
  'org_choose',
  'two_factor_onboarding',
];

/** If the cloud asks for another sign-in step, it has replaced the old session, which needs no sign-out any more. */
export const noteSignIn = (response: unknown): void => {
  if (isRecord(response) && FURTHER_STEPS.includes(response.mode)) forgetOwedSignOut();
};

/** `unheardBy` is the URL of the shard, if the cloud doesn't know yet that the session has ended. */
export const leaveSession = (state: TabState, unheardBy: string | undefined): void => {
  if (isSessionForeign(state)) return;
  if (unheardBy !== undefined) oweSignOut(unheardBy);
  if (isWeb()) storage.delete(MARK);
};
