/*
 * Checks that the selected contexts and meetings keep up with their records, through renaming,
 * deletion and loss of access. The first three tests run `followScope` on a test chat, put items
 * into its scope, and poll with `until`, because queries and alerts finish in their own time. A
 * deselection comes before its alert, since removed items are collected for 1500 ms first. The
 * last test leaves `followScope` out and takes a waiting recipe's contexts from chat to chat.
 */
import { focusManager } from '@tanstack/react-query';
import { fetchFolderDefaults } from '@/chat/data/folders';
import { readOwnContexts } from '@/contexts/data/ownContexts';
import { projectToSelectedProject } from '@/contexts/data/selectableContexts';
import { createMeetingFromPaste } from '@/meetings/data/newMeetings';
import { callApi } from '@/services/callApi';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';
import { wait } from '@/services/timing';
import { patch } from '@/services/watchStores';
import { startTestChat, until } from '@/testing/testChatSession';
import { openConversation, startNewChat } from '../conversation/openConversation';
import { followScope } from './followScope';
import { addToScope, applyFolderDefaults, chooseFolder, removeFromScope, setScope } from './scope';

test('selected contexts and meetings show their latest state, and are deselected with an alert once deleted', async () => {
  const { chat, alerts, stop } = await startTestChat({ contexts: true });
  const [context] = await readOwnContexts();
  const { id } = await createMeetingFromPaste({ title: 'Crew', transcript_text: 'Asha: High at noon.' });
  if (!context) throw new Error('There is no context.');
  const stopFollowing = followScope(chat);
  // The old names and the count of 99 differ from the records, so the check further down can only
  // pass once the fetched records have overwritten them.
  setScope(chat, {
    contexts: [{ ...projectToSelectedProject(context, false), name: 'Old name', documentCount: 99 }],
    meetings: [{ id, title: 'Old title' }],
  });
  const names = () => {
    const { contexts, meetings } = chat.scope.snapshot();
    return [
      ...contexts.map(({ name, documentCount }) => `${name} ${documentCount}`),
      ...meetings.map(({ title }) => title),
    ].join();
  };
  await until(() => names() === `${context.name} ${context.document_count},Crew`);

  // A mounted client listens to the focus manager. Without this, the change of focus below would
  // refetch nothing.
  queryClient.mount();
  // The meeting is deleted on another device, right before the user returns to this one.
  await callApi(apiPath`meetings/${id}`, { method: 'DELETE' });
  // The focus manager reports only changes, so the focus has to be lost before it can return.
  // `refetchOnWindowFocus: 'always'` then refetches even fresh records.
  for (const isFocused of [false, true]) focusManager.setFocused(isFocused);
  await until(() => alerts.length > 0);
  // The alert says “Crew”, not “Old title”: the name is read from the scope after the renaming and
  // just before the removal.
  expect([names(), alerts]).toMatchObject([
    `${context.name} ${context.document_count}`,
    [{ title: 'No longer available', message: 'Answers in this chat no longer draw on “Crew”.' }],
  ]);
  queryClient.unmount();
  stopFollowing();
  await stop();
});

test('a shared context is deselected with an alert when its owner takes the access away', async () => {
  const { chat, alerts, fault, stop } = await startTestChat({ contexts: true });
  const [context] = await readOwnContexts();
  if (!context) throw new Error('There is no context.');
  // The fault is set before following starts, so that the first read of the record is already
  // refused.
  await fault({ path: `/api/contexts/${context.id}`, status: 403, code: 'CONTEXT_ACCESS_REVOKED' });
  const stopFollowing = followScope(chat);
  setScope(chat, { contexts: [projectToSelectedProject(context, true)] });
  await until(() => alerts.length > 0);
  expect([chat.scope.snapshot().contexts, alerts]).toMatchObject([[], [{ title: 'No longer available' }]]);
  stopFollowing();
  await stop();
});

test('a deleted context of a folder is reported once, and can be removed from the folder', async () => {
  const { chat, alerts, stop } = await startTestChat({ contexts: true });
  const [context] = await readOwnContexts();
  if (!context) throw new Error('There is no context.');
  // The random id belongs to no record, so each attempt to follow this context finds it gone.
  const gone = { ...projectToSelectedProject(context, false), id: crypto.randomUUID(), name: 'Crew' };
  const { id } = await callApi(apiPath`chat-folders`, { body: { name: 'Festival' } });
  const path = apiPath`chat-folders/${String(id)}/defaults`;
  await callApi(path, { method: 'PATCH', body: { default_contexts: [gone] } });

  const stopFollowing = followScope(chat);
  // Each new chat selects the missing context again. In the second round an alert already exists,
  // so only the wait for empty contexts still holds the loop up.
  for (const _ of ['first chat', 'second chat']) {
    startNewChat(chat);
    chooseFolder(chat, String(id));
    applyFolderDefaults(chat, [gone]);
    await until(() => chat.scope.snapshot().contexts.length === 0);
    await until(() => alerts.length > 0);
  }
  // Longer than the 1500 ms for which removals are collected, so a second alert would have
  // appeared by now.
  await wait(2000);
  expect(alerts).toHaveLength(1);
  alerts[0]?.buttons?.find(({ text }) => text === 'Remove from the folder')?.onPress?.();
  await until(async () => (await fetchFolderDefaults(String(id))).default_contexts.length === 0);
  stopFollowing();
  await stop();
});

test('a waiting recipe keeps its contexts when another chat is opened', async () => {
  const { chat, stop } = await startTestChat({ contexts: true });
  const contexts = (await readOwnContexts()).slice(0, 2).map((one) => projectToSelectedProject(one, false));
  const [first, second] = contexts;
  const metadata = { id: 'r', name: 'Echo', icon: '', color: '', variables: [] };
  // The same contexts go into the recipe and the scope, as the recipe is what carries them into
  // the next chat.
  patch(chat.next, { recipe: { metadata, prompt: 'Repeat', contexts } });
  addToScope(chat, { contexts });
  openConversation(chat, 'another');
  expect(chat.scope.snapshot().contexts).toEqual([first, second]);

  // The removal must outlast another change of chat. If the recipe still brought the first context
  // along, it would be back in the third chat.
  removeFromScope(chat, 'contexts', first?.id ?? '');
  openConversation(chat, 'a third');
  expect(chat.scope.snapshot().contexts).toEqual([second]);
  await stop();
});
