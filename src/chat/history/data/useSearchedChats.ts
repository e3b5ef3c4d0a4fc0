import { type ChatRecord, useChatCandidates } from '@/chat/data/chats';
import { useSidebarChats } from '@/chat/data/sidebarChats';
import { useDebounced } from '@/ui/hooks/useDebounced';

/** All chats for browsing. While the user searches, the service looks among those whose page hasn't come yet. */
export function useSearchedChats(searchText: string) {
  const chats = useSidebarChats();
  const text = searchText.trim();
  const asked = useDebounced(text, 300);
  const isWanted = text !== '' && chats.hasMore;
  const search = useChatCandidates(asked, isWanted && asked !== '');
  if (!isWanted) return chats;

  const { starredChats, unstarredChats } = chats;
  const loaded = new Set([...starredChats, ...unstarredChats].map(({ id }) => id));
  const found = (isStarred: boolean): ChatRecord[] =>
    (search.data ?? []).filter((chat) => chat.is_starred === isStarred && !loaded.has(chat.id));
  const hasFailed = search.isError && !search.isFetching;
  return {
    ...chats,
    starredChats: [...starredChats, ...found(true)],
    unstarredChats: [...unstarredChats, ...found(false)],
    isLoading: chats.isLoading || asked !== text || search.isFetching,
    isLoadingError: chats.isLoadingError || hasFailed,
    refetch: async () => (hasFailed ? !(await search.refetch()).isError : chats.refetch()),
  };
}
