/*
 * These tests connect outside apps to the user's account, once from a card that an agent shows in
 * a chat and once from the catalogue. Both go through `connect`, which answers the popup but
 * doesn't wait for the app to learn of the result. What follows has to wait for that itself, or
 * check that the app copes without it.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { chooseTool, say, sendButton } from '../support/composer';
import { chooseRecipe } from '../support/recipes';
import { expect, test } from '../test';

async function connect(page: Page, app: string, answer: 'Allow' | 'Cancel') {
  // The popup is reported at the moment it opens, so the wait has to start before the press.
  const popup = page.waitForEvent('popup');
  await topButton(page, `Connect ${app}`).click();
  await button(await popup, answer).click();
}

test('an agent asks for access to an app, and uses it after the user has connected it', async ({
  page,
  open,
  look,
}) => {
  const ownRecipes = [{ title: 'Week', prompt_template: 'Look at my calendar', mode: 'agent' }];
  await open('/', { pace: 0, ownRecipes });
  await chooseRecipe(page, 'Week');
  await sendButton(page).click();
  await expect(page.getByText('Tap to connect your account.')).toBeVisible();
  await look('connect card');
  // Resolves once the service reports exactly one connection. A body that can't be read as JSON
  // counts as no match, so the wait goes on with the next response.
  const isKnown = page.waitForResponse(
    async (response) =>
      response.url().endsWith('/agent/connections') &&
      (await response.json().catch(() => null))?.connected?.length === 1,
  );
  await connect(page, 'Google Calendar', 'Allow');
  await isKnown;
  // The agent continues on this message, so it must not be sent before the connection is known.
  await say(page, 'Done');
  await expect(page.getByText(/Saturday is free/)).toBeVisible();
});

test('in the catalogue, the user finds apps, connects one, cancels one and disconnects one', async ({
  page,
  open,
  look,
}) => {
  await open('/', { connectedApps: true });
  await chooseTool(page, 'Connected tools');
  await expect(button(page, 'Disconnect Gmail')).toBeVisible();
  await look('catalogue');
  await button(page, 'Disconnect Gmail').click();
  await topButton(page, 'Disconnect').click();
  await expect(button(page, 'Connect Gmail')).toBeVisible();

  await button(page, 'App categories').click();
  await button(page, 'Design').click();
  await expect(page.getByText('7 apps')).toBeVisible();
  // The sheet below the menu doesn't take the focus back.
  await button(page, 'App categories').click();
  // Choosing a category closes the menu. Opened again, it puts the focus on the chosen entry, and
  // Escape returns it to the button.
  await expect(button(page, 'Design')).toBeFocused();
  await page.keyboard.press('Escape');
  await expect(button(page, 'App categories')).toBeFocused();
  await connect(page, 'Figma', 'Cancel');
  // Cancelling in the popup doesn't end the attempt in the app, so the user has to stop it here.
  await button(page, 'Stop connecting Figma').click();
  // The row has to change at once, even if the app can't load the list again.
  await page.route('**/api/agent/toolkits?*', () => {});
  // The row's button and the one that confirms have the same name, so the search is limited to the
  // dialog.
  await button(page.getByRole('dialog', { name: 'Stop connecting Figma' }), 'Stop connecting Figma').click();
  await expect(button(page, 'Connect Figma')).toBeEnabled();
  // The route never answered, so the search and the reopened catalogue below need it removed.
  await page.unroute('**/api/agent/toolkits?*');

  await page.getByLabel('Search apps').fill('miro');
  await expect(page.getByText('1 app', { exact: true })).toBeVisible();
  await connect(page, 'Miro', 'Allow');
  // The user reopens the catalogue before the service knows about the connection.
  await button(page, 'Close connected tools').click();
  await button(page, 'Tools').click();
  await button(page, /^Connected tools, /).click();
  await page.getByLabel('Search apps').fill('miro');
  // The row has to offer "Disconnect" already, although the service may still answer without the
  // new connection.
  await expect(button(page, 'Disconnect Miro')).toBeVisible();

  await button(page, 'Close connected tools').click();
  await button(page, 'Tools').click();
  await expect(button(page, 'Connected tools, 1 connected, 1 pending')).toBeVisible();
});
