/*
 * Browser tests of the meetings: sending a notetaker to a call, pasting a transcript, the list,
 * the calendar, the speakers, the transcript with its citations and the chat about a meeting.
 * `open` seeds the meetings and sets with `pace` how fast the service proceeds, where a larger
 * number is slower. The pages are used through `press` and accessible names, while `prepare` and
 * `requestAs` act behind the page, as a fault, a phone or another device would. A reload in the
 * middle of a test checks that a change was stored and not just shown.
 */
import type { Page } from '@playwright/test';
import { say } from '../support/composer';
import { requestAs } from '../support/requestAs';
import { expect, expectAccessible, type Person, test } from '../test';

/**
 * Takes the last match, because a sheet or a confirmation comes after the page that it covers. A
 * string also matches inside longer names, so names such as “Delete” are given as /^Delete$/ where
 * “Delete meeting” may be on the screen too.
 */
const press = (page: Page, name: string | RegExp) => page.getByRole('button', { name }).last().click();

test('the user sends a notetaker to a call, and the meeting shows its progress until the summary', async ({
  page,
  open,
  prepare,
  look,
}) => {
  // So slow that the call lasts until it is ended below.
  const person = await open('/meetings', { pace: 1000 });
  await press(page, 'New meeting');
  await press(page, /^Join with a link/);
  const link = page.getByRole('textbox', { name: 'MEETING LINK' });
  await link.fill('https://example.test/call');
  await press(page, 'Send the notetaker');
  await expect(page.getByText('Enter a Zoom, Google Meet or Microsoft Teams meeting link.')).toBeVisible();
  await press(page, 'OK');

  await link.fill('Asha invites you to https://meet.google.com/ABC-defg-hij. See you there');
  // The address is picked out of the whole invitation. The comparison ignores case, so it doesn't
  // matter how the room's capitals are shown.
  await expect(page.getByText('Room abc-defg-hij')).toBeVisible();
  await page.getByRole('textbox', { name: 'TITLE' }).fill('Harbour call');
  await look('join form');
  await expectAccessible(page);
  await press(page, 'Send the notetaker');

  await expect(page.getByRole('heading', { name: 'Harbour call' })).toBeVisible();
  await expect(page.getByText(/^The notetaker is/).last()).toBeVisible();
  await look('meeting live');
  await prepare('POST', 'meetings/end', { for: person.id });
  await expect(page.getByText(/^The early crossing ran half empty/)).toBeVisible({ timeout: 20_000 });
});

test('a pasted transcript creates only one meeting, which is edited and deleted', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/meetings', { pace: 0 });
  await press(page, 'New meeting');
  await press(page, /^Paste a transcript/);
  await page
    .getByRole('textbox', { name: 'TRANSCRIPT' })
    .fill('Asha: High water is at noon.\nASHA: Or so.\nTomas: Then check the ropes.');
  // “Asha” and “ASHA” are one speaker, so with Tomas there are two.
  await expect(page.getByText('2 named speakers')).toBeVisible();
  await look('paste form');
  // A click beside the sheet must leave it open, and closing it by its button must ask first. The
  // transcript has to survive both, because it is imported next.
  await page.mouse.click(200, 20);
  await press(page, 'Close new meeting');
  await press(page, 'Keep editing');
  // The service handles the request, but its answer gets lost. The app has to find out about the
  // meeting that exists instead of creating another one, which the empty list at the end confirms.
  await prepare('POST', 'faults', {
    for: person.id,
    method: 'POST',
    path: '/api/meetings',
    loseAnswer: true,
  });
  await press(page, 'Import transcript');
  await expect(page.getByRole('heading', { name: /^Transcript – / })).toBeVisible();

  await press(page, /^Edit summary/);
  await page.getByRole('textbox', { name: 'Summary' }).fill(' Ropes first. ');
  // People click outside of the sheet to close the keyboard.
  await page.locator('body').click({ position: { x: 200, y: 20 } });
  await press(page, 'Keep editing');
  // Both faults have to be used up by the first press, because the second one succeeds. So the app
  // repeats a failed request once by itself before it shows the alert, and keeps the text for the
  // next attempt.
  await prepare('POST', 'faults', { for: person.id, method: 'PATCH', status: 500, times: 2 });
  await press(page, 'Save');
  await expect(page.getByRole('alert')).toBeVisible();
  await look('summary not saved');
  await press(page, 'Save');
  await expect(page.getByRole('dialog')).toHaveCount(0);
  await page.getByRole('checkbox', { name: /Then check the ropes/ }).click();
  await press(page, 'More options');
  await press(page, 'Rename meeting');
  await page.getByRole('textbox').fill('Ropes');
  await press(page, 'Save');
  await expect(page.getByRole('heading', { name: 'Ropes' })).toBeVisible();

  // The summary and the ticked task now have to come from the service.
  await page.reload();
  await expect(page.getByText('Ropes first.')).toBeVisible();
  await expect(page.getByRole('checkbox')).toBeChecked();
  await press(page, 'More options');
  await press(page, 'Delete meeting');
  await press(page, /^Delete$/);
  // Although the response to creating the meeting was lost, there is no second one.
  await expect(page.getByText('No meetings yet')).toBeVisible();
});

