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
  /** The serials of the hardware that the case is about. */
  serials: readonly string[];
}

/** Only in memory, because messages to support may contain anything, even passwords. */
let sending: { typed: TypedCase; user?: string; work: Work } | undefined;

/**
 * Remembers the support case that is being sent, since the session may end meanwhile. If it hasn't ended when the request is
 * over, call the returned function to forget the case.
 */
export const noteSending = (typed: TypedCase, user: string | undefined): (() => void) => {
  const noted = { typed, user, work: workFor('session') };
  sending = noted;
  return () => {
    if (sending === noted) sending = undefined;
  };
};

/**
 * Returns the case that was being sent when the session ended. Only the same user gets it, in the same company, and not when
 * asking about another subject or device. If `takes` is true, no later screen gets it.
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
