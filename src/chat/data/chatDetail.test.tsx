/*
 * Tests how a chat's message list loads, grows, reloads and fails, through the real query and a
 * test service. Each test signs in a new user, stores numbered messages and renders the query in a
 * hook. As a message's text is its number, the shown list can be checked as a range such as "101
 * to 150". The query client is shared, so it is emptied after each test.
 */
import { useQuery } from '@tanstack/react-query';
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { QueryProvider } from '@/services/QueryProvider';
import { queryClient } from '@/services/queryClient';
import { storeRows, timeAt } from '@/testing/testChats';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { chatDetailQuery, loadOlderMessages } from './chatDetail';

let user: { id: string };
beforeAll(prepareQueries);
beforeEach(async () => {
  user = await signInNewUser();
});
afterEach(() => queryClient.clear());

/**
 * `to` is excluded: 0 to 151 stores the messages 0 to 150.
 */
const storeMessages = (chat_id: string, from: number, to: number) =>
  storeRows(
    'messages',
    Array.from({ length: to - from }, (_, index) => ({
      chat_id,
      content: String(from + index),
      created_at: timeAt(from + index),
      harness_metadata: { closing: from + index },
    })),
  );

async function openChat(messageCount: number) {
  const [chatId = ''] = await storeRows('chats', [{ title: 'Tides' }]);
  await storeMessages(chatId, 0, messageCount);
  const chat = renderHook(
    () => ({
      data: useQuery(chatDetailQuery(chatId)).data,
      loadOlderMessages: () => loadOlderMessages(chatId),
    }),
    { wrapper: QueryProvider },
  ).result;
  await waitFor(() => expect(chat.current.data).toBeDefined());
  // Reads the hook's current result on each call, so `waitFor` can repeat it until the list has
  // changed.
  const shownRange = () => {
    const { messages = [], hasOlderMessages } = chat.current.data ?? {};
    const numbers = messages.map(({ content }) => Number(content));
    // A gap, a duplicate or a wrong order fails here: 5, 6, 8 is compared with 5, 6, 7.
    expect(numbers).toEqual(numbers.map((_, index) => (numbers[0] ?? 0) + index));
    return `${numbers[0]} to ${numbers.at(-1)}${hasOlderMessages ? ', more before' : ''}`;
  };
  const reload = () => queryClient.invalidateQueries(chatDetailQuery(chatId));
  return { chatId, chat, shownRange, reload };
}

test('a chat opens with its newest page, grows upwards, and reloads as it is shown', async () => {
  const { chatId, chat, shownRange, reload } = await openChat(151);
  expect(chat.current.data).toMatchObject({ title: 'Tides', selection_type: 'mode' });
  // A page has 50 messages, so the newest of 151 begins at 101.
  expect(shownRange()).toBe('101 to 150, more before');
  await act(chat.current.loadOlderMessages);
  await waitFor(() => expect(shownRange()).toBe('51 to 150, more before'));

  await storeMessages(chatId, 151, 170);
  await act(reload);
  // The reload goes back to 51, the oldest message loaded so far, and not just one page from the
  // new end.
  await waitFor(() => expect(shownRange()).toBe('51 to 169, more before'));

  // The next page begins at 1 and leaves only message 0. Once that is loaded, a further call
  // returns without a request.
  for (const next of ['1 to 169, more before', '0 to 169', '0 to 169']) {
    await act(chat.current.loadOlderMessages);
    await waitFor(() => expect(shownRange()).toBe(next));
  }
});

test('a reload and an older page that load at the same time lose neither new nor old messages', async () => {
  const { chatId, chat, shownRange, reload } = await openChat(120);
  await storeMessages(chatId, 120, 121);
  const path = '/backend/sg/rest/v1/messages';
  // The delay keeps the requests running long enough to overlap.
  await prepareService('/local/faults', { for: user.id, path, delay: 100, times: 2 });
  await act(async () => {
    void reload();
    // Both calls start from the same oldest message, 70, so together they may add only one page,
    // down to 20. Message 120 comes from the reload, which is stopped for the older page and then
    // restarted.
    await Promise.all([chat.current.loadOlderMessages(), chat.current.loadOlderMessages()]);
  });
  await waitFor(() => expect(shownRange()).toBe('20 to 120, more before'));
});

test('a failure is reported, and the shown messages stay', async () => {
  const { chat, shownRange } = await openChat(60);
  // The request is repeated once, so it has to fail twice.
  const fault = { for: user.id, path: '/backend', times: 2, status: 500, message: 'Not now' };
  await prepareService('/local/faults', fault);
  // The error is turned into a result, so that `act` finishes and the message can be checked.
  const failure = await act(() => chat.current.loadOlderMessages().catch((error: Error) => error));
  expect(failure).toMatchObject({ message: 'Not now' });
  expect(shownRange()).toBe('10 to 59, more before');
});

test('a database without the newer columns still shows its chats', async () => {
  const { chatId, shownRange } = await openChat(2);
  // Without this, the fetch below could be answered from the cache.
  queryClient.clear();
  await prepareService('/local/faults', {
    for: user.id,
    path: '/backend/sg/rest/v1/messages',
    status: 400,
    message: 'column messages.harness_metadata does not exist',
  });
  // The error names a newer column, so the messages are read again without those columns. They
  // were stored with a `closing` value, so null shows that the shorter list was used.
  const { messages } = await queryClient.fetchQuery(chatDetailQuery(chatId));
  expect(messages.map(({ content, harness_metadata }) => [content, harness_metadata])).toEqual([
    ['0', null],
    ['1', null],
  ]);
  expect(shownRange()).toBe('0 to 1');
});
