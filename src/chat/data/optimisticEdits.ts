import type { InfiniteData, QueryKey } from '@tanstack/react-query';
import { cacheEdit, editOptimistically } from '@/services/optimistic';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { noteWrite } from '@/services/recentWrites';
import type { ChatRecord } from './chats';
import type { SidebarChatPage } from './sidebarChats';

// Changes cached chats, usually before the service has confirmed the change.

/** A list of chats, whole or in pages. The number of all chats has a similar key. */
type CachedChats = ChatRecord[] | InfiniteData<SidebarChatPage> | number | undefined;

type ChatEdit = (chats: ChatRecord[]) => ChatRecord[];

const isPaged = (data: CachedChats): data is InfiniteData<SidebarChatPage> =>
  typeof data === 'object' && 'pages' in data;

export function editChatCache(data: CachedChats, edit: ChatEdit): CachedChats {
  if (Array.isArray(data)) return edit(data);
  if (!isPaged(data)) return data;
  return { ...data, pages: data.pages.map((page) => ({ ...page, chats: edit(page.chats) })) };
}

export function findChatInCache(data: CachedChats, chatId: string): ChatRecord | undefined {
  const chats = isPaged(data) ? data.pages.flatMap((page) => page.chats) : data;
  return Array.isArray(chats) ? chats.find(({ id }) => id === chatId) : undefined;
}

/** The order of every list: the last changed chat first, then the greater id. */
export const chatSortsBefore = (a: ChatRecord, b: ChatRecord) =>
  a.updated_at === b.updated_at ? a.id > b.id : a.updated_at > b.updated_at;

export const withoutChat =
  (chatId: string): ChatEdit =>
  (chats) =>
    chats.filter(({ id }) => id !== chatId);

export const withChangedChat =
  (chatId: string, changes: Partial<ChatRecord>): ChatEdit =>
  (chats) =>
    chats.map((chat) => (chat.id === chatId ? { ...chat, ...changes } : chat));

export function insertChatIntoCache(data: CachedChats, chat: ChatRecord): CachedChats {
  const others = editChatCache(data, withoutChat(chat.id));
  if (Array.isArray(others)) return insertSortedInto(others, chat);
  if (!isPaged(others)) return others;

  const last = others.pages.at(-1);
  // If the chat belongs on a page that isn't loaded yet, it will be loaded with that page.
  const target =
    others.pages.find((page) => page.chats.some((other) => chatSortsBefore(chat, other))) ??
    (last?.hasMore ? undefined : last);
  const pages = others.pages.map((page) =>
    page === target ? { ...page, chats: insertSortedInto(page.chats, chat) } : page,
  );
  return { ...others, pages };
}

export function insertSortedInto(chats: ChatRecord[], chat: ChatRecord): ChatRecord[] {
  const index = chats.findIndex((other) => chatSortsBefore(chat, other));
  return index < 0 ? [...chats, chat] : [...chats.slice(0, index), chat, ...chats.slice(index)];
}

const listKeys = () => [
  queryKeys.chats.sidebar(),
  queryKeys.chats.candidates(),
  // Last, because these records lack the chat's folder, and `findCachedChat` takes the first match.
  queryKeys.chats.list(),
];

type ListEdit = (data: CachedChats, key: QueryKey) => CachedChats;

const toCacheEdits = (edit: ListEdit) => listKeys().map((queryKey) => cacheEdit(queryKey, edit));

const editLists = (edit: ListEdit) => editOptimistically(toCacheEdits(edit));

/** Resolves to a function that rolls this back. */
export const applyOptimisticChatEdit = (edit: ChatEdit) => editLists((data) => editChatCache(data, edit));

/** Also searches folders, as an older chat may only be there. The sidebar comes first, as its data is newer. */
export const findCachedChat = (chatId: string) =>
  [queryKeys.chats.sidebar(), queryKeys.chats.folders(), ...listKeys()]
    .flatMap((queryKey) => queryClient.getQueriesData<CachedChats>({ queryKey }))
    .map(([, data]) => findChatInCache(data, chatId))
    .find(Boolean);

