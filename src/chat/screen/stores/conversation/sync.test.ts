/*
 * Checks that a chat picks up messages written elsewhere by refetching alone, when the app regains
 * focus and when the chat is reopened.
 */
import { focusManager } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { clientFor } from '@/services/session/supabase';
import { startTestChat, textsOf, until } from '@/testing/testChatSession';
import { storeRows } from '@/testing/testChats';
import { openConversation } from './openConversation';

test('a chat shows messages from elsewhere when the user returns to it, even without the socket', async () => {
  const { chat, stop } = await startTestChat();
  // Only a mounted client passes focus changes on to its queries.
  queryClient.mount();
  jest.spyOn(clientFor('sg').realtime, 'connect').mockImplementation();
  const [chatId = ''] = await storeRows('chats', [{ title: 'Festival' }]);
  const write = (content: string) => storeRows('messages', [{ chat_id: chatId, role: 'user', content }]);
  const untilShown = (...texts: string[]) => until(() => textsOf(chat).join() === texts.join());
  await write('one');
  openConversation(chat, chatId);
  await untilShown('one');

  // Focus has to be lost first, as only a change to focused triggers the refetch.
  focusManager.setFocused(false);
  await write('two');
  focusManager.setFocused(true);
  await untilShown('one', 'two');

  // Leaving ends the chat's observer. Reopening creates one with `staleTime: 0`, which refetches
  // despite the cached copy.
  openConversation(chat, null);
  await write('three');
  openConversation(chat, chatId);
  await untilShown('one', 'two', 'three');
  queryClient.unmount();
  await stop();
});
