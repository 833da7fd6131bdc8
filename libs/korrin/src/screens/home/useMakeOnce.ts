import { useRef } from 'react';

/**
 * Returns a function that creates something only once. If the response to an earlier attempt was lost, the retry finds and
 * returns what that attempt has created: `isSame` is true for it, and it didn't exist before.
 */
export const useMakeOnce = <Thing extends { id: string }>(
  known: readonly Thing[] | undefined,
  read: () => Promise<readonly Thing[]>,
) => {
  /** The ids that existed before the first attempt. */
  const before = useRef<readonly string[]>(undefined);
  return async (
    isSame: (thing: Thing) => boolean,
    make: () => Promise<unknown>,
  ): Promise<Thing | undefined> => {
    const { current } = before;
    const made = current && (await read()).find((thing) => isSame(thing) && !current.includes(thing.id));
    if (made) return made;
    // The user may press the button before the list is loaded.
    before.current ??= (known ?? (await read())).map(({ id }) => id);
    await make();
    return undefined;
  };
};
