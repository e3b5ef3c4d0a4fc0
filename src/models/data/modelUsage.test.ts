/*
 * Runs star toggles and usage tracking through rendered hooks against a prepared service, and
 * checks what the cached user data shows before, during and after the requests. Each test begins
 * with `setUp`, which empties the shared query cache and signs in a new user. The tests control
 * timing with faults, failing reloads and a request that is held back, so that responses arrive in
 * a chosen order.
 */
import { act, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { renderDataHook } from '@/testing/renderUi';
import { sentModel } from '@/testing/testModel';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { useModels, useRecentModels } from './modelsFromInit';
import { trackModelUsage, useToggleModelFavorite } from './modelUsage';

beforeAll(prepareQueries);

async function setUp(models: object[] = [sentModel('a/1'), sentModel('a/2')]) {
  queryClient.clear();
  const user = await signInNewUser({ models });
  const { result } = renderDataHook(
    () => ({
      favorites: useModels().data?.filter((model) => model.is_favorite),
      recents: useRecentModels().data,
      toggle: useToggleModelFavorite(),
    }),
    { user },
  );
  // A toggle can only change user data that is already in the cache, so the tests must wait for it
  // to load.
  await waitFor(() => expect(result.current.favorites).toBeDefined());
  return {
    starred: () => result.current.favorites?.map(({ name }) => name),
    recents: () => result.current.recents?.map(({ name }) => name),
    fault: (fault: object) =>
      prepareService('/local/faults', {
        for: user.id,
        path: '/backend/sg/rest/v1/user_favorite_models',
        ...fault,
      }),
    /** Makes reloads of the user's start-up data fail, so that only a rollback can remove a star. */
    blockReload: () =>
      prepareService('/local/faults', { for: user.id, path: '/api/user/init', status: 500, times: 9 }),
    /** Delays the request for the next star until the returned function is called. */
    delayStar() {
      const send = globalThis.fetch;
      let release = () => {};
      // The executor runs at once, so `release` already is the promise's resolver when it is
      // returned.
      const isReleased = new Promise<void>((resolve) => (release = resolve));
      globalThis.fetch = async (...request) => {
        if (String(request[0]).includes('user_favorite_models')) {
          // Restores the real `fetch` before waiting, so only the first star request is held and
          // later ones overtake it.
          globalThis.fetch = send;
          await isReleased;
        }
        return send(...request);
      };
      return release;
    },
    // Resolves in both cases, so a test can leave a toggle running and compare its outcome later
    // without an unhandled rejection.
    toggle: (name: string, isFavorite: boolean) =>
      result.current.toggle.mutateAsync({ modelId: `id:${name}`, isFavorite }).then(
        () => 'saved',
        () => 'refused',
      ),
  };
}

test('a star shows before the service responds, and disappears if it refuses', async () => {
  const { starred, fault, blockReload, toggle } = await setUp();
  await blockReload();
  await fault({ status: 400, delay: 400 });

  const outcome = toggle('a/1', true);
  // Polls at short intervals, so as not to miss the star before the delayed refusal removes it.
  await waitFor(() => expect(starred()).toEqual(['a/1']), { interval: 10 });
  expect(await outcome).toBe('refused');
  await waitFor(() => expect(starred()).toEqual([]));
});

test('the refusal of an earlier toggle changes nothing, and a star that already exists counts as saved', async () => {
  const { starred, fault, blockReload, delayStar, toggle } = await setUp();
  await blockReload();
  const sendStar = delayStar();

  const firstToggle = toggle('a/1', true);
  await waitFor(() => expect(starred()).toEqual(['a/1']));
  // The first of these inserts the row while the earlier request is held. The second finds the row
  // there, and the duplicate error counts as success.
  expect([await toggle('a/1', true), await toggle('a/1', true)]).toEqual(['saved', 'saved']);
  // Prepared only after both later toggles are saved, so that it hits the held request.
  await fault({ status: 400 });
  sendStar();
  expect(await firstToggle).toBe('refused');
  // Lets pending updates run, so that a wrong rollback would show in the next check.
  await act(async () => {});
  expect(starred()).toEqual(['a/1']);
});

test('the catalogue is only reloaded after the last toggle', async () => {
  const { starred, delayStar, toggle } = await setUp();
  const sendStar = delayStar();

  const slow = toggle('a/1', true);
  await waitFor(() => expect(starred()).toEqual(['a/1']));
  await toggle('a/2', true);
  // The toggle of a/1 is still running, so two mutations were counted when a/2 settled, and it
  // didn't reload.
  expect(queryClient.isFetching({ queryKey: queryKeys.userInit })).toBe(0);
  sendStar();
  await slow;
  expect(queryClient.isFetching({ queryKey: queryKeys.userInit })).toBe(1);
  await waitFor(() => expect(queryClient.isFetching()).toBe(0));
  expect(starred()).toEqual(['a/1', 'a/2']);
});

test('a model that is used again is the first of the ten recent ones', async () => {
  const days = Array.from({ length: 12 }, (_, index) => index + 10);
  const { recents } = await setUp(
    days.map((day) => sentModel(`a/${day}`, { last_used_at: `2020-01-${day}T09:00:00Z` })),
  );

  // a/10 has the oldest date of the twelve. Its new use puts it first, followed by 21 down to 13,
  // so 11 and 12 drop out.
  await trackModelUsage('id:a/10');
  await waitFor(() =>
    expect(recents()).toEqual([10, 21, 20, 19, 18, 17, 16, 15, 14, 13].map((day) => `a/${day}`)),
  );
});
