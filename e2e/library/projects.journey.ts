/*
 * These tests cover projects in the library: browsing their files, renaming and copying them,
 * attaching them to a chat and finding their websites. Routes stand between the app and the
 * service in order to lose responses, hold requests back or supply data. That lets the tests check
 * what the user sees when an answer is late or never comes. Three of the tests need a run without
 * random failures, because a failed request here waits for the user.
 */
import { button, topButton } from '../support/button';
import { expect, needsFairWeather, test } from '../test';

const NOT_REPEATED = 'in projects, the user has to retry failed requests';

test('a project is browsed and renamed, and copied only once although responses get lost', async ({
  page,
  context,
  open,
  look,
}) => {
  needsFairWeather(NOT_REPEATED);
  await open('/library', { library: true, publishedArtifacts: 2 });
  await page.getByRole('tab', { name: 'Projects' }).click();
  await expect(page.getByText('2 items')).toBeVisible();
  await look('projects');
  // The site opens in a new tab, which the context reports once, so the wait starts before the
  // press.
  const site = context.waitForEvent('page');
  await button(page, 'Visit site: Festival site').click();
  await expect((await site).getByRole('heading', { name: 'Harbour festival' })).toBeVisible();
  await (await site).close();
  await button(page, 'Open project: Festival site').click();

  // The page of the project lies in a second frame inside this one, so the heading is looked up
  // through both.
  const frame = page.locator('iframe[title="index.html"]');
  await expect(
    frame.contentFrame().frameLocator('iframe').getByRole('heading', { name: 'Harbour festival' }),
  ).toBeVisible();
  // With this permission, a page served from the app's own origin could reach the app's document
  // and storage in spite of the sandbox.
  await expect(frame).not.toHaveAttribute('sandbox', /allow-same-origin/);
  await look('page');
  await button(page, 'Show source').click();
  await expect(page.getByText('<h1>Harbour festival</h1>')).toBeVisible();
  await button(page, 'All files').click();
  await look('files');

  const tab = context.waitForEvent('page');
  await button(page, /^harbour\.jpg/).click();
  // The slash inside the file's path has to be encoded, as the path is a query parameter:
  // images/harbour.jpg becomes images%2Fharbour.jpg.
  await expect(await tab).toHaveURL(/path=images%2Fharbour\.jpg$/);
  await (await tab).close();
  await expect(button(page, 'Open file')).toBeVisible();
  // The file was opened in its own tab, but this page has also moved to a view of it. Going back
  // returns to the list of files.
  await page.evaluate('history.back()');
  await expect(button(page, /^harbour\.jpg/)).toBeVisible();
  await topButton(page, 'Back').click();

  await button(page, 'More options: Festival site').click();
  await button(page, 'Rename project').click();
  const name = page.getByRole('textbox', { name: 'Rename project' });
  await name.fill('Regatta');
  await page.keyboard.press('Escape');
  await button(page, 'More options: Festival site').click();
  await button(page, 'Rename project').click();
  // Escape closed the dialog without saving, but the typed name has been kept and is there when it
  // opens again.
  await expect(name).toHaveValue('Regatta');
  await button(page, 'Save name').click();

  // The service makes the copy, but the responses to the first two requests are lost.
  await page.route('**/copy', (route) => route.fetch().then(() => route.abort()), { times: 2 });
  await button(page, 'More options: Regatta').click();
  await button(page, 'Make a copy').click();
  await button(page, 'Create copy').click();
  await expect(button(page, 'Retry copy')).toBeVisible();
  await look('copy');

  // Loading the page anew drops what it held in memory. The copy is then started from the menu
  // again, and not with "Retry copy".
  await page.goto('/library-projects');
  await button(page, 'More options: Regatta').click();
  await button(page, 'Make a copy').click();
  await button(page, 'Create copy').click();
  await expect(button(page, /^index\.html/)).toBeVisible();
  await topButton(page, 'Back').click();
  // The lost requests did reach the service. A repeated request that counted as a new one would
  // leave more than one copy here.
  await expect(button(page, 'Open project: Regatta (copy)')).toHaveCount(1);
});

test('a chat is started with a project, gets a second one, and opens a project in its canvas', async ({
  page,
  open,
  look,
}) => {
  needsFairWeather(NOT_REPEATED);
  await open('/library', { library: true });
  await page.getByRole('tab', { name: 'Projects' }).click();
  await button(page, 'More options: Festival site').click();
  await button(page, 'Start a chat with this project').click();

  await button(page, 'Projects in this chat: 1').click();
  await button(page, /^Manage projects/).click();
  await expect(page.getByRole('heading', { name: 'Attached to this chat' })).toBeVisible();
  await button(page, 'Attach a project').click();
  // A project that is already attached stays in the picker but can't be chosen twice.
  await expect(button(page, 'Attached: Festival site')).toBeDisabled();
  await look('picker');
  await button(page, 'Attach: Island weekend').click();

  const weekend = page.getByRole('group', { name: 'Island weekend' });
  await expect(button(weekend, 'Make primary')).toBeVisible();
  // The list has to change at once, even if the app can't fetch it again.
  await page.route('**/project-links', (route) => route.request().method() !== 'GET' && route.continue());
  // The route above lets changes through and leaves reads without an answer. The new label
  // therefore can't come from a list that was fetched again.
  await button(weekend, 'Make primary').click();
  await expect(button(weekend, 'Primary project')).toBeVisible();
  await look('attached');
  await button(weekend, 'Detach').click();
  await expect(weekend).toBeHidden();
  await button(page.getByRole('group', { name: 'Festival site' }), 'Open').click();
  await expect(
    page.frameLocator('iframe').frameLocator('iframe').getByRole('heading', { name: 'Harbour festival' }),
  ).toBeVisible();
});

test('a chat that takes long to start doesn’t close what the user has opened meanwhile', async ({
  page,
  open,
}) => {
  needsFairWeather(NOT_REPEATED);
  // Holds back the start of the chat until the user has opened another project. This makes certain
  // that the answer arrives after that step.
  await page.route('**/continue', async (route) => {
    await page.waitForURL('**/project-files?*');
    await route.continue();
  });
  await open('/library-projects', { library: true });
  const started = page.waitForResponse('**/continue');
  await button(page, 'More options: Festival site').click();
  await button(page, 'Start a chat with this project').click();
  await button(page, 'Open project: Island weekend').click();
  await started;
  // A late change of screen would need a moment to happen, so the address isn't checked right
  // after the response.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL(/project-files/);
});

test('a project’s website is found even if the list doesn’t contain it', async ({ page, open }) => {
  // The entry names a workspace but has no site. The app has to ask for the site separately, with
  // the id "pier".
  const projects = [{ id: 'regatta', title: 'Regatta', file_count: 1, workspace_project_id: 'pier' }];
  await page.route('**/api/library/projects?*', (route) => route.fulfill({ json: { projects } }));
  await page.route('**/api/workspaces/pier/publish', (route) =>
    route.fulfill({ json: { site: { status: 'live', url: 'https://regatta.example' } } }),
  );
  await open('/library-projects');
  // The card shows the host name without the scheme, hence the exact match.
  await expect(page.getByText('regatta.example', { exact: true })).toBeVisible();
  await expect(button(page, 'Visit site: Regatta')).toBeVisible();
});
