/*
 * Words the meetings tab in Arabic: upcoming and past lists, delete and retry confirmations, empty
 * states and the message for creation disabled by policy.
 */
import type { Translation } from '@/i18n/copy';
import type { getMeetingsTabCopy } from '@/meetings/list/meetingsTab.copy';

export default {
  upcoming: 'القادمة',
  past: 'السابقة',
  failedToLoad: 'تعذّر تحميل الاجتماعات.',
  deleteMeeting: 'حذف الاجتماع',
  // The title is inserted as it stands, and the guillemets keep any punctuation of its own apart
  // from the question mark.
  deleteMeetingDescription: (title) => `هل أنت متأكد من حذف «${title}»؟`,
  cancel: 'إلغاء',
  delete: 'حذف',
  error: 'خطأ',
  failedToDelete: 'تعذّر حذف الاجتماع.',
  retryTranscription: 'إعادة محاولة التفريغ؟',
  // The question is about repeating the transcription, not the recording, so the wording must not
  // suggest that audio is captured again.
  retryTranscriptionDescription: (title) => `إعادة محاولة تفريغ «${title}»؟`,
  retry: 'إعادة المحاولة',
  retryStarted: 'بدأت إعادة المحاولة',
  retryFailed: 'فشلت إعادة المحاولة',
  failedToRetry: 'تعذّرت إعادة محاولة التفريغ.',
  noUpcomingMeetings: 'لا اجتماعات قادمة',
  upcomingDescription: 'ستظهر هنا أحداث تقويمك القادمة.',
  connectCalendar: 'ربط التقويم',
  disconnectedCalendarDescription: 'اربط Google Calendar لرؤية الاجتماعات القادمة وتسجيلها تلقائيًا.',
  noMatchingMeetings: 'لا اجتماعات مطابقة',
  adjustSearch: 'جرّب تعديل البحث أو التصفية.',
  creationDisabled: 'إنشاء الاجتماعات معطّل بموجب سياسة مؤسستك.',
} satisfies Translation<typeof getMeetingsTabCopy>;
