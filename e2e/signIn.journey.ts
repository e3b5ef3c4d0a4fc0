/*
 * Drives the app's sign-in screens in a real browser and checks where each way in ends: password,
 * sign-up, reset link, provider window, single sign-on and captcha. Accounts come from the
 * `person` fixture, from `prepare`, or from the sign-up form itself. Provider journeys go through
 * `openProvider`, whose returned window is then operated separately from the app's page. Several
 * checks read the browser's `localStorage`, which pages of one context and origin share, so a
 * result in one tab can be seen from another.
 */
import type { Page } from '@playwright/test';
import { expect, expectSignedIn, openSignInCard, type Person, signIn, test } from './test';

/** Presses a button that opens a provider's page in a new window. */
async function openProvider(page: Page, button: string) {
  // The wait starts before the click, because the window may open while the click is still in
  // progress. A wait that began afterwards could miss the event and time out.
  const [popup] = await Promise.all([
    page.waitForEvent('popup'),
    page.getByRole('button', { name: button }).click(),
  ]);
  return popup;
}

async function fillIn(page: Page, texts: Record<string, string>) {
  for (const [name, text] of Object.entries(texts)) {
    // Without `exact`, names match by substring and ignore case, so "Password" would also find
    // "Repeat the password", and `fill` fails when a locator finds two fields.
    await page.getByRole('textbox', { name, exact: true }).fill(text);
  }
}

test('a person signs in and is still signed in after a reload', async ({ page, person }) => {
  await page.goto('/');
  await expect(page).toHaveURL('/login');
  await signIn(page, person);
  await expectSignedIn(page, person);
});

test('a new user signs up, confirms the address and signs in', async ({ page, request }) => {
  // The time in the address gives each run a new account and an inbox of its own, so the first
  // mail found below belongs to this sign-up.
  const email = `new-${Date.now()}@example.test`;
  await page.goto('/login');
  await openSignInCard(page);
  await page.getByRole('button', { name: 'Continue with email' }).click();
  await page.getByRole('button', { name: 'Sign up' }).click();

  await fillIn(page, { Email: email, Password: '12345678', 'Repeat the password': '12345678' });
  await page.getByRole('button', { name: 'Create account' }).click();
  await expect(page.getByRole('alert')).toContainText('data leak');
  // Only the two passwords are replaced. The address has to survive the refused attempt, since the
  // confirmation below must name it.
  await fillIn(page, { Password: 'tidepool-lantern', 'Repeat the password': 'tidepool-lantern' });
  await page.getByRole('button', { name: 'Create account' }).click();
  await expect(page.getByText(`We’ve sent a link to ${email}`)).toBeVisible();

  const [mail] = await (await request.get(`/local/mails?to=${email}`)).json();
  await page.goto(mail.link);
  await page.getByRole('link', { name: 'Sign in to Marrowtide' }).click();
  await signIn(page, { email, password: 'tidepool-lantern' });
  await expect(page).toHaveURL('/onboarding');
});

test('a forgotten password is replaced by a new one', async ({ page, person, request }) => {
  await page.goto('/login');
  // This failed attempt also enters the address. Nothing types it again before "Send link", yet
  // the mail is looked up under it.
  await signIn(page, { ...person, password: 'forgotten' });
  await expect(page.getByRole('alert')).toHaveText('The email address or the password isn’t right.');

  await page.getByRole('button', { name: 'Forgot password?' }).click();
  await page.getByRole('button', { name: 'Send link' }).click();
  // The disabled button shows that the app has handled the request for a link, so the mail is not
  // looked up too early.
  await expect(page.getByRole('button', { name: 'Send again' })).toBeDisabled();

  const [mail] = await (await request.get(`/local/mails?to=${person.email}`)).json();
  await page.goto(mail.link);
  await page.getByLabel('New password').fill('harbour-lights');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.getByRole('link', { name: 'Sign in to Marrowtide' }).click();
  await signIn(page, { ...person, password: 'harbour-lights' });
  await expectSignedIn(page, person);
});

