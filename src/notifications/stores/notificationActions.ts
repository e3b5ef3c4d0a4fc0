import { type Href, router } from 'expo-router';
import { contextCommentsKey } from '@/contexts/data/collaboration';
import { hasWorkspace } from '@/contexts/data/hasWorkspace';
import { noteArrival } from '@/services/busyStore';
import { push } from '@/services/device/system/push';
import type { PushTap } from '@/services/device/system/push.types';
import { queryClient } from '@/services/queryClient';
import { serviceTime } from '@/services/session/serviceClock';
import { changeFeed } from '../data/feedEdits';
import type { InboxThread } from '../data/inboxRows';
import { isContextInviteType, notificationHrefToNative } from '../data/notificationLinks';
import { fetchNotifications, mutateNotifications, snoozeNotificationGroup } from '../data/notificationsApi';
import { scheduleFeedRefresh } from './feedRefresh';
import { isRouteOnScreen } from './shownScreen';

const SNOOZE_MS = 3_600_000;

const changeAndRefresh = (...feedChange: Parameters<typeof changeFeed>) =>
  changeFeed(...feedChange).then(scheduleFeedRefresh);

const mark = (ids: string[], action: 'read' | 'unread' | 'archive' | 'actioned') =>
  changeAndRefresh(
    action,
    () => mutateNotifications({ notification_ids: ids, action }),
    ({ id }) => ids.includes(id),
  );

export const markRead = (ids: string[]) => mark(ids, 'read');
export const markUnread = (ids: string[]) => mark(ids, 'unread');
export const archive = (ids: string[]) => mark(ids, 'archive');
export const markAllRead = () => changeAndRefresh('read', () => mutateNotifications({ mark_all_read: true }));
export const markAllSeen = () => changeAndRefresh('see', () => mutateNotifications({ mark_all_seen: true }));

export async function snooze(groupKey: string) {
  const until = new Date((await serviceTime()) + SNOOZE_MS);
  await changeAndRefresh(
    'archive',
    () => snoozeNotificationGroup(groupKey, until.toISOString()),
    (item) => item.group_key === groupKey,
  );
}

/** Opening an invitation only marks it as read, because it still needs an answer. */
const markOpened = (id: string, type: unknown) => mark([id], isContextInviteType(type) ? 'read' : 'actioned');

/** The type or the icon is enough, as a push contains no icon. */
const isAboutDiscussion = (type: unknown, icon?: string) =>
  /comment|discussion|mention/i.test(String(type)) || icon === 'message-square' || icon === 'at-sign';

function openDiscussion(contextId: string) {
  void queryClient.invalidateQueries({ queryKey: contextCommentsKey(contextId) });
  // On top of itself, the context would need another press on the back button. A new `openedAt` shows the tab instead.
  if (isRouteOnScreen(`/project/${contextId}`))
    router.setParams({ tab: 'discussion', openedAt: `${Date.now()}` });
  else router.push(`/project/${contextId}?tab=discussion`);
}

async function openLink(href: unknown, type: unknown, icon?: string, isStillWanted = () => true) {
  const route = notificationHrefToNative(href, type);
  if (!route) return;
  // A context's public page has no comments. Members see them in its workspace.
  const [, contextId] = /^\/context\/(.+)$/.exec(route) ?? [];
  const isDiscussed = contextId && isAboutDiscussion(type, icon) && (await hasWorkspace(contextId));
  if (!isStillWanted()) return;
  if (isDiscussed) openDiscussion(contextId);
  else if (!isRouteOnScreen(route)) router.push(route as Href);
}

/** Marks a thread as read, and opens its newest notification, unless the user has left the inbox meanwhile. */
export async function openNotification({ latest, items }: InboxThread, isInboxOpen: () => boolean) {
  const { id, type, presentation } = latest;
  const older = items.filter((item) => item !== latest && !item.read_at).map((item) => item.id);
  await Promise.all([markOpened(id, type), older.length > 0 && markRead(older)]);
  await openLink(presentation.href, type, presentation.icon, isInboxOpen);
}

/** Marks a tapped push and its thread's older notifications as read. The feed has their ids, which the push lacks. */
async function markThreadRead(id: string, type: unknown) {
  await markOpened(id, type);
  const { notifications } = await fetchNotifications();
  const opened = notifications.find((item) => item.id === id);
  const older = notifications.filter(
    (item) => item.group_key === opened?.group_key && !item.read_at && item.created_at < opened.created_at,
  );
  if (older.length > 0) await markRead(older.map((item) => item.id));
}

let lastTapKey: string | undefined;

function handleNotificationResponse({ key, data: { notificationId, href, type } }: PushTap) {
  if (key === lastTapKey) return;
  lastTapKey = key;
  noteArrival();
  if (typeof notificationId === 'string') markThreadRead(notificationId, type).catch(() => {});
  void openLink(href, type);
}

/** Opens the notifications that the user taps, including one that has started the app. */
export function followPushTaps(): () => void {
  const waiting = push.takeLastTap();
  if (waiting) handleNotificationResponse(waiting);
  return push.onTap(handleNotificationResponse);
}
