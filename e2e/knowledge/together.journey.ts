/*
 * Plays through what happens to a context when it is shared, fed from outside and discussed. The
 * sharing tests keep an owner's page and a guest's page open side by side: a change made on one is
 * checked on the other, so the order of the steps across both pages matters. The remaining tests
 * use a single page to cover live sources, the tabs of a context and a community context. Failures
 * and notifications are set up through `prepare`, and changes from another device are sent as
 * requests that bypass the open page.
 */
import { topButton } from '../support/button';
import { chooseInMenu, openContext, openTab } from '../support/contexts';
import { followLink } from '../support/followLink';
import { requestAs } from '../support/requestAs';
import { expect, openAs, signIn, test } from '../test';

test('a context is shared with a second user, who then loses access again', async ({
  page,
  open,
  prepare,
  person: guest,
  browser,
  baseURL,
  look,
}) => {
  // The owner is kept so that a request can be sent in their name at the end of the test.
  const owner = await open('/projects', { contexts: true });
  const id = await openContext(page, 'Harbour festival');
  await topButton(page, 'Manage sharing').click();
  // The role is chosen before inviting, because it applies to new invitations. The guest therefore
  // arrives with the narrowest view: answers, but no documents.
  await topButton(page, /^Role for new invitations/).click();
  await chooseInMenu(page, 'Viewer, answers only');
  // One address is valid and one isn't. The bad one is reported by name, and the good one must
  // still be invited, since the guest opens the context below.
  await page.getByRole('textbox', { name: 'Email addresses to invite' }).fill(`${guest.email}, nobody`);
  await topButton(page, 'Send invitation').click();
  await expect(page.getByText('nobody: This isn’t a valid email address.')).toBeVisible();
  await topButton(page, 'OK').click();
  await look('sharing');

  // The guest gets a separate browser session, and both pages stay open, so the guest's page is
  // still showing the context when access is taken away.
  const guestPage = await browser.newPage({ baseURL });
  await openAs(guestPage, guest, '/projects');
  await openContext(guestPage, 'Harbour festival', 'Documents');
  await expect(guestPage.getByText('Documents are hidden')).toBeVisible();
  await expect(topButton(guestPage, 'Select files')).toBeHidden();

  await topButton(page, `Change role of ${guest.email}`).click();
  await chooseInMenu(page, 'Co-owner');
  await topButton(page, 'Make co-owner').click();
  await expect(page.getByText(/^Co-owner · /)).toBeVisible();

  await topButton(page, `Manage access of ${guest.email}`).click();
  await chooseInMenu(page, 'Remove and block');
  // The menu entry only opens a confirmation with the same wording; this click carries it out.
  await topButton(page, 'Remove and block').click();
  await expect(topButton(page, /^Unblock/)).toBeVisible();
  await topButton(guestPage, 'Refresh').click();
  await expect(guestPage.getByText('Couldn’t load this context')).toBeVisible();
  // `count()` reads the page once without waiting. That is enough here, because the Unblock button
  // was already awaited above.
  expect(await page.getByRole('button', { name: /^Unblock/ }).count()).toBe(1);
  // Trying again can't bring back access that was removed, so no Retry is offered, and the
  // context's heading must disappear too. Opening the address directly then gives the actual
  // reason.
  await expect(topButton(guestPage, 'Retry')).toBeHidden();
  await expect(guestPage.getByRole('heading', { name: 'Harbour festival' })).toBeHidden();
  await guestPage.goto(`/contexts/${id}`);
  await expect(guestPage.getByText('Your access to this context was removed')).toBeVisible();
  await guestPage.close();

  // Unblocking doesn't bring the guest back as a member, so they are invited again further down.
  await topButton(page, /^Unblock/).click();
  await expect(page.getByText('Blocked people')).toBeHidden();

  await page.getByRole('radio', { name: /^Unlisted/ }).click();
  // A locator is looked up anew whenever it is used, so this one serves the whole test, although
  // the link appears, changes and disappears. It stays hidden at first because Unlisted is chosen
  // but not saved yet.
  const link = page.getByText(`/contexts/${id}`);
  await expect(link).toBeHidden();
  // Closing with an unsaved choice asks first, and Keep editing returns to the sheet with the
  // choice intact.
  await topButton(page, 'Close sharing').click();
  await topButton(page, 'Keep editing').click();
  await page.getByRole('radio', { name: /^Can edit/ }).click();
  await topButton(page, 'Allow editing').click();
  await expect(page.getByText('People who can edit always see the documents.')).toBeVisible();
  await page.getByRole('textbox', { name: 'Email addresses to invite' }).fill(guest.email);
  // One press stores the visibility and the right to edit, and sends the invitation typed above.
  await topButton(page, 'Save and share').click();
  await expect(page.getByText('Your link is ready')).toBeVisible();
  await topButton(page, 'Done').click();
  await expect(page.getByText('Unlisted', { exact: true })).toBeVisible();

  // After a reload, the typed text is restored, but not the unsaved choice "Private".
  const tagline = page.getByRole('textbox', { name: 'Tagline' });
  await topButton(page, 'Manage sharing').click();
  await page.getByRole('radio', { name: /^Private/ }).click();
  await tagline.fill('By the sea');
  await page.reload();
  await topButton(page, 'Manage sharing').click();
  await expect(tagline).toHaveValue('By the sea');
  await expect(page.getByRole('radio', { name: /^Unlisted/ })).toBeChecked();
  // Emptying the text leaves nothing unsaved, so the sheet must close without the question it
  // asked earlier.
  await tagline.fill('');
  await topButton(page, 'Close sharing').click();
  await expect(page.getByRole('dialog')).toBeHidden();

  // Everybody who opens the link may add documents, but not create a brand kit.
  const byLink = await browser.newPage({ baseURL });
  // A newly made user who was never invited, so whatever they may do here comes from the link
  // alone.
  await openAs(byLink, await prepare('POST', 'users'), `/contexts/${id}`);
  await topButton(byLink, /^Add documents/).click();
  await expect(topButton(byLink, 'Select files')).toBeVisible();
  await openTab(byLink, 'Brand Kit');
  await expect(byLink.getByText('No brand kit yet')).toBeVisible();
  await expect(topButton(byLink, 'Create Brand Kit')).toBeHidden();
  await byLink.close();

  await topButton(page, 'Manage sharing').click();
  await expect(topButton(page, `Manage access of ${guest.email}`)).toBeVisible();
  // Switching to viewing and back ends at the choice already saved, so closing must not ask. Going
  // back to editing still needs its confirmation.
  await page.getByRole('radio', { name: /^Can view/ }).click();
  await expect(page.getByRole('radio', { name: /^Can view/ })).toBeChecked();
  await page.getByRole('radio', { name: /^Can edit/ }).click();
  await topButton(page, 'Allow editing').click();
  await expect(page.getByRole('radio', { name: /^Can edit/ })).toBeChecked();
  await topButton(page, 'Close sharing').click();
  await expect(page.getByRole('dialog')).toBeHidden();

  await topButton(page, 'Manage sharing').click();
  // The old text has to be read before the new link is made, as there would be nothing to compare
  // with afterwards. The check then waits until the displayed link differs.
  const oldLink = await link.innerText();
  // The pattern leaves out the first letters, so it fits both "Generate" and "Regenerate".
  await topButton(page, /enerate link for sharing$/).click();
  await chooseInMenu(page, 'New link');
  await topButton(page, 'Create link').click();
  await expect(link).not.toHaveText(oldLink);
  await topButton(page, 'Close sharing').click();
  await expect(page.getByRole('dialog')).toBeHidden();

  // The owner changes the visibility on another device.
  const choices = { visibility: 'private', category: 'other', source_visibility: 'open' };
  // The request goes around the open page, which can learn of the change only by loading the
  // settings again when the sheet is opened. A private context has no link, so the link must be
  // gone as well.
  await requestAs(page, owner, 'PATCH', `/api/projects/${id}/publish`, choices);
  await topButton(page, 'Manage sharing').click();
  await expect(page.getByRole('radio', { name: /^Private/ })).toBeChecked();
  await expect(link).toBeHidden();
});

