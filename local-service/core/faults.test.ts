/*
 * Each test registers faults through `POST /local/faults` and then checks what later requests get:
 * a status, an error or a late response. A matching request uses a fault up, so the order of the
 * calls matters. The faults name a fresh user's id or email address, which keeps the tests apart.
 */
import { setTimeout as wait } from 'node:timers/promises';
import { testClients } from '../testClients';

const { call, createUser, signIn } = testClients();

const fault = (values: object) => call('POST', '/local/faults', values);

test('a fault affects only its user, and only the given number of times', async () => {
  const [user, stranger] = await Promise.all([createUser(), createUser()]);
  const [own, other] = await Promise.all([signIn(user), signIn(stranger)]);
  const init = (headers: Record<string, string>) => call('GET', '/api/user/init', undefined, headers);
  await fault({
    for: user.id,
    method: 'GET',
    path: '/api/user',
    status: 403,
    code: 'SSO_REQUIRED',
    times: 2,
  });

  // The stranger's request doesn't match, so `times` stays at 2. The user's next two requests
  // lower it to 1 and then 0, where the fault is deleted, and the last one gets 200.
  expect((await init(other.headers)).status).toBe(200);
  expect((await init(own.headers)).body).toMatchObject({ code: 'SSO_REQUIRED' });
  expect((await init(own.headers)).status).toBe(403);
  expect((await init(own.headers)).status).toBe(200);
});

test('a fault can expire a token, break a connection or delay a response', async () => {
  const user = await createUser();
  const { supabase, headers } = await signIn(user);
  const profile = (auth = headers) => call('GET', '/api/user/profile', undefined, auth);

  await fault({ for: user.id, path: '/api/user/profile', expireToken: true });
  // The first request uses up the fault, but the token stays expired, so the second one gets 401
  // as well.
  expect((await profile()).status).toBe(401);
  expect((await profile()).status).toBe(401);
  const { data } = await supabase.auth.refreshSession();
  const renewed = { authorization: `Bearer ${data.session?.access_token}` };
  expect((await profile(renewed)).status).toBe(200);

  await fault({ for: user.id, path: '/api/user/profile', cut: 0 });
  await expect(profile(renewed)).rejects.toThrow();

  await fault({ for: user.id, path: '/api/user/profile', delay: 200 });
  const start = Date.now();
  expect((await profile(renewed)).status).toBe(200);
  // Leaves 5 ms of tolerance, as a timer and `Date.now()` needn't agree to the millisecond.
  expect(Date.now() - start).toBeGreaterThanOrEqual(195);
});

test('a response that is complete before its cut leaves the connection open for the next one', async () => {
  const user = await createUser();
  const { headers } = await signIn(user);
  const profile = () => call('GET', '/api/user/profile', undefined, headers);
  // The older fault is found first, so the first request gets the cut and the second the delay.
  // The cut's timer fires at about 100 ms, while the second request waits until about 210 ms. It
  // would fail on a shared connection if the timer didn't check that the first response was
  // complete.
  await fault({ for: user.id, path: '/api/user/profile', cut: 100 });
  await fault({ for: user.id, path: '/api/user/profile', delay: 200 });
  await profile();
  await wait(10);
  expect((await profile()).status).toBe(200);
});

test('a response can be lost before or after the service has handled the request', async () => {
  const user = await createUser();
  const { headers } = await signIn(user);
  const make = (name: string) => call('POST', '/api/chat-folders', { name }, headers);
  await fault({ for: user.id, method: 'POST', path: '/api/chat-folders', cut: 0 });
  await expect(make('Before')).rejects.toThrow('fetch failed');
  await fault({ for: user.id, method: 'POST', path: '/api/chat-folders', loseAnswer: true });
  await expect(make('After')).rejects.toThrow('fetch failed');

  // Both calls failed for the client, but with `cut: 0` the route never ran, so only "After" was
  // stored.
  const { folders } = (await call('GET', '/api/chat-folders', undefined, headers)).body;
  expect(folders).toEqual([expect.objectContaining({ name: 'After' })]);
});

test('requests without a session are identified by their email address or lane', async () => {
  const user = await createUser();
  const refused = { status: 500, code: 'unexpected_failure' };
  // The path is compared with the start of the whole address, so it can include the query.
  await fault({ for: user.email, path: '/backend/sg/auth/v1/token?grant_type=password', ...refused });
  await expect(signIn(user)).rejects.toMatchObject({ status: 500 });
  await signIn(user);

  const lane = `lane-${user.id}`;
  await call('PUT', '/local/mobile-config', { for: lane, androidMinVersionCode: 42 });
  await call('PUT', '/local/health', {
    for: lane,
    affectedFeatures: [{ feature: 'chat', status: 'outage' }],
  });
  const minimum = async (prefix: string, headers = {}) =>
    (await call('GET', `${prefix}/api/mobile/config`, undefined, headers)).body.androidMinVersionCode;
  // Without a lane, the setting is unchanged. The lane can be given in the path or in a header.
  expect(await minimum('')).toBe(0);
  expect(await minimum(`/lane/${lane}`)).toBe(42);
  expect(await minimum('', { 'x-local-lane': lane })).toBe(42);
  expect((await call('GET', `/lane/${lane}/api/health/services`)).body.affectedFeatures).toHaveLength(1);
});
