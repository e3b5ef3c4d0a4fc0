/*
 * Checks how plan edits are saved, merged with edits from elsewhere, and kept or dropped around
 * runs, amendments and sign-outs. An edit changes the card's plan at once and hands it to the
 * saver, which sends it after 700 ms or on `flush`. A second `createPlanCard` with the same reply
 * ids plays another device, and patching `card.input` plays a newer reply. The tests then compare
 * the card's state with the stored plan or with the requests in `sentTo`.
 */
import { noteSignedInUser, signedInUserId } from '@/services/session/userChange';
import { unsentWorkOfUser } from '@/services/unsentWork';
import { patch } from '@/services/watchStores';
import { until } from '@/testing/testChatSession';
import { draftPlan, stopPlanCards, tryAgain, untilAsked, untilState } from '@/testing/testPlanCard';
import { testPlan } from '@/testing/testPlans';
import { fetchStoredPlan } from '../data/planCalls';
import { withStep } from '../data/planDocument';
import { computeStaleKeys } from '../data/steps/stepOrder';
import { createPlanCard, type PlanCardSession } from './planCard';
import { amendPlan, applyAlternative, removeStep, saveAddedStep, updateStep } from './planEdits';
import { answerStepClarification, cancelPlanRun, resetRun, runPlan } from './runControls';

afterEach(stopPlanCards);

test('edits from two devices are merged, and the last edit is sent when the card is closed', async () => {
  const { show, sentTo } = await draftPlan();
  const { card, stop } = show();
  const titlesOf = ({ state }: PlanCardSession) => state.snapshot().plan.steps.map(({ title }) => title);
  // A session contains the reply ids, so it can be passed as them. Its other fields are
  // overwritten by new ones, so the two cards share only the service.
  const elsewhere = createPlanCard(card, card.input.snapshot());
  updateStep(elsewhere, 'office', { title: 'Theirs' });
  await elsewhere.saver.flush();

  updateStep(card, 'papers', { title: 'One' });
  // Both edits fall within the saver's 700 ms, so only the second is sent. 'One' must not appear
  // among the persisted titles below.
  updateStep(card, 'papers', { title: 'Mine' });
  // This reply arrives while the card's own edit is still waiting, so `withReply` leaves the plan
  // alone. The merge during `flush` then brings in 'Theirs'.
  patch(card.input, { plan: elsewhere.state.snapshot().plan });
  await card.saver.flush();
  expect(titlesOf(card).slice(0, 2)).toEqual(['Mine', 'Theirs']);
  expect((await fetchStoredPlan(card))?.steps.map(({ title }) => title)).toEqual(titlesOf(card));

  // No reply tells the first card of this edit, so starting its run has to fetch it.
  updateStep(elsewhere, 'sail', { title: 'Unheard of' });
  await elsewhere.saver.flush();
  runPlan(card);
  await untilAsked(card);
  expect(titlesOf(card)).toEqual(['Mine', 'Theirs', 'Unheard of']);
  expect(sentTo(/plan\/execute/)[0].plan.steps[2].title).toBe('Unheard of');
  await cancelPlanRun(card);
  resetRun(card);

  updateStep(card, 'papers', { title: 'Last' });
  // Closes the card before the 700 ms have passed. The edit must be sent nevertheless.
  stop();
  await until(() => card.saver.status.snapshot() === 'idle');
  // Both cards persist whole plans. The first is from `elsewhere`, before 'papers' was edited, the
  // second from `card`. The third is the edit of 'sail', which must contain 'Mine' from the merge,
  // or it would undo it.
  expect(sentTo(/plan\/persist/).map(({ plan }) => plan.steps[0].title)).toEqual([
    'Collect the papers',
    'Mine',
    'Mine',
    'Last',
  ]);
});

test('after a failed run, the result of an edited step is stale, and so are those that need it', () => {
  const input = { plan: testPlan('a b:a c'), stepOutputs: {}, planError: null, isStreaming: false };
  // Without ids, the saver ignores edits, so this test needs no service.
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  const done = (ranAt: number) => ({ status: 'completed' as const, ranAt });
  // An edit is dated one after the last step's end, here 3 + 1 = 4, so it is later than any of
  // these results.
  patch(card.state, { outputs: { a: done(1), b: done(2), c: done(3) } });
  const stale = () => {
    const { plan, outputs } = card.state.snapshot();
    return [...computeStaleKeys(plan.steps, outputs)];
  };
  expect(stale()).toEqual([]);
  updateStep(card, 'a', { prompt: 'Another way' });
  // `b` is stale only because it depends on `a`, as its own content is unchanged. `c` depends on
  // neither.
  expect(stale()).toEqual(['a', 'b']);
});

