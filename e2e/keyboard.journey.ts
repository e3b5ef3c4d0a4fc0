/*
 * Drives the app in a browser, mostly through key presses, and checks where the focus, the scroll
 * position and the typed text end up. A key goes to whatever has the focus at that moment, so the
 * steps within a test depend on their order: an added or removed step changes what the next Tab or
 * Enter reaches. Where the app reacts with a delay, a test first waits for a visible state, a
 * response or a fixed time. The tests share no variables, and each opens its own screen or signs
 * in first.
 */
import type { Locator } from '@playwright/test';
import { codeEditor, expectSaveStatus } from './support/canvas';
import { attach, composerField, expectTurnEnded, say, sendButton } from './support/composer';
import { conversation, readScroll, readTable } from './support/conversation';
import { goByDrawer } from './support/drawer';
import { pressSetting } from './support/settings';
import { expect, type Person, signIn, test } from './test';

test('the sign-in works with the keyboard, which keeps the focus after errors', async ({ page, person }) => {
  await page.goto('/login');
  await page.getByRole('button', { name: 'Get started' }).press('Enter');
  // The focus lands first on something that contains this text, not on the button itself, which
  // only the next Tab reaches.
  await expect(page.locator(':focus')).toContainText('Google');
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Google' })).toBeFocused();

  // Starts to wait before the key press, because a popup that opens quickly would otherwise be
  // missed.
  const popup = page.waitForEvent('popup');
  await page.getByRole('link', { name: 'Terms' }).press('Enter');
  const terms = await popup;
  await expect(terms).toHaveURL(/terms/);
  // Some browsers send no keys to a page that another one covers.
  await terms.close();

  // `press` focuses the control, and Shift alone activates nothing. The Enter then goes to
  // whatever has the focus, so it only works if the control has really kept it.
  await page.getByRole('button', { name: 'Continue with email' }).press('Shift');
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Email' }).fill(person.email);
  const password = page.getByRole('textbox', { name: 'Password' });
  await password.fill('wrong');
  for (const control of [password, page.getByRole('button', { name: 'Sign in', exact: true })]) {
    // In the second round, the alert of the first may still be visible. Only this response shows
    // that the new attempt has been answered, so it has to arrive before the checks.
    const refusal = page.waitForResponse(/token/);
    await control.press('Shift');
    await page.keyboard.press('Enter');
    await refusal;
    await expect(page.getByRole('alert')).toBeVisible();
    await expect(control).toBeFocused();
  }

  await page.getByRole('switch').press('Shift');
  await page.keyboard.press('Space');
  await expect(page.getByRole('switch')).toBeChecked();
});

