/*
 * Shares text or files through the browser's share sheet. Both exports use `share`, which returns
 * null when the user closes the sheet and passes other errors on.
 */
import { downloadFile, fileOf } from './pageFiles';
import type { Shared } from './sharing.ts';

export type { Shared } from './sharing.ts';

const closedByUser = (error: unknown): boolean => error instanceof Error && error.name === 'AbortError';

const share = async (data: ShareData): Promise<Shared | null> => {
  try {
    await navigator.share(data);
    return {};
  } catch (error) {
    if (!closedByUser(error)) throw error;
    return null;
  }
};

/** Browsers without a share sheet download the file. */
export const shareFile = async (uri: string, title?: string): Promise<void> => {
  const file = await fileOf(uri);
  const data = { files: [file], title };
  // A browser without `canShare` gives undefined here, so it takes the download path like one that
  // refuses this file.
  if (navigator.canShare?.(data)) await share(data);
  else downloadFile(uri, file.name);
};

export const shareText = async (text: string): Promise<Shared | null> => {
  if (!navigator.share) throw new Error('not available');
  return share({ text });
};
