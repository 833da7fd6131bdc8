import { isPlainRecord, isSameContent } from '@korrin/domain/sameContent';

type Slices = Record<string, unknown>;
type Fields = Record<string, unknown>;

const all = (fields: Fields) => fields;

/**
 * What outlives a session holds for all tabs of a browser, such as the language, the theme and the order of Home's cards. The
 * other fields tell of one session or of one site, and stay together as one tab has them.
 */
const settingsIn: Readonly<Record<string, (fields: Fields) => Fields>> = {
  kvoconf: ({ currentLocale }) => ({ currentLocale }),
  userData: ({ alphaFeatures }) => ({ alphaFeatures }),
  preferences: ({ currentUser: _, isSamlUser: __, ...settings }) => settings,
  onboarding: all,
  timespans: all,
  whatsNew: all,
};

export const settingsOf = (slices: Slices): Slices =>
  Object.fromEntries(
    Object.entries(settingsIn).flatMap(([name, pick]) => {
      const slice = slices[name];
      return isPlainRecord(slice) ? [[name, pick(slice)]] : [];
    }),
  );

/** How deep a slice is changed bit by bit. What a user has scanned, say, goes together with the site for which it was scanned. */
const depths: Readonly<Record<string, number>> = { onboarding: 1 };

/** The stored settings with what a tab has changed since it had them as `before`. All else stays as another tab has left it. */
export const withOwnChanges = (stored: unknown, own: unknown, before: unknown, depth = Infinity): unknown => {
  if (isSameContent(own, before)) return stored;
  if (depth === 0 || !isPlainRecord(stored) || !isPlainRecord(own)) return own;
  // Two tabs can both have begun the record of a user.
  const held = isPlainRecord(before) ? before : {};
  const names = new Set([...Object.keys(held), ...Object.keys(own)]);
  const changed = [...names].map((name) => [
    name,
    withOwnChanges(stored[name], own[name], held[name], depths[name] ?? depth - 1),
  ]);
  return { ...stored, ...Object.fromEntries(changed) };
};

/** The slices of the copy with the settings laid over them. Those that say the same already stay the same objects. */
export const withSettings = (slices: Slices, settings: unknown): Slices =>
  Object.fromEntries(
    Object.entries(slices).map(([name, slice]) => {
      const fields = isPlainRecord(settings) ? settings[name] : undefined;
      const merged = isPlainRecord(slice) && isPlainRecord(fields) ? { ...slice, ...fields } : slice;
      return [name, isSameContent(merged, slice) ? slice : merged];
    }),
  );
