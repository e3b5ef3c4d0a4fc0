/*
 * Checks what a chat's scope holds after it is loaded, changed, saved, reloaded or taken from a
 * folder, above all when these overlap. The tests store chats directly, act through the functions
 * that the screen uses, and then compare the scope with the requests recorded by `sentTo` or with
 * the stored row. Faults delay or fail chosen requests, to hold a load or a save open while the
 * user goes on. `until` waits for what must happen; a fixed `wait` leaves time for what must not,
 * or for a save to fail.
 */
import { setRecipe } from '@/chat/composer/stores/nextMessage';
import { ALL_MEETINGS_SENTINEL } from '@/chat/data/chatScope';
import { removeFolderDefault } from '@/chat/data/folders';
import { callApi } from '@/services/callApi';
import { asRecord } from '@/services/parse';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';
import { supabase } from '@/services/session/supabase';
import { wait } from '@/services/timing';
import {
  cove,
  recipe,
  reef,
  startTestChat,
  stopTestChats,
  TURNS,
  until,
  untilSettled,
} from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { chatDetailOf, chatIdOf } from '../conversation/conversation';
import { openConversation, startFolderChat } from '../conversation/openConversation';
import { reloadChat } from '../conversation/sync';
import { say } from '../send/say';
import { selectFolder } from '../sheets';
import {
  addToScope,
  clearFolderDefaults,
  removeFromScope,
  setScope,
  toggleContext,
  toggleMeeting,
  updateContext,
} from './scope';

/**
 * Matches the end of the path, so it finds the saved scopes of whichever chat is open.
 */
const SETTINGS = /\/settings$/;

// The tests here don't stop their chats themselves. This also runs after a failed expectation, so
// no chat works on into the next test.
afterEach(stopTestChats);

