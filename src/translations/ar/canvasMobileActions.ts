/*
 * Labels the canvas's actions in Arabic, along with the export. An artifact, a diagram and a
 * document each have their own export title, while the choice of a format and the failure use the
 * same text for all.
 */
import type { getCanvasMobileActionsCopy } from '@/canvas/copy/canvasMobileActions.copy';
import type { Translation } from '@/i18n/copy';

export default {
  refresh: 'تحديث',
  copy: 'نسخ',
  copied: 'تم النسخ',
  export: 'تصدير',
  share: 'مشاركة',
  edit: 'تعديل',
  done: 'تم',
  minimizeCanvas: 'تصغير لوحة العمل',
  noClosedTabs: 'لا توجد علامات تبويب مغلقة بعد.',
  exportFailed: 'فشل التصدير',
  signInToExport: 'عليك تسجيل الدخول لتصدير هذا المستند.',
  exportArtifact: 'تصدير العمل',
  exportDiagram: 'تصدير المخطط',
  exportDocument: 'تصدير المستند',
  chooseFormat: 'اختر تنسيقًا',
  cancel: 'إلغاء',
} satisfies Translation<typeof getCanvasMobileActionsCopy>;
