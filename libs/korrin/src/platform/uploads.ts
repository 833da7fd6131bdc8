/** Returns a file to put into a form. React Native reads the content from the URI when it sends the form. */
export const filePart = async (uri: string, name: string, mime: string): Promise<File> => {
  const part: Partial<File> & { uri: string } = { uri, name, type: mime };
  return part as File;
};
