/*
 * Runs the folder hooks against the local service: creating, renaming, filling and deleting
 * folders, their default contexts, and the folder that was opened last. Folders and their chat
 * counts are compared as text such as "Reef: 1". The selected folder lives both in memory and in
 * the device's storage, so the tests look at both. Warnings are caught by a spy, which keeps the
 * output quiet and lets a test compare the logged error with the text that the user gets.
 */
import { act, waitFor } from '@testing-library/react-native';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { setCachedSession } from '@/services/session/session';
import { supabase } from '@/services/session/supabase';
import { renderDataHook } from '@/testing/renderUi';
import { storeRows } from '@/testing/testChats';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { getStoredActiveFolderId, setStoredActiveFolderId } from './activeFolder';
import { useChatCandidates, useChatsInFolder } from './chats';
import { useChatFolders, useFolderDefaultContexts } from './folders';

/**
 * Has to be the key that the app writes to. With another one, the checks for null would pass even
 * if nothing had been removed.
 */
const STORAGE_KEY = 'marrowtide_active_chat_folder_id';
const SAFE_TEXT = "We couldn't complete this action. Please try again.";

let user: { id: string };
let log: jest.SpyInstance;
beforeAll(prepareQueries);
beforeEach(async () => {
  log = jest.spyOn(console, 'warn').mockImplementation(() => {});
  user = await signInNewUser();
});
afterEach(() => queryClient.clear());

/**
 * Reads the user when it is called, so a test that signs in again gets its own user.
 */
const render = <Result,>(hook: () => Result) => renderDataHook(hook, { user }).result;

async function openFolders() {
  const screen = render(useChatFolders);
  await waitFor(() => expect(screen.current.isLoading).toBe(false));
  const names = () =>
    screen.current.folders.map(({ name, chat_count }) => `${name}: ${chat_count}`).join(', ');
  return { screen, names };
}

test('folders can be created, renamed, filled and deleted', async () => {
  const { screen, names } = await openFolders();
  // The spaces are trimmed and the 61 letters are cut to 60.
  await act(() => screen.current.createFolder(` ${'x'.repeat(61)} `));
  await waitFor(() => expect(names()).toBe(`${'x'.repeat(60)}: 0`));
  const folderId = screen.current.folders[0]?.id ?? '';
  // The shell takes two UTF-16 units, so the name has 61. A cut at 60 would leave half a
  // character, so the whole shell has to go, and 59 letters remain.
  await act(() => screen.current.renameFolder(folderId, `${'y'.repeat(59)}🐚`));
  expect((await supabase.from('folders').select('name')).data).toEqual([{ name: 'y'.repeat(59) }]);
  await act(() => screen.current.renameFolder(folderId, 'Reef'));

  // Only the first chat is moved. The second one would show up if the folder's list weren't
  // filtered.
  const [chatId = ''] = await storeRows('chats', [{ title: 'Tides' }, { title: 'Elsewhere' }]);
  const inFolder = render(() => useChatsInFolder(folderId));
  // The folder's list is loaded before the move, so the chat has to appear in a list that is
  // already cached.
  await waitFor(() => expect(inFolder.current.data).toEqual([]));
  await act(() => screen.current.assignChatToFolder(chatId, folderId));
  await waitFor(() => expect(names()).toBe('Reef: 1'));
  await waitFor(() => expect(inFolder.current.data).toMatchObject([{ title: 'Tides', folder_id: folderId }]));

  await act(() => screen.current.assignChatToFolder(chatId, null));
  await waitFor(() => expect(inFolder.current.data).toEqual([]));

  await act(() => setStoredActiveFolderId(folderId));
  expect(screen.current.activeFolderId).toBe(folderId);
  await act(() => screen.current.deleteFolder(folderId));
  await waitFor(() => expect(names()).toBe(''));
  // Deleting the selected folder also deselects it, in memory as well as in storage.
  expect(screen.current.activeFolderId).toBeNull();
  expect(await keyValueStore.getItem(STORAGE_KEY)).toBeNull();
});

test('a moved chat is in its folder even if the first load still returns the state before', async () => {
  // Reads lag by up to a minute, so the lists below get an answer from before the moves.
  user = await signInNewUser({ readsLag: 60_000, history: { chats: 1, folders: ['Cove', 'Reef'] } });
  const { screen, names } = await openFolders();
  const [cove = '', reef = ''] = screen.current.folders.map(({ id }) => id);
  const chats = render(() => useChatCandidates(''));
  await waitFor(() => expect(chats.current.data).toHaveLength(1));
  const chatId = chats.current.data?.[0]?.id ?? '';
  // The moves run one after the other, so the chat has to end up in the second folder.
  for (const folderId of [cove, reef]) await act(() => screen.current.assignChatToFolder(chatId, folderId));

  const [inCove, inReef] = [cove, reef].map((folderId) => render(() => useChatsInFolder(folderId)));
  await waitFor(() => expect(inReef?.current.data).toMatchObject([{ id: chatId, folder_id: reef }]));
  await waitFor(() => expect(inCove?.current.data).toEqual([]));
  // Cove went up by one and down again, so a move has to lower the old folder's count too.
  expect(names()).toBe('Cove: 0, Reef: 1');
});