test('the list is searched, filtered and paged; a failed meeting is retried, and another deleted by a swipe', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/meetings', { meetings: { count: 45 }, pace: 0 });
  await expect(page.getByRole('tab', { name: 'Past, 45' })).toHaveAttribute('aria-selected', 'true');
  await expect(page.getByText('Nobody admitted the notetaker')).toBeVisible();
  await look('meetings past');
  await expectAccessible(page);

  // Fails the older meetings, which the search needs, while the first page stays loaded.
  const olderMeetings = /\/api\/meetings\?page=2/;
  await page.route(olderMeetings, (route) => route.fulfill({ status: 503 }));
  const search = page.getByRole('textbox', { name: 'Search meetings…' });
  await search.pressSequentially('meeting 4', { delay: 60 });
  // The pause lets the app react to “meeting 4” before the last digit. That one is typed with the
  // keyboard and not into the field, so it arrives only if the field has kept the focus while the
  // list changed.
  await page.waitForTimeout(400);
  await page.keyboard.type('4');
  await expect(page.getByText('Failed to load meetings.')).toBeVisible();
  // The route has to go first, because it answers in the browser and the delay applies at the
  // service.
  await page.unroute(olderMeetings);
  await prepare('POST', 'faults', { for: person.id, path: '/api/meetings?page=2', delay: 1500 });
  await press(page, 'Try again');
  await expect(page.getByRole('progressbar', { name: 'Loading' })).toBeVisible();
  // While the older meetings are loading, it is too early to say that nothing matches.
  await expect(page.getByText('No matching meetings')).toBeHidden();
  // The tab counts the matches. Without `exact`, “Past, 1” would also match “Past, 12”.
  await expect(page.getByRole('tab', { name: 'Past, 1', exact: true })).toBeVisible();
  await expect(page.getByText('Weekly meeting 44')).toBeVisible();
  await search.clear();

  await press(page, 'Retry transcription');
  await press(page, /^Retry$/);
  await press(page, 'OK');
  await expect(page.getByRole('button', { name: 'Retry transcription' })).toBeHidden();

  await press(page, /^Teams$/);

  const row = page.getByRole('button', { name: /^Harbour board/ });
  await expect(page.getByText(/^Weekly meeting/)).toHaveCount(0);
  // Until the swipe, neither Tab nor a screen reader can reach this button.
  await expect(page.getByText('Delete', { exact: true })).toHaveCount(0);
  // The swipe goes 250 pixels to the left, at 30 pixels below the top of the row. The steps
  // produce the moves in between, which make it a drag instead of a jump.
  const { y = 0 } = (await row.boundingBox()) ?? {};
  await page.mouse.move(350, y + 30);
  await page.mouse.down();
  await page.mouse.move(100, y + 30, { steps: 8 });
  await page.mouse.up();
  await page.getByText('Delete', { exact: true }).click();
  await expect(
    page.getByText('Are you sure you want to delete “Harbour board, fourth quarter”?'),
  ).toBeVisible();
  await press(page, /^Delete$/);
  // One of the 45 is gone, and releasing the mouse must not have opened the meeting, so the
  // address stays the same.
  await expect(page.getByRole('tab', { name: 'Past, 44' })).toBeVisible();
  await expect(page).toHaveURL('/meetings');
});

