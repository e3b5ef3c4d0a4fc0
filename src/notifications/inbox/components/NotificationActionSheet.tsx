/*
 * Shows the menu of actions for a thread or a cluster. The screen opens it by setting a target and
 * closes it by setting null. The menu adapts to that target, offering either "read" or "unread"
 * and snoozing only with a group key, and passes the target's ids or key to the matching callback.
 */
import Archive from 'lucide-react-native/icons/archive';
import Bell from 'lucide-react-native/icons/bell';
import CheckCheck from 'lucide-react-native/icons/check-check';
import Mail from 'lucide-react-native/icons/mail';
import { getIosSurfaceLabelsCopy } from '@/i18n/surfaceLabels.copy';
import { useCopy } from '@/i18n/useCopy';
import { getNotificationCenterCopy } from '@/notifications/notificationCenter.copy';
import { BottomSheet } from '@/ui/sheet/BottomSheet';
import { SheetMenuRow } from '@/ui/sheet/SheetMenuRow';
import { getInboxMobileCopy } from '../inboxMobile.copy';

/** The notifications to change. Those of a cluster have no common `groupKey`, so they can't be snoozed together. */
export type NotificationActionTarget = { title: string; ids: string[]; unread: boolean; groupKey?: string };

type Props = {
  /**
   * Null means closed.
   */
  target: NotificationActionTarget | null;
  /**
   * Blocks all rows at once, while an action of the screen is running.
   */
  disabled: boolean;
  onClose: () => void;
  onRead: (ids: string[]) => void;
  onUnread: (ids: string[]) => void;
  onArchive: (ids: string[]) => void;
  /**
   * Gets the group's key rather than ids, because the service snoozes whole groups.
   */
  onSnooze: (groupKey: string) => void;
};

export function NotificationActionSheet({
  target,
  disabled,
  onClose,
  onRead,
  onUnread,
  onArchive,
  onSnooze,
}: Props) {
  const { group } = useCopy(getNotificationCenterCopy);
  const { markUnread } = useCopy(getInboxMobileCopy);
  const { common } = useCopy(getIosSurfaceLabelsCopy);
  // The component also renders while closed. The defaults keep this destructuring from failing on
  // null, and `ids` is then an empty list.
  const { title, ids = [], unread, groupKey } = target ?? {};

  // Visibility depends on the target alone, so an empty title wouldn't hide the sheet.
  return (
    <BottomSheet visible={target !== null} title={common.moreOptions} description={title} onClose={onClose}>
      {unread ? (
        <SheetMenuRow
          label={group.markRead}
          icon={CheckCheck}
          disabled={disabled}
          onPress={() => onRead(ids)}
        />
      ) : (
        <SheetMenuRow label={markUnread} icon={Mail} disabled={disabled} onPress={() => onUnread(ids)} />
      )}
      {groupKey ? (
        <SheetMenuRow
          label={group.snooze}
          icon={Bell}
          disabled={disabled}
          onPress={() => onSnooze(groupKey)}
        />
      ) : null}
      <SheetMenuRow label={group.archive} icon={Archive} disabled={disabled} onPress={() => onArchive(ids)} />
    </BottomSheet>
  );
}
