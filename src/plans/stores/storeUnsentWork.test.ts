/*
 * Checks that what a user has typed for a plan but not sent survives, or ends up where it can
 * still be reached. The tests type into cards, then take the card away, answer from elsewhere or
 * remove the reply. They look at the new card, the chat's draft and `unsentWorkOfUser`.
 */
import { regenerateLastReply } from '@/chat/screen/stores/conversation/messageActions';
import { emitAppEvent } from '@/services/appEvents';
import { noteSignedInUser, signedInUserId } from '@/services/session/userChange';
import { unsentWorkOfUser } from '@/services/unsentWork';
import { until, untilSettled } from '@/testing/testChatSession';
import { draftPlan, stopPlanCards, stops, tryAgain, untilAsked, untilState } from '@/testing/testPlanCard';
import { submitPlanClarifyAnswers } from '../data/run/planRuns';
import { runIdOf } from '../data/run/runState';
import { keepPlanCardUpToDate } from './activePlanCards';
import { createPlanCard } from './planCard';
import { updateStep } from './planEdits';
import { cancelPlanRun, changeStepDrafts, runPlan } from './runControls';

afterEach(stopPlanCards);

test.each([
  ['while their user is signed out', false],
  ['after a restart', true],
])('a note to a run and an answer to its step are still in their fields %s', async (_, isRestart) => {
  const { show, canvas } = await draftPlan({ readsLag: 1000 });
  const first = show();
  const user = signedInUserId();
  runPlan(first.card);
  await untilAsked(first.card);
  first.card.typed.note.set('Keep it cheap');
  // Drafts belong to a seen question, so the card must have recorded it before an answer can be
  // typed.
  await until(() => first.card.state.snapshot().seenQuestions.office);
  const answer = { next: { selected: [], text: 'Write to them', files: [] } };
  changeStepDrafts(first.card, 'office', () => answer);
  // The user is signed out before the card stops and signed in again before the next one starts,
  // so the text has to outlast a time without a user.
  noteSignedInUser(null);
  first.stop();
  noteSignedInUser(user);
  const card = isRestart ? createPlanCard(first.card, first.card.input.snapshot()) : show().card;
  if (isRestart) stops.push(keepPlanCardUpToDate(card, canvas));
  await untilAsked(card);
  expect(card.typed.note.snapshot()).toBe('Keep it cheap');
  // The restored question has no countdown, so the run waits for the user instead of going on
  // while the answer is half written.
  expect(card.state.snapshot()).toMatchObject({
    expandedKey: 'office',
    seenQuestions: { office: { drafts: answer, answer: { status: 'untimed' } } },
  });
  cancelPlanRun(card);
});

test('an unfinished answer can still be copied after another device has answered', async () => {
  const { card } = (await draftPlan()).show();
  runPlan(card);
  await untilAsked(card);
  await until(() => card.state.snapshot().seenQuestions.office);
  changeStepDrafts(card, 'office', () => ({ next: { selected: [], text: 'Write to them', files: [] } }));
  const runId = runIdOf(card.state.snapshot()) ?? '';
  // Calling the service directly, past the card, plays the part of the other device. The card only
  // learns of it from the run.
  await submitPlanClarifyAnswers(runId, { stepKey: 'office', answers: tryAgain.answers, skip: false });
  await until(() => card.typed.late.snapshot());
  // The question is closed, so the draft can't be sent as an answer any more and moves to the late
  // text.
  expect(card.typed.late.snapshot()).toBe('Write to them');
  expect(unsentWorkOfUser()).toMatchObject([{ kind: 'form', state: 'waiting' }]);
  await untilState(card, 'completed');
});

test('unsent text for a plan isn’t left where the user can’t reach it', async () => {
  const { show, chatId, chat } = await draftPlan();
  const unsentWords = () => unsentWorkOfUser().filter(({ kind }) => kind === 'form');
  const { card } = show();
  card.typed.instruction.set('Keep it cheap');
  updateStep(card, 'papers', { title: 'Find the passports' });
  // The instruction and the edited title are stored in one form for the reply, so they count as
  // one piece of work.
  expect(unsentWords()).toHaveLength(1);
  regenerateLastReply(chat);
  // The old reply goes away with its card, so its text moves to the chat's draft, the edits first
  // and then the instruction, with a blank line between.
  expect([chat.draft.text(), unsentWords()]).toEqual(['Find the passports\n\nKeep it cheap', []]);
  await untilSettled(chat);

  show().card.typed.instruction.set('Make it blue');
  expect(unsentWords()).toHaveLength(1);
  emitAppEvent('replies-deleted', { chatId: `${chatId}` });
  // When the replies are deleted, "Make it blue" is dropped with them, and the draft keeps only
  // what it had before.
  expect([chat.draft.text(), unsentWorkOfUser()]).toEqual(['Find the passports\n\nKeep it cheap', []]);
});