/** Connects the calendar as a phone does. The browser app can't receive the provider's response. */
async function linkCalendarOnPhone(page: Page, person: Person) {
  const path = '/api/calendar/auth/microsoft';
  // The first answer holds the address of the consent page and a token that has to come back with
  // the result. The page's form contains the other two values, so it is read as text and not
  // opened.
  const { url, completionToken } = await (await requestAs(page, person, 'GET', path)).json();
  const consent = await (await page.request.get(url)).text();
  const fieldOf = (name: string) => new RegExp(`name="calendar_${name}" value="(.*?)"`).exec(consent)?.[1];
  const proof = { state: fieldOf('state'), code: fieldOf('code'), completionToken };
  expect(await requestAs(page, person, 'POST', `${path}/callback`, proof)).toBeOK();
}

test('a calendar that was connected on the phone appears, and an event gets a notetaker and a note', async ({
  page,
  open,
  look,
}) => {
  const person = await open('/meetings', { pace: 0.1 });
  await page.getByRole('tab', { name: 'Upcoming' }).click();
  await press(page, 'Connect Calendar');
  await look('calendar unlinked');
  await expect(page.getByText(/^Connect your calendar in the Marrowtide app on your phone/)).toBeVisible();
  await linkCalendarOnPhone(page, person);
  // The open sheet has to notice the connection by itself, without a reload, so the wait is
  // longer.
  await expect(page.getByText('Outlook Calendar connected')).toBeVisible({ timeout: 15_000 });
  await page.getByRole('switch', { name: 'Automatically record meetings' }).click();
  await expect(page.getByRole('switch')).toBeChecked();
  await look('calendar linked');
  await press(page, 'Close');
  await expect(page.getByText('LIVE NOW')).toBeVisible();
  // This event was cancelled.
  await expect(page.getByText('Fire drill')).toBeHidden();
  await look('agenda');
  await expectAccessible(page);

  await press(page, /^Crew briefing, \d/);
  await expect(page.getByText('Tomas Berg')).toBeVisible();
  await press(page, 'Send notetaker');
  await expect(page.getByRole('button', { name: 'Notetaker will join' })).toBeVisible();
  await look('event');
  await page.getByRole('textbox', { name: 'Your notes' }).fill('Ask about the ropes ');
  // The click lands above the sheet, and with an unsaved note the app has to ask before it closes.
  await page.mouse.click(200, 5);
  await press(page, 'Keep editing');
  await press(page, /^Save$/);
  await expect(page.getByText('Saved', { exact: true })).toBeVisible();
  await expectAccessible(page);

  await page.reload();
  await page.getByRole('tab', { name: /^Upcoming/ }).click();
  await press(page, /^Crew briefing, \d/);
  // The space at the end was removed when the note was saved.
  await expect(page.getByRole('textbox', { name: 'Your notes' })).toHaveValue('Ask about the ropes');
  await press(page, 'Close');
  await press(page, 'Meeting settings');
  await press(page, /^Disconnect$/);
  await expect(page.getByText('This will stop syncing your calendar events.')).toBeVisible();
  await press(page, /^Disconnect$/);
  await press(page, 'Close');
  await expect(page.getByRole('button', { name: 'Connect Calendar' })).toBeVisible();
});

test('speakers are assigned a label, a known person and a new one, and a label is reset', async ({
  page,
  open,
  look,
}) => {
  await open('/meetings', { meetings: {} });
  await press(page, /^Walk along the pier/);
  await page.getByRole('tab', { name: 'Transcript' }).click();
  const edit = (name: string) => page.getByRole('button', { name: `Edit speaker ${name}` }).first();

  await edit('Speaker 1').click();
  await page.getByRole('textbox', { name: 'Speaker label for this meeting' }).fill('Skipper');
  await press(page, 'Save label only');
  await edit('Speaker 2').click();
  await page.getByRole('radio', { name: /^Asha Verma/ }).click();
  await expect(
    page.getByText('This will link 6 transcript turns in this meeting to Asha Verma.'),
  ).toBeVisible();
  await look('speaker');
  await expectAccessible(page);
  await press(page, 'Assign person');
  await edit('Speaker 3').click();
  await page.getByRole('tab', { name: 'Create new' }).click();
  // A name that looks like an automatic label isn't accepted as a person.
  await page.getByRole('textbox', { name: 'Full name' }).fill('Participant 4');
  await expect(page.getByRole('button', { name: 'Assign person' })).toBeDisabled();
  await page.getByRole('textbox', { name: 'Full name' }).fill('Ingrid Dahl');
  await press(page, 'Assign person');
  // The speaker is now found by the new label, and the reset has to bring back “Speaker 1”.
  await edit('Skipper').click();
  await press(page, 'Reset label');
  await press(page, /^Reset$/);
  await expect(edit('Speaker 1')).toBeVisible();
  await look('transcript');

  await press(page, /^Filter by speaker/);
  await page.getByRole('dialog').getByText('Ingrid Dahl').click();
  // The search ignores case and the outer spaces, and works together with the speaker filter: the
  // list below allows a single visible line.
  await page.getByRole('textbox', { name: 'Search transcript' }).fill(' QUOTE ');
  await expect(page.getByText(/second quote/).filter({ visible: true })).toHaveText([
    /^About eighteen thousand/,
  ]);
  await page.getByRole('tab', { name: 'Summary' }).click();
  await expect(page.getByText(/Speaker 1 \(host\)\s+·\s+Asha Verma\s+·\s+Ingrid Dahl/)).toBeVisible();
});

