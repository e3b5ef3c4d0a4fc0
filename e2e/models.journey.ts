/*
 * Drives the model selector and the settings around it in a browser, with one test for each
 * journey. The locators at the top find elements by their accessible names; `openSelector` reaches
 * the dialog by way of the Mode tool, and `pick` builds on it to search for a model and click it.
 * Organisation policies go in through the options of `open`. Several tests reload or reopen the
 * page, which separates a saved choice from one that only the page remembers. The last block sends
 * raw touch events to the selector.
 */
import type { Page } from '@playwright/test';
import { chooseTool, expectTurnEnded, say } from './support/composer';
import { openNewestChat } from './support/conversation';
import { expect, expectAccessible, test } from './test';

/**
 * For a string, `exact` demands the whole name in the same case. It has no effect on a regular
 * expression, so patterns bring their own `^`. Without `first()`, a click would fail whenever two
 * buttons match, as with a model that is listed in two groups.
 */
const button = (page: Page, name: string | RegExp) => page.getByRole('button', { name, exact: true }).first();
const radio = (page: Page, name: string | RegExp) => page.getByRole('radio', { name, exact: true });
const selector = (page: Page) => page.getByRole('dialog', { name: 'Model Switchboard' });
const search = (page: Page, text: string) => selector(page).getByRole('textbox').fill(text);

/**
 * The second button is called either "Browse all models" or something that starts with "Custom.",
 * so the pattern accepts both. The wait at the end is for callers that look at the dialog at once.
 */
async function openSelector(page: Page) {
  await chooseTool(page, 'Mode');
  await button(page, /^(Browse all models|Custom\.)/).click();
  await selector(page).getByRole('textbox').waitFor();
}

async function pick(page: Page, name: string) {
  await openSelector(page);
  await search(page, name);
  await button(page, name).click();
}

const gate = (policy_key: string) => ({
  policy_type: 'feature_gate',
  policy_key,
  policy_value: { enabled: false },
});

test('a user finds a model, reads about it and chooses it, and it is still chosen after a reload', async ({
  page,
  open,
  look,
}) => {
  const person = await open('/', { workspace: true, pace: 0 });
  await openNewestChat(page, person);
  await openSelector(page);
  await look('model selector');

  await search(page, 'archive');
  // The right click opens the model's details and doesn't choose the model. The pattern has no
  // `$`, so the button's name may go on after the model's name.
  await button(page, /^Halden Summit 3/).click({ button: 'right' });
  await expect(page.getByText('1.0M Tokens')).toBeVisible();
  await button(page, 'Add Halden Summit 3 to favorites').click();
  await expect(button(page, 'Remove Halden Summit 3 from favorites')).toBeVisible();
  await expectAccessible(page);

  // Escape may close only the details: the selector has to stay open with its search text intact.
  await page.keyboard.press('Escape');
  await expect(selector(page).getByRole('textbox')).toHaveValue('archive');
  // With `--rough`, the first response may be an error.
  const saved = Promise.all(
    [/\/settings$/, /\/user_recent_models/].map((path) =>
      page.waitForResponse((response) => path.test(response.url()) && response.ok()),
    ),
  );
  // Both waits are registered before this click, because a response that arrives before its wait
  // begins would be missed. Awaiting them before the chat is reopened keeps the checks below from
  // running ahead of the save.
  await button(page, /^Halden Summit 3/).click();
  await expect(selector(page)).toBeHidden();
  await saved;

  await openNewestChat(page, person);
  await openSelector(page);
  // The model is listed twice: as a favourite and as a recent one.
  const picked = selector(page).getByRole('button', { pressed: true });
  // These checks retry until the list has loaded. A plain count of the pressed buttons would not
  // wait.
  await expect(picked.nth(0)).toHaveAccessibleName(/^Halden Summit 3/);
  await expect(picked.nth(1)).toHaveAccessibleName(/^Halden Summit 3/);
  await expect(selector(page).getByRole('heading', { name: 'FAVORITES' }).locator('..')).toHaveText(
    'FAVORITES3',
  );
});

