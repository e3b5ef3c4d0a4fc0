/*
 * Checks that equipping and starring a context end in the right state when a response gets lost or
 * reads lag behind writes. The tests render a query and its mutation in one hook, wait for the
 * list, press the toggle and compare the cached data. The wait matters, because the toggles derive
 * the wanted state from the cache.
 */
import { act, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/services/queryClient';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { useCommunityContext } from './communityContext';
import { flattenCommunityContexts, useInfiniteCommunityContexts } from './communityContexts';
import { useToggleEquipContext, useToggleFavoriteContext } from './contextToggles';
import { useEquippedContexts } from './equippedContexts';

prepareQueries();
// The cache is shared by the whole module, so a later test would otherwise start with this one's
// contexts.
afterEach(() => queryClient.clear());

test('a context is unequipped although the response was lost', async () => {
  const user = await signInNewUser({ contexts: true });
  const { result } = renderDataHook(
    () => ({ equipped: useEquippedContexts().data, toggle: useToggleEquipContext() }),
    { user },
  );
  await waitFor(() => expect(result.current.equipped).toHaveLength(1));
  const id = result.current.equipped?.[0]?.project_id ?? '';
  const path = `/api/contexts/${id}/equip`;
  // The mutation has to read the equipped list again and find the context gone. A second request
  // would equip it once more.
  await prepareService('/local/faults', { for: user.id, path, loseAnswer: true });
  await act(() => result.current.toggle.mutateAsync(id));
  await waitFor(() => expect(result.current.equipped).toEqual([]));
});

test('a context shows at once whether it is equipped, even if the service responds with old data', async () => {
  const user = await signInNewUser({ contexts: true, readsLag: 5000 });
  const { result } = renderDataHook(
    () => ({ equipped: useEquippedContexts(), toggle: useToggleEquipContext() }),
    { user },
  );
  await waitFor(() => expect(result.current.equipped.data).toHaveLength(1));
  const id = result.current.equipped.data?.[0]?.project_id ?? '';
  const detail = renderDataHook(() => useCommunityContext(id), { user }).result;
  await waitFor(() => expect(detail.current.data?.is_equipped).toBe(true));

  // The context starts out equipped, so the first press removes it and the second adds it again.
  for (const isEquipped of [false, true]) {
    await act(() => result.current.toggle.mutateAsync(id));
    // Both are read again while the service still lags, so the old answers must not replace the
    // state just shown.
    await act(() => Promise.all([result.current.equipped.refetch(), detail.current.refetch()]));
    expect(result.current.equipped.data).toHaveLength(Number(isEquipped));
    expect(detail.current.data?.is_equipped).toBe(isEquipped);
  }
});

test('a star set in a list also shows in the opened context, where the next press removes it', async () => {
  const user = await signInNewUser({ contexts: true, readsLag: 60_000 });
  const { result } = renderDataHook(
    () => ({ list: useInfiniteCommunityContexts({}), star: useToggleFavoriteContext() }),
    { user },
  );
  await waitFor(() => expect(flattenCommunityContexts(result.current.list.data)).not.toHaveLength(0));
  const { id = '' } = flattenCommunityContexts(result.current.list.data)[0] ?? {};
  for (const isStarred of [true, false]) {
    await act(() => result.current.star.mutateAsync(id));
    // Opened only after the press, so the star must also survive a detail read that lags.
    const opened = renderDataHook(() => useCommunityContext(id), { user });
    await waitFor(() => expect(opened.result.current.data?.is_favorited).toBe(isStarred));
    opened.unmount();
  }
});
