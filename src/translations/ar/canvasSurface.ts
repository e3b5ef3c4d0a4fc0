/*
 * Covers the loading, preview and error texts of the canvas in Arabic. Names such as Python and
 * SVG stay in Latin script.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'جارٍ تحميل المعاينة…',
    jsRuntime: 'جارٍ تشغيل JavaScript…',
    pythonRuntime: 'جارٍ تشغيل Python…',
    diagram: 'جارٍ رسم المخطط…',
  },
  rendererNames: { html: 'صفحة HTML', svg: 'صورة SVG', code: 'محرر الكود' },
  // The name stands before a colon, outside the sentence, so the words needn't agree with its
  // gender.
  renderError: (name) => `${name}: هذا المستند كبير جدًا`,
  preview: 'معاينة',
  openLatest: 'فتح صفحة البداية',
  tryAgain: 'إعادة المحاولة',
  unexpectedError: 'حدث خطأ غير متوقع.',
  restoreFailed: 'تعذّرت استعادة هذه النسخة',
  historyLoadFailed: 'تعذّر تحميل سجل النسخ',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
