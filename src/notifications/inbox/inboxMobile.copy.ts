/*
 * Defines the inbox's own texts and adds two functions that put a localized number after a label.
 */
import { defineCopy } from '@/i18n/copy';
import { formatLocaleNumber } from '@/i18n/format';
import { getIntlLocale, resolveUiLocale } from '@/i18n/locales';

export const getInboxMobileTexts = defineCopy('inboxMobile', {
  unavailable: "Couldn't load notifications",
  unread: 'Unread',
  markUnread: 'Mark unread',
  notifications: 'Notifications',
  actionFailed: "Couldn't update this notification",
});

export function getInboxMobileCopy(locale?: unknown) {
  const texts = getInboxMobileTexts(locale);
  // Returns a function, so the locale is settled once and callers pass only the number:
  // `unreadCount(3)` gives "Unread: 3" in English.
  const counted = (what: string) => (count: number) =>
    `${what}: ${formatLocaleNumber(getIntlLocale(resolveUiLocale(locale)), count)}`;
  return { ...texts, count: counted(texts.notifications), unreadCount: counted(texts.unread) };
}
