import { keepFile } from './pageFiles';

/** A browser makes PDF files only from its print dialog: the page waits there under this address. */
export const htmlToPdf = async (html: string, name: string): Promise<string> =>
  keepFile(new File([html], `${name}.html`, { type: 'text/html;charset=utf-8' }));

/** Shows the page in a window of its own and opens the print dialog, which can save it as a PDF file. */
export const openPdf = async (uri: string): Promise<void> => {
  const opened = window.open(uri, '_blank');
  if (!opened) throw new Error('The browser blocked the window');
  opened.addEventListener('load', () => {
    opened.focus();
    opened.print();
  });
};
