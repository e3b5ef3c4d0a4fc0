// Lets one user do several actions side by side, in a random order and with random interruptions:
//   begin an action, or finish one that is open → look for the texts of all others → repeat
// Each text has to be on the service, on the screen or in its form, and never exist twice. A failure prints the seed
// with which `npm run interruptions -- --wander=SEED` repeats it.

import { isDeepStrictEqual } from 'node:util';
import type { Page } from '@playwright/test';
import { button } from '../support/button';
import { chooseCaptions } from '../support/liveCall';
import { expect, openAs, type Person, test } from '../test';
import type { Action, InterruptionName, Scene } from './action';
import { interruptions } from './interruptions';
import { answer, comeBack, isInForm, judge, listen, type Told } from './judge';
import { actions, createScene } from './scene';

/** A form in which the user has begun something, to finish it later. */
type Errand = { scene: Scene; action: Action; told: Told };

const STEPS = 12;
/** How many forms may contain unsent texts at the same time. */
const AT_ONCE = 3;
/** How long to wait for a sent text to reach the service. */
const PATIENCE_MS = 15_000;

/** Interruptions that don't affect the user's other forms. */
const COMING = [
  'another screen',
  'back',
  'reload',
  'background',
  'offline',
  'unavailable',
  'lost answer',
  'refused token',
  'second tab',
  'pressed twice',
  'signing out',
] satisfies InterruptionName[];

/** Interruptions that only have an effect if something is sent. */
const NEED_SENDING: InterruptionName[] = ['unavailable', 'lost answer', 'refused token', 'pressed twice'];

test.use({ actionTimeout: 20_000 });

/** Returns a function for random numbers. The same seed gives the same numbers. */
function diceOf(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (Math.imul(state, 1_103_515_245) + 12_345) & 0x7fffffff;
    // Leaves out the lower bits, because their pattern repeats soon.
    return (state >>> 12) % sides;
  };
}

type Dice = ReturnType<typeof diceOf>;

const take = <One>(list: One[], dice: Dice) => list.splice(dice(list.length), 1)[0] as One;

/**
 * Chooses all actions that one user can do, and the options with which to create this user. Leaves out actions whose
 * options contradict those of an earlier one.
 */
function choose(dice: Dice) {
  const left = actions.filter(({ isBeforeHome }) => !isBeforeHome);
  const chosen: Action[] = [];
  const user: Record<string, unknown> = { pace: 0 };
  while (left.length > 0) {
    const action = take(left, dice);
    const options = Object.entries(action.user ?? {});
    if (options.some(([name, value]) => name in user && !isDeepStrictEqual(user[name], value))) continue;
    Object.assign(user, action.user);
    chosen.push(action);
  }
  return { chosen, user };
}

const isCovered = (page: Page) => page.getByRole('dialog').last().isVisible();

const isAtCanvas = (page: Page) => button(page.getByRole('dialog').last(), 'Close canvas').isVisible();

/** Reads the screen for all open forms, because the app may report a problem of one while the user is in another. */
async function hearAll(open: Errand[]) {
  for (const { told } of open) await told.hear();
}

/**
 * Closes the dialogs on the screen, unless that would discard something or close the canvas, to which no link leads
 * back.
 */
async function clearTheWay(page: Page, open: Errand[]) {
  await hearAll(open);
  for (let layers = 0; layers < 4 && (await isCovered(page)); layers++) {
    await answer(page);
    if (open.some(({ action }) => action.isOnCanvas) && (await isAtCanvas(page))) return;
    await page.keyboard.press('Escape');
    await page.waitForTimeout(500);
  }
  await answer(page);
}

/**
 * Returns 'somewhere' if the text is on the service, on the screen, or in its form when the user goes back there.
 * Returns 'given up' if the app has reported that it is lost.
 */
