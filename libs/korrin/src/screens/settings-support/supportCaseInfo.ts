import type { Work } from '@korrin/api/belonging';
import { request } from '@korrin/api/request';
import { buildUrl, type MaybeId } from '@korrin/api/urls';
import { useMutation, useQuery, useQueryClient } from '@tanstack/react-query';
import { useRef } from 'react';
import { z } from 'zod';
import { caseKeys, throwIfRefused, useSupportNetworkEid } from './supportCases';

const caseInfoUrl = '/n/{networkEid}/manage/support/case_info';
const addCommentUrl = '/n/{networkEid}/manage/support/add_case_comment';
const uploadUrl = '/n/{networkEid}/manage/support/upload_case_attachment';

export const SupportCaseInfoInteractionSchema = z
  .object({
    /** One of `CaseInfoInteractionTypes`. */
    type: z.string(),
    preview: z.string(),
    createdDate: z.string(),
    createdByName: z.string().optional(),
    commentBody: z.string().optional(),
    parentContactEmail: z.string().optional(),
    textBody: z.string().optional(),
    status: z.string().optional(),
    incoming: z.string().optional(),
    ccAddress: z.string().nullish(),
    toAddress: z.string().optional(),
    fromAddress: z.string().optional(),
    fromName: z.string().optional(),
    subject: z.string().optional(),
  })
  .describe('SupportCaseInfoInteractionSchema');
export type SupportCaseInteraction = z.output<typeof SupportCaseInfoInteractionSchema>;

export const SupportCaseInfoAttachmentSchema = z
  .object({ type: z.string(), Id: z.array(z.string()), CreatedDate: z.string(), Name: z.string() })
  .describe('SupportCaseInfoAttachmentSchema');

export const SupportCaseInfoResponseSchema = z
  .object({
    /** Newest first. */
    interactions: z.array(SupportCaseInfoInteractionSchema),
    attachments: z.array(SupportCaseInfoAttachmentSchema),
  })
  .describe('SupportCaseInfoResponseSchema');

/** The cache may contain a new comment before the rest of the case was loaded. */
type CachedInfo = Partial<z.output<typeof SupportCaseInfoResponseSchema>>;

export const SupportCaseCommentResponseSchema = z
  .object({ success: z.boolean(), status: z.string() })
  .describe('SupportCaseCommentInputSchema');

export const SupportCaseInfoAttachmentInputSchema = z
  .object({
    /** The content, in base64. */
    file: z.string(),
    filename: z.string(),
    case_number: z.string(),
  })
  .describe('SupportCaseInfoAttachmentInputSchema');
export type SupportCaseAttachmentInput = z.output<typeof SupportCaseInfoAttachmentInputSchema>;

export const SupportCaseInfoAttachmentResponseSchema = z
  .object({ success: z.boolean(), errors: z.array(z.string()).optional() })
  .optional()
  .describe('SupportCaseInfoAttachmentResponseSchema');

const fetchInfo = (networkEid: MaybeId, caseNumber: string): Promise<CachedInfo> =>
  request(SupportCaseInfoResponseSchema, 'GET', buildUrl(caseInfoUrl, { networkEid }), {
    queryParams: { case_number: caseNumber },
  });

/** The conversation of a case, and its attachments. */
export const useSupportCaseInfo = (caseNumber: string) => {
  const networkEid = useSupportNetworkEid();
  return useQuery({
    queryKey: caseKeys.info(caseNumber),
    queryFn: () => fetchInfo(networkEid, caseNumber),
  });
};

const countOf = (text: string | undefined, { interactions = [] }: CachedInfo = {}): number =>
  interactions.filter(({ commentBody }) => commentBody === text).length;

/**
 * Shows the comment at once, and removes it if the cloud refuses it. If only the response was lost, the retry finds the comment
 * in the case and doesn't send it again.
 */
export const useAddSupportCaseCommentMutation = (caseNumber: string) => {
  const networkEid = useSupportNetworkEid();
  const client = useQueryClient();
  const queryKey = caseKeys.info(caseNumber);
  /** The comment that was sent without a successful response, and how often the case contained the same text before. */
  const unsure = useRef<{ text?: string; count: number }>(undefined);
  return useMutation({
    networkMode: 'always',
    mutationFn: async ({ commentBody: text }: SupportCaseInteraction) => {
      const before = unsure.current;
      if (before && before.text === text) {
        const info = await fetchInfo(networkEid, caseNumber);
        if (countOf(text, info) > before.count) {
          client.setQueryData<CachedInfo>(queryKey, info);
          unsure.current = undefined;
          return;
        }
      } else {
        // The cache already contains the new comment, which doesn't count.
        unsure.current = { text, count: countOf(text, client.getQueryData<CachedInfo>(queryKey)) - 1 };
      }
      throwIfRefused(
        await request(SupportCaseCommentResponseSchema, 'POST', buildUrl(addCommentUrl, { networkEid }), {
          body: JSON.stringify({ comment_text: text, case_number: caseNumber }),
        }),
      );
      unsure.current = undefined;
    },
    onMutate: async (comment) => {
      await client.cancelQueries({ queryKey, exact: true });
      const previous = client.getQueryData<CachedInfo>(queryKey);
      client.setQueryData<CachedInfo>(queryKey, {
        ...previous,
        interactions: [comment, ...(previous?.interactions ?? [])],
      });
      return previous;
    },
    onError: (_error, _comment, previous) => {
      // After the session has ended, the cache has no entry for the case, and must not get one again.
      if (previous) {
        client.setQueryData<CachedInfo>(queryKey, (now) => now && previous);
        // The comment may have arrived although the response was lost, so load the case again.
        void client.invalidateQueries({ queryKey, exact: true });
      } else void client.resetQueries({ queryKey, exact: true });
    },
    onSuccess: (_answer, _comment, previous) => {
      // `onMutate` has cancelled the first request for the conversation, so start it again.
      if (!previous) void client.invalidateQueries({ queryKey, exact: true });
    },
  });
};

export const attachFileToSupportCase = async (
  networkEid: MaybeId,
  { file, filename, case_number }: SupportCaseAttachmentInput,
  belongsTo?: Work,
) =>
  throwIfRefused(
    await request(SupportCaseInfoAttachmentResponseSchema, 'POST', buildUrl(uploadUrl, { networkEid }), {
      body: JSON.stringify({ file, filename, case_number, from_new_page: true }),
      belongsTo,
    }),
  );

/** Attaches a file to a case. If only the response was lost, the retry finds the file in the case and doesn't send it again. */
export const useAttachFileToSupportCase = () => {
  const networkEid = useSupportNetworkEid();
  /** The file that was sent without a successful response, and how many files of that name the case had before. */
  const unsure = useRef<{ file: string; count: number }>(undefined);
  return useMutation({
    networkMode: 'always',
    mutationFn: async (input: SupportCaseAttachmentInput) => {
      const { attachments = [] } = await fetchInfo(networkEid, input.case_number);
      const count = attachments.filter(({ Name }) => Name === input.filename).length;
      if (unsure.current?.file !== input.file) unsure.current = { file: input.file, count };
      if (count === unsure.current.count) await attachFileToSupportCase(networkEid, input);
      unsure.current = undefined;
    },
  });
};
