/*
 * Breaks the connection or single requests and checks what the app tells the user, and whether it
 * recovers. The tests go offline with `setOffline`, abort requests with `page.route`, or have
 * `prepare` report a problem of the service. They then undo the failure and look for the content,
 * sometimes after a press of "Try again" and sometimes without any. Where a route is set before
 * `open`, the failure already meets the app's first requests.
 */
import { button, topButton } from './support/button';
import { chooseTool, expectTurnEnded, say } from './support/composer';
import { openContext, openTab } from './support/contexts';
import { goByDrawer } from './support/drawer';
import { expect, expectSignedIn, signIn, test } from './test';

test('the app shows that the connection is lost until it is back', async ({ page, person, context }) => {
  await page.goto('/');
  await signIn(page, person);
  await expectSignedIn(page, person);

  await context.setOffline(true);
  await expect(page.getByText('You’re offline')).toBeVisible();
  await context.setOffline(false);
  await expect(page.getByText('You’re offline')).toBeHidden();
});

test('problems of the service are shown until the user dismisses them', async ({ page, person, prepare }) => {
  await prepare('PUT', 'health', {
    for: person.email,
    affectedFeatures: [
      { feature: 'voice', status: 'outage' },
      { feature: 'meetings', status: 'degraded' },
    ],
  });
  await page.goto('/');
  await signIn(page, person);
  // Reloads the page. Otherwise the app would use its earlier report for half a minute.
  await expectSignedIn(page, person);

  // The summary counts by status: the one "outage" is down, and the one "degraded" is counted
  // apart from it.
  await expect(page.getByText('1 down, 1 degraded')).toBeVisible();
  await page.getByRole('button', { name: 'More', exact: true }).click();
  await expect(page.getByText('unavailable')).toBeVisible();
  await page.getByRole('button', { name: 'Dismiss alert' }).click();
  await expect(page.getByText('2 features affected')).toBeHidden();
});

test('a calendar and skills that fail to load aren’t shown as missing', async ({ page, open }) => {
  const failing = /\/api\/(calendar\/connection|skills)/;
  const failure = "Couldn't load this list";
  // An aborted request gives the app no answer at all. It must not treat this like an answer that
  // says there is no calendar or no skill.
  await page.route(failing, (route) => route.abort());
  await open('/', { calendar: true, skills: true });

  await page.getByRole('tab', { name: 'Upcoming' }).click();
  await expect(page.getByText(failure)).toBeVisible();

  await chooseTool(page, 'Skills');
  const skills = page.getByRole('dialog', { name: 'Skills' });
  await expect(skills.getByText(failure)).toBeVisible();
  await button(skills, 'Close').click();

  await goByDrawer(page, 'Meetings');
  await page.getByRole('tab', { name: 'Past' }).waitFor();
  // The start screen has a tab of this name too and can still be in the page, so the last one is
  // meant. The wait for "Past" makes sure that the tabs of the meetings are there by then.
  await page.getByRole('tab', { name: 'Upcoming' }).last().click();
  await expect(page.getByText('Failed to load meetings.')).toBeVisible();
  // Offering to connect a calendar would tell the user that none is connected, though the app
  // merely couldn't find out.
  await expect(button(page, 'Connect Calendar')).toBeHidden();

  // Has to come before "Try again", or the new attempt would be aborted as well.
  await page.unroute(failing);
  await topButton(page, 'Try again').click();
  await expect(button(page, /^Crew briefing, \d/)).toBeVisible();
});

test('a sheet that can’t be loaded offline says so, and doesn’t open by itself later', async ({
  page,
  open,
  context,
}) => {
  await open('/projects', { contexts: true });
  await openContext(page, 'Harbour festival');
  // The context has to be loaded completely before the connection goes, so that only the sheet is
  // missing.
  await expect(button(page, 'Manage sharing')).toBeVisible();
  await context.setOffline(true);
  await button(page, 'Manage sharing').click();
  const notice = page.getByRole('dialog', { name: 'Something went wrong' });
  const advice = 'Check your internet connection and try again.';
  await expect(notice.getByText(advice)).toBeVisible();
  await button(notice, 'OK').click();
  await openTab(page, 'Live Data');
  await expect(button(page, 'Try again')).toBeVisible();
  await expect(page.getByText(advice)).toBeVisible();

  await context.setOffline(false);
  // The tab loads by itself once the connection is back, without a press of "Try again".
  await expect(page.getByText('No live sources yet.')).toBeVisible();
  // The press from before was answered with an error and is over. A sheet that opened now would
  // surprise the user, so it takes the new press below.
  await expect(page.getByRole('dialog')).toBeHidden();
  await button(page, 'Manage sharing').click();
  await expect(page.getByRole('dialog')).toBeVisible();
});

test('if the canvas can’t be loaded, a new document opens later by itself, but a pressed one shows an error', async ({
  page,
  open,
}) => {
  await open('/', { pace: 0 });
  await say(page, 'Show me some code');
  await expectTurnEnded(page);
  const scripts = '**/*.js';
  // Scripts that are already loaded go on running. Only those requested from now on fail, such as
  // the code of the canvas.
  await page.route(scripts, (route) => route.abort());
  await page.getByRole('button', { name: 'Open in canvas' }).first().click();
  const notice = page.getByRole('dialog', { name: 'Something went wrong' });
  await button(notice, 'OK').click();

  // Shows that the app did try to load the canvas for the new document. Without it, the missing
  // dialog below could mean that nothing had been tried yet.
  const isMissed = page.waitForEvent('requestfailed', (request) => request.url().endsWith('.js'));
  await say(page, 'Write a document');
  await isMissed;
  await expectTurnEnded(page);
  // The user didn't press anything for this document, so its failure stays silent, unlike that of
  // the button above.
  await expect(page.getByRole('dialog')).toBeHidden();
  // Nothing is pressed after this, so the app has to try again on its own.
  await page.unroute(scripts);
  await expect(page.getByRole('dialog', { name: 'Packing list' }).getByText('Lip balm')).toBeVisible();
  // The code that was pressed before hasn't opened either.
  await expect(page.getByRole('tab')).toHaveCount(0);
});

test('a chat shows a spinner while the code for its messages loads', async ({ page, open }) => {
  // The wildcard stands for the part of the file name that can change with each build.
  const code = '**/ConversationMessages-*.js';
  await page.route(code, (route) => route.abort());
  await open('/', { pace: 0 });
  await say(page, 'Hello');
  // The request has already failed and isn't just slow. The spinner has to stay until a later
  // attempt succeeds, which happens below without any action by the user.
  await expect(page.locator('[role="progressbar"]')).toBeVisible();
  await page.unroute(code);
  await expect(page.getByText('Hello', { exact: true })).toBeVisible();
});