test('a user can sign in, chat, edit and search with the keyboard alone, and hears when a reply ends', async ({
  page,
  prepare,
}) => {
  const person = await prepare<Person>('POST', 'users', { pace: 0, meetings: { count: 6 } });
  const isFocused = (control: Locator) => control.evaluate((element) => element === document.activeElement);
  // Presses Tab until the control has the focus, at most 40 times. If the app has already put the
  // focus there, no Tab is needed. A control that lies before the focus is only found if the focus
  // comes round to it within these steps.
  async function reach(control: Locator) {
    await expect(control).toBeVisible();
    for (let steps = 0; steps < 40 && !(await isFocused(control)); steps++) await page.keyboard.press('Tab');
    await expect(control).toBeFocused();
  }
  // Sends the key through the page, because `press` of a locator would move the focus by itself
  // and hide that a control can't be reached. If several buttons match, the last one in the
  // document counts.
  async function press(name: string | RegExp, key = 'Enter') {
    await reach(page.getByRole('button', { name }).last());
    await page.keyboard.press(key);
  }
  // Unlike `fill`, typing goes to whatever has the focus and adds to what the field already holds.
  async function write(field: Locator, text: string) {
    await reach(field);
    await page.keyboard.type(text);
  }

  await page.goto('/login');
  await press('Get started');
  await press('Continue with email');
  await write(page.getByRole('textbox', { name: 'Email' }), person.email);
  await write(page.getByRole('textbox', { name: 'Password' }), person.password);
  await press(/^Sign in$/);

  await write(composerField(page), 'document');
  await press('Send message');
  // Screen readers announce changes in a live region. Such a region may be invisible, so it only
  // has to be attached.
  await expect(page.locator('[aria-live]').getByText('The answer is complete.')).toBeAttached();
  const canvas = page.getByRole('dialog', { name: 'Packing list' });
  await expect(canvas).toBeVisible();
  await press('Edit');
  await write(codeEditor(page), 'Ropes first. ');
  // In a code editor, Tab indents. After Escape, it moves the focus again.
  await page.keyboard.press('Escape');
  await press('Done');
  await expectSaveStatus(page, 'Saved');
  await press('Close canvas');
  await expect(canvas).toBeHidden();
  // Screen reader users jump from heading to heading, so a message needs one, and the page has
  // exactly one of the first level after the canvas has closed.
  await expect(page.getByRole('heading', { name: 'You', exact: true, level: 2 })).toBeAttached();
  await expect(page.getByRole('heading', { level: 1 })).toHaveCount(1);

  await press(/^All chats$/);
  await reach(page.getByRole('textbox', { name: 'Search chats…' }));
  await press(/^Meetings$/);
  await write(page.getByRole('textbox', { name: 'Search meetings…' }), 'harbour');
  await press(/^Harbour board/);
  await expect(page.getByRole('heading', { name: /^Harbour board/ })).toBeVisible();
  // The first Back leaves the meeting and the second the list of meetings. Only then can Tab reach
  // the composer again.
  await press(/^Back$/);
  await press(/^Back$/);
  await write(composerField(page), 'Back again');
  await expect(composerField(page)).toHaveValue('Back again');
});

test('after a click, the keyboard scrolls a list', async ({ page, open }) => {
  await open('/', { pace: 0 });
  await say(page, '900 words at 9999 a second');
  await expectTurnEnded(page);
  // Has to be above 0 before Home is pressed. Otherwise the reply would be too short to scroll,
  // and the check for 0 below would prove nothing.
  const toStart = async () => (await readScroll(page)).toStart;
  await expect.poll(toStart).toBeGreaterThan(0);
  // Tells the browser which area the following keys scroll. Nothing else in this part points to
  // the conversation.
  await conversation(page).click({ position: { x: 20, y: 200 } });
  // Retries, because a browser may ignore a key while it is still scrolling.
  await expect(async () => {
    await page.keyboard.press('Home');
    await expect.poll(toStart, { timeout: 2000 }).toBe(0);
  }).toPass();
  // The handle refers to an array that stays in the page and keeps growing with later key presses.
  // The listener runs in the capture phase of the window, before handlers on elements, so it
  // stores the whole events: whether one was prevented is only settled after those handlers.
  const keys = await page.evaluateHandle(() => {
    const pressedKeys: KeyboardEvent[] = [];
    addEventListener('keydown', (event) => pressedKeys.push(event), true);
    return pressedKeys;
  });
  // For Space, browsers scroll by a little less than the visible height. With a height of 600, one
  // press moves the text by less than 600, so getting further than `height` takes more than one.
  const height = await conversation(page).evaluate(({ clientHeight }) => clientHeight);
  // A person who skims the text presses twice in quick succession.
  await expect(async () => {
    await page.keyboard.press('Space');
    await page.keyboard.press('Space');
    await expect.poll(toStart, { timeout: 2000 }).toBeGreaterThan(height);
  }).toPass();
  // The browser only scrolls by itself if no handler prevents the key.
  expect(await keys.evaluate((pressedKeys) => pressedKeys.some((key) => key.defaultPrevented))).toBe(false);
  // Tab continues from where the focus was before the scrolling.
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'All chats' })).toBeFocused();

  await open('/meetings', { meetings: { count: 45 } });
  await page.getByRole('tab', { name: /^Past/ }).click();
  const first = page.getByRole('button', { name: /^Briefing before/ }).first();
  await expect(first).toBeInViewport();
  // The last click was on a tab and not on a row, but the key still has to scroll the list.
  await page.keyboard.press('PageDown');
  await expect(first).not.toBeInViewport();
});

