/*
 * Makes support cases together with their messages and files. newCase fills a record from a number
 * and a few required fields, with empty lists beside it; createSupportCases uses it for the two
 * cases that a world starts with. The times are text in the format of caseTime, so dates written
 * by hand must follow it.
 */
import { FERNHILL } from './business';

interface SupportCase {
  caseNumber: string;
  caseThreadId: string;
  contactEmail: string;
  contactName: string;
  createdDate: string;
  customerAssignedPriority: string | null;
  description: string | null;
  id: string;
  lastModifiedDate: string;
  organization: { id: string; name: string; shard_id: string; url: string };
  organizationNumber: string;
  ownerName: string;
  status: string;
  statusDetails: string | null;
  subject: string;
  suppliedEmail: string | null;
  suppliedName: string | null;
}

interface Interaction {
  type: 'comment' | 'email';
  preview: string;
  createdDate: string;
  createdByName?: string;
  commentBody?: string;
  textBody?: string;
  fromName?: string;
}

/**
 * The record holds the case's own fields; the messages and files are kept beside it and don't
 * alter it by themselves. Code that adds a message must also set the status or the modified date
 * if these should change.
 */
export interface Case {
  record: SupportCase;
  interactions: Interaction[];
  attachments: { type: string; Id: string[]; CreatedDate: string; Name: string }[];
  /** The attached files, in base64, by name. */
  files: Map<string, string>;
}

/** The case service writes its times with slashes and names the zone at the end. */
export const caseTime = (date = new Date()) =>
  `${date.toISOString().slice(0, 10).replace(/-/g, '/')} ${date.toISOString().slice(11, 19)} +0000`;

/**
 * The number also gives the ids: 11204771 leads to the thread "ref:11204771" and the id
 * "500411204771". The supplied address and name repeat the contact's, and `fields` comes last so
 * that it can replace any default.
 */
export const newCase = (
  number: number,
  fields: Pick<SupportCase, 'subject' | 'description' | 'contactEmail' | 'contactName'> &
    Partial<SupportCase>,
): Case => ({
  record: {
    caseNumber: String(number),
    caseThreadId: `ref:${number}`,
    createdDate: caseTime(),
    customerAssignedPriority: 'Medium',
    id: `5004${number}`,
    lastModifiedDate: caseTime(),
    organization: { id: FERNHILL, name: 'Fernhill Coffee', shard_id: '1', url: '' },
    organizationNumber: FERNHILL,
    ownerName: 'Lumo Support',
    status: 'Support Action Pending',
    statusDetails: null,
    suppliedEmail: fields.contactEmail,
    suppliedName: fields.contactName,
    ...fields,
  },
  interactions: [],
  attachments: [],
  files: new Map(),
});

/**
 * Builds new objects on each call. The creation dates are fixed, but lastModifiedDate isn't given
 * and so becomes the time of the call.
 */
export const createSupportCases = (): Case[] => {
  // The same address as the first account in people.ts.
  const ada = { contactEmail: 'ada@fernhill.example', contactName: 'Ada Quill' };
  const open = newCase(11_204_771, {
    ...ada,
    subject: 'Terrace access point shows interference',
    description: 'Every lunch time the terrace gets slow.',
    status: 'Customer Action Pending',
    createdDate: '2026/12/18 10:02:11 +0000',
  });
  // newCase starts without messages, so they are added afterwards.
  open.interactions.push({
    type: 'email',
    preview: 'Could you try another channel',
    createdDate: '2026/12/18 14:20:40 +0000',
    fromName: 'Priya Nair',
    textBody: 'Could you try another channel for 2.4 GHz and tell us how the next lunch goes?',
  });
  const closed = newCase(11_098_230, {
    ...ada,
    subject: 'How do I add a second till?',
    description: 'We bought one more till.',
    status: 'Closed',
    createdDate: '2026/11/03 08:41:00 +0000',
  });
  return [open, closed];
};
