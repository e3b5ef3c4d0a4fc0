/*
 * Turns on page translation before the app loads, takes three chat turns and then opens the
 * meetings, checking at each step that text the app adds itself is neither lost nor garbled.
 */
import { expectTurnEnded, say } from './support/composer';
import { conversation } from './support/conversation';
import { translatePages } from './support/translatePage';
import { expect, test } from './test';

test('no text is lost while the browser translates the page', async ({ page, open }) => {
  await translatePages(page);
  await open('/', { pace: 0.2, calendar: true });
  for (const [topic, reply] of [
    ['Explain the tides', 'because the sea bulges on both sides of the Earth: towards the Moon'],
    ['puzzle', 'one then flashes every 12 seconds, the other every 18. When do you see them together again?'],
    ['card', 'Windsouth-west, 3 to 4High water07:12 & 19:40'],
  ] as const) {
    // A reply still grows until its turn has ended, so its text is only compared after that.
    await say(page, topic);
    await expectTurnEnded(page);
    await expect(conversation(page)).toContainText(reply);
  }

  // Here, the app adds a number to a text that the browser has already translated.
  await page.goto('/meetings');
  // Anchored at both ends, so a lost or doubled label fails as well as a missing number.
  await expect(page.getByRole('tab', { name: /^Upcoming/ })).toHaveText(/^Upcoming\s*\d+$/);
});
