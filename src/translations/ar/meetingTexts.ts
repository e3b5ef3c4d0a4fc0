/*
 * Maps English meeting text to Arabic: titles, uploads, notetaker errors, action items and
 * transcript filters. The English text is the key, and numbered tokens mark where values go.
 */
import type { Translation } from '@/i18n/copy';
import type { meetingTexts } from '@/meetings/meetingTexts.copy';

/**
 * Tokens keep their numbers even where the Arabic word order moves, since the number ties each one
 * to its value: with Sales and Send notes, '{{p0}} action: {{p1}}' becomes «بند عمل Sales: Send
 * notes». The singular and plural participant keys share one Arabic wording, a label followed by
 * the number, so 1 and 5 both read correctly without plural forms. Apostrophes in these keys are
 * straight, and the upload formats key has two spaces on each side of its dot.
 */
export default {
  'Room {{p0}}': 'الغرفة {{p0}}',
  'Meeting {{p0}}': 'اجتماع {{p0}}',
  'Transcript – {{p0}}': 'النص المفرّغ – {{p0}}',
  'M4A, MP3, WAV or AAC  ·  up to {{p0}}': 'M4A أو MP3 أو WAV أو AAC  ·  حتى {{p0}}',
  "You can close this — the upload keeps going and the meeting appears in Meetings when it's ready.":
    'يمكنك إغلاق هذه النافذة، فسيستمر الرفع ويظهر الاجتماع في الاجتماعات حين يجهز.',
  'Enter a Zoom, Google Meet or Microsoft Teams meeting link.':
    'أدخل رابط اجتماع Zoom أو Google Meet أو Microsoft Teams.',
  "Couldn't add the notetaker. Please try again.": 'تعذّرت إضافة مدوّن الملاحظات. حاول مرة أخرى.',
  "Couldn't remove the notetaker. Please try again.": 'تعذّرت إزالة مدوّن الملاحظات. حاول مرة أخرى.',
  'No speech was detected in this recording.': 'لم يُرصد كلام في هذا التسجيل.',
  'Auto-record is off for this organization': 'التسجيل التلقائي متوقف لهذه المؤسسة',
  '{{p0}} participant': 'المشاركون: {{p0}}',
  '{{p0}} participants': 'المشاركون: {{p0}}',
  "Couldn't rename the meeting. Please try again.": 'تعذّرت إعادة تسمية الاجتماع. حاول مرة أخرى.',
  'Chat: {{p0}}': 'دردشة: {{p0}}',
  'Show more': 'عرض المزيد',
  'Show less': 'عرض أقل',
  'View all {{p0}}': 'عرض الكل ({{p0}})',
  '{{p0}} action: {{p1}}': 'بند عمل {{p0}}: {{p1}}',
  Completed: 'مكتمل',
  Incomplete: 'غير مكتمل',
  'Due {{p0}}': 'الموعد: {{p0}}',
  'Jump to transcript at {{p0}}': 'الانتقال إلى النص المفرّغ عند {{p0}}',
  Transcript: 'النص المفرّغ',
  'Evidence ·': 'الدليل ·',
  'Failed to update the action item.': 'تعذّر تحديث بند العمل.',
  All: 'الكل',
  'All speakers': 'كل المتحدثين',
  Unknown: 'غير معروف',
  'Filter by speaker, currently {{p0}}': 'تصفية حسب المتحدث، حاليًا {{p0}}',
  'No lines match this search.': 'لا أسطر تطابق هذا البحث.',
  'Clear filters': 'مسح التصفية',
  'Tap a speaker name to rename or identify them.': 'اضغط على اسم متحدث لإعادة تسميته أو تحديد هويته.',
} satisfies Translation<typeof meetingTexts>;
