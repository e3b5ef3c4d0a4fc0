/*
 * Checks what moves along, what stays and what is reset when the user goes from one conversation
 * to another. Choices for a new conversation are kept in `chat.next`, apart from the stored chats,
 * so the cases switch back and forth with `openConversation` and compare the draft, scope, folder,
 * recipe and agent mode. Recipes arrive through `pendingRecipe` and `applyPendingRecipe`, links
 * through `openEntry` and `finishEntry`. Several cases then send a message, to see which choices
 * reached the service and which were used up.
 */
import { DEFAULT_NEW_CHAT } from '@/chat/composer/data/nextMessage';
import { ALL_MEETINGS_SENTINEL } from '@/chat/data/chatScope';
import { type ChatRouteEntry, decodeChatRouteEntry, markAsFromApp } from '@/chat/screen/data/chatRouteEntry';
import { pendingRecipe } from '@/recipes/stores/pendingRecipe';
import { callApi } from '@/services/callApi';
import { asRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import {
  cove,
  pickFile,
  recipe,
  reef,
  startTestChat,
  stopTestChats,
  TURNS,
  textsOf,
  until,
  untilSettled,
} from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { addToScope, chooseFolder, setScope, toggleContext } from '../choices/scope';
import { handleSend } from '../send/handleSend';
import { say } from '../send/say';
import { NO_EXPLORER, selectFolder, setAllChatsOpen } from '../sheets';
import { isBusy } from '../turn/turn';
import { applyPendingRecipe, dismissRecipe, finishEntry, openEntry } from './arrivals';
import { chatDetailOf, chatIdOf, folderForNewChat } from './conversation';
import { openConversation, startFolderChat } from './openConversation';

// Stops the sessions even after a failed expectation, so the cases don't have to do it themselves.
afterEach(stopTestChats);

/**
 * Accepts both forms of response: the folder itself, or an object with the folder under `folder`.
 */
async function makeFolder() {
  const made = await callApi(apiPath`chat-folders`, { method: 'POST', body: { name: 'Trips' } });
  return String(asRecord(made.folder ?? made).id);
}

describe('what was chosen for a new conversation', () => {
  // Leaves a new conversation open, with a folder, a text and the context `reef` chosen, and
  // returns a stored chat to switch to. The folder must be selected before `startFolderChat`,
  // which takes no folder of its own.
  const choose = async () => {
    const { chat, sentTo, restart } = await startTestChat();
    const folderId = await makeFolder();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    selectFolder(chat, folderId);
    startFolderChat(chat);
    chat.draft.type('Repeat: which papers?');
    setScope(chat, { contexts: [reef] });
    return { chat, sentTo, restart, folderId, chatId };
  };

  test('survives opening another chat and a restart, and applies to the new chat', async () => {
    const { chat, restart, folderId, chatId } = await choose();
    // Leaves time for the choices to be stored, as the restarted session has to read them back.
    await wait(1100);
    openConversation(chat, chatId);
    // The text follows the user into the stored chat, but the scope shown is that chat's own,
    // which is empty.
    expect([chat.draft.text(), chat.scope.snapshot().contexts]).toEqual(['Repeat: which papers?', []]);
    const next = await restart();
    await until(() => next.draft.text());
    expect(next.scope.snapshot().contexts).toEqual([reef]);
    handleSend(next);
    await untilSettled(next);
    // The app's copy of the chat may arrive after the reply has ended, so wait until it lists the
    // contexts.
    await until(() => chatDetailOf(next)?.selected_projects?.length);
    expect(chatDetailOf(next)).toMatchObject({ folder_id: folderId, selected_projects: [reef] });
    openConversation(next, null);
    // The new chat has taken over the folder and the scope. If they stayed here, the next
    // conversation would get them too.
    expect(next.next.snapshot()).toMatchObject({ newChat: { folderId: null, scope: { contexts: [] } } });
  });

  test('is reset if the text is sent in another chat', async () => {
    // The choices were made for this text. Once it is sent elsewhere, they have nothing left to
    // belong to.
    const { chat, chatId } = await choose();
    openConversation(chat, chatId);
    handleSend(chat);
    await untilSettled(chat);
    openConversation(chat, null);
    expect(chat.next.snapshot().newChat).toMatchObject({ folderId: null, scope: { contexts: [] } });
  });

  test('is reset for the next new conversation if the user had neither written nor chosen anything', async () => {
    const { chat } = await startTestChat();
    const [chatId = ''] = await storeRows('chats', [{ title: 'Old' }]);
    // Visits the stored chat, returns to a new conversation, and reports which choices that one
    // starts with.
    const lookElsewhere = (options?: { keepsChoices: boolean }) => {
      openConversation(chat, chatId);
      openConversation(chat, null, options);
      return chat.next.snapshot().newChat;
    };
    chooseFolder(chat, 'trips');
    // A folder and this meetings entry don't count as the user's own choice: they stay if
    // `keepsChoices` asks for it, and are otherwise reset. A context does count, so `reef` stays
    // without the option.
    addToScope(chat, { meetings: [ALL_MEETINGS_SENTINEL] });
    expect(lookElsewhere({ keepsChoices: true }).folderId).toBe('trips');
    expect(lookElsewhere()).toEqual(DEFAULT_NEW_CHAT);
    toggleContext(chat, reef);
    expect(lookElsewhere().scope.contexts).toEqual([reef]);
  });

  test('a waiting recipe stays in every conversation, and applies its settings to a new one', async () => {
    const { chat, chatId } = await choose();
    pendingRecipe.set({ ...recipe, settings: { mode: 'agent' } });
    applyPendingRecipe(chat);
    openConversation(chat, chatId);
    openConversation(chat, null);
    expect([chat.next.snapshot().recipe?.prompt, chat.selection.snapshot().isAgentMode]).toEqual([
      recipe.prompt,
      true,
    ]);
  });

  // The first text is nothing but a search, so it disappears. The second stays as it is. The third
  // stays as well but gains a space in front, so it no longer begins with a slash.
  test.each([
    ['/weekly', ''],
    ['/image a kite', '/image a kite'],
    ['/tides at noon, tell Maria', ' /tides at noon, tell Maria'],
  ])('choosing a recipe removes its search text, but not a message: “%s”', async (typed, left) => {
    const { chat } = await startTestChat();
    chat.draft.type(typed);
    pendingRecipe.set({ ...recipe, settings: {} });
    applyPendingRecipe(chat);
    expect(chat.draft.text()).toBe(left);
  });

  test('a recipe takes the place of another one, and is dismissed with its files and contexts', async () => {
    const { chat } = await startTestChat();
    toggleContext(chat, reef);
    const file = { ...pickFile(), id: 'recipe-1' };
    // Reads the recipe, the number of files and the contexts together, as they have to change
    // together.
    const shown = () => {
      const { recipe, attachments } = chat.next.snapshot();
      return [recipe?.metadata.id, attachments.length, chat.scope.snapshot().contexts];
    };
    // `reef` was the user's choice and `cove` comes with the recipe, so the scope becomes both.
    // The next recipe brings neither file nor context: the count falls from 1 to 0 and `cove`
    // goes, while `reef` stays.
    pendingRecipe.set({ ...recipe, settings: {}, attachments: [file], selectedProjects: [cove] });
    applyPendingRecipe(chat);
    expect(shown()).toEqual([recipe.metadata.id, 1, [reef, cove]]);
    pendingRecipe.set({ ...recipe, metadata: { ...recipe.metadata, id: 'r2' }, settings: {} });
    applyPendingRecipe(chat);
    expect(shown()).toEqual(['r2', 0, [reef]]);

    // Applies the first recipe once more, so that dismissing it has a file and a context to
    // remove.
    pendingRecipe.set({ ...recipe, settings: {}, attachments: [file], selectedProjects: [cove] });
    applyPendingRecipe(chat);
    dismissRecipe(chat);
    expect(shown()).toEqual([undefined, 0, [reef]]);
  });

  test('a prompt from a link counts as unasked, and one from the app doesn’t', async () => {
    const { chat } = await startTestChat();
    const params = { chatId: 'new', initialPrompt: 'Add it up' };
    const isUnrequested = () => {
      openEntry(chat, decodeChatRouteEntry(params) as ChatRouteEntry);
      return chat.draft.isUnrequested();
    };
    expect(isUnrequested()).toBe(true);
    // Marks the same `params` object that was decoded before, so the mark is the sole difference
    // between the two results.
    markAsFromApp(params);
    expect(isUnrequested()).toBe(false);
  });

  test('a link or a recipe closes an open list, and a recipe’s chat belongs to the folder that was open', async () => {
    const { chat } = await startTestChat();
    const folderId = await makeFolder();
    selectFolder(chat, folderId);
    openEntry(chat, { chatId: null, settings: {} });
    // `folderForNewChat` prefers the folder shown in the explorer. Here the explorer is closed and
    // the result is null, so the link has left no folder in `newChat` either.
    expect([chat.explorer.snapshot(), folderForNewChat(chat)]).toEqual([NO_EXPLORER, null]);
    selectFolder(chat, folderId);
    pendingRecipe.set({ ...recipe, settings: {} });
    applyPendingRecipe(chat);
    // The explorer is closed again, so this folder can't come from there: it was copied to
    // `newChat` when the recipe was applied.
    expect([chat.explorer.snapshot(), folderForNewChat(chat)]).toEqual([NO_EXPLORER, folderId]);
  });

  test.each([
    ['recipe', '', { recipe }],
    ['text and its files', 'What is in it?', { attachments: [pickFile()] }],
  ])('a prompt from a link is sent alone, before the waiting %s', async (_, text, belongings) => {
    const { chat, sentTo } = await startTestChat();
    // Puts the recipe or the file straight into the composer's state, as if it had been waiting
    // there when the link was opened.
    patch(chat.next, belongings);
    chat.draft.type(text);
    const entry = { chatId: null, prompt: 'Repeat: the link', settings: {} };
    openEntry(chat, entry);
    finishEntry(chat, entry);
    handleSend(chat);
    await untilSettled(chat);
    const sent = sentTo(TURNS).map(({ message, attachments }) => [message, attachments]);
    // One message went out, with the link's prompt and no attachments. A second entry would mean
    // that the waiting text was sent too.
    expect(sent).toEqual([[entry.prompt, undefined]]);
    // What was waiting is still in the composer, for the user to send next.
    expect([chat.draft.text(), chat.next.snapshot()]).toMatchObject([text, belongings]);
  });
});

test('an agent with the recipe’s model answers where the recipe was sent, and in no other chat', async () => {
  const { chat, sentTo } = await startTestChat();
  const [other = ''] = await storeRows('chats', [{ title: 'Old' }]);
  // Opens the conversation as well as reading it, so the order of calls decides where the user
  // ends up. The result is the agent's model, or false outside agent mode.
  const agentIn = (chatId: string | null) => {
    openConversation(chat, chatId);
    const { isAgentMode, agentModel } = chat.selection.snapshot();
    return isAgentMode && agentModel;
  };
  pendingRecipe.set({ ...recipe, settings: { mode: 'agent', modelId: 'gpt-5.4' } });
  applyPendingRecipe(chat);
  // The recipe still waits in the composer.
  expect([agentIn(other), agentIn(null)]).toEqual(['gpt-5.4', 'gpt-5.4']);
  // The last call of `agentIn` above opened a new conversation, so the recipe is sent there and
  // not in the stored chat.
  handleSend(chat);
  await until(() => sentTo(/agent\/openai$/).length > 0);
  await untilSettled(chat);
  expect(sentTo(/agent\/openai$/)).toMatchObject([{ agentModel: 'gpt-5.4' }]);
  // Has to be read before the next line, which opens other conversations.
  const agentsChat = chatIdOf(chat);
  // With the recipe sent, its agent remains in the chat that received it. The stored chat and the
  // next new conversation are back to no agent.
  expect([other, agentsChat, null].map(agentIn)).toEqual([false, 'gpt-5.4', false]);
});

test('a press on the open chat in a list doesn’t interrupt its reply', async () => {
  const { chat } = await startTestChat({ pace: 1 });
  await say(chat, '300 words at 30');
  // The second text is the reply, so from here on there is something to interrupt.
  await until(() => textsOf(chat)[1]);
  setAllChatsOpen(chat, true);
  openConversation(chat, chatIdOf(chat), { leaveFolder: true });
  // Question and reply are both still shown and the turn goes on, yet the list has closed.
  expect([textsOf(chat).length, isBusy(chat), chat.explorer.snapshot()]).toEqual([2, true, NO_EXPLORER]);
});

test('a new chat in a folder that was deleted elsewhere is created outside it, and the user is told', async () => {
  const { chat, alerts } = await startTestChat();
  // No folder has this id, which is what the app faces when one was deleted on another device.
  selectFolder(chat, 'deleted-elsewhere');
  await say(chat, 'Repeat: outside');
  await untilSettled(chat);
  expect([textsOf(chat)[0], chatDetailOf(chat)?.folder_id]).toEqual(['Repeat: outside', null]);
  expect(alerts.map(({ title }) => title)).toEqual(['This folder was deleted']);
  openConversation(chat, null);
  // The missing folder is dropped from the choices too. Otherwise the next new chat would run into
  // it again.
  expect(folderForNewChat(chat)).toBeNull();
});
