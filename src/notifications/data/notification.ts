import { asFlag, asNumber, asOneOf, asRecord, asRecords, asText } from '@/services/parse';

/** The sections of the inbox, in their order. */
export const LANES = ['needs_you', 'upcoming', 'updates'] as const;
export type Lane = (typeof LANES)[number];

export const CATEGORIES = ['contexts', 'meetings', 'automations', 'social', 'account', 'system'] as const;
export type Category = (typeof CATEGORIES)[number];

export type NotificationItem = ReturnType<typeof readNotification>;

export type NotificationFeedPage = ReturnType<typeof readFeedPage>;

function readNotification(record: Record<string, unknown>) {
  const { message, icon, actionLabel, href } = asRecord(record.presentation);
  const id = asText(record.id) ?? '';
  return {
    id,
    /** The same for all notifications about one thing. */
    group_key: asText(record.group_key) ?? id,
    // An unknown lane becomes "updates". Its notifications are in the totals, so they must be shown.
    lane: asOneOf(LANES, record.lane) ?? 'updates',
    category: asOneOf(CATEGORIES, record.category) ?? 'system',
    type: asText(record.type) ?? '',
    created_at: asText(record.created_at) ?? '',
    read_at: asText(record.read_at),
    seen_at: asText(record.seen_at),
    actor: { avatar_url: asText(asRecord(record.actor).avatar_url) },
    /** `href` is a path of the web app. */
    presentation: {
      message: asText(message) ?? '',
      icon: asText(icon) ?? '',
      actionLabel: asText(actionLabel) ?? '',
      href: asText(href) ?? '',
    },
  };
}

export function readFeedPage(response: unknown) {
  const page = asRecord(response);
  if (!Array.isArray(page.notifications)) throw new Error('The response has no notifications');
  return {
    notifications: asRecords(page.notifications, readNotification).filter(({ id }) => id),
    has_more: asFlag(page.has_more),
    next_cursor: asText(page.next_cursor),
    unread_count: asNumber(page.unread_count) ?? 0,
    unseen_count: asNumber(page.unseen_count) ?? 0,
  };
}
