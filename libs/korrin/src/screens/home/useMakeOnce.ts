import { useRef } from 'react';

/**
 * Makes what must not be there twice. When the answer to an earlier try was lost, a later one finds what that has made: it is of
 * the same name, and was not there before. Then it gives that.
 */
export const useMakeOnce = <Thing extends { id: string }>(
  known: readonly Thing[] | undefined,
  read: () => Promise<readonly Thing[]>,
) => {
  /** What there was before the first try. */
  const before = useRef<readonly string[]>(undefined);
  return async (
    isSame: (thing: Thing) => boolean,
    make: () => Promise<unknown>,
  ): Promise<Thing | undefined> => {
    const { current } = before;
    const made = current && (await read()).find((thing) => isSame(thing) && !current.includes(thing.id));
    if (made) return made;
    // Who is quick may press before the list has come.
    before.current ??= (known ?? (await read())).map(({ id }) => id);
    await make();
    return undefined;
  };
};
