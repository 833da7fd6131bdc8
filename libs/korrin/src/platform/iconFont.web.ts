import { Asset } from 'expo-asset';

const RETRY_AFTER = 4000;

const there = new Set<string>();
const fetched = new Map<string, Promise<void>>();

export const isFontThere = (family: string): boolean => there.has(family);

/** Retries until the fetch succeeds. Never resolves outside a browser, where there are no fonts. */
export const untilFetched = async <T>(fetchIt: () => Promise<T>): Promise<T> => {
  if (typeof FontFace === 'undefined') return new Promise<T>(() => {});
  for (;;) {
    try {
      return await fetchIt();
    } catch {
      await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER));
    }
  }
};

const addFont = async (family: string, file: number): Promise<void> => {
  const face = await untilFetched(() => new FontFace(family, `url("${Asset.fromModule(file).uri}")`).load());
  document.fonts.add(face);
  there.add(family);
};

/** Fetches a font, however long it takes: without the font, its icons are empty boxes. */
export const fetchFont = (family: string, file: number): Promise<void> => {
  const known = fetched.get(family);
  if (known) return known;
  const pending = addFont(family, file);
  fetched.set(family, pending);
  return pending;
};
