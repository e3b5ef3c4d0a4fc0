/*
 * Shows the inbox: a header with filters, the notifications in sections, and a sheet with actions.
 * The feed is turned into rows on every render, and the rows, the filter and the expanded keys
 * then give the flat list that is drawn. User actions go through one action runner, whose latest
 * failure appears in the header with a retry. While the screen has the focus, its notifications
 * are marked as seen after a short delay.
 */
import { router, useIsFocused } from 'expo-router';
import Bell from 'lucide-react-native/icons/bell';
import CircleAlert from 'lucide-react-native/icons/circle-alert';
import Settings from 'lucide-react-native/icons/settings';
import { useEffect, useRef, useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import {
  buildInboxList,
  buildInboxRows,
  countUnreadInboxRows,
  type InboxFilter,
  type InboxListItem,
  type InboxThread,
  lanesPresent,
} from '@/notifications/data/inboxRows';
import { useNotifications } from '@/notifications/data/useNotifications';
import { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import * as actions from '@/notifications/stores/notificationActions';
import { EmptyState } from '@/ui/controls/EmptyState';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useIsStillActive } from '@/ui/hooks/useIsStillActive';
import { type ListHandle, PagedList } from '@/ui/list/PagedList';
import { ScreenFrame } from '@/ui/ScreenFrame';
import {
  FeedError,
  InboxFooter,
  LaneFilters,
  LaneHeading,
  MarkAllReadButton,
} from '../components/InboxParts';
import { InboxRowView } from '../components/InboxRowView';
import { InboxThreadRow } from '../components/InboxThreadRow';
import {
  NotificationActionSheet,
  type NotificationActionTarget,
} from '../components/NotificationActionSheet';
import { useActionRunner } from '../components/useActionRunner';
import { getInboxMobileCopy } from '../inboxMobile.copy';

/** About as long as the screen slides in. If the user leaves sooner, the notifications stay unseen. */
const SEEN_AFTER_MS = 400;

/**
 * Returns the cleanup for the effect below, which cancels the timer if the user leaves or
 * something newer arrives first. The user didn't ask for this request, so its failure isn't shown.
 */
function markSeenAfterDelay() {
  const timer = setTimeout(() => actions.markAllSeen().catch(() => {}), SEEN_AFTER_MS);
  return () => clearTimeout(timer);
}

export function NotificationsScreen() {
  const { bell, list } = useCopy(getNotificationCenterCopy);
  const copy = useCopy(getInboxMobileCopy);
  const { common } = useCopy(getIosSurfaceLabelsCopy);
  const feed = useNotifications();
  // `isBusy` covers what goes through `run`, including a retry. Actions in `runInOrder` don't set
  // it, so archiving one row doesn't block the next.
  const { isBusy, run, runInOrder, retry } = useActionRunner();
  // What the user chose, which may be a section that is empty by now. `filter` below is what
  // applies.
  const [chosenFilter, setFilter] = useState<InboxFilter>('all');
  // Keyed by row key, so a cluster stays expanded when new rows move it. A missing key means
  // collapsed.
  const [expanded, setExpanded] = useState<Record<string, boolean>>({});
  const [target, setTarget] = useState<NotificationActionTarget | null>(null);
  const isFocused = useIsFocused();
  // Handed to `openNotification`, which works asynchronously: the user may have left the inbox
  // before it is done.
  const isStillHere = useIsStillActive(isFocused);
  // Also marks what arrives while the inbox is open.
  const newestId = feed.notifications[0]?.id;
  useEffect(() => (isFocused ? markSeenAfterDelay() : undefined), [isFocused, newestId]);

  // Scrolls to the top when the filter changes. Rendering a new list (`key`) would take the focus from the pressed tab.
  const inbox = useRef<ListHandle<InboxListItem>>(null);
  // Switches off the list's position keeping at the top, so that new notifications appear there
  // instead of being pushed out of view.
  const [isTopVisible, setTopVisible] = useState(true);
  // `setTopVisible` comes along with the scroll because the list would otherwise try to hold the
  // old rows in place while its content changes.
  const choose = (next: InboxFilter) => {
    setFilter(next);
    setTopVisible(true);
    inbox.current?.scrollToOffset({ offset: 0, animated: false });
  };

  const rows = buildInboxRows(feed.notifications);
  // The sections of the inbox that aren't empty.
  const lanes = lanesPresent(rows);
  // If the last row of the chosen section is archived, the inbox falls back to "all" rather than
  // showing an empty list. The choice is kept, so the section is selected again once it has rows.
  const filter = lanes.find((lane) => lane === chosenFilter) ?? 'all';
  // Counts rows, not notifications, and so takes the loaded entries, the service's total and
  // whether more pages exist.
  const unreadRows = countUnreadInboxRows(feed.notifications, feed.unreadCount, feed.hasNextPage);
  const unreadSummary = unreadRows > 0 ? copy.unreadCount(unreadRows) : list.allCaughtUp;

  const open = (thread: InboxThread) => run(() => actions.openNotification(thread, isStillHere));
  // Queued, since users often swipe away several rows before the first request has finished.
  const archive = (ids: string[]) => runInOrder(() => actions.archive(ids));
  // Builds on the current state, so two quick presses can't overwrite each other. An unknown key
  // becomes true on its first press.
  const toggle = (key: string) => setExpanded((current) => ({ ...current, [key]: !current[key] }));

  // The list mixes three kinds of items: section headings, threads of expanded clusters, and main
  // rows. The kind also serves as the item type, which lets the list reuse views among items of
  // the same kind.
  function renderItem({ item }: { item: InboxListItem }) {
    if (item.kind === 'section') return <LaneHeading lane={item.lane} />;
    // Opening and the action sheet work alike for rows and threads. Only main rows can be expanded
    // or swiped.
    const shared = { row: item.row, onOpen: open, onActions: setTarget };
    return item.kind === 'thread' ? (
      <InboxThreadRow {...shared} thread={item.thread} isLast={item.isLast} />
    ) : (
      <InboxRowView
        {...shared}
        expanded={expanded[item.row.key] ?? false}
        onToggle={toggle}
        onArchive={archive}
      />
    );
  }

  // The summary is hidden after an error, because "all caught up" could be wrong then. The tabs
  // need at least two sections, as with a single one they would all show the same rows. A failed
  // action is reported here, apart from failures of the feed itself.
  const header = (
    <View style={styles.header}>
      <Text role="heading" size={32} lineHeight={42} weight="serif" align="start">
        {bell.inbox}
      </Text>
      {feed.error ? null : (
        <Text size={14} color="mutedForeground" align="start">
          {feed.isLoading ? list.loading : unreadSummary}
        </Text>
      )}
      {lanes.length > 1 && <LaneFilters lanes={lanes} filter={filter} onChange={choose} />}
      {retry && (
        <ErrorState
          icon={CircleAlert}
          title={copy.actionFailed}
          retryLabel={list.tryAgain}
          retrying={isBusy}
          onRetry={retry}
          style={styles.failure}
        />
      )}
    </View>
  );

  // The list is told that there is no next page while the feed has an error. Scrolling to the end
  // therefore doesn't repeat a failed request; the user does so with the retry in the footer.
  // `refreshFailed` is null for the same reason: the footer already reports the error below
  // existing rows.
  return (
    <ScreenFrame
      name={bell.inbox}
      backLabel={common.goBack}
      onRefresh={feed.refresh}
      actions={
        <>
          {unreadRows > 0 && <MarkAllReadButton isBusy={isBusy} onPress={() => run(actions.markAllRead)} />}
          <IconButton
            icon={Settings}
            label={bell.settings}
            onPress={() => router.push('/notification-settings')}
          />
        </>
      }
    >
      <PagedList
        ref={inbox}
        data={buildInboxList(rows, filter, expanded)}
        keyExtractor={(item) => item.key}
        getItemType={(item) => item.kind}
        renderItem={renderItem}
        // The footer reports the loading or the failure of further pages.
        source={{
          isLoading: feed.isLoading,
          isError: feed.error !== null,
          isFetching: feed.isRefreshing || feed.isFetchingNextPage,
          hasNextPage: feed.hasNextPage && !feed.error,
          refetch: feed.refresh,
          fetchNextPage: feed.loadMore,
        }}
        onEndReachedThreshold={0.4}
        // Older notifications may belong to a section above the rows that the user is reading. These mustn't move then.
        onScroll={() => setTopVisible(!inbox.current?.computeVisibleIndices().startIndex)}
        maintainVisibleContentPosition={{ disabled: isTopVisible }}
        header={header}
        footer={<InboxFooter feed={feed} />}
        failed={<FeedError feed={feed} variant="screen" />}
        refreshFailed={null}
        empty={<EmptyState icon={Bell} title={list.allCaughtUp} description={list.allCaughtUpDescription} />}
      />
      <NotificationActionSheet
        target={target}
        disabled={isBusy}
        onClose={() => setTarget(null)}
        onRead={(ids) => run(() => actions.markRead(ids))}
        onUnread={(ids) => run(() => actions.markUnread(ids))}
        onArchive={archive}
        onSnooze={(groupKey) => run(() => actions.snooze(groupKey))}
      />
    </ScreenFrame>
  );
}

/**
 * The header sets its own side padding, matching that of the section headings.
 */
const styles = StyleSheet.create({
  header: { gap: 2, paddingHorizontal: 20 },
  failure: { marginTop: 12 },
});
