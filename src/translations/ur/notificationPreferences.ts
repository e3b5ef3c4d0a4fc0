/*
 * Holds the Urdu messages for editing notification preferences: unsaved changes, push setup and
 * permission failures, and muting by category. All entries are fixed strings, checked against a
 * type built from getNotificationPreferencesCopy.
 */
import type { Translation } from '@/i18n/copy';
import type { getNotificationPreferencesCopy } from '@/notifications/preferences/notificationPreferences.copy';

/**
 * The mute description defines what a tick means: ticking a channel stops the category there, it
 * does not enable it.
 */
export default {
  unsaved: 'غیر محفوظ شدہ تبدیلیاں',
  pushFailed: 'اس آلے پر پش اطلاعات سیٹ نہیں ہو سکیں',
  permissionDenied: 'آپ کے آلے کی ترتیبات میں Marrowtide کی اطلاعات بند ہیں',
  openSettings: 'آلے کی ترتیبات کھولیں',
  permissionFailed: 'اطلاعات کی اجازت جانچی نہیں جا سکی',
  unavailable: 'آپ کی اطلاعات کی ترتیبات لوڈ نہیں ہو سکیں',
  muteTitle: 'زمرے کے لحاظ سے خاموش کریں',
  muteDescription: 'کسی ذریعے پر نشان لگائیں تاکہ وہ زمرہ وہاں آپ تک نہ پہنچے۔',
  keepEditing: 'ترمیم جاری رکھیں',
  discard: 'تبدیلیاں رد کریں',
  done: 'ہو گیا',
} satisfies Translation<typeof getNotificationPreferencesCopy>;