test('Tab goes through the rows of a long list in their visible order', async ({ page, open }) => {
  await open('/meetings', { meetings: { count: 45 } });
  // The wheel scrolls what is under the pointer, so the pointer has to be over the list first.
  await page.getByRole('button', { name: /^Harbour board/ }).hover();
  // Scrolls 12 × 300 = 3600 pixels down and the same distance back, with pauses in which the list
  // can exchange its rows. Afterwards, the order of its elements may differ from the visible one,
  // and Tab follows the order of the elements.
  for (const distance of [300, -300])
    for (let turns = 0; turns < 12; turns++) {
      await page.mouse.wheel(0, distance);
      await page.waitForTimeout(30);
    }

  await page.getByRole('button', { name: 'Pasted' }).focus();
  const names: string[] = [];
  // Takes 60 steps for 20 expected rows, because Tab also stops at other controls. Those without a
  // label add an empty name.
  for (let steps = 0; steps < 60; steps++) {
    await page.keyboard.press('Tab');
    names.push(await page.evaluate(() => document.activeElement?.getAttribute('aria-label') ?? ''));
  }
  // Names that don't match give an empty list, which `flatMap` drops. The first 20 numbers have to
  // be 7, 8, 9 and so on up to 26, without a gap or a swap.
  const numbers = names.flatMap((name) => /^Weekly meeting (\d+)/.exec(name)?.[1] ?? []);
  expect(numbers.slice(0, 20).map(Number)).toEqual(Array.from({ length: 20 }, (_, index) => index + 7));

  // A handle stays with this one element, while a locator would search again and find whichever
  // element shows meeting 7 by then.
  const row = await page.getByRole('button', { name: /^Weekly meeting 7\b/ }).elementHandle();
  await row?.focus();
  // Scrolls until the list uses the element of this row for another one.
  await expect(async () => {
    for (const distance of [-600, 600])
      for (let turns = 0; turns < 12; turns++) {
        await page.mouse.wheel(0, distance);
        await page.waitForTimeout(30);
      }
    expect(await row?.getAttribute('aria-label')).not.toMatch(/^Weekly meeting 7\b/);
  }).toPass();
  // The element now stands for another meeting, which the user never chose, so Enter must not open
  // it.
  await page.keyboard.press('Enter');
  // Without this pause, the check of the address would pass before a late navigation.
  await page.waitForTimeout(300);
  await expect(page).toHaveURL('/meetings');
});