test('a provider signs the user in, after two cancelled tries', async ({ page, prepare }) => {
  const person = await prepare<Person>('POST', 'users', { providers: ['google'] });
  await page.goto('/login');
  await openSignInCard(page);

  const closed = await openProvider(page, 'Continue with Google');
  // Waits until the provider's page has rendered, so that the user closes a loaded page and not a
  // window that is still blank.
  await closed.getByRole('button', { name: 'Continue' }).waitFor();
  await closed.close();
  await expect(page.getByText('Sign-in was canceled.')).toBeVisible();

  const refused = await openProvider(page, 'Continue with Microsoft');
  await refused.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('alert')).toHaveText('Sign-in wasn’t completed. Please try again.');

  const popup = await openProvider(page, 'Continue with Google');
  await popup.getByLabel('E-mail').fill(person.email);
  await popup.getByRole('button', { name: 'Continue' }).click();
  await expectSignedIn(page, person);
  // Doesn't retry, unlike the checks above: the window must already be gone once the app shows the
  // user as signed in.
  expect(popup.isClosed()).toBe(true);
});

// Each case works in two steps. `simulateEvent` disturbs the app's tab while the provider's window
// is open, and the function it returns later supplies the page on which the result is checked.
for (const { event, simulateEvent } of [
  {
    event: 'closed the app’s tab',
    simulateEvent: async (page: Page) => {
      await page.close();
      return async () => {
        // The new tab belongs to the same browser context, so it sees the storage that the closed
        // tab and the provider's window used.
        const next = await page.context().newPage();
        await next.goto('/login');
        return next;
      };
    },
  },
  {
    event: 'reloaded the app’s tab',
    simulateEvent: async (page: Page) => {
      await page.reload();
      await openSignInCard(page);
      return async () => page;
    },
  },
])
  test(`a sign-in is completed even if the phone has ${event} behind the provider’s page`, async ({
    page,
    prepare,
  }) => {
    const person = await prepare<Person>('POST', 'users', { providers: ['google'] });
    await page.goto('/login');
    await openSignInCard(page);
    const popup = await openProvider(page, 'Continue with Google');
    await popup.getByLabel('E-mail').fill(person.email);
    const returnToApp = await simulateEvent(page);
    // Registered before the click, because the window closes in response to it and the event could
    // otherwise be missed.
    const isOver = popup.waitForEvent('close');
    await popup.getByRole('button', { name: 'Continue' }).click();
    await isOver;

    const app = await returnToApp();
    await expectSignedIn(app, person);
    // Joins all stored values into one string, so a callback address left under any key would be
    // found by its `code=`.
    expect(await app.evaluate(() => Object.values(localStorage).join())).not.toContain('code=');
  });

test('single sign-on uses the region of the organisation', async ({ page, prepare }) => {
  const email = `asha-${Date.now()}@saffron.test`;
  // The account is in region "in", while the app is still on "sg". The journey has to show when
  // the app switches.
  await prepare('POST', 'users', { email, region: 'in', providers: ['saffron.test'] });
  await page.goto('/login');
  await signIn(page, { email, password: 'not-needed' });
  await expect(page.getByRole('alert')).toContainText('single sign-on');
  await page.getByRole('button', { name: 'All sign-in options' }).click();
  await page.getByRole('button', { name: 'Use your organization’s single sign-on' }).click();
  await page.getByRole('textbox', { name: 'Work email' }).fill(email);

  const refused = await openProvider(page, 'Continue with single sign-on');
  await refused.getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('alert')).toHaveText('Sign-in wasn’t completed. Please try again.');
  const activeRegion = () => page.evaluate(() => localStorage.getItem('active_region'));
  // Read after the alert, when the cancelled attempt is over: a failed sign-in must leave the
  // region alone. The successful one below changes it to "in".
  expect(await activeRegion()).toBe('sg');

  const popup = await openProvider(page, 'Continue with single sign-on');
  await popup.getByLabel('E-mail').fill(email);
  await popup.getByRole('button', { name: 'Continue' }).click();
  await expectSignedIn(page, { email });
  expect(await activeRegion()).toBe('in');
});

