/** A web page can't store files on the disk. They stay in memory, under URLs that only this page can read. */
const files = new Map<string, File>();

export const keepFile = (file: File): string => {
  const uri = URL.createObjectURL(file);
  files.set(uri, file);
  return uri;
};

export const fileOf = async (uri: string): Promise<File> => {
  const kept = files.get(uri);
  if (kept) return kept;
  if (!/^(blob|data):/.test(uri)) throw new Error('not available');
  const blob = await (await fetch(uri)).blob();
  return new File([blob], 'file', { type: blob.type });
};

export const dropFile = (uri: string): void => {
  files.delete(uri);
  URL.revokeObjectURL(uri);
};

export const downloadFile = (uri: string, name: string): void => {
  const link = document.createElement('a');
  link.href = uri;
  link.download = name;
  document.body.append(link);
  link.click();
  link.remove();
};

/** Opens the browser's file chooser; null when the user closes it. */
export const chooseFile = (accept: string, capture?: 'environment'): Promise<File | null> =>
  new Promise((resolve) => {
    const input = document.createElement('input');
    input.type = 'file';
    input.accept = accept;
    if (capture) input.capture = capture;
    input.hidden = true;
    const finish = (file: File | null) => {
      input.remove();
      resolve(file);
    };
    input.addEventListener('change', () => finish(input.files?.[0] ?? null));
    input.addEventListener('cancel', () => finish(null));
    // Some browsers forget an input that isn't in the page.
    document.body.append(input);
    input.click();
  });
