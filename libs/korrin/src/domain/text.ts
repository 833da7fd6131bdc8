/** Removes the quoted conversation and the signature from a support message. */
export const cleanSupportMessageText = (
  text: string | null | undefined,
  mode?: 'preview' | 'bubble' | (string & {}),
): string | undefined => {
  if (!text) return undefined;
  const [reply] = text.split(/On .* wrote:\n\n&gt;/);
  const [withoutSignature] = reply.split('\n--');
  const [message] = withoutSignature.split('| ~:~:~:~:~');
  return (mode === 'preview' ? message.replace(/[\r\n]+/g, ' ') : message).trim();
};

export const startsWith = (text: string, prefixes: readonly string[]): boolean =>
  prefixes.some((prefix) => text.startsWith(prefix));

/** Replaces every match of a regular expression, given by its source. */
export const replaceAll = (text: string, pattern: string, replacement: string): string =>
  text.replace(new RegExp(pattern, 'gi'), replacement);

export const spaceSeparatedStringToArray = (text?: string | null): string[] =>
  (text ?? '').split(' ').filter(Boolean);

/** Returns the elements that already occur earlier in the list. */
export const getDuplicatesForArray = <T>(list?: readonly T[] | null): T[] =>
  (list ?? []).filter((item, index, all) => all.indexOf(item) !== index);

export const getHumanReadableList = (items: readonly string[], conjunction = 'and'): string =>
  items.length < 2
    ? (items[0] ?? '')
    : `${items.slice(0, -1).join(', ')} ${conjunction} ${items[items.length - 1]}`;

/** The list without one element; the index may come as text. */
export const removeElementAtIndex = <T>(list: readonly T[] | null | undefined, index: number | string): T[] =>
  (list ?? []).filter((_, position) => position !== Number(index));
