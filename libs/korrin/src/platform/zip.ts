import { toBase64 } from './base64';

/** Packs texts into a ZIP archive and returns it as base64. The keys of `entries` are file names. */
export const zip = async (entries: Record<string, string>): Promise<string> => {
  const { strToU8, zipSync } = await import('fflate');
  const files = Object.entries(entries).map(([name, text]) => [name, strToU8(text)] as const);
  return toBase64(zipSync(Object.fromEntries(files)));
};
