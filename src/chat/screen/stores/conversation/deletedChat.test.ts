/*
 * Checks what happens to unsent messages and unsaved documents when their chat is deleted outside
 * the app. Most cases open a stored chat, delete its row directly, leave something unsaved and
 * then answer the alert that `handleDeletedChat` shows. The outcome is read from the open
 * conversation, the canvas and the drafts on the device. The alerts are collected in an array, so
 * a case can press a button, leave a question undecided, or prove that nothing was asked.
 */
import { fetchServerDraft, saveCanvasDraft } from '@/canvas/data/workspace/canvasDrafts';
import { sendDraftsOfClosedChats } from '@/canvas/data/workspace/sendDraftsOfClosedChats';
import { addOutgoing } from '@/chat/messages/stores/outbox';
import { keyValueStore } from '@/services/device/storage/keyValueStore';
import { randomUuid } from '@/services/device/system/randomUuid';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { supabase } from '@/services/session/supabase';
import { signedInUserId } from '@/services/session/userChange';
import { wait } from '@/services/timing';
import { startTestChat, textsOf, until } from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { signInNewUser } from '@/testing/testUser';
import { canvasCode } from '../features/canvasCode';
import { say } from '../send/say';
import { isBusy } from '../turn/turn';
import { chatIdOf } from './conversation';
import { handleDeletedChat } from './deletedChat';
import { openConversation } from './openConversation';

const { chatCanvas } = canvasCode.store();
const notes = { id: 'notes', type: 'markdown', title: 'Notes', code: 'Bread' } as const;

/**
 * Waits until the messages and the canvas have both loaded. The order matters: for a chat without
 * messages in the list, `startDeletedChat` reloads the chat lists and asks nothing.
 */
async function start() {
  const session = await startTestChat();
  const [chatId = ''] = await storeRows('chats', [{ title: 'Festival' }]);
  await storeRows('messages', [{ chat_id: chatId, role: 'user', content: 'Hello' }]);
  const { chat, alerts } = session;
  openConversation(chat, chatId);
  chatCanvas.showChat(chatId);
  await until(() => textsOf(chat).length > 0 && !chatCanvas.state.snapshot().isLoading);
  return {
    ...session,
    chatId,
    // Deletes the row past the app's own code, so the app has to find out by itself.
    deleteElsewhere: () => supabase.from('chats').delete().eq('id', chatId).throwOnError(),
    // Takes every waiting alert off the array, but answers the first. Without an argument it looks
    // for a button that has no text: that closes the plain notice, whose button is `{ onPress:
    // leave }`, but presses nothing in a question, whose buttons both have texts.
    async answer(button?: string) {
      await until(() => alerts.length > 0);
      const [alert] = alerts.splice(0);
      alert?.buttons?.find(({ text }) => text === button)?.onPress?.();
      return `${alert?.title}. ${alert?.message}`;
    },
  };
}

test('documents and messages from a chat that was deleted elsewhere can move to a new one', async () => {
  const { chat, chatId, answer, deleteElsewhere, alerts, stop } = await start();
  chatCanvas.openArtifact(notes);
  await chatCanvas.saveNow();
  await deleteElsewhere();
  // The saved version says “Bread”. This edit comes after the deletion, so it is what the new chat
  // must receive.
  chatCanvas.updateCode('notes', 'Bread and salt');
  await say(chat, 'Who brings the tent?');
  expect(await answer('Keep in a new chat')).toBe(
    'This chat was deleted. Not saved yet: “Notes”, “Who brings the tent?”',
  );
  // `moveToNewChat` opens the new chat as its last step, so a changed id means that the texts have
  // been moved.
  await until(() => chatIdOf(chat) !== chatId);
  const newId = chatIdOf(chat) ?? '';
  chatCanvas.showChat(newId);
  await until(() => textsOf(chat).includes('Who brings the tent?'));
  await until(() => !chatCanvas.state.snapshot().isLoading);
  expect(await chatCanvas.saveNow()).toBe(true);
  expect((await fetchServerDraft(newId))?.workspace.tabs).toMatchObject([{ code: 'Bread and salt' }]);
  // No draft is left waiting under a closed chat, and the user wasn't asked a second time.
  expect([await sendDraftsOfClosedChats(), alerts]).toEqual([[], []]);
  chatCanvas.showChat(null);
  await stop();
});

