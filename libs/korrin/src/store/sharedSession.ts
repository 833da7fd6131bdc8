/**
 * The tabs of a browser share one session with the cloud: whoever signs in last has it in all of them. So each session
 * has a mark, which the browser keeps for all tabs, and each tab in its own state.
 */
import { forgetOwedSignOut, oweSignOut } from '@korrin/api/owedSignOut';
import { isRecord } from '@korrin/domain/guards';
import { isWeb } from '@korrin/platform/build';
import { claimAuthReturn } from '@korrin/platform/inAppBrowser';
import { storage } from '@korrin/platform/storage';

/** Other tabs hear of a change by this name. */
export const SESSION_NEWS = 'session';
const MARK = `tavrin.${SESSION_NEWS}`;

interface TabState {
  kvoconf: { sessionMark?: string };
}

/** Whether the session belongs to another tab's user. Such a tab mustn't act for it, nor write the state that it shows. */
export const isSessionForeign = ({ kvoconf }: TabState): boolean =>
  isWeb() && storage.getString(MARK) !== kvoconf.sessionMark;

/** Takes the browser's session over for this tab. Nothing but a sign-in may do so. */
export const takeSession = () => {
  const mark = isWeb() ? `${Date.now()}-${Math.random()}` : undefined;
  if (mark) storage.set(MARK, mark);
  // The session before has lost its cookie, and nobody is on the way back from an identity provider any more.
  forgetOwedSignOut();
  claimAuthReturn();
  return { type: 'SET_SESSION_MARK', mark };
};

/** The answers to a password, to a code and to the choice of an organisation, once the session is open. */
export const opensSession = (response: unknown): boolean =>
  isRecord(response) && response.success === true && typeof response.org_eid === 'string';

const FURTHER_STEPS: readonly unknown[] = [
  'two_factor',
  'sms',
  'one_time_password',
  'org_choose',
  'two_factor_onboarding',
];

/** What the cloud asks for next belongs to a session that it has begun, in the place of the one that was left. */
export const noteSignIn = (response: unknown): void => {
  if (isRecord(response) && FURTHER_STEPS.includes(response.mode)) forgetOwedSignOut();
};

/** `unheardBy` is the shard that knows nothing of the session's end yet. */
export const leaveSession = (state: TabState, unheardBy: string | undefined): void => {
  if (isSessionForeign(state)) return;
  if (unheardBy !== undefined) oweSignOut(unheardBy);
  if (isWeb()) storage.delete(MARK);
};
