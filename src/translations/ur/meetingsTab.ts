/*
 * Supplies the Urdu text of the meetings list: tabs, delete and retry dialogs, failures and empty
 * states. The empty states separate having no upcoming meetings from having no calendar connected
 * and from a search that matches nothing, so each tells the reader something different to do.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'آئندہ',
  past: 'گزشتہ',
  failedToLoad: 'میٹنگز لوڈ نہیں ہو سکیں۔',
  deleteMeeting: 'میٹنگ حذف کریں',
  // The title goes between the quotes as it is, without trimming, so an empty one leaves empty
  // quotes.
  deleteMeetingDescription: (title) => `کیا آپ واقعی ”${title}“ حذف کرنا چاہتے ہیں؟`,
  cancel: 'منسوخ کریں',
  delete: 'حذف کریں',
  error: 'خرابی',
  failedToDelete: 'میٹنگ حذف نہیں ہو سکی۔',
  retryTranscription: 'ٹرانسکرپٹ دوبارہ بنائیں؟',
  // Names the meeting in the question, since the matching dialog title does not.
  retryTranscriptionDescription: (title) => `”${title}“ کا ٹرانسکرپٹ دوبارہ بنائیں؟`,
  retry: 'دوبارہ کوشش',
  retryStarted: 'دوبارہ کوشش شروع ہو گئی',
  retryFailed: 'دوبارہ کوشش ناکام رہی',
  failedToRetry: 'ٹرانسکرپٹ دوبارہ نہیں بن سکا۔',
  noUpcomingMeetings: 'کوئی آئندہ میٹنگ نہیں',
  upcomingDescription: 'آپ کے کیلنڈر کے آئندہ ایونٹس یہاں نظر آئیں گے۔',
  connectCalendar: 'کیلنڈر منسلک کریں',
  disconnectedCalendarDescription:
    'آئندہ میٹنگز دیکھنے اور خودکار ریکارڈ کرنے کے لیے Google Calendar منسلک کریں۔',
  noMatchingMeetings: 'کوئی مماثل میٹنگ نہیں',
  adjustSearch: 'تلاش یا فلٹرز بدل کر دیکھیں۔',
  creationDisabled: 'آپ کے ادارے کی پالیسی کے تحت میٹنگ بنانا بند ہے۔',
} satisfies Translation<typeof getMeetingsTabCopy>;