test('an unsent text for a shared context isn’t lost if the session or the right to edit ends', async ({
  page,
  open,
  person: guest,
  browser,
  baseURL,
}) => {
  await open('/projects', { contexts: true });
  await openContext(page, 'Harbour festival');
  await topButton(page, 'Manage sharing').click();
  await page.getByRole('textbox', { name: 'Email addresses to invite' }).fill(guest.email);
  await topButton(page, 'Send invitation').click();
  // Waits until the invitation has taken effect; otherwise the guest might open the list of
  // contexts before this one is in it.
  await expect(topButton(page, `Change role of ${guest.email}`)).toBeVisible();

  const guestPage = await browser.newPage({ baseURL });
  await openAs(guestPage, guest, '/projects');
  await openContext(guestPage, 'Harbour festival', 'Documents');
  await topButton(guestPage, 'Add text').click();
  await guestPage.getByRole('textbox', { name: 'Document name' }).fill('Course');
  const written = guestPage.getByRole('textbox', { name: 'Paste or write the text' });
  await written.fill('Twice around the island.');

  // Signing out on another device ends the guest's session here as well.
  await guestPage.evaluate(async (region) => {
    const [session = ''] = Object.entries(localStorage).flatMap(([key, value]) =>
      /^sb-.*auth/.test(key) ? value : [],
    );
    const headers = { Authorization: `Bearer ${JSON.parse(session).access_token}` };
    await fetch(`/backend/${region}/auth/v1/logout?scope=global`, { method: 'POST', headers });
  }, guest.region);
  await topButton(guestPage, 'Add document').click();
  const reason = guestPage.getByRole('dialog', { name: 'You were signed out' });
  await expect(reason).toContainText('waits here');
  await topButton(guestPage, 'OK').click();
  // Signing in as the same person must bring back the form with its text, which was never sent.
  await signIn(guestPage, guest);
  await expect(written).toHaveValue('Twice around the island.');
  await openTab(guestPage, 'Instructions');
  await topButton(guestPage, 'Instructions').click();
  await topButton(guestPage, 'Add instruction').click();
  // A second unsent text, in another tab. Both must survive the loss of the right to edit that
  // follows.
  await guestPage.getByRole('textbox', { name: 'Instruction 1' }).fill('Say port, never left.');

  await topButton(page, `Change role of ${guest.email}`).click();
  await chooseInMenu(page, 'Viewer with documents');
  await expect(page.getByText(/^Viewer · /)).toBeVisible();
  // If the guest's page knows about the change, it has no button to save.
  await topButton(guestPage, 'Save')
    .click({ timeout: 3000 })
    .catch(() => {});
  await expect(guestPage.getByText('You can no longer edit this.')).toBeVisible();
  await expect(guestPage.getByText('Say port, never left.')).toBeVisible();
  await openTab(guestPage, 'Documents');
  // The text box is gone, but the text itself stays readable, so the guest can still copy it.
  await expect(written).toBeHidden();
  await expect(guestPage.getByText('Twice around the island.')).toBeVisible();
  await guestPage.close();
});

