import { File as DeviceFile } from 'expo-file-system';
import { fromBase64 } from './base64';

const CONTENT = /^data:[^,]*;base64,/;

/**
 * A file for a form. The phone's `fetch` takes no bare address of a file in a form, but whatever has a name, a type
 * and bytes; it asks for the bytes when it sends.
 */
export const filePart = async (uri: string, name: string, mime: string): Promise<File> => {
  const part: Partial<File> = {
    name,
    type: mime,
    bytes: async () =>
      CONTENT.test(uri) ? fromBase64(uri.replace(CONTENT, '')) : new DeviceFile(uri).bytes(),
  };
  return part as File;
};
