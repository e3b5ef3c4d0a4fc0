/*
 * Checks how long sessions and their tokens stay valid: across renewals, after signing out, in
 * another region, and past their lifetime. Each test creates its own user and signs in through a
 * Supabase client, so the tests share no accounts. Where an access token itself is in question,
 * the test sends its headers straight to a route of the app.
 */
import { testClients } from '../../testClients';

const { call, client, createUser, signIn } = testClients();

test('renewing a session returns new tokens, and an old refresh token ends the session', async () => {
  const { supabase, session } = await signIn(await createUser());
  // Names the token explicitly, so that the test can present an old one instead of the one the
  // client holds.
  const renew = (refresh_token: string) => supabase.auth.refreshSession({ refresh_token });

  const second = await renew(session.refresh_token);
  expect(second.data.session?.refresh_token).not.toBe(session.refresh_token);
  // The response with the second token may have been lost, so the first token still works.
  const again = await renew(session.refresh_token);
  // Repeating the first renewal gives the same second token, not another new one.
  expect(again.data.session?.refresh_token).toBe(second.data.session?.refresh_token);

  // Using the second token proves that it arrived. From then on the first is refused, and
  // presenting it ends the whole session, which is why even the third token is unknown afterwards.
  const third = await renew(second.data.session?.refresh_token ?? '');
  expect((await renew(session.refresh_token)).error).toMatchObject({ code: 'refresh_token_already_used' });
  expect((await renew(third.data.session?.refresh_token ?? '')).error).toMatchObject({
    code: 'refresh_token_not_found',
  });
});

// The first of three devices signs out, and each list tells which devices still have access.
test.each([
  ['local', [false, true, true]],
  ['others', [true, false, false]],
  ['global', [false, false, false]],
] as const)('signing out with the scope %s', async (scope, remaining) => {
  const user = await createUser();
  const devices = [await signIn(user), await signIn(user), await signIn(user)];
  expect((await devices[0]?.supabase.auth.signOut({ scope }))?.error).toBeNull();

  const answers = await Promise.all(
    devices.map(({ headers }) => call('GET', '/api/user/profile', undefined, headers)),
  );
  expect(answers.map(({ status }) => status === 200)).toEqual(remaining);
});

test('an access token is only valid for its own region and user', async () => {
  const user = await createUser({ region: 'in', name: 'Ada Brook' });
  const { supabase, session } = await signIn(user);
  expect((await supabase.auth.getUser()).data.user).toMatchObject({
    id: user.id,
    email: user.email,
    user_metadata: { full_name: 'Ada Brook' },
  });
  // Accounts belong to one region, so neither the token nor the password from "in" works in "sg".
  expect((await client('sg').auth.getUser(session.access_token)).error).toMatchObject({ code: 'bad_jwt' });
  expect((await client('sg').auth.signInWithPassword(user)).error).toMatchObject({
    code: 'invalid_credentials',
  });
});

test('an access token expires, and can be renewed', async () => {
  const { supabase, headers } = await signIn(await createUser({ tokenLifetime: 1 }));
  // Waits slightly longer than the token's lifetime of one second.
  await new Promise((resolve) => setTimeout(resolve, 1100));
  expect((await call('GET', '/api/user/profile', undefined, headers)).status).toBe(401);
  expect((await supabase.auth.refreshSession()).error).toBeNull();
});
