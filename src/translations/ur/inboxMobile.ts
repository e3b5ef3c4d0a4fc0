/*
 * Holds the Urdu inbox labels for unread notifications and the messages for a failed load or
 * update.
 */
import type { Translation } from '@/i18n/copy';
import type { getInboxMobileTexts } from '@/notifications/inbox/inboxMobile.copy';

export default {
  unavailable: 'اطلاعات لوڈ نہیں ہو سکیں',
  unread: 'نہ پڑھی گئی',
  markUnread: 'نہ پڑھی گئی نشان زد کریں',
  notifications: 'اطلاعات',
  actionFailed: 'یہ اطلاع اپ ڈیٹ نہیں ہو سکی',
} satisfies Translation<typeof getInboxMobileTexts>;
