/*
 * Words calendar connection, syncing and disconnection in Arabic for the meeting settings.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingSettingsCopy } from '@/meetings/calendar/meetingSettings.copy';

export default {
  title: 'إعدادات الاجتماعات',
  calendarIntegration: 'ربط التقويم',
  connectGoogle: 'ربط Google Calendar',
  autoRecord: 'سجّل اجتماعاتك تلقائيًا',
  connectMicrosoft: 'ربط Microsoft Calendar',
  syncing: 'جارٍ مزامنة التقويم…',
  // Calendar is appended here, so name is just the provider: Google gives «تم ربط Google
  // Calendar», and passing the full product name would repeat the word.
  connected: (name) => `تم ربط ${name} Calendar`,
  autoRecordMeetings: 'تسجيل الاجتماعات تلقائيًا',
  disconnectTitle: 'إلغاء ربط التقويم؟',
  disconnectBody: 'سيوقف ذلك مزامنة أحداث تقويمك.',
  cancel: 'إلغاء',
  disconnect: 'إلغاء الربط',
  disconnecting: 'جارٍ إلغاء الربط…',
} satisfies Translation<typeof getMeetingSettingsCopy>;
