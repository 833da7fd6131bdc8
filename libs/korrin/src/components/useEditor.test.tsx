// @vitest-environment jsdom

import type { Reading } from '@korrin/domain/readings';
import { act, renderHook, waitFor } from '@testing-library/react';
import { useState } from 'react';
import { afterEach, beforeEach, expect, it, vi } from 'vitest';
import { useEditor } from './useEditor';
import { useReading } from './useReading';

/**
 * Hoisted because Vitest moves `vi.mock` above the imports, where an ordinary constant would not
 * exist yet. `retry` keeps the last callback given to the alert, so that a test can press its
 * button.
 */
const alerts = vi.hoisted(() => ({ shown: [] as string[], retry: () => {} }));
vi.mock('@korrin/domain/dialogs', () => ({
  // `String` keeps the kinds of failure apart: an `Error` is listed as "Error: Lost", a rejected
  // string as plain "Taken".
  showFailure: async (failure: unknown) => void alerts.shown.push(String(failure)),
  showNetworkErrorWithRetry: (retry: () => void) => {
    alerts.shown.push('Network error');
    alerts.retry = retry;
  },
}));
beforeEach(() => {
  alerts.shown = [];
});
afterEach(() => {
  vi.useRealTimers();
  vi.restoreAllMocks();
});

interface Ssid {
  name: string;
  vlan: number;
  tags: string[];
}
const stored: Ssid = { name: 'Guests', vlan: 0, tags: ['bar'] };

/**
 * Without `reading`, the editor has nothing to wait for, so it counts as read on the first render
 * and can save at once.
 */
const open = (initial: Ssid | undefined = stored, reading?: Reading) => {
  const save = vi.fn<(draft: Ssid, changes: Partial<Ssid>) => Promise<unknown>>(async () => {});
  const check = ({ name }: Ssid) => (name ? undefined : 'A name, please');
  const { result, rerender } = renderHook(
    ({ current }: { current?: Ssid }) => useEditor({ stored: current, reading, check, save }),
    { initialProps: { current: initial } },
  );
  return { editor: () => result.current, reread: (next: Ssid) => rerender({ current: next }), save };
};

it('keeps what was typed when the settings are read again, and follows in the other fields', () => {
  const { editor, reread } = open();
  act(() => editor().edit({ name: 'Visitors' }));
  // The user changed `name`, so "Visitors" stays, while `vlan` goes from 0 to 7 and `tags` gets
  // its second entry. These values become the new base.
  reread({ name: 'Lobby', vlan: 7, tags: ['bar', 'roof'] });
  expect(editor().draft).toEqual({ name: 'Visitors', vlan: 7, tags: ['bar', 'roof'] });
  // A new array with equal entries doesn't count as a change, because fields are compared by
  // content with the settings read last.
  act(() => editor().edit({ name: 'Lobby', tags: ['bar', 'roof'] }));
  expect(editor().isChanged).toBe(false);
});

it('saves once, and only the draft that stands the check', async () => {
  const { editor, save } = open();
  act(() => editor().edit({ name: '' }));
  expect(await act(() => editor().save())).toBe(false);
  expect(alerts.shown).toEqual(['Error: A name, please']);

  act(() => editor().edit({ name: 'Visitors' }));
  // Both calls run before React renders again. The first sets the `isBusy` ref, and the second
  // finds it set and returns false without writing.
  const presses = await act(() => Promise.all([editor().save(), editor().save()]));
  expect(presses).toEqual([true, false]);
  expect(save.mock.calls).toEqual([[{ ...stored, name: 'Visitors' }, { name: 'Visitors' }]]);
});

it('keeps what is typed during a save, and lets go of fields that the cloud has dropped', async () => {
  const { editor, reread, save } = open();
  let answer = () => {};
  save.mockReturnValue(
    new Promise<void>((resolve) => {
      answer = resolve;
    }),
  );
  act(() => editor().edit({ name: 'Vis', vlan: 3 }));
  const saved = editor().save();
  // The draft is validated asynchronously before it is written. Without this wait, the next edit
  // would become part of what is sent.
  await waitFor(() => expect(save).toHaveBeenCalled());
  act(() => editor().edit({ name: 'Visitors' }));
  // `tags` is missing here, so the editor sets that field to undefined. `name` and `vlan` differ
  // from the old base and keep the user's values.
  reread({ name: 'Vis', vlan: 3 } as Ssid);
  answer();
  expect(await act(() => saved)).toBe(true);
  expect(editor().draft).toEqual({ name: 'Visitors', vlan: 3, tags: undefined });
  act(() => editor().edit({ name: 'Vis' }));
  expect(editor().isChanged).toBe(false);
});

it('keeps the draft when it was not saved, but moves a switch back', async () => {
  const { editor, save } = open();
  save.mockRejectedValue('Taken');
  act(() => editor().edit({ name: 'Visitors' }));
  await act(() => editor().apply({ vlan: 9 }));
  // A switch is saved on top of the stored settings, not the draft, so the unsaved "Visitors"
  // isn't sent along.
  expect(save).toHaveBeenLastCalledWith({ ...stored, vlan: 9 }, { vlan: 9 });
  await act(() => editor().save());
  expect(editor().draft).toEqual({ ...stored, name: 'Visitors' });
  expect(alerts.shown).toEqual(['Taken', 'Taken']);
});