test('the folder that was opened last stays selected until the list shows that it was deleted', async () => {
  await setStoredActiveFolderId('gone');
  // The delay keeps the list from arriving before the next check, which expects the stored folder
  // to be selected still.
  await prepareService('/local/faults', { for: user.id, path: '/api/chat-folders', delay: 100 });
  const screen = render(useChatFolders);
  expect(screen.current.activeFolderId).toBe('gone');
  await waitFor(() => expect(screen.current.isLoading).toBe(false));
  expect(screen.current.activeFolderId).toBeNull();
  expect(await getStoredActiveFolderId()).toBeNull();
  expect(await keyValueStore.getItem(STORAGE_KEY)).toBeNull();
});

test('a folder that is missing in a cached list is deselected too', async () => {
  // The list is in the cache before the hook renders, so the check can't depend on seeing a load
  // finish.
  queryClient.setQueryData(queryKeys.chats.folders(), []);
  await setStoredActiveFolderId('gone');
  render(useChatFolders);
  await waitFor(async () => expect(await keyValueStore.getItem(STORAGE_KEY)).toBeNull());
});

test('the actual error is logged, and the user gets a general text', async () => {
  const { screen } = await openFolders();
  const failures = [];
  // The blank name is rejected with a logged reason of its own, while the unknown folder is
  // refused by the service.
  for (const action of [
    () => screen.current.createFolder('  '),
    () => screen.current.renameFolder('gone', 'Reef'),
  ]) {
    failures.push(await act(() => action().catch((error: Error) => error)));
  }
  expect(failures).toMatchObject([{ message: SAFE_TEXT }, { message: SAFE_TEXT, userSafe: true }]);
  // The lists must have the same length, so a third warning would fail the test as well.
  expect(log.mock.calls).toMatchObject([
    ['[ChatFolders] create rejected: empty folder name'],
    ['[ChatFolders] rename folder failed', { message: 'There is no such folder' }],
  ]);

  // The session is also cached apart from the auth client, so both have to forget it.
  setCachedSession(null);
  await supabase.auth.signOut();
  const signedOut = await act(() => screen.current.createFolder('Reef').catch((error: Error) => error));
  // Being signed out keeps its own error and isn't replaced by the general text, so a caller can
  // tell it apart.
  expect(signedOut).toMatchObject({ name: 'NotAuthenticatedError', message: 'Not authenticated' });
});

test('the contexts of a folder are saved and counted at once, and empty if the folder was deleted', async () => {
  const { screen } = await openFolders();
  await act(() => screen.current.createFolder('Reef'));
  await waitFor(() => expect(screen.current.folders).toHaveLength(1));
  const folderId = screen.current.folders[0]?.id ?? '';
  const contexts = render(() => useFolderDefaultContexts(folderId));
  await waitFor(() => expect(contexts.current.isLoading).toBe(false));

  const reef = {
    id: 'p1',
    name: 'Reef',
    slug: 'reef',
    icon: '📁',
    color: '#3b82f6',
    documentCount: 0,
    isCommunity: false,
    creatorUsername: null,
  };
  await act(() => contexts.current.saveDefaultContexts([reef]));
  await waitFor(() => expect(contexts.current.defaultContexts).toEqual([reef]));
  // The count is part of the folder list, which is a different query from the contexts, so saving
  // has to update both.
  await waitFor(() => expect(screen.current.folders).toMatchObject([{ default_context_count: 1 }]));

  // A folder that doesn't exist gives an empty list and no error.
  const missing = render(() => useFolderDefaultContexts('gone'));
  await waitFor(() => expect(missing.current.isLoading).toBe(false));
  expect(missing.current).toMatchObject({ defaultContexts: [], error: null });

  const path = `/api/chat-folders/${folderId}/defaults`;
  // The fault is limited to this folder's contexts. The user has to see the general text here too,
  // and not the service's own message.
  await prepareService('/local/faults', { for: user.id, path, status: 500, times: 2 });
  await act(() => contexts.current.refetch());
  await waitFor(() => expect(contexts.current.error).toBe(SAFE_TEXT));
});
