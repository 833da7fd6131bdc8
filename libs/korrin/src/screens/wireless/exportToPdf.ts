import { showFailure, showOkayAlert } from '@korrin/domain/dialogs';
import { makeTranslator } from '@korrin/i18n/scoped';
import { isWeb, platformSelect } from '@korrin/platform/build';
import { type PdfOptions, showAsPdf } from '@korrin/platform/pdf';
import { requestStorage } from '@korrin/platform/permissions';
import { sheetName } from './wifiSheet';

const permission = makeTranslator({ scope: 'STORAGE_PERMISSIONS' });

const explainStorage = (): void =>
  showOkayAlert(
    permission('TITLE'),
    permission(platformSelect({ ios: 'REQUEST_IOS', android: 'REQUEST_ANDROID', web: 'REQUEST_ANDROID' })),
  );

/** Shows the page as a PDF file, or in a new window of the browser. Tells the user about errors itself. */
export const exportToPdf = async (
  html: string,
  { onRefused = explainStorage, ...options }: PdfOptions & { onRefused?: () => void } = {},
): Promise<void> => {
  try {
    await showAsPdf(html, sheetName(), options);
  } catch (failure) {
    if (isWeb() || (await requestStorage()) === 'granted') await showFailure(failure);
    else onRefused();
  }
};