describe('the scope', () => {
  test('is restored with its chat, and saved once after the user’s last change', async () => {
    const { chat, sentTo } = await startTestChat();
    const meeting = { id: 'm1', title: 'Crew' };
    const [chatId = ''] = await storeRows('chats', [
      { title: 'A', selected_projects: [reef], selected_meetings: [meeting] },
    ]);
    openConversation(chat, chatId);
    await until(() => chat.scope.snapshot().contexts.length === 1);
    // Two changes in a row must end in one request that has both. Choosing all meetings also
    // replaces the single meeting `m1`.
    toggleContext(chat, cove);
    toggleMeeting(chat, ALL_MEETINGS_SENTINEL);
    await until(() => sentTo(SETTINGS).length > 0);

    expect(sentTo(SETTINGS)).toEqual([
      {
        selected_projects: [reef, cove],
        selected_meetings: [ALL_MEETINGS_SENTINEL],
        selected_meeting_people: [],
      },
    ]);
  });

  test('keeps the chat’s contexts if the user adds one or sends a message before the chat has loaded', async () => {
    const { chat, fault, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'A', selected_projects: [reef] }]);
    // The delay keeps the stored contexts unknown while the user already adds one.
    await fault({ method: 'GET', path: '/backend/sg/rest/v1/chats', delay: 500 });
    openConversation(chat, chatId);
    toggleContext(chat, cove);
    await until(() => chat.scope.snapshot().contexts.length === 2);
    await until(() => sentTo(SETTINGS).length > 0);
    // The user's `cove` was there first, and the loaded `reef` is added behind it. A save with
    // `cove` alone would have wiped `reef` from the chat.
    expect(sentTo(SETTINGS)).toMatchObject([{ selected_projects: [cove, reef] }]);

    const [otherId = ''] = await storeRows('chats', [{ title: 'B', selected_projects: [reef] }]);
    await fault({ method: 'GET', path: '/backend/sg/rest/v1/chats', delay: 500 });
    openConversation(chat, otherId);
    await say(chat, 'High tide?');
    await until(() => sentTo(TURNS).length > 0);
    // The message was sent before the chat had loaded, yet its turn names `reef`, so sending has
    // to wait for the stored scope.
    expect(sentTo(TURNS)).toMatchObject([{ selectedProjectIds: ['reef'] }]);
    await untilSettled(chat);
  });

  test('keeps the composer’s recipe’s contexts, too, if the user adds one before the chat has loaded', async () => {
    const { chat, fault, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'A', selected_projects: [reef] }]);
    const shoal = { ...cove, id: 'shoal' };
    setRecipe(chat.next, { ...recipe, contexts: [shoal] });
    await fault({ method: 'GET', path: '/backend/sg/rest/v1/chats', delay: 300 });
    openConversation(chat, chatId);
    toggleContext(chat, cove);
    await until(() => sentTo(SETTINGS).length > 0);
    // Three sources are joined: `shoal` from the recipe, `cove` from the user and `reef` from the
    // stored chat.
    expect(sentTo(SETTINGS)).toMatchObject([{ selected_projects: [shoal, cove, reef] }]);
  });

  test('follows the user’s other device, without losing what a recipe has added here', async () => {
    const { chat, sentTo } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'A' }]);
    openConversation(chat, chatId);
    // Adding before this point would test a chat that is still loading, which is another case.
    await until(() => chat.scope.snapshot().origin === 'settled');
    addToScope(chat, { contexts: [reef] });
    // Writes the row past the app's own stores, as a change on another device would. The chat
    // learns of it only through the reload.
    await supabase
      .from('chats')
      .update({ selected_projects: [cove] })
      .eq('id', chatId);
    reloadChat(chat);
    await until(() => chat.scope.snapshot().contexts.length === 2);
    // This change by the user prompts a save, whose request shows that `reef` from here and `cove`
    // from the other device were both kept.
    toggleMeeting(chat, ALL_MEETINGS_SENTINEL);
    await until(() => sentTo(SETTINGS).length > 0);
    expect(sentTo(SETTINGS)).toMatchObject([{ selected_projects: [reef, cove] }]);
  });

  test('loses what the user deselects on another device, even if it was renamed meanwhile', async () => {
    const { chat } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'A', selected_projects: [reef, cove] }]);
    openConversation(chat, chatId);
    await until(() => chat.scope.snapshot().contexts.length === 2);
    // The local entry now differs from the stored one in name and count. It must still be
    // recognised as the same context by its key, or it would pass for one that was added here and
    // survive the reload.
    updateContext(chat, 'personal:reef', { name: 'Inner reef', documentCount: 4 });
    await supabase
      .from('chats')
      .update({ selected_projects: [cove] })
      .eq('id', chatId);
    reloadChat(chat);
    await until(() => chatDetailOf(chat)?.selected_projects?.length === 1);
    expect(chat.scope.snapshot().contexts).toEqual([cove]);
  });

  test('stays as the user left it, even if it is saved late or after a restart', async () => {
    const { chat, restart, fault } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'A', selected_projects: [reef, cove] }]);
    openConversation(chat, chatId);
    await until(() => chat.scope.snapshot().contexts.length === 2);
    // The service refuses the save four times, so the stored row goes on listing `reef` after the
    // user has removed it.
    await fault({ method: 'PATCH', path: `/api/chats/${chatId}/settings`, status: 503, times: 4 });
    removeFromScope(chat, 'contexts', reef.id);
    openConversation(chat, null);
    await wait(1200);
    // With the cache emptied, the chat is loaded again from the service, where `reef` may still be
    // selected. The user's unsaved choice has to win over that.
    queryClient.clear();
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    expect(chat.scope.snapshot().contexts).toEqual([cove]);

    queryClient.clear();
    // The new session shares no stores with the old one, so the choice must have been kept outside
    // them.
    const next = await restart();
    openConversation(next, chatId);
    await until(() => chatDetailOf(next));
    expect(next.scope.snapshot().contexts).toEqual([cove]);
    const stored = async () => (await supabase.from('chats').select('selected_projects').single()).data;
    // In the end the save must also reach the service, without another change by the user.
    await until(async () => !JSON.stringify(await stored()).includes(reef.id));
    expect(await stored()).toEqual({ selected_projects: [cove] });
  });

  test('of a folder that was just changed is taken over by a new chat as it is now', async () => {
    const { chat, fault } = await startTestChat();
    const made = await callApi(apiPath`chat-folders`, { body: { name: 'Trips' } });
    const folderId = String(made.id);
    const path = apiPath`chat-folders/${folderId}/defaults`;
    await callApi(path, { method: 'PATCH', body: { default_contexts: [reef, cove] } });
    await fault({ method: 'PATCH', path: '/api/chat-folders/', delay: 500 });
    // Not awaited on purpose: the new chat starts while the removal is still on its way, and must
    // not pick up `reef` from the older defaults.
    void removeFolderDefault(folderId, reef.id);
    selectFolder(chat, folderId);
    startFolderChat(chat);
    await until(() => chat.scope.snapshot().contexts.length > 0);
    expect(chat.scope.snapshot().contexts).toEqual([cove]);
  });

  test('of a folder applies to its new chats, unless it is cleared, but not to a stored one that has its own', async () => {
    const { chat, sentTo, fault } = await startTestChat();
    const made = await callApi(apiPath`chat-folders`, { method: 'POST', body: { name: 'Trips' } });
    const folderId = String(asRecord(made.folder ?? made).id);
    await callApi(apiPath`chat-folders/${folderId}/defaults`, {
      method: 'PATCH',
      body: { default_contexts: [reef] },
    });
    const [chatId = ''] = await storeRows('chats', [{ title: 'Own', selected_projects: [cove] }]);
    selectFolder(chat, folderId);
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    // Folder defaults that were wrongly applied would arrive late, so give them time to show up
    // before checking that only `cove` is selected.
    await wait(200);
    expect(chat.scope.snapshot().contexts).toEqual([cove]);

    startFolderChat(chat);
    expect(chatIdOf(chat)).toBeNull();
    await until(() => chat.scope.snapshot().contexts.length > 0);
    expect(chat.scope.snapshot()).toMatchObject({ contexts: [reef], folderDefaultKeys: ['personal:reef'] });
    await say(chat, 'Repeat: inside');
    await untilSettled(chat);
    expect(chatDetailOf(chat)).toMatchObject({ folder_id: folderId, selected_projects: [reef] });
    // Once the chat is stored, the contexts are its own, and none counts as selected by the folder
    // any more.
    expect(chat.scope.snapshot().folderDefaultKeys).toEqual([]);
    await until(() => chatDetailOf(chat)?.title === 'An echo');

    selectFolder(chat, folderId);
    startFolderChat(chat);
    await until(() => chat.scope.snapshot().contexts.length > 0);
    // Cleared before sending, so the chat must be stored with an empty list and not get the
    // folder's `reef` back.
    clearFolderDefaults(chat);
    await say(chat, 'Repeat: without');
    await untilSettled(chat);
    expect([chat.scope.snapshot().contexts, chatDetailOf(chat)?.selected_projects]).toEqual([[], []]);

    // The request for the defaults now fails, and the message below is sent without waiting for
    // any contexts to appear.
    await fault({ path: `/api/chat-folders/${folderId}/defaults`, status: 500 });
    selectFolder(chat, folderId);
    startFolderChat(chat);
    setScope(chat, { meetings: [ALL_MEETINGS_SENTINEL] });
    await say(chat, 'Repeat: before they were known');
    await untilSettled(chat);
    // One entry for each message: the folder's context, none after clearing, and the folder's
    // context again despite the failed request and the meetings chosen meanwhile.
    expect(sentTo(TURNS).map((turn) => turn.selectedProjectIds)).toEqual([['reef'], undefined, ['reef']]);
  });
});
