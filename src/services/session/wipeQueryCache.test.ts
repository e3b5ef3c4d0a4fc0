import { QueryObserver } from '@tanstack/react-query';
import { queryClient } from '../queryClient';
import { wipeQueryCache } from './wipeQueryCache';

test('of what screens show, only what is public outlasts a change of user', async () => {
  const observers = [true, false].map(
    (isPublic) =>
      new QueryObserver(queryClient, { queryKey: [isPublic], queryFn: () => 'shown', meta: { isPublic } }),
  );
  const stops = observers.map((observer) => observer.subscribe(() => {}));
  await Promise.all(observers.map((observer) => observer.refetch()));

  wipeQueryCache();
  expect(observers.map((observer) => observer.getCurrentResult().data)).toEqual(['shown', undefined]);
  for (const stop of stops) stop();
  queryClient.clear();
});
