import { useState } from 'react';
import { type ChatRecord, useCandidateCount, useChatCandidates } from '@/chat/data/chats';
import { useSidebarChats } from '@/chat/data/sidebarChats';
import { useDebounced } from '@/ui/hooks/useDebounced';

/** How many more results are requested at a time. */
const STEP = 50;

/**
 * Returns all chats, and searches them. The service searches the chats that aren't loaded yet. `matchCount` is then the
 * number of its matches, even if not all of them are loaded.
 */
export function useSearchedChats(searchText: string, isShown = true) {
  const chats = useSidebarChats({ enabled: isShown });
  const text = searchText.trim();
  const asked = useDebounced(text, 300);
  const [reach, setReach] = useState({ text: '', limit: STEP });
  const limit = reach.text === asked ? reach.limit : STEP;
  const isWanted = text !== '' && chats.hasMore;
  const enabled = isWanted && asked !== '';
  const search = useChatCandidates(asked, { enabled, limit });
  const count = useCandidateCount(asked, enabled);
  if (!isWanted) return { ...chats, matchCount: undefined };

  const { starredChats, unstarredChats } = chats;
  const loaded = new Set([...starredChats, ...unstarredChats].map(({ id }) => id));
  const found = (isStarred: boolean): ChatRecord[] =>
    (search.data ?? []).filter((chat) => chat.is_starred === isStarred && !loaded.has(chat.id));
  const isLoadingMore = search.isFetching && limit > STEP;
  const hasFailed = (search.isError && !search.isFetching) || (count.isError && !count.isFetching);
  const isAnswered = asked === text && !search.isPlaceholderData;
  // If the service returns fewer results than requested, it has reached its own limit.
  const hasMore = isAnswered && search.data?.length === limit && (count.data ?? 0) > limit;
  return {
    ...chats,
    starredChats: [...starredChats, ...found(true)],
    unstarredChats: [...unstarredChats, ...found(false)],
    matchCount: hasMore || isLoadingMore ? count.data : undefined,
    hasMore,
    isLoadingMore,
    loadMore: async () => {
      if (hasMore) setReach({ text: asked, limit: limit + STEP });
    },
    isLoading: chats.isLoading || asked !== text || count.isLoading || (search.isFetching && !isLoadingMore),
    isError: chats.isError || hasFailed,
    isLoadingError: chats.isLoadingError || hasFailed,
    refetch: async () => {
      if (!hasFailed) return chats.refetch();
      const results = await Promise.all([search.refetch(), count.refetch()]);
      return results.every(({ isError }) => !isError);
    },
  };
}