test('a callback link doesn’t sign in if the app hasn’t started a sign-in', async ({
  page,
  person,
  request,
  context,
}) => {
  // Obtains real tokens for an existing account, so that the links below aren't turned down merely
  // because their tokens are invalid.
  const response = await request.post('/backend/sg/auth/v1/token?grant_type=password', { data: person });
  const { access_token, refresh_token } = await response.json();
  const tokens = `access_token=${access_token}&refresh_token=${refresh_token}`;

  await page.goto('/login');
  await openSignInCard(page);
  const attack = await context.newPage();
  // Tries the tokens in the fragment of the callback page, in the fragment of the login page and
  // in its query.
  for (const link of [`/signed-in.html#${tokens}`, `/login#${tokens}`, `/login?${tokens}`]) {
    await attack.goto(link);
    await expect(attack.getByRole('button', { name: 'Get started' })).toBeVisible();
    expect(attack.url()).not.toContain('signed-in');
  }
  await expect(page.getByRole('button', { name: 'Continue with Google' })).toBeEnabled();
  // Both tabs share this storage, so a session saved by either of them would show up here as a key
  // with the prefix `sb-`.
  expect(await page.evaluate(() => Object.keys(localStorage).filter((key) => key.startsWith('sb-')))).toEqual(
    [],
  );
});

/** Simulates the provider of the captcha. Its frame needs a real address and storage, so it can't be sandboxed. */
const CAPTCHA = {
  '/turnstile/v0/api.js': `
    let frame, options;
    window.turnstile = {
      render(place, given) {
        options = given;
        frame = document.createElement('iframe');
        frame.title = 'Captcha';
        frame.src = 'https://challenges.cloudflare.com/frame';
        document.querySelector(place).append(frame);
        return 'widget';
      },
      reset() {},
      execute: () => frame.contentWindow.postMessage('execute', '*'),
    };
    addEventListener('message', ({ source, data }) => source === frame.contentWindow && options.callback(data));
    __onTurnstileLoad();`,
  '/frame': `<!doctype html><script>
    onmessage = () => {
      localStorage.setItem('solved', 'token of the frame');
      parent.postMessage(localStorage.getItem('solved'), '*');
    };
  </script>`,
};

test('if the build has a captcha, its token is sent with the password', async ({ page, person }) => {
  // Fetches the real script and swaps only the value of its site key, up to the next comma, for
  // "key". Scripts without such an entry pass through unchanged. The route must exist before the
  // page loads.
  await page.route('**/_expo/static/js/web/*.js', async (route) => {
    const response = await route.fetch();
    const body = (await response.text()).replace(/captchaSiteKey:[^,]*,/, 'captchaSiteKey:"key",');
    await route.fulfill({ response, body });
  });
  // Answers from `CAPTCHA` by path alone, so a query on the script's address makes no difference.
  // `/turnstile/v0/api.js` is sent as JavaScript and `/frame` as HTML.
  await page.route('https://challenges.cloudflare.com/**', (route) => {
    const { pathname } = new URL(route.request().url());
    const contentType = pathname.endsWith('.js') ? 'text/javascript' : 'text/html';
    return route.fulfill({ contentType, body: CAPTCHA[pathname as keyof typeof CAPTCHA] });
  });
  await page.goto('/login');
  const sent = page.waitForRequest((request) => request.url().includes('grant_type=password'));
  await signIn(page, person);
  // The token has travelled from the frame through `postMessage` to the widget's callback and into
  // this request. `toMatchObject` ignores the other fields of the body, such as the address.
  expect((await sent).postDataJSON()).toMatchObject({
    gotrue_meta_security: { captcha_token: 'token of the frame' },
  });
  await expectSignedIn(page, person);
  // The home screen may still be preloading scripts through the routes above.
  await page.unrouteAll({ behavior: 'wait' });
});
