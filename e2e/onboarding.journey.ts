/*
 * Takes new users through the onboarding by typing, by voice, by skipping it and in several
 * languages, up to the moment when their workspace opens. Most tests begin with `NEW_USER` and
 * vary its fields. Failures are arranged through `prepare` before the step that has to meet them,
 * and waits for requests begin before the click or words that trigger them. The resulting
 * workspace is checked on the page and, after a retry, also in the service.
 */
import type { Page } from '@playwright/test';
import { button } from './support/button';
import { composerField } from './support/composer';
import { expectReloadAsks } from './support/reload';
import { requestAs } from './support/requestAs';
import { expect, expectAccessible, needsFairWeather, signIn, test } from './test';

/**
 * Tests spread this object and override single fields, such as `consent: true` to leave out the
 * consent page. The first word of the name appears in the greeting, "Hey Asha".
 */
const NEW_USER = { onboarding: 'needed', consent: false, name: 'Asha Rao' };
const ACCEPT = 'Accept AI processing and continue';

const heading = (page: Page, name: string) => page.getByRole('heading', { name, exact: true });
const text = (page: Page, words: string) => page.getByText(words, { exact: true });

/**
 * Needs a page with exactly one text field, because `fill` fails when a locator matches several.
 * The label of the button is a parameter because it changes with the language.
 */
async function reply(page: Page, words: string, send = 'Send') {
  await page.getByRole('textbox').fill(words);
  await button(page, send).click();
}

/**
 * Starts waiting before the click, since the popup's event could otherwise pass unnoticed. It
 * returns after "Allow" is pressed, so callers still have to wait until the app shows the
 * connection.
 */
async function allow(page: Page, connect: string) {
  const popup = page.waitForEvent('popup');
  await button(page, connect).click();
  await button(await popup, 'Allow').click();
}

test('a new user signs up, answers in Hindi, connects an app and opens their new workspace', async ({
  page,
  request,
  look,
}) => {
  // The time in the address makes it new for each run, so the sign-up doesn't meet an account from
  // an earlier one.
  const person = { email: `first-${Date.now()}@example.test`, password: 'tidepool-lantern' };
  await expect(await request.post('/api/auth/password/signup', { data: person })).toBeOK();
  const [mail] = await (await request.get(`/local/mails?to=${person.email}`)).json();
  await page.goto(mail.link);
  await page.getByRole('link', { name: 'Sign in to Marrowtide' }).click();
  await signIn(page, person);

  await page.getByRole('radio', { name: 'हिन्दी, Hindi' }).click();
  // The heading changes as soon as the language is chosen, before "Continue" is pressed.
  await expect(heading(page, 'अपनी भाषा चुनें')).toBeVisible();
  await button(page, 'जारी रखें').click();
  await button(page, 'लिखना शुरू करें').click();
  await reply(page, 'मेरा सारा काम Google Calendar में है', 'भेजें');
  await allow(page, 'कनेक्ट करें Google Calendar');
  await expect(text(page, 'कनेक्ट हो गया')).toBeVisible({ timeout: 20_000 });
  await look('typed');
  await expectReloadAsks(page);
  await expectAccessible(page);
  await reply(page, 'हाँ', 'भेजें');

  await expect(heading(page, 'आपका वर्कस्पेस तैयार है')).toBeVisible();
  // After the reload, the connection and the created items must still be shown, so they can't live
  // in the page's memory alone.
  await page.reload();
  for (const made of ['कनेक्ट हो गया', 'मेरा काम', 'साप्ताहिक अपडेट'])
    await expect(text(page, made)).toBeVisible();
  await button(page, 'Marrowtide खोलें').click();
  await expect(page).toHaveURL('/ai-consent');
  await button(page, 'AI प्रोसेसिंग मंज़ूर करें और जारी रखें').click();
  await expect(page).toHaveURL('/');
  await expect(page.locator('html')).toHaveAttribute('lang', 'hi');
  // Once the onboarding is complete, its address leads back to the start page.
  await page.goto('/onboarding');
  await expect(page).toHaveURL('/');
});

