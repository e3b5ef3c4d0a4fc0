/*
 * Draws one thread inside an expanded cluster. The message is the same as in the cluster's row
 * above, so only the time, the number of notifications and the action label are shown, while
 * screen readers still hear the message. A press opens this thread alone, and a long press offers
 * actions for its notifications without touching the rest of the cluster.
 */
import { StyleSheet, View } from 'react-native';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import type { InboxRow, InboxThread } from '@/notifications/data/inboxRows';
import { useTheme } from '@/theme/ThemeProvider';
import { Chevron } from '@/ui/controls/Chevron';
import { Pressable } from '@/ui/controls/Pressable';
import { Text } from '@/ui/controls/Text';
import { Dot } from '@/ui/Dot';
import { useReadingDirection } from '@/ui/hooks/useReadingDirection';
import { getInboxMobileCopy } from '../inboxMobile.copy';
import type { NotificationActionTarget } from './NotificationActionSheet';
import { rowLabel, useRowTime } from './rowParts';

/**
 * `row` supplies the texts that the threads share, `thread` everything that concerns this one.
 */
type Props = {
  row: InboxRow;
  thread: InboxThread;
  /**
   * Only the last thread draws a line below itself, which ends the cluster.
   */
  isLast: boolean;
  onOpen: (thread: InboxThread) => void;
  onActions: (target: NotificationActionTarget) => void;
};

/** One thread of notifications below the expanded row (cluster) to which it belongs. */
export function InboxThreadRow({ row, thread, isLast, onOpen, onActions }: Props) {
  const { colors } = useTheme();
  const reading = useReadingDirection();
  const copy = useCopy(getInboxMobileCopy);
  const labels = useCopy(getIosSurfaceLabelsCopy);
  // `unread` is the thread's own state. The cluster may be unread because of another thread.
  const { items, latest, unread, groupKey } = thread;
  // The time of the thread's latest notification, not that of the whole row.
  const time = useRowTime(latest.created_at);
  // Passes the ids of all notifications in the thread, so marking or archiving covers them
  // together. Unlike a cluster, a thread passes its `groupKey`, with which the sheet can offer to
  // snooze it.
  const showActions = () =>
    onActions({ title: row.message, ids: items.map(({ id }) => id), unread, groupKey });

  // There is just one accessibility action, so its handler needn't look at the name. The count
  // appears from two notifications on.
  return (
    <Pressable
      accessibilityLabel={rowLabel(unread && copy.unread, row.message, time)}
      feedback="highlight"
      onPress={() => onOpen(thread)}
      onLongPress={showActions}
      onMenu={showActions}
      accessibilityActions={[{ name: 'actions', label: labels.common.moreOptions }]}
      onAccessibilityAction={showActions}
      style={[styles.row, reading.row, isLast && styles.last, { borderColor: colors.border }]}
    >
      <View style={styles.indent}>
        <Dot color={unread ? colors.primary : colors.border} />
      </View>
      <View style={styles.texts}>
        <Text size={13} weight="medium" align="start">
          {time}
        </Text>
        {items.length > 1 && (
          <Text size={12} color="mutedForeground" align="start">
            {copy.count(items.length)}
          </Text>
        )}
      </View>
      <Text size={13} weight="medium" color="primary" style={styles.action}>
        {row.actionLabel}
      </Text>
      <Chevron />
    </Pressable>
  );
}

/**
 * `maxWidth` stops a long action label from squeezing out the time.
 */
const styles = StyleSheet.create({
  row: { minHeight: 48, alignItems: 'center', gap: 8, paddingVertical: 8, paddingHorizontal: 16 },
  last: { borderBottomWidth: StyleSheet.hairlineWidth },
  indent: { width: 42, alignItems: 'center', paddingStart: 10 },
  texts: { flex: 1, gap: 2 },
  action: { maxWidth: '40%' },
});