test('a context gets live data from a web page and from files of an app', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/projects', { contexts: true });
  const id = await openContext(page, 'Brand voice', 'Live Data');
  await topButton(page, 'Add live source').click();
  const address = page.getByRole('textbox', { name: 'Web address' });
  await address.fill('no address');
  await topButton(page, 'Check address').click();
  await expect(page.getByText('This address can’t be used')).toBeVisible();
  await address.fill('https://harbour.example/feed');
  // The window is made small before the check, because the result then has to be brought into view
  // by the app. A ratio of 1 demands that the whole text is visible, not just part of it.
  await page.setViewportSize({ width: 412, height: 640 });
  await topButton(page, 'Check address').click();
  await expect(page.getByText('12 items found')).toBeInViewport({ ratio: 1 });
  await look('adding a source');
  await topButton(page, 'Add source').click();
  await expect(page.getByText('1 added')).toBeVisible();
  await topButton(page, 'Source actions').click();
  // The source was added a moment ago, so an immediate sync is refused with a notice, which has to
  // be dismissed before going on.
  await topButton(page, 'Sync now').click();
  await expect(page.getByText('Not so fast')).toBeVisible();
  await topButton(page, 'OK').click();

  await topButton(page, 'Add live source').click();
  await openTab(page, 'Apps');
  // The wait starts before the click and is awaited after it; started later, it could miss a
  // window that opens at once.
  const popup = page.waitForEvent('popup');
  await topButton(page, 'Connect Google Drive').click();
  await (await popup).getByRole('button', { name: 'Allow' }).click();
  await page.getByRole('checkbox', { name: /^Budget/ }).click();
  await topButton(page, 'Load more results').click();
  // Loading more results must keep the earlier tick, as the button then counts two sources.
  await page.getByRole('checkbox', { name: /^Timetable/ }).click();
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'POST',
    path: `/api/contexts/${id}/live-sources`,
    status: 500,
  });
  await topButton(page, 'Add 2 sources').click();
  await expect(page.getByText('Couldn’t add the source')).toBeVisible();
  // One of the two requests failed, so the button now names a single source: the one that
  // succeeded must not be added twice. With the web page that makes 1 + 2 = 3 sources.
  await topButton(page, 'Add source').click();
  await expect(page.getByRole('dialog')).toBeHidden();
  await expect(page.getByRole('button', { name: 'Source actions' })).toHaveCount(3);

  // Matches only the beginning of the entry, so an entry whose name goes on after the action is
  // found too. What opens next, a menu or a confirmation, is left to the caller.
  async function actOnFirst(action: string) {
    await page.getByRole('button', { name: 'Source actions' }).first().click();
    await topButton(page, new RegExp(`^${action}`)).click();
  }
  await actOnFirst('Pause sync');
  await expect(page.getByText('Paused', { exact: true })).toBeVisible();
  await actOnFirst('Change frequency');
  // The interval is chosen as "Every 7 days" but displayed as "Weekly".
  await chooseInMenu(page, 'Every 7 days');
  await expect(page.getByText(/ · Weekly · /)).toBeVisible();
  await look('live sources');
  await actOnFirst('Remove');
  await expect(page.getByText('Remove live source?')).toBeVisible();
  await topButton(page, 'Remove').click();
  await expect(page.getByRole('button', { name: 'Source actions' })).toHaveCount(2);
});

