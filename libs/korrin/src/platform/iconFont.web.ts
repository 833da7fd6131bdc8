import { Asset } from 'expo-asset';

const RETRY_AFTER = 4000;

const there = new Set<string>();
const fetched = new Map<string, Promise<void>>();

export const isFontThere = (family: string): boolean => there.has(family);

const fetchUntilThere = async (family: string, file: number): Promise<void> => {
  const source = `url("${Asset.fromModule(file).uri}")`;
  while (!there.has(family)) {
    try {
      document.fonts.add(await new FontFace(family, source).load());
      there.add(family);
    } catch {
      await new Promise((resolve) => setTimeout(resolve, RETRY_AFTER));
    }
  }
};

/** However long it takes, and again after a lost connection: without the font its icons are empty boxes. */
export const fetchFont = (family: string, file: number): Promise<void> => {
  const known = fetched.get(family);
  if (known) return known;
  const pending =
    typeof FontFace === 'undefined' ? new Promise<void>(() => {}) : fetchUntilThere(family, file);
  fetched.set(family, pending);
  return pending;
};
