/*
 * Supplies the smaller pieces of the inbox screen: the button that marks all as read, the filter
 * tabs, the section headings, and the error and footer of the list. They keep no state of their
 * own. The screen passes in the filter and the feed, and presses go back through callbacks or
 * straight to the feed's `refresh` and `loadMore`.
 */
import CheckCheck from 'lucide-react-native/icons/check-check';
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import type { InboxFilter } from '@/notifications/data/inboxRows';
import type { Lane } from '@/notifications/data/notification';
import type { NotificationsState } from '@/notifications/data/useNotifications';
import { getNotificationCenterCopy, laneTitle } from '@/notifications/notificationCenter.copy';
import { Button } from '@/ui/controls/Button';
import { IconButton } from '@/ui/controls/IconButton';
import { Text } from '@/ui/controls/Text';
import { ErrorState } from '@/ui/ErrorState';
import { useIsCompact } from '@/ui/hooks/useLargeText';
import { Row } from '@/ui/Row';
import { getInboxMobileCopy } from '../inboxMobile.copy';

/**
 * `isBusy` comes from the screen's action runner, so the button is also blocked while another
 * action, such as opening a notification, is running.
 */
export function MarkAllReadButton({ isBusy, onPress }: { isBusy: boolean; onPress: () => void }) {
  const { list } = useCopy(getNotificationCenterCopy);
  // Shared by both variants below, so that label, state and action can't differ between them.
  const button = {
    label: list.markAllRead,
    icon: CheckCheck,
    color: 'primary',
    busy: isBusy,
    disabled: isBusy,
    onPress,
  };
  // The hook is called in the condition itself and so runs on every render, as hooks must. Only
  // the choice of button depends on its result.
  return useIsCompact() ? (
    <IconButton {...button} />
  ) : (
    <Button {...button} variant="plain" textSize={13} iconSize={18} style={styles.markAll} />
  );
}

/**
 * `lanes` holds just the sections to offer. "All" isn't part of it, because the component puts
 * that tab first itself.
 */
type FiltersProps = { lanes: Lane[]; filter: InboxFilter; onChange: (filter: InboxFilter) => void };

/** The tabs above the inbox: "All", and one for each section (lane). */
export function LaneFilters({ lanes, filter, onChange }: FiltersProps) {
  // The whole copy object is kept because `laneTitle` needs it to look up a section's name.
  const center = useCopy(getNotificationCenterCopy);
  return (
    <Row role="tablist" aria-label={center.list.filterNotifications} gap={2} style={styles.filters}>
      {(['all', ...lanes] as const).map((value) => (
        <Button
          key={value}
          role="tab"
          size="small"
          pill
          label={value === 'all' ? center.list.filters.all : laneTitle(center, value)}
          selected={value === filter}
          {...(value === filter ? CHOSEN_FILTER : OTHER_FILTER)}
          onPress={() => onChange(value)}
          style={styles.filter}
        />
      ))}
    </Row>
  );
}

/**
 * These two are spread into the tabs above. They may stand below the component, since it reads
 * them only when it renders.
 */
const CHOSEN_FILTER = { fill: 'inputSurface', color: 'foreground', weight: 'semiBold' } as const;
const OTHER_FILTER = { fill: 'transparent', color: 'mutedForeground', weight: 'medium' } as const;

/**
 * Takes its text from `laneTitle`, as the tabs do, so a section has the same name in both places.
 */
export function LaneHeading({ lane }: { lane: Lane }) {
  const center = useCopy(getNotificationCenterCopy);
  return (
    <Text
      role="heading"
      size={13}
      weight="semiBold"
      color="mutedForeground"
      align="start"
      style={styles.lane}
    >
      {laneTitle(center, lane)}
    </Text>
  );
}

/**
 * The screen uses "screen" in place of the list and the footer uses "inline" below rows that are
 * already loaded. Trying again refetches the feed in both cases.
 */
export function FeedError({ feed, variant }: { feed: NotificationsState; variant: 'screen' | 'inline' }) {
  const { list } = useCopy(getNotificationCenterCopy);
  return (
    <ErrorState
      variant={variant}
      title={useCopy(getInboxMobileCopy).unavailable}
      retryLabel={list.tryAgain}
      retrying={feed.isRefreshing}
      onRetry={feed.refresh}
    />
  );
}

/**
 * An error takes precedence over the button for older entries: if a further page fails while 30
 * notifications are shown, the rows stay and the retry appears below them. With no error and no
 * further page the footer is empty. The button is also disabled during a refresh, but its spinner
 * shows only while a page is loading.
 */
export function InboxFooter({ feed }: { feed: NotificationsState }) {
  const labels = useCopy(getIosSurfaceLabelsCopy);
  return (
    <View style={styles.footer}>
      {feed.error && feed.notifications.length > 0 ? (
        <FeedError feed={feed} variant="inline" />
      ) : feed.hasNextPage ? (
        <Button
          variant="outline"
          icon={ChevronDown}
          label={labels.notifications.loadOlder}
          disabled={feed.isFetchingNextPage || feed.isRefreshing}
          busy={feed.isFetchingNextPage}
          spinnerReplaces="content"
          onPress={feed.loadMore}
        />
      ) : null}
    </View>
  );
}

/**
 * `minWidth` keeps tabs with very short labels wide enough to press, and `flexWrap` moves tabs
 * that don't fit to another line.
 */
const styles = StyleSheet.create({
  markAll: { paddingHorizontal: 10, gap: 6 },
  filters: { flexWrap: 'wrap', marginTop: 12 },
  filter: { minWidth: 44, paddingHorizontal: 11 },
  lane: { paddingHorizontal: 20, paddingTop: 22, paddingBottom: 4 },
  footer: { padding: 20 },
});
