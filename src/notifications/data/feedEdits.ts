import type { InfiniteData } from '@tanstack/react-query';
import { queryClient } from '@/services/queryClient';
import { queryKeys } from '@/services/queryKeys';
import type { NotificationFeedPage, NotificationItem } from './notification';

type Feed = InfiniteData<NotificationFeedPage>;
const FEEDS = { queryKey: queryKeys.notifications.feed };

const now = () => new Date().toISOString();
/** "Seen": the user has opened the inbox. "Read": they have opened the notification, or marked it as read. */
const asSeen = (item: NotificationItem) => ({ ...item, seen_at: item.seen_at ?? now() });
const asRead = (item: NotificationItem) => ({ ...asSeen(item), read_at: item.read_at ?? now() });

const EDITS = {
  see: asSeen,
  read: asRead,
  // The user has dealt with it. The inbox shows it like a read one.
  actioned: asRead,
  unread: (item: NotificationItem) => ({ ...item, read_at: null }),
  archive: () => [],
};

/** Notifications that arrived during the request stay unchanged, and so do the counts. */
export async function changeFeed(
  edit: keyof typeof EDITS,
  send: () => Promise<unknown>,
  isAffected: (item: NotificationItem) => boolean = () => true,
) {
  const pages = queryClient.getQueriesData<Feed>(FEEDS).flatMap(([, feed]) => feed?.pages ?? []);
  const affectedIds = new Set(
    pages.flatMap((page) => page.notifications.filter(isAffected).map(({ id }) => id)),
  );
  await send();
  const change = (page: NotificationFeedPage) => ({
    ...page,
    notifications: page.notifications.flatMap((item) =>
      affectedIds.has(item.id) ? EDITS[edit](item) : item,
    ),
  });
  for (const { queryKey, state } of queryClient.getQueryCache().findAll(FEEDS))
    queryClient.setQueryData<Feed>(queryKey, (feed) => feed && { ...feed, pages: feed.pages.map(change) }, {
      // Keeps the timestamp, because the counts are still the old ones. Otherwise, `SignedInNotifications` would set
      // the badge to the old count, and if that is 0, Android would clear new pushes.
      updatedAt: state.dataUpdatedAt,
    });
}
