/*
 * Plays a scripted run to a real chat session twice, to check that events which a joined run sends
 * again change nothing the second time. Ten numbered events build up a reply, its tool, two canvas
 * tabs and a status. The stream is then joined again with the same events plus an eleventh, and
 * finally by a second session, which shares the canvas store with the first.
 */
import { until } from '@/testing/testChatSession';
import { dataLine, startTurnService, textLine } from '@/testing/testTurnService';
import { subscribeDocumentChanges } from '@/turns/data/documentChanges';
import { createChatSession } from '../chatSession';
import { changeConversation } from '../conversation/conversation';
import { canvasCode } from '../features/canvasCode';
import { attachHarnessRun } from './joinRun';
import { recoverInterruptedTurn } from './recovery';
import { activeTurnStateOf } from './turn';

let service: Awaited<ReturnType<typeof startTurnService>>;
beforeAll(async () => {
  service = await startTurnService();
});
afterAll(() => service.stop());

/**
 * The title is also the `docId`, so the second "One" revises the first. Three page events
 * therefore give two tabs.
 */
const page = (title: string, code = `# ${title}`) => ({ type: 'doc', docId: title, name: title, code });
const tool = { tool_name: 'research.read_url', execution_id: 't1' };

const EVENTS = [
  dataLine({ type: 'run', runId: 'run', chatId: 'chat' }),
  textLine('Two lists.'),
  dataLine({ type: 'tool_start', ...tool }),
  dataLine({ type: 'tool_end', ...tool, success: true }),
  dataLine(page('One')),
  dataLine(page('Two')),
  dataLine(page('One', '# One, revised')),
  dataLine({ type: 'canvas', documentAction: 'deleted', canvasTabId: 'old' }),
  dataLine({ type: 'plan', todos: [{ content: 'Pack', status: 'completed' }] }),
  dataLine({ type: 'agent_status', message: 'Counting' }),
].map((event, index) => `id: ${index + 1}\n${event}`);

test('events that a joined run repeats have no effect the second time', async () => {
  const { chatCanvas } = canvasCode.store();
  const chat = createChatSession();
  changeConversation(chat, { chatId: 'chat' });
  chatCanvas.showChat('chat');
  const deletions = jest.fn();
  const stop = subscribeDocumentChanges(deletions);
  const replyNow = () => chat.messages.getMessages()[0];
  const tabs = () => chatCanvas.state.snapshot().workspace.tabs;
  // The stream's response is written but not ended, so the turn stays active until the test aborts
  // it.
  service.answer((response, { call }) =>
    call.includes('/stream/') ? response.write(EVENTS.join('')) : response.end('{}'),
  );

  attachHarnessRun(chat, 'run');
  await until(() => chat.interaction.snapshot().status === 'Counting' && tabs().length === 2);
  // With the tabs closed, a page event that took effect again would show up as a reopened tab.
  for (const { id } of tabs()) chatCanvas.closeTab(id);
  const before = { tools: replyNow()?.toolExecutions, interaction: chat.interaction.snapshot() };

  service.answer((response, { call }) =>
    call.includes('/stream/')
      ? response.write(
          [...EVENTS, `id: 11\n${dataLine({ type: 'reasoning_delta', content: 'Done' })}`].join(''),
        )
      : response.end('{}'),
  );
  await recoverInterruptedTurn(chat);
  // Event 11 comes after the ten repeated ones, so once its text is shown, those have been handled
  // too.
  await until(() => replyNow()?.reasoningContent === 'Done');
  expect({ tools: replyNow()?.toolExecutions, interaction: chat.interaction.snapshot() }).toEqual(before);
  expect(replyNow()?.content).toBe('Two lists.');
  expect(tabs()).toEqual([]);
  expect(deletions).toHaveBeenCalledTimes(1);
  activeTurnStateOf(chat)?.turn.stream?.abort();
  stop();

  // The same holds if the chat was left and is opened again.
  const visit = createChatSession();
  // This session's turn has accepted no events yet, so the closed tabs must stay closed without
  // the first turn's `lastEventId`.
  changeConversation(visit, { chatId: 'chat' });
  attachHarnessRun(visit, 'run');
  await until(() => visit.messages.getMessages()[0]?.reasoningContent === 'Done');
  expect(tabs()).toEqual([]);
  activeTurnStateOf(visit)?.turn.stream?.abort();
});
