import { I18n } from '@korrin/i18n/translator';
import { setString } from '@korrin/platform/clipboard';
import { tapLightly } from '@korrin/platform/haptics';
import { showToast } from '../toast';

/** Copies a value to the clipboard and shows a toast. If copying fails, nothing is shown. */
export const copyValue = async (value: string | number): Promise<void> => {
  try {
    await setString(`${value}`);
  } catch {
    return;
  }
  showToast(I18n.t('COPIED_TO_CLIPBOARD'), 'top');
  tapLightly();
};
