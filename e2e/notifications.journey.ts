/*
 * Runs the notification inbox, its settings page and its links in a real browser against a service
 * whose state the tests arrange. A test typically creates notifications or faults for one person
 * through `prepare`, acts on the page, and then checks either what the page shows or what
 * `readInbox` finds stored. Push messages and the app icon's badge go through `pushTwin`, a global
 * object in the page. Tests that depend on live delivery start `joinsChannel` before opening the
 * page and await it before sending, because a message sent earlier could be missed by the channel.
 */
import type { Page } from '@playwright/test';
import { button } from './support/button';
import { conversation, readTable } from './support/conversation';
import { openSettings, pressSetting } from './support/settings';
import { expect, expectAccessible, openAs, type Person, signIn, test } from './test';

/**
 * The name matches as a substring, so a short message can match several rows. Callers add the full
 * stop that follows the message in the accessible name where that matters: "Log 1." leaves out
 * "Log 10" to "Log 19".
 */
const row = (page: Page, message: string) => page.getByRole('button', { name: message });

/**
 * The tests treat each of these times as a flag: null means that it hasn't happened, and any time
 * means that it has.
 */
type Stored = {
  seen_at: string | null;
  read_at: string | null;
  actioned_at: string | null;
  snoozed_until: string | null;
};
/**
 * The query asks for no order, so callers search the rows by their fields instead of relying on
 * positions.
 */
const readInbox = (page: Page, person: Person) => readTable<Stored>(page, person, 'notifications?select=*');

/** Resolves when the page receives this user's realtime messages. */
const joinsChannel = (page: Page) =>
  new Promise<void>((resolve) =>
    page.on('websocket', (socket) =>
      socket.on('framereceived', ({ payload }) => {
        // Matches the successful reply to the join of a topic that ends in ":notifications", not
        // merely the opening of the socket. A payload can be a string or a buffer, hence the
        // conversion. Later matches have no effect, because a promise settles once.
        if (/:notifications","phx_reply",\{"status":"ok"/.test(String(payload))) resolve();
      }),
    ),
  );

/**
 * Drags with the mouse from 20 pixels inside the row's right edge, 240 pixels to the left. For a
 * row at x = 0 that is 400 wide, the pointer goes from 380 to 140. The eight steps send a move
 * event about every 30 pixels, so that the app sees a gradual movement instead of one jump.
 */
async function swipeLeft(page: Page, message: string) {
  const { x = 0, y = 0, width = 0 } = (await row(page, message).boundingBox()) ?? {};
  await page.mouse.move(x + width - 20, y + 20);
  await page.mouse.down();
  await page.mouse.move(x + width - 260, y + 20, { steps: 8 });
  await page.mouse.up();
}

test('notifications arrive live, and are opened, archived and snoozed', async ({
  page,
  open,
  prepare,
  look,
}) => {
  // Has to listen before the page opens, because the socket may be created while the app loads.
  const joined = joinsChannel(page);
  const person = await open('/');
  const send = (message: string, more = {}) =>
    prepare('POST', 'notifications', { for: person.id, message, ...more });
  await openSettings(page);
  await joined;
  // Both messages carry the same group, which is why the button below says "Inbox, 1" after two
  // sends, and why the row shows the later message.
  const standup = { href: '/meetings', category: 'meetings', group: 'standup' };
  await send('Standup was recorded', standup);
  await send('Standup was summarised', standup);
  await button(page, 'Inbox, 1').click();
  await expect(row(page, 'Unread. Standup was summarised. Meetings')).toBeVisible();
  // Each matcher called on this object polls anew, so the same constant serves for both checks of
  // the badge.
  const badge = expect.poll(() => page.evaluate('pushTwin.badge'));
  await badge.toBe(0);
  // The app icon still counts a notification that was read on another device.
  await page.evaluate('pushTwin.badge = 1; pushTwin.arrive({})');
  await badge.toBe(0);

  // The fault ends after a limited number of requests, so the same notification can first fail to
  // update and then succeed through "Try again".
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'PATCH',
    path: '/api/notifications',
    status: 500,
    times: 4,
  });
  await row(page, 'Standup was summarised').click();
  await expect(page.getByText("Couldn't update this notification")).toBeVisible();
  // The link must not be followed while the update has failed, or the user would leave the inbox
  // with the notification still unread.
  await expect(page).toHaveURL('/notifications');
  await button(page, 'Try again').click();
  await expect(page).toHaveURL('/meetings');
  await page.goBack();
  // Opening one message settles its whole group: nothing unread is left, although the first
  // standup message was never clicked.
  await expect(page.getByText('You’re all caught up')).toBeVisible();

  // Closes the realtime channel, as the service does when a token expires.
  await prepare('POST', 'closed-channels', { for: person.id });
  // No channel is open when this is sent, so the row can appear only if the app recovers by
  // itself, without a reload.
  await send('Sent while nobody listened');
  await expect(row(page, 'Sent while nobody listened')).toBeVisible();
  // The slash, the space and the length of 110 characters check that a group's key survives
  // wherever the app has to pass it on, for example in an address.
  await send('Review the budget', { group: `budget/q3 ${'x'.repeat(100)}`, lane: 'needs_you' });
  await expect(page.getByText('Unread: 2')).toBeVisible();

  await swipeLeft(page, 'Sent while nobody listened');
  await look('inbox swipe');
  await button(page, 'Archive').click();
  await expect(row(page, 'Sent while nobody listened')).toBeHidden();
  // The button that the swipe uncovered has to go together with its row, and not stay behind for
  // the next one.
  await expect(button(page, 'Archive')).toBeHidden();

  await page.getByRole('tab', { name: 'Needs you' }).click();
  await expect(row(page, 'Standup was summarised')).toBeHidden();
  // Holding the button down for 700 ms makes this a long press, which opens the row's actions. A
  // plain click would open the notification.
  await row(page, 'Review the budget').click({ delay: 700 });
  await button(page, 'Remind me in 1 hour').click();
  await expect(row(page, 'Review the budget')).toBeHidden();
  // This row was hidden under "Needs you", and no other tab has been clicked since. Its return
  // shows that the app leaves that tab once snoozing has emptied it.
  await expect(row(page, 'Standup was summarised')).toBeVisible();
  const snoozedUntil = (await readInbox(page, person)).find((stored) => stored.snoozed_until)?.snoozed_until;
  // With zero decimal digits, the difference must be below 0.5, so anything between 59.5 and 60.5
  // minutes passes. That leaves half a minute for the steps between the click and this line.
  expect((Date.parse(snoozedUntil ?? '') - Date.now()) / 60_000).toBeCloseTo(60, 0);

  await button(page, 'Go back').click();
  await expect(button(page, 'Inbox')).toBeVisible();
});

