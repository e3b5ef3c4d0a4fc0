/*
 * Checks that nothing of one user reaches the next one on the same browser page. Each test lets an
 * owner leave something unfinished, then `switchUser` changes the person and returns a growing
 * list of requests, which `expectNothingLeft` searches together with the screen and the local
 * storage. Most tests then sign the owner in again to see that the work wasn't simply lost. The
 * checks rely on `SECRET` being in whatever the owner creates.
 */
import type { Page, Route } from '@playwright/test';
import { button } from './support/button';
import { editCode, prepareCanvas } from './support/canvas';
import { composerField } from './support/composer';
import { pickFiles } from './support/contexts';
import { goByDrawer, openDrawer } from './support/drawer';
import { startCall, typeIntoCall } from './support/liveCall';
import { pressSetting } from './support/settings';
import { expectNoLiveTrack, watchTracks } from './support/tracks';
import { expect, openAs, type Person, signIn, test } from './test';

/** Everything that a previous user creates contains this word. */
const SECRET = 'Salaries';

/**
 * Signs out in a second tab, because most forms cover the settings, and signs the next person in without a reload.
 * Returns a list of all requests from then on.
 */
async function switchUser(page: Page, next: Person) {
  // A tab of the same context shares cookies and local storage with `page`, so signing out here
  // must send `page` to the login form by itself.
  const tab = await page.context().newPage();
  await tab.goto('/');
  await pressSetting(tab, 'Sign out');
  await button(tab.getByRole('dialog', { name: 'Sign out' }), 'Sign out').click();
  await expect(page).toHaveURL('/login');
  await tab.close();

  const sent: string[] = [];
  // Listening starts after the sign-out, so the owner's own requests aren't counted. The listener
  // is never removed: the array goes on filling after it is returned, and later checks see later
  // requests.
  page.on('request', (request) => sent.push(`${request.method()} ${request.url()} ${request.postData()}`));
  await signIn(page, next);
  await expect(composerField(page)).toBeVisible();
  return sent;
}

/**
 * Each entry becomes "key,value", so a search also covers the keys.
 */
const stored = (page: Page) => page.evaluate(() => Object.entries(localStorage).map((entry) => entry.join()));

async function expectNothingLeft(page: Page, owner: Person, sent: string[]) {
  await expect(composerField(page)).toHaveValue('');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await expect(page.getByText(SECRET)).toHaveCount(0);
  // This check doesn't retry. It sees the requests made so far, so it comes after the checks that
  // wait for the page.
  expect(sent.filter((request) => request.includes(SECRET) || request.includes(owner.id))).toEqual([]);
  expect((await stored(page)).join()).not.toContain(owner.email);
}

test('a draft and an upload do not reach the next user', async ({ page, open, person: next }) => {
  const owner = await open('/');
  await composerField(page).fill(`${SECRET} for next year`);
  // The draft must be stored before the sign-out, or there would be nothing to give back to the
  // owner at the end.
  await expect.poll(async () => (await stored(page)).join()).toContain(SECRET);

  // Holds back the response to the first file until the next user has signed in.
  const heldUploads: Route[] = [];
  // The handler neither answers nor continues the request, so the upload hangs until `fulfill` is
  // called.
  await page.route('**/api/gallery/assets/upload', (route) => void heldUploads.push(route));
  await goByDrawer(page, 'Library');
  await button(page, 'Upload files').click();
  await pickFiles(page, { [`${SECRET} 1.pdf`]: 'One', [`${SECRET} 2.pdf`]: 'Two' }, /^Files\. PDF/);
  // Two files were picked but one request is out: the second file waits for the answer to the
  // first.
  await expect.poll(() => heldUploads.length).toBe(1);

  const sent = await switchUser(page, next);
  // The late answer would be the cue to send the second file, now under the next user's session.
  // The check for `/upload` below shows that this doesn't happen.
  await heldUploads[0]?.fulfill({ json: {} });
  await expectNothingLeft(page, owner, sent);
  await goByDrawer(page, 'Library');
  await expect(page.getByText('Your Library is empty')).toBeVisible();
  expect(sent.filter((request) => request.includes('/upload'))).toEqual([]);

  await openAs(page, owner);
  await expect(composerField(page)).toHaveValue(`${SECRET} for next year`);
});

