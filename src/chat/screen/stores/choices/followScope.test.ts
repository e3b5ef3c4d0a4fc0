import { focusManager } from '@tanstack/react-query';
import { readOwnContexts } from '@/contexts/data/ownContexts';
import { projectToSelectedProject } from '@/contexts/data/selectableContexts';
import { createMeetingFromPaste } from '@/meetings/data/newMeetings';
import { callApi } from '@/services/callApi';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';
import { patch } from '@/services/watchStores';
import { startTestChat, until } from '@/testing/testChatSession';
import { openConversation } from '../conversation/openConversation';
import { followScope } from './followScope';
import { addToScope, removeFromScope, setScope } from './scope';

test('what a chat draws on has its present name, and leaves it with a word once it is deleted', async () => {
  const { chat, alerts, stop } = await startTestChat({ contexts: true });
  const [context] = await readOwnContexts();
  const { id } = await createMeetingFromPaste({ title: 'Crew', transcript_text: 'Asha: High at noon.' });
  if (!context) throw new Error('There is no context.');
  const stopFollowing = followScope(chat);
  setScope(chat, {
    contexts: [{ ...projectToSelectedProject(context, false), name: 'Old name' }],
    meetings: [{ id, title: 'Old title' }],
  });
  const names = () => {
    const { contexts, meetings } = chat.scope.snapshot();
    return [...contexts.map(({ name }) => name), ...meetings.map(({ title }) => title)].join();
  };
  await until(() => names() === `${context.name},Crew`);

  queryClient.mount();
  // On another device, a moment before the user comes back to this one.
  await callApi(apiPath`meetings/${id}`, { method: 'DELETE' });
  for (const isFocused of [false, true]) focusManager.setFocused(isFocused);
  await until(() => alerts.length > 0);
  expect([names(), alerts]).toMatchObject([
    context.name,
    [{ title: 'No longer available', message: 'Answers in this chat no longer draw on “Crew”.' }],
  ]);
  queryClient.unmount();
  stopFollowing();
  await stop();
});

test('a recipe that waits to be sent keeps its contexts, whichever chat is opened meanwhile', async () => {
  const { chat, stop } = await startTestChat({ contexts: true });
  const contexts = (await readOwnContexts()).slice(0, 2).map((one) => projectToSelectedProject(one, false));
  const [first, second] = contexts;
  const metadata = { id: 'r', name: 'Echo', icon: '', color: '', variables: [] };
  patch(chat.next, { recipe: { metadata, prompt: 'Repeat', contexts } });
  addToScope(chat, { contexts });
  openConversation(chat, 'another');
  expect(chat.scope.snapshot().contexts).toEqual([first, second]);

  removeFromScope(chat, 'contexts', first?.id ?? '');
  openConversation(chat, 'a third');
  expect(chat.scope.snapshot().contexts).toEqual([second]);
  await stop();
});
