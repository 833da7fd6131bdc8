import { keepFile } from './pageFiles';
import type { PdfOptions } from './pdf.ts';

export type { PdfOptions } from './pdf.ts';

/**
 * Shows the page in a window of its own: a browser makes PDF files only from its print dialog. Call it right when a button
 * is pressed, since browsers open no windows later.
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