test('if a pressed control disappears, Tab continues from its place', async ({ page, open }) => {
  const pressAndTab = async (control: Locator) => {
    // For their first second, approval buttons are disabled.
    await expect(control).toBeEnabled();
    // Keeps the element itself, because another control with the same name may remain, such as the
    // second 'Remove attachment'. Waiting for the name to disappear would then never end.
    const pressed = await control.elementHandle();
    await control.press('Enter');
    await pressed?.waitForElementState('hidden');
    // When a focused element is removed, the focus falls back to the body, which `:focus` doesn't
    // match. One match therefore means that the app has moved the focus somewhere.
    await expect(page.locator(':focus')).toHaveCount(1);
    await page.keyboard.press('Tab');
  };
  await open('/', { pace: 0 });
  await say(page, 'invitation');
  await pressAndTab(page.getByRole('button', { name: 'Skip this' }));
  await expect(page.getByRole('button', { name: 'Open in canvas' })).toBeFocused();
  // This browser doesn't allow access to the clipboard, so the app copies in another way.
  await page.getByRole('button', { name: 'Copy message' }).last().press('Enter');
  // The button has a new name by now, but must not have lost the focus.
  await expect(page.getByRole('button', { name: 'Copied' })).toBeFocused();

  // Two files cover both cases: after the first removal, Tab reaches the remaining button, and
  // after the second, the composer.
  const files = ['boats.csv', 'crew.csv'].map((name) => ({
    name,
    mimeType: 'text/csv',
    buffer: Buffer.from('a'),
  }));
  await attach(page, 'Document', files);
  // Until it has closed, the list of sources receives the keys.
  await expect(page.getByRole('button', { name: 'Document' })).toBeHidden();
  const remove = page.getByRole('button', { name: 'Remove attachment' });
  await pressAndTab(remove.first());
  // Also shows that only one attachment is left, because this check fails if a locator matches two
  // elements.
  await expect(remove).toBeFocused();
  await pressAndTab(remove);
  await expect(composerField(page)).toBeFocused();

  await page.keyboard.type('error');
  await sendButton(page).press('Enter');
  const ok = page.getByRole('button', { name: 'OK' });
  // An alert that the user didn't cause is disabled at first.
  await expect(ok).toBeEnabled();
  await ok.press('Shift');
  await page.keyboard.press('Enter');
  await expect(composerField(page)).toBeFocused();
});

test('after an alert, Tab continues from a control that was disabled meanwhile', async ({ page, open }) => {
  const person = await open('/', { ownRecipes: [{ title: 'Tides', prompt_template: 'Tides' }] });
  const [recipe] = await readTable<{ id: string }>(page, person, `recipes?user_id=eq.${person.id}`);
  await page.goto(`/recipe/edit/${recipe?.id}`);
  // An unsaved change makes Cancel ask first instead of leaving the screen.
  await page.getByRole('textbox', { name: 'Prompt', exact: true }).fill('Half a recipe');
  const control = page.getByRole('button', { name: 'Examples' });
  await control.focus();
  // A disabled control can't take the focus back when the alert closes. Tab still has to continue
  // from its place, which leads from 'Examples' to 'Tips'.
  await control.evaluate((button) => button.toggleAttribute('disabled', true));
  // A click by a script doesn't move the focus, just like an alert that appears by itself.
  await page.getByRole('button', { name: 'Cancel' }).evaluate((button: HTMLElement) => button.click());
  await expect(page.getByRole('button', { name: 'Keep editing' })).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Tips' })).toBeFocused();
});

test('the arrow keys move through options, and Space selects one', async ({ page, person }) => {
  await page.goto('/');
  await signIn(page, person);
  await expect(page).toHaveURL('/');
  await pressSetting(page, 'Theme');
  await page.getByRole('radio', { name: 'Light' }).press('ArrowRight');
  await page.keyboard.press('Space');
  await expect(page.getByRole('radio', { name: 'Dark' })).toBeChecked();

  await page.goto('/library');
  await page.getByRole('button', { name: 'Sort: Newest first' }).click();
  // Needs `exact`, because the button 'Sort: Newest first' contains the same words.
  await expect(page.getByRole('button', { name: 'Newest first', exact: true })).toBeFocused();
  // In the next frame, the menu moves the focus to the selected option.
  await page.evaluate(() => new Promise(requestAnimationFrame));
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  // This button is named after the current order, so finding it proves that Enter selected the
  // option. The reopened menu then has to start at that option.
  await page.getByRole('button', { name: 'Sort: Oldest first' }).click();
  await expect(page.getByRole('button', { name: 'Oldest first', exact: true })).toBeFocused();
});

