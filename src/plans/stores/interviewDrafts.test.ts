/*
 * Takes the answers to one interview through a failed send and a repeated one in a test chat. The
 * drafts must survive the failure, a second submission must not queue a second message, and the
 * drafts may go only after the outbox is empty.
 */
import { outbox } from '@/chat/messages/stores/outbox';
import { chatIdOf } from '@/chat/screen/stores/conversation/conversation';
import { findDockedInterview, submitPlanInterview } from '@/chat/screen/stores/features/planInterview';
import { say } from '@/chat/screen/stores/send/say';
import { sendAgain } from '@/chat/screen/stores/send/unsentMessages';
import { isBusy } from '@/chat/screen/stores/turn/turn';
import { startTestChat, until, untilSettled } from '@/testing/testChatSession';
import { extractPlanInterviewFromContent, type PlanInterviewPayload } from '@/turns/data/marks/planQuestions';
import { collectAnswers, summarizeInterview } from '../data/questions/answerDrafts';
import { interviewDraftsOf } from './interviewDrafts';

jest.setTimeout(30_000);

test('answers to an interview are stored until the service has them, and sent only once', async () => {
  const { chat, fault, stop, sentTo } = await startTestChat();
  await say(chat, 'roadmap');
  await untilSettled(chat);
  const reply = findDockedInterview(chat.messages.getMessages());
  const interview = extractPlanInterviewFromContent(reply?.content ?? '') as PlanInterviewPayload;
  // A function, so that each check looks the drafts up again by the chat's current id.
  const drafts = () => interviewDraftsOf(chatIdOf(chat), interview);
  drafts().set({ berth: { selected: [], text: 'In Lunna', files: [] } });
  const submit = () => {
    const result = collectAnswers(interview.questions, drafts().snapshot());
    return submitPlanInterview(chat, reply?.id ?? '', summarizeInterview(interview.questions, result));
  };

  await fault({ path: '/api/chat/harness', status: 500 });
  await submit();
  await until(() => !isBusy(chat));
  expect(drafts().snapshot()).toMatchObject({ berth: { text: 'In Lunna' } });
  // Built from the drafts that outlasted the failure, so it has the same answers as the entry
  // already waiting in the outbox.
  await submit();
  const [unsent, ...others] = outbox.snapshot();
  expect(others).toEqual([]);
  expect(unsent?.interview?.content).toContain('"status":"answered"');

  if (unsent) sendAgain(chat, unsent);
  await until(() => outbox.snapshot().length === 0 && !isBusy(chat));
  expect(drafts().snapshot()).toEqual({});
  // `slice(1)` skips the request for "roadmap". A third request after it would mean that the
  // answers were sent once too often.
  const [first, second, ...more] = sentTo(/chat\/harness$/).slice(1);
  expect(more).toEqual([]);
  expect(second).toEqual(first);
  await stop();
});
