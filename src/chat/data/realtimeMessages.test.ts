/*
 * Checks that an open chat takes over messages which the service reports. The first group passes
 * plain rows to the merge functions. The second uses a real channel: each test signs in a new
 * user, loads an empty chat into the cache and keeps it observed, then follows it, stores rows and
 * waits until the cache shows them. Since rows can arrive through the channel or through a reload,
 * the helpers wait for running loads before a test goes on.
 */
import { QueryObserver } from '@tanstack/react-query';
import { waitFor } from '@testing-library/react-native';
import { queryClient } from '@/services/queryClient';
import { supabase } from '@/services/session/supabase';
import { wait } from '@/services/timing';
import { storeRows, timeAt } from '@/testing/testChats';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { type ChatDetail, chatDetailQuery, type MessageRow } from './chatDetail';
import {
  type ChangedRow,
  followChatMessages,
  mergeRealtimeMessageRow,
  mergeRowChange,
} from './realtimeMessages';

/**
 * The padding gives the last group its 12 digits, so 8 becomes `000000000008`. The ids have to
 * pass `isUuid`, because any other id counts as local.
 */
const uuid = (last: number) => `0b8e6e5c-8f0e-4b7a-9d55-${String(last).padStart(12, '0')}`;

const message = (id: string, content: string, rest: Partial<MessageRow> = {}): MessageRow => ({
  id,
  chat_id: 'chat',
  role: 'user',
  content,
  model_used: null,
  attachments: null,
  created_at: timeAt(5),
  voice_metadata: null,
  recipe_metadata: null,
  harness_metadata: null,
  ...rest,
});

describe('a changed row is merged into the messages that are shown', () => {
  const stored = message(uuid(1), 'Hello', {
    model_used: 'reef-1',
    recipe_metadata: { id: 'r1' },
    harness_metadata: { closing: { note: 'Done', at: 1 } },
  });
  // Both have the same role and text, so a stored "Again" could match either of them.
  const [first, last] = [message('temp-1', 'Again'), message('temp-2', 'Again')];
  const shown = [first, stored, last];
  const file = { type: 'file', url: '/tides.pdf', name: 'tides.pdf', mimeType: 'application/pdf' } as const;

  // The first row has the keys of `closing` in another order, which must not count as a change.
  // The second has a text that no local message has, so it can't be taken for one of those.
  test.each<[string, ChangedRow]>([
    ['an unchanged row', { ...stored, harness_metadata: { closing: { at: 1, note: 'Done' } } }],
    ['an update of a message that isn’t shown', message(uuid(3), 'Elsewhere')],
    ['an update without its content', { ...message(uuid(1), ''), content: null }],
  ])('%s changes nothing', (_, row) => {
    // `toBe` matters here: `mergeRowChange` compares the lists by identity to decide whether it
    // can return the old detail.
    expect(mergeRealtimeMessageRow(shown, row, 'UPDATE')).toBe(shown);
  });

  test('an update without a time or a harness record keeps the old ones, and changes no other message', () => {
    // The row's model and recipe are null as well, but these do replace the old values. Only the
    // time and the harness record fall back to what was stored.
    const row = { ...message(uuid(1), 'Hello there'), attachments: [file], created_at: null };
    const merged = mergeRealtimeMessageRow(shown, row, 'UPDATE');
    const { created_at, harness_metadata } = stored;
    expect(merged).toEqual([first, { ...row, created_at, harness_metadata }, last]);
    // `toEqual` would accept copies. This looks the messages up by identity, and a copy would give
    // undefined instead of its id.
    expect([merged[0], merged[2]].map((kept) => shown.find((old) => old === kept)?.id)).toEqual([
      'temp-1',
      'temp-2',
    ]);
  });

  // The search runs from the end, so the first row takes the place of `temp-2`. That message then
  // has a UUID and no longer matches, which leaves `temp-1` for the second row.
  test('messages that were shown before they were stored get their ids, beginning with the newest', () => {
    const [newer, older] = [uuid(8), uuid(9)].map((id) => message(id, 'Again', { created_at: timeAt(9) }));
    const ids = (messages: MessageRow[]) => messages.map(({ id }) => id);
    const once = mergeRealtimeMessageRow(shown, newer ?? first, 'INSERT');
    expect(ids(once)).toEqual(['temp-1', uuid(1), uuid(8)]);
    expect(ids(mergeRealtimeMessageRow(once, older ?? first, 'INSERT'))).toEqual([uuid(9), uuid(1), uuid(8)]);
  });

  test.each([
    ['that arrives late is inserted by its time', timeAt(6), 'a c b'],
    ['without a time is added at the end', null, 'a b c'],
    ['from history that isn’t loaded is ignored', timeAt(1), 'a b'],
  ])('a new row %s', (_, created_at, expected) => {
    // The loaded messages have the times 5 and 7, and the cursor is at 5. So a row at 6 belongs
    // between them, and a row at 1 belongs to an older page. A row without a time can't be
    // compared and goes to the end.
    const messages = [message(uuid(1), 'a'), message(uuid(2), 'b', { created_at: timeAt(7) })];
    const historyCursor = { createdAt: timeAt(5), id: uuid(1) };
    const detail: ChatDetail = {
      id: 'chat',
      user_id: 'maya',
      title: '',
      is_starred: false,
      created_at: timeAt(0),
      updated_at: timeAt(0),
      folder_id: null,
      model_id: null,
      selection_type: 'mode',
      ai_mode: null,
      selected_projects: null,
      selected_meetings: null,
      selected_meeting_people: null,
      messages,
      hasOlderMessages: true,
      historyCursor,
    };
    const row = { ...message(uuid(3), 'c'), created_at };
    const merged = mergeRowChange(detail, { kind: 'INSERT', row });
    expect(merged.messages.map(({ content }) => content).join(' ')).toBe(expected);
    // An inserted row must not move the cursor, as the next older page is loaded from there.
    expect(merged.historyCursor).toBe(historyCursor);
  });
});

