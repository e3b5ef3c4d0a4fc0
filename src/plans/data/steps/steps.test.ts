/*
 * Checks the plan helpers at their edges: grouping, estimates, stale results, the activity log,
 * media markers and the limits of settings. Many cases build a small plan from a string such as "a
 * b:a", in which each word is a step's key and the keys after the colon are the steps it needs.
 * Some cases feed one helper's result into the next, such as observed times into the estimate, so
 * a failure there can come from either of them.
 */
import { testModel } from '@/testing/testModel';
import { testPlan } from '@/testing/testPlans';
import { type PlanStep, withoutStep } from '../planDocument';
import { findResumeIndex } from '../run/runState';
import type { StepOutputs } from '../run/stepOutputs';
import { estimatePlan, formatDurationRange, observationsFromRunSteps } from './estimates';
import { buildActivityRows, summarizeActivity } from './stepActivity';
import { extractMediaMarkers } from './stepMedia';
import { computeStaleKeys, planStepGroups } from './stepOrder';
import { defaultStepThinkingLevel, nudgeFrame, videoChoices, withFittingModel } from './stepSettings';
import { violationOf } from './workbench';

// In the first case "b,c" is the whole previous group, so the gate is all 2. "c,a" reaches past
// that group and gives the sorted numbers 1 and 3. The chain has no parallel steps, and the depths
// 0, 1, 0 of the last case fall again, so both give no groups.
test.each([
  ['a b:a c:a d:b,c', [{ size: 1 }, { size: 2 }, { size: 1, gate: { all: 2 } }]],
  ['a b:a c:a d:c,a', [{ size: 1 }, { size: 2 }, { size: 1, gate: { steps: [1, 3] } }]],
  ['a b:a c:b', []],
  ['a b:a c', []],
])('the groups of %s', (steps, groups) => {
  expect(planStepGroups(testPlan(steps).steps)).toMatchObject(groups);
});

// Six parallel steps need two rounds of at most four, so 5 to 20 seconds become 10 to 40. In the
// last case the cycle puts a at depth 2 and b at depth 1, while c ignores itself and the absent
// "gone" and stays at 0. Three depths add up to 15 and 60 seconds.
test.each([
  ['a b c', {}, '5s–20s'],
  ['a b c d e f', {}, '10s–40s'],
  ['a b:a', { a: { mode: 'research' } }, '35s–3 min'],
  ['a b', { a: { mode: 'video' } }, '2 min–7 min'],
  ['a:b b:a c:c,gone', {}, '15s–1 min'],
])('the estimate of %s', (steps, fields, range) => {
  expect(formatDurationRange(estimatePlan(testPlan(steps, fields)).seconds)).toBe(range);
});

test('earlier runs make the estimate more precise, and outliers are ignored', () => {
  const plan = testPlan('a b c d e');
  // The start can't be 0, because a step with that start is left out of the observations.
  const ran = (seconds: number) =>
    ({ status: 'completed', startedAt: 1000, ranAt: 1000 + seconds * 1000 }) as const;
  const history = observationsFromRunSteps(
    { a: ran(10), b: ran(20), c: ran(30), d: ran(40), e: ran(900) },
    plan.steps,
  );
  // The 900 seconds of e reach the limit and drop out. Of the other four samples, 10 and 40 are
  // cut as extremes, which leaves 20 × 0.75 and 30 × 1.25.
  expect(estimatePlan(plan, history).steps[0]).toMatchObject({
    calibrated: true,
    seconds: { min: 15, max: 37.5 },
  });
});

test.each([
  ['in order', { a: 50, b: 100, __synthesis__: 150 }, undefined, []],
  ['an input that ran again', { a: 100, b: 50 }, undefined, ['b']],
  [
    'an edit, which also affects later steps',
    { a: 100, b: 300, __synthesis__: 400 },
    200,
    ['a', 'b', '__synthesis__'],
  ],
])('stale steps: %s', (_, times, edited_at, stale) => {
  const outputs: StepOutputs = Object.fromEntries(
    Object.entries(times).map(([key, ranAt]) => [key, { status: 'completed', ranAt }]),
  );
  // The plan lists b before a, yet a comes first in the result, because inputs are judged before
  // the steps that need them. In the last case b ran after the edit and is stale only through a.
  // The cycle of x and y has no outputs, so neither is reported.
  expect([...computeStaleKeys(testPlan('b:a a x:y y:x', { a: { edited_at } }).steps, outputs)]).toEqual(
    stale,
  );
});