test('an unsent edit on the canvas isn’t shown to the next user, nor sent by them', async ({
  page,
  person: owner,
  prepare,
}) => {
  const next = await prepare<Person>('POST', 'users');
  const canvas = await prepareCanvas(page, owner, [{ type: 'markdown', title: 'Notes', code: '# Notes' }]);
  // Only saving fails; the canvas can still be loaded. An aborted request still raises the
  // `request` event, so an attempt to save during the next user's session would appear in `sent`.
  await page.route('**/canvas', (route) =>
    route.request().method() === 'PUT' ? route.abort() : route.continue(),
  );
  await openAs(page, owner, canvas.address);
  await editCode(page, (code) => `${code}\n\n${SECRET}`);

  const sent = await switchUser(page, next);
  await expectNothingLeft(page, owner, sent);

  // The browser's history offers the previous user's address.
  await page.unrouteAll();
  // The wait is registered before the navigation so that the response can't be missed. Until it
  // has arrived, the absence of the text would prove nothing.
  const response = page.waitForResponse('**/canvas');
  await page.goto(canvas.address);
  await response;
  await openDrawer(page);
  await expect(page.getByText(SECRET)).toHaveCount(0);

  await openAs(page, owner, canvas.address);
  await expect(page.getByRole('dialog').getByText(SECRET)).toBeVisible();
  // The device deletes the text once the service has it.
  await expect.poll(async () => (await stored(page)).join()).not.toContain(SECRET);
});

test('an unsaved recipe doesn’t prevent signing out', async ({ page, open, person: next }) => {
  const owner = await open('/recipe/edit/new');
  await page.getByRole('textbox', { name: 'Prompt', exact: true }).fill(`List the ${SECRET}`);
  // `switchUser` finishes before `expectNothingLeft` starts, as arguments are evaluated first. A
  // form that held the page back would already fail there, at the wait for `/login`.
  await expectNothingLeft(page, owner, await switchUser(page, next));
});

test('a recording and a call end at the sign-out, and are stored only for their own user', async ({
  page,
  open,
  prepare,
}) => {
  const quiet = { callHears: [], pace: 0 };
  const caller = await prepare<Person>('POST', 'users', quiet);
  const last = await prepare<Person>('POST', 'users', quiet);
  // The person is named in the query, so the recordings of somebody who isn't signed in can be
  // read too.
  const recordingsOf = async ({ id }: Person) =>
    (await page.request.get(`/local/recordings?for=${id}`)).json();
  await watchTracks(page);
  const recorder = await open('/meetings', quiet);

  await button(page, 'New meeting').first().click();
  await button(page, /^Ready to record/).click();
  await page.getByRole('textbox', { name: 'Meeting title' }).fill(SECRET);
  await button(page, 'Start recording').click();
  // Waits until the timer has left its full minute, for example at 00:01, so that there is
  // something to store.
  await expect(page.getByRole('timer')).not.toHaveText(/00$/);
  const sentByCaller = await switchUser(page, caller);
  await expectNoLiveTrack(page);
  await expectNothingLeft(page, recorder, sentByCaller);

  await startCall(page);
  await typeIntoCall(page, `What about the ${SECRET}?`);
  const sentByLast = await switchUser(page, last);
  await expectNoLiveTrack(page);
  await expectNothingLeft(page, caller, sentByLast);
  await goByDrawer(page, 'Meetings');
  await expect(page.getByText('No meetings yet')).toBeVisible();
  for (const person of [caller, last])
    expect(await recordingsOf(person)).toEqual({ files: [], meetings: [] });

  await openAs(page, recorder, '/meetings');
  // `toMatchObject` allows further fields but demands exactly one meeting, so a recording stored
  // twice would fail.
  await expect
    .poll(() => recordingsOf(recorder), { timeout: 45_000 })
    .toMatchObject({ meetings: [{ title: SECRET }] });
  // Registered before the caller returns, since the text may be sent as soon as the page opens.
  // `postData()` is null for a request without a body, which then counts as no match.
  const saved = page.waitForRequest(
    (request) => request.postData()?.includes(`about the ${SECRET}`) ?? false,
  );
  await openAs(page, caller);
  await saved;
});
