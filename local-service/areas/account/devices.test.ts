/*
 * Checks the device limit with two sessions of one user whose limit is 1. The calls depend on
 * their order: the first session takes the only place, the second is blocked, revokes the first
 * and then gets in.
 */
import { testClients } from '../../testClients';

const { createUser, signIn } = testClients();

test('an account at its device limit accepts a new device after another was signed out, and tells that one', async () => {
  const user = await createUser({ devices: { limit: 1 } });
  const ask = async ({ supabase }: Awaited<ReturnType<typeof signIn>>, action: string, target?: string) => {
    const answer = await supabase.rpc('manage_device_session', {
      p_action: action,
      p_kind: 'mobile',
      p_name: 'Pixel 9 · Marrowtide',
      p_target: target ?? null,
    });
    return answer.data;
  };
  const first = await signIn(user);
  const second = await signIn(user);

  expect(await ask(first, 'admit')).toMatchObject({ allowed: true, limits: { total: 1 } });
  const blocked = await ask(second, 'admit');
  expect(blocked).toMatchObject({
    allowed: false,
    code: 'DEVICE_LIMIT_REACHED',
    devices: [{ name: 'Pixel 9 · Marrowtide', kind: 'mobile', current: false }],
  });

  // Revoking frees the place but doesn't admit the caller, so the code is no longer the one for a
  // reached limit.
  expect(await ask(second, 'revoke', blocked.devices[0].id)).toMatchObject({
    code: 'DEVICE_SESSION_REQUIRED',
  });
  expect(await ask(second, 'admit')).toMatchObject({ allowed: true, devices: [{ current: true }] });
  // The first session can still ask, which is how its device learns that it was revoked.
  expect(await ask(first, 'status')).toMatchObject({ allowed: false, code: 'DEVICE_SESSION_REVOKED' });
});
