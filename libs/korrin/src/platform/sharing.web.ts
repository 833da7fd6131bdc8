import { downloadFile, fileOf } from './pageFiles';

const closedByUser = (error: unknown): boolean => error instanceof Error && error.name === 'AbortError';

const share = async (data: ShareData): Promise<void> => {
  try {
    await navigator.share(data);
  } catch (error) {
    if (!closedByUser(error)) throw error;
  }
};

/** Browsers without a share sheet download the file. */
export const shareFile = async (uri: string, title?: string): Promise<void> => {
  const file = await fileOf(uri);
  const data = { files: [file], title };
  if (navigator.canShare?.(data)) await share(data);
  else downloadFile(uri, file.name);
};

export const shareText = async (text: string): Promise<void> => {
  if (!navigator.share) throw new Error('not available');
  await share({ text });
};
