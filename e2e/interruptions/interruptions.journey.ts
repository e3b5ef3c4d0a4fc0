// Tries each action (something that a user writes, chooses, sends or uploads) with each interruption, such as a reload:
//   open the form → write → interrupt before, during or after sending → judge
// Afterwards, the text has to be on the service exactly once or still in its form, or the app has to say that it is
// lost. `npm run interruptions` runs all pairs, and `npm test` only those that have failed once.

import { expect, openAs, type Person, test } from '../test';
import type { InterruptionName } from './action';
import { interruptions, LINGERING_TOOL, openings } from './interruptions';
import { judge, judgeDeleted, listen } from './judge';
import { actions, createScene } from './scene';

// Lets the error name the missing control, before the journey's own time is over.
test.use({ actionTimeout: 20_000 });

const NEED_HOME: InterruptionName[] = ['another reply', 'signing out'];
const runsAll = !!process.env.ALL_INTERRUPTIONS;

for (const action of actions) {
  for (const name of Object.keys(interruptions) as InterruptionName[]) {
    if (!runsAll && !action.failedOnce?.includes(name)) continue;
    if (name === 'somebody else' && !action.somebodyElse) continue;
    if (name === 'deleted elsewhere' && !action.thing) continue;
    if (action.isClosedToReplies && name === 'another reply') continue;
    if (action.isBeforeHome && NEED_HOME.includes(name)) continue;

    test(`${action.name}: ${name}`, async ({ page, prepare }) => {
      const options = { pace: 0, lingersAt: [LINGERING_TOOL], ...action.user };
      const person = await prepare<Person>('POST', 'users', options);
      const scene = createScene(page, person);
      scene.record = (await action.prepare?.(scene)) ?? '';
      await openAs(page, person);
      await (openings[name]?.(scene, action) ?? action.open(scene));
      const told = await listen(scene, action);
      await action.write?.(scene);
      await interruptions[name](scene, action, async () => action.send?.(scene));
      await (name === 'deleted elsewhere' ? judgeDeleted : judge)(scene, action, told);
      if (name === 'somebody else') {
        expect(await action.somebodyElse?.stands(scene), 'What somebody else did still stands').toBe(true);
        const words = action.somebodyElse?.words;
        if (words) expect(told.hasShown(words), 'What somebody else wrote was shown').toBe(true);
      }
      // Skips the accessibility check of the last screen, which other journeys make.
      await page.goto('about:blank');
    });
  }
}
