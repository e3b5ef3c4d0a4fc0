/*
 * Urdu text for canvas navigation and attached project files, keyed by the English wording. Having
 * no project attached is worded apart from failing to load a project's files, where the user is
 * asked to retry.
 */
import type { canvasTexts } from '@/canvas/copy/canvasTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  Project: 'پروجیکٹ',
  More: 'مزید',
  View: 'دیکھیں',
  'Back to document': 'دستاویز پر واپس جائیں',
  'Project files & assets': 'پروجیکٹ کی فائلیں اور اثاثے',
  'Local edits are not saved. Review changes': 'مقامی ترامیم محفوظ نہیں ہیں۔ تبدیلیوں کا جائزہ لیں',
  'No projects attached yet.': 'ابھی کوئی پروجیکٹ منسلک نہیں۔',
  'Untitled project': 'بلا عنوان پروجیکٹ',
  'Project files could not be loaded. Please retry.': 'پروجیکٹ کی فائلیں لوڈ نہیں ہو سکیں۔ دوبارہ کوشش کریں۔',
  'Network error': 'نیٹ ورک کی خرابی',
} satisfies Translation<typeof canvasTexts>;
