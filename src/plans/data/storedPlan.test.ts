/*
 * Tests how a plan and the results of its steps are read from a reply's text, and what a card
 * makes of them. Most cases append markers to a small plan and compare the parsed outputs with the
 * expected ones. The others derive a card's first state from the statuses of its steps, add stored
 * results to newer outputs, and turn a plan into text for copying.
 */
import { planMarker as marker, testPlan } from '@/testing/testPlans';
import { planAsText } from './planAsText';
import { deriveInitialPausedState, deriveInitialRunState } from './run/runState';
import type { StepOutputs } from './run/stepOutputs';
import { parsePlanFromMessage, withStoredResults } from './storedPlan';

const PLAN = '[PLAN:{"steps":[{"key":"a"}]}]';
const start = marker('STEP_START', { key: 'a' });
const end = (more = {}) => marker('STEP_END', { key: 'a', status: 'completed', ...more });
const asks = (status: string) =>
  marker('STEP_CLARIFY', { key: 'a', status, questions: [{ id: 'q', question: 'Why?' }] });

// A plan without steps, one that breaks off, and one with invalid JSON before a valid plan. The
// last shows that only the first marker counts.
test.each(['[PLAN:{"goal":"Sail"}]', '[PLAN:{"steps":[', `[PLAN:{no}]${PLAN}`])(
  '%s contains no plan',
  (text) => {
    expect(parsePlanFromMessage(text)).toBeNull();
  },
);

test('missing fields of a plan get defaults, and unknown fields are kept', () => {
  const step = {
    key: 'a',
    title: { no: 'text' },
    depends_on: 'b',
    workbench_config: { frame_selection: { mode: 'timestamp' } },
    video_config: { inputs: [{ frame_selection: {} }] },
    budget: 3,
  };
  // The null among the steps is dropped. Values of the wrong type count as missing: the object in
  // `title` becomes an empty text, and the string in `depends_on` an empty list.
  expect(parsePlanFromMessage(`[PLAN:${JSON.stringify({ version: 2, steps: [null, step] })}`)?.plan).toEqual({
    version: 2,
    goal: '',
    steps: [
      {
        key: 'a',
        title: '',
        mode: '',
        prompt: '',
        depends_on: [],
        budget: 3,
        workbench_config: {
          operation: '',
          inputs: [],
          output: { filename: '', format: '' },
          frame_selection: { mode: 'timestamp', timestamp_seconds: 0 },
        },
        video_config: {
          inputs: [
            {
              role: '',
              source: '',
              ref: '',
              media_type: '',
              frame_selection: { mode: 'tail', offset_seconds: 0.25 },
            },
          ],
        },
      },
    ],
  });
});

// An event leaves its step open, so "One" and " two" are joined. Text that no marker follows isn't
// added, which is why the step without an end has an empty output.
test.each([
  [
    'text between its markers',
    `${start}One${marker('STEP_EVENT', { key: 'a' })} two${end()}`,
    { status: 'completed', output: 'One two' },
  ],
  ['a whole output', `${start}One${end({ output: 'All' })}`, { output: 'All' }],
  ['no end', `${start}One`, { status: 'running', output: '' }],
  ['an error that a later end clears', end({ error: 'boom' }) + end(), { error: undefined }],
  ['a question', start + asks('pending'), { status: 'needs_input' }],
  ['an answered question', start + asks('answered'), { status: 'running' }],
  [
    'results without a key',
    start + marker('STEP_DONE', { fanoutTasks: [], verification: { checks: [{ label: 'Short' }] } }),
    { fanoutTasks: [], verification: { checks: [{ id: 'Short', status: 'skipped' }] } },
  ],
  [
    'a source',
    end({ citations: [{ url: 'https://www.sea.example/a' }] }),
    { citations: [{ id: 'plan-cite-a-0', title: 'https://www.sea.example/a', domain: 'sea.example' }] },
  ],
])('a stored step with %s', (_, markers, output) => {
  expect(parsePlanFromMessage(PLAN + markers)?.stepOutputs.a).toMatchObject(output);
});

// The columns are the stored statuses, the run's state and the step to continue with. Skipped
// steps count as done, a failed `__synthesis__` fails the run although all steps are completed,
// and a step that waits for an answer counts as running.
test.each([
  [{}, 'idle', undefined],
  [{ a: 'completed', b: 'skipped', c: 'completed' }, 'completed', undefined],
  [{ a: 'completed', b: 'completed', c: 'completed', __synthesis__: 'failed' }, 'failed', undefined],
  [{ a: 'completed', b: 'needs_input' }, 'running', undefined],
  [{ a: 'completed', b: 'completed' }, 'paused', 'c'],
  [{ a: 'completed', b: 'skipped' }, 'paused', 'c'],
  [{ b: 'completed' }, 'paused', undefined],
])('a card that opens with %j is %s', (statuses, state, nextStepKey) => {
  const outputs = Object.fromEntries(
    Object.entries(statuses).map(([key, status]) => [key, { status }]),
  ) as StepOutputs;
  expect(deriveInitialRunState(testPlan('a b c'), outputs)).toBe(state);
  expect(deriveInitialPausedState(testPlan('a b c'), outputs)?.nextStepKey).toBe(nextStepKey);
});

test('stored results are only used for the run of a step to which they belong', () => {
  const stored: StepOutputs = {
    a: { status: 'completed', ranAt: 1, fanoutNotes: ['old'] },
    b: { status: 'completed', ranAt: 2, fanoutNotes: ['new'] },
  };
  // Step a ran at 1 in the stored results but at 5 on the card, so its old notes are left out. The
  // times of step b match.
  const shown = withStoredResults(
    { a: { status: 'completed', ranAt: 5 }, b: { status: 'completed', ranAt: 2 } },
    stored,
  );
  expect([shown.a?.fanoutNotes, shown.b?.fanoutNotes]).toEqual([undefined, ['new']]);
  // With nothing left to add, the same object comes back, so a caller can tell that nothing has
  // changed.
  expect(withStoredResults(shown, stored)).toBe(shown);
});

test('a plan is copied as its final result, or before that as its goal and steps', () => {
  const steps = ['Pack', 'Go'].map((title) => ({ key: title, title }));
  const plan = `[PLAN:${JSON.stringify({ goal: 'Sail', steps })}]`;
  // The output under this key is the plan's final result, and it replaces the goal and steps in
  // the copied text.
  const result = marker('STEP_END', { key: '__synthesis__', status: 'completed', output: 'We sail at six.' });
  expect([planAsText(plan), planAsText(plan + result)]).toEqual(['Sail\n1. Pack\n2. Go', 'We sail at six.']);
});
