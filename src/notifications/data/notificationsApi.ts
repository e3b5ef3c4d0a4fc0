import { callApi } from '@/services/callApi';
import { makeSure } from '@/services/makeOnce';
import { apiPath } from '@/services/requests';
import { readFeedPage } from './notification';

export type NotificationMutation =
  | { notification_ids: string[]; action: 'read' | 'unread' | 'archive' | 'actioned' }
  | { mark_all_read: true }
  | { mark_all_seen: true };

/** What every call about notifications is sent with. */
export const notificationCall = {
  headers: { Accept: 'application/json' },
  fallbackMessage: (status: number) => `Request failed (${status})`,
};

export const fetchNotifications = (cursor?: string | null, signal?: AbortSignal) =>
  callApi(apiPath`notifications`, {
    ...notificationCall,
    query: { limit: 30, cursor },
    signal,
    parse: readFeedPage,
  });

export const mutateNotifications = (body: NotificationMutation) =>
  makeSure(() => callApi(apiPath`notifications`, { ...notificationCall, method: 'PATCH', body }));

export const snoozeNotificationGroup = (groupKey: string, snoozed_until: string) =>
  makeSure(() =>
    callApi(apiPath`notifications/groups/${groupKey}`, {
      ...notificationCall,
      method: 'PATCH',
      body: { action: 'snooze', snoozed_until },
    }),
  );