it('shows a switch as the cloud has it when the answer alone was lost', async () => {
  let cloud = stored;
  const { result } = renderHook(() => {
    const [held, hold] = useState<Ssid>();
    const reading = useReading(async () => hold(cloud), 'N_1');
    const save = async (draft: Ssid) => {
      // The write has taken effect before the rejection, as when a response is lost. The failed
      // `apply` first moves `vlan` back to 0, and reading again then brings the 9.
      cloud = draft;
      throw new Error('Lost');
    };
    return useEditor({ stored: held, reading, save });
  });
  await waitFor(() => expect(result.current).toMatchObject({ draft: stored, isPending: false }));
  await act(() => result.current.apply({ vlan: 9 }));
  expect(alerts.shown).toEqual(['Error: Lost']);
  await waitFor(() => expect(result.current.draft?.vlan).toBe(9));
});

it('saves nothing before everything was read, and offers another try', async () => {
  const read = vi.fn().mockRejectedValueOnce('Lost').mockResolvedValue(undefined);
  const save = vi.fn(async () => {});
  const { result } = renderHook(() => useEditor<Ssid>({ stored, reading: [useReading(read, 'N_1')], save }));
  act(() => result.current.edit({ vlan: 3 }));
  await waitFor(() => expect(alerts.shown).toEqual(['Network error']));
  expect(result.current.canSave).toBe(false);
  // The reading has already failed, so this press doesn't wait: it offers the retry a second time
  // and returns false.
  expect(await act(() => result.current.save())).toBe(false);
  expect(alerts.shown).toHaveLength(2);
  act(() => alerts.retry());
  await waitFor(() => expect(result.current.canSave).toBe(true));
  expect(save).not.toHaveBeenCalled();
  expect(alerts.shown).toHaveLength(2);
});

it('saves what was pressed while it was being read once that has ended, and nothing when it has failed', async () => {
  let end = { come: () => {}, fail: () => {} };
  const read = () =>
    new Promise<void>((resolve, reject) => {
      end = { come: resolve, fail: () => reject('Lost') };
    });
  const save = vi.fn(async () => {});
  const { result } = renderHook(() => useEditor<Ssid>({ stored, reading: useReading(read, 'N_1'), save }));
  act(() => result.current.edit({ vlan: 3 }));
  const early = result.current.save();
  await act(async () => end.fail());
  // The failed reading wakes the waiting save, which returns false without an alert of its own, as
  // the user has already seen one.
  expect(await act(() => early)).toBe(false);
  expect(alerts.shown).toEqual(['Network error']);
  act(() => alerts.retry());
  // Both presses wait for the second reading and go on when it ends. The first then takes the
  // lock, so there is one write.
  const presses = [result.current.save(), result.current.save()];
  expect(save).not.toHaveBeenCalled();
  await act(async () => end.come());
  expect(await act(() => Promise.all(presses))).toEqual([true, false]);
  expect(save.mock.calls).toEqual([[{ ...stored, vlan: 3 }, { vlan: 3 }]]);
});

it('saves when a question was asked before everything was read, and answered later', async () => {
  let come = () => {};
  const read = () =>
    new Promise<void>((resolve) => {
      come = resolve;
    });
  const write = vi.fn(async () => {});
  const { result } = renderHook(() =>
    useEditor<Ssid>({ stored, reading: useReading(read, 'N_1'), save: write }),
  );
  act(() => result.current.edit({ vlan: 3 }));
  // Taken from a render before the reading ended, as an open dialog would hold it. Called later,
  // it must still act on the latest state.
  const { save } = result.current;
  await act(async () => come());
  expect(await act(() => save())).toBe(true);
  expect(write).toHaveBeenCalledOnce();
});

it('says that nothing was saved when what it waits for never comes, and saves nothing later', async () => {
  vi.useFakeTimers();
  let come = () => {};
  const read = () =>
    new Promise<void>((resolve) => {
      come = resolve;
    });
  const save = vi.fn(async () => {});
  const { result } = renderHook(() => useEditor<Ssid>({ stored, reading: useReading(read, 'N_1'), save }));
  act(() => result.current.edit({ vlan: 3 }));
  const saved = result.current.save();
  await act(() => vi.advanceTimersByTimeAsync(30_000));
  expect(await saved).toBe(false);
  // The prefix "Error:" shows that this alert comes from the save's limit of 30 seconds, not from
  // the offer to retry.
  expect(alerts.shown).toEqual(['Error: Network error']);
  await act(async () => come());
  await act(() => vi.advanceTimersByTimeAsync(1000));
  expect(result.current.canSave).toBe(true);
  expect(save).not.toHaveBeenCalled();
});

it('tells what has failed beside a query that waits for a connection, and why a "Save" has to wait, too', async () => {
  // A paused query is neither fetching nor failed, so it keeps the editor unread without making a
  // save wait.
  const waiting = { isSuccess: false, isFetching: false, isPaused: true, error: null, refetch: () => {} };
  const fail = () => Promise.reject('Lost');
  const { result } = renderHook(() =>
    useEditor<Ssid>({ stored, reading: [waiting, useReading(fail, 'N_1')], save: fail }),
  );
  await waitFor(() => expect(alerts.shown).toEqual(['Network error']));
  expect(await act(() => result.current.save())).toBe(false);
  // The second alert comes from the press. Had the draft been written, `fail` would have added
  // "Lost" to the list.
  expect(alerts.shown).toEqual(['Network error', 'Network error']);
});
