/*
 * Labels the categories of artifacts in Arabic. The keys are identifiers and stay untranslated;
 * the compiler checks the table against the type of `getArtifactCategoryLabels`.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'لوحات المعلومات',
  data_viz: 'تمثيل البيانات',
  tools: 'الأدوات والبرامج المساعدة',
  games: 'الألعاب والتسلية',
  diagrams: 'المخططات',
  documents: 'المستندات',
  landing_pages: 'صفحات الهبوط',
  components: 'مكوّنات الواجهة',
  tutorials: 'الدروس',
  creative: 'الإبداع والفن',
  other: 'أخرى',
} satisfies Translation<typeof getArtifactCategoryLabels>;
