/*
 * Keeps support cases and answers searches in a small fixed forum and manual. Cases live in
 * world.supportCases, newest first, and caseOf hands out the stored entry, so the handlers for
 * updates, comments and attachments edit it directly. A new case first passes isRepeated, which
 * can answer with a captcha request instead of opening it. The two searches read constant lists
 * and share no state with the cases.
 */
import { z } from 'zod';
import { type Call, on, open, type Routes, refuse } from '../router';
import { caseTime, newCase } from '../world/support';
import { partByEid } from './lookups';

const SUPPORT = '/n/{networkEid}/manage/support';

/**
 * The result of partByEid isn't needed here, so it is called just for its check of the network. A
 * missing case number matches no case and ends in the same 404 as an unknown one.
 */
const caseOf = (call: Call, number: string | undefined) => {
  partByEid(call);
  const found = call.world.supportCases.find(({ record }) => record.caseNumber === number);
  if (!found) throw refuse(404, 'Case not found');
  return found;
};

const NewCase = z.looseObject({
  subject: z.string().min(1),
  description: z.string().min(1),
  related_devices: z.string().optional(),
  email_override: z.string().optional(),
  Customer_Assigned_Priority__c: z.string().optional(),
  callback_number: z.string().optional(),
});

/** If the user opens the same case again within this time, the cloud asks for a captcha. */
const PAUSE = 5 * 60_000;
/**
 * Subject and user name must match exactly. A case opened 4:59 minutes ago counts as repeated, one
 * opened exactly 5 minutes ago doesn't.
 */
const isRepeated = (call: Call, subject: string) =>
  call.world.supportCases.some(
    ({ record }) =>
      record.subject === subject &&
      record.suppliedName === call.session.user.name &&
      Date.now() - Date.parse(record.createdDate) < PAUSE,
  );

const openCase = (call: Call) => {
  const { network } = partByEid(call);
  const body = call.body(NewCase);
  const { user } = call.session;
  // This is a normal answer and not an error: the caller learns from need_captcha that no case was
  // opened.
  if (isRepeated(call, body.subject)) return { success: false, need_captcha: true, invalid_captcha: false };
  const organization = call.world.organizations.find(({ id }) => id === network.organizationId);
  // The base gives case numbers of eight digits: an id of "57" becomes 11300057.
  const number = 11_300_000 + Number(call.world.nextId());
  // Adding at the front keeps the newest case first, the order in which case_list returns them. An
  // empty email_override falls back to the user's own address, because || also skips empty text.
  call.world.supportCases.unshift(
    newCase(number, {
      subject: body.subject,
      description: body.description,
      contactEmail: body.email_override || user.email,
      contactName: user.name,
      customerAssignedPriority: body.Customer_Assigned_Priority__c ?? null,
      organization: {
        id: network.organizationId,
        name: organization?.name ?? '',
        shard_id: String(organization?.shardId ?? 1),
        url: '',
      },
    }),
  );
  return { success: true, need_captcha: false, invalid_captcha: false };
};

/**
 * Letter case doesn't matter, but the query must begin with "select" and name "messages" after
 * "from".
 */
const Topics = z.string().regex(/^select .* from messages/i, 'is no query of the forum');

const threads = [
  { id: '5101', subject: 'Which channel for the terrace?', text: 'Channel 1, 6 or 11, whichever is quiet.' },
  { id: '5102', subject: 'A guest network in five minutes', text: 'Name it, switch on guest mode, done.' },
  { id: '5103', subject: 'Printer vanishes over night', text: 'Give it a fixed address in the VLAN.' },
];

/**
 * Answers two kinds of query: a search by words gives topics with their ids, and a query with "id
 * in" gives the texts for such ids.
 */
const community = (call: Call) => {
  const query = call.text('q') ?? '';
  if (!Topics.safeParse(query).success) throw refuse(400, 'The query is not valid');
  const words = query.toLowerCase();
  // Ids are looked for anywhere in the query text, so quotes and spacing don't matter: "id in
  // ('5101','5103')" finds two threads.
  const byId = threads.filter(({ id }) => words.includes(id));
  const link = (id: string) => `https://community.lumo.example/t/${id}`;
  if (/\bid in\b/i.test(query)) {
    const items = byId.map(({ id, subject, text }) => ({
      language: 'en',
      search_snippet: text,
      subject,
      type: 'message',
      view_href: link(id),
    }));
    return { data: { items, list_item_type: 'message', size: items.length, type: 'messages' } };
  }
  // The words of each thread are looked up in the query, not the other way round: a query with
  // 'guest' finds thread 5102. Words of up to three letters are skipped, since the "a" of a
  // subject is already contained in "messages" and would match any query. This also drops the
  // empty pieces that split leaves after a full stop.
  const found = threads.filter(({ subject, text }) =>
    `${subject} ${text}`
      .toLowerCase()
      .split(/\W+/)
      .some((word) => word.length > 3 && words.includes(word)),
  );
  const items = found.map(({ id }) => ({
    type: 'message',
    topic: { id, type: 'topic', href: `/topics/${id}`, view_href: link(id) },
  }));
  return { data: { items, list_item_type: 'message', size: items.length, type: 'messages' } };
};

