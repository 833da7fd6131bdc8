import { File, Paths } from 'expo-file-system';
import { printAsync, printToFileAsync } from 'expo-print';
import { errorCode } from './errorCode';

/** Lays the page out as a PDF file of the given name; answers where it is. */
export const htmlToPdf = async (html: string, name: string): Promise<string> => {
  const { uri } = await printToFileAsync({ html, margins: { top: 0, right: 0, bottom: 0, left: 0 } });
  const target = new File(Paths.cache, `${name.replace(/[/\\:\0]/g, '_')}.pdf`);
  if (target.exists) target.delete();
  const made = new File(uri);
  await made.move(target);
  return target.uri;
};

/** Shows the file in the system's viewer, from which it can be printed and passed on. */
export const openPdf = async (uri: string): Promise<void> => {
  try {
    await printAsync({ uri });
  } catch (error) {
    // An iPhone's viewer calls it a failure when it's closed without printing.
    if (errorCode(error) !== 'ERR_PRINT_INCOMPLETE') throw error;
  }
};
