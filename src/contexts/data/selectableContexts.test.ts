/*
 * Runs the picker's hook against a test service to check the order of its contexts, its reloading
 * and its handling of failed requests. Each test signs in a new user, and the query cache is
 * cleared afterwards so that no test sees another's contexts.
 */
import { waitFor } from '@testing-library/react-native';
import { callApi } from '@/services/callApi';
import { queryClient } from '@/services/queryClient';
import { apiPath } from '@/services/requests';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { useSelectableContexts } from './selectableContexts';

beforeAll(prepareQueries);
afterEach(() => queryClient.clear());

async function read(fault?: object) {
  const user = await signInNewUser({ contexts: true });
  // The fault needs the user's id, so it comes after signing in, but before the hook renders and
  // sends its first request.
  if (fault) await prepareService('/local/faults', { for: user.id, path: '/api/projects', ...fault });
  const { result } = renderDataHook(useSelectableContexts, { user });
  await waitFor(() => expect(result.current.isLoading).toBe(false));
  return result.current;
}

test('the user’s own contexts come before the equipped ones', async () => {
  const { contexts } = await read();
  expect(contexts.map(({ slug, isCommunity }) => [slug, isCommunity])).toEqual([
    ['harbour-festival', false],
    ['boat-papers', false],
    ['brand-voice', false],
    ['coastal-navigation', true],
  ]);
});

// The cache still has the empty list when the picker opens again. The context is created by a
// direct call that doesn't touch the cache, so only a reload on opening can show it.
test('a context that was just shared is listed when the picker opens again', async () => {
  const user = await signInNewUser();
  const open = () => renderDataHook(useSelectableContexts, { user });
  const first = open();
  await waitFor(() => expect(first.result.current).toMatchObject({ isLoading: false, contexts: [] }));
  first.unmount();
  await callApi(apiPath`projects`, { body: { name: 'Just shared' } });
  const { result } = open();
  await waitFor(() => expect(result.current.contexts).toMatchObject([{ name: 'Just shared' }]));
});

// The single fault is over by the second request, so errors that may pass are hidden by a retry. A
// 404 isn't retried and is reported.
test.each([
  [503, false],
  [429, false],
  [404, true],
])('after one response with the status %i, loading has failed: %s', async (status, isError) => {
  expect(await read({ status })).toMatchObject({ isError });
});