test('a new user sets up their workspace by voice, after a failed start', async ({
  page,
  open,
  prepare,
  look,
}) => {
  // The call starts with nothing heard. `say` supplies the user's words one at a time, when the
  // conversation has reached the matching question.
  const person = await open('/onboarding', { ...NEW_USER, callHears: [] });
  const say = (hears: string) => prepare('POST', 'gemini-live', { for: person.id, hears });
  // The fault is limited, so the first attempt ends in the alert and a later one can begin the
  // call.
  await prepare('POST', 'faults', { for: person.id, path: '/api/gemini-live/token', status: 500, times: 2 });
  await button(page, 'Continue').click();
  await button(page, 'Start voice conversation').last().click();
  await expect(page.getByRole('alert')).toBeVisible();
  await look('failed start');

  await button(page, 'Start voice conversation').first().click();
  await expect(page.getByText(/What do you spend most of your time on\?/)).toBeVisible();
  await say('I live in Slack.');
  await expect(page.getByText(/Shall I build your workspace then\?/)).toBeVisible({ timeout: 20_000 });
  await allow(page, 'Connect Slack');
  await expect(text(page, 'Connected')).toBeVisible({ timeout: 20_000 });
  await look('spoken');
  await expectAccessible(page);

  // The spoken "Yes" triggers this request, so the wait must already be running.
  const generation = page.waitForRequest('**/api/onboarding/generate');
  await say('Yes, build it.');
  const { transcript } = (await generation).postDataJSON();
  // What the user said aloud has to reach the generation as text, under the user's role.
  expect(transcript).toContainEqual({ role: 'user', content: 'I live in Slack.' });
  await expect(text(page, 'Weekly update')).toBeVisible();
  await button(page, 'Open Marrowtide').click();
  await button(page, ACCEPT).click();
  await expect(composerField(page)).toBeVisible();
});

test('after 45 seconds of conversation, a button ends it and builds the workspace', async ({
  page,
  open,
}) => {
  needsFairWeather('the user has to restart a call that could not begin');
  // The clock must be replaced before the page loads, so that the app's timers run on it from the
  // start.
  await page.clock.install();
  await open('/onboarding', { ...NEW_USER, callHears: [] });
  await button(page, 'Continue').click();
  await button(page, 'Start voice conversation').last().click();
  await expect(page.getByText(/What do you spend most of your time on\?/)).toBeVisible();
  // Proves that the button depends on the time, and isn't there from the beginning.
  await expect(button(page, 'Finish & build')).toBeHidden();
  // Moves the clock second by second, because the call counts any longer jump as one second.
  for (let second = 0; second < 45; second++) await page.clock.fastForward(1000);
  await button(page, 'Finish & build').click();
  await expect(heading(page, 'Your workspace is ready')).toBeVisible();
});

test('a user who skips the onboarding is asked for consent, and doesn’t see the onboarding again', async ({
  page,
  open,
  look,
}) => {
  await open('/onboarding', NEW_USER);
  await expect(page.getByRole('radio', { name: 'English, English' })).toBeChecked();
  await look('language');
  await expectAccessible(page);
  await button(page, 'Skip for now').click();
  await button(page, ACCEPT).click();
  await expect(page).toHaveURL('/');
  await page.goto('/onboarding');
  // Finding the composer at the onboarding's own address shows that skipping was remembered.
  await expect(composerField(page)).toBeVisible();
});

