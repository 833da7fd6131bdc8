/** Resolves once it is answered and what was to be saved is saved, or isn't. */
type Ask = (leave: () => void) => unknown;

const questions = new Set<Ask>();
const unanswered = new Set<Ask>();

/** Notes what a screen with unsaved changes asks before they are lost; gives the way to take it back. */
export const noteExitQuestion = (ask: Ask): (() => void) => {
  questions.add(ask);
  return () => void questions.delete(ask);
};

/**
 * For what closes the screens of all tabs, as a move to another site does: first each one with unsaved changes asks. When
 * one of them stays, since its changes could not be saved, `go` is never called.
 */
export const afterExitQuestions = (go: () => void): void => {
  const asked = new Set<Ask>();
  const askNext = () => {
    // Looked up each time: a screen may hand its changes to the one that has opened it.
    const ask = [...questions].findLast((one) => !asked.has(one));
    if (!ask) return go();
    // Whoever moves twice is asked once.
    if (unanswered.has(ask)) return;
    asked.add(ask);
    unanswered.add(ask);
    void Promise.resolve(ask(askNext)).finally(() => unanswered.delete(ask));
  };
  askNext();
};
