/*
 * Loads the user's chats and creates, edits and deletes them, with React Query as the cache. Each
 * answer passes through readListedChat or readChat, so the rest of the app gets rows with known
 * types. An edit changes the cached lists first, then goes to the service, and is rolled back if
 * it fails; once it has settled, the lists are marked as outdated and loaded again. Creation works
 * the other way round: the chat is added to the cached lists after the service has returned it.
 * Requests that change something go through makeOnce, makeSure or deletion, which deal with lost
 * answers.
 */
import { keepPreviousData, skipToken, useMutation, useQuery } from '@tanstack/react-query';
import { chatTexts } from '@/i18n/chatTexts.copy';
import { currentIosUiText } from '@/i18n/uiText';
import { ApiError } from '@/services/apiErrors';
import { emitAppEvent } from '@/services/appEvents';
import { callApi } from '@/services/callApi';
import { deletion, makeOnce, makeSure } from '@/services/makeOnce';
import { searchFilter } from '@/services/normalizeForSearch';
import { asFlag, asRecord, asText, isRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { apiPath, withRequestDeadline } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { showChange, showCountChange, showNew } from '@/services/showChange';
import { type ChatScope, readChatScope, type SelectedProject } from './chatScope';
import {
  applyOptimisticChatEdit,
  applyOptimisticDeletion,
  applyOptimisticStarToggle,
  noteNewChat,
  patchCachedDetail,
  showNewChatInSidebar,
  withChangedChat,
} from './optimisticEdits';
import { readRow, readRows } from './readRows';

/** A chat as lists show it. */
export type ChatRecord = {
  id: string;
  user_id: string;
  title: string;
  is_starred: boolean;
  created_at: string;
  /** Every list is sorted by this, with the newest first. */
  updated_at: string;
  folder_id: string | null;
};

/** The whole row, including the settings for the chat's turns. */
export type FullChat = ChatRecord &
  ChatScope & {
    model_id: string | null;
    /** Whether the user has selected an AI mode, which determines `model_id`, or a model. */
    selection_type: 'mode' | 'exact_model';
    ai_mode: string | null;
  };

/**
 * Reads the columns one by one, so others in the row are dropped. Required texts that can't be
 * read become "", which is why createChat checks for an empty id.
 */
const readListedChat = (row: Record<string, unknown>): ChatRecord => ({
  id: asText(row.id) ?? '',
  user_id: asText(row.user_id) ?? '',
  title: asText(row.title) ?? '',
  is_starred: asFlag(row.is_starred),
  created_at: asText(row.created_at) ?? '',
  updated_at: asText(row.updated_at) ?? '',
  // Embedded rows are a list, or one object if their key is unique.
  folder_id: asText(asRecord([row.chat_folders].flat()[0]).folder_id) ?? asText(row.folder_id),
});

/** Keeps all other columns of the table. */
export const readChat = (row: Record<string, unknown>): FullChat => ({
  ...row,
  ...readListedChat(row),
  ...readChatScope(row),
  model_id: asText(row.model_id),
  selection_type: row.selection_type === 'mode' ? 'mode' : 'exact_model',
  ai_mode: asText(row.ai_mode),
});

/** The folder of a chat is in a separate table. "inner" leaves out chats without a folder. */
export const selectListedChats = (folders: 'chat_folders' | 'chat_folders!inner' = 'chat_folders') =>
  supabase.from('chats').select(`id,user_id,title,is_starred,created_at,updated_at,${folders}(folder_id)`);

/**
 * Without a limit, or with 0, the request sets none.
 */
export async function readNewestFirst(
  chats: ReturnType<typeof selectListedChats>,
  signal: AbortSignal,
  limit?: number,
): Promise<ChatRecord[]> {
  // Chats can share an updated_at. The id as second key gives them a fixed order, so a list
  // doesn't reshuffle between loads.
  const sorted = chats.order('updated_at', { ascending: false }).order('id', { ascending: false });
  // throwOnError turns an error in the answer into a rejection, so that the query fails instead of
  // showing an empty list.
  const { data } = await (limit ? sorted.limit(limit) : sorted).abortSignal(signal).throwOnError();
  return readRows(data, readListedChat);
}

export const useChats = () =>
  useQuery({
    queryKey: queryKeys.chats.list(),
    queryFn: async ({ signal }) => {
      const newest = supabase.from('chats').select('*').order('updated_at', { ascending: false }).limit(50);
      const { data } = await newest.abortSignal(signal).throwOnError();
      return readRows(data, (row) => ({ ...readChat(row), last_message: null }));
    },
  });

export function useChatsInFolder(folderId?: string | null) {
  const { folders, inFolder } = queryKeys.chats;
  // The inner join matters here: with a plain embed, this filter would just empty the embedded
  // folder rows and still return every chat. It's a function, so no request is built without a
  // folder.
  const chats = () => selectListedChats('chat_folders!inner').eq('chat_folders.folder_id', folderId);
  return useQuery({
    queryKey: folderId ? inFolder(folderId) : [...folders(), 'none'],
    queryFn: folderId ? ({ signal }) => readNewestFirst(chats(), signal) : skipToken,
    staleTime: 30_000,
  });
}

/** Returns the newest chats whose title contains the text, up to `limit`. */
export function useChatCandidates(searchText: string, { enabled = true, limit = 50 } = {}) {
  // Trimmed before it becomes part of the key, so "reef" and "reef " share one cache entry.
  const text = searchText.trim();
  return useQuery({
    queryKey: queryKeys.chats.candidates(text, String(limit)),
    queryFn: ({ signal }) => {
      const chats = selectListedChats();
      // Blank text leaves out the filter and gives the newest chats. While a new text loads, the
      // hook keeps returning the previous results.
      return readNewestFirst(text ? chats.or(searchFilter(text, 'title')) : chats, signal, limit);
    },
    staleTime: 30_000,
    placeholderData: keepPreviousData,
    enabled,
  });
}

/** Returns the number of all chats whose title contains the text. */
export const useCandidateCount = (text: string, enabled: boolean) =>
  useQuery({
    queryKey: queryKeys.chats.candidates(text, 'count'),
    // A head request returns the count without any rows. The key has "count" where
    // useChatCandidates has its limit, so a number and a list can't share a cache entry.
    queryFn: async ({ signal }) => {
      const all = supabase.from('chats').select('id', { count: 'exact', head: true });
      const { count } = await all.or(searchFilter(text, 'title')).abortSignal(signal).throwOnError();
      return count ?? 0;
    },
    staleTime: 30_000,
    enabled,
  });

type ChatToCreate = {
  title?: string;
  folderId?: string | null;
  selectedProjects?: SelectedProject[];
  signal?: AbortSignal;
};

export const useCreateChat = () =>
  useMutation({
    // A plain string is taken as the title.
    mutationFn: (chat: string | ChatToCreate) =>
      createChat(typeof chat === 'string' ? { title: chat } : chat),
    onSuccess: invalidateChatLists,
  });

/** Finds a chat whose creation got no response. Empty chats are all alike, so the newest with this title will do. */
const findEmptyChat = (title: string, folderId: string | null = null) =>
  withRequestDeadline(async (signal) => {
    const { data } = await supabase
      .from('chats')
      .select('*,chat_folders(folder_id)')
      .eq('title', title)
      .order('created_at', { ascending: false })
      .limit(1)
      .abortSignal(signal)
      .throwOnError();
    const [newest] = readRows(data, readChat);
    // Only the newest chat is considered. If it's in another folder, it isn't the one that was
    // asked for. An undefined folderId has become null by now, which matches a chat without a
    // folder.
    if (!newest || newest.folder_id !== folderId) return undefined;
    // One message is enough to show that the chat is in use, and then it must not be handed out as
    // a new one.
    const messages = supabase.from('messages').select('id').eq('chat_id', newest.id).limit(1);
    const isEmpty = (await messages.abortSignal(signal).throwOnError()).data.length === 0;
    return isEmpty ? newest : undefined;
  }, 8000);

/** Adds the chat to the cached lists, which were loaded before it existed. */
function showNewChat(chat: FullChat) {
  showNewChatInSidebar(chat);
  noteNewChat(chat);
  // Without a folder, there is no folder list or count to change.
  if (!chat.folder_id) return;
  showNew<ChatRecord>(queryKeys.chats.inFolder(chat.folder_id), chat, 'first');
  showCountChange(chat.folder_id, 'chat_count', 1);
}

export async function createChat({
  title,
  folderId,
  selectedProjects = [],
  signal,
}: ChatToCreate): Promise<FullChat> {
  // Undefined leaves the folder out of the request. Null means that the chat has no folder.
  const body = { title: title || currentIosUiText(chatTexts, 'New Chat'), folder_id: folderId };
  const fallbackMessage = currentIosUiText(chatTexts, 'Failed to create chat');
  // Title and folder identify the creation. JSON drops an undefined folder but keeps null, so
  // "Tides" gives {"title":"Tides"} or {"title":"Tides","folder_id":null}, which are two different
  // keys.
  const chat = await makeOnce(
    `chat ${JSON.stringify(body)}`,
    async () => {
      const answer = await callApi(apiPath`chats`, { body, fallbackMessage, signal, deadlineMs: 20_000 });
      // The chat may be wrapped in "chat" or be the answer itself. Without an id it can't be
      // opened or changed, so that counts as a failure.
      const created = readChat(isRecord(answer.chat) ? answer.chat : answer);
      if (!created.id) throw new Error(asText(answer.error) ?? fallbackMessage);
      return created;
    },
    () => findEmptyChat(body.title, folderId),
  ).catch((error) => {
    if (error instanceof ApiError) console.warn('[useCreateChat] Error:', error.body);
    throw error;
  });
  // Has to come before showNewChat, which reads folder_id to find the folder's list and count. The
  // requested folder wins; without one, the folder from the answer stays.
  chat.folder_id = folderId ?? chat.folder_id;
  showNewChat(chat);
  if (selectedProjects.length === 0) return chat;

  await makeSure(() =>
    callApi(apiPath`chats/${chat.id}/settings`, {
      method: 'PATCH',
      body: { selected_projects: selectedProjects },
      signal,
      deadlineMs: 5000,
    }),
  ).catch((error) => {
    // A cancelled creation still rejects here, although the chat exists by now and is already in
    // the cached lists.
    if (signal?.aborted) throw error;
    // The chat exists, so a retry would create a second one. Its first turn sends the contexts again.
    console.warn('[useCreateChat] Failed to persist selected projects:', error);
  });
  // The contexts are returned even if saving them failed, so that the caller can still use them.
  return { ...chat, selected_projects: selectedProjects };
}

type ChatUpdate = {
  chatId: string;
  /**
   * The folder is left out because it is stored in a separate table, so an update of the chat's
   * row can't move the chat.
   */
  updates: Partial<Omit<FullChat, 'id' | 'user_id' | 'folder_id' | 'created_at' | 'updated_at'>>;
};

/**
 * The update sets whole values rather than changing them step by step, so sending it twice leaves
 * the same row. If no row has this id, single() makes it fail.
 */
async function updateChat({ chatId, updates }: ChatUpdate): Promise<FullChat> {
  return makeSure(async () => {
    const { data } = await supabase
      .from('chats')
      .update(updates)
      .eq('id', chatId)
      .select()
      .single()
      .throwOnError();
    return readRow(data, readChat);
  });
}

export const useUpdateChat = () =>
  useMutation({
    mutationFn: updateChat,
    // The function returned here undoes the edit. React Query passes it to rollBack as the third
    // argument.
    onMutate: ({ chatId, updates }) => applyOptimisticChatEdit(withChangedChat(chatId, updates)),
    onError: rollBack,
    // The open chat takes over the whole row from the service, while showChange gets just the
    // edited columns.
    onSuccess(chat, { updates }) {
      patchCachedDetail<FullChat>(chat.id, (detail) => ({ ...detail, ...chat }));
      showChange(chat.id, updates);
    },
    onSettled: invalidateChatLists,
  });

export const useToggleStar = () =>
  useMutation({
    mutationFn: ({ chatId, isStarred }: { chatId: string; isStarred: boolean }) =>
      updateChat({ chatId, updates: { is_starred: isStarred } }),
    onMutate: ({ chatId, isStarred }) => applyOptimisticStarToggle(chatId, isStarred),
    onError: rollBack,
    onSettled: invalidateAllChats,
  });

export const useDeleteChat = () =>
  useMutation({
    mutationFn: deleteChat,
    onMutate: applyOptimisticDeletion,
    onError: rollBack,
    // onSuccess runs before onSettled, so the deleted chat's detail has left the cache when all
    // chats are invalidated, and it isn't requested again.
    onSuccess(chatId) {
      showChange(chatId, null);
      queryClient.removeQueries({ queryKey: queryKeys.chats.detail(chatId) });
      emitAppEvent('replies-deleted', { chatId });
    },
    onSettled: invalidateAllChats,
  });

/**
 * Resolves with the id, which is how onSuccess learns which chat is gone.
 */
const deleteChat = (chatId: string): Promise<string> =>
  deletion(() =>
    callApi(apiPath`chats/${chatId}`, {
      method: 'DELETE',
      deadlineMs: 20_000,
      fallbackMessage: (status) => `Failed to delete chat (${status})`,
    }),
  ).then(() => chatId);

/**
 * If onMutate itself failed, there is no restore function and nothing to undo.
 */
function rollBack(_error: Error, _variables: unknown, restore?: () => void) {
  restore?.();
}

const allLists = () => {
  const { list, sidebar, folders } = queryKeys.chats;
  return [list(), sidebar(), folders()];
};

/** Also after a failed edit, as edits cancel the lists that are loading. */
export function invalidateChatLists() {
  // Lists that are on screen load again now, the others when they are next used.
  for (const queryKey of allLists()) void queryClient.invalidateQueries({ queryKey });
}

/** Each list is loaded again when the user opens it, but not now. */
export function markChatListsStale() {
  for (const queryKey of allLists()) void queryClient.invalidateQueries({ queryKey, refetchType: 'none' });
}

/**
 * Keys match by their beginning, so this reaches every cached query under the "all" key and not
 * just the three groups in allLists.
 */
export function invalidateAllChats() {
  void queryClient.invalidateQueries({ queryKey: queryKeys.chats.all });
}
