/*
 * Draws a main row of the inbox, which stands for either one thread or a cluster of threads. A
 * press opens the thread or expands the cluster, a long press hands the row's notifications to the
 * action sheet, and a swipe reveals the archive button. All changes go through the callbacks in
 * the props, so the row itself holds only the state of its swipe. Screen readers get the hidden
 * gestures as named actions.
 */
import ChevronDown from 'lucide-react-native/icons/chevron-down';
import ChevronUp from 'lucide-react-native/icons/chevron-up';
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import type { InboxRow, InboxThread } from '@/notifications/data/inboxRows';
import { categoryName, getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { haptics } from '@/services/device/system/haptics';
import { useTheme } from '@/theme/ThemeProvider';
import { Avatar } from '@/ui/controls/Avatar';
import { Chevron } from '@/ui/controls/Chevron';
import { Icon } from '@/ui/controls/Icon';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { useSwipe } from '@/ui/list/SwipeAction';
import { Row } from '@/ui/Row';
import { getInboxMobileCopy } from '../inboxMobile.copy';
import type { NotificationActionTarget } from './NotificationActionSheet';
import { notificationIcon } from './notificationIcons';
import { rowLabel, useRowTime } from './rowParts';
import { SwipeToArchive } from './SwipeToArchive';

/**
 * The parent owns the expanded state and the open action sheet; the row only reports what the user
 * did.
 */
type Props = {
  row: InboxRow;
  expanded: boolean;
  /**
   * Called for clusters only, with the key under which the parent stores whether the row is
   * expanded.
   */
  onToggle: (rowKey: string) => void;
  /**
   * Called for rows that aren't clusters, with their first thread.
   */
  onOpen: (thread: InboxThread) => void;
  onActions: (target: NotificationActionTarget) => void;
  /**
   * Receives the ids of the whole row, so archiving a cluster archives all its threads.
   */
  onArchive: (ids: string[]) => void;
};

/** One thread of notifications, or a cluster of several, which a press expands. */
export function InboxRowView({ row, expanded, onToggle, onOpen, onActions, onArchive }: Props) {
  const { colors } = useTheme();
  const reading = useReadingDirection();
  const center = useCopy(getNotificationCenterCopy);
  const copy = useCopy(getInboxMobileCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  const { key, message, ids, unread, isCluster, threads } = row;
  // Relies on a row having at least one thread; with an empty list this line would throw. For a
  // cluster, the first thread's `groupKey` and `latest` must not stand for the whole row, which is
  // why both are used below only if `isCluster` is false.
  const { latest, groupKey } = threads[0];
  const time = useRowTime(row.newestAt);
  // If the list reuses this row for other notifications, the new key closes the swipe.
  const swipe = useSwipe(`${key} ${ids.join('|')}`);
  const needsYou = row.lane === 'needs_you';
  // A cluster also states its size. With three threads, the English text ends in " ·
  // Notifications: 3".
  const category = categoryName(center, row.category) + (isCluster ? ` · ${copy.count(threads.length)}` : '');
  // The avatar gets this icon along with the picture's address. Clusters pass no address, since
  // their threads may come from different people.
  const icon = (
    <Icon source={notificationIcon(row.icon)} size={20} color={needsYou ? 'primary' : 'mutedForeground'} />
  );

  function open() {
    // Ignores the click with which a browser ends a drag of the mouse.
    if (swipe.isSwiped) return;
    // A cluster has no single subject to open, so the press shows its threads, which can then be
    // opened one by one.
    if (isCluster) onToggle(key);
    else onOpen(threads[0]);
  }

  // Long press, menu and the accessibility action all end here. The swipe is closed first so that
  // the row doesn't stay shifted behind the sheet.
  function showActions() {
    swipe.close();
    // Without a `groupKey` the sheet leaves out snoozing.
    onActions({ title: message, ids, unread, groupKey: isCluster ? undefined : groupKey });
  }

  // Shared by the swipe button and the accessibility action, so both give the same haptic
  // feedback.
  function archive() {
    swipe.close();
    haptics.mediumImpact();
    onArchive(ids);
  }

  // `expanded` is undefined, not false, for a single thread: false would present it as something
  // that can be expanded. The swipe button is hard to reach with a screen reader, so "archive" is
  // offered as an action as well. Any other action name opens the sheet.
  return (
    <SwipeToArchive swipe={swipe} onArchive={archive}>
      <Pressable
        accessibilityLabel={rowLabel(unread && copy.unread, message, category, time)}
        expanded={isCluster ? expanded : undefined}
        feedback="highlight"
        onPress={open}
        onLongPress={showActions}
        onMenu={showActions}
        accessibilityActions={[
          { name: 'actions', label: labels.common.moreOptions },
          { name: 'archive', label: center.group.archive },
        ]}
        onAccessibilityAction={({ nativeEvent }) =>
          nativeEvent.actionName === 'archive' ? archive() : showActions()
        }
        style={[styles.row, reading.row, { borderColor: colors.border }]}
      >
        <Row>
          <View style={styles.gutter}>{unread && <Dot color={colors.primary} />}</View>
          <Avatar uri={isCluster ? null : latest.actor.avatar_url} icon={icon} size={28} fill="transparent" />
        </Row>
        <View style={styles.body}>
          <Text lineHeight={21} weight={unread ? 'semiBold' : 'medium'} align="start">
            {message}
          </Text>
          <Text size={12} color="mutedForeground" align="start">
            {category}
          </Text>
          <Text size={12} color="mutedForeground" align="start">
            {time}
          </Text>
          {needsYou && !isCluster && row.actionLabel ? (
            <Text size={13} weight="semiBold" color="primary" align="start" style={styles.action}>
              {row.actionLabel}
            </Text>
          ) : null}
        </View>
        <View style={styles.chevron}>
          {isCluster ? (
            <Icon source={expanded ? ChevronUp : ChevronDown} size={16} color="mutedForeground" />
          ) : (
            <Chevron />
          )}
        </View>
      </Pressable>
    </SwipeToArchive>
  );
}

/**
 * The gutter keeps its width when there is no unread dot, so read and unread rows stay aligned.
 */
const styles = StyleSheet.create({
  row: {
    alignItems: 'flex-start',
    gap: 10,
    paddingVertical: 14,
    paddingHorizontal: 16,
    borderBottomWidth: StyleSheet.hairlineWidth,
  },
  gutter: { width: 12, alignItems: 'center' },
  body: { flex: 1, gap: 3, paddingTop: 3 },
  action: { marginTop: 3 },
  chevron: { paddingTop: 6 },
});
