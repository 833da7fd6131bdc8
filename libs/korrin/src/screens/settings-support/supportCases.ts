import type { Work } from '@korrin/api/belonging';
import { refresh } from '@korrin/api/mutations';
import { request } from '@korrin/api/request';
import { SupportCasesSchema, useSupportCases } from '@korrin/api/resources/accounts';
import { buildUrl, type MaybeId } from '@korrin/api/urls';
import { MS_IN_A_SECOND } from '@korrin/domain/constants';
import { fromSupportCaseTsToDate } from '@korrin/domain/dates';
import { isSessionEnd } from '@korrin/domain/failures';
import { DAY } from '@korrin/domain/timespans';
import { useAppSelector } from '@korrin/store/hooks';
import { SupportCaseStatusOptions } from '@korrin/store/reducers/support';
import { encryptedNetworkIdSelector, getOrgNetworks } from '@korrin/store/selectors/organizations';
import { currentNetworkState, currentUserState } from '@korrin/store/selectors/root';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { z } from 'zod';
import { findSupportCase } from './supportData';

const caseListUrl = '/n/{networkEid}/manage/support/case_list';
const newCaseUrl = '/n/{networkEid}/manage/support/new_case';
const updateCaseUrl = '/n/{networkEid}/manage/support/update_case';

export const caseKeys = {
  list: ['cases'],
  info: (caseNumber: string) => ['cases', caseNumber],
};

export const SupportCaseInputSchema = z
  .object({
    subject: z.string(),
    description: z.string(),
    /** Ids, joined by ";". */
    related_devices: z.string(),
    captcha_shown: z.boolean().optional(),
    kvo_captcha_provider_response: z.string().optional(),
    orgid: z.string().optional(),
    /** Where the user wants to be reached. */
    email_override: z.string().optional(),
    Customer_Assigned_Priority__c: z.string().optional(),
    callback_number: z.string().optional(),
  })
  .describe('SupportCaseInputSchema');
export type SupportCaseInput = z.output<typeof SupportCaseInputSchema>;

export const SupportCaseResponseSchema = z
  .object({ success: z.boolean(), need_captcha: z.boolean(), invalid_captcha: z.boolean() })
  .describe('CaseResponseSchema');

export const CloseCaseResponseSchema = z.object({ success: z.boolean() }).describe('CloseCaseResponseSchema');

/** A response can have a successful HTTP status, and still say in `success` that nothing was done. */
export const throwIfRefused = <Answer extends { success?: boolean } | undefined>(answer: Answer): Answer => {
  if (answer?.success === false) throw new Error();
  return answer;
};

/** The older layout's list with the details of its cases, and the newer layout's list. */
const allCases = () => [{ queryKeyRoot: caseKeys.list }, useSupportCases];

/** Requests to support need a site. If all sites are chosen, any site of the company will do. */
export const useSupportNetworkEid = (): MaybeId =>
  useAppSelector((state) =>
    currentNetworkState(state) ? encryptedNetworkIdSelector(state) : getOrgNetworks(state)?.[0]?.eid,
  );

/** Returns all cases that the user may see, whatever email address they were opened with. */
export const fetchSupportCases = (networkEid: MaybeId, belongsTo?: Work) =>
  request(SupportCasesSchema, 'GET', buildUrl(caseListUrl, { networkEid }), { belongsTo });

/** The cases that the signed-in user opened. */
export const useSupportCase = () => {
  const networkEid = useSupportNetworkEid();
  const email = useAppSelector(currentUserState);
  return useQuery({
    queryKey: caseKeys.list,
    queryFn: () => fetchSupportCases(networkEid),
    select: (cases) => cases.filter(({ suppliedEmail }) => suppliedEmail !== null && suppliedEmail === email),
  });
};

/**
 * Whether support already has the case, because only the response to this attempt or an earlier one was lost. A case that is
 * older than a day is another one, even with the same text.
 */
const isOpen = async (networkEid: MaybeId, { subject, description }: SupportCaseInput): Promise<boolean> => {
  const cases = await fetchSupportCases(networkEid);
  const dayAgo = Date.now() - DAY.value * MS_IN_A_SECOND;
  const open = cases.filter(
    ({ status, createdDate }) =>
      status !== SupportCaseStatusOptions.closed && fromSupportCaseTsToDate(createdDate).getTime() > dayAgo,
  );
  return findSupportCase(open, subject, description) !== undefined;
};

interface NewCase extends SupportCaseInput {
  /** The user's text, if the session ended while it was being sent. What the app adds to the text may be different by now. */
  interruptedText?: string;
}

/** Opens a support case. A response with `success: false` says why no case was opened, so it isn't treated as an error. */
export const useNewSupportCaseMutation = () => {
  const networkEid = useSupportNetworkEid();
  const client = useQueryClient();
  return useMutation({
    networkMode: 'always',
    mutationFn: async ({ interruptedText, ...body }: NewCase) => {
      const opened = { success: true, need_captcha: false, invalid_captcha: false };
      if (interruptedText && (await isOpen(networkEid, { ...body, description: interruptedText })))
        return opened;
      const sending = request(SupportCaseResponseSchema, 'POST', buildUrl(newCaseUrl, { networkEid }), {
        body: JSON.stringify(body),
      });
      const isSent = await sending.then(
        ({ success }) => success,
        (failure: unknown) => isSessionEnd(failure),
      );
      return isSent || !(await isOpen(networkEid, body).catch(() => false)) ? sending : opened;
    },
    onSuccess: ({ success }) => {
      // A list of cases may be open below this screen.
      if (success) void refresh(client, allCases());
    },
  });
};

/** Closes the case with `true`, opens it again with `false`. */
export const useCloseSupportCaseMutation = (caseNumber: string) => {
  const networkEid = useSupportNetworkEid();
  const client = useQueryClient();
  return useMutation({
    networkMode: 'always',
    mutationFn: async (user_closed: boolean) =>
      throwIfRefused(
        await request(CloseCaseResponseSchema, 'POST', buildUrl(updateCaseUrl, { networkEid }), {
          queryParams: { case_number: caseNumber, user_closed },
        }),
      ),
    // Refresh even after an error, because only the response may have been lost.
    onSettled: () => void refresh(client, allCases()),
  });
};
