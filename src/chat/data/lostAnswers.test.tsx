/*
 * Makes real writes against a test service that is told to drop an answer, and then checks what is
 * stored or returned. Each test prepares its data, calls `loseAnswer` for the path of the write,
 * and then writes through the hook that the app itself uses. A write that was carried out twice
 * would show up as an extra row or a different summary.
 */
import { randomUUID } from 'node:crypto';
import { waitFor } from '@testing-library/react-native';
import { useSkills } from '@/chat/composer/skills/data/skills';
import { useSaveChatToContexts, useSaveOutputToContexts } from '@/contexts/data/saveToContexts';
import { callApi } from '@/services/callApi';
import { fetchAsUser } from '@/services/fetchAsUser';
import { asRecord, asRecords } from '@/services/parse';
import { type ApiPath, apiPath } from '@/services/requests';
import { renderDataHook } from '@/testing/renderUi';
import { storeRows } from '@/testing/testChats';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { createChat, useUpdateChat } from './chats';
import { useChatFolders } from './folders';

// The service has carried out a request, but its response was lost. The retry must not do the same again.

let user: { id: string };
beforeAll(prepareQueries);
// A new user for each test starts without the folders and drafts of earlier tests, and the fault
// is tied to that user's id.
beforeEach(async () => {
  user = await signInNewUser({ contexts: true });
});

const render = <Result,>(hook: () => Result) => renderDataHook(hook, { user }).result;
/**
 * Asks the service directly, so the result doesn't depend on what the app has cached.
 */
const read = async (path: ApiPath, list: string) => asRecords((await callApi(path))[list], asRecord);

const loseAnswer = (path: string) =>
  prepareService('/local/faults', { for: user.id, path, loseAnswer: true });

test('a folder is created only once', async () => {
  const folders = render(useChatFolders);
  // The first load uses the same path as the creation, so it has to be over before the fault is
  // set.
  await waitFor(() => expect(folders.current.isLoading).toBe(false));
  await loseAnswer('/api/chat-folders');
  await folders.current.createFolder('Tides');
  // An array in `toMatchObject` must also have the same length, so a second folder would fail the
  // test.
  expect(await read(apiPath`chat-folders`, 'folders')).toMatchObject([{ name: 'Tides' }]);
});

test('a chat is renamed', async () => {
  const { id } = await createChat({});
  await loseAnswer('/backend/sg/rest/v1/chats');
  const rename = render(useUpdateChat).current.mutateAsync;
  expect(await rename({ chatId: id, updates: { title: 'Tides' } })).toMatchObject({ title: 'Tides' });
});

test('a chat and a reply are added to the context only once', async () => {
  const { id: chatId } = await createChat({ title: 'Tides' });
  await storeRows('messages', [{ chat_id: chatId, role: 'user', content: 'When is high water?' }]);
  const [context] = await read(apiPath`projects`, 'projects');
  const projectIds = [String(context?.id)];
  const documents = () => read(apiPath`projects/${projectIds[0] ?? ''}/documents`, 'documents');
  // Counted first, so the check at the end doesn't rely on the context being empty.
  const before = (await documents()).length;

  await loseAnswer('/api/context/save-output');
  const message = { id: randomUUID(), role: 'assistant' as const, content: 'High at noon.' };
  const { summary } = await render(useSaveOutputToContexts).current.mutateAsync({ projectIds, message });
  // The first attempt has saved the reply, so the repeated one finds it there and reports a
  // duplicate, not a failure.
  expect(summary).toMatchObject({ duplicates: 1, failed: 0 });

  await loseAnswer('/api/context/save-chat');
  const saved = await render(useSaveChatToContexts).current.mutateAsync({ projectIds, chatId });
  expect(saved).toEqual({ queued: 1, skipped: 0 });
  // One document for the reply and one for the chat. A repeated save would add a third.
  expect(await documents()).toHaveLength(before + 2);
});

test('a draft becomes a skill', async () => {
  const turn = { chatId: randomUUID(), chatMinted: true, message: 'Write a skill' };
  // Reading the whole text waits for the end of the turn, which has to leave a draft behind.
  await (await fetchAsUser(apiPath`chat/harness`, { body: turn })).text();
  const skills = render(useSkills);
  await waitFor(() => expect(skills.current.drafts).toHaveLength(1));
  await loseAnswer('/api/skills');
  await skills.current.accept.mutateAsync(skills.current.drafts[0]?.id ?? '');
  await waitFor(() => expect(skills.current.drafts).toEqual([]));
});
