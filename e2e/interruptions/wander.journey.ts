// Lets one user do several actions side by side, in a random order and with random interruptions:
// begin an action, or finish one that is open → look for the texts of all open forms → repeat
// Each text has to be on the service or in its form, unless the app has reported that it is lost, and never exist
// twice. A failure prints the seed with which `npm run interruptions -- --wander=SEED` repeats it.

import { isDeepStrictEqual } from 'node:util';
import type { Page } from '@playwright/test';
import { button } from '../support/button';
import { chooseCaptions } from '../support/liveCall';
import { expect, openAs, type Person, test } from '../test';
import type { Action, InterruptionName, Scene } from './action';
import { interruptions } from './interruptions';
import { answerQuestions, isInForm, judge, returnToForm, type ScreenLog, startScreenLog } from './judge';
import { actions, createScene } from './scene';

/** A form in which the user has begun something. */
type OpenForm = { scene: Scene; action: Action; screenLog: ScreenLog };

const STEPS = 12;
const MOST_OPEN_FORMS = 3;
/** How long to wait for a sent text to reach the service. */
const LONGEST_WAIT_MS = 15_000;

/** After each of these, the texts in the user's other forms still have to exist. */
const POSSIBLE_INTERRUPTIONS = [
  'another screen',
  'back',
  'reload',
  'background',
  'offline',
  'unavailable',
  'lost response',
  'refused token',
  'second tab',
  'pressed twice',
  'signing out',
] satisfies InterruptionName[];

/** Interruptions that only have an effect if something is sent. */
const NEED_SENDING: InterruptionName[] = ['unavailable', 'lost response', 'refused token', 'pressed twice'];

test.use({ actionTimeout: 20_000 });

/** The same seed gives the same random numbers. */
function createDice(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (Math.imul(state, 1_103_515_245) + 12_345) & 0x7fffffff;
    // Leaves out the lower bits, because their pattern repeats soon.
    return (state >>> 12) % sides;
  };
}

type Dice = ReturnType<typeof createDice>;

const takeRandom = <One>(list: One[], dice: Dice) => list.splice(dice(list.length), 1)[0] as One;

/** Chooses all actions that one user can do. Leaves out actions with contradicting options. */
function chooseActions(dice: Dice) {
  const remaining = actions.filter(({ isBeforeHome }) => !isBeforeHome);
  const chosen: Action[] = [];
  const userOptions: Record<string, unknown> = { pace: 0 };
  while (remaining.length > 0) {
    const action = takeRandom(remaining, dice);
    const options = Object.entries(action.userOptions ?? {});
    if (options.some(([name, value]) => name in userOptions && !isDeepStrictEqual(userOptions[name], value)))
      continue;
    Object.assign(userOptions, action.userOptions);
    chosen.push(action);
  }
  return { chosen, userOptions };
}

// Sheets, alerts and the canvas count as dialogs.
const isDialogOpen = (page: Page) => page.getByRole('dialog').last().isVisible();

const isCanvasOpen = (page: Page) => button(page.getByRole('dialog').last(), 'Close canvas').isVisible();

/** Reads the screen for all open forms, because the app may report a problem of one in another. */
async function readScreenForAll(openForms: OpenForm[]) {
  for (const { screenLog } of openForms) await screenLog.readScreen();
}

/** Closes the dialogs, unless that would discard something or close the canvas, which no link opens again. */
async function closeDialogs(page: Page, openForms: OpenForm[]) {
  await readScreenForAll(openForms);
  for (let layers = 0; layers < 4 && (await isDialogOpen(page)); layers++) {
    await answerQuestions(page);
    if (openForms.some(({ action }) => action.isOnCanvas) && (await isCanvasOpen(page))) return;
    await page.keyboard.press('Escape');
    await page.waitForTimeout(500);
  }
  await answerQuestions(page);
}

/**
 * Returns 'somewhere' if the text is on the service or in its form, and 'given up' if the app has reported that it is
 * lost.
 */
