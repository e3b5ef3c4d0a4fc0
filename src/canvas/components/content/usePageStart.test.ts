/*
 * Stores a start that never ended, then follows the hook's decision through a refresh.
 */
import { renderHook, waitFor } from '@testing-library/react-native';
import { deviceRecords } from '@/services/deviceRecords';
import { digest } from '@/services/textDigest';
import { usePageStart } from './usePageStart';

test('a page that has frozen the app only runs once it is refreshed itself', async () => {
  await deviceRecords('startingPage:', { days: 30 }).at(digest('loop')).write({ renewedAt: 1 });
  // The user has refreshed another page before.
  const { result, rerender } = renderHook((refreshKey: number) => usePageStart('loop', refreshKey), {
    initialProps: 1,
  });
  // The first key, 1, is the baseline: 1 - 1 + 0 gives no new start.
  await waitFor(() => expect(result.current).toMatchObject({ isBlocked: true, mayRun: false }));
  // Now 2 - 1 gives 1, so `startPage` gets true.
  rerender(2);
  await waitFor(() => expect(result.current).toMatchObject({ isBlocked: false, mayRun: true }));
});
