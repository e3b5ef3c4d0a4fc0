/*
 * Lists community contexts page by page, narrowed by filters. `useInfiniteCommunityContexts`
 * starts at offset 0 and hands the `nextCursor` of the last page to the next request, until a page
 * has null there. `fetchCommunityContexts` turns the entries into records with
 * `readCommunityContext`, and `flattenCommunityContexts` joins the loaded pages into one list.
 */
import { keepPreviousData, useInfiniteQuery } from '@tanstack/react-query';
import { callApi } from '@/services/callApi';
import { asFlag, asNumber, asRecords, asText, isRecord } from '@/services/parse';
import { queryKeys } from '@/services/queryKeys';
import { apiPath } from '@/services/requests';
import { joinPages } from '@/ui/list/listSource';
import { readContext } from './contextRecord';

/**
 * A context as it appears to people who don't work on it. They can "equip" it: add it to the contexts that they use.
 */
export type CommunityContext = ReturnType<typeof readCommunityContext>;

const readAuthor = (author: Record<string, unknown>) => ({
  display_name: asText(author.display_name),
  username: asText(author.username),
  avatar_url: asText(author.avatar_url),
});

export const readCommunityContext = (context: Record<string, unknown>) => ({
  ...readContext(context),
  author: isRecord(context.author) ? readAuthor(context.author) : null,
  equip_count: asNumber(context.equip_count) ?? 0,
  is_equipped: asFlag(context.is_equipped),
  is_favorited: asFlag(context.is_favorited),
});

/**
 * The whole object goes into the query key, so a change of one filter starts another list at
 * offset 0. Meanwhile, `keepPreviousData` leaves the old list on the screen.
 */
export type CommunityContextFilters = {
  category?: string;
  search?: string;
  sort?: 'popular' | 'trending' | 'newest' | 'rating';
  scope?: 'shared_with_me';
  favorites?: boolean;
};

export type CommunityContextsPage = Awaited<ReturnType<typeof fetchCommunityContexts>>;

/**
 * Both the limit of a request and the step to the next offset. If the two differed, entries would
 * be skipped or repeated.
 */
const PAGE_SIZE = 20;

async function fetchCommunityContexts(filters: CommunityContextFilters, offset: number) {
  const { category, search, sort, scope, favorites } = filters;
  // An empty `category` or `search` and a false `favorites` are sent as null, just as if they were
  // absent.
  const page = await callApi(apiPath`contexts/community`, {
    query: {
      limit: PAGE_SIZE,
      offset,
      category: category || null,
      search: search || null,
      sort,
      scope,
      favorites: favorites || null,
    },
    fallbackMessage: (status) => `Failed to fetch community contexts: ${status}`,
  });
  // The service's flag decides whether there is more, not the number of entries. A page at offset
  // 20 leads to 40 even if it has fewer than 20 readable entries.
  const hasMore = asFlag(page.has_more);
  return {
    data: asRecords(page.contexts, readCommunityContext),
    nextCursor: hasMore ? { offset: offset + PAGE_SIZE } : null,
    hasMore,
  };
}

export const useInfiniteCommunityContexts = (filters: CommunityContextFilters, { enabled = true } = {}) =>
  useInfiniteQuery({
    queryKey: queryKeys.contexts.community(filters),
    queryFn: ({ pageParam }) => fetchCommunityContexts(filters, pageParam.offset),
    initialPageParam: { offset: 0 },
    getNextPageParam: ({ nextCursor }) => nextCursor,
    placeholderData: keepPreviousData,
    enabled,
  });

export const flattenCommunityContexts = (pages?: { pages: CommunityContextsPage[] }) =>
  joinPages(pages, ({ data }) => data);
