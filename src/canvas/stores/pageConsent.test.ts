/*
 * Checks when `requestPermissions` asks the user, by registering an alert host that presses the
 * last button, "allow", at once. The first test covers how requests are gathered into one
 * question, the second how long an answer in memory counts, and the third the stored permission
 * for a page's storage. The answers live in module state by page id, so the tests use different
 * ids or sign the user out and in again.
 */
import { createHash } from 'node:crypto';
import { waitFor } from '@testing-library/react-native';
import { registerHost } from '@/services/alerts';
import { deviceRecords } from '@/services/deviceRecords';
import { noteSignedInUser } from '@/services/session/userChange';
import { digest } from '@/services/textDigest';
import { wait } from '@/services/timing';
import { fieldBeingEdited } from '@/ui/controls/typing';
import { requestPermissions } from './pageConsent';

test('a page’s question waits until the user has finished typing, and then covers all requests', async () => {
  const asked: string[] = [];
  const stop = registerHost(({ message = '', buttons = [] }) => {
    asked.push(message);
    buttons.at(-1)?.onPress?.();
  });
  const page = { id: 'tides', type: 'html', title: 'Tides', code: '<h1>Tides</h1>' } as const;
  fieldBeingEdited.set('editor');
  const contexts = requestPermissions(page, ['contexts']);
  // Longer than the 150 ms in which requests are gathered. The question is now held back by the
  // focused editor alone, so the second request must still join it.
  await wait(200);
  const meetings = requestPermissions(page, ['meetings']);
  expect(asked).toEqual([]);

  fieldBeingEdited.set(null);
  expect(await Promise.all([contexts, meetings])).toEqual([true, true]);
  expect(asked).toEqual([expect.stringMatching(/contexts.*meetings/s)]);
  stop();
});

test('an answer stays valid while the user edits the page, but not for another text with the same digest', async () => {
  let count = 0;
  const stop = registerHost(({ buttons = [] }) => {
    count++;
    buttons.at(-1)?.onPress?.();
  });
  const [allowed, forged] = ['<p>ab</p>', '<p>bA</p>'];
  // The short digest can't tell these two texts apart, so a new question for the second one has to
  // come from comparing the text itself.
  expect(digest(forged)).toBe(digest(allowed));
  // `given` stays the digest of the first text in all calls. A text with " mine" added therefore
  // counts as edited by the user, while the forged one looks unedited. The page has no token, so
  // no stored permission can answer for it.
  const request = async (code: string, given = digest(allowed)) => {
    await requestPermissions({ id: 'diary', type: 'html', title: 'Diary', code, given }, ['storage']);
    return count;
  };
  expect([await request(allowed), await request(`${allowed} mine`), await request(allowed)]).toEqual([
    1, 1, 1,
  ]);
  // The forged text differs from the remembered one and replaces its consent (2). Its edited form
  // keeps that consent (2), and going back to the first text is a change again (3).
  expect([await request(forged), await request(`${forged} mine`), await request(allowed)]).toEqual([2, 2, 3]);
  stop();
});

test('a page that may use its storage doesn’t ask again the next day, unless its text or the user has changed', async () => {
  let count = 0;
  const stop = registerHost(({ buttons = [] }) => {
    count++;
    buttons.at(-1)?.onPress?.();
  });
  // The app stores this in the background, after the answer.
  const allowed = deviceRecords('marrowtide:pageStorage:', { days: 1 });
  const openNextDay = async (code: string, user = 'ines') => {
    // Signing out and in empties the answers in memory, as a restart would, so a missing question
    // can only be due to the stored record.
    noteSignedInUser(null);
    noteSignedInUser(user);
    const page = { id: 'diary', type: 'html', title: 'Diary', code, token: 'diary' } as const;
    expect(await requestPermissions(page, ['storage'])).toBe(true);
    const sum = createHash('sha256').update(code).digest('base64');
    // `requestPermissions` doesn't wait for this write. Without waiting here, the next call could
    // read the record too early and ask again.
    await waitFor(async () => expect(await allowed.at('diary').read()).toEqual({ sum }));
    return count;
  };
  expect([await openNextDay('<p>ab</p>'), await openNextDay('<p>ab</p>')]).toEqual([1, 1]);
  // The short digests are equal, but the stored SHA-256 sum isn't, so the first call asks. Its
  // answer replaces the sum, and the second call finds it.
  expect([await openNextDay('<p>bA</p>'), await openNextDay('<p>bA</p>')]).toEqual([2, 2]);
  // The text is the one just stored, so this third question shows that a permission of one user
  // doesn't count for another.
  expect(await openNextDay('<p>bA</p>', 'maya')).toBe(3);
  noteSignedInUser(null);
  stop();
});
