type Ask = (leave: () => void) => unknown;

const questions = new Set<Ask>();

/** Notes what a screen with unsaved changes asks before they are lost; gives the way to take it back. */
export const noteExitQuestion = (ask: Ask): (() => void) => {
  questions.add(ask);
  return () => void questions.delete(ask);
};

const goAfter = ([ask, ...others]: Ask[], go: () => void): void => {
  if (!ask) go();
  else if (questions.has(ask)) ask(() => goAfter(others, go));
  else goAfter(others, go);
};

/**
 * For what closes the screens of all tabs, as a move to another site does: first each one with unsaved changes asks. When
 * one of them stays, since its changes could not be saved, `go` is never called.
 */
export const afterExitQuestions = (go: () => void): void => goAfter([...questions].reverse(), go);
