import type { SupportCase } from '@korrin/api/resources/accounts';
import { MS_IN_A_SECOND, SUPPORT_CASE_DEFAULT_NAME } from '@korrin/domain/constants';
import { fromSupportCaseTsToDate, shorthandTimeFromNow } from '@korrin/domain/dates';
import { cleanSupportMessageText } from '@korrin/domain/text';
import { DAY } from '@korrin/domain/timespans';
import { I18n } from '@korrin/i18n/translator';
import {
  CaseInfoInteractionTypes,
  SupportCaseAbstractedIdentifiers,
  SupportCaseStatusOptions,
} from '@korrin/store/reducers/support';
import type { SupportCaseInteraction } from './supportCaseInfo';

export const isClosed = ({ status }: Pick<SupportCase, 'status'>): boolean =>
  status === SupportCaseStatusOptions.closed;

/** Returns a text such as "5m ago". Months would look like minutes, so days are counted up to a year. */
export const timeSince = (timestamp: string): string => {
  const date = fromSupportCaseTsToDate(timestamp);
  const days = Math.round((Date.now() - date.getTime()) / MS_IN_A_SECOND / DAY.value);
  const time =
    days >= 30 && days < 365 ? `${days}${I18n.t('TIMEUNITS_SHORTHAND.DAY')}` : shorthandTimeFromNow(date);
  return I18n.t('SUPPORT_CENTER.TIME_SINCE', { time });
};

/** Returns a text of the signed-in user as an entry of the conversation. */
export const ownComment = (commentBody: string, createdDate = ''): SupportCaseInteraction => ({
  type: CaseInfoInteractionTypes.comment,
  preview: '',
  createdDate,
  createdByName: SUPPORT_CASE_DEFAULT_NAME,
  commentBody,
});

/** Below this line, the app adds its own information to the user's text. */
const ADDED_BY_APP = '----------';

/** Returns all messages of a case, the opening text first, without quoted text and signatures. */
export const conversationOf = (
  { description, createdDate }: Pick<SupportCase, 'description' | 'createdDate'>,
  interactions: readonly SupportCaseInteraction[],
): SupportCaseInteraction[] => {
  const opening = description ? [ownComment(description.split(ADDED_BY_APP)[0].trim(), createdDate)] : [];
  return [...interactions, ...opening].reverse().flatMap((entry) => {
    const text = cleanSupportMessageText(entry.commentBody ?? entry.textBody, 'bubble');
    return text ? [{ ...entry, commentBody: text }] : [];
  });
};

export const authorOf = (
  { fromName, createdByName }: SupportCaseInteraction,
  possibleUserNames: readonly string[],
): SupportCaseAbstractedIdentifiers.you | SupportCaseAbstractedIdentifiers.support => {
  const author = fromName ?? createdByName;
  return author && [...possibleUserNames, SUPPORT_CASE_DEFAULT_NAME].includes(author)
    ? SupportCaseAbstractedIdentifiers.you
    : SupportCaseAbstractedIdentifiers.support;
};

/** Returns a preview of the latest message in a case, and its date. */
export const newestOf = (
  { description, createdDate }: Pick<SupportCase, 'description' | 'createdDate'>,
  interactions: readonly SupportCaseInteraction[],
): { text?: string; date: string } => {
  const [newest] = interactions;
  const text = newest ? (newest.textBody ?? newest.commentBody) : description;
  return { text: cleanSupportMessageText(text, 'preview'), date: newest?.createdDate ?? createdDate };
};
