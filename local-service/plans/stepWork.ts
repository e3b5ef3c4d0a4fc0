// What the steps of a plan do. Nothing is really researched or generated: the results are samples.

import { type Fields, readFields, readList, readNumber, readText, readTexts } from '../core/read';
import type { PlanRun } from './planRun';
import type { PlanStep } from './storedPlans';

/** `results` are checks and parallel tasks. Further fields are for PLAN_STEP_END. */
type Outcome = Fields & { text: string; results?: Fields };
/**
 * The work of one step. The returned `text` becomes the step's output, together with the user's
 * notes. An error that is thrown here isn't caught by `performStep`: it ends the whole run,
 * including the steps that run in parallel.
 */
type Work = (run: PlanRun, step: PlanStep) => Promise<Outcome>;

/**
 * Some sample steps have their own function, by their key. For the others, the mode decides, unless they create several
 * pictures (`fanout`).
 */
export async function performWork(run: PlanRun, step: PlanStep): Promise<Outcome> {
  // The pause rejects once the run is cancelled, so a cancelled step gets no further than this.
  await run.pause(500);
  const outcome = await (
    BY_KEY.get(step.key) ??
    (step.fanout ? fanOut : BY_MODE.get(step.mode)) ??
    writeText
  )(run, step);
  // Each criterion counts as passed, since the work is only a sample. The step "season" gets two
  // checks this way.
  const checks = readList(step.success_criteria).map((criterion) => ({
    label: readFields(criterion).text,
    status: 'pass',
  }));
  // Without criteria, the outcome keeps the `results` of the work itself. With them, a
  // `verification` from the work, such as that of `fanOut`, still replaces the one built here,
  // because it is spread last.
  if (checks.length === 0) return outcome;
  return { ...outcome, results: { verification: { status: 'passed', checks }, ...outcome.results } };
}

/**
 * The fallback for modes that `BY_MODE` doesn't contain, such as "fast" or "creative". The prompt
 * appears only in the reasoning, which is sent before the text.
 */
const writeText: Work = async (run, { key, title, prompt }) => {
  run.think(key, `What matters here: ${prompt}`);
  return {
    text: `**${title}** is done. The wind stayed fair all the way, and nothing had to be done twice.`,
  };
};

const research: Work = async (run, { key }) => {
  // Used twice, so that the event during the search and the citation at the end of the step show
  // the same link.
  const source = {
    title: 'Small boats for sale',
    url: 'https://www.harbour.example/boats',
    content: 'Eleven boats.',
  };
  run.addStepEvent(key, 'search', 'Searching for used sailing boats');
  await run.pause(900);
  run.addStepEvent(key, 'source', source.title, { url: source.url });
  return {
    text: 'Three boats are worth a look:\n\n- **Tern**, 6.5 m, 4,200\n- **Petrel**, 7 m, 6,900\n- **Auk**, 8 m, 9,500',
    citations: [source],
  };
};

/** Uses two apps. One of them fails, so the result is incomplete ("degraded"). */
const useApps: Work = async (run, { key }) => {
  // The apps are used one after the other, so each result event follows its own call.
  for (const [toolkitSlug, call, result] of [
    ['gmail', 'Drafting a mail to the harbour master', '✓ Draft saved'],
    ['google_calendar', 'Looking for a free Saturday', '✗ The calendar is not connected'],
  ] as const) {
    run.addStepEvent(key, 'tool_call', call, { toolkitSlug });
    await run.pause(700);
    run.addStepEvent(key, 'tool_result', result);
  }
  // `degraded` doesn't touch the step's status: it still ends as completed, and the steps that
  // depend on it run.
  return {
    text: 'A mail that asks for a berth from May on waits in your drafts.',
    degraded: true,
    toolFailures: [
      {
        toolName: 'GOOGLECALENDAR_FIND_FREE_SLOTS',
        message: 'Not connected',
        connectUrl: 'https://apps.example/connect',
      },
    ],
    artifacts: [{ type: 'gmail_draft', url: 'https://mail.example/drafts/1' }],
  };
};

/**
 * Binds a sample file to a marker and returns the work for it. The link is requested anew for each
 * step. The marker around it, such as `[IMAGE:…]`, also keeps `performStep` from streaming the
 * text word by word.
 */
const media =
  (file: string, wrap: (url: string) => string): Work =>
  async (run) => {
    await run.pause(1200);
    return { text: wrap(await run.mediaLink(file)) };
  };

const PICTURE = 'harbour-at-dusk.jpg';
const video = media('evening-swell.mp4', (url) => `[VIDEO:${url}]`);

const BY_MODE = new Map<string, Work>([
  ['research', research],
  ['agent', useApps],
  ['images', media(PICTURE, (url) => `[IMAGE:${url}]`)],
  ['audio', media('morning-announcement.m4a', (url) => `[AUDIO:${url}]`)],
  ['music', media('harbour-waltz.mp3', (url) => `[AUDIO:${url}]`)],
  ['video', video],
  ['workbench', video],
]);

