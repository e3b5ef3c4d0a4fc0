import {
  extractPlanInterviewFromContent,
  type PlanInterviewPayload,
} from '@/chat/data/markers/planQuestions';
import { chatIdOf } from '@/chat/screen/stores/conversation/conversation';
import { findDockedInterview, submitPlanInterview } from '@/chat/screen/stores/features/planInterview';
import { say } from '@/chat/screen/stores/send/say';
import { isBusy } from '@/chat/screen/stores/turn/turn';
import { startTestChat, until, untilSettled } from '@/testing/testChatSession';
import { collectAnswers, summarizeInterview } from '../data/questions/answerDrafts';
import { interviewDraftsOf } from './interviewDrafts';

jest.setTimeout(30_000);

test('answers before a plan are kept until the service has them', async () => {
  const { chat, fault, stop } = await startTestChat();
  await say(chat, 'roadmap');
  await untilSettled(chat);
  const reply = findDockedInterview(chat.messages.getMessages());
  const interview = extractPlanInterviewFromContent(reply?.content ?? '') as PlanInterviewPayload;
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

  const isOpen = () =>
    chat.messages.getMessage(reply?.id ?? '')?.content.includes('"status":"pending"') === true;
  await until(isOpen);
  await submit();
  await until(() => !isBusy(chat));
  expect(drafts().snapshot()).toEqual({});
  await stop();
});
