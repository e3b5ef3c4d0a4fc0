import { useState } from 'react';
import { type ChatRecord, useCandidateCount, useChatCandidates } from '@/chat/data/chats';
import { useSidebarChats } from '@/chat/data/sidebarChats';
import { useDebounced } from '@/ui/hooks/useDebounced';

const PAGE_SIZE = 50;

/**
 * Returns the loaded chats, which the caller filters by the text, and the service's matches if there are others. While
 * some of these are missing, `matchCount` is the number of all matches.
 */
export function useSearchedChats(searchText: string, isShown = true) {
  const chats = useSidebarChats({ enabled: isShown });
  const text = searchText.trim();
  const debouncedText = useDebounced(text, 300);
  const [requested, setRequested] = useState({ text: '', limit: PAGE_SIZE });
  // A new text begins with one page again.
  const limit = requested.text === debouncedText ? requested.limit : PAGE_SIZE;
  const searchesService = text !== '' && chats.hasMore;
  const enabled = searchesService && debouncedText !== '';
  const search = useChatCandidates(debouncedText, { enabled, limit });
  const count = useCandidateCount(debouncedText, enabled);
  if (!searchesService) return { ...chats, matchCount: undefined };

  const { starredChats, unstarredChats } = chats;
  const loaded = new Set([...starredChats, ...unstarredChats].map(({ id }) => id));
  const otherMatches = ({ isStarred }: { isStarred: boolean }): ChatRecord[] =>
    (search.data ?? []).filter((chat) => chat.is_starred === isStarred && !loaded.has(chat.id));
  const isLoadingMore = search.isFetching && limit > PAGE_SIZE;
  const hasFailed = (search.isError && !search.isFetching) || (count.isError && !count.isFetching);
  const isTyping = debouncedText !== text;
  const isSearchCurrent = !isTyping && !search.isPlaceholderData;
  // The service has its own limit: if it returns fewer results than requested, it never returns more.
  const hasMore = isSearchCurrent && search.data?.length === limit && (count.data ?? 0) > limit;
  return {
    ...chats,
    starredChats: [...starredChats, ...otherMatches({ isStarred: true })],
    unstarredChats: [...unstarredChats, ...otherMatches({ isStarred: false })],
    matchCount: hasMore || isLoadingMore ? count.data : undefined,
    hasMore,
    isLoadingMore,
    loadMore: async () => {
      if (hasMore) setRequested({ text: debouncedText, limit: limit + PAGE_SIZE });
    },
    isLoading: chats.isLoading || isTyping || count.isLoading || (search.isFetching && !isLoadingMore),
    isError: chats.isError || hasFailed,
    isLoadingError: chats.isLoadingError || hasFailed,
    refetch: async () => {
      if (!hasFailed) return chats.refetch();
      const results = await Promise.all([search.refetch(), count.refetch()]);
      return results.every(({ isError }) => !isError);
    },
  };
}