const articles = [
  'Adding hardware',
  'Setting up guest Wi-Fi',
  'Blocking a website',
  'Reading the usage charts',
];

const documentation = (call: Call) => {
  // Splitting an empty query gives one empty word, and every title contains that. Without the
  // filter, an empty search would return all articles instead of none.
  const words = (call.text('q') ?? '').toLowerCase().split(/\s+/).filter(Boolean);
  // One matching word is enough: "guest wifi" finds "Setting up guest Wi-Fi" through "guest",
  // although "wifi" doesn't occur in it. Ids count the hits of this search, so an article's id can
  // change from one search to the next.
  const result = articles
    .filter((title) => words.some((word) => title.toLowerCase().includes(word)))
    .map((title, i) => {
      const uri = `https://documentation.lumo.example/${title.replace(/ /g, '_')}`;
      return {
        author: 'Lumo',
        content: `${title}, step by step.`,
        id: String(i + 1),
        mime: 'text/html',
        preview: `${title}, step by step.`,
        rank: '1',
        tag: 'lumo',
        title,
        type: 'wiki',
        uri,
        'uri.track': uri,
        page: { '@guid': `page-${i}`, path: title, rating: '', title, 'uri.ui': uri },
      };
    });
  return {
    '@count': String(result.length),
    '@count.recommendations': '0',
    '@querycount': String(result.length),
    '@queryid': '1',
    '@ranking': 'adaptive',
    '@sessionid': '1',
    result,
  };
};

export const supportRoutes: Routes = {
  [`GET ${SUPPORT}/case_list`]: (call) => {
    partByEid(call);
    return call.world.supportCases.map(({ record }) => record);
  },
  [`POST ${SUPPORT}/new_case`]: openCase,
  [`POST ${SUPPORT}/update_case`]: (call) => {
    const { record } = caseOf(call, call.text('case_number'));
    // Only the exact text "true" closes the case. Any other value, or none, sets it to pending,
    // which also reopens a closed case.
    record.status = call.text('user_closed') === 'true' ? 'Closed' : 'Support Action Pending';
    record.lastModifiedDate = caseTime();
    return { success: true };
  },
  [`GET ${SUPPORT}/case_info`]: (call) => {
    const { interactions, attachments } = caseOf(call, call.text('case_number'));
    return { interactions, attachments };
  },
  [`POST ${SUPPORT}/add_case_comment`]: (call) => {
    const { comment_text, case_number } = call.body(
      z.strictObject({ comment_text: z.string().min(1), case_number: z.string() }),
    );
    const { record, interactions } = caseOf(call, case_number);
    // Comments are kept newest first. The preview is cut to 80 characters, while commentBody has
    // the full text.
    interactions.unshift({
      type: 'comment',
      preview: comment_text.slice(0, 80),
      createdDate: caseTime(),
      createdByName: call.session.user.name,
      commentBody: comment_text,
    });
    record.lastModifiedDate = caseTime();
    return { success: true, status: record.status };
  },
  [`POST ${SUPPORT}/upload_case_attachment`]: (call) => {
    const { case_number, filename, file } = call.body(
      z.strictObject({
        file: z.base64(),
        filename: z.string().min(1),
        case_number: z.string(),
        from_new_page: z.literal(true),
      }),
    );
    const { attachments, files } = caseOf(call, case_number);
    // The base64 text is kept as sent, under the file's name. The list of attachments below gets
    // the name, id and date, but not the content.
    files.set(filename, file);
    attachments.push({
      type: 'attachment',
      Id: [call.world.nextId()],
      CreatedDate: caseTime(),
      Name: filename,
    });
    return { success: true };
  },
  [`POST ${SUPPORT}/wish`]: {
    reads: true,
    // A wish is checked and acknowledged, but nothing is stored.
    handle: (call) => {
      partByEid(call);
      call.body(z.looseObject({ page_name: z.string() }));
      return { success: true };
    },
  },
  ...on(['community'], { 'GET /api/2.0/search': open(community) }),
  ...on(['documentation'], { 'GET /@api/deki/site/query': open(documentation) }),
};