test('a new step doesn’t get the result of a deleted one', () => {
  const done = { status: 'completed' as const, output: 'Old' };
  const input = { plan: testPlan('a step_2'), stepOutputs: {}, planError: null, isStreaming: false };
  const card = createPlanCard({ chatId: null, messageId: null }, input);
  patch(card.state, { outputs: { a: done, step_2: done } });
  // Only the plan loses the step, while its result stays in `outputs`. That is why `createStep`
  // also passes the keys of the outputs to `newStep`: a new step with the key `step_2` would show
  // 'Old'.
  removeStep(card, 'step_2');
  saveAddedStep(card, { title: 'New' });
  const { plan, outputs } = card.state.snapshot();
  expect(plan.steps.map(({ key }) => outputs[key]?.output)).toEqual(['Old', undefined]);
});

test('an old copy of the reply doesn’t replace what the service has stored', async () => {
  const { show, sentTo } = await draftPlan();
  const edited = show();
  updateStep(edited.card, 'papers', { title: 'Mine' });
  await edited.card.saver.flush();
  edited.stop();

  const run = show();
  runPlan(run.card);
  await untilAsked(run.card);
  expect(sentTo(/plan\/execute/)[0].plan.steps[0].title).toBe('Mine');
  await answerStepClarification(run.card, 'office', tryAgain);
  await untilState(run.card, 'completed');
  run.stop();

  const { card } = show();
  expect(card.state.snapshot()).toMatchObject({
    runState: 'completed',
    plan: { steps: { 0: { title: 'Mine' } } },
  });
  // An idle card accepts a reply's plan again unless it knows it to be outdated, so the old title
  // could come back at this moment.
  resetRun(card);
  expect(card.state.snapshot()).toMatchObject({
    runState: 'idle',
    plan: { steps: { 0: { title: 'Mine' } } },
  });
});

test('a message with an earlier edit doesn’t undo the last one, and edits of others are shown', async () => {
  const { card } = (await draftPlan()).show();
  const { plan } = card.input.snapshot();
  // The mark `edited_at` is missing from the plans that the card has sent. It must recognise them
  // in a reply in spite of it.
  const withTitle = (title: string) => withStep(plan, 'papers', { title, edited_at: 1 });
  const titleOf = () => card.state.snapshot().plan.steps[0]?.title;
  for (const title of ['One', 'Two']) {
    updateStep(card, 'papers', { title });
    await card.saver.flush();
  }
  const shown = ['One', 'Two', 'Theirs', 'One'].map((title) => {
    patch(card.input, { plan: withTitle(title) });
    return titleOf();
  });
  // `sentPlans` ends with One, Two. The reply One is followed by Two there, so it is outdated. The
  // reply Two is the last, which empties the list. Theirs is unknown, so it is shown, and so is
  // the second One, because by now it can only be a new edit.
  expect(shown).toEqual(['Two', 'Two', 'Theirs', 'One']);
});

test('an edit that can’t be saved stays in the card, and is sent when the chat is opened again', async () => {
  const { show, fault, sentTo } = await draftPlan();
  const first = show();
  // The refusals must last through both flushes below, as the edit has to be unsaved after the
  // second one, too.
  await fault({ path: '/api/chat/plan/persist', status: 503, times: 6 });
  updateStep(first.card, 'papers', { title: 'Mine' });
  await first.card.saver.flush();
  first.stop();
  await first.card.saver.flush();
  expect(first.card.saver.status.snapshot()).toBe('unsaved');
  expect(unsentWorkOfUser()).toContainEqual(expect.objectContaining({ kind: 'plan', state: 'sending' }));

  const { card } = show();
  // The service has never stored this title, so the new card must have got it from the unsent work
  // on the device.
  expect(card.state.snapshot().plan.steps[0]?.title).toBe('Mine');
  await until(() => card.saver.status.snapshot() === 'idle');
  expect(sentTo(/plan\/persist/).at(-1).plan.steps[0].title).toBe('Mine');
  expect(unsentWorkOfUser()).toEqual([]);
});

test('an edit that is too late for another device’s run can be copied, and the run is shown', async () => {
  const { card } = (await draftPlan()).show();
  const elsewhere = createPlanCard(card, card.input.snapshot());
  // An open editor keeps the card from following the other run, so it is still idle and accepts
  // the edit below.
  patch(card.state, { sheet: { kind: 'editor', key: 'sail' } });
  runPlan(elsewhere);
  await untilAsked(elsewhere);
  updateStep(card, 'sail', { title: 'Mine' });
  patch(card.state, { sheet: null });
  await untilAsked(card);
  expect(card.typed.late.snapshot()).toBe('Mine');
  // The run goes on without the edit, so neither the card nor the service may keep it in the plan.
  // Its text survives only in `typed.late`.
  for (const plan of [card.state.snapshot().plan, await fetchStoredPlan(card)])
    expect(plan?.steps[2]?.title).toBe(card.input.snapshot().plan.steps[2]?.title);
  cancelPlanRun(elsewhere);
});

