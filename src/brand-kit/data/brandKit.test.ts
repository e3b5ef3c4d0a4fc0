/*
 * Runs the brand kit hooks against a test service, each time for a newly signed-in user with
 * contexts of their own. One test follows a refused save through the cache, the other checks the
 * order and the loading state when several contexts are selected.
 */
import { act, waitFor } from '@testing-library/react-native';
import { callApi } from '@/services/callApi';
import { asRecord } from '@/services/parse';
import { apiPath } from '@/services/requests';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { useBrandKit, useUpsertBrandKit } from './brandKit';
import { useBrandKitDisambiguation } from './useBrandKitDisambiguation';

prepareQueries();

/**
 * Creates a project and uses its id as the context. Without a name the context stays without a
 * kit.
 */
async function makeContext(kitName?: string) {
  const response = await callApi(apiPath`projects`, { body: { name: 'Regatta' } });
  const id = String(asRecord(response.project).id);
  if (kitName) await callApi(apiPath`contexts/${id}/brand-kit`, { method: 'PUT', body: { name: kitName } });
  return id;
}

test('a save shows at once, and is rolled back if the service rejects it', async () => {
  const user = await signInNewUser();
  const id = await makeContext('Stored');
  // Collects the name at each render, because the optimistic one is soon replaced and a check
  // afterwards would miss it.
  const names = new Set<string | undefined>();
  const { result } = renderDataHook(
    () => {
      const kit = useBrandKit(id).data;
      names.add(kit?.name);
      return { kit, save: useUpsertBrandKit(id) };
    },
    { user },
  );
  await waitFor(() => expect(result.current.kit?.name).toBe('Stored'));

  const path = `/api/contexts/${id}/brand-kit`;
  // Only the PUT is refused, so the read that a save does first still succeeds.
  await prepareService('/local/faults', { for: user.id, method: 'PUT', path, status: 403 });
  act(() => result.current.save.mutate({ name: 'Refused', before: { name: 'Stored' } }));
  await waitFor(() => expect(result.current.save.isError).toBe(true));
  expect(names).toContain('Refused');
  expect(result.current.kit?.name).toBe('Stored');
});

test('the kits have the order of the selected contexts, and contexts without a kit are left out', async () => {
  const user = await signInNewUser();
  const [first, second, bare] = await Promise.all([makeContext('A'), makeContext('B'), makeContext()]);
  const { result, rerender } = renderDataHook(useBrandKitDisambiguation, { user, initialProps: [first] });
  // The reverse of the first two, with a context without a kit and an unknown id in between, so
  // neither may leave a gap.
  rerender([second, bare, 'unknown', first]);
  await waitFor(() => expect(result.current.loading).toBe(false));
  expect(result.current).toMatchObject({ kits: [{ name: 'B' }, { name: 'A' }], needsPicker: true });

  // The same contexts in another order must not bring back the loading state, hence no waiting
  // here.
  rerender([first, second, bare, 'unknown']);
  expect(result.current.loading).toBe(false);
  await act(async () => rerender([]));
  expect(result.current).toEqual({ kits: [], needsPicker: false, loading: false });
});
