/*
 * Maps artifact category identifiers to Nepali labels. Keys such as data_viz and landing_pages are
 * identifiers, so only the values are translated.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'ड्यासबोर्ड',
  data_viz: 'डेटा भिजुअलाइजेसन',
  tools: 'टुल र युटिलिटी',
  games: 'गेम र खेल',
  diagrams: 'रेखाचित्र',
  documents: 'कागजात',
  landing_pages: 'ल्यान्डिङ पेज',
  components: 'UI कम्पोनेन्ट',
  tutorials: 'ट्युटोरियल',
  creative: 'सिर्जना र कला',
  other: 'अन्य',
} satisfies Translation<typeof getArtifactCategoryLabels>;
