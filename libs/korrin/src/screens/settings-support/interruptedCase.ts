import { type Work, workFor } from '@korrin/api/belonging';
import { isSameEmail } from '@korrin/domain/strings';
import { useAppSelector } from '@korrin/store/hooks';
import { currentUserState } from '@korrin/store/selectors/root';
import { useCurrentOrganizationId } from '@korrin/store/session';
import { useEffect, useState } from 'react';

/** A support case as it was typed. */
interface TypedCase {
  subject: string;
  description: string;
  email: string;
  /** Of the hardware that it is about. */
  serials: readonly string[];
}

/** In memory alone, since people write anything to support. */
let sending: { typed: TypedCase; user?: string; work: Work } | undefined;

/** Notes what is being sent, in case the session ends before it has arrived. Call what it gives once there is an answer. */
export const noteSending = (typed: TypedCase, user: string | undefined): (() => void) => {
  const noted = { typed, user, work: workFor('session') };
  sending = noted;
  return () => {
    if (sending === noted) sending = undefined;
  };
};

/**
 * The case that was being sent when the session ended. Only its own user finds it, in the same company, and not when another
 * subject or device is asked about. The screen that `takes` it has it from then on.
 */
export const useInterruptedCase = (
  about: { subject?: string; serial?: string } = {},
  takes = false,
): TypedCase | undefined => {
  const user = useAppSelector(currentUserState);
  const organizationId = useCurrentOrganizationId();
  const [found] = useState(() => {
    if (!sending?.work.hasSessionEnded() || !isSameEmail(sending.user, user)) return undefined;
    if (sending.work.place.organization !== organizationId) return undefined;
    const { typed } = sending;
    const isAnother =
      (about.subject && about.subject !== typed.subject) ||
      (about.serial && !typed.serials.includes(about.serial));
    return isAnother ? undefined : typed;
  });
  useEffect(() => {
    if (takes && found) sending = undefined;
  }, [takes, found]);
  return found;
};
