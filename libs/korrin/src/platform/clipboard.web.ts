const clipboard = (): Clipboard => {
  // Pages served without encryption have none.
  if (typeof navigator === 'undefined' || !navigator.clipboard) throw new Error('not available');
  return navigator.clipboard;
};

export const getString = async (): Promise<string> => clipboard().readText();

export const setString = async (text: string): Promise<void> => clipboard().writeText(text);

/** A browser tells only after the user has agreed to it. */
export const hasNumber = async (): Promise<boolean> => false;
