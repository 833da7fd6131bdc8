/**
 * Hashes the text's UTF-8 bytes into 64 lowercase hex digits; the padding turns byte 10 into "0a".
 */
export const sha256 = async (text: string): Promise<string> => {
  // Pages served without encryption have none.
  if (!crypto.subtle) throw new Error('not available');
  const digest = await crypto.subtle.digest('SHA-256', new TextEncoder().encode(text));
  return Array.from(new Uint8Array(digest), (byte) => byte.toString(16).padStart(2, '0')).join('');
};
