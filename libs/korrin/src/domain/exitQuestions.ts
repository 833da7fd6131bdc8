import { withTimeLimit } from '@korrin/platform/timeLimit';

/** Resolves once it is answered and what was to be saved is saved, or isn't. */
type Ask = (leave: () => void) => unknown;

const questions = new Set<Ask>();
let unanswered = 0;

/** Nobody is kept from leaving by a save that never gets an answer. */
const LONGEST_WAIT = 60_000;

/** Notes what a screen with unsaved changes asks before they are lost; gives the way to take it back. */
export const noteExitQuestion = (ask: Ask): (() => void) => {
  questions.add(ask);
  return () => void questions.delete(ask);
};

const waitFor = async (answer: () => unknown) => {
  unanswered += 1;
  try {
    await withTimeLimit(Promise.resolve(answer()), LONGEST_WAIT, () => {});
  } finally {
    unanswered -= 1;
  }
};

/** Whether somebody on the way out is being asked, or waits for what is saved before. */
export const isLeaving = (): boolean => unanswered > 0;

let askedOnWayBack = 0;

/** Asks about unsaved changes when the user goes back from a single screen. */
export const askOnWayBack = async (ask: () => unknown): Promise<void> => {
  askedOnWayBack += 1;
  try {
    await ask();
  } finally {
    askedOnWayBack -= 1;
  }
};

/** Whether any question about unsaved changes is open: Android drops an alert that comes on top of it. */
export const isBeingAsked = (): boolean => isLeaving() || askedOnWayBack > 0;

/**
 * For what closes the screens of all tabs, as a move to another site does: first each one with unsaved changes asks. When
 * one of them stays, since its changes could not be saved, `go` is never called.
 */
export const afterExitQuestions = (go: () => void): void => {
  // Whoever presses again is asked once. What is being saved asks no more, and a move would cut it off half-way.
  if (unanswered > 0) return;
  const asked = new Set<Ask>();
  const askNext = () => {
    // Looked up each time: a screen may hand its changes to the one that has opened it.
    const ask = [...questions].findLast((one) => !asked.has(one));
    if (!ask) return go();
    asked.add(ask);
    void waitFor(() => ask(askNext));
  };
  askNext();
};
