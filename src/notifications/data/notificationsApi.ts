/*
 * Holds the requests that read the notification feed and change its entries. Reading takes a
 * cursor and passes the response through `readFeedPage`, while changes go out as PATCH requests
 * wrapped in `makeSure`.
 */
import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { apiPath } from '@/services/requests';
import { readFeedPage } from './notification';
import { notificationCall } from './notificationCall';

/** "actioned": the user has opened the notification's subject. "seen": they have opened the inbox. */
export type NotificationMutation =
  | { notification_ids: string[]; action: 'read' | 'unread' | 'archive' | 'actioned' }
  | { mark_all_read: true }
  | { mark_all_seen: true };

/**
 * Without a cursor this asks for the first page. The next one needs the `next_cursor` of the page
 * before.
 */
export const fetchNotifications = (cursor?: string | null, signal?: AbortSignal) =>
  callApi(apiPath`notifications`, {
    ...notificationCall,
    query: { limit: 30, cursor },
    signal,
    parse: readFeedPage,
  });

/**
 * One call carries one kind of change: listed ids with an action, or a mark for all.
 */
export const mutateNotifications = (body: NotificationMutation) =>
  makeSure(() => callApi(apiPath`notifications`, { ...notificationCall, method: 'PATCH', body }));

/**
 * Snoozing addresses a group by its key in the path, not by notification ids.
 */
export const snoozeNotificationGroup = (groupKey: string, snoozed_until: string) =>
  makeSure(() =>
    callApi(apiPath`notifications/groups/${groupKey}`, {
      ...notificationCall,
      method: 'PATCH',
      body: { action: 'snooze', snoozed_until },
    }),
  );
