/*
 * Words the meeting settings in Urdu, covering calendar connection, automatic recording and the
 * disconnect confirmation.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'میٹنگ کی ترتیبات',
  calendarIntegration: 'کیلنڈر کا انضمام',
  connectGoogle: 'Google Calendar منسلک کریں',
  autoRecord: 'اپنی میٹنگز خودکار طور پر ریکارڈ کریں',
  connectMicrosoft: 'Microsoft Calendar منسلک کریں',
  syncing: 'کیلنڈر سنک ہو رہا ہے…',
  // Calendar is appended here, so name should be the provider alone: 'Google' gives 'Google
  // Calendar', whereas 'Google Calendar' would repeat the word.
  connected: (name) => `${name} Calendar منسلک ہے`,
  autoRecordMeetings: 'میٹنگز خودکار طور پر ریکارڈ کریں',
  disconnectTitle: 'کیلنڈر منقطع کریں؟',
  disconnectBody: 'اس سے آپ کے کیلنڈر کے ایونٹس سنک ہونا بند ہو جائیں گے۔',
  cancel: 'منسوخ کریں',
  disconnect: 'منقطع کریں',
  disconnecting: 'منقطع ہو رہا ہے…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
