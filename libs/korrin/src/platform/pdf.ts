import { File, Paths } from 'expo-file-system';
import { printAsync, printToFileAsync } from 'expo-print';

/** Lays the page out as a PDF file of the given name. */
const htmlToPdf = async (html: string, name: string): Promise<string> => {
  const { uri } = await printToFileAsync({ html, margins: { top: 0, right: 0, bottom: 0, left: 0 } });
  const target = new File(Paths.cache, `${name.replace(/[/\\:\0]/g, '_')}.pdf`);
  if (target.exists) target.delete();
  const made = new File(uri);
  await made.move(target);
  return target.uri;
};

export interface PdfOptions {
  /** In the browser: opens the print dialog, too. */
  prints?: boolean;
}

/** Makes a PDF file of the page, and opens it in the system's print dialog, from which it can also be shared. */
export const showAsPdf = async (html: string, name: string, _options?: PdfOptions): Promise<void> => {
  const uri = await htmlToPdf(html, name);
  // Ignore errors: a phone that can't print shows a message itself, and an iPhone reports an error if the user doesn't print.
  await printAsync({ uri }).catch(() => {});
};