test('a covered screen can’t get the focus, and gets it back at the same place later', async ({
  page,
  open,
}) => {
  await open('/');
  await composerField(page).fill('Not for Meetings');
  await goByDrawer(page, 'Meetings');
  await expect(page.getByRole('heading', { name: 'Meetings' })).toBeVisible();
  await expect(page).toHaveTitle('Meetings · Marrowtide');
  await expect(page.getByRole('group', { name: 'Meetings', exact: true })).toBeFocused();
  // Browsers ignore `focus` on an element that is hidden or inert. Trying it and reading the
  // result in one call leaves no time for something else to move the focus in between.
  const isReachable = await composerField(page).evaluate((field) => {
    field.focus();
    return document.activeElement === field;
  });
  expect(isReachable).toBe(false);
  await page.keyboard.press('Tab');
  await expect(page.getByRole('button', { name: 'Back' }).last()).toBeFocused();

  await page.goBack();
  await expect(page.getByRole('button', { name: 'All chats', exact: true })).toBeFocused();
  await expect(page).toHaveTitle('New chat · Marrowtide');
});

test('after pressing something with the mouse, the user can type at once', async ({ page, open }) => {
  await open('/');
  await page.getByRole('tab', { name: 'Upcoming' }).click();
  // The first key must not only move the focus but also arrive as a letter. If it were swallowed,
  // the field would hold 'hat is next?'.
  await page.keyboard.press('Shift+W');
  await page.keyboard.type('hat is next?');
  await expect(composerField(page)).toHaveValue('What is next?');

  await page.context().grantPermissions(['clipboard-read', 'clipboard-write']);
  await page.evaluate(() => navigator.clipboard.writeText(' The tide.'));
  // Each click on the tab takes the focus away from the composer again, so both shortcuts have to
  // find their own way there. Each adds the copied text once, hence twice in the result.
  for (const keys of ['ControlOrMeta+V', 'Shift+Insert']) {
    await page.getByRole('tab', { name: 'For you' }).click();
    await page.keyboard.press(keys);
  }
  await expect(composerField(page)).toHaveValue('What is next? The tide. The tide.');

  await open('/meetings');
  await page.getByRole('button', { name: 'New meeting' }).first().click();
  for (const [step, name] of [
    [/^Join with a link/, /^meeting link$/i],
    [/^Paste a transcript/, /^transcript$/i],
  ] as const) {
    await page.getByRole('button', { name: step }).click();
    const field = page.getByRole('textbox', { name });
    await expect(field).toBeFocused();
    // Returns to the list of ways to add a meeting, where the next round finds its button.
    await page.getByRole('button', { name: 'Back', exact: true }).last().click();
  }
});

test('a sheet opens with the focus in its field, without scrolling the screen behind it', async ({
  page,
  open,
}) => {
  // While a sheet is still moving in, its field may be outside the view, and browsers scroll to an
  // element that gets the focus. Without animations, this could go unnoticed.
  await page.emulateMedia({ reducedMotion: 'no-preference' });
  await open('/projects');
  // Not awaited here, because the listeners have to be in place before the click. The promise
  // keeps its first result: true as soon as the document scrolls, or false 500 ms after an input
  // got the focus.
  const scrolled = page.evaluate(
    () =>
      new Promise((resolve) => {
        // Scroll events of inner areas pass here too in the capture phase, so the target tells
        // them apart from the screen itself.
        document.addEventListener('scroll', ({ target }) => target === document && resolve(true), true);
        document.addEventListener('focusin', ({ target }) => {
          if (target instanceof HTMLInputElement) setTimeout(resolve, 500, false);
        });
      }),
  );
  await page.getByRole('button', { name: 'New context' }).first().click();
  await expect(page.getByRole('textbox', { name: 'Name' })).toBeFocused();
  expect(await scrolled).toBe(false);
});

test('text that is typed into a browser extension doesn’t go to the app', async ({ page, open }) => {
  await open('/');
  await page.evaluate(() => {
    const field = document.createElement('input');
    const host = document.body.appendChild(document.createElement('div'));
    // With a closed shadow root, the page only sees the host, a plain `div`, as the active element
    // and as the target of key events. Nothing tells the app directly that a text field has the
    // focus.
    host.attachShadow({ mode: 'closed' }).append(field);
    field.focus({ preventScroll: true });
    // Extensions that fill in forms send events without a `key`.
    window.dispatchEvent(new Event('keydown'));
  });
  await page.keyboard.type('ferry');
  await expect(composerField(page)).toHaveValue('');
});

