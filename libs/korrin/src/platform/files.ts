import { getDocumentAsync } from 'expo-document-picker';
import { Directory, File, Paths } from 'expo-file-system';
import { fromBase64 } from './base64';
import { OS } from './build';

export { zip } from './zip';

export type Folder = 'temporary' | 'documents' | 'downloads';

export interface PickedDocument {
  uri: string;
  name: string;
  size: number;
}

const folders: Record<Folder, () => Directory> = {
  temporary: () => Paths.cache,
  documents: () => Paths.document,
  // iOS has no folder of downloads: files leave the app's own folder by the share sheet.
  downloads: () => (OS === 'android' ? new Directory('file:///storage/emulated/0/Download') : Paths.document),
};

/** A name that comes from outside must not lead to another folder. */
const plainName = (name: string): string => name.replace(/[/\\:\0]/g, '_').replace(/^\.+/, '');

/** Returns the file of that name, and creates it if it's missing. Writing replaces the file's content. */
const fileIn = (folder: Folder, name: string): File => {
  const parent = folders[folder]();
  const file = new File(parent, plainName(name));
  // In Android's shared folders, a new file can only be created through its folder.
  return file.exists ? file : parent.createFile(plainName(name), null);
};

export const readText = (uri: string): Promise<string> => new File(uri).text();
export const readBase64 = (uri: string): Promise<string> => new File(uri).base64();

/** Replaces any file of that name. Returns the URI of the file. */
export const writeText = async (folder: Folder, name: string, text: string): Promise<string> => {
  const file = fileIn(folder, name);
  file.write(text);
  return file.uri;
};

export const writeBase64 = async (folder: Folder, name: string, content: string): Promise<string> => {
  const file = fileIn(folder, name);
  file.write(fromBase64(content));
  return file.uri;
};

export const remove = async (uri: string): Promise<void> => {
  const file = new File(uri);
  if (file.exists) file.delete();
};

/** Lets the user choose a file; null when nothing was chosen. Types are media types, such as "image/*". */
export const pickDocument = async (types: string[] = ['*/*']): Promise<PickedDocument | null> => {
  const { assets } = await getDocumentAsync({ type: types, copyToCacheDirectory: true });
  const picked = assets?.[0];
  return picked ? { uri: picked.uri, name: picked.name, size: picked.size ?? 0 } : null;
};
