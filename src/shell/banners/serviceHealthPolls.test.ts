/*
 * Runs the real health query against a test service that is told to fail, and follows the failure
 * count through three polls.
 */
import { act, renderHook, waitFor } from '@testing-library/react-native';
import { QueryProvider } from '@/services/QueryProvider';
import { queryClient } from '@/services/queryClient';
import { prepareQueries, prepareService, signInNewUser } from '@/testing/testUser';
import { isHealthBannerVisible, useServiceHealth } from './serviceHealth';

test('the banner shows once two polls in a row have failed, and hides after a success', async () => {
  prepareQueries();
  const user = await signInNewUser();
  const { result } = renderHook(useServiceHealth, { wrapper: QueryProvider });
  await waitFor(() => expect(result.current.hasEverSucceeded).toBe(true));
  await prepareService('/local/faults', {
    for: user.id,
    path: '/api/health/services',
    status: 503,
    times: 4,
  });
  // The query retries once, so each failing poll adds 2: the count goes to 2, below the threshold
  // of 3, and then to 4. That uses up the four faults, so the third poll succeeds and resets it to
  // 0.
  for (const [failureCount, isVisible] of [
    [2, false],
    [4, true],
    [0, false],
  ] as const) {
    await act(() => queryClient.refetchQueries({ queryKey: ['service-health'] }));
    await waitFor(() => expect(result.current.failureCount).toBe(failureCount));
    expect(isHealthBannerVisible(result.current, null)).toBe(isVisible);
  }
  // Empties the shared client, so that the query doesn't outlast the test.
  queryClient.clear();
});
