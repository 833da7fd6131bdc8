import { isPlainRecord, isSameContent } from '@korrin/domain/sameContent';

type Slices = Record<string, unknown>;
type Fields = Record<string, unknown>;

const all = (fields: Fields) => fields;

/**
 * Settings that outlive a session are shared by all tabs of a browser, such as the language, the theme and the order of Home's
 * cards. The other fields belong to one session or one site, so they are never mixed with those of another tab.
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

/** The depth to which a slice is merged field by field. For example, scanned devices must stay together with their site. */
const depths: Readonly<Record<string, number>> = { onboarding: 1 };

/** Returns the stored settings with the changes that this tab has made since `before`. The changes of other tabs stay. */
export const withOwnChanges = (stored: unknown, own: unknown, before: unknown, depth = Infinity): unknown => {
  if (isSameContent(own, before)) return stored;
  if (depth === 0 || !isPlainRecord(stored) || !isPlainRecord(own)) return own;
  // Two tabs may both have created this record, which is then missing in `before`.
  const held = isPlainRecord(before) ? before : {};
  const names = new Set([...Object.keys(held), ...Object.keys(own)]);
  const changed = [...names].map((name) => [
    name,
    withOwnChanges(stored[name], own[name], held[name], depths[name] ?? depth - 1),
  ]);
  return { ...stored, ...Object.fromEntries(changed) };
};

/** Returns the stored slices with the shared settings merged in. A slice that doesn't change remains the same object. */
export const withSettings = (slices: Slices, settings: unknown): Slices =>
  Object.fromEntries(
    Object.entries(slices).map(([name, slice]) => {
      const fields = isPlainRecord(settings) ? settings[name] : undefined;
      const merged = isPlainRecord(slice) && isPlainRecord(fields) ? { ...slice, ...fields } : slice;
      return [name, isSameContent(merged, slice) ? slice : merged];
    }),
  );
