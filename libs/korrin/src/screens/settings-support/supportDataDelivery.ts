/*
 * Delivers the encrypted support data for a case that has just been sent. The data is created
 * once, then uploaded to the case, which is looked up by its subject and text. If the upload
 * fails, the same data can be saved on the phone instead. Everything about the case comes from
 * `SentCase`, not from the current state of the app.
 */
import type { Work } from '@korrin/api/belonging';
import type { MaybeId } from '@korrin/api/urls';
import { ALERT_BUTTONS, ask } from '@korrin/domain/dialogs';
import { failureText } from '@korrin/domain/failures';
import { makeTranslator } from '@korrin/i18n/scoped';
import { notify } from '@korrin/platform/crashReports';
import { SupportCaseStatusOptions } from '@korrin/store/reducers/support';
import { attachFileToSupportCase } from './supportCaseInfo';
import { fetchSupportCases } from './supportCases';
import {
  createEncryptedSupportData,
  findSupportCase,
  SUPPORT_DATA_FILE,
  saveSupportData,
} from './supportData';

const t = makeTranslator({ scope: 'SUPPORT' });

const tell = (outcome: string) => ask(t(`${outcome}.TITLE`), t(`${outcome}.MESSAGE`));

/** A case as it was sent. The user may have gone to another company or site since, or signed out. */
export interface SentCase {
  subject: string;
  description: string;
  /**
   * Without it no data can be created, and the user only gets a failure message.
   */
  organizationId: string | undefined;
  networkEid: MaybeId;
  work: Work;
}

const upload = async (
  { subject, description, networkEid, work }: SentCase,
  data: string,
): Promise<unknown> => {
  const cases = await fetchSupportCases(networkEid, work);
  // Skipping closed cases keeps the file out of an old, finished case with the same text.
  const open = cases.filter(({ status }) => status !== SupportCaseStatusOptions.closed);
  const found = findSupportCase(open, subject, description);
  // The caller turns this error into the offer to save the data.
  if (!found) throw new Error('The new case is not in the list');
  const file = { file: data, filename: SUPPORT_DATA_FILE, case_number: found.caseNumber };
  return attachFileToSupportCase(networkEid, file, work);
};

/**
 * A failed save becomes a message too, so it doesn't reject.
 */
const saveData = async (data: string): Promise<void> => {
  const outcome = await saveSupportData(data).then(
    () => 'SUPPORT_DATA_SAVED',
    () => 'SUPPORT_DATA_FAILED_TO_SAVE',
  );
  await tell(outcome);
};

/** Attaches the support data to a case, or offers to save it if that fails. Resolves after the user has seen the result. */
export const sendSupportDataToCase = async (sent: SentCase): Promise<void> => {
  if (sent.work.hasSessionEnded()) return;
  let data: string;
  try {
    if (!sent.organizationId) throw new Error('No company is chosen');
    data = await createEncryptedSupportData(sent.organizationId);
  } catch (failure) {
    notify(failure, 'support data');
    await ask(t('SUPPORT_DATA_FAILED_TO_UPLOAD.TITLE'), failureText(undefined));
    return;
  }
  const isSent = await upload(sent, data).then(
    () => true,
    () => false,
  );
  // The session may have ended during the upload, and then no dialog about this case should
  // appear.
  if (sent.work.hasSessionEnded()) return;
  if (isSent) {
    await tell('SUPPORT_DATA_SENT');
    return;
  }
  const answer = await ask(
    t('SUPPORT_DATA_FAILED_TO_UPLOAD.TITLE'),
    t('SUPPORT_DATA_FAILED_TO_UPLOAD.MESSAGE'),
    { positiveText: ALERT_BUTTONS.save, negativeText: ALERT_BUTTONS.discard },
  );
  // With any other answer the data is dropped.
  if (answer === 'positive') await saveData(data);
};