test('a group of notifications opens, and all are marked as read at once', async ({ page, open, look }) => {
  await open('/notifications', { workspace: true });
  await expect(page.getByRole('tab')).toHaveText(['All', 'Needs you', 'Coming up', 'Updates']);
  await look('inbox');
  // A click with a slight movement must not count as dragging.
  const comingUp = page.getByRole('tab', { name: 'Coming up' });
  // The pointer is pressed at x = 30 and released at x = 40 on the same tab. The next check proves
  // that these ten pixels still select it.
  await comingUp.dragTo(comingUp, { sourcePosition: { x: 30, y: 20 }, targetPosition: { x: 40, y: 20 } });
  await expect(comingUp).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('tab', { name: 'Updates' }).press('Enter');
  // Selecting by keyboard must leave the focus on the tab, or keyboard users would lose their
  // place.
  await expect(page.getByRole('tab', { name: 'Updates', selected: true })).toBeFocused();
  // The locator is evaluated anew at each use. It has to match a single row for the click, and
  // matches four once the group is open.
  const cluster = row(page, 'A meeting summary is ready');
  await cluster.click();
  await expect(cluster).toHaveCount(4);
  await look('inbox cluster');
  await expectAccessible(page);

  await cluster.first().click({ button: 'right' });
  await expect(button(page, 'Mark as read')).toBeVisible();
  // The menu of this row offers no reminder, unlike the long press on "Review the budget" in the
  // first test.
  await expect(button(page, 'Remind me in 1 hour')).toBeHidden();
  await page.keyboard.press('Escape');

  await button(page, 'Mark all read').click();
  await expect(page.getByText('You’re all caught up')).toBeVisible();
});

test('what arrives while the inbox is open doesn’t count as new', async ({ page, open, prepare }) => {
  const joined = joinsChannel(page);
  // Opening the inbox marks what is there as seen through a PATCH. The wait begins before the page
  // opens, because the response could otherwise be missed.
  const markedSeen = page.waitForResponse((response) => response.request().method() === 'PATCH');
  const person = await open('/notifications');
  // Both must be over before the next message is sent. Otherwise the first PATCH might cover the
  // new notification too, and the test would pass without the app marking live arrivals.
  await Promise.all([joined, markedSeen]);
  await prepare('POST', 'notifications', { for: person.id, message: 'Low water at six' });
  await expect(row(page, 'Low water at six')).toBeVisible();
  // The row is known to exist by now, so `every` can't succeed on an empty list. Polling is needed
  // because the row may be visible before its time is stored.
  await expect.poll(async () => (await readInbox(page, person)).every(({ seen_at }) => seen_at)).toBe(true);
});

