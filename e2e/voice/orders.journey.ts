/*
 * Orders two tasks in one call, ends the call in a different way for each entry of a table, and
 * checks that both tasks are still sent, once each and in order. The first task is held at a web
 * search, so the second has to wait while the call ends. Only then is the first released, and the
 * second is approved in its chat.
 */
import type { Page } from '@playwright/test';
import { button, topButton } from '../support/button';
import { conversation, readTable } from '../support/conversation';
import { goByDrawer } from '../support/drawer';
import { speakingMicrophone } from '../support/speakingMicrophone';
import { expect, needsFairWeather, type Person, test } from '../test';

const FIRST = 'Research the invitation.';
const SECOND = 'Send an invitation to the crew.';

test.use(speakingMicrophone);

const post = async (page: Page, path: string, data: object) =>
  expect(await page.request.post(`/local/${path}`, { data })).toBeOK();

async function endCall(page: Page) {
  // Matches the button on the call's screen as well as the one in the bar.
  await topButton(page, /^End (voice )?session$/).click();
  // The call's screen is only open if no task has opened its chat yet.
  const close = button(page, 'Close live voice');
  // `isVisible` answers at once without waiting, which suits a button that may rightly be absent.
  if (await close.isVisible()) await close.click();
}

type Ending = {
  when: string;
  engine?: 'gpt-live';
  /** The fault when the first task is sent. */
  start?: object;
  end: (page: Page, person: Person) => Promise<unknown>;
};

/**
 * The test below reads the end of `when` to decide whether it must return to the chat, so changing
 * “another chat” or “restarts” there changes the test too.
 */
const ENDINGS: Ending[] = [
  { when: 'the user hangs up while the first runs', end: endCall },
  { when: 'the user hangs up before the service has the first', start: { delay: 6000 }, end: endCall },
  {
    when: 'the response to the first is lost, and the user hangs up',
    start: { loseAnswer: true },
    end: endCall,
  },
  { when: 'the request for the first is lost, and the user hangs up', start: { cut: 0 }, end: endCall },
  {
    when: 'the connection drops',
    engine: 'gpt-live',
    async end(page, { id }) {
      await post(page, 'gpt-live', { for: id, fault: 'drop' });
      // Without the call's overlay, nothing else would say that nobody is listening any more.
      await expect(page.getByText('Your voice call has ended')).toBeVisible();
      await button(page, 'OK').click();
    },
  },
  {
    when: 'the user opens another chat',
    async end(page) {
      await goByDrawer(page, 'A reply');
      await expect(conversation(page).getByText('Of another day.')).toBeVisible();
    },
  },
  {
    when: 'the app restarts',
    async end(page) {
      page.on('dialog', (dialog) => dialog.accept());
      await page.reload();
    },
  },
];

for (const { when, engine = 'gemini-live', start, end } of ENDINGS) {
  test(`two tasks that were ordered by voice are both carried out if ${when}`, async ({ page, open }) => {
    needsFairWeather('the user has to restart a call that could not begin');
    // `lingersAt` holds the first task until `/local/go-on` is called. The history supplies the
    // chat that one of the endings opens.
    const person = await open('/', {
      liveVoice: engine,
      callHears: [FIRST],
      pace: 0,
      lingersAt: ['research.web_search'],
      history: { reply: 'Of another day.' },
    });
    // Set before the call, because the first task is ordered as soon as the call listens.
    if (start)
      await post(page, 'faults', { for: person.id, path: '/api/chat/harness', method: 'POST', ...start });
    await button(page, 'Live voice').click();
    // Repeats the order, because the app's messages can interrupt the model's answer.
    await expect(async () => {
      await post(page, 'gemini-live', { for: person.id, hears: SECOND });
      await expect(conversation(page).getByText(SECOND)).toBeAttached({ timeout: 15_000 });
    }).toPass({ timeout: 60_000 });
    await end(page, person);

    // Leaves out rows with voice metadata. Duplicates stay in the list, so a task that is sent
    // twice makes it too long and fails.
    const orders = async () => {
      const rows = await readTable<{ content: string }>(
        page,
        person,
        'messages?select=content&role=eq.user&voice_metadata=is.null&order=created_at',
      );
      return rows.map(({ content }) => content).filter((content) => [FIRST, SECOND].includes(content));
    };
    await expect.poll(orders, { timeout: 20_000 }).toEqual([FIRST]);
    // Repeated until the service accepts it, because the first task may reach it late, for example
    // after the delay of 6 seconds.
    await expect
      .poll(async () => (await page.request.post('/local/go-on', { data: { for: person.id } })).ok())
      .toBe(true);
    await expect.poll(orders, { timeout: 30_000 }).toEqual([FIRST, SECOND]);

    // The chat may already have a title.
    if (when.endsWith('another chat') || when.endsWith('restarts'))
      await goByDrawer(page, /^(New Chat|An invitation to the crew)$/);
    // The chat shows the assistant's question without being reloaded.
    await button(page, 'Send it').click();
    await button(page, 'Allow for this task').click();
    await expect(conversation(page).getByText(/^Sent\. Six have said yes/)).toBeVisible();
    // Neither the approval nor the return to the chat may have sent a task again.
    expect(await orders()).toEqual([FIRST, SECOND]);
  });
}
