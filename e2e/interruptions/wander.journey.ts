import { isDeepStrictEqual } from 'node:util';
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

/** On the service, on screen, or in its form when the user goes back there; or the app has said that it isn't. */
async function isSomewhere({ scene, action, told }: Errand) {
  const { page } = scene;
  const end = Date.now() + PATIENCE_MS;
  await told.hear();
  await answer(page);
  if ((await action.count(scene)) > 0 || (await isInForm(scene, action))) return true;
  await comeBack(scene, action);
  while (Date.now() < end) {
    await told.hear();
    if ((await isInForm(scene, action)) || (await action.count(scene)) > 0) {
      // From now on it needs another word to be gone.
      told.forget();
      return true;
    }
    if (told.wasTold()) return true;
    await page.waitForTimeout(300);
  }
  return false;
}

for (const seed of (process.env.WANDER_SEEDS ?? '').split(',').filter(Boolean).map(Number)) {
  test(`wander ${seed}`, async ({ page, prepare }) => {
    test.setTimeout(10 * 60_000);
    const dice = diceOf(seed);
    const { chosen, user } = choose(dice);
    const person = await prepare<Person>('POST', 'users', user);
    const steps: string[] = [];
    const open: Errand[] = [];
    const arrived: Errand[] = [];

    async function begin() {
      const action = take(chosen, dice);
      const name = COMING[dice(COMING.length)] as InterruptionName;
      const isSent = dice(2) === 0;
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
      const errand = take(open, dice);
      steps.push(`${errand.action.name}: brought to its end`);
      await judge(errand.scene, errand.action, errand.told);
      if ((await errand.action.count(errand.scene)) > 0) arrived.push(errand);
    }

    try {
      await openAs(page, person);
      while (steps.length < STEPS) {
        const isFull = open.length === AT_ONCE || chosen.length === 0;
        await (isFull || (open.length > 0 && dice(3) === 0) ? finish() : begin());
        for (const errand of open) {
          expect(await isSomewhere(errand), `${errand.action.name} is still somewhere`).toBe(true);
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