/**
 * The order matters: `fanOut` lets the second shot fail. The length is also the upper limit for
 * the number of pictures.
 */
const SHOTS = ['The harbour at dawn', 'Casting off', 'Seals to port', 'The lighthouse', 'Home at dusk'];

/**
 * Creates several pictures in parallel ("fan-out"). The second one fails, until the user retries just that one
 * (`fanout_only`).
 */
const fanOut: Work = async (run, { key, fanout, fanout_override, fanout_only }) => {
  // The user's count comes before the plan's `max`. A count of 0 doesn't get here, because
  // `performStep` has already skipped the step. With a `max` of 4, the first four of the five
  // shots are painted, and `capApplied` is true.
  const maxPictures = readNumber(readFields(fanout_override).count, readNumber(readFields(fanout).max, 4));
  const url = await run.mediaLink(PICTURE);
  await run.pause(1200);
  const fanoutTasks = SHOTS.slice(0, maxPictures).map((prompt, index) => {
    const itemId = `shot-${index + 1}`;
    // Item ids count from 1 but `index` from 0, so index 1 is `shot-2`. If only one picture is
    // wanted, none fails. A retry creates the whole list again, now with `shot-2` completed.
    const fails = index === 1 && !readTexts(fanout_only).includes(itemId);
    return {
      taskId: `${key}-task-${index}`,
      itemId,
      index,
      prompt,
      ...(fails ? { status: 'failed', error: 'The painter ran out of blue' } : { status: 'completed', url }),
    };
  });
  // Either 0 or 1. With four pictures and one failure, the text says that 3 stills are ready, and
  // the verification fails.
  const failed = fanoutTasks.filter(({ status }) => status === 'failed').length;
  const checks = [
    { label: 'One light throughout', status: 'pass' },
    {
      label: 'A picture for each shot',
      status: failed > 0 ? 'fail' : 'pass',
      detail: failed > 0 ? 'One is missing' : '',
    },
  ];
  return {
    text: `${fanoutTasks.length - failed} stills are ready.`,
    results: {
      fanoutTasks,
      fanoutNotes: ['The closing titles need no picture.'],
      fanoutResolution: {
        sourcePath: 'script.shots',
        // Includes the closing titles, which need no picture.
        collectionSize: SHOTS.length + 1,
        withField: SHOTS.length,
        skippedNull: 1,
        cap: maxPictures,
        capApplied: maxPictures < SHOTS.length,
        sharedDirection: 'Evening light, calm water',
      },
      verification: { status: failed > 0 ? 'failed' : 'passed', checks },
    },
  };
};

const COSTS = '```\nberth      900\npaint      250\ninsurance  300\n```';

const askForBudget: Work = async (run, { key }) => {
  const question = {
    id: 'budget',
    question: 'How much may the boat cost?',
    kind: 'single_select',
    options: ['Up to 5,000', 'Up to 10,000'],
    default_assumption: 'Up to 5,000',
  };
  const { answers } = await run.ask(key, {
    kind: 'clarify',
    reason: 'The boats differ a lot in price',
    questions: [question],
  });
  // The list is empty if no answer came in time. The step then goes on with "Up to 5,000" instead
  // of failing.
  const budget = readText(answers[0]?.answer) || question.default_assumption;
  run.think(key, 'A first season costs a third of the boat again.');
  return { text: `Your budget: **${budget}**. Keep \`a third\` of it for the season:\n\n${COSTS}` };
};

/** Asks the user how to go on. Without an answer, the run fails. */
const failAtFirst: Work = async (run, step) => {
  // `beginStep` has counted this attempt already, so the first one is 1. Counts carry over from
  // the previous run, so a repeated step goes straight to `writeText`.
  if (run.attempts[step.key] === 1) {
    const error = 'The harbour office did not answer';
    run.addStepEvent(step.key, 'recovery', 'Calling a second time');
    const questions = [
      {
        id: 'next',
        question: 'How shall it go on?',
        kind: 'single_select',
        options: ['Call once more'],
        default_assumption: 'Stop here',
      },
    ];
    // Only `skip` matters, not which option was chosen. It is also true when the time for an
    // answer runs out.
    if ((await run.ask(step.key, { kind: 'failure', error, questions })).skip) throw new Error(error);
  }
  return writeText(run, step);
};

const SEASON =
  '# The first season\n\n## April\n\nPaint the hull.\n\n## May\n\nInto the water, and to Lunna for lunch.';

/**
 * These keys take precedence over `fanout` and the mode, in any plan that uses them.
 */
const BY_KEY = new Map<string, Work>([
  ['budget', askForBudget],
  ['office', failAtFirst],
  [
    'season',
    async () => ({ text: `[CANVAS_OPEN markdown title="The first season"]\n${SEASON}\n[/CANVAS_OPEN]` }),
  ],
]);