describe('an open chat stays in sync with the service', () => {
  let chatId: string;
  let userId: string;
  let leaveScreen = () => {};
  beforeAll(prepareQueries);
  beforeEach(async () => {
    userId = (await signInNewUser()).id;
    [chatId = ''] = await storeRows('chats', [{ title: 'Tides' }]);
    // The chat has to be in the cache first, because a change is merged only into data that
    // exists.
    await queryClient.fetchQuery(chatDetailQuery(chatId));
    // An observer makes the query active. Without one, invalidating it would mark it as outdated
    // but load nothing.
    leaveScreen = new QueryObserver(queryClient, chatDetailQuery(chatId)).subscribe(() => {});
  });
  afterEach(() => {
    leaveScreen();
    queryClient.clear();
  });

  const store = (content: string, rest: object = {}) =>
    storeRows('messages', [{ chat_id: chatId, content, ...rest }]);
  const shown = () =>
    queryClient
      .getQueryData(chatDetailQuery(chatId).queryKey)
      ?.messages.map(({ content }) => content)
      .join(' ');

  const systemMessage = () => new Promise((resolve) => supabase.getChannels()[0]?.on('system', {}, resolve));

  // The callback given to `followChatMessages` reads this set at each change, so a test can begin
  // or end streaming while the channel is open.
  const streamingIds = new Set<string>();
  let leave = () => {};
  afterEach(() => leave());

  // Returns as soon as the channel has joined, perhaps before Supabase reports changes.
  // `toMatchObject` also compares the length, so exactly one channel may exist.
  async function join() {
    leave = followChatMessages(chatId, (id) => streamingIds.has(id));
    await waitFor(() => expect(supabase.getChannels()).toMatchObject([{ state: 'joined' }]));
    await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  }

  async function follow() {
    await join();
    // The system message may have come before this listener was added, so the wait ends after a
    // second at the latest. The load that the message starts is awaited next.
    await Promise.race([systemMessage(), wait(1000)]);
    await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  }

  test('a message that is stored after joining but before changes are reported isn’t missed', async () => {
    await join();
    await store('one');
    await waitFor(() => expect(shown()).toBe('one'));
  });

  test('a channel that the server has closed is joined again', async () => {
    await follow();
    await prepareService('/local/closed-channels', { for: userId });
    await store('one');
    // The first message may come from the reload after joining again. The second shows that the
    // new channel also reports changes.
    await waitFor(() => expect(shown()).toBe('one'));
    await store('two');
    await waitFor(() => expect(shown()).toBe('one two'));
  });

  test('a stored message appears, and one that is streaming is only updated by its stream', async () => {
    // The number is below 1e12, so it fits the 12 digits of `uuid`. It is random because the row
    // is really stored, and a fixed id could already exist there.
    const streamingId = uuid(Math.floor(Math.random() * 1e12));
    streamingIds.add(streamingId);
    await follow();
    const channels = supabase.getChannels();
    await store('streaming', { id: streamingId });
    await store('one');
    await waitFor(() => expect(shown()).toBe('one'));

    streamingIds.clear();
    await supabase.from('messages').update({ content: 'complete' }).eq('id', streamingId);
    await store('two');
    // An update of a message that isn't in the list adds nothing.
    await waitFor(() => expect(shown()).toBe('one two'));
    expect(supabase.getChannels()).toEqual(channels);
  });

  test('an update of a message with many files, which Supabase leaves out, keeps the files', async () => {
    await follow();
    // Nine URLs of 300 characters make 2,700, so that the column is large. If the update lacks it,
    // the chat is reloaded, as merging the row would lose the files.
    const url = 'https://files.example/'.padEnd(300, 'x');
    const files = Array.from({ length: 9 }, () => ({ type: 'image', url, name: '', mimeType: '' }));
    const [id] = await store('photos', { attachments: files });
    await waitFor(() => expect(shown()).toBe('photos'));
    await supabase.from('messages').update({ model_used: 'reef-1' }).eq('id', id);
    const read = () => queryClient.getQueryData(chatDetailQuery(chatId).queryKey)?.messages[0];
    // The nine files were there before the update too, so wait for the new model before counting
    // them.
    await waitFor(() => expect(read()?.model_used).toBe('reef-1'));
    expect(read()?.attachments).toHaveLength(9);
  });

  // Both channels have the same name, as it is made from the chat's id, and nothing waits between
  // leaving and following.
  test('returning to a chat immediately doesn’t reuse the channel that is closing', async () => {
    await follow();
    leave();
    await follow();
    await store('one');
    await waitFor(() => expect(shown()).toBe('one'));
  });

  test('messages from before the channel was open are loaded each time it opens', async () => {
    await store('one');
    // Nobody follows the chat yet, so the cache doesn't know of the stored message.
    expect(shown()).toBe('');
    await follow();
    await waitFor(() => expect(shown()).toBe('one'));

    await supabase.realtime.disconnect();
    await store('two');
    supabase.realtime.connect();
    await waitFor(() => expect(shown()).toBe('one two'));
  });

  test('a load that began before a message was stored doesn’t remove it', async () => {
    await follow();
    const send = globalThis.fetch;
    let answers = 0;
    let deliver = () => {};
    const delivery = new Promise<void>((resolve) => {
      deliver = resolve;
    });
    // Requests are answered at once, but the answers are held back until `deliver` is called. So
    // they show the chat as it was before "one" was stored.
    const network = jest.spyOn(globalThis, 'fetch').mockImplementation(async (...request) => {
      const response = await send(...request);
      answers++;
      await delivery;
      return response;
    });
    const loaded = queryClient.fetchQuery({ ...chatDetailQuery(chatId), staleTime: 0 });
    // Both answers of this load must have been read before the message is stored, or they could
    // contain it.
    await waitFor(() => expect(answers).toBe(2));
    network.mockRestore();

    await store('one');
    await waitFor(() => expect(shown()).toBe('one'));
    deliver();
    await loaded;
    // The late answer lacks "one" and replaces the cached messages. The change is applied again
    // after the load, which brings the message back.
    await waitFor(() => expect(shown()).toBe('one'));
  });
});
