/*
 * Arabic texts for the canvas and its attached projects, keyed by the English wording.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

/**
 * The key about local edits holds two sentences, a warning and a call to review the changes, so
 * its translation needs both.
 */
export default {
  Project: 'مشروع',
  More: 'المزيد',
  View: 'عرض',
  'Back to document': 'العودة إلى المستند',
  'Project files & assets': 'ملفات المشروع وأصوله',
  'Local edits are not saved. Review changes': 'التعديلات المحلية غير محفوظة. راجع التغييرات',
  'No projects attached yet.': 'لا توجد مشاريع مرفقة بعد.',
  'Untitled project': 'مشروع بلا عنوان',
  'Project files could not be loaded. Please retry.': 'تعذّر تحميل ملفات المشروع. حاول مرة أخرى.',
  'Network error': 'خطأ في الشبكة',
} satisfies Translation<typeof canvasTexts>;
