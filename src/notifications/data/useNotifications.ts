import { useInfiniteQuery } from '@tanstack/react-query';
import { queryKeys } from '@/services/queryKeys';
import { useAuth } from '@/services/session/AuthProvider';
import { joinPages } from '@/ui/list/listSource';
import { countUnseenInboxRows } from './inboxRows';
import { fetchNotifications } from './notificationsApi';

export type NotificationsState = ReturnType<typeof useNotifications>;

/** `NotificationProvider` keeps the notifications up to date. */
export function useNotifications() {
  const userId = useAuth().user?.id;
  const feed = useInfiniteQuery({
    queryKey: [...queryKeys.notifications.feed, userId],
    queryFn: ({ pageParam, signal }) => fetchNotifications(pageParam, signal),
    initialPageParam: null as string | null,
    getNextPageParam: (page) => (page.has_more ? page.next_cursor : null),
    enabled: userId !== undefined,
    staleTime: 20_000,
    refetchOnReconnect: false,
  });
  const { data, hasNextPage, isFetchingNextPage, refetch, fetchNextPage } = feed;
  const notifications = joinPages(data, (page) => page.notifications);
  const unseenCount = data?.pages[0]?.unseen_count ?? 0;

  return {
    notifications,
    /** 0 before the first response. */
    updatedAt: feed.dataUpdatedAt,
    /** What has arrived since the user last opened the inbox. Notifications of the same group count as one. */
    unseenCount,
    /** An estimate of how many rows have unseen notifications. */
    unseenInboxCount: countUnseenInboxRows(notifications, unseenCount, hasNextPage),
    /** Notifications that weren't opened or marked as read. */
    unreadCount: data?.pages[0]?.unread_count ?? 0,
    hasNextPage,
    isLoading: feed.isLoading,
    isFetchingNextPage,
    isRefreshing: feed.isRefetching,
    error: feed.error?.message ?? null,
    refresh: () => refetch(),
    loadMore: async () => hasNextPage && !isFetchingNextPage && fetchNextPage(),
  };
}
