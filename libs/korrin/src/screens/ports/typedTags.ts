/** The tag that is being typed, which the list of tags already contains. `isNew` is false if the list had the same tag before. */
export interface TypedTag {
  text: string;
  isNew: boolean;
}

export const startTyping: TypedTag = { text: '', isNew: false };

/** Returns the tags without the one that is still being typed. */
export const tagsBeside = (tags: readonly string[], { text, isNew }: TypedTag): readonly string[] =>
  isNew ? tags.filter((tag) => tag !== text) : tags;

/** Returns the tags and the typed tag after a change of the field's text. */
export const typeTag = (tags: readonly string[], typed: TypedTag, text: string) => {
  const words = text.split(/\s+/);
  const rest = words.pop() ?? '';
  const ended = new Set([...tagsBeside(tags, typed), ...words.filter(Boolean)]);
  const isNew = rest !== '' && !ended.has(rest);
  return { tags: isNew ? [...ended, rest] : [...ended], typed: { text: rest, isNew } };
};
