/*
 * Runs one chat session through each source of a model in turn, and checks which one wins. The
 * steps share the session and its stores, so their order matters: each expectation starts from the
 * selection that the step before left.
 */
import { getModelsFromInit } from '@/models/data/modelsFromInit';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { fetchUserInit } from '@/services/user/userInit';
import { startTestChat, until } from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { finishEntry, openEntry } from '../conversation/arrivals';
import { chatDetailOf } from '../conversation/conversation';
import { openConversation } from '../conversation/openConversation';
import { selectAiMode, selectExactModel } from './selection';

test('the model follows the default mode, then the chat’s record, a link and the user', async () => {
  const { chat, sentTo, stop } = await startTestChat();
  const selection = chat.selection.snapshot;
  // Without a catalogue, no mode resolves to a model.
  expect(selectAiMode(chat, 'code')).toBe(false);

  queryClient.setQueryData(queryKeys.userInit, await fetchUserInit());
  chat.catalogue.set(getModelsFromInit());
  const models = chat.catalogue.snapshot()?.models ?? [];
  const byDefault = selection().modelId;
  // Both differ from the default, so a fallback to it can't pass for a link's or user's choice.
  const [linked, picked] = models.filter(({ openrouter_id }) => openrouter_id !== byDefault);
  if (!linked || !picked) throw new Error('The catalogue is too small.');
  expect(models.map(({ openrouter_id }) => openrouter_id)).toContain(byDefault);

  const [exact = '', blank = ''] = await storeRows('chats', [
    { title: 'Exact', model_id: 'maker/stored', selection_type: 'exact_model' },
    { title: 'Blank', model_id: null, selection_type: 'mode' },
  ]);
  async function open(chatId: string) {
    openConversation(chat, chatId);
    await until(() => chatDetailOf(chat));
    return selection();
  }
  expect(await open(exact)).toMatchObject({ modelId: 'maker/stored', aiMode: null });
  // With no `model_id` in the record, the default replaces "maker/stored", left from the chat
  // before.
  expect(await open(blank)).toMatchObject({ modelId: byDefault, aiMode: 'fast' });

  // The prompt is needed: without one, `openEntry` never sets `isEntryPending`, and `finishEntry`
  // skips the settings.
  const entry = { chatId: exact, prompt: 'Hello', metadata: null, settings: { modelId: linked.id } };
  openEntry(chat, entry);
  finishEntry(chat, entry);
  // Reloaded records must not bring back "maker/stored", since the link set `source` to "visit".
  await queryClient.invalidateQueries({ queryKey: queryKeys.chats.all });
  expect(selection().modelId).toBe(linked.openrouter_id);

  selectExactModel(chat, picked);
  await until(() => sentTo(/settings$/).length > 0);
  // A single request: the link's model was selected but not saved.
  expect(sentTo(/settings$/)).toEqual([
    { model_id: picked.openrouter_id, selection_type: 'exact_model', ai_mode: null },
  ]);
  openConversation(chat, null);
  expect(selection()).toMatchObject({ modelId: byDefault, isAutoMode: false });
  await stop();
});