test('a context has instructions, updates, a brand kit and a discussion', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/projects', { workspace: true });
  const id = await openContext(page, 'Harbour festival');
  await expect(page.getByText('1 suggestion · 2 submissions')).toBeVisible();
  await look('overview');

  await openTab(page, 'Instructions');
  await topButton(page, 'Instructions').click();
  await topButton(page, 'Add instruction: Units & currency').click();
  await topButton(page, 'Save').click();
  await expect(page.getByText('1 set')).toBeVisible();

  await openTab(page, 'Updates');
  await expect(page.getByText('1 change this week, 1 important.')).toBeVisible();
  await expect(page.getByRole('tab', { name: 'Updates', exact: true })).toBeVisible();
  await look('updates');
  // This hides the week's only change, so the summary has to switch to saying that nothing
  // matters.
  await page.getByRole('button', { name: 'Not useful: hide it' }).first().click();
  await expect(page.getByText('No changes that matter this week.')).toBeVisible();

  // Two requests fail, whatever their method. While the kit can't be loaded, the tab must not
  // offer to create one, since a kit that couldn't be read may exist.
  await prepare('POST', 'faults', {
    for: person.id,
    path: `/api/contexts/${id}/brand-kit`,
    status: 500,
    times: 2,
  });
  await openTab(page, 'Brand Kit');
  await expect(page.getByText('Couldn’t load')).toBeVisible();
  await expect(topButton(page, 'Create Brand Kit')).toBeHidden();
  await topButton(page, 'Retry').click();
  await expect(topButton(page, 'Create Brand Kit')).toBeVisible();

  await openTab(page, 'Discussion');
  await expect(page.getByRole('tab', { name: 'Discussion' })).toBeInViewport({ ratio: 1 });
  await page.getByRole('textbox', { name: 'Add a comment' }).fill('Who brings the rope?');
  // The user types on. The space must not press the button that posts the comment.
  await page.keyboard.press('Tab');
  // Tab moves the focus out of the text box, and a browser treats a space on a focused button as a
  // click. The text typed here contains one.
  await page.keyboard.type('And the');
  await topButton(page, 'Post comment').click();
  await expect(page.getByRole('textbox', { name: 'Add a comment' })).toBeEmpty();
  await expect(page.getByText('Who brings the rope?')).toBeVisible();

  const message = 'Ash commented on Harbour festival';
  // The notification carries the address /contexts/<id>, yet pressing it has to lead to
  // /project/<id> with the discussion open, as checked below.
  const news = { category: 'contexts', icon: 'message-square', href: `/contexts/${id}` };
  await prepare('POST', 'notifications', { for: person.id, message, ...news });
  await followLink(page, '/inbox');
  await page.getByRole('button', { name: message }).click();
  await expect(page).toHaveURL(`/project/${id}?tab=discussion`);
  // The text can be in the page more than once, and a check on several matches would fail, hence
  // `last()`.
  await expect(page.getByText('Who brings the rope?').last()).toBeVisible();
});

test('a user reads a community context, adds it to the favorites and unequips it', async ({
  page,
  open,
  look,
}) => {
  await open('/projects', { contexts: true });
  await topButton(page, /^Coastal navigation/).click();
  await expect(page.getByText('Documents (12)')).toBeVisible();
  await look('community context');
  await topButton(page, 'Load more').click();
  // Note 12 appears only after Load more, which shows that the rest of the 12 documents was
  // fetched.
  await expect(topButton(page, 'Preview Note 12.txt')).toBeVisible();
  await topButton(page, 'Add to favorites').click();
  await expect(topButton(page, 'Remove from favorites')).toBeVisible();
  // The button shows the current state, so pressing "Equipped" unequips the context. Its documents
  // must stay readable on this page all the same.
  await topButton(page, 'Equipped').click();
  await expect(topButton(page, 'Equip')).toBeVisible();
  await expect(topButton(page, 'Preview Note 12.txt')).toBeVisible();
  await page.goBack();
  // Waits for the list before checking that the context is gone, because a check for something
  // absent would also pass on a page that hasn't loaded.
  await expect(topButton(page, 'New context')).toBeVisible();
  await expect(page.getByText('Coastal navigation')).toBeHidden();
});
