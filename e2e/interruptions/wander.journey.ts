import { isDeepStrictEqual } from 'node:util';
import type { Page } from '@playwright/test';
import { button } from '../support/button';
import { chooseCaptions } from '../support/liveCall';
import { expect, openAs, type Person, test } from '../test';
import type { Action, InterruptionName, Scene } from './action';
import { interruptions } from './interruptions';
import { answer, comeBack, isInForm, judge, listen, type Told } from './judge';
import { actions, createScene } from './scene';

/** Something that was begun on the way. */
type Errand = { scene: Scene; action: Action; told: Told };

const STEPS = 12;
/** Forms with something unsent in them at a time. */
const AT_ONCE = 3;
/** Until the service has what was sent. */
const PATIENCE_MS = 15_000;

/** These do nothing to the other forms that the user is at. */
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

/** These lie in wait for what is sent. */
const NEED_SENDING: InterruptionName[] = ['unavailable', 'lost answer', 'refused token', 'pressed twice'];

test.use({ actionTimeout: 20_000 });

/** Throws the same numbers for the same seed. */
function diceOf(seed: number) {
  let state = seed;
  return (sides: number) => {
    state = (Math.imul(state, 1_103_515_245) + 12_345) & 0x7fffffff;
    // The lower bits repeat soon.
    return (state >>> 12) % sides;
  };
}

type Dice = ReturnType<typeof diceOf>;

const take = <One>(list: One[], dice: Dice) => list.splice(dice(list.length), 1)[0] as One;

/** Actions that one user can do side by side, and what this user is made with. */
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

/** On the way to one form, the app may speak of another. */
async function hearAll(open: Errand[]) {
  for (const { told } of open) await told.hear();
}

/** Closes what covers the screen, as far as that would discard nothing and leaves a way back. */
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

/** On the service, on screen, or in its form when the user goes back there; or the app has said that it isn't. */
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
    // Another form has to be ended first.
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
  // From now on it needs another word to be gone.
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
      // One that covers the screen has to be ended first.
      for (const [index, { scene, action }] of open.entries())
        if ((action.isOnCanvas && (await isAtCanvas(page))) || (await isInForm(scene, action))) next = index;
      const [errand] = open.splice(next, 1) as [Errand];
      steps.push(`${errand.action.name}: brought to its end`);
      const all = [errand, ...open, ...arrived].map(({ action }) => action);
      // What the app has said of the others doesn't count, nor what it offers for them.
      const told = await listen(errand.scene, {
        ...errand.action,
        offers: all.flatMap(({ offers = [] }) => offers),
      });
      // A run that was begun on the way still shows that it goes on.
      const isForRun = all.some((action) => action.isForRun) || undefined;
      await judge(errand.scene, { ...errand.action, isForRun }, told);
      if ((await errand.action.count(errand.scene)) > 0) arrived.push(errand);
    }

    try {
      // A call is known by them, and the app reads this choice at its start.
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
