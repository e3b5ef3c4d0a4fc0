/*
 * Changes chats and folders through the API and reads the result from the tables, as the app does.
 * The first test follows one chat from its creation to its deletion, and each step builds on the
 * state that the previous one left. The others check that a second user is kept out of a chat by
 * each route and by the tables, and that a long history can be read in pages.
 */
import { testClients } from '../../testClients';

const { call, createUser, signIn } = testClients();

test('chats are created, moved, named and deleted through the API, and listed from the tables', async () => {
  const { supabase, headers } = await signIn(await createUser());
  const ask = async (method: string, path: string, body?: object) =>
    (await call(method, `/api/${path}`, body, headers)).body;
  const list = () => supabase.from('chats').select('id,title,chat_folders(folder_id)', { count: 'exact' });
  // `!inner` drops chats without a matching folder row. Without it, they would be returned with an
  // empty list of folders, and the checks for an empty result below would fail.
  const inFolder = (id: string) =>
    supabase.from('chats').select('id,chat_folders!inner(folder_id)').eq('chat_folders.folder_id', id);

  const folder = await ask('POST', 'chat-folders', { name: ' Trips ' });
  const contexts = [{ id: 'c1', name: 'Ferry timetables' }];
  await ask('PATCH', `chat-folders/${folder.id}/defaults`, { default_contexts: contexts });
  // The empty title is replaced by the standard one, and the chat starts with the contexts of its
  // folder.
  const { chat } = await ask('POST', 'chats', { title: '', folder_id: folder.id });
  expect(chat).toMatchObject({ title: 'New Chat', folder_id: folder.id, selected_projects: contexts });
  expect((await ask('GET', 'chat-folders')).folders).toEqual([
    { id: folder.id, name: 'Trips', chat_count: 1, default_context_count: 1 },
  ]);

  const userMessage = 'Can you tell me why the sea is salty? I asked my teacher.';
  // No message is stored yet, so the title comes from the text in the request. The polite opening
  // and the second sentence are left out.
  expect(await ask('POST', `chats/${chat.id}/title`, { userMessage })).toEqual({
    title: 'Tell me why the sea is salty',
  });
  expect(await list()).toMatchObject({
    count: 1,
    data: [{ title: 'Tell me why the sea is salty', chat_folders: [{ folder_id: folder.id }] }],
  });

  // Null takes the chat out of its folder, which also has to remove its row in `chat_folders`, the
  // table that the app filters by.
  await ask('PATCH', `chats/${chat.id}`, { folder_id: null });
  expect((await inFolder(folder.id)).data).toEqual([]);
  await ask('PATCH', `chats/${chat.id}`, { folder_id: folder.id });
  expect((await inFolder(folder.id)).data).toHaveLength(1);
  await ask('DELETE', `chat-folders/${folder.id}`);
  // Deleting the folder keeps the chat, now without a folder.
  expect((await list()).data).toMatchObject([{ chat_folders: [] }]);

  const settings = { selection_type: 'exact_model', model_id: 'halden/swift-3' };
  expect((await ask('PATCH', `chats/${chat.id}/settings`, settings)).chat).toMatchObject(settings);
  // `user_id` is a column of the table but no setting. If it were accepted, a chat could be handed
  // to another user.
  expect(await ask('PATCH', `chats/${chat.id}/settings`, { user_id: 'x' })).toMatchObject({
    code: 'INVALID_FIELD',
  });

  // Gives the deletion below a message to remove along with the chat.
  await supabase.from('messages').insert({ chat_id: chat.id, content: 'Hello' });
  await ask('DELETE', `chats/${chat.id}`);
  expect((await list()).count).toBe(0);
  expect((await supabase.from('messages').select()).data).toEqual([]);
});

test('users can’t read or change the chats and folders of others', async () => {
  const owner = await signIn(await createUser({ workspace: true }));
  const stranger = await signIn(await createUser());
  // Needs a chat that lies in a folder, so that the chat and the folder can both be tried by the
  // stranger.
  const { data } = await owner.supabase
    .from('chats')
    .select('id,folder_id')
    .not('folder_id', 'is', null)
    .limit(1)
    .single();
  const message = await owner.supabase
    .from('messages')
    .select('id')
    .eq('chat_id', data?.id)
    .limit(1)
    .single();

  // The ids exist, but belong to the owner. Several bodies are empty or incomplete, so the 404
  // also shows that access is checked before the content of the request.
  const refusals = [
    ['PATCH', `chats/${data?.id}`, { folder_id: null }],
    ['DELETE', `chats/${data?.id}`],
    ['POST', `chats/${data?.id}/title`, {}],
    ['PATCH', `chats/${data?.id}/settings`, {}],
    ['GET', `chat-folders/${data?.folder_id}/defaults`],
    ['POST', 'chats', { folder_id: data?.folder_id }],
    ['POST', 'chat/report', { chat_id: data?.id, message_id: message.data?.id, reason: 'Spam' }],
    ['POST', 'chat/harness', { chatId: data?.id, message: 'Hello' }],
    ['POST', 'agent', { chatId: data?.id, messages: [] }],
  ] as const;
  for (const [method, path, body] of refusals) {
    // The path is part of the comparison so that a failure names the route.
    expect([path, (await call(method, `/api/${path}`, body, stranger.headers)).status]).toEqual([path, 404]);
  }
  expect((await stranger.supabase.from('messages').select()).data).toEqual([]);
  const intrusion = await stranger.supabase.from('messages').insert({ chat_id: data?.id, content: 'Hello' });
  // The PostgreSQL code for a violated foreign key: to the stranger, the chat seems not to exist.
  expect(intrusion.error?.code).toBe('23503');
  // The app creates the ids of new chats itself, and marks them with `chatMinted`. This mustn't give access to another
  // user's chat.
  const minted = { chatId: data?.id, chatMinted: true, message: 'Hello' };
  expect((await call('POST', '/api/chat/harness', minted, stranger.headers)).status).toBe(404);
});

test('a user can have a history of any size, with times in microseconds', async () => {
  const { supabase } = await signIn(await createUser({ history: { chats: 40, messages: 200 } }));
  const newest = await supabase
    .from('chats')
    .select('id', { count: 'exact' })
    .order('updated_at', { ascending: false });
  expect(newest.count).toBe(40);
  const rows = () => supabase.from('messages').select('id,created_at').eq('chat_id', newest.data?.[0]?.id);
  // Reads a first page of 51 of the 200 messages, which leaves 149 for the query below.
  const { data } = await rows().order('created_at', { ascending: false }).limit(51);
  expect(data).toHaveLength(51);
  const last = data?.at(-1);
  // A message is older if its time is earlier, or if its time is equal and its id is smaller. The
  // second part keeps messages with the same time from being skipped between pages.
  const older = `created_at.lt.${last?.created_at},and(created_at.eq.${last?.created_at},id.lt.${last?.id})`;
  expect((await rows().or(older)).data).toHaveLength(149);
  // A JavaScript `Date` holds only milliseconds. Times that went through it would lose three
  // digits and no longer equal the stored ones in the query above.
  expect(last?.created_at).toMatch(/\.\d{6}\+00:00$/);
});
