import {
  useCommunityData,
  useCommunityTopicsData,
  useDocumentationData,
} from '@korrin/api/resources/communitySearch';

/** An article or a post that may answer the user's question. */
export interface SearchResult {
  title: string;
  /** May contain HTML tags. */
  preview?: string;
  link: string;
}

const SHOWN_RESULTS = 4;
const SHOWN_OF_EACH = SHOWN_RESULTS / 2;

/** Returns at most four results, documentation first: two from each source, or more if the other source has fewer. */
export const prioritizeResults = <Result>(
  documentation: readonly Result[],
  community: readonly Result[],
): Result[] => {
  const share = Math.min(documentation.length, SHOWN_OF_EACH);
  const slots = SHOWN_RESULTS - share;
  const count = share + Math.max(slots - community.length, 0);
  return [...documentation.slice(0, count), ...community.slice(0, slots)];
};

export const removeTags = (text?: string): string | undefined =>
  text
    ?.replace(/<[^>]+>/g, '')
    .replace(/&nbsp;/gi, '')
    .replace(/w&amp;/gi, '');

/** Looks the text up in the documentation and in the forum. */
export const useSubjectSearch = (text: string) => {
  const isWanted = text !== '';
  const topics = useCommunityTopicsData(text, { enabled: isWanted });
  const foundTopics = topics.data?.data.items ?? [];
  const hasTopics = isWanted && foundTopics.length > 0;
  const posts = useCommunityData(foundTopics, { enabled: hasTopics });
  const articles = useDocumentationData(text, { enabled: isWanted });

  const community: SearchResult[] = (hasTopics ? (posts.data?.data.items ?? []) : []).map(
    ({ subject, search_snippet, view_href }) => ({
      title: subject,
      preview: search_snippet,
      link: view_href,
    }),
  );
  const documentation: SearchResult[] = (isWanted ? (articles.data?.result ?? []) : []).map(
    ({ title, preview, uri }) => ({ title, preview, link: uri }),
  );
  return {
    results: prioritizeResults(documentation, community),
    // `isFetching` instead of `isPending`, because a query that never starts stays pending for ever.
    isSearching: isWanted && (topics.isFetching || articles.isFetching || (hasTopics && posts.isFetching)),
  };
};
