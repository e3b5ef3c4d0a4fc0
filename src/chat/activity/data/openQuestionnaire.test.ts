/*
 * Checks when a questionnaire stays open, first as a run stops waiting for it and then between
 * turns, when it is recovered from the messages or from the copy still held open. Both parts build
 * on the questionnaire `asked` and expect either it or nothing. The memory of answered
 * questionnaires outlives a test, so it is cleared after each one.
 */
import type { ChatMessage } from '@/chat/messages/data/chatMessage';
import type { Questionnaire } from '@/turns/data/turnTypes';
import {
  clearQuestionnaireMemory,
  rememberQuestionnaireAnswered,
  shouldIgnoreQuestionnaire,
} from '../stores/questionnaireMemory';
import { recoverQuestionnaire, resolveQuestionnaireFrame } from './openQuestionnaire';

const asked: Questionnaire = {
  requestId: 'r1',
  questions: [{ id: 'q', question: 'Where?', kind: 'text', defaultAssumption: '' }],
};
const user = (content: string, more = {}): ChatMessage => ({ id: content, role: 'user', content, ...more });
const reply = (id: string, more = {}): ChatMessage => ({ id, role: 'assistant', content: '', ...more });
const asking = reply('stored', { harnessPendingQuestion: asked });

afterEach(clearQuestionnaireMemory);

// Only the id r1 matches the open questionnaire, so the outcome for r2 leaves it untouched, even
// though that outcome is "answered".
test.each([
  ['r1', 'parked', { ...asked, parked: true }],
  ['r1', 'assumed', null],
  ['r2', 'answered', asked],
])('the open questionnaire r1 after the outcome of %s is "%s"', (requestId, outcome, left) => {
  expect(resolveQuestionnaireFrame(asked, requestId, outcome)).toEqual(left);
});

// In the third row the reply's id differs from "live", but the last user text is still "Go", so
// the exchange counts as the same. In the fourth neither matches.
test.each<[string, ChatMessage[], Questionnaire | null, boolean]>([
  ['stored with the last reply', [user('Go'), asking], null, true],
  ['stored, but answered since', [asking, user('There', { harnessAnsweredQuestion: 'r1' })], null, false],
  ['open, and the reply has got another id', [user('Go'), reply('stored')], asked, true],
  ['open, but the conversation has continued', [user('Other'), reply('later')], asked, false],
])('whether questions still wait for an answer: %s', (_, messages, open, wait) => {
  expect(recoverQuestionnaire(messages, open, { replyId: 'live', lastUserText: 'Go' })).toBe(
    wait ? asked : null,
  );
});

test('an answer without a request id only keeps the same questions from coming back', () => {
  rememberQuestionnaireAnswered('', asked.questions);
  expect(shouldIgnoreQuestionnaire({ ...asked, requestId: '' })).toBe(true);
  expect(shouldIgnoreQuestionnaire({ requestId: '', questions: [] })).toBe(false);
  // The same questions under the id r1 are still shown.
  expect(shouldIgnoreQuestionnaire(asked)).toBe(false);
});
