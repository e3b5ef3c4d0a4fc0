/*
 * Mounts one public and one private query on the shared client, and compares what their observers
 * show after a wipe.
 */
import { QueryObserver } from '@tanstack/react-query';
import { queryClient } from '../queryClient';
import { wipeQueryCache } from './wipeQueryCache';

test('after a change of user, the screens keep only public data', async () => {
  const observers = [true, false].map(
    (isPublic) =>
      new QueryObserver(queryClient, { queryKey: [isPublic], queryFn: () => 'shown', meta: { isPublic } }),
  );
  // Without subscribers, both queries would be inactive, and the wipe would remove the public one
  // too.
  const stops = observers.map((observer) => observer.subscribe(() => {}));
  await Promise.all(observers.map((observer) => observer.refetch()));

  wipeQueryCache();
  expect(observers.map((observer) => observer.getCurrentResult().data)).toEqual(['shown', undefined]);
  for (const stop of stops) stop();
  queryClient.clear();
});
