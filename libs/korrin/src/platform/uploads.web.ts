/*
 * Builds a form's file from the content that `fileOf` finds.
 */
import { fileOf } from './pageFiles';

export const filePart = async (uri: string, name: string, mime: string): Promise<File> =>
  new File([await fileOf(uri)], name, { type: mime });