async function whereIs(
  { scene, action, told }: Errand,
  open: Errand[],
): Promise<'somewhere' | 'given up' | 'lost'> {
  const { page } = scene;
  const isThere = async () => (await isInForm(scene, action)) || (await action.count(scene)) > 0;
  await hearAll(open);
  await answer(page);
  if (!(await isThere())) {
    await clearTheWay(page, open);
    // Another form is on top, and has to be finished first.
    if (await isCovered(page)) return 'somewhere';
    await comeBack(scene, action);
    const end = Date.now() + PATIENCE_MS;
    while (!(await isThere())) {
      await told.hear();
      if (told.wasTold()) return 'given up';
      if (Date.now() > end) return 'lost';
      await page.waitForTimeout(300);
    }
  }
  // If the text gets lost later, the app has to report that again.
  told.forget();
  return 'somewhere';
}

for (const seed of (process.env.WANDER_SEEDS ?? '').split(',').filter(Boolean).map(Number)) {
  test(`wander ${seed}`, async ({ page, prepare }) => {
    test.setTimeout(10 * 60_000);
    const dice = diceOf(seed);
    const { chosen, user } = choose(dice);
    const person = await prepare<Person>('POST', 'users', user);
    const steps: string[] = [];
    let open: Errand[] = [];
    const arrived: Errand[] = [];

    async function begin() {
      const action = take(chosen, dice);
      const name = COMING[dice(COMING.length)] as InterruptionName;
      const isSent = dice(2) === 0 || NEED_SENDING.includes(name) || !!action.isSentAtOnce;
      steps.push(`${action.name}, ${isSent ? 'sent' : 'only written'}: ${name}`);
      const scene = createScene(page, person);
      scene.record = (await action.prepare?.(scene)) ?? '';
      await action.open(scene);
      const told = await listen(scene, action);
      await action.write?.(scene);
      open.push({ scene, action, told });
      await interruptions[name](scene, action, async () => (isSent ? action.send?.(scene) : undefined));
    }

    async function finish() {
      let next = dice(open.length);
      // If the form of one is on top, it has to be finished first.
      for (const [index, { scene, action }] of open.entries())
        if ((action.isOnCanvas && (await isAtCanvas(page))) || (await isInForm(scene, action))) next = index;
      const [errand] = open.splice(next, 1) as [Errand];
      steps.push(`${errand.action.name}: brought to its end`);
      const all = [errand, ...open, ...arrived].map(({ action }) => action);
      // Ignores what the app has already said about the other forms, and the harmless texts of all of them.
      const told = await listen(errand.scene, {
        ...errand.action,
        offers: all.flatMap(({ offers = [] }) => offers),
      });
      // A plan that was started earlier may still show a spinner.
      const isForRun = all.some((action) => action.isForRun) || undefined;
      await judge(errand.scene, { ...errand.action, isForRun }, told);
      if ((await errand.action.count(errand.scene)) > 0) arrived.push(errand);
    }

    try {
      // `voice.ts` recognises a call by its captions. The app reads this setting when it starts.
      await chooseCaptions(page, 'full');
      await openAs(page, person);
      while (steps.length < STEPS) {
        await clearTheWay(page, open);
        const isFull = open.length === AT_ONCE || chosen.length === 0 || (await isCovered(page));
        await (open.length > 0 && (isFull || dice(3) === 0) ? finish() : begin());
        for (const errand of [...open]) {
          const place = await whereIs(errand, open);
          expect(place, `Where is ${errand.action.name}?`).not.toBe('lost');
          if (place === 'given up') open = open.filter((one) => one !== errand);
          const count = await errand.action.count(errand.scene);
          expect(count, `${errand.action.name}: how often it exists`).toBeLessThan(2);
        }
        for (const { scene, action } of arrived)
          expect(await action.count(scene), `${action.name}: how often it still exists`).toBe(1);
      }
      await page.goto('about:blank');
    } catch (error) {
      console.log([`\nThe same again: npm run interruptions -- --wander=${seed}`, ...steps].join('\n  '));
      throw error;
    }
  });
}
