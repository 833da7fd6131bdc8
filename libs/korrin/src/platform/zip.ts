import { toBase64 } from './base64';

/** Packs texts, by file name, into an archive, given as base64. The packer loads with the first archive. */
export const zip = async (entries: Record<string, string>): Promise<string> => {
  const { strToU8, zipSync } = await import('fflate');
  const files = Object.entries(entries).map(([name, text]) => [name, strToU8(text)] as const);
  return toBase64(zipSync(Object.fromEntries(files)));
};
