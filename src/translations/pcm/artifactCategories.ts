/*
 * Gives Nigerian Pidgin labels for artifact categories, several of them staying ordinary English
 * words.
 */
import type { Translation } from '@/i18n/copy';
import type { getArtifactCategoryLabels } from '@/sharing/artifactCategories.copy';

/**
 * Keys such as data_viz are identifiers rather than wording, so only the values may be reworded.
 */
export default {
  dashboards: 'Dashboards',
  data_viz: 'Data visualization',
  tools: 'Tools and utilities',
  games: 'Games and play',
  diagrams: 'Diagrams',
  documents: 'Documents',
  landing_pages: 'Landing pages',
  components: 'UI components',
  tutorials: 'Tutorials',
  creative: 'Creative and art',
  other: 'Others',
} satisfies Translation<typeof getArtifactCategoryLabels>;
