// The plans that the simulated assistant drafts, and the interview before the first one.

import type { Fields } from '../core/read';
import type { Plan, PlanStep } from './storedPlans';

/** `mode` is the kind of work, such as "research". `depends_on` names the steps that must end first. */
export const step = (
  key: string,
  mode: string,
  title: string,
  prompt: string,
  depends_on: string[] = [],
  more: Fields = {},
): PlanStep => ({ key, title, mode, prompt, depends_on, ...more });

/**
 * Each question carries a `default_assumption` for the case that it stays unanswered. For the two
 * select questions, it is spelled exactly like one of the `options`, so a change to one must be
 * made in both.
 */
export const BOAT_INTERVIEW = {
  goal: 'A boat for next summer',
  coverage_note: 'Your contexts say where you live, but nothing about sailing.',
  status: 'pending',
  questions: [
    {
      id: 'crew',
      question: 'How many of you will sail?',
      why: 'It decides the size of the boat.',
      kind: 'single_select',
      options: ['Just me', 'Two', 'A family'],
      default_assumption: 'Two',
    },
    {
      id: 'use',
      question: 'What is the boat for?',
      kind: 'multi_select',
      options: ['Day trips', 'Racing', 'Sleeping aboard'],
      default_assumption: 'Day trips',
    },
    { id: 'berth', question: 'Do you have a berth already?', kind: 'text', default_assumption: 'Not yet' },
  ],
};

/**
 * `berth` and `boats` depend on nothing, so `performSteps` starts them as one group, and streams
 * only `boats`, the last of it. `budget` then waits for both, and `season` for `budget`. The keys
 * matter beyond `depends_on`: `budget` and `season` have their own functions in `stepWork.ts`,
 * which are found by key and take precedence over the modes given here.
 */
export const BOAT_PLAN: Plan = {
  goal: 'A boat for next summer',
  reasoning:
    'Boats and berths can be looked for at the same time. The budget needs both, and the season needs the budget.',
  steps: [
    step(
      'berth',
      'agent',
      'Ask for a berth',
      'Write to the harbour master, and find a Saturday for a visit.',
      [],
      { agent_toolkits: ['gmail'] },
    ),
    step(
      'boats',
      'research',
      'Find boats for sale',
      'Look for used sailing boats of six to eight metres nearby.',
    ),
    step('budget', 'deep_think', 'Work out the budget', 'Add up the boat, the berth and a first season.', [
      'berth',
      'boats',
    ]),
    step('season', 'creative', 'Write the plan for the season', 'One page, month by month.', ['budget'], {
      success_criteria: [{ text: 'Names each month' }, { text: 'Fits on one page' }],
    }),
  ],
};

/**
 * Runs in four groups: `script`, then `stills` with `voice`, then `clip`, then `cut`. Because of
 * `fanout`, `stills` creates several pictures instead of the single one of the mode "images". One
 * of them fails at first, but the step itself still ends as completed, so `clip` goes on. The
 * inputs of `cut` refer to steps by key, and the same keys stand in its `depends_on`, so both have
 * ended before it starts.
 */
export const TRAILER_PLAN: Plan = {
  goal: 'A short film about the harbour',
  steps: [
    step('script', 'creative', 'Write the script', 'Five shots and the closing titles.'),
    step('stills', 'images', 'Paint a still for each shot', 'In the evening light.', ['script'], {
      image_config: { aspect_ratio: '16:9' },
      fanout: { mode: 'auto', max: 4 },
    }),
    step('voice', 'audio', 'Record the narrator', 'Calm, and not too fast.', ['script']),
    step('clip', 'video', 'Film the opening', 'The swell, from the end of the pier.', ['stills'], {
      video_config: {
        duration: 5,
        aspect_ratio: '16:9',
        inputs: [
          {
            role: 'first_frame',
            source: 'video_frame',
            ref: 'Last year’s film',
            media_type: 'image',
            frame_selection: { mode: 'tail', offset_seconds: 0.25 },
          },
        ],
      },
    }),
    step(
      'cut',
      'workbench',
      'Put the voice under the film',
      'Replace the sound of the clip.',
      ['voice', 'clip'],
      {
        workbench_config: {
          operation: 'replace_video_audio',
          inputs: [
            { source: 'step_output', ref: 'clip', media_type: 'video' },
            { source: 'step_output', ref: 'voice', media_type: 'audio' },
          ],
          output: { filename: 'harbour', format: 'mp4' },
        },
      },
    ),
  ],
};

/** The step "office" fails at its first attempt. */
export const SHAKY_PLAN: Plan = {
  goal: 'Register the boat',
  steps: [
    step('papers', 'fast', 'Collect the papers', 'The bill of sale and the insurance.'),
    step('office', 'fast', 'Call the harbour office', 'Ask for a number for the sail.', ['papers']),
    step('sail', 'fast', 'Order the number', 'In dark blue.', ['office']),
  ],
};

/**
 * Each leg depends on the one before: index 0 gives `leg_1` without dependencies, index 1 gives
 * `leg_2` after `leg_1`. So only one step is ready at a time, and nothing runs in parallel. The
 * final summary lists just the first six legs.
 */
export const MARATHON_PLAN: Plan = {
  goal: 'Around the islands in thirty legs',
  steps: Array.from({ length: 30 }, (_, index) =>
    step(
      `leg_${index + 1}`,
      'fast',
      `Leg ${index + 1}`,
      'Sail on to the next island.',
      index > 0 ? [`leg_${index}`] : [],
    ),
  ),
};
