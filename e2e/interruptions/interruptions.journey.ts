import { randomUUID } from 'node:crypto';
import { join } from 'node:path';
import { findExports } from '../../local-service/core/findExports';
import { expect, openAs, type Person, test } from '../test';
import type { Action, InterruptionName, Scene } from './action';
import { interruptions, LINGERING_TOOL, openings } from './interruptions';
import { judge, judgeDeleted, listen } from './judge';

// A press that finds nothing tells more than the journey's end.
test.use({ actionTimeout: 20_000 });

const runsAll = !!process.env.ALL_INTERRUPTIONS;
const actions: Action[] = findExports<Action[]>(join(__dirname, 'actions')).flat();

for (const action of actions) {
  for (const name of Object.keys(interruptions) as InterruptionName[]) {
    if (!runsAll && !action.failedOnce?.includes(name)) continue;
    if (name === 'somebody else' && !action.somebodyElse) continue;
    if (name === 'deleted elsewhere' && !action.thing) continue;

    test(`${action.name}: ${name}`, async ({ page, prepare }) => {
      test.slow();
      const person = await prepare<Person>('POST', 'users', {
        pace: 0,
        lingersAt: [LINGERING_TOOL],
        ...action.user,
      });
      const scene: Scene = {
        page,
        person,
        text: `Tern ${randomUUID().slice(0, 8)}`,
        record: '',
        async ask(method, path, data) {
          // Anew each time: the interruption may have ended the session.
          const signedIn = await page.request.post(
            `/backend/${person.region}/auth/v1/token?grant_type=password`,
            { data: { email: person.email, password: person.password } },
          );
          const headers = { Authorization: `Bearer ${(await signedIn.json()).access_token}` };
          const answer = await page.request.fetch(path, { method, headers, data });
          return answer.ok() ? answer.json().catch(() => null) : null;
        },
      };
      scene.record = (await action.prepare?.(scene)) ?? '';
      await openAs(page, person);
      await (openings[name]?.(scene, action) ?? action.open(scene));
      const told = await listen(scene);
      await action.write?.(scene);
      await interruptions[name](scene, action, async () => action.send?.(scene));
      await (name === 'deleted elsewhere' ? judgeDeleted : judge)(scene, action, told);
      if (name === 'somebody else')
        expect(await action.somebodyElse?.stands(scene), 'What somebody else did still stands').toBe(true);
      // The other journeys look after these screens' accessibility.
      await page.goto('about:blank');
    });
  }
}