test('the composer loses its focus ring when the browser’s own search gets the focus', async ({
  page,
  open,
}) => {
  await open('/');
  const frame = composerField(page).locator('..');
  const color = () => frame.evaluate((element) => getComputedStyle(element).borderColor);
  const unlit = await color();
  await composerField(page).click();
  await expect.poll(color).not.toBe(unlit);

  await composerField(page).evaluate((field) => {
    // The app hears that the focus has gone, although the field is still the active element.
    field.dispatchEvent(new FocusEvent('focusout', { bubbles: true }));
    // While the browser's own search bar has the focus, the page gets no focus events.
    const keep = (event: Event) => event.stopImmediatePropagation();
    // On the window, the capture phase comes before any handler further down, so the real event of
    // `blur` ends here. The listener is removed right afterwards, because later events have to get
    // through.
    window.addEventListener('focusout', keep, true);
    field.blur();
    window.removeEventListener('focusout', keep, true);
    window.dispatchEvent(new FocusEvent('focus'));
  });
  await expect.poll(color).toBe(unlit);
});

test('a finished document doesn’t open while the user is typing', async ({ page, open }) => {
  // So slow that the user types the first letter before the document is finished.
  await open('/', { pace: 1 });
  await say(page, 'document');
  await composerField(page).pressSequentially('And then');
  await expectTurnEnded(page);
  const canvas = page.getByRole('dialog', { name: 'Packing list' });
  // Browsers send this event when their window becomes inactive.
  await composerField(page).dispatchEvent('focusout');
  // The space next to this button looks like a part of the text field.
  await composerField(page).selectText();
  // Clicks 100 pixels to the right of the button's corner and 47 below it. `force` skips the check
  // that the button itself is hit. Typing would replace the selected 'And then', so the result
  // 'And then a hat' shows that the click has put the caret at the end.
  await page.getByRole('button', { name: 'Tools' }).click({ position: { x: 100, y: 47 }, force: true });
  // Gives the canvas time to open by mistake, because the check that it is hidden would pass at
  // once.
  await page.waitForTimeout(1000);
  await page.keyboard.type(' a hat');
  await expect(composerField(page)).toHaveValue('And then a hat');
  await expect(canvas).toBeHidden();

  // With an empty composer, the user no longer counts as typing, and the document that was held
  // back opens.
  await composerField(page).fill('');
  await expect(canvas).toBeVisible();
  await page.keyboard.press('Space');
  // The canvas is already visible, so only a check after a pause can show that Space hasn't closed
  // it.
  await page.waitForTimeout(500);
  await expect(canvas).toBeVisible();
});

test.describe('with a finger', () => {
  test.use({ hasTouch: true });

  test('a small control also reacts to a tap next to it', async ({ page, person }) => {
    await page.goto('/');
    await signIn(page, person);
    await say(page, 'puzzle');
    const disclosure = page.getByRole('button', { name: 'thought', exact: true });
    await expect(page.getByRole('button', { name: 'Copy message' })).toHaveCount(2);
    // `elementFromPoint` finds nothing outside the visible part of the page.
    await disclosure.scrollIntoViewIfNeeded();

    const reach = await disclosure.evaluate((control) => {
      const { x, y, height } = control.getBoundingClientRect();
      // Looks up what lies `above` pixels over the middle of the control. With a height below 30,
      // its box ends less than 15 pixels above the middle, so a hit at 20 proves a larger area for
      // taps. At 24, that area has to have ended, so that it doesn't take taps meant for its
      // neighbours.
      const isHit = (above: number) => document.elementFromPoint(x + 20, y + height / 2 - above) === control;
      return { isSmall: height < 30, within: isHit(20), beyond: isHit(24) };
    });
    expect(reach).toEqual({ isSmall: true, within: true, beyond: false });
  });
});
