/** A file for a form. The phone's network code takes its address, or its content as a data URL, and reads it itself. */
export const filePart = async (uri: string, name: string, mime: string): Promise<File> => {
  const part: Partial<File> & { uri: string } = { uri, name, type: mime };
  return part as File;
};
