/*
 * Urdu text for the canvas surface while a preview or runtime loads, and when a restore or a
 * history load fails. Names such as JavaScript and Python stay in Latin script.
 */
import type { getCanvasSurfaceCopy } from '@/canvas/copy/canvasSurface.copy';
import type { Translation } from '@/i18n/copy';

export default {
  loading: {
    reactPreview: 'پیش منظر لوڈ ہو رہا ہے…',
    jsRuntime: 'JavaScript شروع ہو رہا ہے…',
    pythonRuntime: 'Python شروع ہو رہا ہے…',
    diagram: 'خاکہ بن رہا ہے…',
  },
  rendererNames: { html: 'HTML صفحہ', svg: 'SVG تصویر', code: 'کوڈ ایڈیٹر' },
  // The name stands before a colon, outside the sentence, so its grammatical gender cannot affect
  // the wording.
  renderError: (name) => `${name}: یہ دستاویز بہت بڑی ہے`,
  preview: 'پیش منظر',
  openLatest: 'ابتدائی صفحہ کھولیں',
  tryAgain: 'دوبارہ کوشش کریں',
  unexpectedError: 'کوئی غیر متوقع خرابی ہو گئی۔',
  restoreFailed: 'یہ ورژن بحال نہیں ہو سکا',
  historyLoadFailed: 'ورژن کی سرگزشت لوڈ نہیں ہو سکی',
} satisfies Translation<typeof getCanvasSurfaceCopy>;
