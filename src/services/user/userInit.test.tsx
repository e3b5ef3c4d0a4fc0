/*
 * Tests the start-up data from the request to the hooks that read it: rights and rules, the number
 * of attempts after a failure, and the forced sign-out for single sign-on. Faults are queued for
 * the new user's id before a request is made. The sign-out test needs a rendered router and an
 * alert host, because the refusal navigates and shows an alert outside of React's tree.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { Stack } from 'expo-router';
import { renderRouter } from 'expo-router/testing-library';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { type AlertRequest, registerHost } from '../alerts';
import { QueryProvider } from '../QueryProvider';
import { queryClient } from '../queryClient';
import { getCurrentSession, setCachedSession } from '../session/session';
import { supabase } from '../session/supabase';
import { emitProfileUpdated, fetchUserInit, useEnterpriseFeatureAllowed, useUserInit } from './userInit';

/**
 * Builds a rule as the service sends it. With `{}` as its value, `enabled` is missing, and the
 * parser takes that as true.
 */
const gate = (policy_key: string, policy_value: object) => ({
  policy_type: 'feature_gate',
  policy_key,
  policy_value,
});

beforeAll(() => {
  prepareQueries();
  jest.spyOn(console, 'warn').mockImplementation(() => {});
});

afterEach(() => queryClient.clear());

test('the organisation’s rules and the user’s rights apply once the data has loaded, and follow a change', async () => {
  const user = await signInNewUser({
    profile: { is_admin: true, gemini_live_voice: 'Puck' },
    enterprise: { policies: [gate('meetings', { enabled: false }), gate('voice_mode', {})] },
  });
  // The four hooks use the same query key, so they share one cached payload.
  const { result } = renderHook(
    () => ({
      isAdmin: useUserInit().data?.profile.is_admin ?? false,
      allowed: [useEnterpriseFeatureAllowed('meetings'), useEnterpriseFeatureAllowed('voice_mode')],
      voice: useUserInit().data?.profile.gemini_live_voice,
    }),
    { wrapper: QueryProvider },
  );
  // Before the data arrives, features count as allowed but the user doesn't count as an admin.
  expect(result.current).toEqual({ isAdmin: false, allowed: [true, true], voice: undefined });
  await waitFor(() =>
    expect(result.current).toEqual({ isAdmin: true, allowed: [false, true], voice: 'Puck' }),
  );

  // Writes past `updateProfile`, so the cache learns of the new voice only through the event.
  await supabase.from('profiles').update({ gemini_live_voice: 'Kore' }).eq('id', user.id);
  act(emitProfileUpdated);
  await waitFor(() => expect(result.current.voice).toBe('Kore'));
});

// The columns are status, code, message and attempts. A 401 isn't retried; the others are retried
// after the first and second failure, which makes three attempts.
test.each([
  [401, 'ANY', 'Unauthorized', 1],
  [403, 'ANY', 'Failed to fetch user init', 3],
  [500, 'ANY', 'Failed to fetch user init', 3],
])(
  'a response %i with the code %s fails with "%s" after %i attempts',
  async (status, code, message, attempts) => {
    const user = await signInNewUser();
    // Nine refusals outlast the three attempts, so no retry can succeed.
    await prepareService('/local/faults', { for: user.id, path: '/api/user/init', status, code, times: 9 });
    const { result } = renderHook(() => useUserInit(), { wrapper: QueryProvider });
    await waitFor(() => expect(result.current.error?.message).toBe(message));
    expect(result.current.failureCount).toBe(attempts);
  },
);

test('if single sign-on is required, the user is signed out and sees one alert', async () => {
  const alerts: AlertRequest[] = [];
  registerHost((request) => alerts.push(request));
  const user = await signInNewUser();
  await prepareService('/local/faults', {
    for: user.id,
    path: '/api/user/init',
    status: 403,
    code: 'SSO_REQUIRED',
    times: 9,
    // Both requests are on their way before the first one is refused, which ends the session.
    delay: 200,
  });
  const app = renderRouter({ _layout: () => <Stack />, index: () => null, '(auth)/login': () => null });
  jest.useRealTimers();

  // `allSettled` keeps both rejections, where `all` would give only the first.
  const failures = await act(() => Promise.allSettled([fetchUserInit(), fetchUserInit()]));
  expect(failures).toMatchObject([
    { reason: { message: 'SSO required' } },
    { reason: { message: 'SSO required' } },
  ]);
  // Both refusals carry the same token, so the second one stops before the alert.
  expect(alerts.map(({ title }) => title)).toEqual(['SSO required']);
  // A group in brackets, such as `(auth)`, isn't part of the path.
  await waitFor(() => expect(app.getPathname()).toBe('/login'));
  await waitFor(async () => expect(await getCurrentSession()).toBeNull());

  setCachedSession(null);
  // Without a session, the call fails before it sends a request.
  await expect(fetchUserInit()).rejects.toThrow('Unauthorized');
});