test('a chat whose first message is still being sent doesn’t count as deleted', async () => {
  const { chat, alerts, stop } = await startTestChat();
  const message = {
    id: randomUuid(),
    replyId: randomUuid(),
    chatId: randomUuid(),
    text: 'At sea',
    typed: '',
  };
  const belongings = { recipe: null, attachments: [], copies: [], files: [], skills: [], isUploaded: false };
  // `isNewChat` with the status “sending” is what `isBeingCreated` looks for. No chat with this id
  // is stored, so the copy is reported as gone although nothing was deleted.
  const state = { kind: 'harness', status: 'sending', isNewChat: true, createdAt: Date.now() } as const;
  addOutgoing({ ...message, ...belongings, ...state });
  openConversation(chat, message.chatId);
  await until(() => chat.stored.snapshot().isGone);
  // An alert that must not appear can't be awaited, so this leaves time for a wrong one.
  await wait(100);
  expect([textsOf(chat), alerts]).toEqual([['At sea'], []]);
  await stop();
});

test('a message that is sent while the alert is open can be saved too', async () => {
  const { chat, chatId, answer, deleteElsewhere, alerts, stop } = await start();
  await deleteElsewhere();
  // Called directly while nothing is unsaved, so the user first gets the plain notice, which has
  // no message.
  await handleDeletedChat(chat, chatId);
  await until(() => alerts.length > 0);
  await say(chat, 'Who brings the tent?');
  // Closing the notice runs `leave`, which finds the message sent meanwhile and asks again instead
  // of closing the chat.
  expect(await answer()).toBe('This chat was deleted. undefined');
  await until(() => alerts.length > 0 && !isBusy(chat));
  await say(chat, 'And the stove?');
  // `discard` forgets the messages that were listed when the question was put. The stove message
  // came later, so it survives and leads to a question of its own.
  expect(await answer('Discard')).toBe('This chat was deleted. Not saved yet: “Who brings the tent?”');
  expect(await answer('Discard')).toBe('This chat was deleted. Not saved yet: “And the stove?”');
  await until(() => chatIdOf(chat) === null);
  await stop();
});

test('a user who signs out without deciding is asked again later', async () => {
  const { chat, answer, deleteElsewhere, restart, stop } = await start();
  await deleteElsewhere();
  await say(chat, 'Who brings the tent?');
  const question = 'This chat was deleted. Not saved yet: “Who brings the tent?”';
  // No button is pressed, so the message stays in the outbox and the chat id in `askedChatIds`.
  // The question can come back because a change of user empties that set.
  expect(await answer()).toBe(question);
  await restart();
  expect(await answer('Discard')).toBe(question);
  await stop();
});

test('the next user isn’t told about the last user’s failed message', async () => {
  const { chat, deleteElsewhere, fault, leave, alerts, stop } = await start();
  await deleteElsewhere();
  // Slows the lookups of the chat, so that the user can leave before the app has learned of the
  // deletion.
  await fault({ method: 'GET', path: '/backend/sg/rest/v1/chats', delay: 300, times: 5 });
  await say(chat, 'Who brings the tent?');
  await until(() => !isBusy(chat));
  leave();
  await signInNewUser();
  // Longer than the delay of a lookup, so a late answer arrives while the next user is signed in.
  await wait(500);
  expect(alerts.map(({ title }) => title)).toEqual([]);
  await stop();
});

