// Notifications, and the users' settings for them.

import { randomUUID } from 'node:crypto';
import { type Fields, readFields } from '../core/read';
import { oncePerService } from '../core/service';
import { now } from '../core/time';

export type NewNotification = {
  category: 'contexts' | 'meetings' | 'automations' | 'account' | 'social' | 'system';
  type: string;
  message: string;
  /** A path in the web app, such as "/meetings?meetingId=…". */
  href: string;
  /** The section of the inbox. Defaults to "updates". */
  lane?: 'needs_you' | 'upcoming' | 'updates';
  icon?: string;
  actionLabel?: string;
  /** Notifications of a group are shown as one thread. Defaults to `href`. */
  group?: string;
  avatarUrl?: string;
  createdAt?: string;
  isRead?: boolean;
};

const defaultSettings = (): Fields => ({
  push_enabled: true,
  email_mode: 'important',
  quiet_hours_enabled: false,
  timezone: '',
  meeting_reminder_minutes: [10],
  meeting_summary_push: true,
  context_digest: 'daily',
  automation_completion: 'in_app',
  social_delivery: 'in_app',
  category_overrides: {},
  // A setting that only the web app uses. This app has to send it back unchanged.
  desktop_sound: 'chime',
});

export const notifications = oncePerService(({ tables, realtime }) => {
  const feed = tables.add({
    name: 'notifications',
    owner: 'user_id',
    newRow: () => ({
      id: randomUUID() as string,
      user_id: '',
      group_key: '',
      lane: 'updates',
      category: 'system',
      type: '',
      actor: null as Fields | null,
      presentation: {} as Fields,
      created_at: now(),
      read_at: null as string | null,
      seen_at: null as string | null,
      actioned_at: null as string | null,
      archived_at: null as string | null,
      snoozed_until: null as string | null,
    }),
  });
  const settingsTable = tables.add({
    name: 'notification_settings',
    owner: 'id',
    newRow: () => ({ id: '', settings: defaultSettings() }),
  });

  const settingsOf = (userId: string) =>
    settingsTable.find(({ id }) => id === userId)?.settings ?? defaultSettings();

  // "changed" says that notifications have arrived, or returned after a snooze. "inbox_changed" says that some were
  // changed, for example read or archived.
  const announce = (userId: string, event: 'changed' | 'inbox_changed') =>
    realtime.broadcast(`user:${userId}:notifications`, event, {});

  function isMuted(userId: string, category: string) {
    const { category_overrides, automation_completion, social_delivery } = settingsOf(userId);
    if (category === 'automations' && automation_completion === 'off') return true;
    if (category === 'social' && social_delivery === 'off') return true;
    // For example: `{ meetings: { in_app: false } }`.
    return readFields(readFields(category_overrides)[category]).in_app === false;
  }

  return {
    feed,
    settingsTable,
    settingsOf,
    announce,

    /** Returns null if the user has muted the category. */
    send(userId: string, notification: NewNotification) {
      const {
        category,
        type,
        message,
        href,
        lane = 'updates',
        icon = 'bell',
        actionLabel = 'Open',
      } = notification;
      if (isMuted(userId, category)) return null;
      const { group = href, avatarUrl, createdAt = now(), isRead } = notification;
      const row = feed.insert({
        user_id: userId,
        group_key: group,
        lane,
        category,
        type,
        actor: avatarUrl ? { avatar_url: avatarUrl } : null,
        presentation: { message, icon, actionLabel, href },
        created_at: createdAt,
        ...(isRead && { read_at: createdAt, seen_at: createdAt }),
      });
      announce(userId, 'changed');
      return row;
    },
  };
});
