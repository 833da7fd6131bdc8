/** The tag in the field. It stands in the list of tags from its first letter on, unless it was there before. */
export interface TypedTag {
  text: string;
  isNew: boolean;
}

export const startTyping: TypedTag = { text: '', isNew: false };

/** The tags without the one that is still in the field. */
export const tagsBeside = (tags: readonly string[], { text, isNew }: TypedTag): readonly string[] =>
  isNew ? tags.filter((tag) => tag !== text) : tags;

/** What becomes of the tags and of the field when its text changes. */
export const typeTag = (tags: readonly string[], typed: TypedTag, text: string) => {
  const words = text.split(/\s+/);
  const rest = words.pop() ?? '';
  const ended = new Set([...tagsBeside(tags, typed), ...words.filter(Boolean)]);
  const isNew = rest !== '' && !ended.has(rest);
  return { tags: isNew ? [...ended, rest] : [...ended], typed: { text: rest, isNew } };
};
