/*
 * Checks who can read and change a profile, both directly in the table through the Supabase client
 * and through the app's own routes. The second test checks that options given when a user is
 * created come back in the start-up data. Each test creates its own users, so neither depends on
 * the other.
 */
import { testClients } from '../../testClients';

const { call, client, createUser, signIn } = testClients();

test('users see and change only their own profile, and can’t make themselves administrators', async () => {
  const [user, stranger] = await Promise.all([createUser({ name: 'Ada Brook' }), createUser()]);
  const { supabase, headers } = await signIn(user);
  const profiles = () => supabase.from('profiles');

  // The query has no filter, so a second row here would mean that the stranger's profile is
  // visible.
  expect((await profiles().select('display_name')).data).toEqual([{ display_name: 'Ada Brook' }]);
  // Without a session, the result is an empty list and not an error.
  expect((await client().from('profiles').select()).data).toEqual([]);

  expect((await profiles().select('id', { count: 'exact', head: true })).count).toBe(1);

  // `single()` makes an error of a result without rows, so a stranger's profile looks as if it
  // didn't exist.
  const change = (id: string, values: object) => profiles().update(values).eq('id', id).select().single();
  expect((await change(user.id, { display_name: 'Ada' })).data).toMatchObject({ display_name: 'Ada' });
  expect((await change(stranger.id, { display_name: 'Eve' })).error).toMatchObject({ code: 'PGRST116' });
  expect((await change(user.id, { is_admin: true })).error).toMatchObject({ code: '42501' });
  expect((await change(user.id, { displayname: 'Ada' })).error).toMatchObject({ code: 'PGRST204' });

  const language = await call('PATCH', '/api/user/profile', { preferred_language: 'hi' }, headers);
  // The name set through the table shows up here, so both ways change the same row.
  expect(language.body.profile).toMatchObject({ preferred_language: 'hi', display_name: 'Ada' });
  expect((await call('PATCH', '/api/user/profile', { is_admin: true }, headers)).body).toMatchObject({
    code: 'INVALID_FIELD',
  });
});

test('the start-up data contains the options that the user was created with', async () => {
  const policies = [
    { policy_type: 'feature_gate', policy_key: 'meetings', policy_value: { enabled: false } },
  ];
  // `is_admin` can be set here, although users can't change it themselves.
  const user = await createUser({
    profile: { is_admin: true, color_theme: 'sage' },
    enterprise: { policies },
  });
  const { headers } = await signIn(user);

  const { body } = await call('GET', '/api/user/init', undefined, headers);
  expect(body.profile).toMatchObject({ id: user.id, email: user.email, is_admin: true, color_theme: 'sage' });
  expect(body.enterprise.policies).toEqual(policies);
  expect(new Set(body.models.map(({ provider }: { provider: string }) => provider)).size).toBeGreaterThan(3);
  expect((await call('GET', '/api/user/init')).status).toBe(401);
});
