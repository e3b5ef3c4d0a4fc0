/*
 * Gives Bengali labels to the categories a shared artifact can be filed under. Keys such as
 * data_viz and landing_pages are identifiers and stay untranslated.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

export default {
  dashboards: 'ড্যাশবোর্ড',
  data_viz: 'ডেটা ভিজ্যুয়ালাইজেশন',
  tools: 'টুল ও ইউটিলিটি',
  games: 'গেম ও খেলা',
  diagrams: 'ডায়াগ্রাম',
  documents: 'ডকুমেন্ট',
  landing_pages: 'ল্যান্ডিং পেজ',
  components: 'UI কম্পোনেন্ট',
  tutorials: 'টিউটোরিয়াল',
  creative: 'সৃজন ও শিল্প',
  other: 'অন্যান্য',
} satisfies Translation<typeof getArtifactCategoryLabels>;