test('a failed generation is retried, and creates only one workspace', async ({
  page,
  open,
  prepare,
  look,
}) => {
  const person = await open('/onboarding', { ...NEW_USER, consent: true });
  // Set up long before it is needed: it waits for the first generation, which the "Yes" below
  // starts.
  await prepare('POST', 'faults', { for: person.id, path: '/api/onboarding/generate', status: 500 });
  await button(page, 'Continue').click();
  await button(page, 'Start typing').click();
  await expect(text(page, 'Hey Asha — welcome to Marrowtide 👋')).toBeVisible();
  await expect(page.getByRole('textbox')).toBeFocused();
  // Comes after the greeting is visible, so that it meets the user's first answer.
  await prepare('POST', 'faults', { for: person.id, path: '/api/onboarding/chat', status: 503, times: 2 });
  await reply(page, 'I run a studio');
  await expect(page.getByRole('alert')).toHaveText("We couldn't complete this action. Please try again.");
  await look('no reply');
  await button(page, 'Try again').click();
  // Searches within the app's root element, so a copy of the text elsewhere in the document can't
  // make the locator match twice.
  await expect(page.locator('#root').getByText(/Shall I build/)).toBeVisible();
  await reply(page, 'Yes');
  await expect(heading(page, "We couldn't finish setup")).toBeVisible();
  await look('error');
  await button(page, 'Try again').click();
  await expect(button(page, 'Connect Gmail')).toBeEnabled();
  // Asks the service instead of the page: the failed generation and its retry together must leave
  // one project, not two.
  expect((await (await requestAs(page, person, 'GET', '/api/projects')).json()).projects).toHaveLength(1);
  await look('reveal');
  await button(page, 'Add a source: My work').click();
  await look('source');
  await button(page, 'Add text').click();
  const note = page.getByRole('textbox', { name: 'Document name' });
  await note.fill('House rules');
  // The typed name isn't saved yet. Leaving now has to ask first, and "Keep editing" has to bring
  // the text back unchanged.
  await button(page, 'Open Marrowtide').click();
  await look('forgotten note');
  await button(page, 'Keep editing').click();
  await expect(note).toHaveValue('House rules');
  await button(page, 'Open Marrowtide').click();
  await button(page, 'Discard').click();
  await expect(composerField(page)).toBeVisible();
});

test('a user who leaves while their workspace is being built finds it at the next start', async ({
  page,
  open,
}) => {
  // Answers yes if the app asks before the page is left. A dialog that a listener leaves
  // unanswered would block the navigation.
  page.on('dialog', (question) => question.accept());
  await open('/onboarding', { ...NEW_USER, consent: true });
  await button(page, 'Continue').click();
  await button(page, 'Start typing').click();
  await reply(page, 'I run a studio');
  await expect(page.locator('#root').getByText(/Shall I build/)).toBeVisible();
  const made = page.waitForRequest('**/api/onboarding/generate');
  await reply(page, 'Yes');
  // Leaves only after the request is on its way. Earlier there would be no generation to find at
  // the next start.
  await made;
  // Visiting a blank page unloads the app, so nothing in its memory can help the next start.
  await page.goto('about:blank');
  await page.goto('/');
  await expect(heading(page, 'Your workspace is ready')).toBeVisible();
  // A second generation at the next start would create this item twice.
  await expect(text(page, 'My work')).toHaveCount(1);
});

// Runs the same test for one language written from left to right and one from right to left. The
// texts are literal, so a missing translation fails instead of being compared with itself.
for (const { code, title, next, type, back, skip, question, isRtl } of [
  {
    code: 'es',
    title: 'Elige tu idioma',
    next: 'Continuar',
    type: 'Empezar a escribir',
    back: 'Atrás',
    skip: 'Omitir por ahora',
    question: 'Para empezar, ¿a qué dedicas la mayor parte de tu tiempo?',
    isRtl: false,
  },
  {
    code: 'ar',
    title: 'اختر لغتك',
    next: 'متابعة',
    type: 'بدء الكتابة',
    back: 'رجوع',
    skip: 'ليس الآن',
    question: 'لنبدأ: فيمَ تقضي معظم وقتك؟',
    isRtl: true,
  },
]) {
  test(`the onboarding uses the profile’s language "${code}", although it isn’t one of the choices`, async ({
    page,
    open,
    look,
  }) => {
    await open('/onboarding', { ...NEW_USER, profile: { preferred_language: code } });
    await expect(heading(page, title)).toBeVisible();
    await expect(page.getByRole('radio', { checked: false })).toHaveCount(4);

    const saving = page.waitForRequest((request) => request.method() === 'PATCH');
    await button(page, next).click();
    // The comparison is exact, so the request may carry the language and no other field of the
    // profile.
    expect((await saving).postDataJSON()).toEqual({ preferred_language: code });
    await button(page, type).click();
    await expect(text(page, question)).toBeVisible();
    const left = (name: string) =>
      button(page, name).evaluate((element) => element.getBoundingClientRect().x);
    // Compares the left edges of the two buttons. With "back" at 20 and "skip" at 300, the result
    // is false, as expected for Spanish. In a mirrored layout "back" has the larger value, and the
    // result is true, as expected for Arabic.
    expect((await left(back)) > (await left(skip))).toBe(isRtl);
    await look(code);
  });
}
