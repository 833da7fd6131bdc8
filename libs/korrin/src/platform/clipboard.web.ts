const clipboard = (): Clipboard => {
  // Browsers offer no clipboard to pages served without HTTPS.
  if (typeof navigator === 'undefined' || !navigator.clipboard) throw new Error('not available');
  return navigator.clipboard;
};

export const getString = async (): Promise<string> => clipboard().readText();

export const setString = async (text: string): Promise<void> => clipboard().writeText(text);

// TypeScript doesn't know this permission, since not every browser has it.
const lookingAt: object = { name: 'clipboard-read' };

/**
 * Whether the clipboard contains a number. False without permission to read it: the user isn't asked for that. Rejects if the
 * browser doesn't know this permission.
 */
export const hasNumber = async (): Promise<boolean> => {
  const { state } = await navigator.permissions.query(lookingAt as PermissionDescriptor);
  return state === 'granted' && /^\s*\d[\d\s]*$/.test(await getString());
};
