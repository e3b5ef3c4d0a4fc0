/*
 * Loads the sidebar's two lists of chats, starred and others, page by page and newest first. Each
 * page that has a successor ends in a cursor built from the time and id of its last chat, and the
 * next request turns that back into a filter for older rows. `useSidebarChats` joins the pages
 * into flat arrays and drives both lists as one: the starred list is paged to its end before the
 * others go on. A separate count serves as the total until both lists are complete.
 */
import { type InfiniteData, type QueryKey, useInfiniteQuery, useQuery } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { supabase } from '@/services/session/supabase';
import { type ChatRecord, readNewestFirst, selectListedChats } from './chats';
import { SIDEBAR_PAGE_SIZE } from './optimisticEdits';
import { rowsBefore } from './rowsBefore';

export type SidebarChatPage = { chats: ChatRecord[]; nextCursor: string | null; hasMore: boolean };

/** "2026-03-05T09:12:00+00:00__<id>" */
export const buildChatCursor = ({ updated_at, id }: ChatRecord) => `${updated_at}__${id}`;

export function parseChatCursor(cursor: string | null) {
  // Splits at the last separator, so the id must not contain `__`. Without a cursor or a separator
  // `end` is -1, the time comes out empty or undefined, and the result is null, which `fetchPage`
  // takes as a request for the first page.
  const end = cursor?.lastIndexOf('__') ?? -1;
  const updatedAt = cursor?.slice(0, Math.max(end, 0));
  const id = cursor?.slice(end + 2);
  return updatedAt && id ? { updatedAt, id } : null;
}

type PageRequest = { cursor: string | null; pageSize: number; signal: AbortSignal };

export const fetchSidebarStarredChats = (request: PageRequest) => fetchPage(true, request);
export const fetchSidebarUnstarredPage = (request: PageRequest) => fetchPage(false, request);

async function fetchPage(
  isStarred: boolean,
  { cursor, pageSize, signal }: PageRequest,
): Promise<SidebarChatPage> {
  const after = parseChatCursor(cursor);
  const all = selectListedChats().eq('is_starred', isStarred);
  const rest = after ? all.or(rowsBefore('updated_at', after.updatedAt, after.id)) : all;
  // The additional chat shows whether there is another page.
  const found = await readNewestFirst(rest, signal, pageSize + 1);

  const chats = found.slice(0, pageSize);
  // The cursor comes from the last chat that is returned, not from the surplus one. With a page
  // size of 20 and 21 rows found, it names the 20th, so the 21st opens the next page.
  const last = chats.at(-1);
  const hasMore = found.length > pageSize;
  return { chats, hasMore, nextCursor: hasMore && last ? buildChatCursor(last) : null };
}

async function countChats(signal: AbortSignal): Promise<number> {
  // `head` asks for the exact count without transferring any rows.
  const all = supabase.from('chats').select('id', { count: 'exact', head: true });
  const { count } = await all.abortSignal(signal).throwOnError();
  return count ?? 0;
}

/**
 * One shared array, so that a list without data keeps the same reference from render to render.
 */
const NO_CHATS: ChatRecord[] = [];

/** `loadMore` loads the next page of the starred chats, and when there are no more, of the others. */
export function useSidebarChats({ enabled = true, pageSize = SIDEBAR_PAGE_SIZE } = {}) {
  const { chats } = queryKeys;
  const starred = useChatPages(chats.sidebarStarred(), fetchSidebarStarredChats, { enabled, pageSize });
  const others = useChatPages(chats.sidebarUnstarred(pageSize), fetchSidebarUnstarredPage, {
    enabled,
    pageSize,
  });
  const count = useQuery({
    queryKey: chats.sidebarCount(),
    queryFn: ({ signal }) => countChats(signal),
    enabled,
  });

  // The order of the array sets the order of paging. A list that has no data yet has no next page
  // either, which is why `areAllLoaded` checks `data` as well.
  const listWithMore = [starred, others].find(({ hasNextPage }) => hasNextPage);
  const areAllLoaded = !listWithMore && starred.data && others.data;
  const isLoadingMore = starred.isFetchingNextPage || others.isFetchingNextPage;
  return {
    starredChats: starred.data ?? NO_CHATS,
    unstarredChats: others.data ?? NO_CHATS,
    totalCount: areAllLoaded ? starred.data.length + others.data.length : (count.data ?? 0),
    hasMore: listWithMore !== undefined,
    isLoadingMore,
    loadMore: async () => {
      // A call during a running request is dropped, not queued.
      if (!isLoadingMore) await listWithMore?.fetchNextPage();
    },
    isLoading: starred.isLoading || others.isLoading,
    /** The next page has to wait for this: its request would cancel the refresh. */
    isRefreshing: !isLoadingMore && (starred.isFetching || others.isFetching),
    isError: starred.isError || others.isError,
    /** Whether one of the lists couldn't even load its first page. */
    isLoadingError: starred.isLoadingError || others.isLoadingError,
    error: (starred.error ?? others.error)?.message ?? null,
    /** Reloads only the first page of both lists. Returns whether that succeeded. */
    refetch: async () => {
      // A refetch of an infinite query loads every page it holds. Cutting the cache first means
      // that five loaded pages cost one request instead of five.
      for (const queryKey of [chats.sidebarStarred(), chats.sidebarUnstarred(pageSize)])
        queryClient.setQueryData<InfiniteData<SidebarChatPage>>(queryKey, firstPageOnly);
      // `refetch` resolves even when the request failed, so the outcome has to be read from
      // `isError`.
      const results = await Promise.all([count.refetch(), starred.refetch(), others.refetch()]);
      return results.every(({ isError }) => !isError);
    },
  };
}

function useChatPages(
  queryKey: QueryKey,
  fetchChats: typeof fetchSidebarStarredChats,
  { enabled, pageSize }: { enabled: boolean; pageSize: number },
) {
  return useInfiniteQuery<SidebarChatPage, Error, ChatRecord[], QueryKey, string | null>({
    queryKey,
    queryFn: ({ pageParam, signal }) => fetchChats({ cursor: pageParam, pageSize, signal }),
    initialPageParam: null,
    getNextPageParam: ({ nextCursor }) => nextCursor,
    select: joinPages,
    enabled,
  });
}

const joinPages = ({ pages }: InfiniteData<SidebarChatPage>) => pages.flatMap((page) => page.chats);

const firstPageOnly = (data?: InfiniteData<SidebarChatPage>) =>
  data && { pages: data.pages.slice(0, 1), pageParams: data.pageParams.slice(0, 1) };
