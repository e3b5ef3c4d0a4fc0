import { createChatDraftStore } from '@/chat/composer/stores/chatDraft';
import { createChatMessageStore } from '@/chat/messages/stores/messageStore';
import { steerRun } from '@/turns/data/harnessControls';
import { createHarnessFollowUps } from './harnessFollowUps';

jest.mock('@/turns/data/harnessControls', () => ({ steerRun: jest.fn() }));

test.each([
  ['is done', { type: 'done' }, true, ['two\n\nthree'], 'typed'],
  ['is done, but nothing can be sent', { type: 'done' }, false, ['two\n\nthree'], 'two\n\nthree\n\ntyped'],
  ['fails', { type: 'error' }, true, [], 'two\n\nthree\n\ntyped'],
])('a run takes one of three follow-ups in, and %s', async (_, ending, canSend, sent, left) => {
  jest.mocked(steerRun).mockResolvedValue({ ok: true, gone: false });
  const draft = createChatDraftStore();
  const messages = createChatMessageStore();
  const sendNext = jest.fn(async (_text: string) => canSend);
  const followUps = createHarnessFollowUps({ draft, messages, sendNext, onError() {} });
  for (const text of ['one', 'two', 'three']) await followUps.send({ chatId: 'chat', runId: 'run' }, text);
  draft.type('typed');

  const [one, two] = messages.getMessages();
  followUps.frame({ type: 'steer', id: one?.id }, 'run');
  followUps.frame({ type: 'steer', id: two?.id }, 'another run');
  followUps.frame(ending, 'run');
  await followUps.settle();
  expect(messages.getMessages()).toMatchObject([{ content: 'one', harnessSteer: 'delivered' }]);
  expect([sendNext.mock.calls.flat(), draft.text()]).toEqual([sent, left]);
});
