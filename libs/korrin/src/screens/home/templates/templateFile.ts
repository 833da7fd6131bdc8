import { type ExportTemplateResponse, ExportTemplateResponseSchema } from '@korrin/api/resources/templates';
import { showAlert } from '@korrin/domain/dialogs';
import { validFilename } from '@korrin/domain/strings';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb } from '@korrin/platform/build';
import { pickDocument, readText, remove, writeText } from '@korrin/platform/files';
import { shareFile } from '@korrin/platform/sharing';

const t = makeTranslator({ scope: 'IMPORT_EXPORT_NETWORKS.IMPORT' });

// A template file holds the settings of some Wi-Fi networks and VLANs, passwords included.

/** Null when the user chose no file. Fails when the file can't be read. */
export const pickExportedFile = async (): Promise<string | null> => {
  const picked = await pickDocument();
  if (!picked) return null;
  try {
    return await readText(picked.uri);
  } finally {
    // The picker made a copy, with the passwords in it.
    await remove(picked.uri).catch(() => {});
  }
};

/** Returns `undefined` if the text isn't a template. */
export const processFile = (text: string): ExportTemplateResponse | undefined => {
  try {
    return ExportTemplateResponseSchema.parse(JSON.parse(text));
  } catch {
    return undefined;
  }
};

/** Lets the user choose a template file. Shows an error if the file isn't a template. */
export const readTemplate = async () => {
  const text = await pickExportedFile().catch(() => undefined);
  if (text === null) return undefined;
  const template = text === undefined ? undefined : processFile(text);
  if (!template) showAlert('ERROR', t(text === undefined ? 'FILE_READ_ERROR' : 'PARSE_ERROR'));
  return template;
};

/** Saves a template. A phone replaces any file of that name and opens the share sheet; a browser downloads the file. */
export const saveExportedTemplate = async (filename: string, text: string): Promise<void> => {
  if (!validFilename(filename)) throw new Error('Invalid file name');
  const uri = await writeText('downloads', `${filename}.json`, text);
  // The file is saved, whatever the user does with the share sheet.
  if (!isWeb()) await shareFile(uri).catch(() => {});
};
