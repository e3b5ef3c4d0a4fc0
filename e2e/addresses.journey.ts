import { topButton } from './support/button';
import { composerField, say } from './support/composer';
import { conversation } from './support/conversation';
import { goByDrawer, openDrawer } from './support/drawer';
import { followLink } from './support/followLink';
import { startCall } from './support/liveCall';
import { pressSetting } from './support/settings';
import { expect, test } from './test';

for (const address of ['/no/such/page', '/_sitemap']) {
  test(`${address} leads to the chat`, async ({ page, open }) => {
    await open(address);
    await expect(page).toHaveURL('/');
    await expect(page.getByRole('textbox')).toBeVisible();
  });
}

test('the browser’s back button also works after a reload', async ({ page, open }) => {
  await open();
  await followLink(page, '/meetings');
  await expect(page).toHaveURL('/meetings');
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Meetings' })).toBeVisible();
  await page.goBack();
  await expect(composerField(page)).toBeVisible();
  // Long enough for the app to change the address again by mistake.
  await page.waitForTimeout(1000);
  await expect(page).toHaveURL('/');
});

test('the forward button opens a screen only once while the app is loading', async ({ page, open }) => {
  await open();
  await followLink(page, '/meetings');
  await expect(page).toHaveURL('/meetings');
  await page.goBack();
  await expect(composerField(page)).toBeVisible();
  // Presses the button when the app's code begins to listen to it, after public/index.html, and before the router.
  await page.addInitScript(() => {
    const listen = window.addEventListener;
    let listenerCount = 0;
    window.addEventListener = (...all: Parameters<typeof listen>) => {
      if (all[0] === 'popstate' && ++listenerCount === 2) history.forward();
      listen.apply(window, all);
    };
  });
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Meetings' })).toBeVisible();
  // Waits for the router, which writes the address a moment later.
  await page.waitForTimeout(1000);
  await page.goBack();
  await expect(composerField(page)).toBeVisible();
  await expect(page).toHaveURL('/');
});

test('a screen that crashes keeps its address, and can be opened again', async ({ page, open }) => {
  await open('/meetings?from=mail');
  await expect(page.getByRole('heading', { name: 'Meetings' })).toBeVisible();

  // From now on, drawing an icon throws an error. The screen that appears after a crash has none.
  await page.getByRole('tab', { name: /^Upcoming/ }).evaluate((tab: HTMLElement) => {
    console.error = () => {};
    document.createElementNS = () => {
      throw new Error('Planted');
    };
    tab.click();
  });
  const retry = page.getByRole('button', { name: 'Try again' });
  await expect(retry).toBeVisible();
  // Waits for the router.
  await page.waitForTimeout(500);
  await expect(page).toHaveURL('/meetings?from=mail');

  await page.evaluate(() => Reflect.deleteProperty(document, 'createElementNS'));
  await retry.click();
  await expect(page.getByRole('heading', { name: 'Meetings' })).toBeVisible();
  await expect(page).toHaveURL('/meetings?from=mail');
});

test('the browser’s back button returns to the previous chat, and each chat keeps its own draft', async ({
  page,
  open,
}) => {
  const title = (name: string) => expect(page).toHaveTitle(new RegExp(`^${name}`));
  await open('/', { workspace: true, liveVoice: 'gemini-live', callHears: [] });
  await title('New chat');
  await openDrawer(page);
  await topButton(page, /^Knots that hold/).click();
  await title('Knots that hold');
  await composerField(page).fill('Half a thought');
  await goByDrawer(page, 'Meetings');
  await page.getByRole('tab', { name: /^Past/ }).click();
  await topButton(page, /^Briefing before the weekend/).click();
  await topButton(page, 'Chat about this meeting').click();
  await title('Chat: Briefing');
  // Waits until the router has gone back through the screens that were open above the chat.
  await page.waitForTimeout(500);

  await page.goBack();
  await title('Knots that hold');
  await page.goBack();
  await title('New chat');
  await expect(composerField(page)).toHaveValue('Half a thought');
  await page.goForward();
  await title('Knots that hold');

  await goByDrawer(page, 'Meetings');
  await expect(page).toHaveURL('/meetings');
  await page.reload();
  await title('Meetings');
  await page.goBack();
  await title('Knots that hold');
  await expect(composerField(page)).toHaveValue('Half a thought');

  // Going back to another chat would end the call, so it only closes the call's screen.
  await startCall(page);
  await page.goBack();
  await expect(page.getByRole('dialog', { name: 'Live voice' })).toBeHidden();
  await title('Knots that hold');
  await topButton(page, 'End voice session').click();
  await page.goBack();
  await title('New chat');

  await pressSetting(page, 'Inbox');
  await page.getByRole('button', { name: /has been brought up to date/ }).click();
  await title('What can you do');
  await expect(page).toHaveURL('/');
});

