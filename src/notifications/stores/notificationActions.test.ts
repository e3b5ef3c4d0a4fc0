/*
 * Tests that marking and archiving notifications changes the list at once and that the change
 * survives a refetch which still returns old data. The changes run one after another on the same
 * user's feed, so each expected list builds on the one before.
 */
import { act, waitFor } from '@testing-library/react-native';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import { renderDataHook } from '@/testing/renderUi';
import { prepareQueries, signInNewUser } from '@/testing/testUser';
import { useNotifications } from '../data/useNotifications';
import { archive, markAllRead, markRead, markUnread } from './notificationActions';

jest.mock('@/services/device/system/push', () => ({ push: {} }));

beforeAll(prepareQueries);

test('accepted changes show at once, although the feed still returns the old data', async () => {
  // The service's reads lag 5000 ms behind its writes, so a refetch right after a change gets the
  // old state.
  const user = await signInNewUser({ workspace: true, readsLag: 5000 });
  const { result } = renderDataHook(useNotifications, { user });
  await waitFor(() => expect(result.current.notifications).not.toEqual([]));
  const unread = () => result.current.notifications.filter((item) => !item.read_at).map(({ id }) => id);
  const feeds = queryClient.getQueryCache().findAll({ queryKey: queryKeys.notifications.feed });
  const updatedAt = () => feeds.map(({ state }) => state.dataUpdatedAt);
  const before = unread();
  const [one = '', other = '', ...others] = before;

  // Reading `one` removes it from the unread, archiving `other` leaves `others`, marking `one`
  // unread brings it back in its old place, and `markAllRead` empties the list.
  for (const [change, expected] of [
    [() => markRead([one]), [other, ...others]],
    [() => archive([other]), others],
    [() => markUnread([one]), [one, ...others]],
    [markAllRead, []],
  ] as const) {
    const lastUpdatedAt = updatedAt();
    await act(change);
    await waitFor(() => expect(unread()).toEqual(expected));
    // The counts are still the old ones, so the timestamp has to stay too.
    expect(updatedAt()).toEqual(lastUpdatedAt);
    await act(result.current.refresh);
    expect(unread()).toEqual(expected);
  }
});
