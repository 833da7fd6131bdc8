import { fileOf } from './pageFiles';
import type { LocalFile } from './uploads.ts';

export type { LocalFile } from './uploads.ts';

export const filePart = async (uri: string, name: string, mime: string): Promise<Blob | LocalFile> =>
  new File([await fileOf(uri)], name, { type: mime });