test('older notifications load without moving the rows that the user is reading', async ({
  page,
  person,
  prepare,
}) => {
  // Using the message as the group keeps each notification in a row of its own.
  const send = (message: string, more = {}) =>
    prepare('POST', 'notifications', { for: person.id, message, group: message, ...more });
  for (const request of ['Tide table', 'Berth']) await send(request, { lane: 'needs_you' });
  // Each send is awaited, so the order of creation is fixed: "Log 31" is the newest and "Log 1"
  // the oldest of these.
  for (let number = 1; number <= 31; number++) await send(`Log ${number}`);
  let respond = () => {};
  // Acts as a gate. The executor runs at once, so `respond` already opens the gate when the route
  // below is registered.
  const isWanted = new Promise<void>((resolve) => {
    respond = resolve;
  });
  // Holds back requests for older pages, recognised by their cursor, until the position has been
  // measured. The first page carries no cursor and loads normally.
  await page.route(/api\/notifications\?.*cursor/, (route) => isWanted.then(() => route.continue()));
  await openAs(page, person, '/notifications');
  await row(page, 'Log 31').hover();
  // Scrolls in small turns until the row is in view. The short inner timeout makes a failed
  // attempt end quickly, so that the next turn of the wheel follows.
  await expect(async () => {
    await page.mouse.wheel(0, 300);
    await expect(row(page, 'Log 4.')).toBeInViewport({ timeout: 100 });
  }).toPass();
  // Rounding to whole pixels keeps fractions in the layout from failing the comparison.
  const top = async () => Math.round((await row(page, 'Log 4.').boundingBox())?.y ?? 0);
  const before = await top();
  respond();
  // The row only has to exist, since it is added below the part being read and may be out of view.
  await expect(row(page, 'Log 1.')).toBeAttached();
  expect(await top()).toBe(before);
});

test('the settings are open again after going back, but don’t cover a chat that a link opens', async ({
  page,
  open,
}) => {
  const person = await open('/', { workspace: true });
  const settings = page.getByRole('dialog', { name: 'Settings' });
  await pressSetting(page, 'Inbox');
  await row(page, 'has been brought up to date').click();
  await expect(conversation(page)).toBeVisible();
  await expect(settings).toBeHidden();
  await page.goBack();
  // The inbox was opened from the settings, so its own "Go back" has to restore them, even after
  // the detour through a chat.
  await expect(page).toHaveURL('/notifications');
  await button(page, 'Go back').click();
  await expect(settings).toBeVisible();

  const [chat] = await readTable<{ id: string }>(page, person, 'chats?select=id');
  // The settings are open at this moment, and the dialog would hide the chat if the link didn't
  // close it.
  await page.evaluate(`pushTwin.tap('chat', { href: '/chat/${chat?.id}' })`);
  await expect(conversation(page)).toBeVisible();
  await expect(settings).toBeHidden();
});

test('older notifications load page by page, and a failure is shown', async ({ page, person, prepare }) => {
  for (let count = 1; count <= 35; count++)
    await prepare('POST', 'notifications', { for: person.id, message: `Note ${count}` });
  // The high count keeps the list failing however often the app retries, until the DELETE below
  // lifts the fault.
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'GET',
    path: '/api/notifications',
    status: 500,
    times: 99,
  });
  await page.goto('/notifications');
  await signIn(page, person);
  await expect(page.getByText("Couldn't load notifications")).toBeVisible();
  await prepare('DELETE', `faults?for=${person.id}`);
  // An arriving push makes the app load the list again, so the error goes away without a click.
  await page.evaluate('pushTwin.arrive({})');

  // The count covers all 35 before any scrolling, so it doesn't depend on how many pages are
  // loaded.
  await expect(page.getByText('Unread: 35')).toBeVisible();
  await row(page, 'Note 35.').hover();
  await expect(async () => {
    await page.mouse.wheel(0, 2000);
    await expect(row(page, 'Note 1.')).toBeVisible({ timeout: 300 });
  }).toPass();
  // With the oldest note loaded there is nothing left to fetch, so the button must not remain.
  await expect(button(page, 'Load older notifications')).toBeHidden();
});

