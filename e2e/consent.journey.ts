/*
 * Follows a user without consent to AI processing from the sign-in to the screen at "/ai-consent",
 * and on to accepting or declining. `prepare` creates such a user and adds errors or delays to the
 * consent's path, so the tests can see what the app does while the answer is unknown or can't be
 * saved. The last test also records requests, to show that no chat or upload leaves the browser
 * before the user accepts.
 */
import { composerField, say } from './support/composer';
import { expect, needsFairWeather, type Person, signIn, test } from './test';

const accept = 'Accept AI processing and continue';
const decline = 'Decline and sign out';

test('a new user is asked only once to accept AI processing', async ({ page, prepare, look }) => {
  needsFairWeather('if the consent can’t be read, the app asks for it only at the next start');
  const person = await prepare<Person>('POST', 'users', { consent: false });
  // Limited to POST, so only saving fails. Reading the consent uses the same path and has to work,
  // or this screen wouldn't appear.
  await prepare('POST', 'faults', {
    for: person.email,
    method: 'POST',
    path: '/api/user/consent',
    status: 500,
    times: 2,
  });
  await page.goto('/');
  await signIn(page, person);
  await expect(page.getByRole('heading', { name: 'Before you start' })).toBeVisible();
  await look('consent');

  await page.getByRole('button', { name: accept }).click();
  await expect(page.getByRole('alert')).toHaveText('Could not save your consent. Please try again.');
  await expect(page).toHaveURL('/ai-consent');
  // A visible element may still lie outside the part of the page that is on the screen, where the
  // user would miss the error.
  await expect(page.getByRole('alert')).toBeInViewport();
  await look('failed');
  await page.getByRole('button', { name: 'Retry submitting your choice' }).click();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await page.getByRole('button', { name: accept }).click();
  await expect(page).toHaveURL('/');

  await page.goto('/login');
  // A signed-in user is led away from the login, and this time straight to the start and not back
  // to the consent.
  await expect(page).toHaveURL('/');
});

test('a user who declines is signed out, and asked again after the next sign-in', async ({
  page,
  prepare,
}) => {
  const person = await prepare<Person>('POST', 'users', { consent: false });
  await page.goto('/');
  await signIn(page, person);

  await page.getByRole('button', { name: decline }).click();
  await page.getByRole('button', { name: 'Go Back' }).click();
  // Going back from the confirmation leaves the choice open, so the user can still accept.
  await expect(page.getByRole('button', { name: accept })).toBeEnabled();

  await page.getByRole('button', { name: decline }).click();
  // Without `exact`, the name would also match "Decline and sign out", as Playwright ignores case
  // and accepts parts of a name.
  await page.getByRole('button', { name: 'Sign Out', exact: true }).click();
  await expect(page).toHaveURL('/login');
  await page.reload();
  await signIn(page, person);
  await expect(page).toHaveURL('/ai-consent');
});

test('the app sends nothing before the consent, and then opens the requested screen, also after a reload', async ({
  page,
  prepare,
  open,
}) => {
  const person = await open('/', { consent: false });
  await expect(page).toHaveURL('/ai-consent');
  // Slows down the answer about the consent, so the app is on the screen and can be used before it
  // knows that the consent is missing.
  await prepare('POST', 'faults', { for: person.id, path: '/api/user/consent', delay: 6000, times: 2 });
  const sent: string[] = [];
  // Listens from before the next load, so that nothing sent during the start is missed.
  page.on('request', (request) => sent.push(`${request.method()} ${new URL(request.url()).pathname}`));

  await page.goto('/');
  await say(page, 'Before the consent');
  await expect(page).toHaveURL('/ai-consent');
  await page.goto('/meetings?from=mail');
  await expect(page).toHaveURL('/ai-consent');
  // The requested address, with its query, has to outlast the reload, since the user is taken
  // there only after accepting.
  await page.reload();
  await page.getByRole('button', { name: accept }).click();
  await expect(page).toHaveURL('/meetings?from=mail');
  expect(sent.filter((request) => /^POST .*(chat|upload)/.test(request))).toEqual([]);

  await page.goto('/');
  // The message that was held back isn't lost. It waits in the field as a draft, for the user to
  // send.
  await expect(composerField(page)).toHaveValue('Before the consent');
});