test('a citation in the summary opens its line far down the transcript', async ({ page, open, look }) => {
  // The pattern ends after the 36 characters of an id, so the requests for a meeting's parts pass
  // untouched. The real answer is fetched and gets one citation far down: 26,672 seconds are 444
  // minutes and 32 seconds, which is the “444:32” in the button's name below.
  await page.route(/\/api\/meetings\/[\w-]{36}$/, async (route) => {
    const json = await (await route.fetch()).json();
    json.meeting.meeting_insights.decisions[0].citations = [{ segment_index: 1905, start_time: 26_672 }];
    await route.fulfill({ json });
  });
  await open('/meetings', { meetings: { lines: 2000 } });
  await press(page, /^Briefing before the weekend/);
  await expect(page.getByText('View all 4')).toBeVisible();
  await look('summary');
  await expectAccessible(page);

  // A drag selects the summary's text, and only a click opens its editor.
  const { x = 0, y = 0 } = (await page.getByRole('button', { name: /^Edit summary/ }).boundingBox()) ?? {};
  await page.mouse.move(x + 4, y + 12);
  await page.mouse.down();
  await page.mouse.move(x + 200, y + 12, { steps: 8 });
  await page.mouse.up();
  expect(await page.evaluate(() => String(getSelection()))).toMatch(/^The early crossing/);
  await expect(page.getByRole('dialog')).toHaveCount(0);

  await press(page, 'Jump to transcript at 444:32');
  await expect(page.locator('[aria-current="true"]')).toContainText('From January the small boat goes first');
  await expect(page.locator(':focus')).toHaveText(/From January the small boat goes first/);
  await expect(page.getByText('444:32', { exact: true })).toBeInViewport();
  // The mark goes away after a while, and the line must not move out of sight when it does.
  await expect(page.locator('[aria-current="true"]')).toBeHidden();
  await expect(page.getByText('444:32', { exact: true })).toBeInViewport();

  // This time, the transcript has already loaded.
  await page.getByRole('tab', { name: 'Summary' }).press('Enter');
  // Pressing Shift focuses the button without using it, so that Enter comes from the keyboard as
  // it does for a user without a mouse.
  await page.getByRole('button', { name: 'Jump to transcript at 1:26' }).press('Shift');
  await page.keyboard.press('Enter');
  await expect(page.locator(':focus')).toHaveText(/01:26/);

  await page.getByRole('textbox', { name: 'Search transcript' }).fill('pier');
  // Scrolls to the last of about 400 results.
  await expect(async () => {
    // The wheel acts on what lies under the mouse. It is turned again until the end is reached,
    // since a single turn may stop short of it.
    await page.mouse.move(200, 600);
    await page.mouse.wheel(0, 100_000);
    await expect(page.getByText('465:32', { exact: true })).toBeInViewport({ timeout: 300 });
  }).toPass({ intervals: [100], timeout: 20_000 });
});