test('an unsaved document of a deleted chat stays on the device until the user has decided', async () => {
  const { chat, chatId, answer, deleteElsewhere, stop } = await start();
  // Closes the chat in both stores, so that its draft counts as one of a closed chat.
  openConversation(chat, null);
  chatCanvas.showChat(null);
  await deleteElsewhere();
  const workspace = { tabs: [notes], closedTabs: [], activeTabId: null, isOpen: true, isMaximized: false };
  const draft = { workspace, known: { held: [], sent: [] }, replaced: [] };
  await saveCanvasDraft(chatId, draft, signedInUserId());

  // Two attempts give the same result: reporting a deleted chat doesn't remove its draft.
  expect([await sendDraftsOfClosedChats(), await sendDraftsOfClosedChats()]).toEqual([[chatId], [chatId]]);
  void handleDeletedChat(chat, chatId);
  // The chat isn't open, but it has an unsaved title, so the user is asked instead of the texts
  // being dropped silently.
  expect(await answer('Discard')).toBe('This chat was deleted. Not saved yet: “Notes”');
  await until(async () => (await sendDraftsOfClosedChats()).length === 0);
  await stop();
});

test('a document moves to a new chat even if the device has no room for two copies', async () => {
  const { chat, chatId, answer, deleteElsewhere, stop } = await start();
  openConversation(chat, null);
  chatCanvas.showChat(null);
  await deleteElsewhere();
  const workspace = { tabs: [notes], closedTabs: [], activeTabId: 'notes', isOpen: true, isMaximized: false };
  const draft = { workspace, known: { held: [], sent: [] }, replaced: [] };
  await saveCanvasDraft(chatId, draft, signedInUserId());
  const { setItem, getAllKeys } = keyValueStore;
  // Plays a device that is full: text containing “Bread” can't be written while another key ending
  // in the old chat's id exists. The move therefore succeeds only if the old copy is gone by the
  // time the new one is written. Rewriting the old key itself is allowed.
  const full = jest.spyOn(keyValueStore, 'setItem').mockImplementation(async (key, value) => {
    const hasCopy = (await getAllKeys()).some((other) => other !== key && other.endsWith(chatId));
    if (hasCopy && value.includes('Bread')) throw new Error('full');
    // The original function, taken before the spy replaced it. Calling `keyValueStore.setItem`
    // here would call the mock again without end.
    return setItem(key, value);
  });
  const warned = jest.spyOn(console, 'warn').mockImplementation(() => {});

  void handleDeletedChat(chat, chatId);
  await answer('Keep in a new chat');
  await until(() => chatIdOf(chat) !== null);
  chatCanvas.showChat(chatIdOf(chat));
  await until(() => !chatCanvas.state.snapshot().isLoading);
  expect(chatCanvas.state.snapshot().workspace.tabs).toMatchObject([{ code: 'Bread' }]);
  for (const spy of [full, warned]) spy.mockRestore();
  chatCanvas.showChat(null);
  await stop();
});

test('opening a deleted chat from a list shows no failure, and reloads the list', async () => {
  const { chat, alerts, stop } = await startTestChat();
  const [chatId = ''] = await storeRows('chats', [{ title: 'Festival' }]);
  const list = { queryKey: queryKeys.chats.list() };
  // Puts a list into the cache, as there must be a query to invalidate. Nothing observes it, so it
  // isn't fetched again and keeps its mark.
  await queryClient.fetchQuery({ ...list, queryFn: () => [{ id: chatId }] });
  await supabase.from('chats').delete().eq('id', chatId).throwOnError();

  openConversation(chat, chatId);
  await until(() => chat.stored.snapshot().isError);
  expect(chat.stored.snapshot().isGone).toBe(true);
  // No message was ever loaded here, so `startDeletedChat` takes its other branch: it invalidates
  // the lists and leaves the explanation to the screen.
  expect([queryClient.getQueryState(list.queryKey)?.isInvalidated, alerts]).toEqual([true, []]);
  await stop();
});
