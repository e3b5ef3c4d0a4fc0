/*
 * Covers general texts of the chat in Arabic: errors, names of sources, and the progress while
 * images, videos or music are generated.
 */
import type { chatTexts } from '@/chat/chatTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The keys are whole English texts. “Generating image…” ends with the single character “…”, so a
 * key with three dots would be a different one; apostrophes and dashes count in the same way.
 */
export default {
  Attachment: 'مرفق',
  'Please review the attached files.': 'يُرجى مراجعة الملفات المرفقة.',
  "I'll choose": 'سأختار بنفسي',
  'The turn could not finish.': 'تعذّر إكمال الرد.',
  "That didn't go through. Please try again.": 'لم يتم ذلك. حاول مرة أخرى.',
  "Couldn't reach the server.": 'تعذّر الوصول إلى الخادم.',
  'New Chat': 'دردشة جديدة',
  'Failed to create chat': 'تعذّر إنشاء الدردشة',
  Unknown: 'غير معروف',
  'Something went wrong. Please try again or switch to a different model.':
    'حدث خطأ ما. حاول مرة أخرى أو انتقل إلى نموذج آخر.',
  'Generated image — open fullscreen': 'صورة مُنشأة — فتح بملء الشاشة',
  'Copy message': 'نسخ الرسالة',
  Queued: 'في الانتظار',
  'In context': 'في السياق',
  Source: 'المصدر',
  Document: 'مستند',
  Meeting: 'اجتماع',
  'Your Documents': 'مستنداتك',
  'Generating image…': 'جارٍ إنشاء الصورة…',
  'Generating video…': 'جارٍ إنشاء الفيديو…',
  'Generating music…': 'جارٍ إنشاء الموسيقى…',
} satisfies Translation<typeof chatTexts>;