async function findText(
  { scene, action, screenLog }: OpenForm,
  openForms: OpenForm[],
): Promise<'somewhere' | 'given up' | 'lost'> {
  const { page } = scene;
  const isThere = async () => (await isInForm(scene, action)) || (await action.count(scene)) > 0;
  await readScreenForAll(openForms);
  await answerQuestions(page);
  if (!(await isThere())) {
    await closeDialogs(page, openForms);
    // Another form is on top, and has to be finished first.
    if (await isDialogOpen(page)) return 'somewhere';
    await returnToForm(scene, action);
    const end = Date.now() + LONGEST_WAIT_MS;
    while (!(await isThere())) {
      await screenLog.readScreen();
      if (screenLog.hasReportedProblem()) return 'given up';
      if (Date.now() > end) return 'lost';
      await page.waitForTimeout(300);
    }
  }
  // If the text gets lost later, the app has to report that again.
  screenLog.clear();
  return 'somewhere';
}

for (const seed of (process.env.WANDER_SEEDS ?? '').split(',').filter(Boolean).map(Number)) {
  test(`wander ${seed}`, async ({ page, prepare }) => {
    test.setTimeout(10 * 60_000);
    const dice = createDice(seed);
    const { chosen, userOptions } = chooseActions(dice);
    const person = await prepare<Person>('POST', 'users', userOptions);
    const steps: string[] = [];
    let openForms: OpenForm[] = [];
    const finished: OpenForm[] = [];

    async function begin() {
      const action = takeRandom(chosen, dice);
      const name = POSSIBLE_INTERRUPTIONS[dice(POSSIBLE_INTERRUPTIONS.length)] as InterruptionName;
      const isSent = dice(2) === 0 || NEED_SENDING.includes(name) || !!action.isSentAtOnce;
      steps.push(`${action.name}, ${isSent ? 'sent' : 'only written'}: ${name}`);
      const scene = createScene(page, person);
      scene.recordId = (await action.prepare?.(scene)) ?? '';
      await action.open(scene);
      const screenLog = await startScreenLog(scene, action);
      await action.write?.(scene);
      openForms.push({ scene, action, screenLog });
      await interruptions[name](scene, action, async () => (isSent ? action.send?.(scene) : undefined));
    }

    async function finish() {
      let next = dice(openForms.length);
      // A form that is on top has to be finished first.
      for (const [index, { scene, action }] of openForms.entries())
        if ((action.isOnCanvas && (await isCanvasOpen(page))) || (await isInForm(scene, action)))
          next = index;
      const [form] = openForms.splice(next, 1) as [OpenForm];
      steps.push(`${form.action.name}: finished`);
      const all = [form, ...openForms, ...finished].map(({ action }) => action);
      // Ignores what the app has already said about other forms.
      const screenLog = await startScreenLog(form.scene, {
        ...form.action,
        harmlessTexts: all.flatMap(({ harmlessTexts = [] }) => harmlessTexts),
      });
      // A plan that was started earlier may still show a spinner.
      const leavesSpinner = all.some((action) => action.leavesSpinner) || undefined;
      await judge(form.scene, { ...form.action, leavesSpinner }, screenLog);
      if ((await form.action.count(form.scene)) > 0) finished.push(form);
    }

    try {
      // `voice.ts` recognises a call by its captions. The app reads this setting when it starts.
      await chooseCaptions(page, 'full');
      await openAs(page, person);
      while (steps.length < STEPS) {
        await closeDialogs(page, openForms);
        const isFull =
          openForms.length === MOST_OPEN_FORMS || chosen.length === 0 || (await isDialogOpen(page));
        await (openForms.length > 0 && (isFull || dice(3) === 0) ? finish() : begin());
        for (const form of [...openForms]) {
          const place = await findText(form, openForms);
          expect(place, `Where is ${form.action.name}?`).not.toBe('lost');
          if (place === 'given up') openForms = openForms.filter((one) => one !== form);
          const count = await form.action.count(form.scene);
          expect(count, `${form.action.name}: how often it exists`).toBeLessThan(2);
        }
        for (const { scene, action } of finished)
          expect(await action.count(scene), `${action.name}: how often it still exists`).toBe(1);
      }
      await page.goto('about:blank');
    } catch (error) {
      console.log([`\nThe same again: npm run interruptions -- --wander=${seed}`, ...steps].join('\n  '));
      throw error;
    }
  });
}
