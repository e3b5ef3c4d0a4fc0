/*
 * Tests the ways into an account: a password with mailed links, a provider such as Google, and an
 * organisation's single sign-on. Requests go to the running service, either directly or through
 * Supabase clients. Links are taken from the service's own list of mails, and the provider's page
 * is answered by calling its callback with the values the form would send. Most steps depend on
 * the state left by the step before, so their order within a test matters.
 */
import { testClients } from '../../testClients';

const { call, client, createUser } = testClients();

/**
 * A random address keeps a test from meeting an account of another test. The slice drops the "0."
 * of the number.
 */
const newAddress = () => `${Math.random().toString(36).slice(2)}@example.test`;
const newestLink = async (email: string) => {
  const mails = (await call('GET', `/local/mails?to=${email}`)).body;
  const { pathname, search } = new URL(mails.at(-1).link);
  return pathname + search;
};

test('signing up, confirming, signing in, and choosing a new password', async () => {
  const account = { email: newAddress(), password: 'driftwood 7' };
  // Reads the account at each call, so it uses the new password once the test has changed it
  // below. Each call also gets a fresh client without an earlier session.
  const signIn = () => client().auth.signInWithPassword(account);

  // The refused attempt must not create an account, as the next line signs up with the same
  // address.
  const weak = await call('POST', '/api/auth/password/signup', { ...account, password: 'password' });
  expect(weak.body).toMatchObject({ code: 'weak_password', reasons: ['characters', 'pwned'] });
  expect((await call('POST', '/api/auth/password/signup', account)).body).toMatchObject({ ok: true });
  // The password is right here, so only the missing confirmation stands in the way.
  expect((await signIn()).error).toMatchObject({ code: 'email_not_confirmed' });

  // Opening the link is enough to confirm the address.
  await call('GET', await newestLink(account.email));
  const session = (await signIn()).data.session;
  const authorization = `Bearer ${session?.access_token}`;
  expect((await call('GET', '/api/user/consent', undefined, { authorization })).body.consents).toEqual([]);
  const consent = { consent_type: 'ai_data_disclosure', accepted: true, policy_version: '1.0' };
  await call('POST', '/api/user/consent', consent, { authorization });
  expect((await call('GET', '/api/user/consent', undefined, { authorization })).body.consents).toMatchObject([
    consent,
  ]);

  await call('POST', '/api/auth/password/forgot', account);
  // Has to be read after the request above, or it would still be the link that confirmed the
  // address.
  const link = await newestLink(account.email);
  // Looking at the form doesn't use up the link. Only sending a new password does, after which the
  // last line finds no form.
  expect((await call('GET', link)).text).toContain('<form');
  account.password = 'seaglass 8';
  expect((await call('POST', link, { password: account.password })).status).toBe(200);
  expect((await signIn()).error).toBeNull();
  expect((await call('GET', link)).text).not.toContain('<form');
});

test.each([
  ['an address with a tag', { email: 'ada+news@example.test' }, 'email_alias_not_allowed'],
  ['an organisation that has single sign-on', { email: 'ada@saffron.test' }, 'sso_required'],
])('a sign-up is refused for %s', async (_name, values, code) => {
  // The password is strong enough for the first test, so the refusal comes from the address alone.
  const { body } = await call('POST', '/api/auth/password/signup', { password: 'driftwood 7', ...values });
  expect(body).toMatchObject({ ok: false, code });
});

test('signing up reports that an account with a provider exists', async () => {
  const { email } = await createUser({ providers: ['google', 'azure'] });
  expect((await call('POST', '/api/auth/password/account-hint', { email })).body.providers).toEqual([
    'google',
    'azure',
  ]);
  const signUp = await call('POST', '/api/auth/password/signup', { email, password: 'driftwood 7' });
  expect(signUp.body).toMatchObject({ code: 'social_account', providers: ['google', 'azure'] });
});

/** Presses a button on the simulated provider's page, and returns the parameters that the app receives. */
async function answerProvider(address: string, outcome: string, email = newAddress()) {
  // The address already has the provider, the redirect and any challenge in its query, under the
  // names of the form's hidden inputs. Changing the path and adding the two remaining values
  // therefore equals submitting the form.
  const form = new URL(address);
  expect((await fetch(form)).status).toBe(200);
  form.pathname = form.pathname.replace('authorize', 'callback');
  for (const [name, value] of Object.entries({ email, outcome })) form.searchParams.set(name, value);
  // fetch can't follow a redirect to the app's own scheme, so the test reads the address from the
  // header.
  const location = (await fetch(form, { redirect: 'manual' })).headers.get('location') ?? '';
  // The values come in the hash because this client signs in without a challenge. With one, they
  // would be in the query.
  expect(location).toMatch(/^marrowtide:\/\/login#/);
  return new URLSearchParams(new URL(location).hash.slice(1));
}

test('the provider returns the user to the app with a session, or with an error', async () => {
  const supabase = client();
  // Returns the address of the provider's page instead of opening it.
  const start = async (redirectTo: string) =>
    (
      await supabase.auth.signInWithOAuth({
        provider: 'google',
        options: { redirectTo, skipBrowserRedirect: true },
      })
    ).data.url ?? '';
  const address = await start('marrowtide://login');

  // The same address serves for both answers, since the page keeps no state of its own.
  expect((await answerProvider(address, 'denied')).get('error')).toBe('access_denied');
  const answer = await answerProvider(address, 'granted');
  const tokens = {
    access_token: answer.get('access_token') ?? '',
    refresh_token: answer.get('refresh_token') ?? '',
  };
  expect((await supabase.auth.setSession(tokens)).data.user?.app_metadata.providers).toEqual(['google']);

  // An address outside the app and this machine is replaced by the start page, and the sign-in
  // page still opens.
  const elsewhere = await (await fetch(await start('https://elsewhere.example/'))).text();
  expect(elsewhere).toContain(`name="redirect_to" value="${process.env.EXPO_PUBLIC_WEB_ORIGIN}/"`);
});

test('an organisation’s users sign in in its own region', async () => {
  const domain = 'saffron.test';
  expect((await call('GET', `/api/resolve-region?domain=${domain}`)).body).toEqual({ regionId: 'in' });
  expect((await call('POST', '/api/auth/check-sso', { email: `ada@${domain}` })).body.enforce_sso).toBe(true);

  const options = { redirectTo: 'marrowtide://login', skipBrowserRedirect: true };
  // The organisation belongs to "in", so the other region doesn't know its domain.
  expect((await client('sg').auth.signInWithSSO({ domain, options })).error).toMatchObject({ status: 404 });
  const { data } = await client('in').auth.signInWithSSO({ domain, options });
  const answer = await answerProvider(data?.url ?? '', 'granted', `${Math.random()}@${domain}`);
  const headers = { authorization: `Bearer ${answer.get('access_token')}` };
  expect((await call('GET', '/api/user/init', undefined, headers)).body.enterprise.name).toBe(
    'Saffron Mills',
  );
});
