import { act, waitFor } from '@testing-library/react-native';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { useToggleEquipContext } from './contextToggles';
import { useEquippedContexts } from './equippedContexts';

prepareQueries();

test('a context is unequipped when only the answer was lost', async () => {
  const user = await signInNewUser({ contexts: true });
  const { result } = renderDataHook(
    () => ({ equipped: useEquippedContexts().data, toggle: useToggleEquipContext() }),
    { user },
  );
  await waitFor(() => expect(result.current.equipped).toHaveLength(1));
  const id = result.current.equipped?.[0]?.project_id ?? '';
  const path = `/api/contexts/${id}/equip`;
  await prepareService('/local/faults', { for: user.id, path, loseAnswer: true });
  await act(() => result.current.toggle.mutateAsync(id));
  await waitFor(() => expect(result.current.equipped).toEqual([]));
});
