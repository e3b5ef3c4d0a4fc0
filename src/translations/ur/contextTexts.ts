/*
 * Translates context errors and instruction templates into Urdu, keyed by the English text.
 * Template names such as 'Units & currency' sit beside sample instructions such as the one asking
 * for prices in USD, so the two kinds should keep agreeing in meaning. {{p0}} in the last entry
 * marks where the instruction text goes.
 */
import type { contextTexts } from '@/contexts/contextTexts.copy';
import type { Translation } from '@/i18n/copy';

export default {
  'Failed to publish project': 'پروجیکٹ شائع نہیں ہو سکا',
  'Failed to reprocess document': 'دستاویز دوبارہ پروسیس نہیں ہو سکی',
  'Failed to delete context': 'سیاق حذف نہیں ہو سکا',
  'Failed to save output to context': 'نتیجہ سیاق میں محفوظ نہیں ہو سکا',
  'Failed to add chat to context': 'چیٹ سیاق میں شامل نہیں ہو سکی',
  TEMPLATES: 'سانچے',
  'Define abbreviations': 'مخففات کی وضاحت',
  'Units & currency': 'اکائیاں اور کرنسی',
  'Tone & audience': 'لہجہ اور مخاطبین',
  'Report every price in USD.': 'ہر قیمت امریکی ڈالر میں بتائیں۔',
  'Write for a technical audience; keep sentences short.': 'تکنیکی قارئین کے لیے لکھیں؛ جملے مختصر رکھیں۔',
  'Add instruction: {{p0}}': 'ہدایت شامل کریں: {{p0}}',
} satisfies Translation<typeof contextTexts>;