test('a copy of the whole page contains each line of a transcript, in order', async ({ page, open }) => {
  await open('/meetings', { meetings: { count: 1, lines: 300 } });
  await press(page, /^Briefing before the weekend/);
  await page.getByRole('tab', { name: 'Transcript' }).click();
  const firstTime = page.getByText('00:02', { exact: true });
  await expect(firstTime).toBeVisible();
  // The list then shows later lines in the elements of the first ones.
  await page.mouse.move(200, 600);
  await page.mouse.wheel(0, 6000);
  // This is the condition for the test: a copy of just the visible elements would now lack the
  // first lines.
  await expect(firstTime).toBeHidden();

  await page.keyboard.press('ControlOrMeta+A');
  await expect(async () => {
    const copied = await page.evaluate(() => String(getSelection()));
    // Finds the lines that consist of a time, and makes numbers of them: “04:10” becomes 410 and
    // “10:02” becomes 1002. They sort like the times, because the seconds have two digits.
    const times = copied.match(/^\d+:\d\d$/gm)?.map((time) => Number(time.replace(':', ''))) ?? [];
    expect(times).toHaveLength(269);
    // `toSorted` returns a copy. Sorting in place would compare the array with itself.
    expect(times).toEqual(times.toSorted((one, other) => one - other));
  }).toPass({ timeout: 5000 });
});

test('a chat about a meeting cites it, and the citation opens its line', async ({ page, open }) => {
  // Simulates Firefox, which goes back later than the router expects.
  await page.addInitScript(() => {
    const go = history.go.bind(history);
    history.go = (delta) => void setTimeout(go, 300, delta);
  });
  await open('/meetings', { meetings: {}, pace: 0 });
  const row = page.getByRole('button', { name: /^Briefing before the weekend/ });
  await row.hover();
  const { y = 0 } = (await row.boundingBox()) ?? {};
  // The row must not mistake the small steps of a trackpad for a swipe.
  const trackpad = await page.context().newCDPSession(page);
  const scroll = { x: 200, y: y + 20, yDistance: -30, gestureSourceType: 'mouse' } as const;
  await trackpad.send('Input.synthesizeScrollGesture', scroll);
  await row.click();
  // The request is awaited from before the press, because it could be sent before a later wait
  // begins.
  const selecting = page.waitForRequest(/\/api\/chats\/.*\/settings/);
  await press(page, 'Chat about this meeting');
  expect((await selecting).postDataJSON()).toMatchObject({
    selected_meetings: [{ title: 'Briefing before the weekend' }],
  });
  await expect(page).not.toHaveURL(/\/meeting/);
  await expect(page.getByRole('button', { name: /^Attached sources: / })).toBeVisible();
  await say(page, 'Who checks the life jackets?');
  await press(page, 'Meeting sources (1)');
  await press(page, /^1 Briefing before the weekend/);
  await expect(page.locator('[aria-current="true"]')).toContainText('somebody should check the life jackets');
  await expect(page.getByRole('tab', { name: 'Transcript' })).toHaveAttribute('aria-selected', 'true');

  await page.goBack();
  await press(page, 'Preview: Briefing before the weekend');
  await press(page, 'Open meeting');
  await expect(page.getByRole('tab', { name: 'Transcript' })).toBeVisible();
  await expect(page.getByText(/^And somebody should check the life jackets/).last()).toBeInViewport();
});

test('the app says if a transcript is too long to be shown completely', async ({ page, open, look }) => {
  // One line more than the app shows, the smallest transcript that is cut.
  await open('/meetings', { meetings: { count: 1, lines: 5001 } });
  await press(page, /^Briefing before the weekend/);
  await page.getByRole('tab', { name: 'Transcript' }).click();
  await expect(page.getByText('Only its first 5,000 lines are shown')).toBeVisible({ timeout: 20_000 });
  await look('transcript cut');
});

test('if another device deletes a meeting, the user can copy what they were writing in it', async ({
  page,
  open,
}) => {
  const person = await open('/meetings', { meetings: { count: 1 } });
  const { meetings } = await (await requestAs(page, person, 'GET', '/api/meetings')).json();
  await press(page, new RegExp(`^${meetings[0].title}, `));
  await press(page, /^Edit summary/);
  await page.getByRole('textbox', { name: 'Summary' }).fill('The pier is closed.');
  // The deletion goes past the page, whose sheet stays open with the unsaved text.
  await requestAs(page, person, 'DELETE', `/api/meetings/${meetings[0].id}`);

  await press(page, 'Save');
  await expect(page.getByText("Couldn't load this meeting")).toBeVisible();
  await expect(page.getByText('The pier is closed.')).toBeVisible();
  await press(page, 'Copy');
});
