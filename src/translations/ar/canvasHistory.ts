/*
 * Holds the Arabic texts of the canvas's version history: the list, the questions before a restore
 * and the reasons for which a version exists.
 */
import type { getCanvasHistoryCopy } from '@/canvas/copy/canvasHistory.copy';
import type { Translation } from '@/i18n/copy';

/**
 * `restoreBackupDescription` promises a backup of the current draft, while `unsavedDescription`
 * says that this backup failed and the edits will be lost, so the two must not be mixed up. The
 * keys in `reasons` are identifiers; only their values are translated.
 */
export default {
  versionHistory: 'سجل النسخ',
  close: 'إغلاق السجل',
  noSnapshots: 'لا توجد نسخ محفوظة بعد. عدّل المستند وانتظر ظهور «تم الحفظ».',
  restore: 'استعادة',
  restoreVersionA11y: 'استعادة هذه النسخة',
  restoreVersionTitle: 'استعادة هذه النسخة؟',
  restoreBackupDescription: 'ستُحفظ مسودتك الحالية نسخةً احتياطية يمكنك الرجوع إليها.',
  unsavedTitle: 'آخر تعديلاتك غير محفوظة',
  unsavedDescription: 'تعذّر نسخها احتياطيًا، وستفقدها إذا استعدت هذه النسخة.',
  restoreAnyway: 'الاستعادة على أي حال',
  draftOutOfDateTitle: 'المسودة قديمة',
  draftOutOfDateDescription:
    'عدّلت جلسة أخرى لوحة العمل هذه. أُعيد تحميل نسختك الحالية، فحاول الاستعادة مرة أخرى.',
  today: 'اليوم',
  yesterday: 'أمس',
  reasons: {
    draft_created: 'أُنشئت لوحة العمل',
    assistant_update: 'اقتراح الذكاء الاصطناعي',
    manual_edit: 'تعديل يدوي',
    artifact_published: 'تم النشر',
    restore_backup: 'نسخة احتياطية قبل الاستعادة',
    restore_applied: 'تمت الاستعادة',
  },
} satisfies Translation<typeof getCanvasHistoryCopy>;
