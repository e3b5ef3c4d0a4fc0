/*
 * Urdu labels for artifact categories; the keys, including data_viz and landing_pages with their
 * underscores, are identifiers and stay untranslated.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'ڈیش بورڈز',
  data_viz: 'ڈیٹا کی تصویر کشی',
  tools: 'ٹولز اور سہولتیں',
  games: 'کھیل اور تفریح',
  diagrams: 'خاکے',
  documents: 'دستاویزات',
  landing_pages: 'لینڈنگ صفحات',
  components: 'UI کے اجزا',
  tutorials: 'اسباق',
  creative: 'تخلیق اور فن',
  other: 'دیگر',
} satisfies Translation<typeof getArtifactCategoryLabels>;
