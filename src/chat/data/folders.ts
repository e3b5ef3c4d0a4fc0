/*
 * Loads, caches and changes a user's chat folders, the chats in them and the contexts that a
 * folder gives to its new chats. Each request runs inside `runFolderOperation`, which replaces
 * unexpected failures by one general error. After a successful write the cached lists are edited
 * at once, and then invalidated so that the service's own values replace the local ones. Changes
 * to default contexts also pass through one shared queue. The opened folder is kept in the
 * `activeFolder` store, and is reset when a finished load no longer lists it.
 */
import { type QueryKey, skipToken, useMutation, useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { currentCopy } from '@/i18n/copy';
import { getSafeErrorCopy } from '@/i18n/safeError.copy';
import { createUserSafeApiError } from '@/services/apiErrors';
import { callApi } from '@/services/callApi';
import { useStore } from '@/services/createStore';
import { JSON_CONTENT_TYPE, NotAuthenticatedError } from '@/services/fetchAsUser';
import type { ContextId } from '@/services/ids';
import { deletion, makeSure } from '@/services/makeOnce';
import { makeOnceAcrossRestarts } from '@/services/makeOnceAcrossRestarts';
import { asNumber, asRecord, asRecords, asText, stripLoneSurrogates } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { noteWrite } from '@/services/recentWrites';
import { type ApiPath, apiPath, isRequestCancelled } from '@/services/requests';
import { useAuth } from '@/services/session/AuthProvider';
import { showChange, showCountChange, showNew } from '@/services/showChange';
import { createTaskQueue } from '@/services/taskQueue';
import { activeFolder, getStoredActiveFolderId, setStoredActiveFolderId } from './activeFolder';
import { readSelectedProjects, type SelectedProject } from './chatScope';
import type { ChatRecord } from './chats';
import { findCachedChat, insertSortedInto, withoutChat } from './optimisticEdits';

/**
 * Both counts are adjusted locally after a move or a save, until the next load replaces them.
 */
export type ChatFolder = { id: string; name: string; chat_count: number; default_context_count: number };

/** The contexts that every new chat of a folder gets. */
export type FolderDefaults = { folder_id: string; default_contexts: SelectedProject[] };

/**
 * Thrown when the request for a folder's defaults gets a 404. It passes through
 * `runFolderOperation` unchanged, so callers can tell it from other errors with `instanceof`.
 */
export class FolderNotFoundError extends Error {
  override name = 'FolderNotFoundError';

  constructor() {
    super('Folder not found');
  }
}

/** Errors that the app handles itself, and that a retry wouldn't fix. */
const isExpectedError = (error: unknown): boolean =>
  error instanceof FolderNotFoundError || error instanceof NotAuthenticatedError;

/**
 * The count is 0 at the first failure, so a query gets one more attempt and then fails.
 */
const retry = (failuresBefore: number, error: Error) => failuresBefore < 1 && !isExpectedError(error);

/** Logs the actual error, and throws one with a general text for the user. */
async function runFolderOperation<Result>(name: string, operation: () => Promise<Result>): Promise<Result> {
  try {
    // Without `await` here, a rejected promise would leave the function without reaching the
    // `catch`.
    return await operation();
  } catch (error) {
    // A cancelled request is no failure, so it is neither logged nor given the general text.
    if (isExpectedError(error) || isRequestCancelled(error)) throw error;
    console.warn(`[ChatFolders] ${name} failed`, error);
    throw safeError();
  }
}

/**
 * A function rather than a constant, so the text is looked up at the time of the failure.
 */
const safeError = () =>
  createUserSafeApiError({ message: currentCopy(getSafeErrorCopy).description, code: null });

const fallbackMessage = (status: number) => `The service answered ${status}`;

/**
 * The bodies hold final values, not differences, so sending one twice leaves the same result as
 * sending it once.
 */
const sendPatch = (name: string, path: ApiPath, body: object) =>
  runFolderOperation(name, () => makeSure(() => callApi(path, { method: 'PATCH', body, fallbackMessage })));

const fetchFolders = (signal?: AbortSignal): Promise<ChatFolder[]> =>
  runFolderOperation('load folders', async () => {
    const answer = await callApi(apiPath`chat-folders`, { signal, fallbackMessage });
    // An answer without a list must not count as an empty one: `useChatFolders` would take the
    // opened folder for deleted and reset it.
    if (!Array.isArray(answer.folders)) throw new Error('The answer holds no folders');
    return asRecords(answer.folders, readFolder);
  });

/**
 * Reads entries of the list as well as the answer to a creation. A missing text becomes '' and a
 * missing count 0.
 */
const readFolder = (folder: Record<string, unknown>): ChatFolder => ({
  id: asText(folder.id) ?? '',
  name: asText(folder.name) ?? '',
  chat_count: asNumber(folder.chat_count) ?? 0,
  default_context_count: asNumber(folder.default_context_count) ?? 0,
});

export function useChatFolders() {
  const { isAuthenticated } = useAuth();
  const { data, isLoading, isFetching, isError, refetch } = useQuery({
    queryKey: queryKeys.chats.folders(),
    queryFn: ({ signal }) => fetchFolders(signal),
    enabled: isAuthenticated,
    retry,
  });
  const openedId = useStore(activeFolder) ?? null;
  useEffect(() => {
    void getStoredActiveFolderId();
  }, []);

  // Undefined until a list has been loaded, so nothing is reset before that. For an empty list
  // `every` returns true, so any opened folder then counts as deleted.
  const isDeleted = data?.every(({ id }) => id !== openedId);
  useEffect(() => {
    // A list that is still loading may contain a folder that was just created.
    if (openedId && isDeleted && !isFetching && !isError) void setStoredActiveFolderId(null);
  }, [openedId, isDeleted, isFetching, isError]);

  // A folder that isn't listed is hidden from the caller at once, even during a fetch, while the
  // stored id is only reset after a fetch that succeeded.
  return {
    folders: data ?? [],
    activeFolderId: isDeleted ? null : openedId,
    isLoading,
    isFetching,
    isError,
    refetch,
    createFolder,
    renameFolder,
    deleteFolder,
    assignChatToFolder,
  };
}

/**
 * Matches by prefix, so queries whose key extends the given one are refreshed too. Callers don't
 * wait for the reload.
 */
const invalidate = (queryKey: QueryKey) => void queryClient.invalidateQueries({ queryKey });

export const MAX_FOLDER_NAME_LENGTH = 60;

/**
 * Trims first, so that spaces at the start don't use up the limit. The cut counts UTF-16 units:
 * after 59 letters an emoji is cut in half, and the lone surrogate that is left must go. A name of
 * spaces only is rejected before a request is made.
 */
function readName(name: string, action: 'create' | 'rename') {
  const shortened = stripLoneSurrogates(name.trim().slice(0, MAX_FOLDER_NAME_LENGTH));
  if (shortened) return shortened;
  console.warn(`[ChatFolders] ${action} rejected: empty folder name`);
  throw safeError();
}

async function createFolder(name: string) {
  const body = { name: readName(name, 'create') };
  // Finds a folder whose creation got no response. Empty folders with the same name are all alike.
  const isSameFolder = ({ name, chat_count, default_context_count }: ChatFolder) =>
    name === body.name && chat_count + default_context_count === 0;
  // The search calls `fetchFolders` directly, so it looks at the service's current list and not at
  // the cache.
  const answer = await runFolderOperation('create folder', () =>
    makeOnceAcrossRestarts<unknown>(
      `folder ${body.name}`,
      () => callApi(apiPath`chat-folders`, { body, fallbackMessage }),
      async () => (await fetchFolders()).find(isSameFolder),
    ),
  );
  // The answer may be the service's response or the folder that the search found. `readFolder`
  // accepts both.
  showNew(queryKeys.chats.folders(), readFolder(asRecord(answer)), 'last');
  invalidate(queryKeys.chats.folders());
  return answer;
}

async function renameFolder(folderId: string, name: string) {
  const body = { name: readName(name, 'rename') };
  const answer = await sendPatch('rename folder', apiPath`chat-folders/${folderId}`, body);
  // The cache gets the shortened name that was sent, not the one that was typed.
  showChange(folderId, body);
  invalidate(queryKeys.chats.folders());
  return answer;
}

async function deleteFolder(folderId: string) {
  await runFolderOperation('delete folder', () =>
    deletion(() =>
      callApi(apiPath`chat-folders/${folderId}`, {
        method: 'DELETE',
        headers: JSON_CONTENT_TYPE,
        fallbackMessage,
      }),
    ),
  );
  showChange(folderId, null);
  // Compared after the request, so a folder that the user has opened in the meantime stays open.
  if (folderId === activeFolder.snapshot()) await setStoredActiveFolderId(null);
  invalidate(queryKeys.chats.all);
  return true;
}

/** A list that isn't cached may still be loaded as it was before the move, so the change is noted for it. */
function showInFolder(folderId: string, chat: ChatRecord, isIn: boolean) {
  const queryKey = queryKeys.chats.inFolder(folderId);
  if (queryClient.getQueryData(queryKey) === undefined)
    noteWrite(queryKey, isIn ? [] : [chat], isIn ? [chat] : []);
  // For a list that isn't cached the updater returns undefined, which leaves the cache as it is.
  // Otherwise a list with only this chat would look complete. The chat is taken out before it is
  // inserted, so it can't appear twice.
  queryClient.setQueryData<ChatRecord[]>(queryKey, (chats) => {
    const others = chats && withoutChat(chat.id)(chats);
    return others && isIn ? insertSortedInto(others, chat) : others;
  });
  showCountChange(folderId, 'chat_count', isIn ? 1 : -1);
}

/**
 * The chat has to be looked up before `showChange` overwrites its folder. A move from folder A to
 * B then takes 1 from A's count and adds 1 to B's. If the chat isn't cached, its old folder is
 * unknown, and the lists and counts wait for the reload.
 */
function showMove(chatId: string, folderId: string | null) {
  const chat = findCachedChat(chatId);
  showChange(chatId, { folder_id: folderId });
  if (!chat || chat.folder_id === folderId) return;
  if (chat.folder_id) showInFolder(chat.folder_id, chat, false);
  if (folderId) showInFolder(folderId, { ...chat, folder_id: folderId }, true);
}

/** Null removes the chat from its folder. Resolves when the lists on screen are up to date. */
export async function assignChatToFolder(chatId: string, folderId: string | null) {
  await sendPatch('assign chat', apiPath`chats/${chatId}`, { folder_id: folderId });
  showMove(chatId, folderId);
  await queryClient.invalidateQueries({
    queryKey: queryKeys.chats.all,
    // A move doesn't alter the default contexts of a folder, so these aren't loaded again.
    predicate: ({ queryKey }) => !queryKey.includes('defaults'),
  });
}

export const fetchFolderDefaults = (folderId: string, signal?: AbortSignal): Promise<FolderDefaults> =>
  runFolderOperation('load folder defaults', async () => {
    const answer = await callApi(apiPath`chat-folders/${folderId}/defaults`, {
      signal,
      fallbackMessage,
      toError({ status }) {
        if (status !== 404) return null;
        // A 404 shows that the cached folder list is outdated. `exact` keeps the reload to that
        // list, as keys that extend it would match too.
        void queryClient.invalidateQueries({ queryKey: queryKeys.chats.folders(), exact: true });
        return new FolderNotFoundError();
      },
    });
    return readDefaults(folderId, answer);
  });

/** Returns false if the folder exists, or if that is unknown, for example without a connection. */
export const isFolderDeleted = (folderId: string, signal?: AbortSignal) =>
  fetchFolderDefaults(folderId, signal).then(
    () => false,
    (error) => error instanceof FolderNotFoundError,
  );

const readDefaults = (folder_id: string, answer: Record<string, unknown>): FolderDefaults => ({
  folder_id,
  default_contexts: readSelectedProjects(answer.default_contexts),
});

async function saveFolderDefaults(folderId: string | null | undefined, contexts: SelectedProject[]) {
  // Checked before the path is built, since the hook may be used without a folder.
  if (!folderId) {
    console.warn('[ChatFolders] defaults save rejected: folder id missing');
    throw safeError();
  }
  const path = apiPath`chat-folders/${folderId}/defaults`;
  const answer = await sendPatch('save folder defaults', path, { default_contexts: contexts });
  // The service's answer is cached, not the list that was sent. If 3 contexts are sent and the
  // answer holds 2, both the list and the count show 2.
  const defaults = readDefaults(folderId, answer);
  const count = defaults.default_contexts.length;
  queryClient.setQueryData(queryKeys.chats.folderDefaults(folderId), defaults);
  showChange(folderId, { default_context_count: count });
  invalidate(queryKeys.chats.folders());
  return defaults;
}

/** One change after the other, as each sends the whole list. */
const enqueue = createTaskQueue();

/** Through the cache, which knows the latest changes. */
const readLatestDefaults = (folderId: string) =>
  queryClient.fetchQuery({
    queryKey: queryKeys.chats.folderDefaults(folderId),
    // With a stale time of 0 a finished result in the cache isn't reused, so a change starts from
    // what the service holds.
    queryFn: ({ signal }) => fetchFolderDefaults(folderId, signal),
    staleTime: 0,
  });

/** Waits for changes that are being saved. */
export const loadFolderDefaults = (folderId: string) => enqueue(() => readLatestDefaults(folderId));

/**
 * Reading and saving form one task in the queue. If a and b are removed from [a, b] in quick
 * succession, the second task reads [b] and saves an empty list, instead of bringing a back.
 */
export const removeFolderDefault = (folderId: string, contextId: ContextId) =>
  enqueue(async () => {
    const { default_contexts } = await readLatestDefaults(folderId);
    await saveFolderDefaults(
      folderId,
      default_contexts.filter(({ id }) => id !== contextId),
    );
  });

export function useFolderDefaultContexts(folderId?: string | null) {
  const { isAuthenticated } = useAuth();
  const { folders, folderDefaults } = queryKeys.chats;
  // Without a folder, `skipToken` prevents the request, and the placeholder key keeps that state
  // apart from real folders.
  const { data, error, isLoading, refetch } = useQuery({
    queryKey: folderId ? folderDefaults(folderId) : [...folders(), 'defaults', 'idle'],
    queryFn: folderId ? ({ signal }) => fetchFolderDefaults(folderId, signal) : skipToken,
    enabled: isAuthenticated,
    staleTime: 60_000,
    retry,
  });
  const save = useMutation({
    mutationFn: (contexts: SelectedProject[]) => enqueue(() => saveFolderDefaults(folderId, contexts)),
  });
  // After a failed reload the query still holds its earlier data, so the contexts of a deleted
  // folder have to be hidden explicitly.
  const isMissing = error instanceof FolderNotFoundError;
  return {
    defaultContexts: isMissing ? [] : (data?.default_contexts ?? []),
    /** False while the list is unknown. Saving would then remove contexts that the user hasn't seen. */
    isLoaded: data !== undefined && !isMissing,
    isLoading,
    error: error && !isExpectedError(error) ? error.message : null,
    refetch,
    saveDefaultContexts: save.mutateAsync,
    isSaving: save.isPending,
  };
}
