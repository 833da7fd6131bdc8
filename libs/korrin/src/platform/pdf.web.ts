import { keepFile } from './pageFiles';
import type { PdfOptions } from './pdf.ts';

export type { PdfOptions } from './pdf.ts';

/**
 * Shows the page in a new window, because browsers create PDF files only from their print dialog. Call this directly when a
 * button is pressed: browsers block windows that are opened later.
 */
export const showAsPdf = async (
  html: string,
  name: string,
  { prints = false }: PdfOptions = {},
): Promise<void> => {
  const page = new File([html], `${name}.html`, { type: 'text/html;charset=utf-8' });
  const opened = window.open(keepFile(page), '_blank');
  if (!opened) throw new Error('The browser blocked the window');
  if (!prints) return;
  opened.addEventListener('load', () => {
    opened.focus();
    opened.print();
  });
};
