import { asFlag, asNumber, asOneOf, asRecord, asRecords, asText } from '@/services/parse';

/** In the order of the inbox's sections. */
export const LANES = ['needs_you', 'upcoming', 'updates'] as const;
export type Lane = (typeof LANES)[number];

export const CATEGORIES = ['contexts', 'meetings', 'automations', 'social', 'account', 'system'] as const;
export type Category = (typeof CATEGORIES)[number];

export type NotificationItem = {
  id: string;
  /** Notifications about the same thing share it. */
  group_key: string;
  lane: Lane;
  category: Category;
  type: string;
  created_at: string;
  read_at: string | null;
  seen_at: string | null;
  actor: { avatar_url: string | null };
  /** `href` is a path of the web app. */
  presentation: { message: string; icon: string; actionLabel: string; href: string };
};

export type NotificationFeedPage = {
  notifications: NotificationItem[];
  has_more: boolean;
  next_cursor: string | null;
  unread_count: number;
  unseen_count: number;
};

function readNotification(record: Record<string, unknown>): NotificationItem {
  const { message, icon, actionLabel, href } = asRecord(record.presentation);
  const id = asText(record.id) ?? '';
  return {
    id,
    group_key: asText(record.group_key) ?? id,
    // One of a lane that is newer than this app counts in the totals, so it has to show somewhere.
    lane: asOneOf(LANES, record.lane) ?? 'updates',
    category: asOneOf(CATEGORIES, record.category) ?? 'system',
    type: asText(record.type) ?? '',
    created_at: asText(record.created_at) ?? '',
    read_at: asText(record.read_at),
    seen_at: asText(record.seen_at),
    actor: { avatar_url: asText(asRecord(record.actor).avatar_url) },
    presentation: {
      message: asText(message) ?? '',
      icon: asText(icon) ?? '',
      actionLabel: asText(actionLabel) ?? '',
      href: asText(href) ?? '',
    },
  };
}

export function readFeedPage(answer: unknown): NotificationFeedPage {
  const page = asRecord(answer);
  if (!Array.isArray(page.notifications)) throw new Error('The answer holds no notifications');
  return {
    notifications: asRecords(page.notifications, readNotification).filter(({ id }) => id),
    has_more: asFlag(page.has_more),
    next_cursor: asText(page.next_cursor),
    unread_count: asNumber(page.unread_count) ?? 0,
    unseen_count: asNumber(page.unseen_count) ?? 0,
  };
}