test('an edit that was interrupted by a sign-out is sent when its user signs in again', async () => {
  const { show } = await draftPlan();
  const first = show();
  const user = signedInUserId();
  updateStep(first.card, 'papers', { title: 'Mine' });
  // The sign-out comes before the edit's timer has run out, so the edit exists only on the device.
  noteSignedInUser(null);
  first.stop();
  noteSignedInUser(user);
  const { card } = show();
  expect(card.state.snapshot().plan.steps[0]?.title).toBe('Mine');
  await until(() => card.saver.status.snapshot() === 'idle');
  expect((await fetchStoredPlan(card))?.steps[0]?.title).toBe('Mine');
});

test('while the plan is being amended it can neither be edited nor run', async () => {
  const { show, fault } = await draftPlan();
  const { card } = show();
  await fault({ path: '/api/chat/plan/amend', delay: 100 });
  // Not awaited: `amendPlan` sets `isAmending` before its first `await`, so the next two calls
  // already find the plan locked.
  const amending = amendPlan(card, 'Add a party');
  updateStep(card, 'papers', { title: 'Mine' });
  runPlan(card);
  expect(card.state.snapshot()).toMatchObject({ runState: 'idle', plan: card.input.snapshot().plan });
  await amending;
  expect(card.state.snapshot().plan.steps.at(-1)?.title).toBe('Add a party');
  updateStep(card, 'papers', { title: 'Mine' });
  expect(card.state.snapshot().plan.steps[0]?.title).toBe('Mine');
});

test.each([
  ['lost', { loseAnswer: true }],
  ['refused at first', { status: 503 }],
])('a plan whose amendment is %s is amended once, with what others have changed', async (_, trouble) => {
  const { show, fault } = await draftPlan();
  const { card } = show();
  const elsewhere = createPlanCard(card, card.input.snapshot());
  updateStep(elsewhere, 'papers', { title: 'Theirs' });
  await elsewhere.saver.flush();
  updateStep(card, 'office', { title: 'Mine' });
  const { length } = card.state.snapshot().plan.steps;
  await fault({ path: '/api/chat/plan/amend', ...trouble });
  // The first attempt may report an error, but then the second must succeed. If the service had
  // already amended the plan, it must not add the step again, so the plan grows by exactly one.
  if (await amendPlan(card, 'Add a party')) expect(await amendPlan(card, 'Add a party')).toBeNull();
  const titles = card.state.snapshot().plan.steps.map(({ title }) => title);
  expect(titles).toHaveLength(length + 1);
  expect(titles).toMatchObject({ 0: 'Theirs', 1: 'Mine', [length]: 'Add a party' });
});

test('the next run uses the amended plan, even if the service returns stale data', async () => {
  const { show, sentTo } = await draftPlan({ readsLag: 1000 });
  const { card } = show();
  // Waits until the delayed reads return a plan at all. After the amendment, they can still return
  // this one, which lacks the new step.
  await until(() => fetchStoredPlan(card));
  await amendPlan(card, 'Add a party');
  runPlan(card);
  await untilAsked(card);
  expect(sentTo(/plan\/execute/)[0].plan.steps.at(-1)?.title).toBe('Add a party');
  cancelPlanRun(card);
});

test('an edit that is part of a run is kept for its next step, even if the service returns stale data', async () => {
  const { show, sentTo } = await draftPlan({ readsLag: 1000 });
  const { card } = show();
  await until(() => fetchStoredPlan(card));
  updateStep(card, 'office', { title: 'Mine' });
  runPlan(card, 'step_by_step');
  await untilState(card, 'paused');
  runPlan(card, 'step_by_step', 'office');
  await until(() => sentTo(/plan\/execute/).length === 2);
  // The second start must not fall back to a delayed read without the edit.
  expect(sentTo(/plan\/execute/)[1].plan.steps[1].title).toBe('Mine');
  cancelPlanRun(card);
});

test('an alternative keeps the edits that were made since it was requested', async () => {
  const { card } = (await draftPlan()).show();
  const original = card.state.snapshot().plan;
  updateStep(card, 'papers', { title: 'Mine' });
  // Only 'papers' differs between `original` and the current plan, so that edit is carried over.
  // 'office' comes from the alternative, and 'sail' is the same in both.
  applyAlternative(card, withStep(original, 'office', { depends_on: ['papers'], title: 'Other' }), original);
  expect(card.state.snapshot().plan.steps).toMatchObject([
    { title: 'Mine' },
    { title: 'Other', depends_on: ['papers'] },
    { title: original.steps[2]?.title },
  ]);
});
