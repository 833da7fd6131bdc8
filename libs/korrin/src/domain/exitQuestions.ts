import { withTimeLimit } from '@korrin/platform/timeLimit';

/** Asks the user about unsaved changes. Resolves when the user has answered and any saving has ended. */
type Ask = (leave: () => void) => unknown;

const questions = new Set<Ask>();
let unanswered = 0;

/** After this time, the user can try to leave again, even if saving never got a response. */
const LONGEST_WAIT = 60_000;

/** Registers the question of a screen with unsaved changes. Returns a function that removes it. */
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

/** Whether the user is being asked before leaving, or waits until the changes are saved. */
export const isLeaving = (): boolean => unanswered > 0;

let askedOnWayBack = 0;

/** Asks about unsaved changes when the user goes back from a single screen or bottom sheet. */
export const askOnWayBack = async (ask: () => unknown): Promise<void> => {
  askedOnWayBack += 1;
  try {
    await ask();
  } finally {
    askedOnWayBack -= 1;
  }
};

/**
 * Whether a question about unsaved changes is open, or they are being saved. Android shows no other alert on top of the question.
 */
export const isBeingAsked = (): boolean => isLeaving() || askedOnWayBack > 0;

/**
 * Call this before closing the screens of all tabs, such as for a change to another site. Each screen with unsaved changes asks
 * its question first. `go` isn't called if a screen stays open because its changes couldn't be saved.
 */
export const afterExitQuestions = (go: () => void): void => {
  // Ignore another press while a question is open, or while changes are being saved: leaving would interrupt that.
  if (unanswered > 0) return;
  const asked = new Set<Ask>();
  const askNext = () => {
    // Looked up each time, because a screen may hand its changes over to the screen that has opened it.
    const ask = [...questions].findLast((one) => !asked.has(one));
    if (!ask) return go();
    asked.add(ask);
    void waitFor(() => ask(askNext));
  };
  askNext();
};
