// Tries each action (something that a user writes, chooses, sends or uploads) with each interruption, such as a reload:
//   open the form → write → interrupt before, during or after sending → judge
// Afterwards, the text has to be on the service exactly once or still in its form, or the app has to say that it is
// lost. `npm run interruptions` runs all pairs, and `npm test` only those that have failed once.

import { expect, openAs, type Person, test } from '../test';
import type { InterruptionName } from './action';
import { earlyInterruptions, interruptions, LINGERING_TOOL } from './interruptions';
import { judge, judgeDeleted, startScreenLog } from './judge';
import { actions, createScene } from './scene';

// Lets the error name the missing control, before the journey's own time is over.
test.use({ actionTimeout: 20_000 });

const NEED_HOME: InterruptionName[] = ['reply in progress', 'signing out'];
const runsAll = !!process.env.ALL_INTERRUPTIONS;

for (const action of actions) {
  for (const name of Object.keys(interruptions) as InterruptionName[]) {
    if (!runsAll && !action.failedOnce?.includes(name)) continue;
    if (name === 'changed elsewhere' && !action.changeElsewhere) continue;
    if (name === 'deleted elsewhere' && !action.pathToDelete) continue;
    if (action.needsIdleChat && name === 'reply in progress') continue;
    if (action.isBeforeHome && NEED_HOME.includes(name)) continue;

    test(`${action.name}: ${name}`, async ({ page, prepare }) => {
      const options = { pace: 0, lingersAt: [LINGERING_TOOL], ...action.userOptions };
      const person = await prepare<Person>('POST', 'users', options);
      const scene = createScene(page, person);
      scene.recordId = (await action.prepare?.(scene)) ?? '';
      await openAs(page, person);
      await (earlyInterruptions[name]?.(scene, action) ?? action.open(scene));
      const screenLog = await startScreenLog(scene, action);
      await action.write?.(scene);
      await interruptions[name](scene, action, async () => action.send?.(scene));
      await (name === 'deleted elsewhere' ? judgeDeleted : judge)(scene, action, screenLog);
      if (name === 'changed elsewhere') {
        expect(
          await action.changeElsewhere?.isStillThere(scene),
          'The change of the other device is still there',
        ).toBe(true);
        const otherText = action.changeElsewhere?.typedText;
        if (otherText)
          expect(screenLog.hasShown(otherText), 'The text of the other device was shown').toBe(true);
      }
      // Skips the accessibility check of the last screen, which other journeys make.
      await page.goto('about:blank');
    });
  }
}
