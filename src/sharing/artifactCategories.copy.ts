/*
 * Labels the artifact categories for display. `CategoryChoice` looks labels up by category key, so
 * the keys here must match those of the categories.
 */
import { defineCopy } from '@/i18n/copy';

export const getArtifactCategoryLabels = defineCopy('artifactCategories', {
  dashboards: 'Dashboards',
  data_viz: 'Data visualization',
  tools: 'Tools & utilities',
  games: 'Games & play',
  diagrams: 'Diagrams',
  documents: 'Documents',
  landing_pages: 'Landing pages',
  components: 'UI components',
  tutorials: 'Tutorials',
  creative: 'Creative & art',
  other: 'Other',
});
