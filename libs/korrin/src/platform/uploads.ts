/** What the phone's form data takes in place of a blob: the file stays on the disk until it is sent. */
export interface LocalFile {
  uri: string;
  name: string;
  type: string;
}

export const filePart = async (uri: string, name: string, mime: string): Promise<Blob | LocalFile> => ({
  uri,
  name,
  type: mime,
});
