/*
 * Hindi labels for the categories of shared artifacts.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

/**
 * Keys such as data_viz and landing_pages are category identifiers and keep their exact spelling;
 * only the label on the right is translated.
 */
export default {
  dashboards: 'डैशबोर्ड',
  data_viz: 'डेटा विज़ुअलाइज़ेशन',
  tools: 'टूल और यूटिलिटी',
  games: 'गेम और खेल',
  diagrams: 'डायग्राम',
  documents: 'दस्तावेज़',
  landing_pages: 'लैंडिंग पेज',
  components: 'UI कॉम्पोनेंट',
  tutorials: 'ट्यूटोरियल',
  creative: 'रचनात्मकता और कला',
  other: 'अन्य',
} satisfies Translation<typeof getArtifactCategoryLabels>;