test('a notification that is tapped while signed out opens once, after the sign-in', async ({
  page,
  person,
  prepare,
}) => {
  // Both notifications share a group, so opening the second has to mark the first as read too.
  const send = () => prepare<{ id: string }>('POST', 'notifications', { for: person.id, group: 'tides' });
  await send();
  const { id } = await send();
  const tap = () => page.evaluate(`pushTwin.tap('first', { notificationId: '${id}', href: '/meetings' })`);
  await page.goto('/');
  await expect(page).toHaveURL('/login');
  // Tapped at the login page, the link can't be opened yet. The app has to keep it through the
  // sign-in.
  await tap();
  await signIn(page, person);
  await expect(page).toHaveURL('/meetings');
  const unread = async () => (await readInbox(page, person)).filter(({ read_at }) => !read_at).length;
  await expect.poll(unread).toBe(0);
  // Both rows count as read, but just the tapped one as acted on. Two would mean that the action
  // was spread over the group.
  expect((await readInbox(page, person)).filter(({ actioned_at }) => actioned_at)).toHaveLength(1);

  const banners = `['/meetings', '/inbox'].map((href) => pushTwin.arrive({ href }))`;
  // The app is at "/meetings", so a push for that page gets false, and a push for another page
  // gets true.
  expect(await page.evaluate(banners)).toEqual([false, true]);

  await page.evaluate(`pushTwin.tap('second', { href: '/inbox' })`);
  await expect(page).toHaveURL('/notifications');
  // Repeats the identifier of the previous tap with another address, and must be ignored.
  // Otherwise "Go back" would not lead from the inbox to "/meetings".
  await page.evaluate(`pushTwin.tap('second', { href: '/contexts' })`);
  await button(page, 'Go back').click();
  await expect(page).toHaveURL('/meetings');
});

test('saving quiet hours keeps all other settings, and the app asks before unsaved changes are lost', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/');
  const save = button(page, 'Save notification settings');
  const quietHours = page.getByRole('switch', { name: 'Use quiet hours' });
  await pressSetting(page, 'Notifications');
  await expect(quietHours).toBeVisible();
  // Nothing has changed yet, so there is nothing to save.
  await expect(save).toBeDisabled();

  await quietHours.click();
  await button(page, 'From: 22:00').click();
  await page.locator('input[type=time]').fill('21:30');
  await look('quiet time');
  await button(page, 'Done').click();
  await button(page, 'Email: Important only').click();
  await page.getByRole('radio', { name: 'Digest only' }).click();
  await expect(button(page, 'Email: Digest only')).toBeVisible();
  await look('notification settings');
  await page.getByRole('checkbox', { name: 'Mute by category: Social, Push' }).click();
  await look('muting');
  await expectAccessible(page);

  await button(page, 'Go back').click();
  await button(page, 'Keep editing').click();
  // Without a count, the fault is used up by the first save, and "Try again" succeeds with the
  // same edits.
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'PATCH',
    path: '/api/notifications/settings',
    status: 500,
  });
  await save.click();
  await expect(page.getByText('Could not save preferences')).toBeVisible();
  await button(page, 'Try again').click();
  await expect(page.getByText('Preferences saved')).toBeVisible();

  const readSettings = async () =>
    (await (await page.request.get(`/local/delivery?for=${person.id}`)).json()).settings;
  const saved = await readSettings();
  // Compares the named fields alone. The end of the quiet hours and the desktop sound weren't
  // touched above, so they show that saving keeps other settings. The time zone is expected to be
  // the browser's own.
  expect(saved).toMatchObject({
    quiet_hours_enabled: true,
    quiet_hours_start: '21:30',
    quiet_hours_end: '08:00',
    timezone: await page.evaluate('Intl.DateTimeFormat().resolvedOptions().timeZone'),
    email_mode: 'digest',
    category_overrides: { social: { push: false } },
    desktop_sound: 'chime',
  });

  // The question about unsaved changes must appear for the app's button and for the browser's
  // history alike. Each round ends by opening the page again, where the switch has to be back at
  // its saved state.
  for (const goBack of [() => button(page, 'Go back').click(), () => page.evaluate('history.back()')]) {
    await expect(quietHours).toBeChecked();
    await quietHours.click();
    await goBack();
    await expect(button(page, 'Keep editing')).toBeVisible();
    await expect(page).toHaveURL('/notification-settings');
    await button(page, 'Discard changes').click();
    await expect(page).toHaveURL('/');
    await button(page, 'Notifications').click();
  }
  await expect(quietHours).toBeChecked();
  // The discarded changes must not have reached the service, so the comparison covers every field.
  expect(await readSettings()).toEqual(saved);
});