test('a model that the organisation forbids is neither listed nor used', async ({ page, open }) => {
  const blocklist = {
    policy_type: 'model_access',
    policy_key: 'model_blocklist',
    policy_value: { models: ['halden/swift-3'] },
  };
  await open('/', { enterprise: { policies: [blocklist] } });
  await openSelector(page);
  await search(page, 'Halden');
  // Both models match the search, so seeing this one proves that the results are there.
  // `toBeHidden` also passes while a list is still empty, so the order of the two checks matters.
  await expect(button(page, /^Halden Summit 3/)).toBeVisible();
  await expect(button(page, /^Halden Swift 3/)).toBeHidden();
  // The default mode uses the next of its models instead.
  await search(page, 'Pocket');
  await expect(button(page, /^Orrery Pocket 2/)).toHaveAttribute('aria-pressed', 'true');
});

test('a Custom effort is set up, corrected after an error, saved and used', async ({ page, open, look }) => {
  await open('/', { pace: 0 });
  await button(page, 'Effort: Balanced').click();
  await button(page, 'Edit models').click();
  // The change on the Video tab is made first, then the work moves to another tab. The new length
  // must survive the tab change, the refused save and the reload, and is checked near the end.
  await page.getByRole('tab', { name: 'Video' }).click();
  await button(page, 'Length: 5 seconds').click();
  await button(page, '10 seconds').click();
  await page.getByRole('tab', { name: 'Main AI' }).click();

  // The button's name contains the current model, so the pattern matches only its fixed beginning.
  // That lets `pin` run a second time after the model has changed.
  const pin = async (model: string) => {
    await button(page, /^Model: /).click();
    await page.getByLabel('Search models or options').fill(model);
    await button(page, model).click();
  };
  await pin('Orrery Meridian 1');
  await expect(button(page, 'Model: Halden Swift 3')).toBeVisible();
  await button(page, 'Use this setup').click();
  await expect(page.getByText('Could not save your setup. Your changes are still here.')).toBeVisible();
  await look('effort refused');

  // The form is still open after the refusal, so the correction continues in it without opening it
  // again.
  await pin('Ballad 4');
  await button(page, 'View details for selected model').click();
  await page.getByRole('tab', { name: 'Benchmarks' }).click();
  await expect(page.getByText('Lower is better')).toBeVisible();
  await expectAccessible(page);
  await page.keyboard.press('Escape');
  await button(page, 'Use this setup').click();
  await expect(button(page, 'Effort: Custom')).toBeVisible();

  // After the reload, the effort and the video length can't come from the memory of the old page.
  await page.reload();
  await button(page, 'Effort: Custom').click();
  await button(page, 'Edit models').click();
  await page.getByRole('tab', { name: 'Video' }).click();
  await expect(button(page, 'Length: 10 seconds')).toBeVisible();
  await button(page, 'Close model setup').click();

  await say(page, 'research');
  // The pinned model comes first in this name, which shows that the saved setup was used for the
  // turn.
  await button(page, 'Ballad 4 → Atlas 2. 2 models').click();
  await expect(page.getByText('orrery/atlas-2 · researcher')).toBeVisible();
  await expectTurnEnded(page);
});

test('the notice about the Quality effort stays until the user dismisses it', async ({
  page,
  open,
  look,
}) => {
  await open('/');
  await button(page, 'Effort: Balanced').click();
  await radio(page, /^Quality/).click();
  await expect(button(page, 'Effort: Quality')).toBeVisible();
  await expect(page.getByText('Quality effort is on')).toBeVisible();
  await look('effort notice');
  await expectAccessible(page);
  await button(page, 'Got it').click();

  await page.reload();
  // Finding the effort first proves that the page has been drawn. On a blank page, the check for
  // the absent notice would pass at once.
  await expect(button(page, 'Effort: Quality')).toBeVisible();
  await expect(page.getByText('Quality effort is on')).toBeHidden();
});

