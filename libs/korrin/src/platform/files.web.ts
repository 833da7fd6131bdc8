/*
 * Keeps files in the page instead of in folders. Written and picked files go through `keepFile`,
 * whose URI the read functions and `remove` take. Reading looks the file up again with `fileOf`.
 */
import { fromBase64, toBase64 } from './base64';
import type { Folder, PickedDocument } from './files.ts';
import { chooseFile, downloadFile, dropFile, fileOf, keepFile } from './pageFiles';

export type { Folder, PickedDocument } from './files.ts';
export { zip } from './zip';

export const readText = async (uri: string): Promise<string> => (await fileOf(uri)).text();

export const readBase64 = async (uri: string): Promise<string> =>
  toBase64(new Uint8Array(await (await fileOf(uri)).arrayBuffer()));

const write = (folder: Folder, name: string, content: BlobPart): string => {
  const uri = keepFile(new File([content], name));
  // The folder matters only here: "downloads" also hands the file to the user, while the other two
  // just keep it.
  if (folder === 'downloads') downloadFile(uri, name);
  return uri;
};

export const writeText = async (folder: Folder, name: string, text: string): Promise<string> =>
  write(folder, name, text);

export const writeBase64 = async (folder: Folder, name: string, content: string): Promise<string> =>
  write(folder, name, fromBase64(content));

export const remove = async (uri: string): Promise<void> => dropFile(uri);

export const pickDocument = async (types: string[] = ['*/*']): Promise<PickedDocument | null> => {
  const file = await chooseFile(types.join(','));
  // A null from the chooser is passed on, so nothing is kept when no file was chosen.
  return file && { uri: keepFile(file), name: file.name, size: file.size };
};