test('the browser’s back button first closes a document, and then returns to the previous chat', async ({
  page,
  open,
}) => {
  await open();
  // Until then, the chat would take the place of the new conversation in the browser's history.
  await page.waitForFunction(() => history.state?.place !== undefined);
  await say(page, 'Start a logbook');
  await expect(topButton(page, 'Close canvas')).toBeVisible();
  const chat = await page.title();
  // Waits until the new chat has its own entry in the browser's history.
  await page.waitForTimeout(1000);

  await followLink(page, '/notifications');
  await topButton(page, 'Go back').click();
  await expect(page).toHaveTitle(chat);
  // Long enough for the app to close the document by mistake, as if its own "Go back" were the browser's button.
  await page.waitForTimeout(1000);
  await topButton(page, 'Share').click();
  const sheet = page.getByRole('dialog', { name: 'Share asset' });
  await expect(sheet).toBeVisible();
  await page.goBack();
  await expect(sheet).toBeHidden();
  await expect(topButton(page, 'Close canvas')).toBeVisible();

  await page.goBack();
  await expect(topButton(page, 'Close canvas')).toBeHidden();
  await expect(page).toHaveTitle(chat);
  await page.goBack();
  await expect(page).toHaveTitle(/^New chat/);
});

test('a click with Ctrl or the middle button opens a chat in a new tab', async ({ page, open, context }) => {
  await open('/', { workspace: true });
  await openDrawer(page);
  const chat = topButton(page, /^Knots that hold/);
  const presses = [
    () => chat.click({ modifiers: ['ControlOrMeta'] }),
    () => chat.click({ button: 'middle' }),
  ];
  for (const press of presses) {
    const [tab] = await Promise.all([context.waitForEvent('page'), press()]);
    await expect(tab).toHaveTitle(/^Knots that hold/);
    await expect(page).toHaveTitle(/^New chat/);
  }
});

test('if a new chat was never stored, the browser’s back button returns to its unsent message', async ({
  page,
  open,
  context,
}) => {
  await open('/', { workspace: true });
  await openDrawer(page);
  await topButton(page, /^Knots that hold/).click();
  await expect(page).toHaveTitle(/^Knots that hold/);
  await page.waitForTimeout(500);
  await openDrawer(page);
  await page
    .getByRole('button', { name: /new chat/i })
    .first()
    .click();
  await expect(page).toHaveTitle(/^New chat/);
  await page.waitForTimeout(500);
  await context.setOffline(true);
  await composerField(page).fill('Never there');
  await page.getByRole('button', { name: 'Send message' }).click();
  // Waits for the new chat's history entry.
  await page.waitForTimeout(1000);
  await page.getByRole('button', { name: /^Stop/ }).click();
  await expect(conversation(page).getByText('Not sent.')).toBeVisible();
  await context.setOffline(false);
  await openDrawer(page);
  await topButton(page, /^Knots that hold/).click();
  await expect(page).toHaveTitle(/^Knots that hold/);
  await page.waitForTimeout(500);

  await page.goBack();
  await expect(composerField(page)).toHaveValue('Never there');
});