test('each kind of media has its own settings, which depend on the model', async ({ page, open, look }) => {
  await open('/', { enterprise: { policies: [gate('music_generation')] } });

  await pick(page, 'Easel 2');
  await radio(page, '21:9, Ultrawide').click();
  await radio(page, 'High').click();
  await expect(radio(page, '21:9, Ultrawide')).toBeChecked();
  await look('image settings');
  await expectAccessible(page);
  await button(page, 'Generate image').click();
  await pick(page, 'Umbra Vector 1');
  // The ultrawide ratio chosen for the previous model must not carry over. The count covers the
  // whole page, so it also fails if extra options of that model remain.
  await expect(radio(page, 'Auto')).toBeChecked();
  await expect(page.getByRole('radio')).toHaveCount(4);
  await button(page, 'Close image settings').click();

  await pick(page, 'Umbra Reel Cinema');
  await radio(page, '10 seconds').click();
  await radio(page, '4K, Ultra HD').click();
  await radio(page, '9:16').click();
  await page.getByRole('switch', { name: 'Generate audio' }).click();
  await expect(page.getByText('Estimated generation time: 2-5 minutes')).toBeVisible();
  await look('video settings');
  await expectAccessible(page);
  await button(page, 'Generate video').click();
  await pick(page, 'Flipbook');
  // An array must match the number and order of the checked options. 10 seconds and 4K have given
  // way to 5 seconds and 720p, while 9:16 is still checked. "720pHD" is the text of one option,
  // whose two parts are joined without a space.
  await expect(page.getByRole('radio', { checked: true })).toHaveText(['5 seconds', '720pHD', '9:16']);
  await expect(page.getByRole('switch')).toBeHidden();
  await button(page, 'Close video settings').click();

  await pick(page, 'Cadenza Loop 1');
  await expect(page.getByText('Length (up to ~30s for this model), tempo')).toBeVisible();
  // The policy takes away the button but not the settings, and the notice is awaited before the
  // button's absence is checked.
  await expect(page.getByText('Music generation is disabled by your enterprise policy.')).toBeVisible();
  await expect(button(page, 'Generate Music')).toBeHidden();
});

test.describe('on a touch screen', () => {
  test.use({ hasTouch: true });

  test('a finger drags the selector down only from the top of its list', async ({ page, open }) => {
    await open('/');
    await openSelector(page);
    // A CDP session exists only in Chromium-based browsers, so this test can't run in others.
    const touch = await page.context().newCDPSession(page);
    // Moves one finger in ten equal steps at a fixed `x`. From 700 to 450, the moves go to 675,
    // 650 and so on down to 450. The end event has an empty list because no finger is left on the
    // screen.
    const swipe = async (from: number, to: number) => {
      const at = (step: number) => [{ x: 200, y: from + ((to - from) * step) / 10 }];
      await touch.send('Input.dispatchTouchEvent', { type: 'touchStart', touchPoints: at(0) });
      for (let step = 1; step <= 10; step++) {
        await touch.send('Input.dispatchTouchEvent', { type: 'touchMove', touchPoints: at(step) });
      }
      // The list would go on scrolling if the finger didn't rest before it is lifted.
      await page.waitForTimeout(300);
      await touch.send('Input.dispatchTouchEvent', { type: 'touchEnd', touchPoints: [] });
    };
    const first = selector(page).getByRole('heading', { name: 'OPENAI' });
    // Before the sheet has opened, it is drawn below the screen.
    await expect(first).toBeInViewport();

    await swipe(700, 450);
    await expect(first).not.toBeInViewport();
    // This drag is 450 pixels long and starts with the list scrolled, so it only brings the list
    // back to its top. The next one is just 200 pixels long but starts at the top, and it closes
    // the selector.
    await swipe(350, 800);
    await expect(first).toBeInViewport();
    await swipe(400, 600);
    await expect(selector(page)).toBeHidden();
  });
});
