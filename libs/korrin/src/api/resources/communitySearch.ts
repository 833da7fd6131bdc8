/*
 * Searches the community forum and the documentation for a text. The forum takes two steps: the
 * first request finds topics, and their ids go into a second one that reads the opening posts with
 * the snippets to show. Both send a query as text to the same path, built from pieces that `quote`
 * has escaped. The documentation has its own base URL and needs only one request.
 */
import { z } from 'zod';
import { communityURL, documentationURL } from '../baseUrls';
import { createQuery } from '../queries';
import { request } from '../request';

// Posts of the community forum

const communityUrl = '/api/2.0/search';

export const CommunityTopicSchema = z.object({
  topic: z.object({ href: z.string(), id: z.string(), type: z.string(), view_href: z.string() }),
  type: z.string(),
});
export type CommunityTopic = z.output<typeof CommunityTopicSchema>;

export const CommunityResultSchema = z
  .object({
    language: z.string(),
    search_snippet: z.string(),
    subject: z.string(),
    type: z.string(),
    view_href: z.string(),
  })
  .describe('CommunityResultSchema');
export type CommunityResult = z.output<typeof CommunityResultSchema>;

/**
 * Puts an item schema into the envelope that both forum responses share; the type parameter
 * preserves the item's type in the output. `next_cursor` is accepted, but the requests below don't
 * send it back, so they read one page.
 */
const pageOf = <Item extends z.ZodType>(itemSchema: Item) =>
  z.object({
    data: z.object({
      items: z.array(itemSchema),
      list_item_type: z.string(),
      next_cursor: z.string().optional(),
      size: z.number(),
      type: z.string(),
    }),
  });

export const CommunityTopicsSchema = pageOf(CommunityTopicSchema).describe('CommunityTopicsSchema');
export const CommunitySchema = pageOf(CommunityResultSchema).describe('CommunitySchema');

/** Quotes a text for the forum's query language. The user's input can't end the quoted text. */
const quote = (text: string) => `'${text.replace(/[\\']/g, '\\$&')}'`;

/**
 * `quote` adds the surrounding quotation marks, so the template must not: `it's` becomes
 * `'it\'s'`.
 */
const topicsQuery = (text: string) =>
  `SELECT topic FROM messages WHERE category.id = 'lumo' AND subject MATCHES ${quote(text)}` +
  ` OR body MATCHES ${quote(text)} ORDER BY popularity DESC`;

/**
 * Ids 7 and 9 give `id IN ('7', '9')`. At least one topic is needed, as an empty array would leave
 * the parentheses empty. The limit holds however many topics are passed.
 */
const openingPostsQuery = (topics: CommunityTopic[]) =>
  "SELECT subject, search_snippet, language, view_href FROM messages WHERE category.id = 'lumo'" +
  ` AND id IN (${topics.map(({ topic }) => quote(topic.id)).join(', ')}) AND depth = 0` +
  ' ORDER BY popularity DESC LIMIT 10';

export const fetchCommunityTopicsData = (text: string) =>
  request(CommunityTopicsSchema, 'GET', communityUrl, {
    baseUrl: communityURL(),
    queryParams: { q: topicsQuery(text) },
  });

export const fetchCommunityData = (topics: CommunityTopic[]) =>
  request(CommunitySchema, 'GET', communityUrl, {
    baseUrl: communityURL(),
    queryParams: { q: openingPostsQuery(topics) },
  });

export const useCommunityTopicsData = createQuery({
  baseQueryKey: communityUrl,
  queryFn: fetchCommunityTopicsData,
});

/**
 * Has the same base key as the hook for topics because the path is the same. The variables differ:
 * an array of topics here, a text there.
 */
export const useCommunityData = createQuery({
  baseQueryKey: communityUrl,
  queryFn: fetchCommunityData,
});

// Articles of the documentation

const documentationUrl = '/@api/deki/site/query';

export const DocumentationResultSchema = z
  .object({
    author: z.string(),
    content: z.string(),
    'date.modified': z.string().optional(),
    id: z.string(),
    mime: z.string(),
    preview: z.string(),
    rank: z.string(),
    tag: z.string(),
    title: z.string(),
    type: z.string(),
    uri: z.string(),
    'uri.track': z.string(),
    page: z.object({
      '@guid': z.string(),
      path: z.string(),
      rating: z.union([z.object({ '@count': z.string(), '@score': z.string() }), z.string()]),
      title: z.string(),
      'uri.ui': z.string(),
    }),
  })
  .describe('DocumentationResultSchema');
export type DocumentationResult = z.output<typeof DocumentationResultSchema>;

export const DocumentationSchema = z
  .object({
    '@count': z.string(),
    '@count.recommendations': z.string(),
    '@querycount': z.string(),
    '@queryid': z.string(),
    '@ranking': z.string(),
    '@sessionid': z.string(),
    result: z.array(DocumentationResultSchema),
  })
  .describe('DocumentationSchema');

/**
 * Asks for JSON explicitly, as the schema describes a parsed object, and limits the search to
 * articles with one tag.
 */
export const fetchDocumentationData = (text: string) =>
  request(DocumentationSchema, 'GET', documentationUrl, {
    baseUrl: documentationURL(),
    queryParams: { 'dream.out.format': 'json', constraint: 'tag:lumo', q: text },
  });

export const useDocumentationData = createQuery({
  baseQueryKey: documentationUrl,
  queryFn: fetchDocumentationData,
});