test('a result belongs to the latest open call, and only calls are counted', () => {
  const rows = buildActivityRows([
    { kind: 'tool_result', message: '✓ Early' },
    { kind: 'tool_call', message: 'Composio · Read', toolkitSlug: 'google_sheets' },
    { kind: 'tool_call', message: 'Send (Tool Router)' },
    { kind: 'tool_result', message: '✓ 2 actions failed', toolkitSlug: 'gmail' },
    { kind: 'tool_result', message: '0 failed' },
    { kind: 'info', message: ' ' },
    { kind: 'info', message: 'x', workspace: { phase: 'building', action: 'files', fileCount: 12 } },
  ]);
  // "2 actions failed" closes Send, the latest open call, and turns its "✓" into a warning. "0
  // failed" then goes to Read and stays ok. The early result finds no call and becomes a row of
  // its own, and the blank message leaves none.
  expect(rows.map(({ label, result }) => [label, result?.status])).toEqual([
    ['Early', undefined],
    ['Read', 'ok'],
    ['Send', 'warn'],
    ['Building — 12 files', undefined],
  ]);
  expect(summarizeActivity(rows)).toEqual({ calls: 2, failed: 0, partial: 1, apps: 'Google Sheets, Gmail' });
});

test('a run continues from the first step whose result is missing or stale, and which isn’t skipped', () => {
  const outputs: StepOutputs = { a: { status: 'completed', ranAt: 1 }, b: { status: 'completed', ranAt: 2 } };
  expect(findResumeIndex(testPlan('a b c'), { ...outputs, a: { status: 'skipped' } })).toBe(2);
  const resumesAt = (edited: Record<string, object>) => findResumeIndex(testPlan('a b c', edited), outputs);
  // A stale first step gives -1, not 0.
  expect([resumesAt({}), resumesAt({ b: { edited_at: 3 } }), resumesAt({ a: { edited_at: 3 } })]).toEqual([
    2, 1, -1,
  ]);
});

test('steps that needed a deleted step need its inputs instead', () => {
  const needsAfter = (steps: string, key: string) =>
    withoutStep(testPlan(steps), key).steps.map(({ depends_on }) => depends_on.join());
  expect(needsAfter('a b:a c:b d:a,b', 'b')).toEqual(['', 'a', 'a']);
  // The remaining step would inherit itself from the deleted one, so it ends up needing nothing.
  expect(needsAfter('a:b b:a', 'b')).toEqual(['']);
});

test('each media URL is taken out of an output once, and only if it is a web address that leads to no page', () => {
  const output =
    '[IMAGE:https://a/1][IMAGE:https://a/1] [IMAGE:file:///x] [Audio](https://a/2.mp3)[AUDIO:https://a/2.mp3][VIDEO:https://a/3][Video](https://a/4)';
  expect(extractMediaMarkers(output)).toEqual({
    cleanText: '[IMAGE:file:///x] [Video](https://a/4)',
    imageUrls: ['https://a/1'],
    audioUrls: ['https://a/2.mp3'],
    videoUrls: ['https://a/3'],
  });
});

test.each([
  ['burn_subtitles', 'video text', null],
  ['burn_subtitles', 'text video', 'Needs a video followed by a subtitle or text input.'],
  ['merge_video_clips', 'video', 'Needs at least two video inputs.'],
  ['transcode', 'file file', 'Needs exactly one input.'],
  ['extract_video_frame', 'video', 'Needs a frame selection.'],
  ['unknown', 'file', null],
])('%s of %s', (operation, types, violation) => {
  const inputs = types.split(' ').map((media_type) => ({ media_type, source: '', ref: '' }));
  expect(violationOf({ operation, inputs, output: { filename: '', format: '' } })).toBe(violation);
});

test('settings stay within the limits of the service', () => {
  expect(nudgeFrame({ mode: 'tail', offset_seconds: 0.25 }, 1)).toEqual({
    mode: 'tail',
    offset_seconds: 0.3,
  });
  // One step down would reach 0, so the lower limit of 0.05 holds.
  expect(nudgeFrame({ mode: 'tail', offset_seconds: 0.05 }, -1)).toEqual({
    mode: 'tail',
    offset_seconds: 0.05,
  });
  expect(nudgeFrame({ mode: 'timestamp', timestamp_seconds: 3598 }, 1)).toEqual({
    mode: 'timestamp',
    timestamp_seconds: 3600,
  });
  // 12 isn't an offered duration, so the first one is chosen, and 30 is already the last.
  expect([12, 5, 30].map((duration) => videoChoices(undefined).nextDuration(duration, 1))).toEqual([
    5, 10, 30,
  ]);
  expect(['fast', 'deep_think', 'workspace', 'video'].map(defaultStepThinkingLevel)).toEqual([
    'off',
    'high',
    'medium',
    'off',
  ]);
});

test('a step that becomes a picture keeps its chosen model only if that can make one', () => {
  const writer = testModel('a/writer');
  const painter = testModel('a/painter', { supports_image_generation: true });
  const changesFor = (model_id: string, mode: PlanStep['mode']) => {
    const [step] = testPlan('a', { a: { model_id } }).steps;
    return step && withFittingModel({ mode }, step, [writer, painter]);
  };
  expect(changesFor(writer.id, 'images')).toEqual({ mode: 'images', model_id: undefined });
  for (const [id, mode] of [
    [painter.id, 'images'],
    [writer.id, 'creative'],
    ['unknown', 'images'],
  ] as const) {
    // An unknown model can't be judged, so the changes pass through as they are.
    expect(changesFor(id, mode)).toEqual({ mode });
  }
});