export function applyOptimisticDeletion(chatId: string) {
  const { folders, sidebarCount } = queryKeys.chats;
  const folderId = findCachedChat(chatId)?.folder_id;
  const isFolderOfChat = ({ id }: { id: string }) => id === folderId;
  return editOptimistically([
    ...toCacheEdits((data) => editChatCache(data, withoutChat(chatId))),
    cacheEdit<number>(sidebarCount(), (count) => count - 1),
    cacheEdit<{ id: string; chat_count: number }[]>(folders(), (list, key) =>
      // A longer key belongs to the chats or default contexts of one folder.
      key.length > folders().length
        ? list
        : list.map((folder) =>
            isFolderOfChat(folder) ? { ...folder, chat_count: folder.chat_count - 1 } : folder,
          ),
    ),
  ]);
}

export function applyOptimisticStarToggle(chatId: string, isStarred: boolean) {
  const chat = findCachedChat(chatId);

  return editLists((data, key) => {
    if (!chat) return data;
    if (!isPaged(data)) return editChatCache(data, withChangedChat(chatId, { is_starred: isStarred }));
    // Only the sidebar's lists have pages. The third part of their keys says whether they are for starred chats.
    const isForStarred = key[2] === queryKeys.chats.sidebarStarred()[2];
    return isForStarred === isStarred
      ? insertChatIntoCache(data, { ...chat, is_starred: isStarred })
      : editChatCache(data, withoutChat(chatId));
  });
}

export const SIDEBAR_PAGE_SIZE = 30;

export function newChatRecord(id: string, title: string): ChatRecord {
  const now = new Date().toISOString();
  return { id, title, user_id: '', is_starred: false, folder_id: null, created_at: now, updated_at: now };
}

export function showNewChatInSidebar(chat: ChatRecord) {
  const lists = queryClient.getQueriesData({ queryKey: [...queryKeys.chats.sidebar(), 'unstarred'] });
  for (const [key] of lists) patchCache<CachedChats>(key, (data) => insertChatIntoCache(data, chat));
}

/**
 * Moves a chat with a new message to the top of each cached list. Otherwise, it would move when the list is loaded again,
 * while the user looks at it.
 */
export function moveChatToTop(chatId: string) {
  const updated_at = new Date().toISOString();
  const lists = [...listKeys(), queryKeys.chats.folders()];
  for (const [key] of lists.flatMap((queryKey) => queryClient.getQueriesData({ queryKey })))
    patchCache<CachedChats>(key, (data) => {
      const chat = findChatInCache(data, chatId);
      return chat ? insertChatIntoCache(data, { ...chat, updated_at }) : data;
    });
}

/** The service's responses may lack a new chat for some seconds after it was stored. `noteWrite` adds it to them. */
export function noteNewChat(chat: ChatRecord) {
  const listOf = (chats: ChatRecord[]) => ({ pages: [{ chats }] });
  noteWrite(queryKeys.chats.sidebarUnstarred(SIDEBAR_PAGE_SIZE), listOf([]), listOf([chat]));
}

export const patchCachedDetail = <Detail extends ChatRecord>(
  chatId: string,
  edit: (detail: Detail) => Detail,
) => patchCache(queryKeys.chats.detail(chatId), edit);

/** Edits cached data without postponing its next reload. */
function patchCache<Data>(queryKey: QueryKey, edit: (data: Data) => Data) {
  const before = queryClient.getQueryState<Data>(queryKey);
  if (before?.data === undefined) return;
  const edited = edit(before.data);
  if (edited === before.data) return;

  // This also marks the data as valid. So if it wasn't, it is invalidated again.
  queryClient.setQueryData(queryKey, edited, { updatedAt: before.dataUpdatedAt });
  if (before.isInvalidated)
    void queryClient.invalidateQueries({ queryKey, exact: true, refetchType: 'none' });
}
