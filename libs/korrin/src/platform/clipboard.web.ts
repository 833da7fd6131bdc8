const clipboard = (): Clipboard => {
  // Pages served without encryption have none.
  if (typeof navigator === 'undefined' || !navigator.clipboard) throw new Error('not available');
  return navigator.clipboard;
};

export const getString = async (): Promise<string> => clipboard().readText();

export const setString = async (text: string): Promise<void> => clipboard().writeText(text);

// The types know only the permissions that every browser has.
const lookingAt: object = { name: 'clipboard-read' };

/** Whether a number waits to be pasted. Nobody is asked for the permission to look: without it the answer is no. */
export const hasNumber = async (): Promise<boolean> => {
  const { state } = await navigator.permissions.query(lookingAt as PermissionDescriptor);
  return state === 'granted' && /^\s*\d[\d\s]*$/.test(await getString());
};
