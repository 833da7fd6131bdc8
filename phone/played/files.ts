// The phone's files, and the system's own windows for choosing and sharing files.
import { Buffer, bridge } from './bridge';

/**
 * One map by full URI holds written, created and picked files alike, so a file from the picker can
 * be read through `FileSystemFile`.
 */
const files = new Map<string, Buffer>();
/**
 * An unknown URI gives empty content here, whereas reading through `FileSystemFile` throws.
 */
export const contentOfFile = (uri: string): Buffer => files.get(uri) ?? Buffer.alloc(0);

/** The files that the user has shared. */
export const shared: { name: string; text: string }[] = [];

const nameOf = (uri: string) => uri.slice(uri.lastIndexOf('/') + 1);
const missing = (uri: string) => new Error(`There is no file ${uri}`);

class FileSystemFile {
  constructor(readonly uri: string) {}
  validatePath() {}
  private get content(): Buffer {
    const content = files.get(this.uri);
    // An empty file passes this check, because a `Buffer` of length 0 is still an object.
    if (!content) throw missing(this.uri);
    return content;
  }
  get exists() {
    return files.has(this.uri);
  }
  get size() {
    return this.content.length;
  }
  async text() {
    return this.content.toString();
  }
  async base64() {
    return this.content.toString('base64');
  }
  async bytes() {
    // A copy in the app's own `Uint8Array`, so changing it leaves the stored file as it was.
    return new Uint8Array(this.content);
  }
  write(content: string | Uint8Array) {
    // `Buffer.from` copies the bytes, so the app may reuse its array after writing.
    files.set(this.uri, typeof content === 'string' ? Buffer.from(content) : Buffer.from(content));
  }
  delete() {
    if (!files.delete(this.uri)) throw missing(this.uri);
  }
}

class FileSystemDirectory {
  constructor(readonly uri: string) {}
  validatePath() {}
  get exists() {
    // Directories aren't stored; they are just the beginnings of URIs, so there is nothing to
    // create first.
    return true;
  }
  createFile(name: string) {
    const uri = `${this.uri.replace(/\/$/, '')}/${name}`;
    files.set(uri, Buffer.alloc(0));
    return { uri };
  }
}

export const fileSystem = {
  ...{ FileSystemFile, FileSystemDirectory, totalDiskSpace: 1e11, availableDiskSpace: 1e10 },
  ...{
    documentDirectory: 'file:///documents/',
    cacheDirectory: 'file:///cache/',
    bundleDirectory: 'file:///app/',
  },
};

/** Returns the app's own copy of the file that the user chose. */
const pick = () => {
  const { file } = bridge.surroundings;
  if (!file) return { canceled: true, assets: null };
  const { name, mimeType, content } = file;
  const uri = `file:///cache/picked/${name}`;
  files.set(uri, Buffer.from(content));
  // Counts bytes, not characters: "é" has a size of 2.
  const size = contentOfFile(uri).length;
  // The picture library and the document picker have different names for the same fields.
  return {
    canceled: false,
    assets: [{ uri, name, fileName: name, mimeType, size, fileSize: size, width: 640, height: 480 }],
  };
};

const granted = { status: 'granted', granted: true, canAskAgain: true, expires: 'never' };

export const documentPicker = { getDocumentAsync: async () => pick() };
export const imagePicker = {
  getMediaLibraryPermissionsAsync: async () => granted,
  requestMediaLibraryPermissionsAsync: async () => granted,
  getCameraPermissionsAsync: async () => granted,
  requestCameraPermissionsAsync: async () => granted,
  launchImageLibraryAsync: async () => pick(),
  launchCameraAsync: async () => pick(),
};
export const sharing = {
  isAvailableAsync: async () => true,
  // Keeps the text as it is at this moment, so the app may delete the file after sharing it.
  shareAsync: async (uri: string) =>
    void shared.push({ name: nameOf(uri), text: contentOfFile(uri).toString() }),
};
