/*
 * Checks that `afterExitQuestions` runs its callback only once the registered question has let the
 * user leave, and that it ignores further calls until then. The tests share the module's set of
 * questions, so each removes its own.
 */
import { expect, it, vi } from 'vitest';
import { afterExitQuestions, noteExitQuestion } from './exitQuestions';

it('lets nobody move while the changes of an earlier move are being saved', async () => {
  let finishSaving = () => {};
  const saving = new Promise<void>((resolve) => {
    finishSaving = resolve;
  });
  const forget = noteExitQuestion(async (leave) => {
    // Changes that are being saved need no question any more.
    forget();
    await saving;
    leave();
  });
  const [first, second] = [vi.fn(), vi.fn()];
  afterExitQuestions(first);
  afterExitQuestions(second);
  expect(second).not.toHaveBeenCalled();
  finishSaving();
  await vi.waitFor(() => expect(first).toHaveBeenCalledOnce());
  expect(second).not.toHaveBeenCalled();
});

it('keeps nobody for good whose changes could not be saved', async () => {
  let canLeave = false;
  const forget = noteExitQuestion(async (leave) => canLeave && leave());
  const go = vi.fn();
  afterExitQuestions(go);
  // Lets the refused question settle first. While it still counts as unanswered, the second call
  // below would return without asking.
  await new Promise((resolve) => setTimeout(resolve));
  expect(go).not.toHaveBeenCalled();
  canLeave = true;
  afterExitQuestions(go);
  expect(go).toHaveBeenCalledOnce();
  forget();
});
